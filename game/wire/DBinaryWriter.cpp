/*
 * Appends values to a growing byte vector without tags or padding, so the reader must know their
 * types and order.
 */
#include "game/wire/DBinaryWriter.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace ServerEncoding {

void DBinaryWriter::Append(const void* data, size_t size) {
    // Numbers are copied straight from memory, so another byte order would change the encoding.
    static_assert(std::endian::native == std::endian::little);
    const auto* begin = static_cast<const uint8_t*>(data);
    bytes.insert(bytes.end(), begin, begin + size);
}

void DBinaryWriter::AppendCharacters(std::u16string_view characters) {
    const std::string text = Engine::FromUtf16(characters);
    // Half of a surrogate pair doesn't survive the way to UTF-8 and back, so the comparison finds
    // it.
    if (Engine::ToUtf16(text) != characters) throw Engine::ArgumentError("text with half a character");
    Append(text.data(), text.size());
}

void DBinaryWriter::Write(char16_t character) { AppendCharacters({&character, 1}); }

void DBinaryWriter::Write(std::string_view text) {
    if (!Engine::IsValidUtf8(text)) throw Engine::ArgumentError("text is not UTF-8");
    size_t length = text.size();
    // For 300 this writes 0xAC, then 0x02 follows as the last group.
    for (; length >= 0x80; length >>= 7) Append(static_cast<uint8_t>(length | 0x80));
    Append(static_cast<uint8_t>(length));
    Append(text.data(), text.size());
}

void DBinaryWriter::Write(std::span<const uint8_t> data) {
    Write(static_cast<int32_t>(data.size()));
    Append(data.data(), data.size());
}

void DBinaryWriter::Write(std::u16string_view characters) {
    // Counts UTF-16 units, not the bytes that follow: "é" has count 1 but two bytes.
    Write(static_cast<int32_t>(characters.size()));
    AppendCharacters(characters);
}

} // namespace ServerEncoding
