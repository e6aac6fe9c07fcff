// Reads what BinarySaveStream has written. Data that ends too early throws EndOfStream. Lengths and counts are checked
// against the remaining bytes, since damaged data may contain anything.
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
    // Only for records with numbered fields (see Framing). true: a record whose data is cut off or lacks fields throws.
    // false: such a record keeps the fields that could be read.
    bool needsWholeRecords = false;

    explicit BinaryLoadStream(std::span<const uint8_t> bytes) : bytes_(bytes) {} // `bytes` must outlive the stream
    explicit BinaryLoadStream(const std::string& fileName);
    BinaryLoadStream(const BinaryLoadStream&) = delete;
    BinaryLoadStream& operator=(const BinaryLoadStream&) = delete;

    // Reads a record, or any value that a record can contain.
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
    std::span<const uint8_t> ReadBytes(size_t count); // fewer if the data ends before
    size_t ReadCount(); // the size of an array; throws if negative (OverflowError) or more than the bytes left

    size_t position() const { return position_; }
    size_t left() const { return bytes_.size() - std::min(position_, bytes_.size()); }
    size_t Seek(int64_t offset, SeekOrigin origin); // a position beyond the end throws only when reading

    // Counts how deeply records are nested and throws FormatError beyond a limit, since damaged data could nest them
    // without end.
    class Level {
    public:
        explicit Level(BinaryLoadStream& stream);
        ~Level() { --stream_.levels_; }
        Level(const Level&) = delete;
        Level& operator=(const Level&) = delete;

    private:
        BinaryLoadStream& stream_;
    };

    // While this object exists, the data appears to end after `length` more bytes.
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
