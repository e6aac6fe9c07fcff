// The badge that tells whether a player is online.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// It colours all that is drawn on and below its object.
class OnlineState : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // says it in a word; may be none

    void SetOnline(bool online);
    void On() { SetOnline(true); }
    void Off() { SetOnline(false); }
};

} // namespace Olvex::Game
