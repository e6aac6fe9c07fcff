// Turrets: guns that stand by themselves.
#pragma once

#include <vector>

#include "game/battle/ai/vehicles/DroppedMachine.h"
#include "game/battle/ai/vehicles/WithOneGun.h"

namespace Olvex::Framework::Weapons {
class WeaponDirector;
struct WeaponShootEventArgs;
} // namespace Olvex::Framework::Weapons

namespace Olvex::Game {

// A turret lands on an open cover, opens, and fires bursts at the nearest enemy until that is dead. It has the level
// that its owner has reached with the small car.
class Turret : public WithOneGun<DroppedMachine> {
public:
    Framework::MinMax fireTime{1, 2};     // seconds of a burst
    Framework::MinMax fireInterval{2, 4}; // seconds after each
    std::vector<Engine::Ref<Framework::Weapons::WeaponDirector>> directors;

    UnitNames unitId() const override { return UnitNames::Turret; }
    uint8_t GetStateUnitId() const override { return static_cast<uint8_t>(UnitNames::DefenderAutoTirbar); }

    // ---- For its tree ----

    virtual Result SelectCover(); // returns Running until there is a free one
    virtual Result SelectTarget() { return Choose(NearestFoe()); }
    virtual Result FireTarget(bool begin);
    virtual Result WaitFireInterval(Framework::AI::Action& sender, bool begin);

protected:
    Tree TakeTree() override;
    void Steer() override { AimAtBestPoint(); }
    void Operate() override;
    Engine::Routine Unfold() override;
    void EnableDirectors(bool on) override;
    void Reboot() override;
};

class HeavyTurretController : public Turret {
public:
    UnitNames unitId() const override { return UnitNames::HeavyTurret; }
};

// The rocket turret attacks machines before soldiers, and has the level of the soldier with the RPG. Its rockets
// disappear from the rack one after the other; after the last one a full rack slides into place.
class RocketTurretController : public Turret {
public:
    float spawnOffset = 0.5f; // metres in front of a rocket's model at which it is fired
    Engine::Ref<Engine::Object> rocketRoot;
    std::vector<Engine::Ref<Engine::Object>> rockets; // at least one, below the root

    UnitNames unitId() const override { return UnitNames::RocketTurret; }
    uint8_t GetStateUnitId() const override { return static_cast<uint8_t>(UnitNames::ExplosiveRpgSoldier); }

    Result SelectTarget() override { return Choose(NearestMachineOrFoe()); }

    void FrameStep() override;

protected:
    void Initialize() override;
    void Reboot() override;

private:
    void HandleShoot(Framework::Weapons::Weapon&, const Framework::Weapons::WeaponShootEventArgs&);
    void FillRack(float seconds);
    void SelectRocket(size_t index);

    Engine::Vector3 rackAtRest_; // local position
    Framework::Lerp3 rackPosition_;
    size_t selectedRocket_ = 0;
};

} // namespace Olvex::Game
