#include "engine/base/Backtrace.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdint>
#include <cstdio>
#include <cstdlib>
#include <memory>

namespace Engine {

namespace {

std::string Readable(const char* name) {
    const std::unique_ptr<char, void (*)(void*)> plain(abi::__cxa_demangle(name, nullptr, nullptr, nullptr),
                                                       &std::free);
    return plain ? plain.get() : name;
}

} // namespace

Backtrace::Backtrace() : count_(backtrace(calls_.data(), static_cast<int>(calls_.size()))) {}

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
