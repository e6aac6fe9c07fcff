// A hundred made-up players, as the tables that the web service would make of them.
#pragma once

#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Testing {

// All tables have the players in the same order, the best first. The catalogue must be loaded.
struct Crowd {
    static constexpr int Players = 100;

    int own = -1; // the player's own place, counted from 0; -1: he is not in the tables

    std::string IdAt(int place) const;
    static std::string NameAt(int place);
    std::vector<uint8_t> RecordAt(int place) const;

    Zub::Service::LeagueData WeeklyLeague(Zub::Service::LeagueId id, int count = Players) const;
    Zub::Service::DivisionData Division(const std::string& squadId, int members = 20) const; // of the player's squad
    Zub::Service::SquadInfoData Infos(int members = 20) const; // the details of the squad's members
    Zub::Service::BestSquadUserDataCollection BestMembers(int count = 50) const;
    Zub::Service::BestWinnerUserDataCollection BestWinners(int count = Players) const;

    static int64_t In(double days); // the date in so many days, in binary form
};

} // namespace Olvex::Testing
