// Calls to the web service about other players: search, friends, battles with them, messages and invitations.
#pragma once

#include "engine/outside/Device.h"
#include "game/net/DealCall.h"
#include "game/wire/service/FriendRecords.h"
#include "game/wire/service/MessageRecords.h"

namespace ZubClient {

// ---- Finding players ----

struct SearchPlayer : ServiceCall<Service::PlayerSearchInput, Service::PlayerSearchResult> {
    SearchPlayer(std::string name, int32_t page, bool disabledUsers, int32_t minRank)
        : ServiceCall("SearchPlayer", {std::move(name), page, disabledUsers, minRank}) {}
};

// Returns a random player whose experience lies between these limits.
struct GetRandomUser : ServiceCall<Service::RandomUserInputData, std::string> {
    GetRandomUser(int64_t minXP, int64_t maxXP) : ServiceCall("GetRandomUser", {minXP, maxXP}) {}
};

// ---- Friends ----

struct MakeFriends : ServiceCall<Service::MakeFriendsInput, bool> {
    MakeFriends(std::string userId1, std::string userId2)
        : ServiceCall("MakeFriends", {std::move(userId1), std::move(userId2)}) {}
};

// `block`: the other player can't ask for friendship again.
struct CancelFriendship : ServiceCall<Service::MakeFriendsInput, bool> {
    CancelFriendship(std::string userId1, std::string userId2, bool block)
        : ServiceCall("CancelFriendship", {std::move(userId1), std::move(userId2), block}) {}
};

struct IsFriendshipBlocked : ServiceCall<Service::MakeFriendsInput, bool> {
    IsFriendshipBlocked(std::string userId1, std::string userId2)
        : ServiceCall("IsFriendshipBlocked", {std::move(userId1), std::move(userId2)}) {}
};

struct IsFriends : ServiceCall<TextData, bool> {
    IsFriends(const std::string& user1, const std::string& user2) : ServiceCall("IsFriends", {user1 + "|" + user2}) {}
};

struct GetFriends : OwnCall<Service::FriendsData> {
    GetFriends() : OwnCall("GetFriends") {}
};

// ---- Battles with friends ----

// Returns the results of the player's battles against each of these users.
struct GetBattleInfo : ServiceCall<Service::BattlesData, Service::BattlesData> {
    explicit GetBattleInfo(const std::vector<std::string>& users);
};

struct RegisterFriendsBattle : ServiceCall<Service::FriendsBattleData, bool> {
    RegisterFriendsBattle(const std::string& friendId, bool isFriendWin)
        : ServiceCall("RegisterFriendsBattle", {OwnId(), friendId, isFriendWin ? friendId : OwnId()}) {}
};

// ---- Messages ----

struct SendMessage : ServiceCall<Service::MessageData, Nothing> {
    SendMessage(std::string recieverId, Service::MessageType type, std::vector<uint8_t> data)
        : ServiceCall("SendMessage", {0, OwnId(), std::move(recieverId), type, std::move(data)}) {}
};

// Sends gold, cash or a subscription card.
struct SendGift : DealCall<Service::MessageData, Nothing> {
    SendGift(std::string recieverId, std::vector<uint8_t> data)
        : DealCall("SendMessage",
                   {0, OwnId(), std::move(recieverId), Service::MessageType::SendCurrency, std::move(data)}) {}
};

struct GetMessages : OwnCall<Service::MessageCollectionData> {
    GetMessages() : OwnCall("GetMessages") {}
};

// Marks messages as read.
struct ReadMessages : DealCall<Service::ReadMessageInput, Nothing> {
    explicit ReadMessages(std::vector<int64_t> messageIds) : DealCall("ReadMessages", {std::move(messageIds)}) {}
    explicit ReadMessages(const Service::MessageCollectionData& messages) : ReadMessages(messages.GetInput()) {}
    explicit ReadMessages(const Service::MessageData& message) : ReadMessages(message.GetInput()) {}
};

// ---- Invitations ----

// Returns the code that the player gives to his friends.
struct GetInvitationId : ServiceCall<TextData, std::string> {
    GetInvitationId() : ServiceCall("GetInvitationId", {OwnId()}) {}
};

struct ValidateInvitationId : ServiceCall<TextData, bool> {
    explicit ValidateInvitationId(std::string invitationId)
        : ServiceCall("ValidateInvitationId", {std::move(invitationId)}) {}
};

// Reports that the player has come to the game by this invitation.
struct ReportInvite : DealCall<Service::ReportInviteData, bool> {
    explicit ReportInvite(std::string invitationId)
        : DealCall("ReportInvite", {std::move(invitationId), OwnId(), Engine::Device::id()}) {}
};

} // namespace ZubClient
