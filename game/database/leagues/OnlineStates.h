// What the league tables need of the relay's client.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"

namespace Olvex::Game {

// The client is this: a component that sets itself as the current one when it is created.
class OnlineStates {
public:
    static inline Engine::Ref<OnlineStates> current; // or none

    // The relay's answer: user ids, and for each whether that player is online.
    static inline Engine::Event<const std::vector<std::string>&, const std::vector<bool>&> playersState;

    virtual bool isConnected() const = 0;
    virtual void GetPlayerState(const std::vector<std::string>& userIds) = 0; // asks for it

protected:
    ~OnlineStates() = default;
};

} // namespace Olvex::Game
