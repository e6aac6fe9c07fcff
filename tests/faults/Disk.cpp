#include "tests/faults/Disk.h"

#include <dlfcn.h>
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>
#include <csignal>
#include <cstdarg>
#include <cstdio>
#include <string_view>

namespace Olvex::Faults {

namespace {

char folder[1024] = ""; // constant initialisation, because files are opened before any constructor runs
size_t folderLength = 0;
std::atomic<Mishap> mishap = Mishap::None;
std::atomic<int> place = 0;
std::atomic<int> count = 0;

template <class Operation>
Operation* Real(const char* name, Operation*) {
    return reinterpret_cast<Operation*>(dlsym(RTLD_NEXT, name));
}

enum class Needs { Nothing, Room };

bool FailsWith(int reason) {
    errno = reason;
    return true;
}

bool Fails(std::string_view path, Needs needs) {
    if (folderLength == 0 || !path.starts_with(std::string_view(folder, folderLength))) return false;
    const int number = count++;
    if (number < place) return false;
    if (mishap == Mishap::Full) return needs == Needs::Room && FailsWith(ENOSPC);
    if (number > place) return false;
    if (mishap == Mishap::Kill) std::raise(SIGKILL);
    return mishap == Mishap::Error && FailsWith(EIO);
}

bool Fails(int file, Needs needs) {
    if (folderLength == 0) return false;
    char link[64], path[1024];
    std::snprintf(link, sizeof link, "/proc/self/fd/%d", file);
    const ssize_t length = ::readlink(link, path, sizeof path);
    return length > 0 && Fails({path, static_cast<size_t>(length)}, needs);
}

Needs NeedsOfOpening(const char* path, int flags) {
    return flags & O_CREAT && ::faccessat(AT_FDCWD, path, F_OK, 0) != 0 ? Needs::Room : Needs::Nothing;
}

} // namespace

void Disk::Watch(const std::string& watched, Mishap kind, int at) {
    folderLength = watched.copy(folder, sizeof folder);
    mishap = kind;
    place = at;
    count = 0;
}

void Disk::Mend() { mishap = Mishap::None; }

int Disk::operations() { return count; }

} // namespace Olvex::Faults

// ---- The operations ----

using namespace Olvex::Faults;

#define OPERATION(result, name, parameters, arguments, file, needs, ...) \
    extern "C" result name parameters __VA_ARGS__ {                      \
        static const auto real = Real(#name, &name);                     \
        return Fails(file, needs) ? -1 : real arguments;                 \
    }
#define OPENING(name)                                                                   \
    extern "C" int name(const char* path, int flags, ...) {                             \
        static const auto real = Real(#name, &name);                                    \
        va_list rest;                                                                   \
        va_start(rest, flags);                                                          \
        const mode_t mode = flags & (O_CREAT | O_TMPFILE) ? va_arg(rest, mode_t) : 0;   \
        va_end(rest);                                                                   \
        return Fails(path, NeedsOfOpening(path, flags)) ? -1 : real(path, flags, mode); \
    }

OPENING(open)
OPENING(open64)
OPERATION(ssize_t, read, (int file, void* to, size_t size), (file, to, size), file, Needs::Nothing)
OPERATION(ssize_t, pread, (int file, void* to, size_t size, off_t at), (file, to, size, at), file, Needs::Nothing)
OPERATION(ssize_t, pread64, (int file, void* to, size_t size, off64_t at), (file, to, size, at), file, Needs::Nothing)
OPERATION(ssize_t, write, (int file, const void* from, size_t size), (file, from, size), file, Needs::Room)
OPERATION(ssize_t, pwrite64, (int file, const void* from, size_t size, off64_t at), (file, from, size, at), file,
          Needs::Room)
OPERATION(int, ftruncate64, (int file, off64_t size), (file, size), file, Needs::Nothing, noexcept)
OPERATION(int, fsync, (int file), (file), file, Needs::Nothing)
OPERATION(int, fdatasync, (int file), (file), file, Needs::Nothing)
OPERATION(int, stat, (const char* path, struct stat* state), (path, state), path, Needs::Nothing, noexcept)
OPERATION(int, stat64, (const char* path, struct stat64* state), (path, state), path, Needs::Nothing, noexcept)
OPERATION(int, fstat, (int file, struct stat* state), (file, state), file, Needs::Nothing, noexcept)
OPERATION(int, fstat64, (int file, struct stat64* state), (file, state), file, Needs::Nothing, noexcept)
OPERATION(int, access, (const char* path, int mode), (path, mode), path, Needs::Nothing, noexcept)
OPERATION(int, mkdir, (const char* path, mode_t mode), (path, mode), path, Needs::Room, noexcept)
OPERATION(int, rename, (const char* from, const char* to), (from, to), from, Needs::Nothing, noexcept)
OPERATION(int, unlink, (const char* path), (path), path, Needs::Nothing, noexcept)
