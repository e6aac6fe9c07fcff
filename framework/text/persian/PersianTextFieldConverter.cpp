/*
 * Keeps the text of a field in display order during typing by working out what changed since the
 * last result. Convert first handles a deletion; then Compare marks the characters that were there
 * before, Place mirrors the positions of new ones, JoinRuns brings digits and Latin letters back
 * into reading order, and Write chooses the joined forms. The result is kept in lastConvertedText
 * for the next comparison, so the field must show exactly that text between calls.
 */
#include "framework/text/persian/PersianTextFieldConverter.h"

#include "engine/base/Errors.h"
#include "framework/text/persian/Characters.h"
#include "framework/text/persian/PersianCharacterMap.h"
#include "framework/text/persian/PersianLigature.h"

namespace Olvex::Framework {

PersianTextFieldConverter::PersianTextFieldConverter(std::shared_ptr<const IPersianCharacterMap> characterMap)
    : characterMap_(std::move(characterMap)) {
    if (!characterMap_) throw Engine::MissingArgument("Invalid IPersianCharacterMap for PersianTextConverter");
}

std::string PersianTextFieldConverter::textToSave() const {
    std::u32string text = ToCharacters(lastConvertedText);
    std::reverse(text.begin(), text.end());
    return FromCharacters(text);
}

bool PersianTextFieldConverter::CharInfo::readsLeftToRight() const { return !character || character->leftToRight; }

std::string PersianTextFieldConverter::Convert(std::string_view text) {
    if (text == lastConvertedText) return lastConvertedText;

    const std::u32string last = ToCharacters(lastConvertedText);
    std::u32string typed = ToCharacters(text);
    std::u32string_view known = last;
    if (last.size() == typed.size() + 1 && last.find(typed) != last.npos) {
        // A character was deleted at one end. Remove it instead at the end where the last one was typed.
        const PersianCharacter* end = characterMap_->GetMappedCharacter(last.back());
        // Let A, B and C be Persian letters typed in this order, shown as CBA. Deleting at the
        // right reports CB, but C was typed last, so the first character goes and BA stays.
        const bool growsLeft = last.starts_with(typed) && end && !end->leftToRight;
        known = growsLeft ? known.substr(1) : known.substr(0, typed.size());
        // With both texts equal, Compare marks everything as settled, and nothing is moved.
        typed = known;
    }
    std::vector<CharInfo> shown = Place(Compare(known, typed));
    JoinRuns(shown);
    lastConvertedText = FromCharacters(Write(shown));
    return lastConvertedText;
}

// Characters that both texts share at their beginning or end were there before the change.
std::vector<PersianTextFieldConverter::CharInfo> PersianTextFieldConverter::Compare(std::u32string_view last,
                                                                                    std::u32string_view text) const {
    std::vector<CharInfo> typed;
    for (const char32_t character : text)
        typed.push_back({character, characterMap_->GetMappedCharacter(character), false});

    const size_t shorter = std::min(last.size(), text.size());
    size_t front = 0;
    while (front < shorter && text[front] == last[front]) typed[front++].settled = true;
    // The limit keeps a character from being matched from both ends: when 11 becomes 111, front is
    // already 2, so the last 1 stays new.
    for (size_t back = 1; front + back <= shorter && text[text.size() - back] == last[last.size() - back]; ++back) {
        typed[typed.size() - back].settled = true;
    }
    return typed;
}

// New characters move to the mirrored position. The others fill the remaining positions in order.
std::vector<PersianTextFieldConverter::CharInfo> PersianTextFieldConverter::Place(const std::vector<CharInfo>& typed) {
    std::vector<CharInfo> shown(typed.size());
    for (size_t i = 0; i < typed.size(); ++i) {
        if (!typed[i].settled) shown[typed.size() - 1 - i] = typed[i];
    }
    // A sourceChar of 0 marks a free position. The new characters leave enough of them for the
    // settled ones, so the search ends inside the vector.
    auto place = shown.begin();
    for (const CharInfo& character : typed) {
        if (!character.settled) continue;
        while (place->sourceChar) ++place;
        *place++ = character;
    }
    return shown;
}

// A new digit or Latin letter next to others moves to the other end of that group.
void PersianTextFieldConverter::JoinRuns(std::vector<CharInfo>& shown) {
    const auto belongs = [](const CharInfo& character) { return character.settled && character.readsLeftToRight(); };
    for (size_t at = 0; at < shown.size(); ++at) {
        if (shown[at].settled || !shown[at].readsLeftToRight()) continue;
        size_t first = at;
        while (first > 0 && belongs(shown[first - 1])) --first;
        size_t last = at;
        while (last + 1 < shown.size() && belongs(shown[last + 1])) ++last;
        const auto place = shown.begin() + static_cast<ptrdiff_t>(at);
        // Mirrors the position within the group. A 3 typed after 12 is placed as 312, with at 0,
        // first 0 and last 2; target is 2, and the rotation gives 123.
        const auto target = shown.begin() + static_cast<ptrdiff_t>(first + last - at);
        // Must precede the rotation, so that the next new digit counts this one as part of its
        // group: a pasted 123 is placed as 321 and becomes 231, then 123.
        place->settled = true;
        if (target > place) {
            std::rotate(place, place + 1, target + 1);
        } else {
            std::rotate(target, place, place + 1);
        }
    }
}

std::u32string PersianTextFieldConverter::Write(const std::vector<CharInfo>& shown) const {
    std::u32string text;
    for (size_t i = 0; i < shown.size(); ++i) {
        const PersianCharacter* character = shown[i].character;
        // The characters are in display order, so the letter read before this one is at its right.
        const PersianCharacter* previous = i + 1 < shown.size() ? shown[i + 1].character : nullptr;
        const PersianCharacter* next = i > 0 ? shown[i - 1].character : nullptr;
        text += character ? (*character)[character->FormBetween(previous, next)] : shown[i].sourceChar;
    }
    if (!convertLigature) return text;
    for (const PersianLigature& ligature : DefaultLigatures) {
        for (size_t at = 0; (at = text.find(ligature.source, at)) != text.npos; ++at) {
            text.replace(at, ligature.source.size(), 1, ligature.replace);
        }
    }
    return text;
}

} // namespace Olvex::Framework
