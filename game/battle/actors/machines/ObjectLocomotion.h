// The base class of components that move units which don't walk.
#pragma once

#include "engine/objects/Component.h"

namespace Olvex::Game {

class ObjectLocomotion : public Engine::Component {
public:
    virtual bool isMoving() const = 0;
};

} // namespace Olvex::Game
