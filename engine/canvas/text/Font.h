// A typeface from a TrueType or OpenType file.
#pragma once

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// The numbers are stored, so they must not change.
enum class FontStyle : uint8_t { Normal = 0, Bold = 1, Italic = 2, BoldItalic = 3 };

constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool IsBold(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Bold); }
constexpr bool IsItalic(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Italic); }

// How a language writes the characters that it shares with others.
struct Script {
    std::u32string_view shapes; // in pairs: the first character is drawn as the second
    char32_t zero = '0';        // the script's digit for 0; TextBlock decides which numbers use its digits

    auto operator<=>(const Script&) const = default;
};

// Measures come from the font file instead of rendered pixels: they are the same on every device, and scale with the
// font size. They are given for font size 1. A character may also be a syllable: see Syllables.h.
class Font : public Asset {
public:
    Font();
    ~Font() override;

    static constexpr std::string_view fileEndings[] = {".ttf", ".otf"};
    void Read(std::span<const uint8_t> file);
    // Returns the same font for the same arguments. If the file can't be read, that is logged and the font is empty.
    // "Many.ttc#2" is the third font of a collection. The text of `script.shapes` isn't copied: it must stay valid.
    static Ref<Font> FromFile(const std::string& path, const std::vector<std::string>& fallBacks = {},
                              const Script& script = {});
    static Ref<Font> Default(); // for texts that name no font

    Ref<Font> bold; // the bold cut; if there is none, bold text is drawn by thickening this font

    // The files of the fonts that have the characters which this one lacks, in order. Each is read when a character is
    // first looked for in it.
    void SetFallBacks(std::vector<std::string> paths);
    void SetLine(float ascent, float descent); // replaces the file's values, and removes the gap between lines

    char32_t zero() const { return script_.zero; }
    bool empty() const { return !face_; }      // the file couldn't be read: no glyphs, and texts without a size
    float ascent() const { return ascent_; }   // of a line, above its base
    float descent() const { return descent_; } // and below
    float lineHeight() const { return lineHeight_; }
    float Advance(char32_t character, FontStyle style = FontStyle::Normal) const; // to the next character
    bool Has(char32_t character) const;                                           // this font or one of its fall-backs

    // The width of the longest line of a text without tags.
    float WidthOf(std::string_view text, float size, FontStyle style = FontStyle::Normal) const;

    // A character's picture: how much of each pixel is covered, row by row from the top.
    struct Glyph {
        int left = 0; // from the character's start to the right, and from the base line up to the upper edge
        int top = 0;
        int width = 0;
        int height = 0;
        std::vector<uint8_t> coverage;
    };
    Glyph Draw(char32_t character, float size, FontStyle style) const;

private:
    struct Face;
    struct Page; // the advances of 256 successive characters

    void Open(const std::string& path);
    void Use(std::unique_ptr<Face> read);
    char32_t ShapeOf(char32_t character) const;
    Face* FaceWith(char32_t character) const; // none when no font has it
    Face& FaceFor(char32_t character) const;  // this one if no other has it, with its sign for missing characters

    std::unique_ptr<Face> face_;
    std::vector<std::string> fallBacks_;
    Script script_;
    float ascent_ = 0;
    float descent_ = 0;
    float lineHeight_ = 0;
    mutable std::vector<std::unique_ptr<Page>> pages_;
};

} // namespace Engine
