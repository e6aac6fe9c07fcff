// The web service's records for leaderboards of winning streaks and squad members. A lost battle ends an absolute
// streak, but only shortens a usual one. `order` is the place in the list, from 0. Byte arrays contain the player's
// UserData.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/time/DateTime.h"
#include "game/wire/LeagueId.h"
#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct BestWinnerUserData {
    std::string bestUserId;
    int32_t bestWinStreaks = 0;
    bool isOnline = false;
    std::vector<uint8_t> userData;
    int32_t order = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct TopDiehardUserData {
    std::string userId;
    int32_t medals = 0;
    int32_t bestWinStreaks = 0;
    int32_t order = 0;
    int32_t bestAbsWinStreaks = 0;
    std::vector<uint8_t> data;

    static const ServerEncoding::WireTable& wireTable();
};

struct BestWinnerUserDataCollection {
    std::vector<BestWinnerUserData> users;         // the longest streaks of this season
    Engine::DateTime endTime;                      // the end of this season
    std::vector<TopDiehardUserData> topUsers;      // the longest streaks of all time
    std::vector<BestWinnerUserData> absoluteUsers; // the longest absolute streaks of this season

    static const ServerEncoding::WireTable& wireTable();
};

struct BestSquadUserData {
    std::string bestUserId;
    int32_t bestUserPoints = 0;
    SquadDegree bestUserDegree = SquadDegree::Private;
    std::string squadId;
    int32_t squadPoints = 0;
    std::string squadName;
    int32_t squadIcon = 0;
    bool isOnline = false;
    std::vector<uint8_t> userData;
    int32_t order = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct BestSquadUserDataCollection {
    std::vector<BestSquadUserData> users;

    static const ServerEncoding::WireTable& wireTable();
};

struct RequestBestSquadUserData {
    std::string userId;
    DivisionId division = DivisionId::None; // the division whose best members are requested

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
