// The game's connection to the relay. It tells who is online, and carries invitations, chats and battles of two
// devices.
#pragma once

#include <functional>
#include <optional>

#include "engine/base/Transient.h"
#include "game/net/Relay.h"
#include "game/net/relay/EarlyMessages.h"
#include "game/net/relay/GuestWishes.h"
#include "game/wire/relay/ChatMessages.h"
#include "game/wire/relay/LobbyMessages.h"
#include "game/wire/relay/MessageEncoder.h"

namespace Olvex::Game {

class UserData;

// Needs an Engine::RelayClient with the address on the same object. Lives until the end of the run. It never connects
// by itself, and messages sent without a connection are lost.
class ClientManager : public Engine::Component, public Relay {
public:
    using InviteBattleMode = Zub::MPServer::InviteBattleMode;
    using InvittationResult = Zub::MPServer::InviteBattleAnswerMSG::InvittationResult;
    using RoomType = Zub::MPServer::RoomType;

    static ClientManager* instance() { return instance_.get(); } // or none

    // Features that the relay has enabled; all are off until it has reported them.
    static inline bool friendBattleEnable = false;
    static inline bool coopBattleEnable = false;
    static inline bool arenaEnable = false;
    static inline bool groupChatEnable = false;
    static inline bool userChatEnable = false;
    // Raised on each new connection. What is sent before may be lost, since the relay doesn't know the player yet.
    static inline Engine::Event<> featuresReported;

    // ---- The connection ----

    // The handler is called once with the result. It gets false at once if another attempt is running. Since it may be
    // called after its owner was destroyed, it must capture Refs.
    void Connect(std::function<void(bool connected)> handler = {});
    void Disconnect();
    bool isConnected() const override;
    bool isConnecting() const { return client_->state() == Engine::RelayState::Connecting; }
    bool isBanned() const { return isBanned_; } // until the end of this run
    void ForgetAccount();                       // call it when the device changes to another account

    template <Zub::MPServer::IMessage T>
    static void SendMessage(Engine::RelayClient& client, const T& message);
    template <Zub::MPServer::IMessage T>
    void SendMessage(const T& message) {
        SendMessage(*client_, message);
    }

    // ---- Other players ----

    void GetPlayerState(const std::vector<std::string>& userIds) override;
    void GetStoreInfo(const std::string& userId);
    void RemoveFromLastBattles(const std::string& userId); // removes the player from that user's list
    void GetReadyOpponent();                               // looks for somebody who is ready to fight anybody
    void RemoveReadyOpponent();

    static inline Engine::Event<const std::string&> playerDisconnected;
    // The user's id, and the days left of his subscription.
    static inline Engine::Event<const std::string&, int> storeState;
    static inline Engine::Event<const std::string&> getReadyOpponentResult;

    // ---- Chats ----

    void GetRoomList();
    void SendTextMessage(const std::string& roomId, RoomType roomType, const std::string& text);
    void DeleteTextMessage(const std::string& roomId, RoomType roomType, uint32_t messageId);
    void GetTextMessages(const std::string& roomId, RoomType roomType, uint32_t minMessageId, uint32_t maxMessageId);

    static inline Engine::Event<const std::vector<std::string>&> roomList;
    // Sent for all types of rooms; each view has to choose its own.
    static inline Engine::Event<const Zub::MPServer::TextMessageMSG&> textReceived;
    static inline Engine::Event<const Zub::MPServer::TextMessageCollectionMSG&> textsReceived;
    static inline Engine::Event<const Zub::MPServer::DeleteMessageMSG&> textDeleted;

    // ---- Invitations ----

    void InviteToBattle(const UserData& user, bool equalSettings, BattleScene scene, InviteBattleMode battleMode);
    void CancelInvitation(const UserData& user);
    // The invitation about which the player is being asked. AcceptBattle and RejectBattle answer it.
    const std::optional<Zub::MPServer::InviteToBattleMSG>& invitedMessage() const { return invitedMessage_; }
    void AcceptBattle();
    void RejectBattle(bool busy);

    // The first two arguments are the other player's id and name.
    static inline Engine::Event<const std::string&, const std::string&, InviteBattleMode, bool /*equal*/> invited;
    static inline Engine::Event<const std::string&, const std::string&, InviteBattleMode, InvittationResult> answered;
    // The inviter has withdrawn, or the connection has ended with an invitation of either side still unanswered.
    static inline Engine::Event<> inviteCanceled;

    // ---- The course of a battle ----

    void ReadyForBattle();
    void BattleSceneLoaded() override;
    bool opponentLeaveBattle() const override { return opponentLeaveBattle_; }
    bool isInBattle() const override { return !opponentId_.empty(); }
    void LeaveBattle() override;
    void SendFinalHit() override;
    void EndBattle();

    // The opponent's id; game mode and scene are set already.
    static inline Engine::Event<const std::string&> prepareBattle;
    static inline Engine::Event<> opponentReady;
    static inline Engine::Event<> loadBattleScene; // both players are ready

    // ---- Events of a battle ----

    void SendInput(const Zub::MPServer::AnyInputMSG& message) override;
    void SpawnUnit(uint8_t unitId, int count) override;
    void UnitSpawned(uint8_t unitId, uint16_t controllerId, uint16_t spawnerId, const Engine::Vector3& position,
                     const Engine::Quaternion& rotation) override;
    void CreateSubUnit(uint16_t unitId, uint8_t subunitType, uint16_t subunitId) override;
    void ExecuteWarcard(uint8_t cardId) override;
    void WarcardExecuted(uint8_t cardId, const std::string& userId) override;
    void SpawnScoreBox() override;
    void ScoreBoxSpawned(uint16_t spawnerId, uint16_t droneId, uint16_t boxId, uint8_t bonusType,
                         int32_t bonusValue) override;
    void ShareHealth(Engine::Object& object) override;
    uint8_t HitterOf(const Engine::Object& object) const override;
    void HealthChanged(uint16_t controllerId, float health);
    void UnitKilled(uint16_t controllerId, uint8_t hitter);
    void BulletDead(const Engine::Vector3& position);

    void Created() override;
    void FrameStep() override;

private:
    using MessageType = Zub::MPServer::MessageType;
    using Bytes = std::span<const uint8_t>;

    // Defined in ClientManager.cpp:
    void Send(MessageType type) { SendMessage(Zub::MPServer::EmptyMSG{type}); }
    void OnConnected();
    void OnDisconnected();
    void OnSceneLoaded(const std::string& name);
    void Receive(uint16_t tag, Bytes body);
    void Take(const Zub::MPServer::FeatureStateMSG& features);
    void Take(const Zub::MPServer::StoreStateMSG& message);
    // Runs `steps`. If they throw because of a null reference, reports the section that they have reached, and throws
    // again.
    void Trace(const char* what, int section, const std::function<void(int& section)>& steps) const;

    // Defined in ClientInvitations.cpp:
    Engine::Routine ProcessInvite(Zub::MPServer::InviteToBattleMSG invitation);
    bool IsMutual(const Zub::MPServer::InviteToBattleMSG& invitation) const;
    void Meet(const Zub::MPServer::InviteToBattleMSG& invitation);
    void EndOwnInvitation();
    void ForgetInviter(const std::string& id);
    void Consider(const Zub::MPServer::InviteToBattleMSG& invitation, int& section);
    void Answer(const Zub::MPServer::InviteMSG& invitation, InvittationResult result);
    void AnswerPending(InvittationResult result);
    void Take(const Zub::MPServer::InviteBattleAnswerMSG& answer);
    void Take(const Zub::MPServer::CancelInvitationMSG& cancellation) { ForgetInviter(cancellation.inviterId); }
    void Take(const Zub::MPServer::PlayerDisconnectedMSG& message);
    void Take(const Zub::MPServer::PrepareForBattleMSG& battle);
    void Take(const Zub::MPServer::DailyMissionDataMSG& data);
    void SendDailyMission();
    void NoteOpponentLeft() { opponentLeaveBattle_ |= checkForBattleAbortion_; }

    // Defined in ClientBattle.cpp:
    void ReceiveInBattle(MessageType type, Bytes body);
    void NoteCrate(const ScoreStreakInfo& box) { guest_.NoteCrate(box); }
    void ForgetBattle() {
        inputs_.Clear();
        guest_ = {};
    }

    static inline Engine::Ref<ClientManager> instance_;

    Engine::Ref<Engine::RelayClient> client_;
    Engine::Transient<std::function<void(bool)>> connectHandler_; // for the running attempt
    bool isBanned_ = false;

    std::vector<std::string> invitersInCheck_; // users of whom the web service is being asked whether they are blocked
    std::optional<Zub::MPServer::InviteToBattleMSG> invitedMessage_;
    std::optional<Zub::MPServer::InviteToBattleMSG> ownInvitation_; // none once it is answered
    // An invitation from the player whom ownInvitation_ invites; used if that one fails.
    std::optional<Zub::MPServer::InviteToBattleMSG> crossing_;
    std::string opponentId_; // the opponent in the battle that was prepared last; empty once the connection was lost
    bool checkForBattleAbortion_ = false; // true from the loading of a battle until the return to the menu
    bool opponentLeaveBattle_ = false;

    GuestWishes guest_; // used only on the host
    EarlyInputs inputs_;
    EarlyDeaths deaths_;
    EarlySubUnits subUnits_;
};

template <Zub::MPServer::IMessage T>
void ClientManager::SendMessage(Engine::RelayClient& client, const T& message) {
    using Zub::MPServer::MessageEncoder;
    client.Send(static_cast<uint16_t>(message.type), MessageEncoder::Write(message), MessageEncoder::ModeOf(message));
}

} // namespace Olvex::Game
