#include "game/database/leagues/PlayerLeagueLoader.h"

#include "engine/base/Log.h"
#include "framework/core/UniversalTime.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/net/LeagueCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Zub::Service;
using Engine::DateTime;
using Framework::UniversalTime;

namespace {

// The service corrects the medals in the player's uploaded record. Values that the data does not contain stay as they
// are. If the service hasn't got the last upload, all do, except that his medals end with their season.
void TakeMedals(UserData& player, std::span<const uint8_t> data, bool hasSeasonEnded) {
    UserData uploaded;
    uploaded.medals = player.medals();
    uploaded.allTimeMedals = player.allTimeMedals();
    if (!ListedPlayers::Read(data, uploaded)) return;
    const bool isCurrent = ListedPlayers::IsLastUpload(data);
    if (isCurrent || hasSeasonEnded) player.medals = uploaded.medals();
    if (isCurrent) player.allTimeMedals = uploaded.allTimeMedals();
}

} // namespace

// ---- The season ----

League* PlayerLeagueLoader::league() const { return LeagueManager::GetLeague(leagueId_); }

bool PlayerLeagueLoader::isLeagueEnable() const { return isEnabled_ && endTime_ > UniversalTime::now(); }

DateTime PlayerLeagueLoader::endTime() const { return hasSeasons() ? endTime_ : DateTime::Min; }

float PlayerLeagueLoader::timeToEnd() const {
    return hasSeasons() ? static_cast<float>((endTime_ - UniversalTime::now()).totalSeconds()) : 0;
}

// If only the best of the group move up, the goal is the medals of the first player.
int PlayerLeagueLoader::requiredMedalsToNextLeague() const {
    const League* current = league();
    if (!current) return 0;
    const bool isFixed = current->advancement() == LeagueAdvancement::Fixed;
    if (!isFixed && users_.empty()) return 0;
    const int64_t goal = isFixed ? current->advanceValue() : users_.front()->medals();
    return static_cast<int>(std::clamp<int64_t>(goal - SaveGame::profile().player()->medals(), 0, INT32_MAX));
}

// ---- Loading ----

PlayerLeagueLoader::Call PlayerLeagueLoader::GetLoader() { return std::make_unique<ZubClient::LoadPlayerLeague>(); }

bool PlayerLeagueLoader::LoadData(const LeagueData& data) {
    const bool hasSeasonEnded = hasTable() && timeToEnd() < 0;
    leagueId_ = data.id;
    endTime_ = DateTime::FromBinary(data.endTime);
    isEnabled_ = data.isEnable;
    if (leagueId_ == LeagueId::None) return false;

    users_.clear();
    const Profile& profile = SaveGame::profile();
    for (const LeagueUserData& row : data.users) {
        const bool isOwn = row.userId == profile.userId();
        if (isOwn) TakeMedals(*profile.player(), row.data, hasSeasonEnded);
        users_.push_back(isOwn ? profile.player() : RecordOf(row));
    }
    return true;
}

// The row's id comes from the service. The id in the data is only the member's own claim.
std::shared_ptr<UserData> PlayerLeagueLoader::RecordOf(const LeagueUserData& row) const {
    auto record = ListedPlayers::MakeRecord(row.userId, row.data);
    record->medals = row.medals;
    record->allTimeMedals = row.allTimeMedals;
    record->currentLeague = leagueId_;
    record->setOnline(row.isOnline);
    return record;
}

void PlayerLeagueLoader::Process() {
    sections_.clear();
    if (users_.empty()) return LeagueLoader::Process();

    const std::shared_ptr<UserData>& player = SaveGame::profile().player();
    if (std::ranges::find(users_, player) == users_.end()) {
        Engine::Log::Error("Invalid league data: can not find player data in list of users", this);
        users_.clear();
        return; // counts as loaded, with an empty group, until the next load
    }
    DivideIntoSections();
    ListedPlayers::CheckDuplicateNames(users_);
    std::ranges::stable_sort(users_, UDMedalComparer());
    GivePlaces();
    player->currentLeague = leagueId_;
    position_ = 1 - static_cast<float>(player->playerLeagueOrder) / static_cast<float>(users_.size());
    LeagueLoader::Process();
}

void PlayerLeagueLoader::DivideIntoSections() {
    Rows<User> rows;
    for (const auto& user : users_) rows.push_back(std::make_shared<User>(user->medals(), user->allPower(), user));
    if (isLeagueEnable()) {
        sections_ = LeagueDesc::CalcLeagueAdvancement(rows, leagueId_);
    } else {
        Rank(rows, LeagueDesc::UserMedalComparer());
        sections_ = {{{leagueId_, static_cast<int>(rows.size())}, rows}};
    }
}

// Players with equal medals are ordered by power in the league's rules, but by experience in the list. If the rules
// divide the group into sections, their order gives the places.
void PlayerLeagueLoader::GivePlaces() {
    int place = 0;
    if (sections_.size() > 1) {
        for (const Section& section : sections_) {
            for (const auto& user : section.users) user->data->playerLeagueOrder = ++place;
        }
    } else {
        for (const auto& user : users_) user->playerLeagueOrder = ++place;
    }
}

void PlayerLeagueLoader::UpdateOnlineState(const std::vector<std::string>& users, const std::vector<bool>& states) {
    ListedPlayers::UpdateOnlineState(users_, users, states);
    LeagueLoader::UpdateOnlineState(users, states);
}

} // namespace Olvex::Game
