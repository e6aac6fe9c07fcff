// A sign that shows whether a player is online.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Changes the colour of all graphics on its object and below.
class OnlineState : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // shows the state as a word; may be none

    void SetOnline(bool online);
    void On() { SetOnline(true); }
    void Off() { SetOnline(false); }
};

} // namespace Olvex::Game
