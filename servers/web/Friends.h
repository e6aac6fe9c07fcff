// Searching players, friendships, battles between friends, and invitations of new players.
#pragma once

#include <string>

#include "game/wire/service/FriendRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

// Declares the handlers for requests between players, which become reachable by name once Offer
// has registered them, so they can stay private. The class keeps no state of its own besides
// references: what it knows lies in the database, and calls affect each other only through its
// tables and the rewards given.
class Methods;
class Players;
class Rewards;

class Friends {
public:
    Friends(Database& database, Players& players, Rewards& rewards)
        : database_(database), players_(players), rewards_(rewards) {}

    void Offer(Methods& methods);

    bool MakeFriends(const Zub::Service::MakeFriendsInput& request);
    // Public since Inbox calls it directly, with `block` set, when a player sends a
    // FriendshipBlock message.
    bool CancelFriendship(const Zub::Service::MakeFriendsInput& request);

private:
    Zub::Service::PlayerSearchResult SearchPlayer(const Zub::Service::PlayerSearchInput& request);

    // ---- Friendship ----

    bool IsFriendshipBlocked(const Zub::Service::MakeFriendsInput& request);
    bool IsFriends(const std::string& bothIds);
    Zub::Service::FriendsData GetFriends(const std::string& userId);
    Zub::Service::FriendUserData Describe(const Database::Row& player, const std::string& opponent);

    // ---- Battles ----

    Zub::Service::BattlesData GetBattleInfo(const Zub::Service::BattlesData& request);
    bool RegisterFriendsBattle(const Zub::Service::FriendsBattleData& request);
    int32_t CountWins(const std::string& winner, const std::string& loser);

    // ---- Invitations ----

    std::string GetInvitationId(const std::string& userId);
    bool ValidateInvitationId(const std::string& invitationId);
    bool ReportInvite(const Zub::Service::ReportInviteData& request);

    // Borrowed, like the two below: all three must outlive this object.
    Database& database_;
    Players& players_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
