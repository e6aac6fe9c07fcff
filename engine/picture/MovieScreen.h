// A movie file that fills the whole screen while the game stands still.
#pragma once

#include <string>

namespace Engine {

// All operations are static. The main loop runs no frame while a movie is shown, and draws that instead: on black, as
// large as it fits. The volume of all other sounds doesn't matter to it.
class MovieScreen {
public:
    static bool Show(const std::string& file, bool canBeStopped); // false, and a warning, for what is no movie
    static bool showing();                                        // by the device's clock
    static void Stop(); // the player's wish; ignored where the movie has to be watched

    static void Draw(); // in place of a frame; without a painter nothing is decoded

private:
    static void End();

    static inline double end_ = 0;
    static inline bool canBeStopped_ = false;
};

} // namespace Engine
