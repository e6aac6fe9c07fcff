/*
 * Describes the records for player search, friendships and friend battles as tables that pair
 * numbers with members. Two lists are built from nested records: a search result contains
 * SearchUserData, while FriendsData and BattlesData both contain FriendUserData, which has its own
 * table. Each table is created on the first call of its wireTable() and then stays unchanged.
 */
#include "game/wire/service/FriendRecords.h"

#include "game/wire/WireTable.h"

namespace Zub::Service {

using namespace ServerEncoding;

// The reference stays valid after the call because the table is static; C++ also guarantees that
// it is initialised once even if several threads make the first call together.
const WireTable& PlayerSearchInput::wireTable() {
    static const WireTableOf<PlayerSearchInput> table({
        {1, &PlayerSearchInput::name},
        {2, &PlayerSearchInput::page},
        {3, &PlayerSearchInput::disabledUsers},
        {4, &PlayerSearchInput::minRank},
    });
    return table;
}

const WireTable& SearchUserData::wireTable() {
    static const WireTableOf<SearchUserData> table({
        {1, &SearchUserData::userId},
        {2, &SearchUserData::isOnline},
        {3, &SearchUserData::data},
    });
    return table;
}

const WireTable& PlayerSearchResult::wireTable() {
    // A vector of records is listed with an extra string, unlike the byte vector in
    // SearchUserData, which is listed as a plain member.
    static const WireTableOf<PlayerSearchResult> table({
        {1, &PlayerSearchResult::users, "SD_"},
    });
    return table;
}

const WireTable& MakeFriendsInput::wireTable() {
    static const WireTableOf<MakeFriendsInput> table({
        {1, &MakeFriendsInput::requesterId},
        {2, &MakeFriendsInput::requesteeId},
        {3, &MakeFriendsInput::block},
    });
    return table;
}

const WireTable& FriendUserData::wireTable() {
    static const WireTableOf<FriendUserData> table({
        {1, &FriendUserData::userId},
        {2, &FriendUserData::isOnline},
        {3, &FriendUserData::wins},
        {4, &FriendUserData::loses},
        {5, &FriendUserData::lastWinner},
        {6, &FriendUserData::data},
    });
    return table;
}

const WireTable& FriendsData::wireTable() {
    // The numbering starts at 2, the same number and string that BattlesData uses for its own
    // friends. Numbers need not start at 1 or be contiguous.
    static const WireTableOf<FriendsData> table({
        {2, &FriendsData::friends, "Fr_"},
    });
    return table;
}

const WireTable& BattlesData::wireTable() {
    static const WireTableOf<BattlesData> table({
        {1, &BattlesData::userId},
        {2, &BattlesData::friends, "Fr_"},
    });
    return table;
}

const WireTable& FriendsBattleData::wireTable() {
    static const WireTableOf<FriendsBattleData> table({
        {1, &FriendsBattleData::userId1},
        {2, &FriendsBattleData::userId2},
        {3, &FriendsBattleData::winnerId},
    });
    return table;
}

const WireTable& RandomUserInputData::wireTable() {
    static const WireTableOf<RandomUserInputData> table({
        {1, &RandomUserInputData::minXP},
        {2, &RandomUserInputData::maxXP},
    });
    return table;
}

const WireTable& ReportInviteData::wireTable() {
    static const WireTableOf<ReportInviteData> table({
        {1, &ReportInviteData::inviteId},
        {2, &ReportInviteData::userId},
        {3, &ReportInviteData::deviceId},
    });
    return table;
}

} // namespace Zub::Service
