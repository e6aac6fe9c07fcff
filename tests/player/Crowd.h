// A hundred made-up players, in the tables that the web service would make of them.
#pragma once

#include "game/wire/service/LeaderBoards.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"

namespace Olvex::Testing {

// They stand in the same order everywhere, the best first. It needs the catalogue.
struct Crowd {
    static constexpr int Players = 100;

    int own = -1; // the place of the player himself, from 0; -1: he is none of them

    std::string IdAt(int place) const;
    static std::string NameAt(int place);
    std::vector<uint8_t> RecordAt(int place) const;

    Zub::Service::LeagueData WeeklyLeague(Zub::Service::LeagueId id, int count = Players) const;
    Zub::Service::DivisionData Division(const std::string& squadId, int members = 20) const; // of the player's squad
    Zub::Service::SquadInfoData Infos(int members = 20) const;                               // of its members
    Zub::Service::BestSquadUserDataCollection BestMembers(int count = 50) const;
    Zub::Service::BestWinnerUserDataCollection BestWinners(int count = Players) const;

    static int64_t In(double days); // a date's binary form
};

} // namespace Olvex::Testing
