// The relay's messages before a battle: who is online, invitations, and the preparation of the battle.
#pragma once

#include <string>
#include <vector>

#include "game/wire/relay/MessageType.h"

namespace Olvex::Game {
enum class BattleScene : uint8_t;
}

namespace Zub::MPServer {

using ServerEncoding::WireTable;

// ---- Players ----

// Sent empty by the server as a question, and filled by the game as the answer.
struct PlayerInfoMSG {
    static constexpr MessageType type = MessageType::PlayerInfo;
    std::string playerId;
    std::string playerName;

    static const WireTable& wireTable();
};

struct PlayersStateMSG {
    static constexpr MessageType type = MessageType::PlayersState;
    std::vector<std::string> users;
    std::vector<bool> states; // whether each user is online; empty in the request

    static const WireTable& wireTable();
    void Check();
};

struct PlayerDisconnectedMSG {
    static constexpr MessageType type = MessageType::PlayerDisconnected;
    std::string playerId;

    static const WireTable& wireTable();
};

// Which features are enabled for a user. In the request all are false.
struct FeatureStateMSG {
    static constexpr MessageType type = MessageType::FeatureState;
    std::string userId;
    bool friendBattle = false;
    bool coopBattle = false;
    bool arena = false;
    bool groupChat = false;
    bool userChat = false;

    static const WireTable& wireTable();
};

// The question about another player's subscription, or the answer to it.
struct StoreStateMSG {
    static constexpr MessageType type = MessageType::StoreState;
    std::string senderId;
    std::string recieverId;
    bool get = false;             // true for the question
    int32_t subscriptionDays = 0; // the full days that are left; -1 if unknown

    static const WireTable& wireTable();
};

// Tells a player that another one has removed him from the list of recent battles.
struct RecentBattleDeletedMSG {
    static constexpr MessageType type = MessageType::RecentBattleDeleted;
    std::string player1; // the player who has removed the other one
    std::string player2;

    static const WireTable& wireTable();
};

// ---- Invitations ----

enum class InviteBattleMode : uint8_t { FriendBattle, CoopDailyBattle };

// The fields that all messages about an invitation share. An answer copies them: `CancelInvitationMSG{invitation}`.
struct InviteMSG {
    std::string inviterId;
    std::string invitedId;
    std::string inviterName;
    std::string invitedName;
    bool equalSettings = false;
    InviteBattleMode battleMode = InviteBattleMode::FriendBattle;
    Olvex::Game::BattleScene sceneId{};

    void Check() const;
};

struct InviteToBattleMSG : InviteMSG {
    static constexpr MessageType type = MessageType::InviteToBattle;
    int32_t version = 0; // the version of the inviting player's game

    static const WireTable& wireTable();
};

struct InviteBattleAnswerMSG : InviteMSG {
    enum class InvittationResult : uint8_t { Rejected, Accepted, Disconnected, IsBusy, IsNotInLobby, VersionMissmatch };

    static constexpr MessageType type = MessageType::InviteBattleAnswer;
    InvittationResult result = InvittationResult::Rejected;

    static const WireTable& wireTable();
};

struct CancelInvitationMSG : InviteMSG {
    static constexpr MessageType type = MessageType::CancelInvitation;

    static const WireTable& wireTable();
};

// Sent by the server to both players when a battle begins.
struct PrepareForBattleMSG {
    static constexpr MessageType type = MessageType::PrepareForBattle;
    uint16_t playerId = 0; // 1: this player is the host
    uint16_t opponentId = 0;
    Olvex::Game::BattleScene sceneId{};
    bool switchSide = false; // whether this player plays from the other side of the map
    bool equalSettings = false;
    std::string yourOpponent; // the opponent's user id
    InviteBattleMode battleMode = InviteBattleMode::FriendBattle;

    static const WireTable& wireTable();
    void Check() const;
};

// The mission that the host has chosen, sent to the guest.
struct DailyMissionDataMSG {
    static constexpr MessageType type = MessageType::DailyMissionData;
    std::vector<uint8_t> units; // ids of units; the next two lists have their levels at the same index
    std::vector<uint8_t> unitLevels;
    std::vector<uint8_t> unitAbLevels;
    uint8_t dailyMissionType = 0; // a DailyMissionBattleType
    int32_t duration = 0;
    int32_t cashReward = 0;
    int32_t xpReward = 0;
    int32_t unitCount = 0;
    int32_t heroicReward = 0;
    int32_t goldReward = 0;
    Olvex::Game::BattleScene battleScene{};

    static const WireTable& wireTable();
    void Check();
};

// ---- Searching for any opponent ----

struct GetReadyOpponentMSG {
    static constexpr MessageType type = MessageType::GetReadyOpponent;
    std::string playerId;
    int32_t version = 0; // the version of the game
    int32_t rank = 0;
    int32_t power = 0; // the power of the whole army

    static const WireTable& wireTable();
};

struct ReadyOpponentResultMSG {
    static constexpr MessageType type = MessageType::ReadyOpponentResult;
    std::string playerId;
    std::string opponentId;

    static const WireTable& wireTable();
};

struct RemovePlayerReadyMSG {
    static constexpr MessageType type = MessageType::RemovePlayerReady;
    std::string playerId;

    static const WireTable& wireTable();
};

} // namespace Zub::MPServer
