// Writes the primitive values of a record's tree. The web service and the relay use different encodings.
#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace ServerEncoding {

class IBinaryWriter {
public:
    virtual ~IBinaryWriter() = default;

    virtual void Write(bool value) = 0;
    virtual void Write(uint8_t value) = 0;
    virtual void Write(int8_t value) = 0;
    virtual void Write(uint16_t value) = 0;
    virtual void Write(int16_t value) = 0;
    virtual void Write(uint32_t value) = 0;
    virtual void Write(int32_t value) = 0;
    virtual void Write(uint64_t value) = 0;
    virtual void Write(int64_t value) = 0;
    virtual void Write(float value) = 0;
    virtual void Write(double value) = 0;
    virtual void Write(char16_t character) = 0;
    virtual void Write(std::string_view text) = 0;
    virtual void Write(std::span<const uint8_t> bytes) = 0; // preceded by their count
    virtual void Write(std::u16string_view characters) = 0; // preceded by their count
    void Write(const char*) = delete;                       // would be converted to bool
};

} // namespace ServerEncoding
