// For the benchmarks that play the whole game.
#pragma once

#include <malloc.h>
#include <unistd.h>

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

inline double MegabytesInUse() {
    const struct mallinfo2 heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / 1e6;
}

} // namespace Olvex::Testing
