/*
 * Demangles names with the C++ ABI library, keeping the input when that fails.
 */
#include "engine/base/Readable.h"

#include <cxxabi.h>

#include <cstdlib>
#include <memory>

namespace Engine {

std::string Readable(const char* name) {
    // The buffer comes from malloc, hence free.
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(name, nullptr, nullptr, nullptr),
                                                       &std::free);
    return plain ? plain.get() : name;
}

} // namespace Engine
