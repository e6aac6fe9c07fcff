/*
 * Turns the data that players have uploaded into records for the rows of the tables, and matches
 * the relay's answers to these rows. The functions keep no state of their own. Data that can't be
 * read does not end a load: Read catches the error and returns false, and its callers decide how
 * to go on without a record.
 */
#include "game/database/leagues/ListedPlayers.h"

#include <set>

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "framework/io/SaveUtil.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game::ListedPlayers {

bool Read(std::span<const uint8_t> data, const Framework::IO::RecordRef& record) {
    try {
        Framework::IO::SaveUtil::LoadFromBinaryContent(data, record);
        return true;
    } catch (const Engine::Error& error) {
        Engine::Log::Warning(std::string("the record of a listed player can't be read: ") + error.what());
        return false;
    }
}

std::shared_ptr<UserData> ReadRecord(const std::string& userId, std::span<const uint8_t> data) {
    auto record = std::make_shared<UserData>();
    if (data.empty() || !Read(data, *record)) return nullptr;
    // Set after reading, since the data may bring another id, and before Validate, which thus sees
    // the final one.
    record->userId = userId;
    record->Validate();
    return record;
}

std::shared_ptr<UserData> MakeRecord(const std::string& userId, std::span<const uint8_t> data) {
    if (auto record = ReadRecord(userId, data)) return record;
    auto blank = std::make_shared<UserData>();
    blank->userId = userId;
    blank->Validate();
    return blank;
}

bool IsLastUpload(std::span<const uint8_t> data) {
    const uint32_t last = SaveGame::profile().player()->serverVersion();
    UserData uploaded;
    uploaded.serverVersion = last; // in case the data has no version
    // With a last version of 12, data of version 11 gives false, and 12 or no version at all gives
    // true. Unreadable data counts as the last upload too, so the squad's RowOf then takes the
    // points from the table.
    return !Read(data, uploaded) || uploaded.serverVersion() >= last;
}

void CheckDuplicateNames(const Players& players) {
    std::set<std::string> taken;
    for (const auto& player : players) {
        if (player->isPlayer()) continue;
        if (!taken.insert(player->playerName()).second) player->playerName = UserData::GetRandomName();
    }
}

std::optional<bool> OnlineStateOf(const std::string& userId, const std::vector<std::string>& users,
                                  const std::vector<bool>& states) {
    const auto index = static_cast<size_t>(std::ranges::find(users, userId) - users.begin());
    // A user who isn't found has the index users.size(), which fails this test as well. With 3
    // users and 2 states, the third user gets none.
    if (index >= std::min(users.size(), states.size())) return std::nullopt;
    return states[index];
}

void UpdateOnlineState(const Players& players, const std::vector<std::string>& users, const std::vector<bool>& states) {
    for (const auto& player : players) {
        // Players whom the answer leaves out keep the state they had.
        if (const std::optional<bool> online = OnlineStateOf(player->userId(), users, states)) {
            player->setOnline(*online);
        }
    }
}

std::vector<std::string> GetOnlineUsers(const Players& players) {
    std::vector<std::string> ids;
    for (const auto& player : players) {
        if (player->isOnline()) ids.push_back(player->userId());
    }
    return ids;
}

} // namespace Olvex::Game::ListedPlayers
