/*
 * Uses flock on open files, whose locks the system drops once the file is closed. FolderLock locks
 * the folder itself and recognises it later through the same open file. SetUpLock waits for an
 * exclusive lock on a file inside the folder. Presence holds a shared one, which IsAnyIn detects
 * by trying for an exclusive one.
 */
#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/Errors.h"

namespace Engine {

namespace {

// A program started from this one would share the lock and could keep it held; O_CLOEXEC prevents
// that.
int OpenLock(const std::string& file) { return ::open(file.c_str(), O_RDONLY | O_CREAT | O_CLOEXEC, 0666); }

void CloseLock(int file) {
    if (file >= 0) ::close(file);
}

} // namespace

FolderLock::FolderLock(const std::string& folder)
    : path_(folder), folder_(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    if (folder_ < 0) throw InputOutputError("can't open '" + folder + "': " + std::generic_category().message(errno));
    // If the file system doesn't support locks, the player should still be able to play.
    held_ = ::flock(folder_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

FolderLock::~FolderLock() { ::close(folder_); }

std::string FolderLock::Find() const {
    if (IsAt(path_)) return path_;
    std::error_code error;
    // Linux keeps this link up to date when the folder is renamed. IsAt rejects what it says of a
    // deleted folder.
    const std::string now = std::filesystem::read_symlink("/proc/self/fd/" + std::to_string(folder_), error);
    return !error && IsAt(now) ? now : "";
}

bool FolderLock::IsAt(const std::string& path) const {
    struct stat there{};
    struct stat own{};
    return ::stat(path.c_str(), &there) == 0 && ::fstat(folder_, &own) == 0 && there.st_dev == own.st_dev &&
           there.st_ino == own.st_ino;
}

// If this file can't be created, no other file can either, and that will be reported then.
SetUpLock::SetUpLock(const std::string& folder) : file_(OpenLock(folder + "/SetUp.lock")) {
    if (file_ >= 0) ::flock(file_, LOCK_EX);
}

SetUpLock::~SetUpLock() { CloseLock(file_); }

// ---- Presence ----

namespace {

std::string PresenceIn(const std::string& folder) { return folder + "/Present.lock"; }

} // namespace

Presence::Presence(const std::string& folder) : file_(OpenLock(PresenceIn(folder))) {
    if (file_ >= 0) ::flock(file_, LOCK_SH);
}

Presence::~Presence() { CloseLock(file_); }

bool Presence::IsAnyIn(const std::string& folder) {
    const int file = ::open(PresenceIn(folder).c_str(), O_RDONLY | O_CLOEXEC);
    // Each open call gets a lock of its own, so even the caller's Presence stands in the way. A
    // lock gained here ends with CloseLock.
    const bool isAny = file >= 0 && ::flock(file, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    CloseLock(file);
    return isAny;
}

} // namespace Engine
