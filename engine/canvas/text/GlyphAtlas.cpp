/*
 * Keeps drawn glyphs on shared texture pages and finds them by font, size, style and character.
 * Find draws a glyph that is new, gets a place from TakeRoom, which fills pages row by row, and
 * copies the coverage there. When MaxPages are full, AddPage forgets all entries and raises the
 * generation, so whoever stores entries has to compare generation() and look them up again.
 */
#include "engine/canvas/text/GlyphAtlas.h"

#include "engine/math/Round.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"

namespace Engine {

namespace {

constexpr int PageSize = 512;
constexpr size_t MaxPages = 8; // of a generation
constexpr int MaxPixels = 128; // of the font size; larger text is stretched
constexpr int Gap = 1;         // between glyphs, so that filtering doesn't mix them

struct Atlas {
    std::unordered_map<uint64_t, GlyphAtlas::Entry> entries;
    std::vector<Ref<Texture>> pages;
    std::vector<Ref<Texture>> oldPages; // of the last generation; this frame may still draw from them
    uint64_t oldSince = 0;
    int x = 0; // x, y: where the last page is still free. Rows fill it from the bottom up
    int y = 0;
    int rowHeight = 0;
    uint32_t generation = 1;
};

Atlas& atlas() {
    static auto* atlas = new Atlas;
    return *atlas;
}

void AddPage() {
    Atlas& all = atlas();
    if (all.pages.size() == MaxPages) {
        // If the atlas fills up twice in one frame, the pages of both generations are kept. Older
        // ones are unloaded when it fills up in a later frame.
        if (std::exchange(all.oldSince, Time::frame()) != Time::frame()) {
            for (const Ref<Texture>& page : std::exchange(all.oldPages, {})) Assets::Unload(page);
        }
        all.oldPages.insert(all.oldPages.end(), all.pages.begin(), all.pages.end());
        all.pages.clear();
        all.entries.clear();
        ++all.generation;
    }
    all.pages.push_back(Assets::Create<Texture>(PageSize, PageSize, PixelFormat::Rgba8888, false));
    all.pages.back()->repeats = false;
    all.pages.back()->SetPixels(std::vector<ByteColor>(PageSize * PageSize, ByteColor(255, 255, 255, 0)));
    all.x = all.y = all.rowHeight = 0;
}

// Reserves room for a glyph on the last page, and returns its corner.
Vector2 TakeRoom(int width, int height) {
    Atlas& all = atlas();
    // At x 420 a glyph 100 wide would end at 521 with its gap, so it starts a new row above the
    // tallest glyph of this one.
    if (all.x + width + Gap > PageSize) {
        all.x = 0;
        all.y += all.rowHeight;
        all.rowHeight = 0;
    }
    if (all.pages.empty() || all.y + height + Gap > PageSize) AddPage();
    const Vector2 room{static_cast<float>(all.x), static_cast<float>(all.y)};
    all.x += width + Gap;
    all.rowHeight = std::max(all.rowHeight, height + Gap);
    return room;
}

} // namespace

uint32_t GlyphAtlas::generation() { return atlas().generation; }

const GlyphAtlas::Entry& GlyphAtlas::Find(const Font& font, char32_t character, FontStyle style, float pixels) {
    const int size = std::clamp(Round::HalfAway(pixels), 1, MaxPixels);
    // The character has the lowest 21 bits, enough for Unicode, the style the next 2, and the
    // size, at most 128, the 8 from bit 23. A larger character code would run into the style.
    const uint64_t key = static_cast<uint64_t>(font.id()) << 32 | static_cast<uint64_t>(size) << 23 |
                         static_cast<uint64_t>(style) << 21 | character;
    const auto known = atlas().entries.find(key);
    if (known != atlas().entries.end()) return known->second;

    Entry entry;
    const Font::Glyph glyph = font.Draw(character, static_cast<float>(size), style);
    // A blank glyph is stored without a page, so it isn't drawn again at the next call.
    if (!glyph.coverage.empty() && glyph.width < PageSize && glyph.height < PageSize) {
        const Vector2 room = TakeRoom(glyph.width, glyph.height);
        // Read after TakeRoom, which may have added a page or begun a new generation.
        entry.page = atlas().pages.back();
        const int left = static_cast<int>(room.x);
        const int bottom = static_cast<int>(room.y);
        for (int row = 0; row < glyph.height; ++row) {
            for (int x = 0; x < glyph.width; ++x) {
                const float alpha = glyph.coverage[static_cast<size_t>(row * glyph.width + x)] / 255.0f;
                // Coverage starts with the top row and the page with the bottom one, so rows are
                // flipped.
                entry.page->setPixel(left + x, bottom + glyph.height - 1 - row, Color::White.withAlpha(alpha));
            }
        }
        const Vector2 extent(static_cast<float>(glyph.width), static_cast<float>(glyph.height));
        entry.uv = Rect(room / PageSize, extent / PageSize);
        // The lower left corner: top 14 and height 18 give -4, which is -0.125 at size 32.
        const Vector2 corner(static_cast<float>(glyph.left), static_cast<float>(glyph.top - glyph.height));
        entry.place = Rect(corner / static_cast<float>(size), extent / static_cast<float>(size));
    }
    // Growth of the map leaves this reference valid, but clearing it in AddPage doesn't.
    return atlas().entries.emplace(key, entry).first->second;
}

} // namespace Engine
