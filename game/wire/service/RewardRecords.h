// The web service's records for rewards after seasons and invasions.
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
    bool taked = false;               // whether the reward was already taken; also in the records below
    LeagueId league = LeagueId::None; // the league of the finished season; None: there is no reward
    int32_t place = 0;
    int32_t reward = 0; // cash

    static const ServerEncoding::WireTable& wireTable();
};

struct DivisionRewardData {
    bool taked = false;
    DivisionId newDivision = DivisionId::None; // the division of the next season; None: there is no reward
    DivisionId preDivision = DivisionId::None; // the division of the finished season
    int32_t squadPlace = 0;
    int32_t userReward = 0; // the player's share
    int32_t squadReward = 0;
    int32_t userPoints = 0; // the squad points that the player had in the finished season
    std::string squadId;
    std::string squadName;
    int32_t squadIcon = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct InviteFriendRewardData {
    bool taked = false;
    int32_t count = 0; // the number of invited friends; 0: there is no reward

    static const ServerEncoding::WireTable& wireTable();
};

struct InvasionRewardData {
    bool taked = false;
    int32_t place = 0;
    int32_t userReward = 0;
    std::string senderSquadId; // the squad that has sent the invader
    std::string senderSquadName;
    int32_t senderSquadIcon = 0;
    InvadeType invadeType = InvadeType::ShooterRifle;
    std::string invasionId;

    static const ServerEncoding::WireTable& wireTable();
};

// The rewards for places in the rankings of winning streaks.
struct DieHardRewardData {
    bool taked = false;
    int32_t place = 0;
    int32_t userReward = 0; // gold
    int32_t winstreak = 0;
    int32_t absPlace = 0; // this and the next two are for absolute streaks: see LeaderBoards.h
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

// Tells the service which rewards the player has taken.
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
