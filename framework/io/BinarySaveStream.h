// Writes values in binary form: little-endian, without gaps.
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
    BinarySaveStream() = default; // writes to memory
    // Writes to a file when Close is called. Throws InputOutputError if the file exists and `overwrite` is false.
    BinarySaveStream(const std::string& fileName, bool overwrite);
    void Close();

    // Writes a record, or any value that a record can contain.
    template <class T>
    void Write(const T& value) {
        FormOf<T>().Save(&value, *this);
    }

    template <class T>
    void WriteNumber(T number) {
        static_assert(std::is_arithmetic_v<T> && std::endian::native == std::endian::little);
        WriteBytes({reinterpret_cast<const uint8_t*>(&number), sizeof number});
    }
    void WriteBytes(std::span<const uint8_t> bytes); // overwrites existing bytes
    // Inserts bytes at `position`, which must not be after the present position. That then moves on by their number.
    void InsertBytes(size_t position, std::span<const uint8_t> bytes);

    // The position of the next byte. Seeking beyond the end fills the gap with 0; seeking before the start throws.
    size_t position() const { return position_; }
    size_t Seek(int64_t offset, SeekOrigin origin);
    const std::vector<uint8_t>& bytes() const { return bytes_; }

private:
    std::vector<uint8_t> bytes_;
    size_t position_ = 0;
    std::string fileName_;
};

} // namespace Olvex::Framework::IO
