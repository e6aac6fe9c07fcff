// The enemy's units in a mission or an invasion, where no commander deploys them.
#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Ref.h"

namespace Olvex::Game {

class UnitEntity;
enum class UnitNames : uint8_t;

// Sends its kinds of units in turn, and skips those of which the enemy already has as many as allowed.
class UnitStream {
public:
    enum class Outcome {
        NoKind,    // no kind may come now
        NoSpawner, // a kind had its turn, but no spawner can take it now
        Queued
    };

    int maxAlive = 0;
    int maxMechanical = 2;
    // A kind that takes the last free place while no other unit would drive the player from his cover.
    std::optional<UnitNames> grenadier;

    void SetKinds(std::span<const uint8_t> unitIds); // without those that the catalogue lacks

    bool hasRoom() const;
    Outcome SendNext();
    static bool Send(UnitEntity* unit); // out of turn; false without a unit or a spawner that takes it

private:
    bool needsGrenadier() const;
    UnitEntity* TurnToNextKind(); // or none

    std::vector<Engine::Ref<UnitEntity>> units_;
    size_t unitIndex_ = 0; // the kind whose turn it is
};

} // namespace Olvex::Game
