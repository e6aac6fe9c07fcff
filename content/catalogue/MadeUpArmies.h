// What made-up players own: as much as a regular player has at their rank, by the game's own catalogue.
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

// It reads a catalogue of its own that never runs, so it needs no game, and leaves a running one alone. Main thread
// only.
class MadeUpArmies {
public:
    MadeUpArmies();

    // A record with its inventory, and without id or league. The seed chooses among what the rank has opened.
    std::shared_ptr<Game::UserData> Make(const std::string& name, int rank, uint32_t seed) const;

private:
    Engine::Ref<Game::GameDatabase> catalogue_;
    PaceTable pace_;
};

} // namespace Olvex::Content
