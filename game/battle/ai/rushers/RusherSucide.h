// The bomber.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/HoppingRusher.h"

namespace Olvex::Game {

// From his last wall the bomber runs straight at the commander, drops a charge at his own feet, and dies.
class RusherSucide : public HoppingRusher {
public:
    UnitNames unitId() const override { return UnitNames::ExplosiveGrenadeSoldier; } // he has no entry of his own
    bool isAboutFiring() const override;

    // ---- For his tree ----

    virtual bool CloseEnough() const; // near enough to leave the walls
    virtual Result Wait(Framework::AI::Action& sender, bool begin);
    virtual Result GoForKill(bool begin);
    virtual bool VeryClose() const;
    virtual Result Fire();

    void Destroyed() override;

protected:
    Tree TakeTree() override;
    std::string_view searchState() const override;
    Cover* GetNextCover() override;
    void Steer() override;
    void Reboot() override;

private:
    Cover* PutFinalCoverOnTarget(); // none without a target
    Cover& MakeFinalCover() const;
    Engine::Routine KillMe();

    Engine::Ref<Cover> finalCover_; // his own, placed on his target, since a walker can only go to covers
};

using InvaderRusherSuicide = InvaderOf<RusherSucide, UnitNames::ISISRusherSuicide>;

} // namespace Olvex::Game
