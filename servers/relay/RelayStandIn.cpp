#include "servers/relay/RelayStandIn.h"

#include "engine/storage/Files.h"
#include "engine/time/DeviceClock.h"
#include "game/state/BattleScene.h"
#include "game/wire/relay/MessageEncoder.h"

namespace Olvex::Servers {

using namespace Zub::MPServer;
using Engine::DeliveryMode;
using Engine::DeviceClock;
using Game::BattleScene;

namespace {

constexpr size_t MostPlayers = 256;
constexpr size_t MostConnections = 900; // also those without a player's id yet, of which hundreds may come at once
constexpr double NamelessFor = 10;      // seconds until a connection without a player's id is closed
constexpr double LongestSilence = 8; // seconds without a packet, after which a new connection takes the old one's place
constexpr double LongestWay = 0.1;   // seconds that the last packets of a game that was killed may take to arrive
constexpr size_t LongestId = 64;     // bytes. One answer may contain the ids of all players with whom somebody chats

// Bytes of requests. One that is too long is ignored.
constexpr size_t LongestQuestion = 32 * 1024;   // asks for many players at once whether they are online
constexpr size_t LongestRequest = 4096;         // anything else, such as a chat's message
constexpr size_t MostWaiting = 8 * 1024 * 1024; // of all together; above it the client with the most is cut off

// Bytes sent to a player that his machine hasn't received yet. During a battle there are always some.
constexpr size_t UsuallyUntaken = 4 * 1024;
constexpr size_t MostUntaken = 64 * 1024;
constexpr size_t MostOfBattle = 1024 * 1024; // more than a game sends in the time until a silent connection is given up

constexpr int MostOldMessages = 20; // in one answer

// Whether a message is passed unchanged from one player of a battle to the other.
bool IsOfBattle(MessageType type) {
    switch (type) {
        case MessageType::RequestDailyMissionData:
        case MessageType::DailyMissionData:
        case MessageType::Damage:
        case MessageType::BulletDead:
        case MessageType::ShooterRobotInput:
        case MessageType::FinalHit:
            return true;
        default:
            return type >= MessageType::NPCSpawned && type <= MessageType::SpawnSubunit;
    }
}

bool IsStepOfBattle(MessageType type) {
    return type == MessageType::ReadyToLoadBattleScene || type == MessageType::BattleSceneLoaded ||
           type == MessageType::LeaveBattle || type == MessageType::EndBattle;
}

} // namespace

RelayStandIn::RelayStandIn(uint16_t port, Engine::RelayServer::Reach reach) : server_(port, reach), rooms_(ChatFile()) {
    server_.joined = [this](uint32_t client) { Join(client); };
    server_.left = [this](uint32_t client) { Leave(client); };
    server_.received = [this](uint32_t client, uint16_t tag, Bytes body, DeliveryMode mode) {
        Take(client, static_cast<MessageType>(tag), body, mode);
    };
    server_.served = [this] {
        LookAfterNewcomers();
        requests_.Serve();
    };
    // A player gets the next answer only when he has received nearly all of the last one.
    requests_.isReady = [this](uint32_t client) {
        const Player& player = players_.at(client);
        return player.id == player.name && server_.untaken(client) <= UsuallyUntaken;
    };
    requests_.answer = [this](uint32_t client, MessageType type, Bytes body) { Answer(client, type, body); };
}

std::string RelayStandIn::ChatFile() { return Engine::Files::persistentFolder() + "/Chats.db"; }

// ---- What arrives ----

// Messages of a battle are handled at once, so that no other request can delay them. All others wait for their turn.
void RelayStandIn::Take(uint32_t client, MessageType type, Bytes body, DeliveryMode mode) {
    Player& player = players_.at(client);
    player.lastWord = DeviceClock::running();
    if (type == MessageType::PlayerInfo) return Take(client, MessageEncoder::Read<PlayerInfoMSG>(body));
    if (IsOfBattle(type)) {
        if (!player.opponent) return;
        if (server_.untaken(player.opponent) > MostOfBattle) return Dismiss(client);
        server_.Send(player.opponent, static_cast<uint16_t>(type), body, mode);
        return;
    }
    if (IsStepOfBattle(type)) {
        if (player.opponent) TakeBattleStep(client, type);
        return;
    }
    if (body.size() > (type == MessageType::PlayersState ? LongestQuestion : LongestRequest)) return;
    requests_.Take(client, type, body);
    if (requests_.size() > MostWaiting) server_.Forget(requests_.FindGreediest());
}

void RelayStandIn::Answer(uint32_t client, MessageType type, Bytes body) {
    Player& player = players_.at(client);
    if (type == MessageType::FeatureState) return Take(client, MessageEncoder::Read<FeatureStateMSG>(body));
    if (type == MessageType::PlayersState) return Take(client, MessageEncoder::Read<PlayersStateMSG>(body));
    if (player.id.empty()) return;
    switch (type) {
        case MessageType::InviteToBattle:
            return Take(client, MessageEncoder::Read<InviteToBattleMSG>(body));
        case MessageType::InviteBattleAnswer:
            return Take(client, MessageEncoder::Read<InviteBattleAnswerMSG>(body));
        case MessageType::CancelInvitation:
            return Take(client, MessageEncoder::Read<CancelInvitationMSG>(body));
        case MessageType::GetReadyOpponent:
            return Take(client, MessageEncoder::Read<GetReadyOpponentMSG>(body));
        case MessageType::RemovePlayerReady:
            player.readyToPlay.reset();
            return;
        case MessageType::RoomList:
            return Send(client, RoomListMSG{player.id, rooms_.Of(player.id)});
        case MessageType::TextMessage:
            return Take(client, MessageEncoder::Read<TextMessageMSG>(body));
        case MessageType::DeleteMessage:
            return Take(client, MessageEncoder::Read<DeleteMessageMSG>(body));
        case MessageType::GetTextMessages:
            return Take(client, MessageEncoder::Read<GetTextMessagesMSG>(body));
        case MessageType::StoreState:
            return Take(client, MessageEncoder::Read<StoreStateMSG>(body));
        case MessageType::RecentBattleDeleted:
            return Take(client, MessageEncoder::Read<RecentBattleDeletedMSG>(body));
        default:
            return;
    }
}

// ---- Who is there ----

void RelayStandIn::Join(uint32_t client) {
    const double now = DeviceClock::running();
    players_[client] = {.address = server_.address(client), .since = now, .lastWord = now};
    if (players_.size() > MostConnections) MakeRoomFor(client);
    Send(client, PlayerInfoMSG()); // asks for the player's id
}

// Closes another connection when there are too many: one with a player's id if the newcomer has one, else one without
// an id. The IP address with most such connections loses one: that of the player who has been silent longest, or the
// oldest one without an id. Players in a battle are spared if possible, since a game that loads a battle is silent,
// too.
void RelayStandIn::MakeRoomFor(uint32_t newcomer) {
    const bool hasName = !players_.at(newcomer).id.empty();
    std::map<uint32_t, int> crowds;
    for (const auto& [client, player] : players_) crowds[player.address] += player.id.empty() != hasName;
    const auto weigh = [&](const auto& each) {
        const Player& player = each.second;
        const bool isMeant = each.first != newcomer && player.id.empty() != hasName;
        const bool fights = player.opponent != 0;
        return std::tuple(isMeant, crowds[player.address], !fights, hasName ? -player.lastWord : -player.since);
    };
    server_.Forget(std::ranges::max_element(players_, {}, weigh)->first);
}

void RelayStandIn::Take(uint32_t client, const PlayerInfoMSG& info) {
    Player& player = players_.at(client);
    if (!player.name.empty() || info.playerId.empty() || info.playerId.size() > LongestId) return; // first id counts
    if (banned.contains(info.playerId)) return TurnAway(client, MessageType::Banned);
    player.name = info.playerId;
    player.since = DeviceClock::running();
    if (!Find(player.name)) Admit(client); // else LookAfterNewcomers decides, after all waiting messages
}

// Two connections with the same id may be a player who comes back after his game was killed, or a stranger who uses his
// id. So the second one waits. If the first connection is heard again meanwhile, the second is turned away. If the
// first stays silent for too long, it is closed and the second takes its place.
void RelayStandIn::Admit(uint32_t client) {
    Player& player = players_.at(client);
    if (const uint32_t first = Find(player.name)) {
        const double waited = DeviceClock::running() - player.since;
        const double silence = server_.silence(first); // read last, so that no delay in between looks like a message
        if (silence < waited - LongestWay) return TurnAway(client, MessageType::PlayerAlreadyConnected);
        if (silence < LongestSilence) return;
        server_.Forget(first);
    }
    player.id = player.name;
    clients_[player.id] = client;
    if (clients_.size() > MostPlayers) MakeRoomFor(client);
}

void RelayStandIn::TurnAway(uint32_t client, MessageType reason) {
    Send(client, reason);
    Dismiss(client);
}

void RelayStandIn::Dismiss(uint32_t client) {
    server_.Drop(client);
    Leave(client);
}

void RelayStandIn::LookAfterNewcomers() {
    std::vector<uint32_t> newcomers;
    for (const auto& [client, player] : players_) {
        if (player.id.empty()) newcomers.push_back(client);
    }
    for (const uint32_t client : newcomers) {
        const auto player = players_.find(client);
        if (!player->second.name.empty()) {
            Admit(client);
        } else if (DeviceClock::running() > player->second.since + NamelessFor) {
            Dismiss(client);
        }
    }
}

void RelayStandIn::Take(uint32_t client, const FeatureStateMSG& question) {
    FeatureStateMSG answer = features;
    answer.userId = question.userId;
    Send(client, answer);
}

void RelayStandIn::Take(uint32_t client, PlayersStateMSG question) {
    question.states.clear();
    for (const std::string& user : question.users) question.states.push_back(Find(user) != 0);
    Send(client, question);
}

void RelayStandIn::Leave(uint32_t client) {
    requests_.Forget(client);
    const auto node = players_.extract(client);
    if (!node || node.mapped().id.empty()) return;
    Player& gone = node.mapped();
    clients_.erase(gone.id);
    const PlayerDisconnectedMSG message{gone.id};
    if (gone.opponent) Send(gone.opponent, message);
    if (gone.invitation) Send(Find(gone.invitation->invitedId), message);
    for (auto& [number, player] : players_) {
        if (!player.invitation || player.invitation->invitedId != gone.id) continue;
        player.invitation.reset();
        Send(number, message);
    }
    PartFromOpponent(gone);
}

// ---- To a battle ----

void RelayStandIn::Take(uint32_t client, InviteToBattleMSG invitation) {
    Player& player = players_.at(client);
    invitation.inviterId = player.id;
    const uint32_t invited = Find(invitation.invitedId);
    if (!invited || invited == client) {
        Send(client, InviteBattleAnswerMSG{invitation, InviteBattleAnswerMSG::InvittationResult::Disconnected});
        return;
    }
    player.invitation = invitation;
    Pass(invited, invitation);
}

void RelayStandIn::Take(uint32_t client, const InviteBattleAnswerMSG& answer) {
    const uint32_t inviter = Find(answer.inviterId);
    if (!inviter) return;
    std::optional<InviteToBattleMSG>& invitation = players_.at(inviter).invitation;
    if (!invitation || invitation->invitedId != players_.at(client).id) return; // it was withdrawn
    const InviteToBattleMSG accepted = *invitation;
    invitation.reset();
    Send(inviter, InviteBattleAnswerMSG{accepted, answer.result});
    if (answer.result == InviteBattleAnswerMSG::InvittationResult::Accepted) Prepare(inviter, client, accepted);
}

void RelayStandIn::Take(uint32_t client, const CancelInvitationMSG& cancellation) {
    std::optional<InviteToBattleMSG>& invitation = players_.at(client).invitation;
    if (!invitation || invitation->invitedId != cancellation.invitedId) return;
    Send(Find(invitation->invitedId), CancelInvitationMSG{*invitation});
    invitation.reset();
}

void RelayStandIn::Take(uint32_t client, const GetReadyOpponentMSG& wish) {
    Player& player = players_.at(client);
    player.readyToPlay = wish;
    for (auto& [number, other] : players_) {
        if (number == client || !other.readyToPlay || other.readyToPlay->version != wish.version) continue;
        Send(client, ReadyOpponentResultMSG{player.id, other.id});
        Send(number, ReadyOpponentResultMSG{other.id, player.id});
        player.readyToPlay.reset();
        other.readyToPlay.reset();
        return;
    }
}

void RelayStandIn::Prepare(uint32_t host, uint32_t guest, const InviteMSG& invitation) {
    PrepareForBattleMSG message{
        .sceneId = invitation.sceneId, .equalSettings = invitation.equalSettings, .battleMode = invitation.battleMode};
    // The relay draws the scene, since each of the two devices would draw another one.
    constexpr int Scenes = static_cast<int>(BattleScene::Max) - 1;
    if (message.sceneId == BattleScene::Random) message.sceneId = static_cast<BattleScene>(1 + battles_ % Scenes);
    ++battles_;

    for (const auto& [client, opponent] : {std::pair(host, guest), std::pair(guest, host)}) {
        Player& player = players_.at(client);
        if (player.opponent != opponent) Send(player.opponent, PlayerDisconnectedMSG{player.id}); // his last opponent
        PartFromOpponent(player);
        player.ready = player.loaded = player.ended = false;
        message.playerId = client == host ? 1 : 2;
        message.opponentId = client == host ? 2 : 1;
        // In a battle against each other the guest stands on the other side. Partners share a side.
        message.switchSide = client == guest && invitation.battleMode == InviteBattleMode::FriendBattle;
        message.yourOpponent = players_.at(opponent).id;
        Send(client, message);
    }
    players_.at(host).opponent = guest;
    players_.at(guest).opponent = host;
}

void RelayStandIn::TakeBattleStep(uint32_t client, MessageType type) {
    Player& player = players_.at(client);
    const uint32_t other = player.opponent;
    Player& opponent = players_.at(other);
    const auto tellBoth = [&](MessageType word) {
        Send(client, word);
        Send(other, word);
    };
    if (type == MessageType::ReadyToLoadBattleScene && !player.ready) {
        player.ready = true;
        Send(other, type);
        if (opponent.ready) tellBoth(MessageType::LoadBattleScene);
    } else if (type == MessageType::BattleSceneLoaded && !player.loaded) {
        player.loaded = true;
        if (opponent.loaded) tellBoth(MessageType::StartBattle);
    } else if (type == MessageType::LeaveBattle) {
        Send(other, type);
        PartFromOpponent(player);
    } else if (type == MessageType::EndBattle) {
        player.ended = true; // the opponent may still send his last messages
        if (opponent.ended) PartFromOpponent(player);
    }
}

void RelayStandIn::PartFromOpponent(Player& player) {
    if (const auto opponent = players_.find(player.opponent); opponent != players_.end()) opponent->second.opponent = 0;
    player.opponent = 0;
}

// ---- Chats and other letters ----

void RelayStandIn::Take(uint32_t client, TextMessageMSG message) {
    Player& player = players_.at(client);
    if (!ChatRooms::IsOpenTo(player.id, message.roomType, message.roomId)) return;
    if (message.roomType == RoomType::Squad) player.squad = message.roomId;
    message.senderId = player.id;
    rooms_.Add(message);
    SendToRoom(message);
}

void RelayStandIn::Take(uint32_t client, DeleteMessageMSG deletion) {
    const Player& player = players_.at(client);
    if (!ChatRooms::IsOpenTo(player.id, deletion.roomType, deletion.roomId)) return;
    deletion.senderId = player.id;
    rooms_.Delete(deletion);
    SendToRoom(deletion);
}

void RelayStandIn::Take(uint32_t client, GetTextMessagesMSG question) {
    Player& player = players_.at(client);
    if (!ChatRooms::IsOpenTo(player.id, question.roomType, question.roomId)) return;
    if (question.roomType == RoomType::Squad) player.squad = question.roomId;
    question.count = std::min(question.count, MostOldMessages);
    Send(client, TextMessageCollectionMSG{question.roomType, question.roomId, rooms_.Find(question)});
}

void RelayStandIn::Take(uint32_t client, StoreStateMSG message) {
    message.senderId = players_.at(client).id;
    Pass(Find(message.recieverId), message);
}

void RelayStandIn::Take(uint32_t client, RecentBattleDeletedMSG message) {
    message.player1 = players_.at(client).id;
    Pass(Find(message.player2), message);
}

// ---- Sending ----

uint32_t RelayStandIn::Find(const std::string& userId) const {
    const auto client = clients_.find(userId);
    return client == clients_.end() ? 0 : client->second;
}

template <class T>
void RelayStandIn::Send(uint32_t client, const T& message) {
    if (!client) return;
    server_.Send(client, static_cast<uint16_t>(message.type), MessageEncoder::Write(message),
                 MessageEncoder::ModeOf(message));
}

void RelayStandIn::Send(uint32_t client, MessageType type) { Send(client, EmptyMSG{type}); }

// Passes a message from another player on. A player who is far behind in receiving doesn't get it, since others could
// otherwise flood his connection.
template <class T>
void RelayStandIn::Pass(uint32_t client, const T& message) {
    if (server_.untaken(client) <= MostUntaken) Send(client, message);
}

template <class T>
void RelayStandIn::SendToRoom(const T& message) {
    for (const auto& [number, player] : players_) {
        const bool isThere = message.roomType == RoomType::Squad
                                 ? player.squad == message.roomId
                                 : ChatRooms::IsOpenTo(player.id, message.roomType, message.roomId);
        if (isThere && !player.id.empty()) Pass(number, message);
    }
}

} // namespace Olvex::Servers
