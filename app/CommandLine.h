// The program's command line.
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
    uint64_t frames = std::numeric_limits<uint64_t>::max();   // the number of frames to run
    double seconds = std::numeric_limits<double>::infinity(); // the time to run
    bool fast = false;                                        // runs frames without waiting for the clock
    int width = 1280;                                         // the screen's size in pixels
    int height = 720;
    std::string picture;                         // the file to save a picture in; empty: none
    double pictureTime = 1;                      // when to take the picture, in seconds
    std::string dataFolder;                      // empty: the user's usual folder
    std::string sheet;                           // shown by the scene Kit; empty: its first sheet
    std::string stand;                           // shown by the scene Showroom; empty: the list
    std::optional<Framework::Language> language; // selects and remembers this language
    bool markers = false;
    bool help = false;

    // Takes the arguments without the program's name. Throws ArgumentError if it doesn't understand one.
    static CommandLine Parse(std::span<const char* const> arguments);
    static std::string Help();
};

} // namespace Olvex::App
