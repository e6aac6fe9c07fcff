// A small file through which a game finds the servers that another game of the same user runs on this machine.
#pragma once

#include <cstdint>
#include <optional>
#include <string>

namespace Olvex::Servers {

struct Notice {
    std::string folder; // the data folder of the game that runs the servers
    std::string webAddress;
    uint16_t relayPort = 0;

    std::string settingsFile() const { return folder + "/OlvexSettings.tsv"; } // contains the keys of those servers

    void Post() const;                   // replaces the notice of any other game
    static std::optional<Notice> Find(); // none once the game that posted it has ended
};

} // namespace Olvex::Servers
