#include "framework/text/persian/PlainLetters.h"

#include "engine/text/Text.h"
#include "framework/text/persian/PersianCharacterMap.h"
#include "framework/text/persian/PersianLigature.h"

namespace Olvex::Framework {

namespace {

constexpr char32_t NonJoiner = 0x200C; // parts letters that would join; some typists leave it out

char32_t Unjoined(char32_t character) {
    static const PersianCharacterMap letters;
    const PersianCharacter* letter = letters.GetMappedCharacter(character);
    return letter ? (*letter)[PersianCharacterForm::Isolated] : character;
}

} // namespace

std::string PlainLetters(std::string_view text) {
    std::string plain;
    while (!text.empty()) {
        const char32_t character = Engine::TakeCharacter(text);
        if (character == NonJoiner) continue;
        const auto* joined = std::ranges::find(DefaultLigatures, character, &PersianLigature::replace);
        const std::u32string parts = joined == std::end(DefaultLigatures) ? std::u32string{character} : joined->source;
        for (const char32_t part : parts) Engine::AppendCharacter(plain, Engine::WithLatinDigits(Unjoined(part)));
    }
    return Engine::WithoutCase(plain);
}

bool HasWords(std::string_view name, std::string_view plainWords) {
    if (plainWords.empty()) return true;
    const std::string plain = PlainLetters(name);
    return std::ranges::all_of(Engine::SplitNonEmpty(plainWords, " "),
                               [&](const std::string& word) { return plain.find(word) != plain.npos; });
}

} // namespace Olvex::Framework
