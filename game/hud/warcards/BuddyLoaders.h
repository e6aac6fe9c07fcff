// Fetch the record of the squad mate whom a buddy card calls, while the battle begins.
#pragma once

#include <memory>
#include <string>

#include "engine/objects/Routine.h"

namespace Olvex::Game {
class UserData;
}

namespace Olvex::Game::BuddyLoaders {

constexpr int Tries = 3;

// With his info. The taker gets none if the service doesn't answer or doesn't know him, or his record can't be read.
Engine::Routine LoadUser(std::string userId, int tries, void (*take)(std::shared_ptr<UserData> user));

Engine::Routine LoadInfo(std::shared_ptr<UserData> user); // into a record that lacks it; it may stay without

} // namespace Olvex::Game::BuddyLoaders
