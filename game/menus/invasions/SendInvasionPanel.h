// Sends an invader to another squad.
#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Olvex::Game {

// It stands in the dialog about that squad, and is switched on by it.
class SendInvasionPanel : public Engine::Component {
public:
    std::string squadId; // the target

    bool sent() const { return sent_; } // since it was switched on

private:
    bool sent_ = false;
};

} // namespace Olvex::Game
