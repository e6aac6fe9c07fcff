// What made-up players own: as much as a regular player has at their rank, by the game's own catalogue.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"

namespace Olvex::Game {
class GameDatabase;
class UserData;
} // namespace Olvex::Game

namespace Olvex::Servers {

// It reads a catalogue of its own that never runs, so it needs no game, and leaves a running one alone. Main thread
// only.
class MadeUpArmies {
public:
    // How far a regular player is at a rank.
    struct Pace {
        float rank = 0;
        float battles = 0;
        float mainWeapon = 0; // the rank that its level stands for
        float unitLevel = 0;
    };

    MadeUpArmies();

    // A record with its inventory, and without id or league. The seed chooses among what the rank has opened.
    std::shared_ptr<Game::UserData> Make(const std::string& name, int rank, uint32_t seed) const;

private:
    Pace PaceAt(int rank) const;

    Engine::Ref<Game::GameDatabase> catalogue_;
    std::vector<Pace> paces_; // by rising rank
};

} // namespace Olvex::Servers
