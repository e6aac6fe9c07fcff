/*
 * Describes the rewards of leagues, divisions, invitations, invasions and streaks, and the record
 * that refers to the same five kinds once they are taken. RewardData gathers one member per kind,
 * and RewardsTakedData repeats those five names beside a userId. Each reward table has its taked
 * member at number 1. The tables are built on first use and shared from then on.
 */
#include "game/wire/service/RewardRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

const WireTable& LeagueRewardData::wireTable() {
    static const WireTableOf<LeagueRewardData> table({
        {1, &LeagueRewardData::taked},
        {2, &LeagueRewardData::league},
        {3, &LeagueRewardData::place},
        {4, &LeagueRewardData::reward},
    });
    return table;
}

const WireTable& DivisionRewardData::wireTable() {
    // User and squad values stand side by side here, such as userReward at 5 and squadReward at 6.
    // Swapping two numbers would still compile if the types match, so check changes by hand.
    static const WireTableOf<DivisionRewardData> table({
        {1, &DivisionRewardData::taked},
        {2, &DivisionRewardData::newDivision},
        {3, &DivisionRewardData::preDivision},
        {4, &DivisionRewardData::squadPlace},
        {5, &DivisionRewardData::userReward},
        {6, &DivisionRewardData::squadReward},
        {7, &DivisionRewardData::userPoints},
        {8, &DivisionRewardData::squadId},
        {9, &DivisionRewardData::squadName},
        {10, &DivisionRewardData::squadIcon},
    });
    return table;
}

const WireTable& InviteFriendRewardData::wireTable() {
    static const WireTableOf<InviteFriendRewardData> table({
        {1, &InviteFriendRewardData::taked},
        {2, &InviteFriendRewardData::count},
    });
    return table;
}

const WireTable& InvasionRewardData::wireTable() {
    static const WireTableOf<InvasionRewardData> table({
        {1, &InvasionRewardData::taked},
        {2, &InvasionRewardData::place},
        {3, &InvasionRewardData::userReward},
        {4, &InvasionRewardData::senderSquadId},
        {5, &InvasionRewardData::senderSquadName},
        {6, &InvasionRewardData::senderSquadIcon},
        {7, &InvasionRewardData::invadeType},
        {8, &InvasionRewardData::invasionId},
    });
    return table;
}

const WireTable& DieHardRewardData::wireTable() {
    // Place, reward and streak appear twice: 2 to 4 for the usual streak and 5 to 7 for the
    // absolute one, in the same order.
    static const WireTableOf<DieHardRewardData> table({
        {1, &DieHardRewardData::taked},
        {2, &DieHardRewardData::place},
        {3, &DieHardRewardData::userReward},
        {4, &DieHardRewardData::winstreak},
        {5, &DieHardRewardData::absPlace},
        {6, &DieHardRewardData::absUserReward},
        {7, &DieHardRewardData::absWinstreak},
    });
    return table;
}

const WireTable& RewardData::wireTable() {
    // Keyed by letters instead of numbers. Invite has "I", so invasion uses "V"; a further kind
    // needs a letter that is not yet taken.
    static const WireTableOf<RewardData> table({
        {"L", &RewardData::league},
        {"D", &RewardData::division},
        {"I", &RewardData::invite},
        {"V", &RewardData::invasion},
        {"H", &RewardData::dieHard},
    });
    return table;
}

const WireTable& RewardsTakedData::wireTable() {
    // The five kinds follow the order of RewardData but have numbers, shifted by the userId at 1:
    // league is "L" there and 2 here. A new kind of reward needs an entry in both tables.
    static const WireTableOf<RewardsTakedData> table({
        {1, &RewardsTakedData::userId},
        {2, &RewardsTakedData::league},
        {3, &RewardsTakedData::division},
        {4, &RewardsTakedData::invite},
        {5, &RewardsTakedData::invasion},
        {6, &RewardsTakedData::dieHard},
    });
    return table;
}

} // namespace Zub::Service
