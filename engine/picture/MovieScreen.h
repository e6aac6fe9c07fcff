// A movie file that fills the whole screen while the game stands still.
#pragma once

#include <string>

namespace Engine {

// All operations are static. While a movie is shown the main loop runs no frames and draws the movie instead, on black
// and as large as it fits. The game's sound volume has no effect on the movie.
class MovieScreen {
public:
    static bool Show(const std::string& file, bool canBeStopped); // false, with a warning, if the file is no movie
    static bool showing();                                        // measured with the device's clock
    static void Stop(); // when the player skips the movie; ignored unless it can be stopped

    static void Draw(); // in place of a frame; without a painter nothing is decoded

private:
    static void End();

    static inline double end_ = 0;
    static inline bool canBeStopped_ = false;
};

} // namespace Engine
