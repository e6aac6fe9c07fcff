// Helpers for the players in the rows of all tables of standings.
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

// Fills a record with data that a player has uploaded, and that may be damaged or forged. False if it can't be read.
bool Read(std::span<const uint8_t> data, const Framework::IO::RecordRef& record);

// These two return the record of the row with this id, and ignore the id in the data. If the data can't be read,
// ReadRecord returns none and MakeRecord an empty record.
std::shared_ptr<UserData> ReadRecord(const std::string& userId, std::span<const uint8_t> data);
std::shared_ptr<UserData> MakeRecord(const std::string& userId, std::span<const uint8_t> data);

// Whether the data in his own row is the last that the player of this device has uploaded. Otherwise his record is
// newer than what the table says of him.
bool IsLastUpload(std::span<const uint8_t> data);

// Gives a random name to every player whose name already occurs above him. Ignores the player of this device.
void CheckDuplicateNames(const Players& players);

// ---- Answers of the relay ----

// The first state that the answer has for this user, or none. If the two lists differ in length, the rest is ignored.
std::optional<bool> OnlineStateOf(const std::string& userId, const std::vector<std::string>& users,
                                  const std::vector<bool>& states);
void UpdateOnlineState(const Players& players, const std::vector<std::string>& users, const std::vector<bool>& states);
std::vector<std::string> GetOnlineUsers(const Players& players);

} // namespace Olvex::Game::ListedPlayers
