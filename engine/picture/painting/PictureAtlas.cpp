#include "engine/picture/painting/PictureAtlas.h"

#include "engine/storage/Assets.h"

namespace Engine::PictureAtlas {

namespace {

constexpr int PageSize = 1024;

// Pictures are aligned to this many pixels and have a rim of this width. So mipmaps down to a quarter of the size mix
// in no pixels of a neighbour.
constexpr int Grid = 4;
constexpr int BlocksAcross = PageSize / Grid;

// A row of pictures of about the same height, side by side on a page.
struct Shelf {
    Ref<Texture> page;
    int y = 0;
    int height = 0;
    int used = 0; // pixels of its width
};

struct Page {
    Ref<Texture> texture;
    int used = 0; // pixels of its height
    // For each block of Grid by Grid pixels, row by row: whether any of them is visible.
    std::vector<uint8_t> visible = std::vector<uint8_t>(BlocksAcross * BlocksAcross);
};

std::vector<Shelf> shelves;
std::vector<Page> pages;

Ref<Texture> MakeTexture(int width, int height) {
    const Ref<Texture> texture = Assets::Create<Texture>(width, height);
    texture->name = "Painted pictures";
    texture->repeats = false;
    return texture;
}

Shelf& ShelfFor(int width, int height) {
    for (Shelf& shelf : shelves) {
        if (height <= shelf.height && height * 4 >= shelf.height * 3 && shelf.used + width <= PageSize) return shelf;
    }
    auto page = std::ranges::find_if(pages, [&](const Page& each) { return each.used + height <= PageSize; });
    if (page == pages.end()) {
        MakeRoom();
        page = std::prev(pages.end());
    }
    return shelves.emplace_back(Shelf{page->texture, std::exchange(page->used, page->used + height), height});
}

// Adds a rim that repeats the pixels at the picture's edge.
Bitmap WithRim(const Bitmap& picture) {
    const auto widened = [](int length) { return (length + 3 * Grid - 1) / Grid * Grid; };
    Bitmap whole(widened(picture.width), widened(picture.height));
    for (int y = 0; y < whole.height; ++y) {
        const int row = std::clamp(y - Grid, 0, picture.height - 1);
        for (int x = 0; x < whole.width; ++x)
            whole.at(x, y) = picture.at(std::clamp(x - Grid, 0, picture.width - 1), row);
    }
    return whole;
}

Page* PageOf(const Texture& texture) {
    const auto page = std::ranges::find(pages, &texture, [](const Page& each) { return each.texture.get(); });
    return page == pages.end() ? nullptr : &*page;
}

void NoteVisible(Page& page, int left, int bottom, const Bitmap& picture) {
    for (int y = 0; y < picture.height; ++y) {
        uint8_t* row = &page.visible[static_cast<size_t>((bottom + y) / Grid * BlocksAcross)];
        for (int x = 0; x < picture.width; ++x) row[(left + x) / Grid] |= picture.at(x, y).a > 0;
    }
}

} // namespace

bool hasRoom() {
    return std::ranges::any_of(pages, [](const Page& each) { return each.used <= PageSize / 2; });
}

void MakeRoom() { pages.push_back({MakeTexture(PageSize, PageSize)}); }

Entry Add(Bitmap picture) {
    picture.SpreadColors();
    const Bitmap whole = WithRim(picture);
    Shelf own;
    const bool shares = whole.width <= PageSize && whole.height <= PageSize;
    if (!shares) own.page = MakeTexture(whole.width, whole.height);
    Shelf& shelf = shares ? ShelfFor(whole.width, whole.height) : own;
    const int x = std::exchange(shelf.used, shelf.used + whole.width);
    shelf.page->SetPixels(x, shelf.y, whole.width, whole.pixels);
    if (Page* page = PageOf(*shelf.page)) NoteVisible(*page, x, shelf.y, whole);
    return {shelf.page, Rect(static_cast<float>(x + Grid), static_cast<float>(shelf.y + Grid),
                             static_cast<float>(picture.width), static_cast<float>(picture.height))};
}

std::optional<Rect> VisiblePart(const Texture& texture, const Rect& area) {
    const Page* page = PageOf(texture);
    if (!page || area.width <= 0 || area.height <= 0) return area;
    const auto block = [](float at, auto round) {
        return std::clamp(static_cast<int>(round(at * BlocksAcross)), 0, BlocksAcross);
    };
    const int begin = block(area.x, floorf);
    const int end = block(area.xMax(), ceilf);
    int left = end, right = begin, low = BlocksAcross, high = 0;
    for (int y = block(area.y, floorf); y < block(area.yMax(), ceilf); ++y) {
        const uint8_t* row = &page->visible[static_cast<size_t>(y * BlocksAcross)];
        const int first = static_cast<int>(std::find(row + begin, row + end, 1) - row);
        if (first == end) continue;
        int last = end - 1;
        while (!row[last]) --last;
        left = std::min(left, first);
        right = std::max(right, last + 1);
        low = std::min(low, y);
        high = y + 1;
    }
    if (left >= right) return {};
    // One block more on each side, since smoothing blurs the edges.
    const auto corner = [](int x, int y) {
        return Vector2(static_cast<float>(x), static_cast<float>(y)) / BlocksAcross;
    };
    return Rect::FromCorners(Vector2::Max(area.min(), corner(left - 1, low - 1)),
                             Vector2::Min(area.max(), corner(right + 1, high + 1)));
}

} // namespace Engine::PictureAtlas
