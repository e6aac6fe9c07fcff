// Keeps the screen from switching off while the player is in the game.
#pragma once

#include "engine/objects/Component.h"
#include "engine/outside/Device.h"

namespace Olvex::Framework {

class AvoidScreenSleep : public Engine::Component {
public:
    void Created() override { Engine::Device::KeepAwake(true); }
    void FocusChanged(bool focused) override { Engine::Device::KeepAwake(focused); }
};

} // namespace Olvex::Framework
