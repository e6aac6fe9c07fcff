// For the benchmarks that play the whole game.
#pragma once

#include <malloc.h>

#include <ctime>

#include "engine/storage/Preferences.h"
#include "engine/storage/ScratchFolder.h"

namespace Olvex::Testing {

// The game's data folder while it lives.
class OwnFolder : public Engine::ScratchFolder {
public:
    OwnFolder() : Engine::ScratchFolder("olvex-benchmark") {
        Use();
        Engine::Preferences::Reload(); // which would go on with those of the folder before
    }
};

// Of the processor, by the thread that runs the frames: others don't hold them up.
inline double Milliseconds() {
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return 1e3 * static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) / 1e6;
}

inline double MegabytesInUse() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

} // namespace Olvex::Testing
