/*
 * Carries a unit's tree through its lives. Enabled takes one on the deciding device, FrameStep
 * updates it and then steers, and HandleCached or Destroyed lets it go. The handlers' questions
 * about targets go through Foes, asked from the unit's own side.
 */
#include "game/battle/ai/TreeUnit.h"

#include "engine/time/Random.h"
#include "framework/core/battle/IBehaviorTree.h"
#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/actors/units/WalkerUnit.h"
#include "game/battle/ai/Foes.h"
#include "game/battle/flow/BattleManager.h"
#include "game/net/SharedChance.h"

namespace Olvex::Game {

// ---- A life ----

template <class Unit>
void TreeUnit<Unit>::Enabled() {
    Unit::Enabled();
    if (Unit::isLocalPlayer()) this->setBehavior(TakeTree());
}

template <class Unit>
void TreeUnit<Unit>::FrameStep() {
    Unit::FrameStep();
    // The base class has had its frame by now, so a paralyzed unit misses only its tree and Steer.
    if (!isFighting() || this->isParalyzed() || !Unit::isLocalPlayer()) return;
    if (this->behavior()) this->behavior()->Update();
    Steer();
}

template <class Unit>
void TreeUnit<Unit>::HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) {
    Unit::HandleCached(sender, args);
    // The next Enabled takes a new tree, so nothing of this life is left in it.
    this->setBehavior(nullptr);
}

template <class Unit>
void TreeUnit<Unit>::Destroyed() {
    Unit::Destroyed();
    this->setBehavior(nullptr);
}

// ---- For handlers ----

template <class Unit>
bool TreeUnit<Unit>::isFighting() const {
    return !this->isDead() && BattleManager::battleEnable;
}

template <class Unit>
bool TreeUnit<Unit>::isTargetAlive() const {
    return Foes::IsAlive(this->targetActor());
}

template <class Unit>
Actor* TreeUnit<Unit>::NearestFoe() const {
    Actor* unit = this->SelectNearestTarget(Foes::Units(this->playerSide()));
    return unit ? unit : this->SelectNearestTarget(Foes::Commanders(this->playerSide()));
}

template <class Unit>
Actor* TreeUnit<Unit>::RandomCommanderOrUnit() const {
    Actor* commander = Foes::RandomCommander(this->playerSide());
    return commander ? commander : Foes::RandomUnit(this->playerSide());
}

template <class Unit>
float TreeUnit<Unit>::abilityShare() const {
    return this->abilityInfo().isLocked ? 0 : static_cast<float>(this->abilityInfo().percent) / 100;
}

template <class Unit>
bool TreeUnit<Unit>::DrawAbility() const {
    // At 25 percent a value of 0.1 passes and 0.25 doesn't. Each call draws anew, so one decision
    // should ask once.
    return !this->abilityInfo().isLocked && Engine::Random::value() < abilityShare();
}

template <class Unit>
bool TreeUnit<Unit>::DrawAbility(int occasion) const {
    // The unit's id and the occasion settle the draw: asking again with the same number gives the
    // same answer.
    return !this->abilityInfo().isLocked &&
           SharedChance("Ability", this->controllerId, occasion).value() < abilityShare();
}

// The bodies above are visible only here, so another base class needs its own line or it won't
// link.
template class TreeUnit<UnitActor>;
template class TreeUnit<WalkerUnit>;
template class TreeUnit<FlyerUnit>;
template class TreeUnit<VehicleUnit>;

} // namespace Olvex::Game
