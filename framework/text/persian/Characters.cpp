/*
 * Decodes a text into one element per character, so that code can index and reorder it, and
 * encodes the result again.
 */
#include "framework/text/persian/Characters.h"

#include "engine/text/Text.h"

namespace Olvex::Framework {

std::u32string ToCharacters(std::string_view text) {
    std::u32string characters;
    characters.reserve(text.size());
    while (!text.empty()) characters += Engine::TakeCharacter(text);
    return characters;
}

std::string FromCharacters(std::u32string_view characters) {
    std::string text;
    // Three bytes hold any UTF-8 character up to U+FFFF; higher ones just make the string grow.
    text.reserve(3 * characters.size());
    for (const char32_t character : characters) Engine::AppendCharacter(text, character);
    return text;
}

} // namespace Olvex::Framework
