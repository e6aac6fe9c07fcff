/*
 * Cuts values off the front of the remaining bytes; every read ends in Take, so the length is
 * tested in one place and a short message throws.
 */
#include "game/wire/relay/RelayReader.h"

#include "engine/base/Errors.h"
#include "engine/text/Text.h"

namespace Zub::MPServer {

std::span<const uint8_t> RelayReader::Take(size_t size) {
    if (size > rest_.size()) throw Engine::EndOfStream("message ends early");
    const std::span<const uint8_t> taken = rest_.first(size);
    rest_ = rest_.subspan(size);
    return taken;
}

std::span<const uint8_t> RelayReader::TakeCounted() {
    const int32_t count = ReadInt32();
    // The cast below would turn -1 into a huge size. Tested here, it is reported as a wrong count
    // and not as an early end.
    if (count < 0) throw Engine::InputOutputError("negative count");
    return Take(static_cast<size_t>(count));
}

char16_t RelayReader::ReadChar() {
    const std::u16string characters = ReadChars();
    if (characters.empty()) throw Engine::InputOutputError("a character is missing");
    // Further characters are dropped, but they have been consumed, so the next read starts behind
    // the whole text.
    return characters[0];
}

std::string RelayReader::ReadString() { return Engine::FromUtf16(ReadChars()); }

std::vector<uint8_t> RelayReader::ReadBytes() {
    const std::span<const uint8_t> bytes = TakeCounted();
    return {bytes.begin(), bytes.end()};
}

std::u16string RelayReader::ReadChars() {
    const std::span<const uint8_t> bytes = TakeCounted();
    std::u16string characters;
    characters.reserve(bytes.size() / 2 + 1);
    // The low byte comes first: 41 00 gives U+0041. Of 5 bytes, the loop takes two pairs, and the
    // odd last byte becomes U+FFFD below.
    for (size_t i = 0; i + 1 < bytes.size(); i += 2) {
        characters += static_cast<char16_t>(bytes[i] | bytes[i + 1] << 8);
    }
    if (bytes.size() % 2 != 0) characters += u'\uFFFD';
    return characters;
}

} // namespace Zub::MPServer
