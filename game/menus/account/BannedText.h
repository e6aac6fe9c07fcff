// Tells the player why the chat is closed to him.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// It looks each time that it is switched on, and is empty while the chat is open.
class BannedText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // that of its own object, unless another one is set

    void Enabled() override;
};

} // namespace Olvex::Game
