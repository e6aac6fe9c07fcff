// The jet trooper, who flies and launches grenades.
#pragma once

#include "game/battle/ai/flyers/HoverAttacker.h"

namespace Olvex::Game {

// The jet trooper attacks vehicles and machines on the ground, and soldiers if there are none. With his ability he
// sometimes fires a second grenade.
class ExplosiveGrenadeLauncher : public HoverAttacker {
public:
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    Engine::Ref<Engine::Object> jetFires; // on while he lives

    UnitNames unitId() const override { return UnitNames::ExplosiveGrenadeLauncher; }
    UnitFightMode fightMode() const override { return UnitFightMode::Soldier | UnitFightMode::InAir; }
    bool isAboutFiring() const override { return isFiring() || IsTurnedWithin(30); }

    Engine::Vector3 GetAttackPosition() const override;

protected:
    bool IsOfItsKind(const Actor& unit) const override;
    Actor* FindGroundUnit(Ignored ignore) const override;
    float DrawBurst() const override { return 1; }

    void Steer() override;
    void PullTriggers() override;
    void ReleaseTriggers() override;

    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    void ShowAlive(bool alive);
};

} // namespace Olvex::Game
