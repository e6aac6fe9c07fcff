// A folder for what is kept only while a program runs.
#pragma once

#include <string>

namespace Engine {

// New and empty, and gone with all that lies in it.
class ScratchFolder {
public:
    explicit ScratchFolder(const std::string& name); // with which the folder's begins
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const std::string& path() const { return path_; }

    void Use() const; // for all that the program stores: the player's own files stay as they are

private:
    std::string path_;
};

} // namespace Engine
