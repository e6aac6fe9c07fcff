// A guided walk through a screen.
#pragma once

namespace Olvex::Framework {

class Tutorial {
public:
    static inline bool isShowing = false; // any one; the main menu then ignores the back key
};

} // namespace Olvex::Framework
