// The bomb on wheels.
#pragma once

#include <string>

#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Game {

// One of the loads of a wheely.
class WheelyExplosiveStuff : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root;                    // of its parts
    std::vector<Engine::Ref<Engine::Object>> subObjects; // elsewhere on the wheely, and switched with it
    std::string data;                                    // the designer's own: the game doesn't read it
    std::string hData;                                   // the Hierarchy of the root as it was built, in XML; or empty

    void Show(bool show);
    void Save() {}  // its builder has done that
    void Restore(); // its parts go back to their places
};

// It drives at the commander and destroys itself there; its object must have what bursts when it dies, by the
// ExplosionParams beside it. Its ability is to be faster.
class RusherWheely : public TreeUnit<VehicleUnit> {
public:
    UnitNames unitId() const override { return UnitNames::RusherWheely; }
    UnitFightMode fightMode() const override { return UnitFightMode::Mechanical; }
    bool isAboutFiring() const override { return true; }
    void StopBattle() override;

    // ---- For its tree ----

    virtual Result GoForKill();
    virtual Result StayIdle() { return Result::Success; }

protected:
    Tree TakeTree() override;
    void Steer() override;
    void GetReferences() override;
    void Reboot() override;

private:
    void DrawLoad();
    bool Approach(const Actor& target); // whether it is there

    std::vector<Engine::Ref<WheelyExplosiveStuff>> stuffs_;
    float maxSpeed_ = 0;             // as it was built
    Framework::TimeWatch fuseWatch_; // for one that has come near, but can't get there
};

} // namespace Olvex::Game
