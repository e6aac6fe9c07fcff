// Locks that keep programs with the same folder out of each other's way. Each lasts as long as its object, and never
// longer than the program: one that is killed leaves no lock behind.
#pragma once

#include <string>

namespace Engine {

// Keeps a folder for one program at a time.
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

// For programs that do share a folder, while they make the files that are missing there: two at once would replace
// each other's. It waits for its turn. Its empty file stays in the folder.
class SetUpLock {
public:
    explicit SetUpLock(const std::string& folder);
    SetUpLock(const SetUpLock&) = delete;
    SetUpLock& operator=(const SetUpLock&) = delete;
    ~SetUpLock();

private:
    int file_;
};

} // namespace Engine
