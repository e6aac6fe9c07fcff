// Locks the folder with the player's save, checks that the save can be read, and finds the folder again if it is moved
// while he plays.
#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/storage/FolderLock.h"

namespace Olvex::App {

// While the object exists, no other game can use the folder.
class DataFolder {
public:
    // Throws if another game uses the folder, or if the save or its key can't be read, since going on could destroy the
    // save. Nothing has been written then. The message is one line that tells the user what to do.
    DataFolder();
    ~DataFolder();

    // To be called once the keys and the database exist. Until then a web service that starts with the same folder
    // waits.
    void EndSetUp();

private:
    std::string Find();
    bool HasReturned() const;

    const std::string path_, settingsFile_; // as they were at the start
    std::vector<uint8_t> settings_;         // contain the secret that opens the save
    std::unique_ptr<Engine::FolderLock> lock_;
    std::optional<Engine::SetUpLock> setUp_;
};

} // namespace Olvex::App
