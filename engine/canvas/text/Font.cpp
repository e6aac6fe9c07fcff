/*
 * Loads typefaces with FreeType, measures characters and draws them. A character first becomes the
 * script's shape in ShapeOf; FaceFor then picks the first face that has it, from this font or its
 * fall-backs, and Face::Write turns it into glyphs in font units, with HarfBuzz's help for
 * syllables. Advance keeps the resulting widths in pages_, while Draw renders the glyphs at a
 * pixel size and merges them into one picture. Whatever changes the face or the fall-backs has to
 * clear pages_, since the widths there depend on both.
 */
#include "engine/canvas/text/Font.h"

#include <ft2build.h>
#include <hb-ft.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include "engine/base/Log.h"
#include "engine/canvas/text/Syllables.h"
#include "engine/math/Math.h"
#include "engine/math/Round.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/text/NumberText.h"
#include "engine/text/Text.h"

namespace Engine {

namespace {

// The files of the package fonts-dejavu-core.
constexpr const char* DefaultFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans.ttf";
constexpr const char* DefaultBoldFile = "/usr/share/fonts/truetype/dejavu/DejaVuSans-Bold.ttf";

// A fraction of the font size: 2 pixels at size 48. Advance widens thickened characters by the
// same fraction.
constexpr float Thickening = 1.0f / 24; // of bold characters without a cut of their own
constexpr float Slant = 0.2f;
constexpr int SpacesToTab = 4;

// Starts FreeType at the first call and shares it among all faces. If starting throws, the static
// stays uninitialised and the next call tries again.
FT_Library library() {
    static FT_Library library = [] {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw InvalidOperation("FreeType can't start");
        return made;
    }();
    return library;
}

// Control characters, which have no glyph, and the ends of lines.
bool IsInvisible(char32_t code) {
    return code == '\n' || code == '\r' || code == 0xAD || (code >= 0x200B && code < 0x2010) ||
           (code >= 0x202A && code < 0x202F) || (code >= 0x2060 && code < 0x2070) || code == 0xFEFF;
}

// The glyphs that show a character or a syllable, in the units of the font file.
struct Writing {
    // The position is relative to the character's start on the base line.
    struct Piece {
        FT_UInt glyph;
        float x;
        float y;
    };
    std::vector<Piece> pieces;
    float advance = 0;
};

// Adds a rendered glyph to a picture, which grows to hold both.
void Lay(const FT_GlyphSlot slot, Font::Glyph& drawn) {
    const FT_Bitmap& bitmap = slot->bitmap;
    const auto width = static_cast<int>(bitmap.width), height = static_cast<int>(bitmap.rows);
    if (width == 0 || height == 0) return;
    // An empty picture takes over the glyph's corner; otherwise its 0, 0 would stretch the union
    // to the origin.
    if (drawn.coverage.empty()) {
        drawn.left = slot->bitmap_left;
        drawn.top = slot->bitmap_top;
    }
    Font::Glyph both;
    both.left = std::min(drawn.left, slot->bitmap_left);
    both.top = std::max(drawn.top, slot->bitmap_top);
    both.width = std::max(drawn.left + drawn.width, slot->bitmap_left + width) - both.left;
    // `top` counts upwards, so the lower edge is top - height. Tops 10 and 14 with heights 10 and
    // 3 give edges 14 and 0, a height of 14.
    both.height = both.top - std::min(drawn.top - drawn.height, slot->bitmap_top - height);
    both.coverage.resize(static_cast<size_t>(both.width) * static_cast<size_t>(both.height));
    const auto add = [&](int left, int top, int columns, int rows, const uint8_t* from, int pitch) {
        for (int row = 0; row < rows; ++row) {
            uint8_t* to = &both.coverage[static_cast<size_t>((both.top - top + row) * both.width + left - both.left)];
            // Where pieces overlap the stronger coverage wins; a sum could overflow the byte.
            for (int x = 0; x < columns; ++x) to[x] = std::max(to[x], from[row * pitch + x]);
        }
    };
    add(drawn.left, drawn.top, drawn.width, drawn.height, drawn.coverage.data(), drawn.width);
    add(slot->bitmap_left, slot->bitmap_top, width, height, bitmap.buffer, bitmap.pitch);
    drawn = std::move(both);
}

} // namespace

// Owns a FreeType face and what depends on it. FreeType reads `bytes` in place, so they must stay
// unchanged as long as the face lives.
struct Font::Face {
    std::vector<uint8_t> bytes; // the font's data if it isn't read from a file
    FT_Face face = nullptr;
    hb_font_t* joiner = nullptr; // made when a syllable is first written

    // The HarfBuzz font refers to the FreeType face without owning it, so it goes first. The bytes
    // are freed after this body, when the face is done with them.
    ~Face() {
        hb_font_destroy(joiner);
        FT_Done_Face(face);
    }

    float unit() const { return static_cast<float>(face->units_per_EM); }

    // A syllable counts as present only if all its visible letters are, because it is written with
    // a single face.
    bool Has(char32_t sign) const {
        if (!Syllables::IsOne(sign)) return FT_Get_Char_Index(face, sign) != 0;
        for (std::string_view text = Syllables::TextOf(sign); !text.empty();) {
            const char32_t letter = TakeCharacter(text);
            if (!IsInvisible(letter) && FT_Get_Char_Index(face, letter) == 0) return false;
        }
        return true;
    }

    // Metrics stay in font units because nothing is scaled here. A missing character gets glyph 0,
    // the font's sign for missing characters. Loading overwrites the face's glyph slot.
    Writing Write(char32_t sign, const Font& user) {
        if (Syllables::IsOne(sign)) return Join(Syllables::TextOf(sign), user);
        const FT_UInt glyph = FT_Get_Char_Index(face, sign);
        const FT_Error error = FT_Load_Glyph(face, glyph, FT_LOAD_NO_SCALE);
        return {{{glyph, 0, 0}}, error ? 0 : static_cast<float>(face->glyph->metrics.horiAdvance)};
    }

    // HarfBuzz applies the font's rules: which forms the letters take, and where they stand.
    Writing Join(std::string_view text, const Font& user) {
        if (!joiner) {
            hb_face_t* rules = hb_ft_face_create(face, nullptr);
            joiner = hb_font_create(rules); // keeps its own reference to the rules
            hb_face_destroy(rules);
        }
        hb_buffer_t* buffer = hb_buffer_create();
        hb_buffer_set_content_type(buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
        // The shapes come from the font that was asked, as this face may belong to one of its
        // fall-backs, which are opened without a script.
        for (unsigned at = 0; !text.empty(); ++at) hb_buffer_add(buffer, user.ShapeOf(TakeCharacter(text)), at);
        hb_buffer_guess_segment_properties(buffer);
        // It expects the order of reading, but texts arrive in that of drawing.
        if (hb_buffer_get_direction(buffer) == HB_DIRECTION_RTL) hb_buffer_reverse(buffer);
        hb_shape(joiner, buffer, nullptr, 0);
        unsigned count = 0;
        const hb_glyph_info_t* glyphs = hb_buffer_get_glyph_infos(buffer, &count);
        const hb_glyph_position_t* places = hb_buffer_get_glyph_positions(buffer, &count);
        Writing writing;
        for (unsigned i = 0; i < count; ++i) {
            // After shaping, `codepoint` holds a glyph index. If the first glyph advances by 600
            // and the second has an offset of -200, the second stands at 400.
            writing.pieces.push_back({glyphs[i].codepoint, writing.advance + static_cast<float>(places[i].x_offset),
                                      static_cast<float>(places[i].y_offset)});
            writing.advance += static_cast<float>(places[i].x_advance);
        }
        hb_buffer_destroy(buffer);
        return writing;
    }
};

struct Font::Page {
    // For font size 1; -1 marks a character that hasn't been measured yet.
    float advances[256];
};

Font::Font() = default;
Font::~Font() = default;

Ref<Font> Font::FromFile(const std::string& path, const std::vector<std::string>& fallBacks, const Script& script) {
    static std::map<std::tuple<std::string, std::vector<std::string>, Script>, Ref<Font>> known;
    Ref<Font>& font = known[{path, fallBacks, script}];
    if (font) return font;
    font = Assets::Create<Font>();
    font->script_ = script;
    font->name = path;
    // The font is already in the map here, so later calls with the same arguments get it back
    // without trying an unreadable file again.
    Log::Contain("font", font.get(), [&] { font->Open(path); });
    font->SetFallBacks(fallBacks);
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
    read->bytes.assign(file.begin(), file.end());
    FT_New_Memory_Face(library(), read->bytes.data(), static_cast<FT_Long>(read->bytes.size()), 0, &read->face);
    Use(std::move(read));
}

// FreeType reads only what it needs from the file: a font with Chinese letters has 20 MB.
void Font::Open(const std::string& path) {
    // Without a '#', rfind returns npos and min makes that the whole length, so face 0 is used.
    // "Many.ttc#2" splits at 8 into "Many.ttc" and 2, counted from 0. A number that can't be
    // parsed also means face 0.
    const size_t end = std::min(path.rfind('#'), path.size());
    const std::string file = path.substr(0, end);
    if (!Files::Exists(file)) throw FileNotFound(file);
    const auto number = end < path.size() ? NumberText::TryParse<int>(path.substr(end + 1)) : 0;
    auto read = std::make_unique<Face>();
    FT_New_Face(library(), file.c_str(), number.value_or(0), &read->face);
    Use(std::move(read));
}

// Takes over a face that was just opened. Read and Open ignore FreeType's error codes, because a
// failure leaves the face null and is caught here. The check comes before any change, so a font
// keeps its former face and measures when this throws.
void Font::Use(std::unique_ptr<Face> read) {
    if (!read->face || !FT_IS_SCALABLE(read->face)) throw FormatError("not a font that can be scaled");
    const float unit = read->unit();
    ascent_ = static_cast<float>(read->face->ascender) / unit;
    // FreeType counts the descender upwards, so it is usually negative: -512 of 2048 units becomes
    // 0.25.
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

// The first matching pair wins, and its result isn't looked up again. An odd character at the end
// of the list is ignored.
char32_t Font::ShapeOf(char32_t character) const {
    for (size_t i = 0; i + 1 < script_.shapes.size(); i += 2) {
        if (script_.shapes[i] == character) return script_.shapes[i + 1];
    }
    return character;
}

Font::Face* Font::FaceWith(char32_t character) const {
    if (face_ && face_->Has(character)) return face_.get();
    // Fall-backs are opened without fall-backs of their own, so the search goes one level deep and
    // can't run in circles.
    for (const std::string& path : fallBacks_) {
        if (Face* other = FromFile(path)->face_.get(); other && other->Has(character)) return other;
    }
    return nullptr;
}

// Needs a face_ as the last resort, which is why Advance and Draw return early without one.
Font::Face& Font::FaceFor(char32_t character) const {
    Face* found = FaceWith(character);
    return found ? *found : *face_;
}

bool Font::Has(char32_t character) const { return FaceWith(ShapeOf(character)); }

float Font::Advance(char32_t character, FontStyle style) const {
    // Bold widths don't enter pages_: they come from the bold cut, or from the cached normal width
    // plus the thickening. Slanting leaves the width unchanged.
    if (IsBold(style)) return bold ? bold->Advance(character) : Advance(character) + (face_ ? Thickening : 0);
    if (!face_) return 0;
    // Character 1046 is entry 22 of page 4. Pages are created when first needed, so unused ranges
    // cost one null pointer each.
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
    const char32_t shape = ShapeOf(character);
    Face& face = FaceFor(shape);
    // Divides by the unit of the face that was found, since fall-backs may differ: 1024 of 2048
    // units and 500 of 1000 are both 0.5.
    return advance = face.Write(shape, *this).advance / face.unit();
}

float Font::WidthOf(std::string_view text, float size, FontStyle style) const {
    float longest = 0;
    float width = 0;
    while (!text.empty()) {
        const char32_t character = Syllables::Take(text);
        width = character == '\n' ? 0 : width + Advance(character, style);
        // Comparing after each character also counts a last line that has no line end.
        longest = Math::Max(longest, width);
    }
    return longest * size;
}

Font::Glyph Font::Draw(char32_t character, float size, FontStyle style) const {
    // The bold cut is asked without the bold flag, so its glyphs aren't thickened on top.
    if (IsBold(style) && bold)
        return bold->Draw(character, size, IsItalic(style) ? FontStyle::Italic : FontStyle::Normal);
    Glyph drawn;
    if (!face_ || IsInvisible(character) || character == '\t') return drawn;
    const char32_t shape = ShapeOf(character);
    Face& face = FaceFor(shape);
    // FreeType counts in 64ths of a point, and at 72 dpi a point is a pixel.
    const auto pixels = static_cast<FT_F26Dot6>(size * 64);
    if (FT_Set_Char_Size(face.face, pixels, pixels, 72, 72)) return drawn;
    FT_GlyphSlot slot = face.face->glyph;
    // From font units to 64ths of a pixel: at size 20 with 2048 units it is 0.625, so an offset of
    // 1024 becomes 640, or 10 pixels.
    const float scale = size * 64 / face.unit();
    // Write uses the same glyph slot, so all pieces are collected before the loop loads the first
    // outline. A piece that fails is left out and the others are still drawn.
    for (const Writing::Piece& piece : face.Write(shape, *this).pieces) {
        if (FT_Load_Glyph(face.face, piece.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) continue;
        if (slot->format != FT_GLYPH_FORMAT_OUTLINE) continue;
        if (IsBold(style)) FT_Outline_Embolden(&slot->outline, static_cast<FT_Pos>(size * Thickening * 64));
        FT_Outline_Translate(&slot->outline, Round::HalfAway<FT_Pos>(piece.x * scale),
                             Round::HalfAway<FT_Pos>(piece.y * scale));
        // Comes after the shift, so that a raised accent leans along with its letter: a point 10
        // pixels above the base line moves 2 to the right.
        if (IsItalic(style)) {
            const FT_Matrix slant{0x10000, static_cast<FT_Fixed>(Slant * 0x10000), 0, 0x10000};
            FT_Outline_Transform(&slot->outline, &slant);
        }
        if (!FT_Render_Glyph(slot, FT_RENDER_MODE_NORMAL)) Lay(slot, drawn);
    }
    return drawn;
}

} // namespace Engine
