// The bomb on wheels.
#pragma once

#include <string>

#include "game/battle/actors/units/MachineUnits.h"
#include "game/battle/ai/TreeUnit.h"

namespace Olvex::Game {

// One of the charges that the vehicle can carry.
class WheelyExplosiveStuff : public Engine::Component {
public:
    Engine::Ref<Engine::Object> root;                    // the parent of its parts
    std::vector<Engine::Ref<Engine::Object>> subObjects; // parts elsewhere on the vehicle, shown and hidden with it
    std::string data;                                    // the designer's notes; not used in the game
    std::string hData;                                   // the root's hierarchy as it was built, in XML; or empty

    void Show(bool show);
    void Save() {}  // nothing to do: `hData` is set when it is built
    void Restore(); // puts its parts back in their places
};

// The vehicle drives at the commander and destroys itself there. Its object needs a component that explodes when it
// dies, and ExplosionParams for that. Its ability is to be faster.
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
    bool Approach(const Actor& target); // returns whether it has arrived

    std::vector<Engine::Ref<WheelyExplosiveStuff>> stuffs_;
    float maxSpeed_ = 0;             // the speed with which it was built
    Framework::TimeWatch fuseWatch_; // runs while it is near its target but can't reach it
};

} // namespace Olvex::Game
