// A temporary folder, for a program's files while it runs.
#pragma once

#include <string>

namespace Engine {

// The constructor makes a new, empty folder. The destructor deletes it with everything in it.
class ScratchFolder {
public:
    explicit ScratchFolder(const std::string& name); // the beginning of the folder's name
    ~ScratchFolder();
    ScratchFolder(const ScratchFolder&) = delete;
    ScratchFolder& operator=(const ScratchFolder&) = delete;

    const std::string& path() const { return path_; }

    void Use() const; // for all that the program stores, so that the player's own files aren't touched

private:
    std::string path_;
};

} // namespace Engine
