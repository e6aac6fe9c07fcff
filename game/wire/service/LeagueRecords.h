// The web service's records for league tables and the ends of seasons.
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

struct PlayerLeagueData {
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // in this season
    int32_t totalMedals = 0;
    int32_t power = 0;
    int64_t xp = 0;
    PlayerState state = PlayerState::Normal;
    int64_t stateEndTime = 0; // the end of a ban, in a date's binary form

    static const ServerEncoding::WireTable& wireTable();
};

struct LeagueUserData {
    std::string userId;
    LeagueId leagueId = LeagueId::None;
    int32_t medals = 0; // in this season
    int32_t allTimeMedals = 0;
    bool isOnline = false;
    std::vector<uint8_t> data; // the member's UserData

    static const ServerEncoding::WireTable& wireTable();
};

// The table of a league's group, or of the best players of all time.
struct LeagueData {
    LeagueId id = LeagueId::None;
    bool isEnable = false; // whether the season is running
    int64_t endTime = 0;   // the end of the season, in a date's binary form
    std::vector<LeagueUserData> users;

    static const ServerEncoding::WireTable& wireTable();
};

struct LeagueTime {
    LeagueId id = LeagueId::None;
    Engine::DateTime endTime; // the end of the running season

    static const ServerEncoding::WireTable& wireTable();
};

struct LeagueTimeCollection {
    std::vector<LeagueTime> times;

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionTime {
    DivisionId id = DivisionId::None;
    Engine::DateTime endTime; // the end of the running season

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionTimeCollection {
    std::vector<DivisionTime> times;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
