/*
 * Turns text from reading order into the order in which it is drawn from left to right. Arrange
 * looks each character up in the map, chooses the joined forms, turns the line round unless
 * rightToLeft is set, and finally replaces ligatures. These steps work in place on one shared
 * buffer, so the span that Arrange returns holds only until the next call of Arrange or Convert.
 */
#include "framework/text/PersianTextConverter.h"

#include "engine/base/Errors.h"
#include "framework/text/Characters.h"
#include "framework/text/PersianCharacterMap.h"

namespace Olvex::Framework {

namespace {

bool IsEndSign(char32_t character) {
    return character == '.' || character == ':' || character == ',' || character == ';';
}

} // namespace

PersianTextConverter::PersianTextConverter(std::shared_ptr<const IPersianCharacterMap> characterMap) {
    setCharacterMap(std::move(characterMap));
    for (const PersianLigature& ligature : DefaultLigatures) AddLigature(ligature);
}

void PersianTextConverter::setCharacterMap(std::shared_ptr<const IPersianCharacterMap> characterMap) {
    if (!characterMap) throw Engine::MissingArgument("Invalid IPersianCharacterMap for PersianTextConverter");
    characterMap_ = std::move(characterMap);
}

// An empty source would match everywhere without moving on, so Join would never end.
void PersianTextConverter::AddLigature(const PersianLigature& ligature) {
    if (ligature.source.empty()) throw Engine::ArgumentError("a ligature needs letters");
    ligatures_.push_back(ligature);
}

std::string PersianTextConverter::Convert(std::string_view text) {
    std::u32string shown;
    for (const CharInfo& character : Arrange(ToCharacters(text))) shown += character.shown;
    return FromCharacters(shown);
}

std::span<const PersianTextConverter::CharInfo> PersianTextConverter::Arrange(std::u32string_view text) {
    characters_.resize(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        characters_[i] = {text[i], text[i], static_cast<uint32_t>(i), characterMap_->GetMappedCharacter(text[i])};
    }
    // Neighbours must still be in reading order here, and Join compares shown forms, so this has
    // to come first.
    ChooseForms();
    if (!rightToLeft) TurnRound();
    if (convertLigature) {
        for (const PersianLigature& ligature : ligatures_) Join(ligature);
    }
    return characters_;
}

void PersianTextConverter::ChooseForms() {
    const PersianCharacter* previous = nullptr;
    for (size_t i = 0; i < characters_.size(); ++i) {
        const PersianCharacter* character = characters_[i].character;
        const PersianCharacter* next = i + 1 < characters_.size() ? characters_[i + 1].character : nullptr;
        if (character) characters_[i].shown = (*character)[character->FormBetween(previous, next)];
        // An unmapped character leaves null here, so the letter after it can't join backwards.
        previous = character;
    }
}

// With right-to-left letters X and Y, "XY 12" is first reversed to "21 YX"; then the run "21" is
// turned back, which gives "12 YX".
void PersianTextConverter::TurnRound() {
    std::reverse(characters_.begin(), characters_.end());

    // What reads from left to right is turned back, run by run. Spaces within a run belong to it, those around it
    // don't.
    const auto none = characters_.end();
    auto run = none;
    for (auto at = characters_.begin(); at != none; ++at) {
        const char32_t source = at->sourceChar;
        if (!at->character || at->character->leftToRight || source == ' ') {
            // A run never starts with a space, so the loops below that step back over spaces stop
            // inside it.
            if (run == none && source != ' ') run = at;
        } else if (run != none && source != '.' && source != '/' && source != '\\') {
            auto end = at;
            while (std::prev(end)->sourceChar == ' ') --end;
            // Nor does a sign that ends the words before the run: "Units: 5".
            auto sign = end;
            while (sign != run && IsEndSign(std::prev(sign)->sourceChar)) --sign;
            // In reading order, a space follows such a sign. Without one, as in ".5", the sign
            // stays with the run.
            if (sign != run && std::prev(sign)->sourceChar == ' ') end = sign;
            while (std::prev(end)->sourceChar == ' ') --end;
            std::reverse(run, end);
            run = none;
        }
    }
    std::reverse(run, none);
}

void PersianTextConverter::Join(const PersianLigature& ligature) {
    const auto shows = [](const CharInfo& info, char32_t character) { return info.shown == character; };
    const auto find = [&](auto from) {
        return std::search(from, characters_.end(), ligature.source.begin(), ligature.source.end(), shows);
    };
    auto found = find(characters_.begin());
    // Matches shrink in place: with a source of 2 at index 3 of 6 characters, the replacement goes
    // to 3, the character at 5 moves to 4, and one element is erased.
    auto kept = found;
    while (found != characters_.end()) {
        *kept = *found;
        kept++->shown = ligature.replace;
        const auto rest = found + static_cast<ptrdiff_t>(ligature.source.size());
        found = find(rest);
        kept = std::copy(rest, found, kept);
    }
    characters_.erase(kept, characters_.end());
}

} // namespace Olvex::Framework
