// What all tables of standings do with the players in their rows.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "framework/io/SavedRecord.h"

namespace Olvex::Game {
class UserData;
}

namespace Olvex::Game::ListedPlayers {

using Players = std::vector<std::shared_ptr<UserData>>;

// Fills a record with what a player has uploaded. That may be anything: false when it can't be read.
bool Read(std::span<const uint8_t> data, const Framework::IO::RecordRef& record);

// The valid record of the row with this id, whatever id its data claims. Where there is none that can be read, the one
// gives none and the other an empty one.
std::shared_ptr<UserData> ReadRecord(const std::string& userId, std::span<const uint8_t> data);
std::shared_ptr<UserData> MakeRecord(const std::string& userId, std::span<const uint8_t> data);

// Whoever has the name of one before him gets a random one. The player at this phone is left out on both sides.
void CheckDuplicateNames(const Players& players);

// ---- Answers of the relay ----

// What it says first of the user, if anything. Ids and states end with the shorter of the two.
std::optional<bool> OnlineStateOf(const std::string& userId, const std::vector<std::string>& users,
                                  const std::vector<bool>& states);
void UpdateOnlineState(const Players& players, const std::vector<std::string>& users, const std::vector<bool>& states);
std::vector<std::string> GetOnlineUsers(const Players& players);

} // namespace Olvex::Game::ListedPlayers
