// A unit that a side has sent into the battle.
#pragma once

#include <optional>
#include <span>

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/ActorManager.h"
#include "game/database/army/UnitAbilityEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/state/UnitNames.h"

namespace Engine {
struct Plane;
}
namespace Olvex::Framework::Dynamics {
class ExplosionParams;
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
    Actor* targetActor() const { return target_.get(); }             // or none
    void setTargetActor(Actor* target);                              // the one before is told that it is let go
    WalkerUnit* targetWalker() const { return targetWalker_.get(); } // of the target, or none
    WalkerLocomotion* targetWalkerLocomotion() const { return targetLocomotion_.get(); }
    const ActorTarget* PickBestTarget() const;                                  // the point on it to fire at, or none
    Engine::Vector3 GetTargetCover(const Engine::Vector3& currentTarget) const; // where he will show himself
    bool isBehindOfTarget() const; // it has come within half a metre of its target's line
    virtual bool HasTarget();      // for trees: the other side has somebody alive

    // ---- Whom to pick: the nearest over the ground, or none. Each that counts is left with its distance. ----
    using Ignored = std::span<Actor* const>;
    Actor* SelectNearestTarget(AliveActors actors, Ignored ignore = {}) const;
    static Actor* SelectNearestTarget(const Engine::Place& from, AliveActors actors, Ignored ignore = {});
    // Of the units with one of these modes.
    static Actor* SelectNearestTarget(const Engine::Place& from, UnitFightMode mode, AliveActors actors);
    Actor* SelectNearestGroundTarget(AliveActors actors, UnitFightMode mode, Ignored ignore = {}) const;
    static Actor* SelectNearestGroundTarget(const Engine::Place& from, AliveActors actors, UnitFightMode mode,
                                            Ignored ignore = {});
    // The nearest to the plane, of those that are more than so far before it.
    static Actor* SelectNearestTarget(const Engine::Plane& plane, float minDistance, AliveActors actors);
    Cover* SelectHeliCover() const; // a free one if there is one

    // ---- Fighting ----
    virtual bool isAboutFiring() const = 0;
    virtual void StopBattle() = 0;
    virtual void SpawnSubUnit(uint8_t /*type*/, uint16_t /*id*/) {} // a unit that it carries
    // They give what it fires its damage and its side. Nothing happens to none.
    void ConfigWeapon(Framework::Weapons::Weapon* weapon, int projectileIndex);
    void ConfigWeaponProjectile(Framework::Weapons::Weapon& weapon, int projectileIndex);
    void ConfigExplosion(Framework::Dynamics::ExplosionParams* blast, float damageFactor);
    const Framework::HitEventArgs* lastHit() const; // or none

    // ---- What others look for in a few kinds ----
    virtual bool isSniper() const { return false; }
    virtual std::optional<float> timeToFireRocket() const { return {}; } // seconds; only a soldier with an RPG has it
    virtual bool isAirborne() const { return false; }                    // a soldier on a rope or under a parachute

    // ---- Health that warcards give or take, for soldiers or for machines ----
    static void ModifyNextUnitHealths(bool player, bool soldiers, int percent);
    static void SetSuper(bool player, bool soldiers, int percent, int duration);
    static float ApplyHealth(UnitFightMode mode, ActorType side, float health);

    // ---- Paralysis: it has a moment to lower its weapon, stands still for so long, and goes on as it was ----
    void Paralyze(float seconds);
    bool isParalyzed() const; // that moment is over

    Engine::Component* healthHud() const { return healthHud_.get(); } // the bar over it, or none
    void setHealthHud(Engine::Component* bar);

    float distanceToPlayer() const override; // to the other side's commander

    void FrameStep() override;
    void Destroyed() override;

protected:
    void HookEvents() override;
    void Initialize() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;
    virtual void OnHealthHudChanged() {}

private:
    UnitState StateForThisLife() const;
    void ValidateLayersAfter(int frames);
    void EndParalysis();

    static inline Framework::TimeWatch validationWatch_; // units that are cached within it are validated in turn
    static inline int validationDelay_ = 0;              // frames

    mutable Engine::Ref<UnitEntity> entity_;
    UnitEntity::UnitInfo info_;
    UnitAbilityEntity::AbilityInfo abilityInfo_;
    Engine::Vector3 fightDirection_;

    Engine::Ref<Actor> target_;
    Engine::Ref<WalkerUnit> targetWalker_;
    Engine::Ref<WalkerLocomotion> targetLocomotion_;

    Engine::Ref<Engine::Component> healthHud_;
    bool isLayerValidated_ = false; // or about to be
    Framework::TimeWatch checkValidationWatch_;
    Framework::TimeWatch paralysisWatch_;
};

} // namespace Olvex::Game
