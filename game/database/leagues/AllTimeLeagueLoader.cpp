/*
 * Turns the service's rows into player records, sorts them by all-time medals and numbers them.
 * LoadData fills the list and Process orders it, before the base asks who is online.
 */
#include "game/database/leagues/AllTimeLeagueLoader.h"

#include "engine/base/Log.h"
#include "game/net/LeagueCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Zub::Service;

namespace {

// The player's own record is returned as it is, without the row's league and medals.
std::shared_ptr<UserData> RecordOf(const LeagueUserData& row) {
    if (row.userId == SaveGame::profile().userId()) return SaveGame::profile().player();
    auto record = ListedPlayers::MakeRecord(row.userId, row.data);
    record->currentLeague = row.leagueId;
    record->medals = row.medals;
    record->allTimeMedals = row.allTimeMedals;
    return record;
}

} // namespace

AllTimeLeagueLoader::Call AllTimeLeagueLoader::GetLoader() { return std::make_unique<ZubClient::LoadAllLeague>(); }

bool AllTimeLeagueLoader::LoadData(const LeagueData& data) {
    // A table without players would still have an end.
    const bool isBlank = data.users.empty() && !data.isEnable && data.endTime == 0;
    if (isBlank) {
        Engine::Log::Warning("invalid server data", this);
        return false;
    }
    // Cleared after the check, so a refused answer leaves the old rows in place.
    users_.clear();
    for (const LeagueUserData& row : data.users) users_.push_back(RecordOf(row));
    return true;
}

void AllTimeLeagueLoader::Process() {
    // Players with equal keys keep the service's order, and still get different places.
    std::ranges::stable_sort(users_, UDMedalComparer{.allTime = true});
    int place = 0;
    for (const auto& user : users_) user->allTimeOrder = ++place;
    LeagueLoader::Process();
}

void AllTimeLeagueLoader::UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    // The rows change before the base raises its event, so listeners already see the new states.
    ListedPlayers::UpdateOnlineState(users_, users, states);
    LeagueLoader::UpdateOnlineState(users, states);
}

} // namespace Olvex::Game
