// Reads what RelayWriter has written. Incomplete surrogate pairs are replaced by U+FFFD.
#pragma once

#include <bit>
#include <span>

#include "game/wire/IBinaryReader.h"

namespace Zub::MPServer {

// Holds a view and no copy, so the bytes must outlive the reader. The strings and vectors it
// returns are independent of them.
class RelayReader : public ServerEncoding::IBinaryReader {
public:
    explicit RelayReader(std::span<const uint8_t> bytes) : rest_(bytes) {}

    size_t remaining() const override { return rest_.size(); }

    // Only 1 counts as true; any other byte, not just 0, is read as false.
    bool ReadBoolean() override { return ReadByte() == 1; }
    uint8_t ReadByte() override { return Take<uint8_t>(); }
    int8_t ReadSByte() override { return static_cast<int8_t>(ReadByte()); }
    uint16_t ReadUInt16() override { return Take<uint16_t>(); }
    int16_t ReadInt16() override { return static_cast<int16_t>(ReadUInt16()); }
    uint32_t ReadUInt32() override { return Take<uint32_t>(); }
    int32_t ReadInt32() override { return static_cast<int32_t>(ReadUInt32()); }
    uint64_t ReadUInt64() override { return Take<uint64_t>(); }
    int64_t ReadInt64() override { return static_cast<int64_t>(ReadUInt64()); }
    // The bits are taken over unchanged, so NaN and infinity can come out of here. MessageEncoder
    // decides whether they are accepted.
    float ReadSingle() override { return std::bit_cast<float>(ReadUInt32()); }
    double ReadDouble() override { return std::bit_cast<double>(ReadUInt64()); }
    char16_t ReadChar() override;
    std::string ReadString() override;
    std::vector<uint8_t> ReadBytes() override;
    std::u16string ReadChars() override;

private:
    template <class Unsigned>
    Unsigned Take() {
        Unsigned value = 0;
        // Big-endian: the bytes 01 02 give 0x01 and then 0x0102. Widening to 64 bits keeps the
        // shift unsigned, as the small types would otherwise be promoted to int.
        for (const uint8_t byte : Take(sizeof value)) value = static_cast<Unsigned>(uint64_t{value} << 8 | byte);
        return value;
    }
    std::span<const uint8_t> Take(size_t size);
    std::span<const uint8_t> TakeCounted(); // preceded by their count

    // What hasn't been read yet. It shrinks from the front, and a Take that throws leaves it
    // unchanged.
    std::span<const uint8_t> rest_;
};

} // namespace Zub::MPServer
