// Calls about ranked battles, leagues and their seasons, and rewards.
#pragma once

#include "game/net/ServiceCall.h"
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

// Whether a battle of the player was reported as started and not as finished.
struct IsBattleStarted : ServiceCall<TextData, bool> {
    IsBattleStarted() : ServiceCall("IsBattleStarted", {OwnId()}) {}
};

struct BattleFinished : ServiceCall<Service::BattleFinishData, Nothing> {
    // 1: the player won, -1: the player lost, 0: it ends without a result.
    explicit BattleFinished(int32_t state) : ServiceCall("BattleFinished", {OwnId(), state}) {}
};

// What leaving the search for an opponent costs of the win streak.
struct ReportExitBattle : ServiceCall<Service::EBData, int32_t> {
    explicit ReportExitBattle(bool error) : ServiceCall("ReportExitBattle", {OwnId(), error}) {}
};

// ---- Leagues ----

// Any call that loads such a table: LoadPlayerLeague and LoadAllLeague, and of squads LoadDivision, GetSquadData and
// GetSquadInfoData.
template <class Table>
using LeagueLoader = CallFor<Table>;

struct GetPlayerLeagueData : ServiceCall<TextData, Service::PlayerLeagueData> {
    explicit GetPlayerLeagueData(std::string userId = OwnId())
        : ServiceCall("GetPlayerLeagueData", {std::move(userId)}) {}
};

// The group in which the player competes.
struct LoadPlayerLeague : ServiceCall<TextData, Service::LeagueData> {
    explicit LoadPlayerLeague(std::string userId = OwnId()) : ServiceCall("LoadPlayerLeague", {std::move(userId)}) {}
};

// The table of all time.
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

// Which rewards the player has taken is set in `request` before the call is waited for.
struct RewardsTaked : ServiceCall<Service::RewardsTakedData, bool> {
    explicit RewardsTaked(std::string userId = OwnId()) : ServiceCall("RewardsTaked", {std::move(userId)}) {}
};

} // namespace ZubClient
