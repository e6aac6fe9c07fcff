// Ranked battles: finding an opponent, and what became of the battle.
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
    int32_t rejectCost = 0; // of backing out of this battle

    static const ServerEncoding::WireTable& wireTable();
};

struct BattleFinishData {
    std::string userId;
    int32_t state = 0; // 1 won, -1 lost, 0 closed without a result

    static const ServerEncoding::WireTable& wireTable();
};

// Sent on leaving the search for an opponent.
struct EBData {
    std::string userId;
    bool error = false; // it ended in an error, not by the player's wish

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
