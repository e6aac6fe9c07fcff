// Warcards that strike the other side directly.
#pragma once

#include "framework/core/battle/HitEventArgs.h"
#include "framework/core/values/MinMax.h"
#include "game/battle/flow/cards/WarcardEntity.h"
#include "game/net/SharedChance.h"

namespace Engine {
class SoundClip;
class SoundSource;
} // namespace Engine
namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}

namespace Olvex::Game {

class GrenadeWeapon;

// Three shells fall on units of the other side. Then all units die, the side's own too.
class Airstrike : public WarcardEntity {
public:
    Engine::Ref<Engine::SoundClip> clip; // announces it
    std::string mortarPrefab;            // a template with a Mortar
    Framework::MinMax damage;            // of a shell
    Engine::Ref<Framework::Dynamics::ExplosionParams> playerParams;
    Engine::Ref<Framework::Dynamics::ExplosionParams> opponentParams;

    static Engine::Vector3 GetMortarDirection(bool player); // from the point that a shell hits towards its origin

protected:
    void DoTheJob(bool player, float power) override;

private:
    using Targets = std::vector<Engine::Ref<Actor>>;

    static Targets GetMortarPoints(bool player, const SharedChance& chance);
    Engine::SoundSource& CheckAudio();
    Engine::Routine Barrage(bool player, Targets targets, Engine::Vector3 direction, SharedChance chance);
    void FireShell(bool player, const Engine::Vector3& point, const Engine::Vector3& direction) const;

    Engine::Ref<Engine::SoundSource> audio_;
};

// Three grenades fly from above the commander.
class ClusterGrenade : public WarcardEntity {
public:
    std::string weaponPrefab; // a template with a GrenadeWeapon

    // Throws for that side, each grenade at another enemy while there are enough.
    void ThrowGrenades(bool player, int count, const SharedChance& chance);
    void ThrowGrenades(bool player, int count) { ThrowGrenades(player, count, DrawFor(player)); }

protected:
    void DoTheJob(bool player, float power) override;

private:
    struct Target {
        int id; // the same on both devices
        Engine::Ref<Actor> actor;
    };

    static std::vector<Target> TargetsOf(bool player);
    GrenadeWeapon* CheckWeapon(bool player); // or none
    Engine::Routine Throw(Engine::Ref<GrenadeWeapon> weapon, std::vector<Target> targets, int count,
                          SharedChance chance);

    Engine::Ref<GrenadeWeapon> weapons_[2]; // by side, since both may throw at once; gone after the battle
};

// Kills the other side's soldier who is nearest to the commander.
class Backstab : public WarcardEntity {
public:
    static void Kill(Actor& target, Actor* hitter, Framework::HitSource source);

protected:
    void DoTheJob(bool player, float power) override;
};

// Destroys one machine of the other side.
class Sabotage : public WarcardEntity {
protected:
    void DoTheJob(bool player, float power) override;
};

// Three soldiers of the other side stand still for a while.
class ParalyzeThese : public WarcardEntity {
public:
    Framework::MinMax paralyzeDuration; // seconds

    std::string GetDescription() const override;

protected:
    void DoTheJob(bool player, float power) override;
};

} // namespace Olvex::Game
