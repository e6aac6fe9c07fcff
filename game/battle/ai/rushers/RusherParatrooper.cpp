/*
 * Moves a soldier through two phases of a life: a glide in which his walker, navigation agent and
 * weapon are switched off, and a ground fight run by a behaviour tree. Reboot picks a cover and
 * starts the glide, FrameStep carries it on frame by frame, and Land hands him over to the walker,
 * which has to happen before he can move or shoot normally. The tree waits in its FlyDown state as
 * long as isFlying_ is set, then alternates between firing, reloading and moving to covers closer
 * to his target. The flag flyStartup_ outlasts the landing, so that the glide can't begin twice in
 * one life.
 */
#include "game/battle/ai/rushers/RusherParatrooper.h"

#include "engine/animation/BodyPoser.h"
#include "engine/navigation/NavigationAgent.h"
#include "engine/objects/Object.h"
#include "framework/core/battle/Health.h"
#include "framework/core/values/MathHelper.h"
#include "game/battle/actors/covers/CoverHost.h"
#include "game/battle/actors/inputs/WalkerInput.h"
#include "game/battle/actors/walking/WalkerAnimatorManager.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/actors/weapons/GameWeapon.h"
#include "game/battle/ai/UnitBTree.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;
using MathHelper::HorizontalDistance;
using enum AI::BehaviorResult;

namespace {

// Metres of height for each horizontal metre of the glide.
constexpr float GlideSlope = 0.6f;
constexpr float ArmourShare = 0.5f; // share of his health, before the ability raises it
constexpr float Seasoned = 0.6f;    // share of all levels; above it he goes to where a running target will stop
constexpr int EnoughToGoOn = 3;     // rounds in the clip with which he doesn't reload
// Seconds; replaces the usual interval when the clip is empty, since the reload follows anyway.
constexpr float PauseBeforeReload = 0.2f;

// Metres.
constexpr float LandingDistance = 0.5f;
// Passed to ApproachPlane together with the point that he tries to get near.
constexpr float CoverMargin = 1.5f; // by which his covers lie in front of his target
constexpr float LeastGain = 0.5f;   // smallest approach that makes a move worthwhile

// FlyDown is entered once, as the default state, and no other state leads back to it. In
// FireTarget the check for a better cover stands before the firing loop, and stops the lock on the
// target before he leaves. Each Again names a step that was given in full further up, so keep that
// order when you move states.
class RusherParatrooperBTree : public UnitBTree<RusherParatrooper> {
public:
    std::string_view name() const override { return "RusherParatrooperBTree"; }
    std::string_view defaultState() const override { return "FlyDown"; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State(ChangeCoverState).AtLeast(1).Of({
                Sequence("ChangeCoverSq").Of({
                    Do("SelectCover", &My::SelectCover),
                    Do("WaitReachCover", &My::WaitReachCover).AtLeast(2),
                    GoTo("FireTarget"),
                }),
            }),
            State("FireTarget").AtLeast(1).Of({
                Sequence("CheckChangeCover").StartsIf(&My::CheckChangeCover).Of({
                    Do("StopLockingTarget", &My::StopLockingTarget),
                    GoTo(ChangeCoverState),
                }),
                Loop("FireTargeLoop").Of({
                    Do("SelectTarget", &My::SelectTarget),
                    If("NoTarget", &My::NoTarget).NeverFails().Then(GoTo("Idle")),
                    If("NeedReload", &My::NeedReload).NeverFails().Then(GoTo("Reload")),
                    Do("LockAtTarget", &My::LockAtTarget).AtLeast(1),
                    Do("Fire", &My::Fire),
                    Again("StopLockingTarget"),
                    Do("WaitFireInterval", &My::WaitFireInterval),
                }),
            }),
            State("Idle").AtLeast(1).Of({
                If("HasTarget", &My::HasTarget).Then(GoTo("FireTarget")),
                Do("StayIdle", &My::StayIdle),
            }),
            State("Reload").AtLeast(1).Of({
                Sequence("ReloadSequence").Of({
                    Again("StopLockingTarget"),
                    Do("ReloadWeapon", &My::ReloadWeapon),
                    GoTo("Idle"),
                }),
            }),
            State("FlyDown").Of({
                Sequence("FlyDownSequence").Of({
                    Do("Fly", &My::Fly),
                    Again("SelectTarget"),
                    GoTo("FireTarget"),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

RusherParatrooper::Tree RusherParatrooper::TakeTree() { return TreePool<RusherParatrooperBTree>::Create(*this); }

// ---- A life ----

void RusherParatrooper::GetReferences() {
    // The agent is off from the start and the walker may not switch it on by itself. Otherwise it
    // could act on him in the air; EnableSpecial(false) turns it on at landing.
    Rusher::GetReferences();
    walker().autoEnableAgent = false;
    object().Need<Engine::NavigationAgent>().setEnabled(false);
}

// The order matters: the flags are cleared first because EnableFly does nothing while flyStartup_
// is set, and the cover is chosen before EnableFly, which needs it for the starting point. A
// parachute that is still held here comes from a life that ended without EndFlight, and is
// destroyed before a new one is made.
void RusherParatrooper::Reboot() {
    Rusher::Reboot();
    isFlying_ = flyStartup_ = false;
    if (isLocalPlayer()) SelectLandingCover();
    EnableSpecial(true);
    EnableFly();

    // With an initial health of 200 and an ability share of 0.2 he gets 0.5 * 200 * 1.2 = 120
    // points of armour. While the ability is locked this line adds none.
    if (!abilityInfo().isLocked) health()->setKevlar(ArmourShare * health()->initialHealth * (1 + abilityShare()));
    if (parachute_) parachute_->Destroy();
    if (!parachutePrefab) return;
    parachute_ = &parachutePrefab->Copy(*parachutePosition);
    parachute_->setTag(object().tag()); // so that it keeps his side's colour when it is released
}

void RusherParatrooper::FrameStep() {
    // Until a cover is known this tries EnableFly in each frame; after the landing the same call
    // returns at once, because flyStartup_ stays set.
    if (isFighting() && !isParalyzed()) isFlying_ ? Glide() : EnableFly();
    Rusher::FrameStep();
}

// If he is shot in the air, EndFlight lets the parachute go and stops the glide. During the base
// call isAirborne() still tells that he was flying.
void RusherParatrooper::HandleDie(EventManager::Sender sender) {
    Rusher::HandleDie(sender);
    EndFlight();
    ShowWeapon(true); // the dropped weapon must be active to return to its pool
}

// Can come without a death, so the flight flag and the hidden weapon are put right here too. The
// parachute is left to the next Reboot.
void RusherParatrooper::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    Rusher::HandleCached(sender, args);
    isFlying_ = false;
    ShowWeapon(true);
}

// ---- Coming down ----

void RusherParatrooper::SelectLandingCover() {
    // Covers in the middle come first, those at the front only if no middle one is found. The
    // choice goes both to the walker and to his input, where EnableFly looks if the walker has no
    // cover.
    Cover* cover = CoverHost::GetRandomVisible(playerSide(), nullptr, {CoverPosition::Middle});
    if (!cover) cover = CoverHost::GetRandomVisible(playerSide(), nullptr, {CoverPosition::Front});
    walker().setCurrentCover(cover);
    input().setChangeCover(cover);
}

// Puts him behind and above the cover, facing as a man in it would. With a flyDistance of 40 and a
// horizontal unit direction, he starts 40 metres back and 0.6 * 40 = 24 metres up. Without a cover
// it changes nothing, so it can be called again.
void RusherParatrooper::EnableFly() {
    if (flyStartup_) return;
    if (!walker().currentCover()) walker().setCurrentCover(input().changeCover());
    const Cover* cover = walker().currentCover();
    if (!cover) return;
    const Vector3 way = Vector3::Up * GlideSlope - cover->actorDirection();
    place().Set(cover->place().position() + way * flyDistance, cover->actorRotation());
    isFlying_ = flyStartup_ = true;
}

// Switches between gliding (true) and walking (false): agent, walker, poser and weapon are the
// opposite of the special animation. The type is set before special is triggered, so that the
// value is in place when the animator reacts.
void RusherParatrooper::EnableSpecial(bool enable) {
    WalkerAnimatorManager& animator = walker().animatorManager();
    animator.specialType->setValue(enable ? 1 : 0);
    if (enable) animator.special->Set();

    object().Need<Engine::NavigationAgent>().setEnabled(!enable);
    walker().setEnabled(!enable);
    if (auto* poser = Find<Engine::BodyPoser>()) poser->setEnabled(!enable);
    ShowWeapon(!enable);
}

// Remembers the very object that it hid, because weapon() may give another one or none by the time
// it is shown again. Whatever was hidden before is shown first, so repeated calls leave nothing
// hidden by mistake.
void RusherParatrooper::ShowWeapon(bool show) {
    if (stowedWeapon_) stowedWeapon_->setActive(true);
    stowedWeapon_ = !show && weapon() ? &weapon()->object() : nullptr;
    if (stowedWeapon_) stowedWeapon_->setActive(false);
}

void RusherParatrooper::Glide() {
    const Vector3 here = place().position();
    const Vector3 goal = walker().destination();
    // Tested before the step, so he lands in the frame after he came within half a metre.
    // MoveTowards never overshoots the goal, even in a long frame.
    if (Vector3::Distance(here, goal) <= LandingDistance) return Land();
    place().setPosition(Vector3::MoveTowards(here, goal, flySpeed * Engine::Time::frameTime()));
}

// Enabling the walker clears its cover. So before that he asks for a better one, or else for the same one again.
void RusherParatrooper::Land() {
    EndFlight();
    if (isLocalPlayer()) SelectCover();
    if (!input().changeCover()) input().setChangeCover(walker().currentCover());
    EnableSpecial(false);
    landed();
}

// May be called when he isn't flying. The parachute is only detached, not destroyed, and
// forgotten, so the next Reboot won't touch it.
void RusherParatrooper::EndFlight() {
    isFlying_ = false;
    if (parachute_) std::exchange(parachute_, nullptr)->setParent(nullptr);
}

RusherParatrooper::Result RusherParatrooper::Fly() const { return isFlying_ ? Running : Success; }

// The walker is off during the glide, so the speed is worked out from the direction to his
// destination.
Vector3 RusherParatrooper::velocity() const {
    return isFlying_ ? (walker().destination() - place().position()).normalized() * flySpeed : Rusher::velocity();
}

// ---- Covers ----

std::optional<Vector3> RusherParatrooper::referencePoint() const {
    if (!targetActor()) return {};
    // Above 0.6 of all levels he aims for the cover of a walking target instead of the place where
    // it is now. If that target has no cover the result is empty, and GetNextCover looks ahead
    // from his own place. Targets that aren't walkers count by their position at every level.
    const WalkerLocomotion* runner = levelFraction() > Seasoned ? targetWalkerLocomotion() : nullptr;
    if (!runner) return targetActor()->place().position();
    if (!runner->currentCover()) return {};
    return runner->currentCover()->place().position();
}

// Gives none when moving isn't worth it. If he is 8 metres from the point, a cover at 7.6 gains
// only 0.4 and is refused, while one at 7.5 is taken; without this threshold he could keep
// changing between covers that are almost equally near. The threshold isn't applied when there is
// no point or he has no cover.
Cover* RusherParatrooper::GetNextCover() const {
    const Cover* current = walker().currentCover();
    const std::optional<Vector3> point = referencePoint();
    if (!point) {
        const Engine::Plane ahead = ApproachPlane(place().position(), -1);
        return CoverHost::GetNearestVisible(playerSide(), nullptr, ahead, {CoverPosition::Middle});
    }
    Cover* next = FindCoverBefore(ApproachPlane(*point, CoverMargin), *point);
    if (!next || !current) return next;
    const auto distanceOf = [&](const Cover& cover) { return HorizontalDistance(cover.place().position(), *point); };
    return distanceOf(*current) - distanceOf(*next) >= LeastGain ? next : nullptr;
}

RusherParatrooper::Result RusherParatrooper::SelectCover() { return GoTo(EnsureTarget() ? GetNextCover() : nullptr); }

// A burst is never broken off for a move. He leaves without searching first if he has no cover, if
// somebody else holds it, or if he is still running; only then comes the costlier search.
bool RusherParatrooper::CheckChangeCover() const {
    if (!targetActor() || input().isFiring()) return false;
    const Cover* cover = walker().currentCover();
    if (!cover || (cover->actor && cover->actor.get() != &walker()) || walker().bodyState().isRun) return true;
    return GetNextCover() != nullptr;
}

// ---- Firing ----

RusherParatrooper::Result RusherParatrooper::Fire(bool begin) {
    if (!begin) return ContinueBurst();
    input().setIsAim(true);
    return BeginBurst(fireTime.Random());
}

// With rounds left he waits the full random interval, even if NeedReload then sends him to reload
// with one or two rounds in the clip.
RusherParatrooper::Result RusherParatrooper::WaitFireInterval(bool begin) {
    return begin ? BeginPause(clipAmmo() > 0 ? GetFireInterval() : PauseBeforeReload) : ContinuePause();
}

bool RusherParatrooper::NeedReload() const { return clipAmmo() < EnoughToGoOn; }

} // namespace Olvex::Game
