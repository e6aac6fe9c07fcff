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

// The numbers are stored.
enum class FontStyle : uint8_t { Normal = 0, Bold = 1, Italic = 2, BoldItalic = 3 };

constexpr FontStyle operator|(FontStyle a, FontStyle b) {
    return static_cast<FontStyle>(static_cast<int>(a) | static_cast<int>(b));
}
constexpr bool IsBold(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Bold); }
constexpr bool IsItalic(FontStyle style) { return static_cast<int>(style) & static_cast<int>(FontStyle::Italic); }

// How a language writes the characters that it shares with others.
struct Script {
    std::u32string_view shapes; // in pairs: the first character is drawn as the second
    char32_t zero = '0';        // numbers are drawn in the digits from it on; TextBlock says which

    auto operator<=>(const Script&) const = default;
};

// Measures come from the file's design, without regard to pixels: they are the same on every device and grow evenly
// with the size. Those named here are for size 1. A character may also be a syllable: see Syllables.h.
class Font : public Asset {
public:
    Font();
    ~Font() override;

    static constexpr std::string_view fileEndings[] = {".ttf", ".otf"};
    void Read(std::span<const uint8_t> file);
    // Shared by all who name the same; one that can't be read is logged, and empty. "Many.ttc#2" is the third font of a
    // collection. What the script points to must stay.
    static Ref<Font> FromFile(const std::string& path, const std::vector<std::string>& fallBacks = {},
                              const Script& script = {});
    static Ref<Font> Default(); // where none is named

    Ref<Font> bold; // the bold cut; without one, bold text is this one's, thickened

    // The files of the fonts that have the characters which this one lacks, in order. Each is read when a character is
    // first looked for in it.
    void SetFallBacks(std::vector<std::string> paths);
    void SetLine(float ascent, float descent); // instead of the file's; lines then follow one another without a gap

    char32_t zero() const { return script_.zero; }
    bool empty() const { return !face_; }      // not read: it has no glyphs, and texts no size
    float ascent() const { return ascent_; }   // of a line, above its base
    float descent() const { return descent_; } // and below
    float lineHeight() const { return lineHeight_; }
    float Advance(char32_t character, FontStyle style = FontStyle::Normal) const; // to the next character
    bool Has(char32_t character) const;                                           // itself, or one of its fall-backs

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

    void Open(const std::string& path);
    void Use(std::unique_ptr<Face> read);
    char32_t ShapeOf(char32_t character) const;
    Face* FaceWith(char32_t character) const; // none when no font has it
    Face& FaceFor(char32_t character) const;  // its own then, with its sign for what is missing

    std::unique_ptr<Face> face_;
    std::vector<std::string> fallBacks_;
    Script script_;
    float ascent_ = 0;
    float descent_ = 0;
    float lineHeight_ = 0;
    mutable std::vector<std::unique_ptr<Page>> pages_;
};

} // namespace Engine
