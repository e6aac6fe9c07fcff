// Who is there, invitations, and what two players tell each other before a battle.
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

// The server asks with it, and the game answers.
struct PlayerInfoMSG {
    static constexpr MessageType type = MessageType::PlayerInfo;
    std::string playerId;
    std::string playerName;

    static const WireTable& wireTable();
};

struct PlayersStateMSG {
    static constexpr MessageType type = MessageType::PlayersState;
    std::vector<std::string> users;
    std::vector<bool> states; // whether each is there; none in the question

    static const WireTable& wireTable();
    void Check();
};

struct PlayerDisconnectedMSG {
    static constexpr MessageType type = MessageType::PlayerDisconnected;
    std::string playerId;

    static const WireTable& wireTable();
};

// Which features are switched on for a user; in the question, none.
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

// A question about another player's subscription, or its answer.
struct StoreStateMSG {
    static constexpr MessageType type = MessageType::StoreState;
    std::string senderId;
    std::string recieverId;
    bool get = false;             // whether it is the question
    int32_t subscriptionDays = 0; // whole days left; -1: the answer doesn't say

    static const WireTable& wireTable();
};

// One player takes another off the list of recent battles.
struct RecentBattleDeletedMSG {
    static constexpr MessageType type = MessageType::RecentBattleDeleted;
    std::string player1; // who does it
    std::string player2;

    static const WireTable& wireTable();
};

// ---- Invitations ----

enum class InviteBattleMode : uint8_t { FriendBattle, CoopDailyBattle };

// What the answer and the cancelling of an invitation repeat: `CancelInvitationMSG{invitation}`.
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
    int32_t version = 0; // of the inviting game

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

// The server's word to both players that the battle begins.
struct PrepareForBattleMSG {
    static constexpr MessageType type = MessageType::PrepareForBattle;
    uint16_t playerId = 0; // 1 is the host
    uint16_t opponentId = 0;
    Olvex::Game::BattleScene sceneId{};
    bool switchSide = false; // plays from the other side of the map
    bool equalSettings = false;
    std::string yourOpponent; // user id
    InviteBattleMode battleMode = InviteBattleMode::FriendBattle;

    static const WireTable& wireTable();
    void Check() const;
};

// The host's mission, for its guest.
struct DailyMissionDataMSG {
    static constexpr MessageType type = MessageType::DailyMissionData;
    std::vector<uint8_t> units; // ids, each with the levels at the same place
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

// ---- Looking for any opponent ----

struct GetReadyOpponentMSG {
    static constexpr MessageType type = MessageType::GetReadyOpponent;
    std::string playerId;
    int32_t version = 0; // of the game
    int32_t rank = 0;
    int32_t power = 0; // of the whole army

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
