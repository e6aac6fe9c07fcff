#include "engine/canvas/text/TextBlock.h"

#include <unicode/ubrk.h>
#include <unicode/utf16.h>

#include <charconv>

#include "engine/canvas/text/Syllables.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

// A text that was measured to fit a width must not be broken because of rounding.
constexpr float Tolerance = 1e-4f;

bool IsSpace(char32_t code) { return code == ' ' || code == '\t' || code == 0x3000; }

bool IsKorean(char32_t code) { return code >= 0xAC00 && code < 0xD7B0; }
bool IsHiragana(char32_t code) { return code >= 0x3040 && code < 0x30A0; }
bool IsKana(char32_t code) { return code >= 0x3040 && code < 0x3100; }
bool IsEastAsian(char32_t code) { return (code >= 0x2E80 && code < 0xA000) || IsKorean(code); }

// Persian text, and all that players type, arrives with its digits already replaced by the ten Arabic ones that begin
// with this code.
constexpr char32_t ArabicZero = 0x660;
// Punctuation that is written with Arabic and Persian digits.
constexpr char32_t DecimalSeparator = 0x66B, ThousandsSeparator = 0x66C, ArabicPercent = 0x66A, ArabicComma = 0x60C;
bool IsDigit(char32_t code, char32_t zero) { return code >= zero && code < zero + 10; }
bool IsArabic(char32_t code) {
    if (Syllables::IsOne(code)) {
        std::string_view letters = Syllables::TextOf(code);
        code = TakeCharacter(letters);
    }
    return (code >= 0x600 && code < 0x700) || (code >= 0xFB50 && code < 0xFE00) || (code >= 0xFE70 && code < 0xFF00);
}
bool IsArabicLetter(char32_t code) { return IsArabic(code) && !IsDigit(code, ArabicZero); }

bool EndsPhrase(char32_t code) {
    constexpr std::u32string_view particles = U"てはをがにでとものばらく";
    return particles.find(code) != particles.npos;
}

// Whether a line may begin with this character inside a phrase that is longer than a whole line.
bool MayBeginLineAtNeed(char32_t code) {
    constexpr std::u32string_view never = U"、。〉》」』】〕々ーぁぃぅぇぉっゃゅょァィゥェォッャュョ";
    return code >= 0x2E80 && code < 0xA000 && never.find(code) == never.npos;
}

UBreakIterator* OpenLineBreaks(const char* language) {
    UErrorCode error = U_ZERO_ERROR;
    return ubrk_open(UBRK_LINE, language, nullptr, 0, &error);
}

std::optional<ByteColor> ReadColor(std::string_view hex) {
    uint32_t value = 0;
    const auto [end, error] = std::from_chars(hex.data(), hex.data() + hex.size(), value, 16);
    if (error != std::errc() || end != hex.data() + hex.size() || (hex.size() != 6 && hex.size() != 8)) return {};
    if (hex.size() == 6) value = value << 8 | 0xFF;
    return ByteColor(value >> 24, value >> 16 & 0xFF, value >> 8 & 0xFF, value & 0xFF);
}

// The tags that are open.
struct TagState {
    int bold = 0;
    std::vector<ByteColor> colors;

    // Removes a tag from the text's beginning; false if there is none.
    bool Take(std::string_view& text) {
        const auto take = [&text](std::string_view tag) {
            if (!text.starts_with(tag)) return false;
            text.remove_prefix(tag.size());
            return true;
        };
        if (take("<b>")) {
            ++bold;
        } else if (bold > 0 && take("</b>")) {
            --bold;
        } else if (!colors.empty() && take("</color>")) {
            colors.pop_back();
        } else {
            constexpr std::string_view opening = "<color=#";
            const size_t end = text.starts_with(opening) ? text.find('>') : text.npos;
            const auto color =
                end == text.npos ? std::nullopt : ReadColor(text.substr(opening.size(), end - opening.size()));
            if (!color) return false;
            colors.push_back(*color);
            text.remove_prefix(end + 1);
        }
        return true;
    }
};

// Replaces the punctuation in a word of a Persian text by that which goes with its digits. "1.5" and "1,234" are
// numbers; "1.0.0" is a version and keeps its points, and "1,2" is a list.
void ChooseSigns(std::span<TextBlock::Character> word, char32_t zero) {
    const auto isDigit = [&](size_t i) { return IsDigit(word[i].code, zero) || IsDigit(word[i].code, ArabicZero); };
    const auto separates = [&](size_t i) { return i > 0 && i + 1 < word.size() && isDigit(i - 1) && isDigit(i + 1); };
    const auto partsThousands = [&](size_t i) {
        size_t begin = i, end = i + 1;
        while (begin > 0 && isDigit(begin - 1)) --begin;
        while (end < word.size() && isDigit(end)) ++end;
        return begin < i && i - begin <= 3 && end - i == 4;
    };
    int points = 0;
    for (size_t i = 0; i < word.size(); ++i) points += word[i].code == '.' && separates(i);
    for (size_t i = 0; i < word.size(); ++i) {
        char32_t& code = word[i].code;
        if (code == '.' && points == 1 && separates(i)) code = DecimalSeparator;
        if (code == ',') code = partsThousands(i) ? ThousandsSeparator : ArabicComma;
        if (code == '%') code = ArabicPercent;
    }
}

} // namespace

void TextBlock::Read(std::string_view text, const Font& font, FontStyle style, bool tags) {
    characters_.clear();
    length_ = text.size();
    width_ = 0;
    ascent_ = font.ascent();
    descent_ = font.descent();
    lineHeight_ = font.lineHeight();

    TagState state;
    const char* const begin = text.data();
    while (!text.empty()) {
        if (tags && text.front() == '<' && state.Take(text)) continue;
        const auto at = static_cast<uint32_t>(text.data() - begin);
        const char32_t code = Syllables::Take(text);
        characters_.push_back({code, at, 0, 0, state.bold > 0 ? style | FontStyle::Bold : style, {}});
        if (!state.colors.empty()) characters_.back().color = state.colors.back();
    }
    if (font.zero() != '0') {
        ChooseDigits(font.zero(), !tags);
    } else if (std::ranges::none_of(characters_, IsArabicLetter, &Character::code)) { // such as the name "Marta ٩٥"
        for (Character& each : characters_) {
            if (IsDigit(each.code, ArabicZero)) each.code -= ArabicZero - U'0';
        }
    }
    float width = 0;
    for (Character& character : characters_) {
        const bool endsLine = character.code == '\n';
        character.advance = endsLine ? 0 : font.Advance(character.code, character.style);
        width = endsLine ? 0 : width + character.advance;
        width_ = Math::Max(width_, width);
    }
    if (std::ranges::any_of(characters_, IsEastAsian, &Character::code)) FindLineBreaks();
}

void TextBlock::ChooseDigits(char32_t zero, bool typed) {
    if (typed && std::ranges::none_of(characters_, IsArabic, &Character::code)) return;
    const auto isSpace = [](const Character& each) { return each.code == '\n' || IsSpace(each.code); };
    const auto isLatin = [](const Character& each) {
        return (each.code >= 'A' && each.code <= 'Z') || (each.code >= 'a' && each.code <= 'z');
    };
    for (auto word = characters_.begin(); word != characters_.end();) {
        const auto end = std::find_if(word, characters_.end(), isSpace);
        const bool isName = std::any_of(word, end, isLatin);
        const char32_t from = isName ? ArabicZero : U'0', to = isName ? U'0' : zero;
        for (auto each = word; each != end; ++each) {
            if (IsDigit(each->code, from)) each->code += to - from;
        }
        if (!isName) ChooseSigns({word, end}, zero);
        word = end;
        if (word != characters_.end()) ++word;
    }
}

// Chinese and Japanese need no space for a new line, but some characters may not begin or end one. Japanese is best
// broken between phrases; the breaks that ICU finds within a run of hiragana are often wrong. Korean has spaces, so its
// words stay whole.
void TextBlock::FindLineBreaks() {
    static UBreakIterator* const betweenPhrases = OpenLineBreaks("ja-u-lw-phrase");
    static UBreakIterator* const betweenSigns = OpenLineBreaks("");
    const bool isJapanese = std::ranges::any_of(characters_, IsKana, &Character::code);
    UBreakIterator* const breaks = isJapanese ? betweenPhrases : betweenSigns;
    std::u16string text;
    std::vector<size_t> characterAt; // for each 16-bit unit
    for (size_t i = 0; i < characters_.size(); ++i) {
        const auto code = static_cast<UChar32>(Syllables::IsOne(characters_[i].code) ? U'क' : characters_[i].code);
        if (!U_IS_BMP(code)) text += U16_LEAD(code);
        text += U_IS_BMP(code) ? static_cast<char16_t>(code) : U16_TRAIL(code);
        characterAt.resize(text.size(), i);
    }
    const auto endsLine = [&](size_t at) { return at == characters_.size() || characters_[at].code == '\n'; };
    UErrorCode error = U_ZERO_ERROR;
    ubrk_setText(breaks, text.data(), static_cast<int32_t>(text.size()), &error);
    if (U_FAILURE(error)) return;
    for (int32_t at; (at = ubrk_next(breaks)) != UBRK_DONE && at < std::ssize(text);) {
        const size_t i = characterAt[static_cast<size_t>(at)];
        const char32_t before = characters_[i - 1].code, after = characters_[i].code;
        const bool isWithinPhrase = IsHiragana(after) ? !EndsPhrase(before) : before == U'お' || before == U'ご';
        const bool isWithinWord = IsKorean(before) && IsKorean(after);
        // Chinese leaves no single sign for the last line, with or without its full stop.
        const bool isLeftAlone = !isJapanese && MayBeginLineAtNeed(after) &&
                                 (endsLine(i + 1) || (!MayBeginLineAtNeed(characters_[i + 1].code) && endsLine(i + 2)));
        characters_[i].mayBeginLine = !isWithinPhrase && !isWithinWord && !isLeftAlone;
    }
}

// Whether this space parts two Arabic or Persian words. They stand in the order in which they are drawn, so a name of
// two words would be read in the wrong order if a line ended between them.
bool TextBlock::IsWithinArabic(size_t space) const {
    return space > 0 && space + 1 < characters_.size() && IsArabicLetter(characters_[space - 1].code) &&
           IsArabicLetter(characters_[space + 1].code);
}

bool TextBlock::Break(float limit) {
    lines_.clear();
    bool wordsWhole = true;
    limit += Tolerance;

    // The current line's length, the same without spaces at its end, and both at the last places where it could be
    // broken.
    struct Length {
        float all = 0;
        float inked = 0;
    };
    Length length, lengthAtBreak, lengthAtNeed;
    size_t begin = 0;
    size_t breakAt = 0;
    size_t needAt = 0;
    const auto end = [&](size_t at, const Length& used) {
        lines_.push_back({begin, at, 0, 0, used.inked});
        begin = breakAt = at;
        length.all = length.inked = Math::Max(length.all - used.all, 0);
        lengthAtNeed.all -= used.all;
        lengthAtNeed.inked -= used.all;
    };

    for (size_t i = 0; i < characters_.size(); ++i) {
        const Character& character = characters_[i];
        if (character.code == '\n') {
            end(i + 1, length);
            continue;
        }
        if (IsSpace(character.code)) {
            length.all += character.advance;
            const bool onlyAtNeed = IsWithinArabic(i);
            (onlyAtNeed ? needAt : breakAt) = i + 1;
            (onlyAtNeed ? lengthAtNeed : lengthAtBreak) = length;
            continue;
        }
        if (i > begin && character.mayBeginLine) {
            breakAt = i;
            lengthAtBreak = length;
        } else if (i > begin && MayBeginLineAtNeed(character.code)) {
            needAt = i;
            lengthAtNeed = length;
        }
        while (length.all + character.advance > limit && i > begin) {
            const bool atWord = breakAt > begin;
            wordsWhole = wordsWhole && atWord;
            if (atWord) {
                end(breakAt, lengthAtBreak);
            } else if (needAt > begin) {
                end(needAt, lengthAtNeed);
            } else {
                end(i, length);
            }
        }
        length.all += character.advance;
        length.inked = length.all;
    }
    lines_.push_back({begin, characters_.size(), 0, 0, length.inked});
    return wordsWhole;
}

float TextBlock::HeightOf(float lineSpacing) const {
    return ascent_ + descent_ + static_cast<float>(lines_.size() - 1) * lineHeight_ * lineSpacing;
}

void TextBlock::Place(const Rect& area, Alignment alignment, float size, float lineSpacing) {
    size_ = size;
    const float column = static_cast<float>(static_cast<int>(alignment) % 3) / 2; // 0 at the left, 1 at the right
    const float row = static_cast<float>(static_cast<int>(alignment) / 3) / 2;    // 0 at the top
    const float top = area.yMax() - (area.height - HeightOf(lineSpacing) * size) * row;
    float base = top - ascent_ * size;
    for (Line& line : lines_) {
        line.width *= size;
        line.x = area.x + (area.width - line.width) * column;
        line.base = base;
        base -= lineHeight_ * lineSpacing * size;
        float x = line.x;
        for (size_t i = line.begin; i < line.end; ++i) {
            characters_[i].x = x;
            x += characters_[i].advance * size;
        }
    }
}

Vector2 TextBlock::CaretPlace(size_t at) const {
    size_t index = 0;
    while (index < characters_.size() && characters_[index].at < at) ++index;
    size_t number = 0;
    while (number + 1 < lines_.size() && lines_[number].end <= index) ++number;
    const Line& line = lines_[number];
    if (index == line.begin) return {line.x, line.base};
    const Character& last = characters_[index - 1];
    return {last.x + last.advance * size_, line.base};
}

size_t TextBlock::CaretAt(const Vector2& point) const {
    size_t number = 0;
    while (number + 1 < lines_.size() && point.y < lines_[number].base - descent_ * size_) ++number;
    const Line& line = lines_[number];
    const bool isLast = number + 1 == lines_.size();
    for (size_t i = line.begin; i < line.end; ++i) {
        const Character& character = characters_[i];
        if (point.x < character.x + character.advance * size_ / 2 || (i + 1 == line.end && !isLast))
            return character.at;
    }
    return length_;
}

} // namespace Engine
