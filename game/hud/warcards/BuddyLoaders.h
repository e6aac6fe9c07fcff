// Loads the records of squad mates who can be called by a buddy card.
#pragma once

#include <memory>
#include <string>

#include "engine/objects/Routine.h"

namespace Olvex::Game {
class UserData;
}

namespace Olvex::Game::BuddyLoaders {

constexpr int Tries = 3;

// Loads a user with his info. `take` gets none if the service doesn't answer or doesn't know him, or if the record
// can't be read.
Engine::Routine LoadUser(std::string userId, int tries, void (*take)(std::shared_ptr<UserData> user));

// Adds the missing info to a record; on failure the record stays without.
Engine::Routine LoadInfo(std::shared_ptr<UserData> user);

} // namespace Olvex::Game::BuddyLoaders
