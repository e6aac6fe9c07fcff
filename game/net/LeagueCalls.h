// Calls to the web service about ranked battles, leagues and their seasons, and rewards.
#pragma once

#include "game/net/DealCall.h"
#include "game/wire/service/BattleRecords.h"
#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/RewardRecords.h"

namespace ZubClient {

// ---- Ranked battles ----

struct FindOpponent : ServiceCall<Service::FindOpponentData, Service::OpponentData> {
    FindOpponent();
};

struct BattleStarted : ServiceCall<TextData, Nothing> {
    BattleStarted() : ServiceCall("BattleStarted", {OwnId()}) {}
};

// Whether a battle of the player was reported as started but not as finished.
struct IsBattleStarted : ServiceCall<TextData, bool> {
    IsBattleStarted() : ServiceCall("IsBattleStarted", {OwnId()}) {}
};

struct BattleFinished : ServiceCall<Service::BattleFinishData, Nothing> {
    // 1: the player has won, -1: he has lost, 0: there is no result.
    explicit BattleFinished(int32_t state) : ServiceCall("BattleFinished", {OwnId(), state}) {}
};

// Reports that the player has left the search for an opponent. Returns how many wins of his streak that costs.
struct ReportExitBattle : ServiceCall<Service::EBData, int32_t> {
    explicit ReportExitBattle(bool error) : ServiceCall("ReportExitBattle", {OwnId(), error}) {}
};

// ---- Leagues ----

// A call that loads a league table: LoadPlayerLeague or LoadAllLeague for players, and LoadDivision, GetSquadData or
// GetSquadInfoData for squads.
template <class Table>
using LeagueLoader = CallFor<Table>;

struct GetPlayerLeagueData : ServiceCall<TextData, Service::PlayerLeagueData> {
    explicit GetPlayerLeagueData(std::string userId = OwnId())
        : ServiceCall("GetPlayerLeagueData", {std::move(userId)}) {}
};

// Loads the group in which the player competes.
struct LoadPlayerLeague : ServiceCall<TextData, Service::LeagueData> {
    explicit LoadPlayerLeague(std::string userId = OwnId()) : ServiceCall("LoadPlayerLeague", {std::move(userId)}) {}
};

// Loads the best players of all time.
struct LoadAllLeague : ServiceCall<TextData, Service::LeagueData> {
    LoadAllLeague() : ServiceCall("LoadAllLeague", {OwnId()}) {}
};

struct GetLeagueTimes : ServiceCall<BooleanData, Service::LeagueTimeCollection> {
    GetLeagueTimes() : ServiceCall("GetLeagueTimes") {}
};

struct GetDivisionTimes : ServiceCall<BooleanData, Service::DivisionTimeCollection> {
    GetDivisionTimes() : ServiceCall("GetDivisionTimes") {}
};

struct GetBestWinnerUsers : OwnCall<Service::BestWinnerUserDataCollection> {
    GetBestWinnerUsers() : OwnCall("GetBestWinnerUsers") {}
};

// ---- Rewards ----

struct GetRewards : ServiceCall<TextData, Service::RewardData> {
    explicit GetRewards(std::string userId = OwnId()) : ServiceCall("GetRewards", {std::move(userId)}) {}
};

// Set the rewards that the player has taken in `request` before waiting for the call.
struct RewardsTaked : DealCall<Service::RewardsTakedData, bool> {
    explicit RewardsTaked(std::string userId = OwnId()) : DealCall("RewardsTaked", {std::move(userId)}) {}
};

} // namespace ZubClient
