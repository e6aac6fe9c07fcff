// A typeface from a TrueType or OpenType file.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// The numbers are stored.
enum class FontStyle : uint8_t { Normal = 0, Bold = 1, Italic = 2, BoldItalic = 3 };

constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool IsBold(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Bold); }
constexpr bool IsItalic(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Italic); }

// Measures come from the file's design, without regard to pixels: they are the same on every device and grow evenly
// with the size. Those named here are for size 1.
class Font : public Asset {
public:
    Font();
    ~Font() override;

    static constexpr std::string_view fileEndings[] = {".ttf", ".otf"};
    void Read(std::span<const uint8_t> file);
    static Ref<Font> Default(); // where none is named

    Ref<Font> bold; // the bold cut; without one, bold text is this one's, thickened

    bool empty() const { return !face_; }      // not read: it has no glyphs, and texts no size
    float ascent() const { return ascent_; }   // of a line, above its base
    float descent() const { return descent_; } // and below
    float lineHeight() const { return lineHeight_; }
    float Advance(char32_t character, FontStyle style = FontStyle::Normal) const; // to the next character
    bool Has(char32_t character) const;

    // The longest line of a plain text.
    float WidthOf(std::string_view text, float size, FontStyle style = FontStyle::Normal) const;

    // A character's picture in pixels: how much of each is covered, row by row from the top.
    struct Glyph {
        int left = 0; // from where the character begins, and from the line's base up to the upper edge
        int top = 0;
        int width = 0;
        int height = 0;
        std::vector<uint8_t> coverage;
    };
    Glyph Draw(char32_t character, float size, FontStyle style) const;

private:
    struct Face;
    struct Page; // the advances of 256 characters that follow one another

    std::unique_ptr<Face> face_;
    float ascent_ = 0;
    float descent_ = 0;
    float lineHeight_ = 0;
    mutable std::vector<std::unique_ptr<Page>> pages_;
};

} // namespace Engine
