/*
 * Reads through one span, bytes_, over either the caller's memory or file_, which holds a whole
 * file. Reads advance position_ and check left() before they touch the data.
 */
#include "framework/io/BinaryLoadStream.h"

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"

namespace Olvex::Framework::IO {

BinaryLoadStream::BinaryLoadStream(const std::string& fileName) {
    if (fileName.empty()) throw Engine::ArgumentError("Invalie fileName.");
    if (!Engine::Files::Exists(fileName)) throw Engine::FileNotFound("Invalie fileName.");
    file_ = Engine::Files::ReadBytes(fileName);
    bytes_ = file_;
}

std::span<const uint8_t> BinaryLoadStream::ReadBytes(size_t count) {
    if (left() == 0) return {};
    const std::span<const uint8_t> bytes = bytes_.subspan(position_, std::min(count, left()));
    position_ += bytes.size();
    return bytes;
}

void BinaryLoadStream::ReadWhole(void* to, size_t size) {
    // ReadBytes may return fewer bytes, and memcpy would then read past them. A failed read leaves
    // position_ unchanged.
    if (size > left()) throw Engine::EndOfStream("the data ends too early");
    std::memcpy(to, ReadBytes(size).data(), size);
}

size_t BinaryLoadStream::ReadCount() {
    const auto count = ReadNumber<int32_t>();
    if (count < 0) throw Engine::OverflowError("negative array count");
    // This counts at least one byte per element: with 10 bytes left, a count of 11 throws.
    if (static_cast<size_t>(count) > left()) throw Engine::EndOfStream("the data ends before its array");
    return static_cast<size_t>(count);
}

size_t BinaryLoadStream::Seek(int64_t offset, SeekOrigin origin) {
    return position_ = SeekTo(offset, origin, position_, bytes_.size());
}

BinaryLoadStream::Level::Level(BinaryLoadStream& stream) : stream_(stream) {
    constexpr int MaxLevels = 256;
    // The check precedes the increment because no destructor runs after a constructor throws, so
    // the count would stay raised.
    if (stream.levels_ == MaxLevels) throw Engine::FormatError("records are nested too deeply");
    ++stream.levels_;
}

} // namespace Olvex::Framework::IO
