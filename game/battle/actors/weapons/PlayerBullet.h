// Lets the player's commander fire other bullets than everybody else.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

// Belongs on a weapon, and changes its bullets at its start.
class PlayerBullet : public Engine::Component {
public:
    Engine::Ref<Engine::Object> bullet; // a template, for the first slot

    void Started() override;
};

} // namespace Olvex::Game
