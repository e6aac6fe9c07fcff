/*
 * Brings texts into a common form, in which HasWords can then search: PlainLetters splits
 * ligatures, unifies digits and leaves single spaces, and both arguments of HasWords must have
 * gone through it.
 */
#include "framework/text/persian/PlainLetters.h"

#include <algorithm>
#include <ranges>

#include "engine/text/Text.h"
#include "framework/text/persian/PersianLigature.h"

namespace Olvex::Framework {

std::u32string SplitLigatures(std::string_view text) {
    std::u32string letters;
    while (!text.empty()) {
        const char32_t character = Engine::TakeCharacter(text);
        const auto* joined = std::ranges::find(DefaultLigatures, character, &PersianLigature::replace);
        // The parts come in display order: the ligature of Lam and Alef gives Alef first, as in a
        // converted text without ligatures.
        letters += joined == std::end(DefaultLigatures) ? std::u32string{character} : joined->source;
    }
    return letters;
}

std::string PlainLetters(std::string_view text) {
    std::string letters;
    for (const char32_t letter : SplitLigatures(text)) {
        Engine::AppendCharacter(letters, Engine::WithLatinDigits(letter));
    }
    return Engine::Join(Engine::SplitNonEmpty(Engine::ForComparison(letters), " "), " ");
}

// The words may occur in any order and inside longer ones. Without words, every name matches.
bool HasWords(std::string_view plainName, std::string_view plainWords) {
    return std::ranges::all_of(std::views::split(plainWords, ' '), [&](const auto& word) {
        return plainName.find(std::string_view(word.begin(), word.end())) != plainName.npos;
    });
}

} // namespace Olvex::Framework
