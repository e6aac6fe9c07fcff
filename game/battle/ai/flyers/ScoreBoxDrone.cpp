/*
 * Brings a box to a commander, hovers with it and flies away again. Enabled notes the place of
 * arrival, takes a behaviour tree from the pool and hangs a new box in the slot; FrameStep then
 * drives the tree. Its first state repeats choosing a point, flying and waiting, and its second
 * returns to the start and removes the drone. Hover points are chosen only on the server, while
 * the way out is set on whichever device runs the tree.
 */
#include "game/battle/ai/flyers/ScoreBoxDrone.h"

#include "engine/time/Random.h"
#include "framework/core/Utility.h"
#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/TreePool.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/presentation/behaviours/SceneFlyBounds.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Vector3;

namespace {

// Whole numbers; the maximum is never drawn.
constexpr MinMaxInt Across{-8, 8};    // metres
constexpr MinMaxInt UpAndDown{-1, 2}; // metres
constexpr MinMaxInt Pause{2, 4};      // seconds

float Draw(const MinMaxInt& range) { return static_cast<float>(range.Random()); }

class ScoreBoxDroneBTree : public AI::BehaviorTreeFor<ScoreBoxDrone> {
public:
    std::string_view name() const override { return "ScoreBoxDroneBTree"; }
    std::string_view defaultState() const override { return "Fly"; }

protected:
    // Again reuses the action named GoToPosition, so the way out also waits for the end of the
    // flight, and Vanish comes only after it.
    States CreateTree() override {
        continuousUpdate = false;
        // clang-format off
        return {
            State("Fly").Of({
                If("JobFinished", &My::JobFinished).Then(GoTo("Go")),
                Loop("FlyLoop").Of({
                    Do("SelectNextPosition", &My::SelectNextPosition),
                    Do("GoToPosition", &My::GoToPosition),
                    Do("Wait", &My::Wait),
                }),
            }),
            State("Go").Of({
                Sequence("GoSequence").Of({
                    Do("SelectOutPosition", &My::SelectOutPosition),
                    Again("GoToPosition"),
                    Do("Destroy", &My::Vanish),
                }),
            }),
        };
        // clang-format on
    }
};

} // namespace

bool ScoreBoxDrone::isPlayer() const { return IsTaggedPlayer(object()); }

void ScoreBoxDrone::setBoxId(uint16_t id) {
    // The id may come before or after the box exists. It is kept for LoadBox, and a box that
    // already hangs there gets it at once.
    boxId_ = id;
    if (scoreBox_) scoreBox_->controllerId = id;
}

float ScoreBoxDrone::distanceToPlayer() const { return HorizontalDistanceTo(ActorManager::mainPlayer()); }

Vector3 ScoreBoxDrone::velocity() const { return flyer().velocity(); }

// ---- A life ----

void ScoreBoxDrone::GetReferences() {
    Actor::GetReferences();
    flyer_ = Find<FlyerLocomotion>();
}

void ScoreBoxDrone::Enabled() {
    Actor::Enabled();
    // A drone can be enabled more than once, so the state of its last visit is reset here. The
    // start position must be noted before the tree moves it, since it is also the way out.
    isIncoming_ = true;
    startPosition_ = place().position();
    setBehavior(TreePool<ScoreBoxDroneBTree>::Create(*this));
    LoadBox();
    stayWatch_.Begin(maxTime);
}

void ScoreBoxDrone::LoadBox() {
    Engine::Object& box = boxPrefab->Copy(*boxSlot);
    Utility::ClearOffsetToParent(box);
    scoreBox_ = &box.Need<ScoreBox>();
    scoreBox_->setDrone(this);
    scoreBox_->controllerId = boxId_;
}

// Holds the tree during its step, since the last action may return it to the pool.
void ScoreBoxDrone::FrameStep() {
    if (const std::shared_ptr<AI::IBehaviorTree> tree = behavior()) tree->Update();
}

void ScoreBoxDrone::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    Actor::HandleCached(sender, args);
    // Gives up the tree; Enabled takes another one for the next visit.
    setBehavior(nullptr);
}

void ScoreBoxDrone::Destroyed() {
    Actor::Destroyed();
    setBehavior(nullptr);
}

// ---- For its tree ----

bool ScoreBoxDrone::JobFinished() const { return !scoreBox_ || scoreBox_->isDead() || stayWatch_.isOver(); }

// Each early return reports Success and leaves the destination as it is. A drone that stands still
// then goes on to its pause and tries again afterwards, for instance once the commander is in a
// cover.
ScoreBoxDrone::Result ScoreBoxDrone::SelectNextPosition() {
    if (!BattleManager::isServer()) return Result::Success;
    const HumanControllerBase* commander = GameActorManager::CommanderOf(isPlayer());
    const Cover* cover = commander ? commander->walker().currentCover() : nullptr;
    if (!cover) return Result::Success;

    const Vector3 owner = commander->place().position();
    const float x = Draw(Across);
    // It keeps its height on the way in. Later a flyHeight of 8 gives 7, 8 or 9 metres.
    const float height = isIncoming_ ? place().position().y : flyHeight + Draw(UpAndDown);
    FlyerInput& input = flyer().input();
    input.setFlyHeight(height);
    // Only z depends on the commander: with z -10, a direction of 1 and an offset of 7, the drone
    // goes to z -3. Its x is drawn around the middle of the field.
    input.setDestination(SceneFlyBounds::MakeInside({x, height, owner.z + cover->actorDirection().z * offset}));
    input.setHeading(owner);
    return Result::Success;
}

ScoreBoxDrone::Result ScoreBoxDrone::GoToPosition(bool begin) {
    // The first call returns Running even if the flyer stands still, which gives it a step to
    // start moving. Otherwise the flight could count as finished before it began.
    return begin || flyer().isMoving() ? Result::Running : Result::Success;
}

ScoreBoxDrone::Result ScoreBoxDrone::Wait(bool begin) {
    if (!begin) return waitWatch_.isOver() ? Result::Success : Result::Running;
    // The first wait lasts 0 seconds, later ones 2 or 3. The exchange also ends the approach, so
    // the next point gets a varied height.
    waitWatch_.Begin(std::exchange(isIncoming_, false) ? 0 : Draw(Pause));
    return Result::Running;
}

ScoreBoxDrone::Result ScoreBoxDrone::SelectOutPosition() {
    // There is no server check here, so the guest's drone can also leave without an order from the
    // host.
    flyer().input().setFlyHeight(startPosition_.y);
    flyer().input().setDestination(startPosition_);
    return Result::Success;
}

ScoreBoxDrone::Result ScoreBoxDrone::Vanish() {
    // The box is detached before it is destroyed, so that it doesn't stay a child of the drone and
    // return with it. A box that no longer hangs in the slot is left alone.
    if (scoreBox_ && scoreBox_->object().parent() == boxSlot.get()) {
        scoreBox_->object().setParent(nullptr);
        scoreBox_->DestroySelf();
    }
    DestroySelf();
    return Result::Success;
}

} // namespace Olvex::Game
