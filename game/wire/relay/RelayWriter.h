// Writes primitive values in the encoding of the relay: big-endian numbers, and texts in little-endian UTF-16 preceded
// by their size in bytes.
#pragma once

#include <bit>
#include <vector>

#include "game/wire/IBinaryWriter.h"

namespace Zub::MPServer {

// Values of a fixed size are converted to the unsigned type of the same width and passed to
// Append, which alone decides their byte order. RelayReader has to read the same widths in the
// same order, as nothing in the bytes marks a value's type.
class RelayWriter : public ServerEncoding::IBinaryWriter {
public:
    // Every Write appends here and nothing clears it, so one writer serves one message.
    // MessageEncoder moves the buffer out at the end.
    std::vector<uint8_t> bytes;

    void Write(bool value) override { Append(uint8_t{value}); }
    void Write(uint8_t value) override { Append(value); }
    void Write(int8_t value) override { Append(static_cast<uint8_t>(value)); }
    void Write(uint16_t value) override { Append(value); }
    void Write(int16_t value) override { Append(static_cast<uint16_t>(value)); }
    void Write(uint32_t value) override { Append(value); }
    void Write(int32_t value) override { Append(static_cast<uint32_t>(value)); }
    void Write(uint64_t value) override { Append(value); }
    void Write(int64_t value) override { Append(static_cast<uint64_t>(value)); }
    void Write(float value) override { Append(std::bit_cast<uint32_t>(value)); }
    void Write(double value) override { Append(std::bit_cast<uint64_t>(value)); }
    void Write(char16_t character) override;
    void Write(std::string_view text) override;
    void Write(std::span<const uint8_t> data) override;
    void Write(std::u16string_view characters) override;

private:
    template <class Unsigned>
    void Append(Unsigned value) {
        // Highest byte first: for the uint16_t 0x1234 the shifts are 8 and 0, which gives 12 34.
        // The shift must be signed, since the loop ends when it falls below 0.
        for (int shift = 8 * (sizeof value - 1); shift >= 0; shift -= 8) {
            bytes.push_back(static_cast<uint8_t>(value >> shift));
        }
    }
};

} // namespace Zub::MPServer
