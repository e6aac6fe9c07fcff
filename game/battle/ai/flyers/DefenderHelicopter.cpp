#include "game/battle/ai/flyers/DefenderHelicopter.h"

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/presentation/effects/motion/SwingRope.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/ai/UnitBTree.h"
#include "game/battle/ai/crews/Crew.h"
#include "game/battle/ai/crews/HelicopterGunner.h"
#include "game/battle/ai/crews/HelicopterRopeSoldier.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

using namespace Framework;
using Engine::Object;
using Engine::Vector3;
using enum AI::BehaviorResult;

namespace {

// Seconds.
constexpr float FirstGunnerDelay = 1;
constexpr float RopeSoldierDelay = 3; // before the first one, and between checks while there are enough
constexpr float LoweringTime = 2;
constexpr float PullingTime = 5;

constexpr float SpareRope = 3;   // metres by which the rope is longer than the helicopter's height above the ground
constexpr float LookAside = 5;   // metres from its position to the point that it faces
constexpr float Fatal = 999'999; // damage

class DefenderHelicopterBTree : public UnitBTree<DefenderHelicopter> {
public:
    std::string_view name() const override { return "DefenderHelicopterBTree"; }
    std::string_view defaultState() const override { return "GotoPosition"; }

protected:
    States CreateTree() override {
        // clang-format off
        return {
            State("GotoPosition").AtLeast(1).Of({
                Sequence("GotoPositionSequence").Of({
                    Do("GotoAttackPosition", &My::GotoAttackPosition),
                    Do("DropRope", &My::DropRope),
                    GoTo("RopeUnits"),
                }),
            }),
            State("RopeUnits").AtLeast(2).Of({
                Sequence("RopeUnitsSequence").Of({
                    Loop("RopeUnitsLoop").Of({
                        Check("HasUnit", &My::HasUnit),
                        Do("RopeUnit", &My::RopeUnit).AtLeast(2),
                    }),
                    GoTo("Idle"),
                }),
            }),
            State("Idle").Of({
                Sequence("IdleSequence").Of({
                    Again("HasUnit"),
                    GoTo("RopeUnits"),
                }),
                Do("StayIdle", &My::StayIdle),
            }),
        };
        // clang-format on
    }
};

} // namespace

DefenderHelicopter::Tree DefenderHelicopter::TakeTree() { return TreePool<DefenderHelicopterBTree>::Create(*this); }

// ---- Its place ----

DefenderHelicopter::Result DefenderHelicopter::GotoAttackPosition(bool begin) {
    if (begin) SetOff();
    if (begin || flyer().isMoving()) return Running;
    ropeSoldierWatch_.Begin(RopeSoldierDelay);
    return Success;
}

void DefenderHelicopter::SetOff() {
    FlyerInput& input = flyer().input();
    selectedCover_ = SelectHeliCover();
    input.setDestination(selectedCover_ ? selectedCover_->place().position() : Vector3::Zero);
    const Vector3 there = input.destination();
    input.setHeading(there +
                     (selectedCover_ ? selectedCover_->place().right() * LookAside : there - place().position()));
    if (selectedCover_ && !selectedCover_->actor) selectedCover_->actor = this;
}

void DefenderHelicopter::LeaveCover() {
    if (selectedCover_) std::exchange(selectedCover_, nullptr)->Leave(*this);
}

DefenderHelicopter::Result DefenderHelicopter::RopeUnit() {
    flyer().input().setIsFiring(true);
    return Success;
}

// ---- Its crew ----

void DefenderHelicopter::Steer() {
    KeepGunnerAboard();
    if (!abilityInfo().isLocked && ropeSoldierWatch_.isEnabledAndOver()) SendRopeSoldier();
}

// A gunner who has returned to his pool is alive again, but no longer belongs to this helicopter.
void DefenderHelicopter::KeepGunnerAboard() {
    if (gunner_ && (gunner_->isDead() || gunner_->helicopter != this)) {
        gunner_ = nullptr;
        gunnerWatch_.Begin(gunnerInterval);
    }
    if (!gunnerWatch_.isEnabledAndOver()) return;
    gunnerWatch_.End();
    Launch(SubUnit::Gunner, gunnerId_);
}

void DefenderHelicopter::SendRopeSoldier() {
    std::erase_if(ropeSoldiers_,
                  [this](const auto& soldier) { return !soldier || soldier->isDead() || soldier->helicopter != this; });
    if (ropeSoldiers_.size() >= MostRopeSoldiers) return ropeSoldierWatch_.Begin(RopeSoldierDelay);
    ropeSoldierWatch_.Begin(static_cast<float>(abilityInfo().percent));
    Launch(SubUnit::RopeSoldier, GetNewId());
}

void DefenderHelicopter::Launch(SubUnit type, uint16_t id) {
    const auto number = static_cast<uint8_t>(type);
    SpawnSubUnit(number, id);
    if (BattleManager::isMultiplayer() && Relay::current) Relay::current->CreateSubUnit(controllerId, number, id);
}

void DefenderHelicopter::SpawnSubUnit(uint8_t type, uint16_t id) {
    if (isDead()) return;
    if (SubUnit{type} == SubUnit::RopeSoldier) {
        ropeSoldiers_.push_back(&Spawn<HelicopterRopeSoldier>(*ropeSoldierPrefab, id));
    } else if (SubUnit{type} == SubUnit::Gunner) {
        gunner_ = &Spawn<HelicopterGunner>(*gunnerSoldierPrefab, id);
        gunner_->object().setParent(gunnerSpawnPoint.get());
    }
}

// Spawns the soldier inactive: his life begins when he is activated, and he must know his helicopter by then.
template <class Soldier>
Soldier& DefenderHelicopter::Spawn(Object& prefab, uint16_t id) {
    const Engine::Place& door = gunnerSpawnPoint->place();
    Object& figure = *CacheManager::Spawn(&prefab, door.position(), door.rotation(), object().tag(), false);
    figure.setTag(object().tag());
    auto& soldier = figure.Need<Soldier>();
    soldier.helicopter = this;
    soldier.controllerId = id;
    figure.setActive(true);
    return soldier;
}

// ---- Its rope ----

void DefenderHelicopter::FrameStep() {
    TreeUnit::FrameStep();
    if (isDead()) TakeGunnerAlong();
    isFighting() ? LowerRope() : PullRopeIn();
}

// On the guest's device it hovers where it appeared until the host's first message, and must not lower its rope there.
void DefenderHelicopter::LowerRope() {
    if (abilityInfo().isLocked) return;
    hasFlown_ |= flyer().isMoving();
    if (hasFlown_ && !flyer().isMoving() && !std::exchange(isRopeDown_, true)) {
        ropeLength_.Begin(0, place().position().y + SpareRope, LoweringTime);
    }
    if (!ropeLength_.isEnabled()) return;
    rope->object().setActive(true);
    rope->ropeLength = ropeLength_.value();
    if (ropeLength_.isOver()) ropeLength_.End();
}

void DefenderHelicopter::PullRopeIn() {
    if (!ropeLength_.isEnabled()) return;
    rope->ropeLength = ropeLength_.value();
    if (!ropeLength_.isOver()) return;
    ropeLength_.End();
    rope->object().setActive(false);
}

// ---- A life ----

void DefenderHelicopter::Reboot() {
    TreeUnit::Reboot();
    ropeSoldiers_.clear();
    ropeSoldierWatch_.End();
    ropeLength_.End();
    hasFlown_ = isRopeDown_ = false;
    rope->ropeLength = 0;
    rope->object().setActive(!abilityInfo().isLocked);
    if (!isLocalPlayer()) return;
    gunnerId_ = GetNewId();
    gunnerWatch_.Begin(FirstGunnerDelay);
}

void DefenderHelicopter::HandleDie(EventManager::Sender sender) {
    TreeUnit::HandleDie(sender);
    ropeLength_.Begin(rope->ropeLength, 0, PullingTime);
    LeaveCover();
    TakeGunnerAlong();
}

// A gunner who has come aboard in this frame gets his health in the next one, so he can die only then.
void DefenderHelicopter::TakeGunnerAlong() {
    if (!gunner_ || !gunner_->isStartInitialized()) return;
    if (gunner_->helicopter == this) Crew::DiesWith(*this, gunner_.get(), Fatal);
    gunner_ = nullptr;
}

// If the helicopter is removed alive, its gunner must go too, or he would count as a living unit.
void DefenderHelicopter::HandleCached(EventManager::Sender sender, const CacheEventArgs& args) {
    TreeUnit::HandleCached(sender, args);
    rope->object().setActive(false);
    LeaveCover();
    const Engine::Ref<HelicopterGunner> gunner = std::exchange(gunner_, nullptr);
    if (!gunner || gunner->helicopter != this) return;
    gunner->DestroySelf();
    gunner->object().setParent(nullptr);
}

} // namespace Olvex::Game
