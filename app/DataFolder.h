// Locks the folder with the player's save, and checks that the save can be read.
#pragma once

#include <optional>

#include "engine/storage/FolderLock.h"

namespace Olvex::App {

// While the object exists, no other game can use the folder.
class DataFolder {
public:
    // Throws if another game uses the folder, or if the save or its key can't be read, since going on could destroy the
    // save. Nothing has been written then. The message is one line that tells the user what to do.
    DataFolder();

    // To be called once the keys and the database exist. Until then a web service that starts with the same folder
    // waits.
    void EndSetUp() { setUp_.reset(); }

private:
    Engine::FolderLock lock_;
    std::optional<Engine::SetUpLock> setUp_;
};

} // namespace Olvex::App
