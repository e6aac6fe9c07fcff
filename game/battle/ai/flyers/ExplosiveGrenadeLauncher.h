// The jet trooper.
#pragma once

#include "game/battle/ai/flyers/HoverAttacker.h"

namespace Olvex::Game {

// He lobs grenades at what drives or stands on the ground, and at soldiers when there is nothing of the kind. His
// ability is a second grenade.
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
