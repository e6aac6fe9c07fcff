// A text that is set into lines.
#pragma once

#include <optional>
#include <string_view>
#include <vector>

#include "engine/canvas/layout/Layout.h"
#include "engine/canvas/text/Font.h"
#include "engine/math/ByteColor.h"
#include "engine/math/Rect.h"

namespace Engine {

// Characters stand in the order in which they come: what reads from right to left arrives in the form in which it is
// shown. Everything grows evenly with the size, so a text is read once and can be broken for many sizes.
class TextBlock {
public:
    struct Character {
        char32_t code; // or that of a syllable
        uint32_t at;   // the byte of the text where it begins
        float x;       // where it is drawn, and how far it is to the next one
        float advance;
        FontStyle style;
        std::optional<ByteColor> color; // from a tag
        bool mayBeginLine = false;      // without a space before it
    };
    struct Line {
        size_t begin; // characters, with the spaces or the line feed that end it
        size_t end;
        float x;
        float base;
        float width; // without spaces at its end
    };

    // In the order of use. Widths and the result of breaking are for size 1, places are in the units of the area.
    // With `tags`, <b> and <color=#RRGGBB> (or #RRGGBBAA) hold until they are closed and are not shown.
    // Where the font has digits of its own, numbers are written with them, save in Latin names ("M16"). A text without
    // tags is one that somebody typed: it keeps its digits, unless there are Arabic or Persian letters in it.
    void Read(std::string_view text, const Font& font, FontStyle style, bool tags);
    float width() const { return width_; }   // of the longest line, unbroken
    bool Break(float width);                 // false when a word had to be broken
    float HeightOf(float lineSpacing) const; // lineSpacing: 1 as the font has it
    void Place(const Rect& area, Alignment alignment, float size, float lineSpacing);

    // A caret stands before a character, here named by its byte, or at the end of the text.
    Vector2 CaretPlace(size_t at) const; // on the base of its line
    size_t CaretAt(const Vector2& point) const;

    const std::vector<Character>& characters() const { return characters_; }
    const std::vector<Line>& lines() const { return lines_; } // at least one

private:
    void ChooseDigits(char32_t zero, bool typed);
    void FindLineBreaks();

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
