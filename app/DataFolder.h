// The folder in which the game keeps the player's save.
#pragma once

#include "engine/storage/FolderLock.h"

namespace Olvex::App {

// It belongs to this game alone as long as the object lives.
class DataFolder {
public:
    // Throws, before anything is written, where going on could cost the player's save: another game uses the folder,
    // or the save or its secret can't be read. The message is one line that says what to do.
    DataFolder();

private:
    Engine::FolderLock lock_;
};

} // namespace Olvex::App
