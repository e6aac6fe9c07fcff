/*
 * Brings a bomber from wall to wall up to his target, then sends him straight at it to drop a
 * charge and die. Since he moves by covers, the final run uses a private cover that is placed on
 * the target again and again. GetNextCover hands it out once hopping ends, and GoForKill keeps it
 * on the target while VeryClose watches the distance. Fire then drops the charge and starts the
 * routine that kills him a moment later.
 */
#include "game/battle/ai/rushers/RusherSucide.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/managers/InventoryItem.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/WalkerInventory.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/ai/rushers/SelfDestruct.h"
#include "game/presentation/sounds/HumanSounds.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Object;
using enum AI::BehaviorResult;

namespace {

// Metres from the commander.
constexpr float ThreatDistance = 15;
constexpr float DashDistance = 10;
constexpr float DropDistance = 1.5f;

constexpr float SlideDistance = 1.5f; // metres before a wall at which he begins to slide
constexpr float LastMoment = 0.6f;    // seconds from the drop to his death

constexpr const char* GoNearState = "GoNear";

class RusherSucideBTree : public UnitBTree<RusherSucide> {
public:
    std::string_view name() const override { return "RusherSucideBTree"; }
    std::string_view defaultState() const override { return GoNearState; }

protected:
    // In KillYourself both branches run side by side: one keeps chasing, the other waits for the
    // drop distance. GoForKill never reports success, so the chase doesn't end by itself.
    States CreateTree() override {
        // clang-format off
        return {
            State(GoNearState).AtLeast(1).Of({
                Loop("GoNearLoop").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    If("CloseEnough", &My::CloseEnough).Then(GoTo("KillYourself")),
                    Do("Wait", &My::Wait).AtLeast(1),
                }),
            }),
            State("KillYourself").AtLeast(1).Of({
                Concurrent("KillYourselfConcurrent").Of({
                    Do("GoForKill", &My::GoForKill).UntilSuccess(),
                    If("VeryClose", &My::VeryClose).UntilSuccess().Then(Do("Fire", &My::Fire)),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo(GoNearState)),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherSucide::Tree RusherSucide::TakeTree() { return TreePool<RusherSucideBTree>::Create(*this); }

std::string_view RusherSucide::searchState() const { return GoNearState; }

void RusherSucide::Reboot() {
    HoppingRusher::Reboot();
    // GoForKill sets this distance to 0, so each new life has to get its slide back here.
    walker().slipCoverStopDistance = SlideDistance;
}

void RusherSucide::Destroyed() {
    HoppingRusher::Destroyed();
    // The final cover sits on an object of its own, which is therefore destroyed explicitly along
    // with him.
    if (finalCover_) finalCover_->object().Destroy();
}

bool RusherSucide::isAboutFiring() const { return playerSide() || distanceToPlayer() < ThreatDistance; }

void RusherSucide::Steer() {
    if (targetActor()) input().setTarget(targetActor()->GetTargetPosition(HitBone::Chest));
}

// ---- From wall to wall ----

Cover* RusherSucide::GetNextCover() {
    // At 12 m he still hops if there is a wall; at 10 m or less, or without a wall, his goal is
    // the cover on the target.
    Cover* wall = distanceToPlayer() > DashDistance ? Hop() : nullptr;
    return wall ? wall : PutFinalCoverOnTarget();
}

bool RusherSucide::CloseEnough() const { return distanceToPlayer() < DashDistance; }

RusherSucide::Result RusherSucide::Wait(AI::Action& sender, bool begin) {
    return begin ? BeginPause(sender.minDuration) : ContinuePause();
}

// ---- The last stretch ----

Cover& RusherSucide::MakeFinalCover() const {
    Object& object = Object::Make("MyFinalCover");
    object.place().setRotation(Engine::Quaternion::LookRotation(enemyDirection()));
    return object.Add<Cover>([this](Cover& cover) {
        cover.direction = CoverDirection::Center;
        cover.posture = Posture::Standing;
        // The cover is made for the opposite side, the one his target stands on.
        cover.playerSide = !playerSide();
        cover.centerCover = true;
        cover.registrable = false;
    });
}

Cover* RusherSucide::PutFinalCoverOnTarget() {
    const Actor* target = EnsureTarget();
    if (!target) return nullptr;
    // Made on first use and then only moved, so one cover serves all later calls.
    if (!finalCover_) finalCover_ = &MakeFinalCover();
    finalCover_->place().setPosition(target->place().position());
    // A walker who has arrived doesn't notice that his cover has moved.
    if (walker().currentCover() == finalCover_.get() && !walker().isGoingToCover()) walker().Resume();
    return finalCover_.get();
}

RusherSucide::Result RusherSucide::GoForKill(bool begin) {
    // The shout belongs to the first call; the lines below repeat on each call so that the cover
    // follows a moving target.
    if (begin) Say(HumanSoundType::StartFire);
    if (Cover* cover = PutFinalCoverOnTarget()) input().setChangeCover(cover);
    // With no stopping distance he doesn't begin to slide 1.5 m short, and can get within the 1.5
    // m that VeryClose requires.
    walker().slipCoverStopDistance = 0;
    return Running;
}

bool RusherSucide::VeryClose() const { return distanceToPlayer() < DropDistance; }

RusherSucide::Result RusherSucide::Fire() {
    // Without an equipped item nothing is dropped, but he still dies.
    if (Managers::InventoryItem* charge = inventory()->groups.at(0).equippedItem()) inventory()->Drop(*charge);
    // The routine waits 0.6 s by itself, so Fire returns at once instead of holding up the tree.
    Start(KillMe());
    return Success;
}

Engine::Routine RusherSucide::KillMe() {
    co_await Engine::Seconds(LastMoment);
    // If something else has killed him during the wait, SelfDestruct sees that he is dead and
    // raises no second hit.
    SelfDestruct(*this, HitSource::Enemy);
}

} // namespace Olvex::Game
