// A row of a chat.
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
    Engine::Ref<Engine::Label> title; // who says it
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> del; // the button; hidden where the player may not

    const Zub::MPServer::TextMessageMSG& message() const { return message_; }
    void SetData(ChatHandler& handler, const Zub::MPServer::TextMessageMSG& message);
    void Delete();
    void Discard(); // takes the row away

private:
    Engine::Ref<ChatHandler> handler_;
    Zub::MPServer::TextMessageMSG message_;
};

} // namespace Olvex::Game
