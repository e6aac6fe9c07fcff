#include "engine/storage/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "engine/base/Errors.h"

namespace Engine {

FolderLock::FolderLock(const std::string& folder)
    : folder_(::open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    if (folder_ < 0) throw InputOutputError("can't open '" + folder + "': " + std::generic_category().message(errno));
    // A file system that knows no locks must not keep the player from playing.
    held_ = ::flock(folder_, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK;
}

FolderLock::~FolderLock() { ::close(folder_); }

} // namespace Engine
