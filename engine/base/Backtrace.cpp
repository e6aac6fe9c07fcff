#include "engine/base/Backtrace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <memory>
#include <typeinfo>

namespace Engine {

namespace {

struct Thrown {
    const void* exception = nullptr;
    Backtrace place;
};
thread_local Thrown lastThrown;

std::string Readable(const char* name) {
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(name, nullptr, nullptr, nullptr),
                                                       &std::free);
    return plain ? plain.get() : name;
}

} // namespace

Backtrace::Backtrace() : count_(backtrace(calls_.data(), static_cast<int>(calls_.size()))) {}

Backtrace Backtrace::Of(const std::exception& exception) {
    return dynamic_cast<const void*>(&exception) == lastThrown.exception ? lastThrown.place : Backtrace();
}

std::string Backtrace::ToText() const {
    std::string text;
    for (int i = 1; i < count_; ++i) { // the first call is that of the constructor above
        const auto* call = static_cast<const char*>(calls_[static_cast<size_t>(i)]) - 1; // it returns behind itself
        Dl_info info{};
        if (!dladdr(call, &info)) continue;
        std::array<char, 32> place;
        std::snprintf(place.data(), place.size(), "%#jx",
                      static_cast<uintmax_t>(call - static_cast<char*>(info.dli_fbase)));
        text += place.data();
        if (info.dli_sname) text += " " + Readable(info.dli_sname);
        text += "\n";
    }
    return text;
}

} // namespace Engine

// The linker leads each `throw` of the program here (see CMakeLists.txt). Once an exception is caught, the calls that
// led to it are gone, so they are noted before it is thrown.
extern "C" {
[[noreturn]] void __real___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*));
[[noreturn]] void __wrap___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    Engine::lastThrown = {exception, {}};
    __real___cxa_throw(exception, type, destroy);
}
}
