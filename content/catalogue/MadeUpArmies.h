// The belongings of made-up players: as much as a regular player has at their rank, from the game's own catalogue.
#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "content/catalogue/Pace.h"
#include "engine/base/Ref.h"

namespace Olvex::Game {
class GameDatabase;
class UserData;
} // namespace Olvex::Game

namespace Olvex::Content {

// Uses its own copy of the catalogue, which never runs. So it works without a game and does not disturb a running one.
// Main thread only.
class MadeUpArmies {
public:
    MadeUpArmies();

    // Makes a record with its inventory, but without id and league. The seed chooses among the items that the rank has
    // unlocked.
    std::shared_ptr<Game::UserData> Make(const std::string& name, int rank, uint32_t seed) const;

private:
    Engine::Ref<Game::GameDatabase> catalogue_;
    PaceTable pace_;
};

} // namespace Olvex::Content
