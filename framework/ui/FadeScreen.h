// The one fade that covers the whole screen.
#pragma once

#include "framework/core/Fading.h"

namespace Olvex::Framework {

// At the root of its scene it stays through scene changes, so that it can cover them.
class FadeScreen : public Fading {
public:
    static FadeScreen* instance(); // may be none

    void Created() override;
};

} // namespace Olvex::Framework
