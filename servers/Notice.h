// How a game finds the servers that another one of the same user runs on this machine.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Olvex::Servers {

struct Notice {
    std::string folder; // the data of the game that runs them
    std::string webAddress;
    uint16_t relayPort = 0;

    std::string settingsFile() const { return folder + "/OlvexSettings.tsv"; } // has what they know a game by

    void Post() const;                   // it replaces the last one
    static std::optional<Notice> Find(); // none when that game has ended
};

} // namespace Olvex::Servers
