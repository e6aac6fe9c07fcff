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
    if (size > left()) throw Engine::EndOfStream("the data ends too early");
    std::memcpy(to, ReadBytes(size).data(), size);
}

size_t BinaryLoadStream::ReadCount() {
    const auto count = ReadNumber<int32_t>();
    if (count < 0) throw Engine::OverflowError("negative array count");
    if (static_cast<size_t>(count) > left()) throw Engine::EndOfStream("the data ends before its array");
    return static_cast<size_t>(count);
}

size_t BinaryLoadStream::Seek(int64_t offset, SeekOrigin origin) {
    const size_t from = origin == SeekOrigin::Begin ? 0 : origin == SeekOrigin::Current ? position_ : bytes_.size();
    const int64_t position = static_cast<int64_t>(from) + offset;
    if (position < 0) throw Engine::InputOutputError("can't go before the beginning");
    return position_ = static_cast<size_t>(position);
}

BinaryLoadStream::Level::Level(BinaryLoadStream& stream) : stream_(stream) {
    constexpr int MaxLevels = 256;
    if (stream.levels_ == MaxLevels) throw Engine::FormatError("records are nested too deeply");
    ++stream.levels_;
}

} // namespace Olvex::Framework::IO
