// Reads the primitive values of a record's tree. If the data ends too early, EndOfStream is thrown before memory is
// allocated for the value.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace ServerEncoding {

class IBinaryReader {
public:
    virtual ~IBinaryReader() = default;

    virtual size_t remaining() const = 0; // the number of bytes left

    virtual bool ReadBoolean() = 0;
    virtual uint8_t ReadByte() = 0;
    virtual int8_t ReadSByte() = 0;
    virtual uint16_t ReadUInt16() = 0;
    virtual int16_t ReadInt16() = 0;
    virtual uint32_t ReadUInt32() = 0;
    virtual int32_t ReadInt32() = 0;
    virtual uint64_t ReadUInt64() = 0;
    virtual int64_t ReadInt64() = 0;
    virtual float ReadSingle() = 0;
    virtual double ReadDouble() = 0;
    virtual char16_t ReadChar() = 0;
    virtual std::string ReadString() = 0;
    virtual std::vector<uint8_t> ReadBytes() = 0; // preceded by their count
    virtual std::u16string ReadChars() = 0;       // preceded by their count
};

} // namespace ServerEncoding
