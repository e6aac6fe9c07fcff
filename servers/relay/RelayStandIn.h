// Stands in for the relay. It tells players who is online, connects two for a battle, passes their messages to each
// other, and keeps their chats in the data folder. It does its work at the beginning of each frame.
#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <unordered_map>

#include "engine/outside/Relay.h"
#include "game/wire/relay/LobbyMessages.h"
#include "game/wire/relay/RelayPort.h"
#include "servers/relay/ChatRooms.h"
#include "servers/relay/Requests.h"

namespace Olvex::Servers {

class RelayStandIn {
public:
    static constexpr uint16_t UsualPort = Zub::MPServer::UsualPort;

    explicit RelayStandIn(uint16_t port = 0, // 0: any free port
                          Engine::RelayServer::Reach reach = Engine::RelayServer::Reach::ThisMachine);

    uint16_t port() const { return server_.port(); }
    static std::string ChatFile(); // stores the messages

    // The features that are switched on, for all players.
    Zub::MPServer::FeatureStateMSG features{
        .friendBattle = true, .coopBattle = true, .arena = true, .groupChat = true, .userChat = true};
    std::set<std::string> banned; // user ids

private:
    struct Player {
        uint32_t address = 0; // the IP address, which several players may share
        double since = 0;     // when the connection was made, or when the player told his id
        double lastWord = 0;
        std::string name;                                              // the user id that he has told
        std::string id;                                                // the same id, once no other connection uses it
        std::optional<Zub::MPServer::InviteToBattleMSG> invitation;    // the one that he sent, until it is answered
        std::optional<Zub::MPServer::GetReadyOpponentMSG> readyToPlay; // set while he waits for any opponent
        std::string squad;                                             // the squad whose room he reads

        uint32_t opponent = 0; // the connection of his opponent in a battle, or 0
        bool ready = false;    // has asked to load the battle
        bool loaded = false;
        bool ended = false;
    };
    using Bytes = std::span<const uint8_t>;

    // Connections, and the players behind them.
    void Join(uint32_t client);
    void Leave(uint32_t client);
    void Take(uint32_t client, const Zub::MPServer::PlayerInfoMSG& info);
    void Admit(uint32_t client);
    void TurnAway(uint32_t client, Zub::MPServer::MessageType reason);
    void Dismiss(uint32_t client);
    void LookAfterNewcomers();
    void MakeRoomFor(uint32_t newcomer);

    void Take(uint32_t client, Zub::MPServer::MessageType type, Bytes body, Engine::DeliveryMode mode);
    void Answer(uint32_t client, Zub::MPServer::MessageType type, Bytes body);

    // Requests that also players without a known id may make.
    void Take(uint32_t client, const Zub::MPServer::FeatureStateMSG& question);
    void Take(uint32_t client, Zub::MPServer::PlayersStateMSG question);

    // Requests that need a known id. The sender that a message names is ignored: it could be false.
    void Take(uint32_t client, Zub::MPServer::InviteToBattleMSG invitation);
    void Take(uint32_t client, const Zub::MPServer::InviteBattleAnswerMSG& answer);
    void Take(uint32_t client, const Zub::MPServer::CancelInvitationMSG& cancellation);
    void Take(uint32_t client, const Zub::MPServer::GetReadyOpponentMSG& wish);
    void Take(uint32_t client, Zub::MPServer::TextMessageMSG message);
    void Take(uint32_t client, Zub::MPServer::DeleteMessageMSG deletion);
    void Take(uint32_t client, Zub::MPServer::GetTextMessagesMSG question);
    void Take(uint32_t client, Zub::MPServer::StoreStateMSG message);
    void Take(uint32_t client, Zub::MPServer::RecentBattleDeletedMSG message);

    void Prepare(uint32_t host, uint32_t guest, const Zub::MPServer::InviteMSG& invitation);
    void TakeBattleStep(uint32_t client, Zub::MPServer::MessageType type);
    void PartFromOpponent(Player& player);

    uint32_t Find(const std::string& userId) const; // the connection of a user, or 0
    template <class T>
    void Send(uint32_t client, const T& message);
    void Send(uint32_t client, Zub::MPServer::MessageType type);
    template <class T>
    void Pass(uint32_t client, const T& message);
    template <class T>
    void SendToRoom(const T& message);

    Engine::RelayServer server_;
    std::map<uint32_t, Player> players_;                // by the number of their connection
    std::unordered_map<std::string, uint32_t> clients_; // connections by the players' ids
    Requests requests_;
    ChatRooms rooms_;
    int battles_ = 0;
};

} // namespace Olvex::Servers
