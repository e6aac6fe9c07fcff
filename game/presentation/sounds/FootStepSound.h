// The steps of a figure.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class FootStepSound : public Engine::Component {
public:
    void FSSound(); // for a clip's event
};

} // namespace Olvex::Game
