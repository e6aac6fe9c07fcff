/*
 * Prepares texts for display by breaking lines in reading order and only then turning each one
 * round, so that the first words end up on the top line. The Convert overloads for texts describe
 * their limit as a Limit and pass it to ConvertWith; WordWrap does the same with Wrap, which first
 * brings a converted text back into reading order. Both take out tags with MarkedText, let Break
 * and Trim choose the ranges, and write characters by their original index. Except for the
 * overload with its own map, conversions share one converter and one character map.
 */
#include "framework/text/persian/Persian.h"

#include "engine/canvas/text/Label.h"
#include "engine/text/Text.h"
#include "framework/text/persian/Characters.h"
#include "framework/text/persian/MarkedText.h"
#include "framework/text/persian/PersianCharacterMap.h"
#include "framework/text/persian/PersianTextConverter.h"
#include "framework/text/persian/PlainLetters.h"

namespace Olvex::Framework {

using Engine::Font;
using Engine::FontStyle;
using Engine::Label;
using Engine::Ref;

namespace {

// The limit for the length of a line: in characters, in the width of a font, or measured by the caller.
struct Limit {
    float length = 0; // 0 or less: unlimited
    // Not owned, so the font has to outlive the limit. Without one, each character counts as 1.
    const Font* font = nullptr;
    float fontSize = 1;
    FontStyle fontStyle = FontStyle::Normal;
    Persian::CalcSizeMethod calcSize;

    Limit() = default;
    Limit(int characters) : length(static_cast<float>(characters)) {}
    // No font means no limit, since widths can't be measured.
    Limit(float width, const Ref<Font>& font, int fontSize, FontStyle fontStyle)
        : length(font ? width : 0),
          font(font ? &*font : nullptr),
          fontSize(static_cast<float>(fontSize)),
          fontStyle(fontStyle) {}
    Limit(float size, const Persian::CalcSizeMethod& calcSize) : length(calcSize ? size : 0), calcSize(calcSize) {}
    // A label without a font is measured with the default one. At a width of 2 or less nothing is
    // left, which means unlimited.
    Limit(const Label& label)
        : Limit(label.rect().width() - 2, label.font() ? label.font() : Font::Default(), label.fontSize(),
                label.fontStyle()) {}

    explicit operator bool() const { return length > 0; }
    float operator()(char32_t character) const { return font ? font->Advance(character, fontStyle) * fontSize : 1; }
};

// `end` is exclusive, and both count from the start of the whole text, not of the line.
struct Piece { // a range of characters
    size_t begin;
    size_t end;
};

// The no-break space isn't among them, so words joined by it stay on one line.
constexpr std::u32string_view Blanks = U" \r\n";

// Gives at least one piece, even for an empty text; "a\n" gives {0, 1} and {2, 2}.
std::vector<Piece> Lines(std::u32string_view text) {
    std::vector<Piece> lines;
    size_t begin = 0;
    for (size_t end; (end = text.find('\n', begin)) != text.npos; begin = end + 1) lines.push_back({begin, end});
    lines.push_back({begin, text.size()});
    return lines;
}

std::vector<Piece> Words(std::u32string_view text, const Piece& line) {
    std::vector<Piece> words;
    const std::u32string_view rest = text.substr(0, line.end);
    size_t begin = line.begin;
    while ((begin = rest.find_first_not_of(Blanks, begin)) != rest.npos) {
        const size_t end = std::min(rest.find_first_of(Blanks, begin), rest.size());
        words.push_back({begin, end});
        begin = end;
    }
    return words;
}

// Breaks a line into lines that are as long as the limit allows. `lengths` has the total length of all characters
// before each one.
void Break(std::u32string_view text, const std::vector<Piece>& words, const std::vector<float>& lengths,
           const Limit& limit, std::vector<Piece>& lines) {
    const auto sizeOf = [&](const Piece& piece) {
        if (!limit.calcSize) return lengths[piece.end] - lengths[piece.begin];
        return limit.calcSize(FromCharacters(text.substr(piece.begin, piece.end - piece.begin)));
    };
    for (size_t i = 0; i < words.size(); ++i) {
        const Piece& word = words[i];
        // The first word always starts a line, so paragraphs never merge. With a limit of 7
        // characters, "aaa bb ccc" gives "aaa bb" (6) and then "ccc", since all three words need
        // 10. A word over the limit stays whole on its own line.
        if (i > 0) {
            const Piece longer{lines.back().begin, word.end};
            if (sizeOf(longer) <= limit.length) {
                lines.back() = longer;
                continue;
            }
        }
        lines.push_back(word);
    }
}

// Removes empty lines at the beginning and the end, then white space at the end of the first line and at the start of
// the last one.
void Trim(std::u32string_view text, std::vector<Piece>& lines) {
    const auto isBlank = [&](size_t at) { return Blanks.find(text[at]) != Blanks.npos; };
    // An indent of the first line remains, unless that is also the last line.
    while (!lines.empty()) {
        Piece& first = lines.front();
        while (first.end > first.begin && isBlank(first.end - 1)) --first.end;
        if (first.end > first.begin) break;
        lines.erase(lines.begin());
    }
    while (!lines.empty()) {
        Piece& last = lines.back();
        while (last.end > last.begin && isBlank(last.begin)) ++last.begin;
        if (last.end > last.begin) break;
        lines.pop_back();
    }
}

std::string ConvertWith(PersianTextConverter& converter, std::string_view source, const Limit& limit) {
    MarkedText marked(source);
    const std::u32string_view text = marked.characters();
    const auto arrange = [&](const Piece& piece) {
        return converter.Arrange(text.substr(piece.begin, piece.end - piece.begin));
    };

    std::vector<Piece> lines = Lines(text);
    if (limit) {
        // One more than the characters, so that the end of the last one has a sum, too.
        std::vector<float> lengths(text.size() + 1);
        std::vector<Piece> broken;
        for (const Piece& line : lines) {
            // Widths depend on the joined forms, so the line is arranged here just for measuring.
            // A character that has vanished into a ligature isn't visited and keeps the width 0.
            for (const auto& character : arrange(line)) {
                const size_t at = line.begin + character.at;
                lengths[at + 1] = marked.Measure(character.shown, at, limit);
            }
            // Widths of 2 and 3 are stored as {0, 2, 3} and become the sums {0, 2, 5}.
            for (size_t i = line.begin; i < line.end; ++i) lengths[i + 1] += lengths[i];
            // The line feed has no width, but the sums of the next line have to continue from
            // here.
            if (line.end < text.size()) lengths[line.end + 1] = lengths[line.end];
            Break(text, Words(text, line), lengths, limit, broken);
            broken.push_back({line.end, line.end}); // an empty line between paragraphs
        }
        lines = std::move(broken);
    } else {
        std::erase_if(lines,
                      [&](const Piece& line) { return text.substr(line.begin, line.end - line.begin) == U"\r"; });
    }
    // A single line without a limit keeps its outer spaces. With a limit, this also removes the
    // empty line added after the last paragraph.
    if (limit || lines.size() > 1) Trim(text, lines);

    for (const Piece& line : lines) {
        if (&line != &lines.front()) marked.WriteLineEnd();
        for (const auto& character : arrange(line)) marked.Write(character.shown, line.begin + character.at);
    }
    return marked.Take();
}

// A converted text in reading order.
struct Reading {
    std::u32string text;
    std::vector<size_t> places; // where each character is in the converted text
};

Reading ReadConverted(std::u32string_view shown) {
    Reading reading{std::u32string(shown), std::vector<size_t>(shown.size())};
    for (const Piece& line : Lines(shown)) {
        size_t i = line.begin;
        for (const auto& each : Persian::converter().TurnConverted(shown.substr(line.begin, line.end - line.begin))) {
            reading.text[i] = each.shown;
            reading.places[i++] = line.begin + each.at;
        }
    }
    return reading;
}

std::string Wrap(std::string_view source, const Limit& limit) {
    if (!limit) return std::string(source);
    MarkedText marked(source);
    const auto [read, places] = ReadConverted(marked.characters());
    const std::u32string_view text = read;
    std::vector<float> lengths(text.size() + 1);
    // A line feed adds to the sums, too, but Break subtracts only within one line, where this
    // cancels out.
    for (size_t i = 0; i < text.size(); ++i) lengths[i + 1] = lengths[i] + marked.Measure(text[i], places[i], limit);

    std::vector<Piece> lines;
    for (const Piece& line : Lines(text)) {
        const std::vector<Piece> words = Words(text, line);
        Break(text, words, lengths, limit, lines);
        if (words.empty()) lines.push_back(line);
    }
    Trim(text, lines);

    for (const Piece& line : lines) {
        if (&line != &lines.front()) marked.WriteLineEnd();
        // Two steps lead back: `at` plus the start is an index in reading order, and `places`
        // turns that into the index that `marked` knows.
        for (const auto& each : Persian::converter().TurnConverted(text.substr(line.begin, line.end - line.begin)))
            marked.Write(each.shown, places[line.begin + each.at]);
    }
    return marked.Take();
}

} // namespace

PersianTextConverter& Persian::converter() {
    // The map is shared, so a change through characterMap(), such as other digits, also shows in
    // later conversions.
    static PersianTextConverter converter(characterMap());
    return converter;
}

const std::shared_ptr<PersianCharacterMap>& Persian::characterMap() {
    static const auto map = std::make_shared<PersianCharacterMap>();
    return map;
}

std::string Persian::Convert(std::string_view text, int maxCharPerLine) {
    return ConvertWith(converter(), text, Limit(maxCharPerLine));
}

std::string Persian::Convert(std::string_view text, float width, const Ref<Font>& font, int fontSize,
                             FontStyle fontStyle) {
    return ConvertWith(converter(), text, Limit(width, font, fontSize, fontStyle));
}

std::string Persian::Convert(std::string_view text, const Ref<Label>& label) {
    return ConvertWith(converter(), text, label ? Limit(*label) : Limit());
}

std::string Persian::Convert(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize) {
    return ConvertWith(converter(), text, Limit(wordWrapSize, calcSize));
}

std::string Persian::Convert(std::string_view text, std::shared_ptr<const IPersianCharacterMap> characterMap) {
    PersianTextConverter own(std::move(characterMap));
    return ConvertWith(own, text, Limit());
}

// Without letters the order stays and the label is ignored. A typed U+06F5 becomes U+0665 if the
// map has its first numerics, while a Latin "5" fails IsPersian and stays.
std::string Persian::ConvertTyped(std::string_view text, const Ref<Label>& label) {
    if (HasLetters(text)) return Convert(text, label);
    std::u32string shown = ToCharacters(text);
    for (char32_t& character : shown) {
        const PersianCharacter* digit = IsPersian(character) ? characterMap()->GetMappedCharacter(character) : nullptr;
        if (digit && digit->leftToRight) character = (*digit)[PersianCharacterForm::Isolated];
    }
    return FromCharacters(shown);
}

std::string Persian::Convert(int32_t number) { return Convert(int64_t{number}); }
std::string Persian::Convert(uint32_t number) { return Convert(int64_t{number}); }

std::string Persian::Convert(int64_t number) {
    if (number >= 0) return converter().Convert(std::to_string(number));
    // Cutting the sign from the digits, rather than negating the number, also works for the
    // smallest int64_t, whose positive value doesn't fit.
    return "-" + converter().Convert(std::to_string(number).substr(1));
}

std::string Persian::WordWrap(std::string_view text, int maxCharPerLine) { return Wrap(text, Limit(maxCharPerLine)); }

std::string Persian::WordWrap(std::string_view text, float width, const Ref<Font>& font, int fontSize,
                              FontStyle fontStyle) {
    return Wrap(text, Limit(width, font, fontSize, fontStyle));
}

std::string Persian::WordWrap(std::string_view text, const Ref<Label>& label) { return Wrap(text, Limit(*label)); }

std::string Persian::WordWrap(std::string_view text, float wordWrapSize, const CalcSizeMethod& calcSize) {
    return Wrap(text, Limit(wordWrapSize, calcSize));
}

std::string Persian::RemoveTags(std::string_view text) {
    std::string bare;
    int depth = 0;
    // Single bytes suffice, since UTF-8 uses those of "<" and ">" for nothing else. Nested
    // brackets are counted: "<a<b>>x" gives "x". An unclosed "<" drops the rest.
    for (const char byte : text) {
        if (byte == '<') {
            ++depth;
        } else if (byte == '>' && depth > 0) {
            --depth;
        } else if (byte == '>') {
            bare.clear();
        } else if (depth == 0) {
            bare += byte;
        }
    }
    return bare;
}

// The map also has entries for Latin digits and signs. Both ranges leave them out, which is why
// callers test this before they look a character up.
bool Persian::IsPersian(char32_t character) {
    return (character >= 0x600 && character < 0x700) || (character >= 0xFE70 && character < 0xFF00);
}

bool Persian::IsPersian(std::string_view text) {
    while (!text.empty()) {
        if (IsPersian(Engine::TakeCharacter(text))) return true;
    }
    return false;
}

bool Persian::HasLetters(std::string_view text) {
    while (!text.empty()) {
        const char32_t character = Engine::TakeCharacter(text);
        const PersianCharacter* letter = IsPersian(character) ? characterMap()->GetMappedCharacter(character) : nullptr;
        // Being able to join backwards tells letters from digits and marks. Hamza can't, so alone
        // it doesn't count.
        if (letter && letter->canStickToPrevious) return true;
    }
    return false;
}

bool Persian::HaveSameLetters(std::string_view text, std::string_view other) {
    const auto lettersOf = [](std::string_view converted) {
        std::u32string letters = SplitLigatures(converted);
        for (char32_t& each : letters) {
            const PersianCharacter* letter = characterMap()->GetMappedCharacter(each);
            // Initial U+FE91 and final U+FE90 both become U+FE8F, so forms make no difference.
            // Digits and signs are compared as they are.
            if (letter && letter->canStickToPrevious) each = (*letter)[PersianCharacterForm::Isolated];
        }
        return letters;
    };
    return lettersOf(text) == lettersOf(other);
}

} // namespace Olvex::Framework
