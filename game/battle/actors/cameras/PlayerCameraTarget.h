// The points on a commander that the battle's cameras follow.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class PlayerCameraTarget : public Engine::Component {
public:
    Engine::Ref<Engine::Object> character; // while he runs
    Engine::Ref<Engine::Object> hi;        // in a high cover
    Engine::Ref<Engine::Object> lo;        // in a low one
    Engine::Ref<Engine::Object> dead;
    std::vector<Engine::Ref<Engine::Object>> body; // what the last picture has to show of him
};

} // namespace Olvex::Game
