// Draws the groups of units that a side is offered.
#pragma once

#include <vector>

#include "engine/base/Ref.h"

namespace Olvex::Game {

class UnitEntity;

struct UnitCandidate {
    Engine::Ref<UnitEntity> entity;
    int count = 1;
    bool isSelectable = false;

    void CheckSelectibility(int availableEnergy);
};

// One for each side and battle. It draws from the side's army; in the boot camp both have the same few kinds.
class UnitCandidator {
public:
    using Candidates = std::vector<UnitCandidate>;

    // Limits for the units of one side on the field.
    static constexpr int MostVehicles = 2;
    static constexpr int MostMachines = 2;

    UnitCandidator(bool fightForPlayer, int maxCount); // maxCount: the most units in a group

    // Returns `count` candidates, in which kinds may repeat; none while the side has as many units as allowed. The
    // first draw has no machines.
    Candidates GetCandidates(int count);

    // How many more of a kind a side may have on the field.
    static int GetAvailableToSpawn(const UnitEntity& unit, bool fightForPlayer, int maxMechanical);

private:
    std::vector<Engine::Ref<UnitEntity>> availableUnits_;
    bool fightForPlayer_;
    int maxCount_;
    int counter_ = 0; // how often candidates were drawn
};

} // namespace Olvex::Game
