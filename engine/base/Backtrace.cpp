#include "engine/base/Backtrace.h"

#include <dlfcn.h>
#include <execinfo.h>
#include <link.h>

#include <cstdint>
#include <cstdio>
#include <mutex>
#include <typeinfo>
#include <unordered_map>

#include "engine/base/Readable.h"

namespace Engine {

namespace {

struct Thrown {
    const void* exception = nullptr;
    const std::type_info* type = nullptr;
    Backtrace place;
};
thread_local Thrown lastThrown;

std::string Describe(const void* call) {
    Dl_info info{};
    link_map* file = nullptr;
    if (!dladdr1(call, &info, reinterpret_cast<void**>(&file), RTLD_DL_LINKMAP)) return "";
    std::array<char, 32> place;
    std::snprintf(place.data(), place.size(), "%#jx",
                  static_cast<uintmax_t>(reinterpret_cast<uintptr_t>(call) - file->l_addr));
    return place.data() + (info.dli_sname ? " " + Readable(info.dli_sname) : "") + "\n";
}

// Keeps each text, since looking up a name takes 0.1 ms and the same error often comes many times.
std::string TextOf(const void* call) {
    static auto* mutex = new std::mutex; // both are never destroyed: static objects may still log
    static auto* texts = new std::unordered_map<const void*, std::string>;
    const std::lock_guard lock(*mutex);
    const auto [text, isNew] = texts->try_emplace(call);
    if (isNew) text->second = Describe(call);
    return text->second;
}

} // namespace

Backtrace::Backtrace() : count_(backtrace(calls_.data(), static_cast<int>(calls_.size()))) {}

Backtrace Backtrace::Of(const std::exception& exception) {
    const bool isLast =
        dynamic_cast<const void*>(&exception) == lastThrown.exception && typeid(exception) == *lastThrown.type;
    return isLast ? lastThrown.place : Backtrace();
}

std::string Backtrace::ToText() const {
    std::string text;
    for (int i = 1; i < count_; ++i) { // the first call is the constructor's
        // A return address lies behind its call, perhaps in the next function already.
        text += TextOf(static_cast<const char*>(calls_[static_cast<size_t>(i)]) - 1);
    }
    return text;
}

} // namespace Engine

// The linker leads each `throw` of the program here (see CMakeLists.txt). Once an exception is caught, the calls that
// led to it are gone, so they are noted before it is thrown.
extern "C" {
[[noreturn]] void __real___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*));
[[noreturn]] void __wrap___cxa_throw(void* exception, std::type_info* type, void (*destroy)(void*)) {
    Engine::lastThrown = {exception, type, {}};
    __real___cxa_throw(exception, type, destroy);
}
}
