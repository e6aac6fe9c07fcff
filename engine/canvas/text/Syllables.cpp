#include "engine/canvas/text/Syllables.h"

#include <unicode/uchar.h>
#include <unicode/uscript.h>

#include "engine/text/Text.h"

namespace Engine::Syllables {

namespace {

constexpr char32_t JoiningSign = 0x94D; // joins the letters on both sides of it
constexpr int MostMarks = 2;            // on an Arabic letter; a pile of them would cover the texts above it
constexpr size_t MaxKnown = 0x80000;    // syllables: texts have a few hundred, but players may type any number

bool IsHindi(char32_t character) { return character >= 0x900 && character < 0x980; }
bool IsJoiner(char32_t character) { return character == 0x200C || character == 0x200D; } // steers how letters join

bool IsMark(char32_t character) {
    constexpr uint32_t marks = U_GC_MN_MASK | U_GC_MC_MASK;
    return IsHindi(character) && U_GET_GC_MASK(static_cast<UChar32>(character)) & marks;
}

bool IsVowelMark(char32_t character) { return character >= 0x64B && character <= 0x652; }

bool IsArabicLetter(char32_t character) {
    UErrorCode error = U_ZERO_ERROR;
    const auto code = static_cast<UChar32>(character);
    return u_isalpha(code) && uscript_getScript(code, &error) == USCRIPT_ARABIC;
}

std::vector<std::string>& known() {
    static std::vector<std::string> known;
    return known;
}

char32_t NumberOf(std::string_view syllable, char32_t first) {
    static std::unordered_map<std::string, char32_t> numbers;
    const auto found = numbers.find(std::string(syllable));
    if (found != numbers.end()) return found->second;
    if (known().size() == MaxKnown) return first;
    known().emplace_back(syllable);
    return numbers.emplace(syllable, First + static_cast<char32_t>(known().size() - 1)).first->second;
}

} // namespace

char32_t Take(std::string_view& text) {
    const std::string_view all = text;
    const char32_t first = TakeCharacter(text);
    if (IsVowelMark(first)) { // Arabic arrives as it is drawn, so the letter that bears the marks comes after them
        std::string_view rest = text;
        char32_t next = first;
        for (int i = 0; i < MostMarks && IsVowelMark(next) && !rest.empty(); ++i) next = TakeCharacter(rest);
        if (!IsArabicLetter(next)) return first;
        text = rest;
        return NumberOf(all.substr(0, all.size() - text.size()), next);
    }
    if (!IsHindi(first)) return first;

    const size_t length = all.size() - text.size();
    bool joinsNext = first == JoiningSign;
    while (!text.empty()) {
        std::string_view rest = text;
        const char32_t next = TakeCharacter(rest);
        if (!IsMark(next) && !IsJoiner(next) && !(joinsNext && IsHindi(next))) break;
        joinsNext = next == JoiningSign || (joinsNext && IsJoiner(next));
        text = rest;
    }
    const std::string_view syllable = all.substr(0, all.size() - text.size());
    return syllable.size() == length ? first : NumberOf(syllable, first);
}

const std::string& TextOf(char32_t syllable) { return known()[syllable - First]; }

} // namespace Engine::Syllables
