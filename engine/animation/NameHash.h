// Names of parameters and states as numbers.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace Engine {

// The hash is the same on every device and in every version. It is never negative, so -1 can mean none.
struct NameHash {
    int value;

    constexpr NameHash(int value) : value(value) {}
    constexpr NameHash(std::string_view name) : value(Of(name)) {}
    constexpr NameHash(const char* name) : value(Of(name)) {}
    NameHash(const std::string& name) : value(Of(name)) {}

    friend constexpr bool operator==(NameHash a, NameHash b) = default;

private:
    static constexpr int Of(std::string_view name) {
        uint32_t hash = 2166136261u;
        for (const char letter : name) hash = (hash ^ static_cast<uint8_t>(letter)) * 16777619u;
        return static_cast<int>((hash ^ hash >> 31) & 0x7fffffffu);
    }
};

} // namespace Engine
