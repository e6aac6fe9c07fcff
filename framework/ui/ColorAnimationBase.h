// The base of animations of colours.
#pragma once

#include "engine/math/Color.h"
#include "framework/core/sequences/ComponentAnimation.h"

namespace Olvex::Framework {

class ColorAnimationBase : public ComponentAnimation {
public:
    virtual Engine::Color currentColor() const = 0; // the one produced last
};

} // namespace Olvex::Framework
