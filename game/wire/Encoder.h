// Records as the web service takes and gives them: the tree's bytes, little-endian, as a raw Deflate stream, and their
// number behind it in four bytes.
//
//     const std::vector<uint8_t> request = Encoder::Encode(DeviceIdData{.userId = id});
//     const auto answer = Encoder::Decode<ActiveResult>(bytes);
#pragma once

#include <cstdint>
#include <span>
#include <vector>

#include "game/wire/IStreamable.h"

namespace ServerEncoding {

class Encoder {
public:
    // A text that is no valid UTF-8 throws ArgumentError.
    template <IStreamable T>
    static std::vector<uint8_t> Encode(const T& record) {
        return Encode(&record, T::wireTable());
    }

    // What the content does not have reads as zero or empty. Damaged content, and what inflates to more than MaxSize,
    // throws InputOutputError; less than four bytes, and a date out of range, throw ArgumentError.
    template <IStreamable T>
    static T Decode(std::span<const uint8_t> content, uint16_t* version = nullptr) {
        T record{};
        Decode(content, &record, T::wireTable(), version);
        return record;
    }

    static constexpr int32_t MaxSize = 8 << 20;
    static int32_t SizeOf(std::span<const uint8_t> content); // of what it inflates to, as it says itself

private:
    static std::vector<uint8_t> Encode(const void* record, const WireTable& table);
    static void Decode(std::span<const uint8_t> content, void* record, const WireTable& table, uint16_t* version);
};

} // namespace ServerEncoding
