// Keeps a folder for one program at a time.
#pragma once

#include <string>

namespace Engine {

// It lasts as long as the object, and never longer than the program: one that is killed leaves no lock behind.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder); // throws InputOutputError when the folder can't be opened
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    bool held() const { return held_; } // else somebody else has it

private:
    int folder_;
    bool held_;
};

} // namespace Engine
