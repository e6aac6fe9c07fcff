// The fade that covers the whole screen.
#pragma once

#include "framework/core/sequences/Fading.h"

namespace Olvex::Framework {

// If its object is at the root of the scene, it survives scene changes, so that it can cover them.
class FadeScreen : public Fading {
public:
    static FadeScreen* instance(); // or none

    // The default times for uncovering and covering the screen; 0 if there is no FadeScreen.
    static float inTime() { return instance() ? instance()->fadeInTime : 0; }
    static float outTime() { return instance() ? instance()->fadeOutTime : 0; }

    void Created() override;
};

} // namespace Olvex::Framework
