// A movie file that fills the whole screen while the game stands still.
#pragma once

#include <string>

namespace Engine {

// All operations are static. The main loop runs no frame while a movie is shown.
class MovieScreen {
public:
    // A file that is no movie is over at once, with a warning.
    static bool Show(const std::string& file, bool canBeStopped); // false for such a file
    static bool showing();                                        // by the device's clock
    static void Stop(); // the player's wish; ignored where the movie has to be watched

private:
    static inline double end_ = 0;
    static inline bool canBeStopped_ = false;
};

} // namespace Engine
