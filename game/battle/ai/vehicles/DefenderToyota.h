// The pickup.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/battle/actors/units/MachineUnits.h"

namespace Olvex::Game {

class ToyotaGunner;

// Its gunner picks the targets and fires the gun; the pickup itself only gets a new gunner when he dies. In a battle of
// two devices each device does that by itself. The ability is the chance that the gunner picks a flying target.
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
