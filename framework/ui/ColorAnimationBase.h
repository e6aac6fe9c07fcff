// The base class of colour animations.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/sequences/ComponentAnimation.h"

namespace Olvex::Framework {

class ColorAnimationBase : public ComponentAnimation {
public:
    virtual Engine::Color currentColor() const = 0; // the last result
};

} // namespace Olvex::Framework
