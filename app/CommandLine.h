// What the program is asked to do when it is started.
#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <span>
#include <string>

#include "framework/text/Language.h"

namespace Olvex::App {

struct CommandLine {
    std::string scene = "Start";
    uint64_t frames = std::numeric_limits<uint64_t>::max();   // to run at most
    double seconds = std::numeric_limits<double>::infinity(); // the same
    bool fast = false;                                        // without waiting between frames
    int width = 1280;                                         // of the screen, in pixels
    int height = 720;
    std::string picture;                         // the file that it is written into, or empty
    double pictureTime = 1;                      // in seconds
    std::string dataFolder;                      // empty: the user's own
    std::string sheet;                           // of the scene Kit; empty: its first
    std::string stand;                           // of the scene Showroom; empty: the list of them
    std::optional<Framework::Language> language; // to select and remember
    bool markers = false;
    bool help = false;

    // The arguments without the program's name. What it can't understand throws ArgumentError.
    static CommandLine Parse(std::span<const char* const> arguments);
    static std::string Help();
};

} // namespace Olvex::App
