// The folder in which the game keeps the player's save.
#pragma once

#include <optional>

#include "engine/storage/FolderLock.h"

namespace Olvex::App {

// It belongs to this game alone as long as the object lives.
class DataFolder {
public:
    // Throws, before anything is written, where going on could cost the player's save: another game uses the folder,
    // or the save or its secret can't be read. The message is one line that says what to do.
    DataFolder();

    // Secrets and database are there. Until then a web service that starts in the same folder waits.
    void EndSetUp() { setUp_.reset(); }

private:
    Engine::FolderLock lock_;
    std::optional<Engine::SetUpLock> setUp_;
};

} // namespace Olvex::App
