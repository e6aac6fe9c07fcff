// The binary form of saved values: little-endian, one after another.
#pragma once

#include <bit>
#include <cstdint>
#include <span>
#include <string>
#include <type_traits>
#include <vector>

#include "framework/io/SeekOrigin.h"
#include "framework/io/ValueForm.h"

namespace Olvex::Framework::IO {

class BinarySaveStream {
public:
    BinarySaveStream() = default; // to memory
    // To a file, which Close writes. One that is there and may not be replaced throws InputOutputError.
    BinarySaveStream(const std::string& fileName, bool overwrite);
    void Close();

    // Any value that a saved record can hold, the record itself included.
    template <class T>
    void Write(const T& value) {
        FormOf<T>().Save(&value, *this);
    }

    template <class T>
    void WriteNumber(T number) {
        static_assert(std::is_arithmetic_v<T> && std::endian::native == std::endian::little);
        WriteBytes({reinterpret_cast<const uint8_t*>(&number), sizeof number});
    }
    void WriteBytes(std::span<const uint8_t> bytes);                   // over what is there
    void InsertBytes(size_t position, std::span<const uint8_t> bytes); // before the present place, which moves on

    // Where it writes. What is skipped beyond the end is filled with 0; a place before the start is an error.
    size_t position() const { return position_; }
    size_t Seek(int64_t offset, SeekOrigin origin);
    const std::vector<uint8_t>& bytes() const { return bytes_; }

private:
    std::vector<uint8_t> bytes_;
    size_t position_ = 0;
    std::string fileName_;
};

} // namespace Olvex::Framework::IO
