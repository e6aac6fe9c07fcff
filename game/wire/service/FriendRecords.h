// The web service's records for other players: search, friends and battles with them. Byte arrays contain a player's
// UserData.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace ServerEncoding {
class WireTable;
}

namespace Zub::Service {

struct PlayerSearchInput {
    std::string name;
    int32_t page = 0;
    bool disabledUsers = false; // include disabled accounts
    int32_t minRank = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct SearchUserData {
    std::string userId;
    bool isOnline = false;
    std::vector<uint8_t> data;

    static const ServerEncoding::WireTable& wireTable();
};

struct PlayerSearchResult {
    std::vector<SearchUserData> users;

    static const ServerEncoding::WireTable& wireTable();
};

struct MakeFriendsInput {
    std::string requesterId;
    std::string requesteeId;
    bool block = false; // refuse further requests from the other player

    static const ServerEncoding::WireTable& wireTable();
};

struct FriendUserData {
    std::string userId;
    bool isOnline = false;
    int32_t wins = 0; // battles that the player has won against this friend
    int32_t loses = 0;
    uint8_t lastWinner = 0; // not used by the game
    std::vector<uint8_t> data;

    static const ServerEncoding::WireTable& wireTable();
};

struct FriendsData {
    std::vector<FriendUserData> friends;

    static const ServerEncoding::WireTable& wireTable();
};

// The request for the results of battles with these friends, and the answer.
struct BattlesData {
    std::string userId;
    std::vector<FriendUserData> friends;

    static const ServerEncoding::WireTable& wireTable();
};

struct FriendsBattleData {
    std::string userId1;
    std::string userId2;
    std::string winnerId;

    static const ServerEncoding::WireTable& wireTable();
};

// The limits for the experience of the requested player.
struct RandomUserInputData {
    int64_t minXP = 0;
    int64_t maxXP = 0;

    static const ServerEncoding::WireTable& wireTable();
};

struct ReportInviteData {
    std::string inviteId; // the code that the player has typed
    std::string userId;
    std::string deviceId;

    static const ServerEncoding::WireTable& wireTable();
};

} // namespace Zub::Service
