// Reads back what a BinarySaveStream wrote. Data that ends too early throws EndOfStream; no length or count in it is
// believed beyond the bytes that are left.
#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <vector>

#include "framework/io/SeekOrigin.h"
#include "framework/io/ValueForm.h"

namespace Olvex::Framework::IO {

class BinaryLoadStream {
public:
    // Records that are cut off, lack a field or have one that can't be read are an error. Else they keep what is there.
    bool needsWholeRecords = false;

    explicit BinaryLoadStream(std::span<const uint8_t> bytes) : bytes_(bytes) {} // which must outlive the stream
    explicit BinaryLoadStream(const std::string& fileName);
    BinaryLoadStream(const BinaryLoadStream&) = delete;
    BinaryLoadStream& operator=(const BinaryLoadStream&) = delete;

    // Any value that a saved record can hold, the record itself included.
    template <class T>
    T Read() {
        T value{};
        FormOf<T>().Load(&value, *this);
        return value;
    }

    template <class T>
    T ReadNumber() {
        T number;
        ReadWhole(&number, sizeof number);
        return number;
    }
    template <class T>
    T PeekNumber() {
        const T number = ReadNumber<T>();
        position_ -= sizeof number;
        return number;
    }
    std::span<const uint8_t> ReadBytes(size_t count); // fewer when the data ends first
    size_t ReadCount(); // of an array's entries, each of which takes a byte at least; below 0 throws OverflowError

    size_t position() const { return position_; }
    size_t left() const { return bytes_.size() - std::min(position_, bytes_.size()); }
    size_t Seek(int64_t offset, SeekOrigin origin); // beyond the end is no error until something is read

    // Guards against data that nests records without end.
    class Level {
    public:
        explicit Level(BinaryLoadStream& stream);
        ~Level() { --stream_.levels_; }
        Level(const Level&) = delete;
        Level& operator=(const Level&) = delete;

    private:
        BinaryLoadStream& stream_;
    };

    // While it lives, the data seems to end after so many more bytes.
    class Limit {
    public:
        Limit(BinaryLoadStream& stream, size_t length) : stream_(stream), bytes_(stream.bytes_) {
            if (length < stream.left()) stream.bytes_ = bytes_.first(stream.position_ + length);
        }
        ~Limit() { stream_.bytes_ = bytes_; }
        Limit(const Limit&) = delete;
        Limit& operator=(const Limit&) = delete;

    private:
        BinaryLoadStream& stream_;
        std::span<const uint8_t> bytes_;
    };

private:
    void ReadWhole(void* to, size_t size);

    std::vector<uint8_t> file_;
    std::span<const uint8_t> bytes_;
    size_t position_ = 0;
    int levels_ = 0;
};

} // namespace Olvex::Framework::IO
