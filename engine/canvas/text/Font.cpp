#include "engine/canvas/text/Font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/Log.h"
#include "engine/math/Math.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

// Where fonts-dejavu-core puts them.
constexpr const char* DefaultFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
constexpr const char* DefaultBoldFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";

constexpr float Thickening = 1.0f / 24; // of bold characters without a cut of their own
constexpr float Slant = 0.2f;
constexpr int SpacesToTab = 4;

FT_Library library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw InvalidOperation("FreeType can't start");
        return made;
    }();
    return library;
}

// Marks that steer how a text is shaped, and the end of a line.
bool IsInvisible(char32_t code) {
    return code == '\n' || code == '\r' || code == 0xAD || (code >= 0x200B && code < 0x2010) ||
           (code >= 0x202A && code < 0x202F) || (code >= 0x2060 && code < 0x2070) || code == 0xFEFF;
}

} // namespace

struct Font::Face {
    std::vector<uint8_t> file; // FreeType reads from it
    FT_Face face = nullptr;

    ~Face() { FT_Done_Face(face); }
};

struct Font::Page {
    float advances[256];
};

Font::Font() = default;
Font::~Font() = default;

Ref<Font> Font::FromFile(const std::string& path) {
    static std::map<std::string, Ref<Font>> known;
    Ref<Font>& font = known[path];
    if (font) return font;
    font = Assets::Create<Font>();
    font->name = path;
    Log::Contain("font", font.get(), [&] { font->Read(Files::ReadBytes(path)); });
    return font;
}

Ref<Font> Font::Default() {
    static Ref<Font> font;
    if (!font) {
        font = FromFile(DefaultFile);
        font->bold = FromFile(DefaultBoldFile);
    }
    return font;
}

void Font::Read(std::span<const uint8_t> file) {
    auto read = std::make_unique<Face>();
    read->file.assign(file.begin(), file.end());
    const FT_Error error =
        FT_New_Memory_Face(library(), read->file.data(), static_cast<FT_Long>(read->file.size()), 0, &read->face);
    if (error || !FT_IS_SCALABLE(read->face)) throw FormatError("not a font that can be scaled");
    const auto unit = static_cast<float>(read->face->units_per_EM);
    ascent_ = static_cast<float>(read->face->ascender) / unit;
    descent_ = static_cast<float>(-read->face->descender) / unit;
    lineHeight_ = static_cast<float>(read->face->height) / unit;
    pages_.clear();
    face_ = std::move(read);
}

void Font::SetFallBacks(std::vector<std::string> paths) {
    fallBacks_ = std::move(paths);
    pages_.clear();
}

void Font::SetLine(float ascent, float descent) {
    ascent_ = ascent;
    descent_ = descent;
    lineHeight_ = ascent + descent;
}

const Font::Face* Font::FaceWith(char32_t character) const {
    const auto has = [=](const Face* face) { return face && FT_Get_Char_Index(face->face, character) != 0; };
    if (has(face_.get())) return face_.get();
    for (const std::string& path : fallBacks_) {
        if (const Face* other = FromFile(path)->face_.get(); has(other)) return other;
    }
    return nullptr;
}

const Font::Face& Font::FaceFor(char32_t character) const {
    const Face* found = FaceWith(character);
    return found ? *found : *face_;
}

bool Font::Has(char32_t character) const { return FaceWith(character); }

float Font::Advance(char32_t character, FontStyle style) const {
    if (IsBold(style)) return bold ? bold->Advance(character) : Advance(character) + (face_ ? Thickening : 0);
    if (!face_ || character >= 0x110000) return 0;
    pages_.resize(std::max<size_t>(pages_.size(), character / 256 + 1));
    std::unique_ptr<Page>& page = pages_[character / 256];
    if (!page) {
        page = std::make_unique<Page>();
        std::fill(std::begin(page->advances), std::end(page->advances), -1.0f);
    }
    float& advance = page->advances[character % 256];
    if (advance >= 0) return advance;
    if (IsInvisible(character)) return advance = 0;
    if (character == '\t') return advance = SpacesToTab * Advance(' ');
    FT_Face face = FaceFor(character).face;
    const FT_Error error = FT_Load_Char(face, character, FT_LOAD_NO_SCALE);
    const FT_Pos units = error ? 0 : face->glyph->metrics.horiAdvance;
    return advance = static_cast<float>(units) / static_cast<float>(face->units_per_EM);
}

float Font::WidthOf(std::string_view text, float size, FontStyle style) const {
    float longest = 0;
    float width = 0;
    while (!text.empty()) {
        const char32_t character = TakeCharacter(text);
        width = character == '\n' ? 0 : width + Advance(character, style);
        longest = Math::Max(longest, width);
    }
    return longest * size;
}

Font::Glyph Font::Draw(char32_t character, float size, FontStyle style) const {
    if (IsBold(style) && bold)
        return bold->Draw(character, size, IsItalic(style) ? FontStyle::Italic : FontStyle::Normal);
    Glyph drawn;
    if (!face_ || IsInvisible(character) || character == '\t') return drawn;
    FT_Face face = FaceFor(character).face;
    const auto pixels = static_cast<FT_F26Dot6>(size * 64);
    if (FT_Set_Char_Size(face, pixels, pixels, 72, 72) ||
        FT_Load_Char(face, character, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) {
        return drawn;
    }
    FT_GlyphSlot slot = face->glyph;
    if (slot->format != FT_GLYPH_FORMAT_OUTLINE) return drawn;
    if (IsBold(style)) FT_Outline_Embolden(&slot->outline, static_cast<FT_Pos>(size * Thickening * 64));
    if (IsItalic(style)) {
        const FT_Matrix slant{0x10000, static_cast<FT_Fixed>(Slant * 0x10000), 0, 0x10000};
        FT_Outline_Transform(&slot->outline, &slant);
    }
    if (FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) return drawn;

    const FT_Bitmap& bitmap = slot->bitmap;
    drawn.left = slot->bitmap_left;
    drawn.top = slot->bitmap_top;
    drawn.width = static_cast<int>(bitmap.width);
    drawn.height = static_cast<int>(bitmap.rows);
    drawn.coverage.reserve(static_cast<size_t>(bitmap.width) * bitmap.rows);
    for (unsigned row = 0; row < bitmap.rows; ++row) {
        const uint8_t* from = bitmap.buffer + static_cast<ptrdiff_t>(row) * bitmap.pitch;
        drawn.coverage.insert(drawn.coverage.end(), from, from + bitmap.width);
    }
    return drawn;
}

} // namespace Engine
