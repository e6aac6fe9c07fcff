/*
 * Collects all output in bytes_ and passes it to the file only in Close, which does nothing for a
 * stream to memory.
 */
#include "framework/io/BinarySaveStream.h"

#include "engine/base/Errors.h"
#include "engine/storage/Files.h"

namespace Olvex::Framework::IO {

BinarySaveStream::BinarySaveStream(const std::string& fileName, bool overwrite) : fileName_(fileName) {
    if (fileName.empty()) throw Engine::ArgumentError("Invalie fileName.");
    if (!overwrite && Engine::Files::Exists(fileName)) throw Engine::InputOutputError("Can not overwite file.");
}

void BinarySaveStream::Close() {
    if (!fileName_.empty()) Engine::Files::Replace(fileName_, bytes_);
}

void BinarySaveStream::WriteBytes(std::span<const uint8_t> bytes) {
    // Writing 4 bytes at position 8 of 10 grows the data to 12 and overwrites the last 2. After a
    // seek beyond the end, resize fills the gap with zeros.
    if (position_ + bytes.size() > bytes_.size()) bytes_.resize(position_ + bytes.size());
    std::ranges::copy(bytes, bytes_.data() + position_);
    position_ += bytes.size();
}

size_t BinarySaveStream::Seek(int64_t offset, SeekOrigin origin) {
    return position_ = SeekTo(offset, origin, position_, bytes_.size());
}

void BinarySaveStream::InsertBytes(size_t position, std::span<const uint8_t> bytes) {
    bytes_.insert(bytes_.begin() + static_cast<std::ptrdiff_t>(position), bytes.begin(), bytes.end());
    // The data before position_ has grown by this much, so the next write still follows the same
    // byte.
    position_ += bytes.size();
}

} // namespace Olvex::Framework::IO
