#include "framework/text/persian/PersianTextConverter.h"

#include <ranges>

#include "engine/base/Errors.h"
#include "framework/text/persian/Characters.h"
#include "framework/text/persian/PersianCharacterMap.h"

namespace Olvex::Framework {

using enum PersianTextConverter::Direction;

namespace {

// Vowels and other marks above or below a letter. They don't part it from its neighbours.
bool IsMark(char32_t source) { return (source >= 0x64B && source < 0x660) || source == 0x670; }

bool IsSpace(char32_t source) { return source == ' ' || source == U'\u00A0'; } // the second one ends no line

PersianTextConverter::Direction DirectionOf(char32_t source, const PersianCharacter* character) {
    constexpr std::u32string_view signs = U"\"'(),/:;[\\]`{|}~\u00AB\u00BB";
    if (IsSpace(source)) return Sign;
    if (character) {
        if (character->leftToRight) return LeftToRight;
        return source > ' ' && source < 0x80 && !character->canStickToPrevious ? Sign : RightToLeft;
    }
    const bool isLetter = (source >= 0x600 && source < 0x660) || (source >= 0x66E && source < 0x700) ||
                          (source >= 0xFB50 && source < 0xFE00) || (source >= 0xFE70 && source < 0xFF00);
    if (isLetter) return RightToLeft;
    const bool isSign = (source >= 0x2000 && source < 0x2070) || signs.find(source) != signs.npos;
    return isSign ? Sign : LeftToRight;
}

// In reversed text an opening bracket or quotation mark is at the right, so it needs the shape of the closing one. The
// ornate round brackets in the map already have the right shape.
char32_t Mirror(char32_t sign) {
    constexpr std::u32string_view pairs = U"()[]{}\u00AB\u00BB";
    const size_t at = pairs.find(sign);
    return at == pairs.npos ? sign : pairs[at ^ 1];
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
    Read(text);
    ChooseForms();
    if (!rightToLeft) TurnRound();
    if (convertLigature) {
        for (const PersianLigature& ligature : ligatures_) Join(ligature);
    }
    return characters_;
}

std::span<const PersianTextConverter::CharInfo> PersianTextConverter::TurnConverted(std::u32string_view text) {
    Read(text);
    TurnRound();
    return characters_;
}

void PersianTextConverter::Read(std::u32string_view text) {
    characters_.resize(text.size());
    for (size_t i = 0; i < text.size(); ++i) {
        const PersianCharacter* character = characterMap_->GetMappedCharacter(text[i]);
        characters_[i] = {text[i], text[i], static_cast<uint32_t>(i), DirectionOf(text[i], character), character};
    }
}

void PersianTextConverter::ChooseForms() {
    auto letters = characters_ | std::views::filter([](const CharInfo& each) { return !IsMark(each.sourceChar); });
    const PersianCharacter* previous = nullptr;
    for (auto at = letters.begin(); at != letters.end();) {
        CharInfo& letter = *at++;
        const PersianCharacter* next = at == letters.end() ? nullptr : at->character;
        if (letter.character) letter.shown = (*letter.character)[letter.character->FormBetween(previous, next)];
        previous = letter.character;
    }
}

void PersianTextConverter::TurnRound() {
    bool isForeign = false;
    for (const CharInfo& info : characters_) {
        if (info.direction == RightToLeft) {
            isForeign = false;
            break;
        }
        if (info.direction == LeftToRight && !info.character) isForeign = true;
    }
    if (isForeign) { // Latin text isn't reversed, and its signs aren't mirrored
        for (CharInfo& info : characters_) {
            if (info.direction == Sign) info.shown = info.sourceChar;
        }
        return;
    }
    for (CharInfo& info : characters_) {
        if (info.direction == Sign) info.shown = Mirror(info.shown);
    }
    std::reverse(characters_.begin(), characters_.end());
    TurnBack();
}

// Restores the order of parts that are read from left to right, including signs inside them, but not those around them.
void PersianTextConverter::TurnBack() {
    const auto none = characters_.end();
    auto run = none;
    auto end = none;
    const auto close = [&] {
        if (run == none) return;
        std::reverse(run, end);
        for (; run != end; ++run) {
            if (run->direction == Sign) run->shown = run->sourceChar;
        }
        run = none;
    };
    // Whether a sign ends such a part. It does in "4 - 5" and in "AK (Gold)", but not in "AK-47".
    const auto parts = [&](auto sign) {
        constexpr std::u32string_view harmless = U" \u00A0,./:;\\";
        if (harmless.find(sign->sourceChar) != harmless.npos) return false;
        if (Mirror(sign->sourceChar) != sign->sourceChar || IsSpace(std::prev(sign)->sourceChar)) return true;
        const auto next = std::next(sign);
        return next == none || IsSpace(next->sourceChar) || next->direction == RightToLeft;
    };
    const auto isPercentage = [&](auto sign) { // the number before the sign comes next, because the text is reversed
        const auto next = std::next(sign);
        return sign->sourceChar == '%' && next != none && next->direction == LeftToRight;
    };
    for (auto at = characters_.begin(); at != none; ++at) {
        if (at->direction == LeftToRight || isPercentage(at)) {
            if (run == none) run = at;
            end = std::next(at);
        } else if (at->direction == RightToLeft || (run != none && parts(at))) {
            close();
        }
    }
    // A part at the text's start includes the spaces before it.
    while (run != none && end != none && IsSpace(end->sourceChar)) ++end;
    close();
}

void PersianTextConverter::Join(const PersianLigature& ligature) {
    const auto shows = [](const CharInfo& info, char32_t character) { return info.shown == character; };
    const auto find = [&](auto from) {
        return std::search(from, characters_.end(), ligature.source.begin(), ligature.source.end(), shows);
    };
    auto found = find(characters_.begin());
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
