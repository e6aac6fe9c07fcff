#include "engine/picture/FilmLibraries.h"

#include <dlfcn.h>

#include "engine/base/Errors.h"

namespace Engine::FilmLibraries {

namespace {

// The major versions are those of the headers; the functions of another version might differ.
#define NAMED(library, version) "lib" library ".so." AV_STRINGIFY(version)
constexpr const char* Files[] = {NAMED("avformat", LIBAVFORMAT_VERSION_MAJOR), // brings the ones for codecs and sound
                                 NAMED("swscale", LIBSWSCALE_VERSION_MAJOR)};

} // namespace

void* Find(const char* function) {
    for (const char* file : Files) {
        void* const library = dlopen(file, RTLD_LAZY);
        if (void* const found = library ? dlsym(library, function) : nullptr) return found;
    }
    throw InvalidOperation(std::string("there is no library with ") + function);
}

} // namespace Engine::FilmLibraries
