// The tables of the leagues and of win streaks.
#pragma once

#include <string>

#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;
class Seasons;

// Keeps references to all three, so they must outlive it. Other classes can only call Offer; the
// handlers are private and are reached through what it registers.
class Leagues {
public:
    Leagues(Database& database, Players& players, Seasons& seasons)
        : database_(database), players_(players), seasons_(seasons) {}

    void Offer(Methods& methods);

private:
    Zub::Service::PlayerLeagueData GetPlayerLeagueData(const std::string& userId);
    Zub::Service::LeagueData LoadPlayerLeague(const std::string& userId);
    Zub::Service::LeagueData LoadAllLeague(const std::string& userId);
    Zub::Service::LeagueTimeCollection GetLeagueTimes();
    Zub::Service::DivisionTimeCollection GetDivisionTimes();
    Zub::Service::BestWinnerUserDataCollection GetBestWinnerUsers(const std::string& userId);

    // The statement must have one parameter, for the number of rows, and return whole player rows
    // with an extra column `streak`, already sorted, since places are given in the order of the
    // rows.
    std::vector<Zub::Service::BestWinnerUserData> BestWinners(const char* statement);

    Database& database_;
    Players& players_;
    Seasons& seasons_;
};

} // namespace Olvex::Servers
