// Another player at the relay. He sends only what a test tells him to, and keeps all messages that he receives.
#pragma once

#include "engine/objects/Object.h"
#include "game/net/relay/ClientManager.h"

namespace Olvex::Testing {

using Zub::MPServer::MessageEncoder;
using Zub::MPServer::MessageType;

// Keeps the messages that arrive at the RelayClient of the same object.
class RelayEar : public Engine::Component {
public:
    struct Message {
        MessageType type;
        std::vector<uint8_t> body;
    };
    std::vector<Message> heard;

    template <class T>
    std::vector<T> All() const {
        std::vector<T> found;
        for (const Message& each : heard) {
            if (each.type == T::type) found.push_back(MessageEncoder::Read<T>(each.body));
        }
        return found;
    }
    template <class T>
    T Last() const {
        const std::vector<T> all = All<T>();
        return all.at(all.size() - 1);
    }
    int CountOf(MessageType type) const { return static_cast<int>(std::ranges::count(heard, type, &Message::type)); }

    Engine::RelayClient& client() const { return object().Need<Engine::RelayClient>(); }
    void Created() override { client().received.Add(this, &RelayEar::Note); }

private:
    void Note(uint16_t tag, std::span<const uint8_t> body) {
        heard.push_back({MessageType{tag}, {body.begin(), body.end()}});
    }
};

class Peer : public RelayEar {
public:
    std::string id;

    // The player is online after a few frames, and stays connected when the scene changes.
    static Peer& Join(const std::string& id) {
        Engine::Object& object = Engine::Object::Make("Peer");
        object.SurviveSceneChanges();
        auto& client = object.Add<Engine::RelayClient>();
        auto& peer = object.Add<Peer>();
        peer.id = id;
        client.connected.Add(&peer, &Peer::Introduce);
        client.Connect();
        return peer;
    }

    template <class T>
    void Send(const T& message) const {
        Game::ClientManager::SendMessage(client(), message);
    }
    void Send(MessageType type) const { Send(Zub::MPServer::EmptyMSG{type}); }
    void Send(MessageType type, std::span<const uint8_t> body) const {
        client().Send(static_cast<uint16_t>(type), body, Engine::DeliveryMode::Reliable);
    }

private:
    void Introduce() { Send(Zub::MPServer::PlayerInfoMSG{id, "Name of " + id}); }
};

} // namespace Olvex::Testing
