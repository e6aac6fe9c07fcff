// The way to the inbox, with the number of unread entries.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class MessageButton : public Engine::Component {
public:
    void ShowForceIfExist(); // opens the inbox when it has something that the player has to see
};

} // namespace Olvex::Game
