// The row of a chat message.
#pragma once

#include "engine/objects/Component.h"
#include "game/wire/relay/ChatMessages.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

class ChatHandler;

class ChatMessageItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title; // the author's name
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> del; // the button to delete the message; hidden if the player may not

    const Zub::MPServer::TextMessageMSG& message() const { return message_; }
    void SetData(ChatHandler& handler, const Zub::MPServer::TextMessageMSG& message);
    void Delete();
    void Discard(); // destroys the row

private:
    Engine::Ref<ChatHandler> handler_;
    Zub::MPServer::TextMessageMSG message_;
};

} // namespace Olvex::Game
