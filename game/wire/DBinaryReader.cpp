/*
 * Decodes primitive values, texts and byte blocks from the front of a byte span. Each read goes
 * through Take or TakeCharacter, which shorten rest_, so values must be read in the order in which
 * they were written. Truncated or damaged input throws.
 */
#include "game/wire/DBinaryReader.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace ServerEncoding {

std::span<const uint8_t> DBinaryReader::Take(size_t size) {
    // Checked before rest_ changes, so a read that fails here consumes nothing.
    if (size > rest_.size()) throw Engine::EndOfStream("record ends early");
    const std::span<const uint8_t> taken = rest_.first(size);
    rest_ = rest_.subspan(size);
    return taken;
}

size_t DBinaryReader::ReadCount() {
    const int32_t count = ReadInt32();
    if (count < 0) throw Engine::InputOutputError("negative count");
    return static_cast<size_t>(count);
}

std::string DBinaryReader::ReadString() {
    uint64_t length = 0;
    // Each byte carries 7 bits, lowest first, and a set top bit announces another: 0xAC 0x02 gives
    // 44 + (2 << 7) = 300.
    for (int shift = 0;; shift += 7) {
        const uint8_t group = ReadByte();
        length |= uint64_t{group & 0x7Fu} << shift;
        if (group < 0x80) break;
        // The fifth byte must be the last, which keeps the shift within bounds.
        if (shift == 28) throw Engine::InputOutputError("a text's length is damaged");
    }
    if (length > INT32_MAX) throw Engine::InputOutputError("a text's length is damaged");
    const std::span<const uint8_t> bytes = Take(length);
    std::string text(bytes.begin(), bytes.end());
    return Engine::IsValidUtf8(text) ? text : Engine::Repair(text);
}

std::vector<uint8_t> DBinaryReader::ReadBytes() {
    const std::span<const uint8_t> bytes = Take(ReadCount());
    return {bytes.begin(), bytes.end()};
}

char32_t DBinaryReader::TakeCharacter() {
    if (rest_.empty()) throw Engine::EndOfStream("record ends early");
    std::string_view text(reinterpret_cast<const char*>(rest_.data()), rest_.size());
    const char32_t character = Engine::TakeCharacter(text);
    // Engine::TakeCharacter has shortened the view, so its remaining size tells how many bytes are
    // left.
    rest_ = rest_.last(text.size());
    return character;
}

char16_t DBinaryReader::ReadChar() {
    const char32_t character = TakeCharacter();
    return character < 0x10000 ? static_cast<char16_t>(character) : u'\uFFFD';
}

// The stored count is in UTF-16 units, so the size in bytes is known only after the last character.
std::u16string DBinaryReader::ReadChars() {
    const size_t count = ReadCount();
    const std::span<const uint8_t> start = rest_;
    for (size_t units = 0; units < count;) units += TakeCharacter() < 0x10000 ? 1 : 2;
    const size_t size = start.size() - rest_.size();
    std::u16string characters = Engine::ToUtf16({reinterpret_cast<const char*>(start.data()), size});
    // A final surrogate pair can carry the loop one unit past count; this restores the stored
    // length.
    characters.resize(count);
    return characters;
}

} // namespace ServerEncoding
