// Writes primitive values in the encoding of the web service: little-endian numbers, and texts in UTF-8 preceded by
// their length.
#pragma once

#include <vector>

#include "game/wire/IBinaryWriter.h"

namespace ServerEncoding {

class DBinaryWriter : public IBinaryWriter {
public:
    std::vector<uint8_t> bytes;

    void Write(bool value) override { Append(static_cast<uint8_t>(value)); }
    void Write(uint8_t value) override { Append(value); }
    void Write(int8_t value) override { Append(value); }
    void Write(uint16_t value) override { Append(value); }
    void Write(int16_t value) override { Append(value); }
    void Write(uint32_t value) override { Append(value); }
    void Write(int32_t value) override { Append(value); }
    void Write(uint64_t value) override { Append(value); }
    void Write(int64_t value) override { Append(value); }
    void Write(float value) override { Append(value); }
    void Write(double value) override { Append(value); }
    // Text that can't be converted to UTF-8 throws ArgumentError.
    void Write(char16_t character) override;
    void Write(std::string_view text) override;
    void Write(std::span<const uint8_t> data) override;
    void Write(std::u16string_view characters) override;

private:
    template <class T>
    void Append(T value) {
        Append(&value, sizeof value);
    }
    void Append(const void* data, size_t size);
    void AppendCharacters(std::u16string_view characters);
};

} // namespace ServerEncoding
