// For the benchmarks that play the whole game.
#pragma once

#include <malloc.h>
#include <unistd.h>

#include <ctime>
#include <filesystem>
#include <string>

#include "engine/storage/Files.h"

namespace Olvex::Testing {

// The game's data folder while it lives: the player's own is not touched.
class ScratchFolder {
public:
    ScratchFolder() { Engine::Files::setPersistentFolder(folder_); }
    ~ScratchFolder() { std::filesystem::remove_all(folder_); }

private:
    std::filesystem::path folder_ =
        std::filesystem::temp_directory_path() / ("olvex-benchmark-" + std::to_string(getpid()));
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
