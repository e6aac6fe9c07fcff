// The pickup.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/units/MachineUnits.h"

namespace Olvex::Game {

class ToyotaGunner;

// It has no wits of its own: its gunner fires its gun, and on either device it only sees to it that there is one. Its
// ability is his chance to turn to what flies.
class DefenderToyota : public VehicleUnit {
public:
    Engine::Ref<Engine::Object> gunnerSoldierPrefab; // a template with a ToyotaGunner
    Engine::Ref<Engine::Object> gunnerSpawnPoint;
    Engine::Ref<Framework::Weapons::Weapon> weapon;
    float gunnerInterval = 5; // seconds from a gunner's death to the next gunner

    UnitNames unitId() const override { return UnitNames::DefenderToyota; }
    UnitFightMode fightMode() const override { return UnitFightMode::Vehicle | UnitFightMode::Mechanical; }
    bool isAboutFiring() const override;
    void StopBattle() override;

    ToyotaGunner* gunner() const; // or none

    void FrameStep() override;

protected:
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    void CreateGunner();
    void DropGunner();

    Engine::Ref<ToyotaGunner> gunner_;
    Framework::TimeWatch gunnerWatch_;
};

} // namespace Olvex::Game
