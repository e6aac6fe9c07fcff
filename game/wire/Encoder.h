// Converts records to and from the form in which the web service exchanges them: the bytes of the record's tree
// (little-endian), compressed as a raw Deflate stream, followed by their uncompressed size in four bytes.
//
//     const std::vector<uint8_t> request = Encoder::Encode(DeviceIdData{.userId = id});
//     const auto answer = Encoder::Decode<ActiveResult>(bytes);
#pragma once

#include <cstdint>
#include <initializer_list>
#include <span>
#include <vector>

#include "game/wire/IStreamable.h"

namespace ServerEncoding {

class Encoder {
public:
    // Several records become one, so their tables must not share a number. Throws ArgumentError if a text isn't valid
    // UTF-8.
    template <IStreamable... Records>
    static std::vector<uint8_t> Encode(const Records&... records) {
        return Encode({Part{&records, Records::wireTable()}...});
    }

    // Fields missing in the content become zero or empty, or get the default in the record's table. Throws
    // InputOutputError if the content is damaged or larger than MaxSize when uncompressed. Throws ArgumentError for
    // less than four bytes, or for a date out of range.
    template <IStreamable T>
    static T Decode(std::span<const uint8_t> content, uint16_t* version = nullptr) {
        T record{};
        Decode(content, &record, T::wireTable(), version);
        return record;
    }

    static constexpr int32_t MaxSize = 8 << 20;
    static int32_t SizeOf(std::span<const uint8_t> content); // the uncompressed size, as the content states it

private:
    struct Part {
        const void* record;
        const WireTable& table;
    };

    static std::vector<uint8_t> Encode(std::initializer_list<Part> parts);
    static void Decode(std::span<const uint8_t> content, void* record, const WireTable& table, uint16_t* version);
};

} // namespace ServerEncoding
