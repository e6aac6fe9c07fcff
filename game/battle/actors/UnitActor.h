// A unit that a side has sent into the battle.
#pragma once

#include "game/battle/actors/Actor.h"
#include "game/state/UnitNames.h"

namespace Olvex::Game {

class UnitEntity;
enum class UnitCategory : int32_t;

// Flags.
enum class UnitFightMode : int32_t { Soldier = 1, InAir = 2, Vehicle = 4, Mechanical = 8 };

class UnitActor : public Actor {
public:
    virtual UnitNames unitId() const = 0;
    virtual UnitFightMode fightMode() const = 0;
    UnitEntity* entity() const; // its kind in the catalogue
    bool IsOf(UnitCategory category) const;
    const Framework::HitEventArgs* lastHit() const; // or none

    ActorType actorType() const override; // by its tag
    bool playerSide() const { return actorType() == ActorType::PlayerFriend; }

private:
    mutable Engine::Ref<UnitEntity> entity_;
};

} // namespace Olvex::Game
