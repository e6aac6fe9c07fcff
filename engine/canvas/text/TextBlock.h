// A text that is broken into lines and placed in a rectangle.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/canvas/layout/Layout.h"
#include "engine/canvas/text/Font.h"
#include "engine/math/ByteColor.h"
#include "engine/math/Rect.h"

namespace Engine {

// Characters keep the order of the text, so right-to-left text must arrive in the order in which it is shown. All
// measures scale with the font size: a text is read once, and can then be broken for any size.
class TextBlock {
public:
    struct Character {
        char32_t code; // or the number of a syllable, see Syllables.h
        uint32_t at;   // the byte of the text where it begins
        float x;       // the position where it is drawn, and the distance to the next character
        float advance;
        FontStyle style;
        std::optional<ByteColor> color; // from a tag
        bool mayBeginLine = false;      // even without a space before it
    };
    struct Line {
        // Index of the first character, and of the one after the spaces or the line feed that end the line.
        size_t begin;
        size_t end;
        float x;
        float base;
        float width; // without spaces at its end
    };

    // Called in the order Read, Break, Place. Until Place all lengths are for font size 1. Place converts the lines and
    // the characters' x to the units of the area; advances stay as they are.
    // With `tags`, <b> and <color=#RRGGBB> (or #RRGGBBAA) hold until they are closed and are not shown.
    // Where the font has digits of its own, numbers are written with them, save in Latin names ("M16"). A text without
    // tags is one that somebody typed: it keeps its digits, unless there are Arabic or Persian letters in it.
    void Read(std::string_view text, const Font& font, FontStyle style, bool tags);
    float width() const { return width_; }   // of the longest line before Break
    bool Break(float width);                 // false when a word had to be broken
    float HeightOf(float lineSpacing) const; // lineSpacing: 1 as the font has it
    void Place(const Rect& area, Alignment alignment, float size, float lineSpacing);

    // A caret stands before a character, given by its index in bytes, or at the end of the text.
    Vector2 CaretPlace(size_t at) const; // on the base of its line
    size_t CaretAt(const Vector2& point) const;

    const std::vector<Character>& characters() const { return characters_; }
    const std::vector<Line>& lines() const { return lines_; } // at least one

private:
    void ChooseDigits(char32_t zero, bool typed);
    void FindLineBreaks();
    bool IsWithinArabic(size_t space) const;

    std::vector<Character> characters_;
    std::vector<Line> lines_;
    size_t length_ = 0; // bytes
    float width_ = 0;
    float ascent_ = 0;
    float descent_ = 0;
    float lineHeight_ = 0;
    float size_ = 1;
};

} // namespace Engine
