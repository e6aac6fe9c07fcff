#include "engine/picture/Movie.h"

namespace Engine {

namespace {

using Bytes = std::span<const uint8_t>;

uint64_t ReadNumber(Bytes bytes, size_t at, size_t size) {
    if (at + size > bytes.size()) throw FormatError("the movie's head ends too early");
    uint64_t number = 0;
    for (size_t i = 0; i < size; ++i) number = number << 8 | bytes[at + i];
    return number;
}

// An MP4 file is made of boxes. Each begins with the size of the whole box, and four letters for its kind.
Bytes FindBox(Bytes bytes, std::string_view kind) {
    while (bytes.size() >= 8) {
        uint64_t size = ReadNumber(bytes, 0, 4);
        size_t head = 8;
        if (size == 1) {
            size = ReadNumber(bytes, 8, 8);
            head = 16;
        } else if (size == 0) {
            size = bytes.size();
        }
        if (size < head || size > bytes.size()) break;
        if (std::equal(kind.begin(), kind.end(), bytes.begin() + 4)) return bytes.subspan(head, size - head);
        bytes = bytes.subspan(size);
    }
    throw FormatError("no movie: it has no '" + std::string(kind) + "'");
}

} // namespace

void Movie::Read(Bytes file) {
    const Bytes head = FindBox(FindBox(file, "moov"), "mvhd");
    const bool isLong = ReadNumber(head, 0, 1) == 1; // 64-bit times, two of which come before the time scale
    const uint64_t scale = ReadNumber(head, isLong ? 20 : 12, 4);
    const uint64_t duration = isLong ? ReadNumber(head, 24, 8) : ReadNumber(head, 16, 4);
    if (scale == 0) throw FormatError("the movie has no time scale");
    length = static_cast<float>(static_cast<double>(duration) / static_cast<double>(scale));
    file_ = std::make_shared<const std::vector<uint8_t>>(file.begin(), file.end());
}

} // namespace Engine
