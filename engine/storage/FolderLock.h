// Locks for programs that use the same folder. A lock is held as long as its object exists; if the program is killed,
// the system releases it.
#pragma once

#include <string>

namespace Engine {

// Reserves a folder for one program at a time.
class FolderLock {
public:
    explicit FolderLock(const std::string& folder); // throws InputOutputError when the folder can't be opened
    FolderLock(const FolderLock&) = delete;
    FolderLock& operator=(const FolderLock&) = delete;
    ~FolderLock();

    bool held() const { return held_; } // false: another program has it

    // Where the folder is now, also if it has been moved or renamed since. Empty if it was deleted, or if its disk was
    // taken out.
    std::string Find() const;

private:
    bool IsAt(const std::string& path) const;

    std::string path_;
    int folder_;
    bool held_;
};

// For programs that share a folder, while they create missing files in it: otherwise two programs could replace each
// other's files. The constructor waits until the lock is free. The lock's empty file stays in the folder.
class SetUpLock {
public:
    explicit SetUpLock(const std::string& folder);
    SetUpLock(const SetUpLock&) = delete;
    SetUpLock& operator=(const SetUpLock&) = delete;
    ~SetUpLock();

private:
    int file_;
};

// Tells others that this program uses a folder. Many programs may do so at once.
class Presence {
public:
    explicit Presence(const std::string& folder);
    Presence(const Presence&) = delete;
    Presence& operator=(const Presence&) = delete;
    ~Presence();

    static bool IsAnyIn(const std::string& folder); // also that of the caller

private:
    int file_;
};

} // namespace Engine
