// Rewards at the end of seasons and invasions.
#pragma once

#include <cstdint>
#include <string>

#include "game/wire/LeagueId.h"
#include "game/wire/service/Enumerations.h"

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct LeagueRewardData {
    bool taked = false;               // already claimed, here and below
    LeagueId league = LeagueId::None; // of the finished season; none: no reward
    int32_t place = 0;
    int32_t reward = 0; // cash

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionRewardData {
    bool taked = false;
    DivisionId newDivision = DivisionId::None; // for the next season; none: no reward
    DivisionId preDivision = DivisionId::None; // in the finished one
    int32_t squadPlace = 0;
    int32_t userReward = 0; // the player's share
    int32_t squadReward = 0;
    int32_t userPoints = 0; // the player's in the finished season
    std::string squadId;
    std::string squadName;
    int32_t squadIcon = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct InviteFriendRewardData {
    bool taked = false;
    int32_t count = 0; // of invited friends; 0: no reward

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionRewardData {
    bool taked = false;
    int32_t place = 0;
    int32_t userReward = 0;
    std::string senderSquadId; // the invaders
    std::string senderSquadName;
    int32_t senderSquadIcon = 0;
    InvadeType invadeType = InvadeType::ShooterRifle;
    std::string invasionId;

    static const ServerEncoding::WireTable& wireTable();
};

// For places in the rankings of win streaks.
struct DieHardRewardData {
    bool taked = false;
    int32_t place = 0;
    int32_t userReward = 0; // gold
    int32_t winstreak = 0;
    int32_t absPlace = 0; // the same for absolute win streaks
    int32_t absUserReward = 0;
    int32_t absWinstreak = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct RewardData {
    LeagueRewardData league;
    DivisionRewardData division;
    InviteFriendRewardData invite;
    InvasionRewardData invasion;
    DieHardRewardData dieHard;

    static const ServerEncoding::WireTable& wireTable();
};

// Claims those rewards that are true.
struct RewardsTakedData {
    std::string userId;
    bool league = false;
    bool division = false;
    bool invite = false;
    bool invasion = false;
    bool dieHard = false;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
