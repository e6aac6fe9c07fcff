// Through a notice a game finds the servers that another game of the same user runs on this machine.
#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/storage/FolderLock.h"

namespace Olvex::Servers {

struct Notice {
    std::string folder; // the data folder of the game that runs the servers
    std::string webAddress;
    uint16_t relayPort = 0;
    std::string place; // the notice's own folder, in which the guests of those servers are present

    std::string settingsFile() const { return folder + "/OlvexSettings.tsv"; } // contains the keys of those servers

    // Of several games that start at the same moment one has to run the servers. So each looks for notices, and posts
    // its own, while it has this lock.
    static Engine::SetUpLock AwaitTurn();
    static std::vector<Notice> FindAll();                           // of games that still run
    [[nodiscard]] std::unique_ptr<Engine::FolderLock> Post() const; // valid until the returned lock is gone
};

} // namespace Olvex::Servers
