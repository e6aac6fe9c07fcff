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
std::atomic<int> counts[std::size(MishapNames)];

template <class Operation>
Operation* Real(const char* name, Operation*) {
    return reinterpret_cast<Operation*>(dlsym(RTLD_NEXT, name));
}

enum class Does { Read, Change, Grow };

// After a kill the files are the same wherever among the reading operations it came. A full disk only stops what grows.
bool Matters(Mishap kind, Does what) {
    if (kind == Mishap::Kill) return what != Does::Read;
    return kind != Mishap::Full || what == Does::Grow;
}

bool FailsWith(int reason) {
    errno = reason;
    return true;
}

bool Fails(std::string_view path, Does what) {
    if (folderLength == 0 || !path.starts_with(std::string_view(folder, folderLength))) return false;
    int number = -1;
    for (size_t kind = 0; kind < std::size(counts); ++kind) {
        if (!Matters(static_cast<Mishap>(kind), what)) continue;
        const int earlier = counts[kind]++;
        if (static_cast<Mishap>(kind) == mishap) number = earlier;
    }
    if (number < place) return false;
    if (mishap == Mishap::Full) return FailsWith(ENOSPC);
    if (number > place) return false;
    if (mishap == Mishap::Kill) std::raise(SIGKILL);
    return mishap == Mishap::Error && FailsWith(EIO);
}

bool Fails(int file, Does what) {
    if (folderLength == 0) return false;
    char link[64], path[1024];
    std::snprintf(link, sizeof link, "/proc/self/fd/%d", file);
    const ssize_t length = ::readlink(link, path, sizeof path);
    return length > 0 && Fails({path, static_cast<size_t>(length)}, what);
}

Does WhatOpeningDoes(const char* path, int flags) {
    if (flags & O_CREAT && ::faccessat(AT_FDCWD, path, F_OK, 0) != 0) return Does::Grow;
    return flags & O_TRUNC ? Does::Change : Does::Read;
}

} // namespace

void Disk::Watch(const std::string& watched, Mishap kind, int at) {
    folderLength = watched.copy(folder, sizeof folder);
    mishap = kind;
    place = at;
    for (std::atomic<int>& each : counts) each = 0;
}

void Disk::Mend() { mishap = Mishap::None; }

int Disk::CountOf(Mishap kind) { return counts[static_cast<size_t>(kind)]; }

} // namespace Olvex::Faults

// ---- The operations ----

using namespace Olvex::Faults;

#define OPERATION(result, name, parameters, arguments, file, does, ...) \
    extern "C" result name parameters __VA_ARGS__ {                     \
        static const auto real = Real(#name, &name);                    \
        return Fails(file, Does::does) ? -1 : real arguments;           \
    }
#define OPENING(name)                                                                    \
    extern "C" int name(const char* path, int flags, ...) {                              \
        static const auto real = Real(#name, &name);                                     \
        va_list rest;                                                                    \
        va_start(rest, flags);                                                           \
        const mode_t mode = flags & (O_CREAT | O_TMPFILE) ? va_arg(rest, mode_t) : 0;    \
        va_end(rest);                                                                    \
        return Fails(path, WhatOpeningDoes(path, flags)) ? -1 : real(path, flags, mode); \
    }

OPENING(open)
OPENING(open64)
OPERATION(ssize_t, read, (int file, void* to, size_t size), (file, to, size), file, Read)
OPERATION(ssize_t, pread, (int file, void* to, size_t size, off_t at), (file, to, size, at), file, Read)
OPERATION(ssize_t, pread64, (int file, void* to, size_t size, off64_t at), (file, to, size, at), file, Read)
OPERATION(ssize_t, write, (int file, const void* from, size_t size), (file, from, size), file, Grow)
OPERATION(ssize_t, pwrite64, (int file, const void* from, size_t size, off64_t at), (file, from, size, at), file, Grow)
OPERATION(int, ftruncate64, (int file, off64_t size), (file, size), file, Change, noexcept)
OPERATION(int, fsync, (int file), (file), file, Read)
OPERATION(int, fdatasync, (int file), (file), file, Read)
OPERATION(int, stat, (const char* path, struct stat* state), (path, state), path, Read, noexcept)
OPERATION(int, stat64, (const char* path, struct stat64* state), (path, state), path, Read, noexcept)
OPERATION(int, fstat, (int file, struct stat* state), (file, state), file, Read, noexcept)
OPERATION(int, fstat64, (int file, struct stat64* state), (file, state), file, Read, noexcept)
OPERATION(int, access, (const char* path, int mode), (path, mode), path, Read, noexcept)
OPERATION(int, mkdir, (const char* path, mode_t mode), (path, mode), path, Grow, noexcept)
OPERATION(int, rename, (const char* from, const char* to), (from, to), from, Change, noexcept)
OPERATION(int, unlink, (const char* path), (path), path, Change, noexcept)
