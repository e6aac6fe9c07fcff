// A unit that a side has sent into the battle.
#pragma once

#include <span>

#include "game/battle/actors/ActorManager.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/state/UnitNames.h"

namespace Engine {
struct Plane;
}
namespace Olvex::Framework::Weapons {
class Weapon;
}

namespace Olvex::Game {

class Cover;
class WalkerLocomotion;
class WalkerUnit;

// Flags.
enum class UnitFightMode : int32_t { Soldier = 1, InAir = 2, Vehicle = 4, Mechanical = 8 };

constexpr UnitFightMode operator|(UnitFightMode a, UnitFightMode b) { return UnitFightMode(int32_t(a) | int32_t(b)); }
constexpr bool Intersect(UnitFightMode a, UnitFightMode b) { return (int32_t(a) & int32_t(b)) != 0; }

// It knows its kind, its level and its target; what it does is up to a subclass for each kind. It comes from a pool,
// for either side, and is as new in each life.
class UnitActor : public Actor {
public:
    bool disableAttack = false; // it claims to have no target

    // ---- Its kind ----
    virtual UnitNames unitId() const = 0;
    virtual UnitFightMode fightMode() const = 0;
    virtual uint8_t GetStateUnitId() const; // under which its owner's record has its level
    UnitEntity* entity() const;             // in the catalogue
    bool IsOf(UnitCategory category) const;
    const UnitEntity::UnitInfo& info() const { return info_; } // in this life
    const UnitAbilityEntity::AbilityInfo& abilityInfo() const { return abilityInfo_; }

    // ---- Its side ----
    ActorType actorType() const override; // by its tag
    bool playerSide() const { return actorType() == ActorType::PlayerFriend; }
    Framework::HitSource GetHitSource() const;
    std::string GetTag() const;
    const Engine::Vector3& fightDirection() const { return fightDirection_; } // along z, towards the enemy
    Engine::Vector3 enemyDirection() const { return -fightDirection_; }
    static bool isLocalPlayer(); // this device decides for the units

    // ---- Its target ----
    Actor* targetActor() const { return target_.get(); } // or none
    void setTargetActor(Actor* target);                  // the one before is told that it is let go
    WalkerUnit* targetWalker() const;                    // of the target, or none
    WalkerLocomotion* targetWalkerLocomotion() const;
    const ActorTarget* PickBestTarget() const; // the point on it to fire at
    Engine::Vector3 GetTargetCover(const Engine::Vector3& currentTarget) const;
    virtual bool HasTarget(); // for trees: the other side has somebody alive
    Actor* SelectNearestTarget(AliveActors actors, std::span<Actor* const> ignore = {}) const; // or none

    // ---- Fighting ----
    virtual bool isAboutFiring() const = 0;
    virtual void StopBattle() = 0;
    virtual void SpawnSubUnit(uint8_t /*type*/, uint16_t /*id*/) {} // a unit that it carries
    void ConfigWeapon(Framework::Weapons::Weapon* weapon, int projectileIndex);
    const Framework::HitEventArgs* lastHit() const; // or none

private:
    mutable Engine::Ref<UnitEntity> entity_;
    UnitEntity::UnitInfo info_;
    UnitAbilityEntity::AbilityInfo abilityInfo_;
    Engine::Vector3 fightDirection_;
    Engine::Ref<Actor> target_;
};

} // namespace Olvex::Game
