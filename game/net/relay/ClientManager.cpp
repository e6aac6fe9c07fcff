/*
 * Connects the relay client's events with the game: incoming messages become events, stored state
 * or replies, and requests of the game become messages. Connect stores a handler, which
 * OnConnected or OnDisconnected takes out and calls with the result. Receive picks the message's
 * type by its tag and leaves unlisted types to ReceiveInBattle. The flag checkForBattleAbortion_
 * and the stored invitations are shared with the invitation code, so a LeaveBattle means one thing
 * before the loading of a battle and another after it. Requests return nothing; what comes of them
 * arrives later through Receive.
 */
#include "game/net/relay/ClientManager.h"

#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "engine/objects/Scene.h"
#include "engine/text/NumberText.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/app/Logger.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/GameDatabase.h"
#include "game/database/MainMenu.h"
#include "game/database/army/AllPower.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using namespace Zub::MPServer;
using Engine::RelayState;
using Framework::UniversalTime;

namespace {

constexpr int TextMessagesAtOnce = 10;

std::string OwnId() { return SaveGame::profile().userId(); }
std::string OwnName() { return SaveGame::profile().player()->playerName(); }

// Without a card the result is 0, as it is after the end: an end three days ago gives -3, which is
// raised to 0.
int SubscriptionDays() {
    const SubscriptionCardEntity* card = SubscriptionCardEntity::instance();
    return card ? std::max((card->endTime() - UniversalTime::now()).days(), 0) : 0;
}

} // namespace

void ClientManager::Created() {
    instance_ = this;
    current = this;
    // The object outlives the scenes, so the subscriptions below are made once and OnSceneLoaded
    // hears of later scenes, too.
    object().SurviveSceneChanges();
    client_ = &object().Need<Engine::RelayClient>();
    client_->connected.Add(this, &ClientManager::OnConnected);
    client_->disconnected.Add(this, &ClientManager::OnDisconnected);
    client_->received.Add(this, &ClientManager::Receive);
    Engine::Scenes::loaded().Add(this, &ClientManager::OnSceneLoaded);
    // Early inputs and the guest's wishes must not reach the next battle. Preparing a battle
    // clears them again, in case this event didn't come.
    GameEvents::battleEnded.Add(this, &ClientManager::ForgetBattle);
    GameEvents::scoreStreak.Add(this, &ClientManager::NoteCrate);
}

void ClientManager::FrameStep() {
    // These helpers are plain members, so they advance only through this call.
    subUnits_.Step();
    inputs_.Step();
    deaths_.Step();
    guest_.Step();
}

void ClientManager::OnSceneLoaded(const std::string& name) {
    // Answers a pending invitation with IsBusy; without one, nothing is sent. The two flags below
    // keep their values when a battle scene is loaded.
    if (name != "MainMenu") return RejectBattle(true); // the question about an invitation has gone with the menu
    // Back in the menu, a LeaveBattle means again that the other player has left the search.
    checkForBattleAbortion_ = opponentLeaveBattle_ = false;
}

// ---- The connection ----

void ClientManager::Connect(std::function<void(bool)> handler) {
    // The handler gets true if the connection already stands, and false if the player is banned or
    // an attempt is running. In the last case the handler of the running attempt stays in place
    // and still gets its own result.
    if (isBanned_ || client_->state() != RelayState::Disconnected) {
        if (handler) handler(!isBanned_ && isConnected());
        return;
    }
    // Stored first, so that it is there even if the client reports a result within the call.
    connectHandler_ = std::move(handler);
    client_->Connect();
}

void ClientManager::Disconnect() {
    // Does nothing during an attempt, which goes on to its result.
    if (isConnected()) client_->Disconnect();
}

void ClientManager::ForgetAccount() {
    Disconnect();
    // Both flags belong to the account that was left. With isBanned_ still set, Connect would
    // refuse the next account as well.
    isBanned_ = MainMenu::playerAlreadyConnected = false;
}

bool ClientManager::isConnected() const { return client_->state() == RelayState::Connected; }

void ClientManager::OnConnected() {
    // The relay's reply sets the features and raises featuresReported. The handler below runs
    // before that, so code which needs the relay to know the player has to wait for the event.
    SendMessage(FeatureStateMSG{.userId = OwnId()});
    // Taken out before the call, so it runs once: when this connection is lost later,
    // OnDisconnected finds no handler.
    if (const auto handler = std::exchange(*connectHandler_, nullptr)) handler(true);
}

void ClientManager::OnDisconnected() {
    opponentId_.clear(); // the relay has ended the battle
    // A ProcessInvite that still waits for the web service misses its entry afterwards, and ends
    // silently.
    invitersInCheck_.clear();
    // Reset here and not by EndOwnInvitation, which would start to process the crossing invitation
    // without a connection.
    crossing_.reset();
    // Needs its own line: within the condition below, || would skip it whenever invitedMessage_ is
    // set, and the own invitation would survive. Even if both were open, inviteCanceled is raised
    // once.
    const bool hasInvited = std::exchange(ownInvitation_, std::nullopt).has_value();
    if (std::exchange(invitedMessage_, std::nullopt) || hasInvited) inviteCanceled();
    // A handler that is still here belongs to an attempt which never reached OnConnected. It is
    // taken out first, so it may call Connect again without its new handler being erased.
    if (const auto handler = std::exchange(*connectHandler_, nullptr)) handler(false);
}

// ---- What arrives ----

void ClientManager::Receive(uint16_t tag, Bytes body) {
    switch (const auto type = static_cast<MessageType>(tag)) {
        case MessageType::PlayerInfo:
            return SendMessage(PlayerInfoMSG{OwnId(), OwnName()});
        case MessageType::FeatureState:
            return Take(MessageEncoder::Read<FeatureStateMSG>(body));
        case MessageType::Banned:
            // Set before the connection ends, so that a handler which tries to reconnect is
            // refused.
            isBanned_ = true;
            return Disconnect();
        case MessageType::PlayerAlreadyConnected:
            // Kept even if there is no menu at the moment to show it.
            MainMenu::playerAlreadyConnected = true;
            if (MainMenu::current) MainMenu::current->ShowPlayerAlreadyConnected();
            return;

        case MessageType::PlayersState: {
            const auto answer = MessageEncoder::Read<PlayersStateMSG>(body);
            return playersState(answer.users, answer.states);
        }
        case MessageType::PlayerDisconnected:
            return Take(MessageEncoder::Read<PlayerDisconnectedMSG>(body));
        case MessageType::StoreState:
            return Take(MessageEncoder::Read<StoreStateMSG>(body));
        case MessageType::RecentBattleDeleted:
            return SaveGame::profile().UnregisterBattle(MessageEncoder::Read<RecentBattleDeletedMSG>(body).player1);
        case MessageType::ReadyOpponentResult: {
            const auto match = MessageEncoder::Read<ReadyOpponentResultMSG>(body);
            // A result for another player's id is ignored.
            if (match.playerId == OwnId()) getReadyOpponentResult(match.opponentId);
            return;
        }
        case MessageType::RoomList:
            return roomList(MessageEncoder::Read<RoomListMSG>(body).rooms);
        case MessageType::TextMessage:
            return textReceived(MessageEncoder::Read<TextMessageMSG>(body));
        case MessageType::TextMessageCollection:
            return textsReceived(MessageEncoder::Read<TextMessageCollectionMSG>(body));
        case MessageType::DeleteMessage:
            return textDeleted(MessageEncoder::Read<DeleteMessageMSG>(body));

        case MessageType::InviteToBattle:
            Start(ProcessInvite(MessageEncoder::Read<InviteToBattleMSG>(body)));
            return;
        case MessageType::InviteBattleAnswer:
            return Take(MessageEncoder::Read<InviteBattleAnswerMSG>(body));
        case MessageType::CancelInvitation:
            return Take(MessageEncoder::Read<CancelInvitationMSG>(body));

        case MessageType::PrepareForBattle:
            return Take(MessageEncoder::Read<PrepareForBattleMSG>(body));
        case MessageType::RequestDailyMissionData:
            return SendDailyMission();
        case MessageType::DailyMissionData:
            return Take(MessageEncoder::Read<DailyMissionDataMSG>(body));
        case MessageType::ReadyToLoadBattleScene:
            return opponentReady();
        case MessageType::LoadBattleScene:
            // Set before the event, so a departure during the loading is already noted as leaving
            // the battle.
            checkForBattleAbortion_ = true;
            return loadBattleScene();
        case MessageType::StartBattle:
            return startBattle();
        case MessageType::LeaveBattle:
            // The other player has left the search, not the battle.
            if (!checkForBattleAbortion_) return playerDisconnected(opponentId_);
            return NoteOpponentLeft();
        default:
            return ReceiveInBattle(type, body);
    }
}

void ClientManager::Take(const FeatureStateMSG& features) {
    friendBattleEnable = features.friendBattle;
    coopBattleEnable = features.coopBattle;
    arenaEnable = features.arena;
    groupChatEnable = features.groupChat;
    userChatEnable = features.userChat;
    // Raised last, so that listeners read the new values.
    featuresReported();
}

void ClientManager::Take(const StoreStateMSG& message) {
    // One type serves as question and answer. A sends B a message with get set; B replies with
    // sender and receiver exchanged and its days filled in; A then raises storeState with B's id.
    if (message.recieverId != OwnId()) return;
    if (!message.get) return storeState(message.senderId, message.subscriptionDays);
    SendMessage(
        StoreStateMSG{.senderId = OwnId(), .recieverId = message.senderId, .subscriptionDays = SubscriptionDays()});
}

// The steps count up this function's own copy of `section`, which therefore still holds the last
// value after a throw. ProcessInvite starts with 3 and Consider raises it to 4 before it compares
// versions, so a null reference in the menu's calls there is logged as section 4.
void ClientManager::Trace(const char* what, int section, const std::function<void(int&)>& steps) const {
    try {
        steps(section);
    } catch (const Engine::NullReference&) {
        if (Framework::Logger* logger = Framework::Logger::instance()) {
            logger->AddPost("NullReferenceException",
                            Engine::NumberText::Format("Object: {0}, {1} Section: {2}", object().name, what, section),
                            Engine::LogKind::Exception);
        }
        // Thrown again even without a logger; the log entry doesn't replace the error.
        throw;
    }
}

// ---- Other players ----

void ClientManager::GetPlayerState(const std::vector<std::string>& userIds) {
    // An empty list sends nothing, so no playersState follows from it.
    if (!userIds.empty()) SendMessage(PlayersStateMSG{.users = userIds});
}

void ClientManager::GetStoreInfo(const std::string& userId) {
    SendMessage(StoreStateMSG{.senderId = OwnId(), .recieverId = userId, .get = true});
}

void ClientManager::RemoveFromLastBattles(const std::string& userId) {
    SendMessage(RecentBattleDeletedMSG{OwnId(), userId});
}

void ClientManager::GetReadyOpponent() {
    // Rank and power are those of this moment; later changes don't reach the relay through this
    // request.
    SendMessage(GetReadyOpponentMSG{.playerId = OwnId(),
                                    .version = ServerControl::AppVersionManager::currentVersion(),
                                    .rank = GameDatabase::instance()->rank(),
                                    .power = AllPower()});
}

void ClientManager::RemoveReadyOpponent() { SendMessage(RemovePlayerReadyMSG{OwnId()}); }

// ---- Chats ----

void ClientManager::GetRoomList() { SendMessage(RoomListMSG{.senderId = OwnId()}); }

void ClientManager::SendTextMessage(const std::string& roomId, RoomType roomType, const std::string& text) {
    // No event is raised here. A view learns of a text only when a TextMessage arrives.
    SendMessage(TextMessageMSG{.roomType = roomType,
                               .senderId = OwnId(),
                               .senderName = OwnName(),
                               .roomId = roomId,
                               .dateTime = UniversalTime::now(),
                               .message = text});
}

void ClientManager::DeleteTextMessage(const std::string& roomId, RoomType roomType, uint32_t messageId) {
    // Filled by position: the own id stands before the room's. Both are strings, so an exchange
    // would compile.
    SendMessage(DeleteMessageMSG{roomType, messageId, OwnId(), roomId});
}

void ClientManager::GetTextMessages(const std::string& roomId, RoomType roomType, uint32_t minMessageId,
                                    uint32_t maxMessageId) {
    // Here, too, the order counts: the smaller id comes first, and both have the same type.
    SendMessage(GetTextMessagesMSG{roomType, minMessageId, maxMessageId, OwnId(), roomId, TextMessagesAtOnce});
}

} // namespace Olvex::Game
