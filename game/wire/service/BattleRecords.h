// The web service's records for ranked battles: the search for an opponent, and the result.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "game/wire/LeagueId.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct FindOpponentData {
    std::string userId;
    LeagueId leagueId = LeagueId::None;
    int32_t power = 0;
    int64_t xp = 0;
    bool includeDisabled = false;

    static const ServerEncoding::WireTable& wireTable();
};

struct OpponentData {
    std::vector<uint8_t> data; // the opponent's UserData
    std::string userId;
    int32_t rejectCost = 0; // how many wins of the streak are lost by leaving this opponent

    static const ServerEncoding::WireTable& wireTable();
};

struct BattleFinishData {
    std::string userId;
    int32_t state = 0; // 1: won, -1: lost, 0: without a result

    static const ServerEncoding::WireTable& wireTable();
};

// Sent when the player leaves the search for an opponent.
struct EBData {
    std::string userId;
    bool error = false; // whether the search was ended by an error and not by the player

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
