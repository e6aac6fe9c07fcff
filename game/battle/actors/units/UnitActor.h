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

// Knows its kind, its level and its target. Each kind of unit has a subclass that decides what it does. Units come from
// pools, serve either side, and are reset for each life.
class UnitActor : public Actor {
public:
    bool disableAttack = false; // the unit attacks nobody: HasTarget() returns false

    // ---- Its kind ----
    virtual UnitNames unitId() const = 0;
    virtual UnitFightMode fightMode() const = 0;
    virtual uint8_t GetStateUnitId() const; // the id under which its owner's record has its level
    UnitEntity* entity() const;             // in the catalogue
    bool IsOf(UnitCategory category) const;
    const UnitEntity::UnitInfo& info() const { return info_; } // its values at the level of this life
    const UnitAbilityEntity::AbilityInfo& abilityInfo() const { return abilityInfo_; }

    // ---- Its side ----
    ActorType actorType() const override; // by its tag
    bool playerSide() const { return actorType() == ActorType::PlayerFriend; }
    Framework::HitSource GetHitSource() const;
    std::string GetTag() const;
    const Engine::Vector3& fightDirection() const { return fightDirection_; } // along z, towards the enemy
    Engine::Vector3 enemyDirection() const { return -fightDirection_; }
    static bool isLocalPlayer(); // whether this device decides for the units

    // ---- Its target ----
    Actor* targetActor() const { return target_.get(); }             // or none
    void setTargetActor(Actor* target);                              // also tells the previous target that it is let go
    WalkerUnit* targetWalker() const { return targetWalker_.get(); } // of the target, or none
    WalkerLocomotion* targetWalkerLocomotion() const { return targetLocomotion_.get(); }
    const ActorTarget* PickBestTarget() const; // its point to fire at, or none
    // Where to aim: a smart unit at the target's cover, at the height of `currentTarget`; others at `currentTarget`, or
    // a little lower while the target aims.
    Engine::Vector3 GetTargetCover(const Engine::Vector3& currentTarget) const;
    bool isBehindOfTarget() const; // it is past its target, or less than half a metre before it
    virtual bool HasTarget();      // for trees: the other side has somebody alive

    // ---- Whom to pick: the horizontally nearest, or none. Each actor that is considered stores its distance. ----
    using Ignored = std::span<Actor* const>;
    Actor* SelectNearestTarget(AliveActors actors, Ignored ignore = {}) const;
    static Actor* SelectNearestTarget(const Engine::Place& from, AliveActors actors, Ignored ignore = {});
    // Considers only units with one of these modes.
    static Actor* SelectNearestTarget(const Engine::Place& from, UnitFightMode mode, AliveActors actors);
    Actor* SelectNearestGroundTarget(AliveActors actors, UnitFightMode mode, Ignored ignore = {}) const;
    static Actor* SelectNearestGroundTarget(const Engine::Place& from, AliveActors actors, UnitFightMode mode,
                                            Ignored ignore = {});
    // The nearest to the plane, among those that are more than `minDistance` in front of it.
    static Actor* SelectNearestTarget(const Engine::Plane& plane, float minDistance, AliveActors actors);
    Cover* SelectHeliCover() const; // a free one if there is one

    // ---- Fighting ----
    virtual bool isAboutFiring() const = 0;
    virtual void StopBattle() = 0;
    virtual void SpawnSubUnit(uint8_t /*type*/, uint16_t /*id*/) {} // creates a unit that it carries
    // Give what the unit fires its damage and its side. They do nothing without a weapon or a blast.
    void ConfigWeapon(Framework::Weapons::Weapon* weapon, int projectileIndex);
    void ConfigWeaponProjectile(Framework::Weapons::Weapon& weapon, int projectileIndex);
    void ConfigExplosion(Framework::Dynamics::ExplosionParams* blast, float damageFactor);
    const Framework::HitEventArgs* lastHit() const; // or none

    // ---- Questions to which only a few kinds have an answer of their own ----
    virtual bool isSniper() const { return false; }
    virtual std::optional<float> timeToFireRocket() const { return {}; } // seconds; only a soldier with an RPG has it
    virtual bool isAirborne() const { return false; }                    // a soldier on a rope or under a parachute

    // ---- Health that warcards give or take, for soldiers or for machines ----
    static void ModifyNextUnitHealths(bool player, bool soldiers, int percent);
    static void SetSuper(bool player, bool soldiers, int percent, int duration);
    static float ApplyHealth(UnitFightMode mode, ActorType side, float health);

    // ---- Paralysis: the unit lowers its weapon, stands still for some seconds, and then goes on as before ----
    void Paralyze(float seconds);
    bool isParalyzed() const; // true once its weapon is lowered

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

    static inline Framework::TimeWatch validationWatch_; // while it runs, newly cached units take turns
    static inline int validationDelay_ = 0;              // frames that the latest one waits for its layers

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
