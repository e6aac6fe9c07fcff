// Tells the player why he can't use the chat.
#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Writes the reason whenever its object is activated, or nothing if the chat is open.
class BannedText : public Engine::Component {
public:
    Engine::Ref<Engine::Label> text; // none: the label on the same object

    void Enabled() override;
};

} // namespace Olvex::Game
