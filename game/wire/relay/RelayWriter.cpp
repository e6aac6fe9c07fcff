/*
 * Writes texts and byte arrays as a size in bytes followed by the content; every kind of text ends
 * in the UTF-16 overload.
 */
#include "game/wire/relay/RelayWriter.h"

#include "engine/text/Text.h"

namespace Zub::MPServer {

// Sent as a text of length one: 'A' becomes 00 00 00 02 41 00.
void RelayWriter::Write(char16_t character) { Write(std::u16string_view(&character, 1)); }

void RelayWriter::Write(std::string_view text) { Write(std::u16string_view(Engine::ToUtf16(text))); }

void RelayWriter::Write(std::span<const uint8_t> data) {
    Write(static_cast<int32_t>(data.size()));
    bytes.insert(bytes.end(), data.begin(), data.end());
}

void RelayWriter::Write(std::u16string_view characters) {
    // Counts bytes and not characters, because RelayReader takes that many bytes before it pairs
    // them.
    Write(static_cast<int32_t>(2 * characters.size()));
    for (const char16_t character : characters) {
        bytes.push_back(static_cast<uint8_t>(character));
        bytes.push_back(static_cast<uint8_t>(character >> 8));
    }
}

} // namespace Zub::MPServer
