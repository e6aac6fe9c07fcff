// Reads what DBinaryWriter has written. Invalid UTF-8 is replaced by U+FFFD.
#pragma once

#include <cstring>
#include <span>

#include "game/wire/IBinaryReader.h"

namespace ServerEncoding {

// Holds only a view, so the bytes must outlive the reader. The vectors and strings it returns are
// copies.
class DBinaryReader : public IBinaryReader {
public:
    explicit DBinaryReader(std::span<const uint8_t> bytes) : rest_(bytes) {}

    size_t remaining() const override { return rest_.size(); }

    // Every byte other than 0 counts as true.
    bool ReadBoolean() override { return ReadByte() != 0; }
    uint8_t ReadByte() override { return Take<uint8_t>(); }
    int8_t ReadSByte() override { return Take<int8_t>(); }
    uint16_t ReadUInt16() override { return Take<uint16_t>(); }
    int16_t ReadInt16() override { return Take<int16_t>(); }
    uint32_t ReadUInt32() override { return Take<uint32_t>(); }
    int32_t ReadInt32() override { return Take<int32_t>(); }
    uint64_t ReadUInt64() override { return Take<uint64_t>(); }
    int64_t ReadInt64() override { return Take<int64_t>(); }
    float ReadSingle() override { return Take<float>(); }
    double ReadDouble() override { return Take<double>(); }
    char16_t ReadChar() override;
    std::string ReadString() override;
    std::vector<uint8_t> ReadBytes() override;
    std::u16string ReadChars() override;

private:
    template <class T>
    T Take() {
        T value;
        // Copied because a value may start at any offset, where a direct cast could break
        // alignment. The bytes are taken in the machine's own order, which must therefore be
        // little-endian.
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }
    // The result points into the input and isn't copied; it throws EndOfStream if fewer bytes are
    // left.
    std::span<const uint8_t> Take(size_t size);
    size_t ReadCount();
    char32_t TakeCharacter();

    // The unread part, which shrinks from the front with each read.
    std::span<const uint8_t> rest_;
};

} // namespace ServerEncoding
