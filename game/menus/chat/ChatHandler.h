// The rooms in which players talk.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Game {

// Shows one of its rooms at a time.
class ChatHandler : public Engine::Component {
public:
    const std::string& selectedRoom() const { return selectedRoom_; } // its id, or empty
    void setSelectedRoom(const std::string& roomId) { selectedRoom_ = roomId; }
    void AddRoom(const std::string& roomId) { // the first one is selected
        if (selectedRoom_.empty()) selectedRoom_ = roomId;
    }

private:
    std::string selectedRoom_;
};

class UserChatHandler : public ChatHandler {};    // with one other player
class SquadDiscussHandler : public ChatHandler {}; // of the player's squad

} // namespace Olvex::Game
