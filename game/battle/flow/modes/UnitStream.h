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

// It sends its kinds in turn, and passes over those of which the enemy has all that he may have.
class UnitStream {
public:
    enum class Outcome {
        NoKind,    // no kind may come now
        NoSpawner, // one had its turn, but the map has no place for it now
        Queued
    };

    int maxAlive = 0;
    int maxMechanical = 2;
    // Takes the last free place while nobody is there who drives the player from his cover.
    std::optional<UnitNames> grenadier;

    void SetKinds(std::span<const uint8_t> unitIds); // without those that the catalogue lacks

    bool hasRoom() const;
    Outcome SendNext();
    static bool Send(UnitEntity* unit); // out of turn; false for none, and when no spawner takes it

private:
    bool needsGrenadier() const;
    UnitEntity* TurnToNextKind(); // or none

    std::vector<Engine::Ref<UnitEntity>> units_;
    size_t unitIndex_ = 0; // whose turn it is
};

} // namespace Olvex::Game
