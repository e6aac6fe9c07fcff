#include "content/pictures/Icons.h"

#include "content/pictures/Album.h"
#include "content/pictures/Hues.h"
#include "engine/base/Errors.h"

using namespace Engine;

namespace Olvex::Content::Pictures {

namespace {

constexpr float Square = 512;
constexpr float LineWidth = 44; // half of it is hidden behind the icon
// Up to this size, in units, the outline grows with the icon. On larger icons it stays as wide as here.
constexpr float LargestWithFullLine = 80;

// Too long to be a constexpr with clang.
const IconRow Rows[] = {
#include <IconRows.inc>
};

} // namespace

std::span<const IconRow> IconRows() { return Rows; }

const IconRow& IconRowOf(std::string_view name) {
    const IconRow* row = std::ranges::find(Rows, name, &IconRow::name);
    if (row == std::end(Rows)) throw ArgumentError("the kit has no icon " + std::string(name));
    return *row;
}

void PaintIcon(Painting& painting, const IconRow& icon, const Vector2& middle, float size, const Color& color) {
    const Painting::Scope scope(painting);
    painting.Move(middle - Vector2::One * (size / 2));
    painting.Scale(Vector2::One * (size / Square));
    const Path outline = Path::Parse(icon.outline);
    painting.Stroke(outline, Hue::Ink, LineWidth * Math::Min(LargestWithFullLine / size, 1));
    painting.Fill(outline,
                  Brush::Downwards(0, Square, {{0, Hue::Lighter(color, 0.35f)}, {1, Hue::Darker(color, 0.14f)}}));
}

void EnterIcons() {
    for (const IconRow& icon : Rows) {
        if (icon.isOfCard()) continue;
        const float side = icon.name.starts_with("Pack/") ? 128 : 64; // the store shows them large
        EnterPainted("Icons/" + std::string(icon.name), {side, side}, [&icon, side](Painting& painting) {
            PaintIcon(painting, icon, painting.area().center(), side * 0.96f, icon.color);
        });
    }
    EnterPainted("Icons/Transparent", {4, 4}, [](Painting&) {});
}

} // namespace Olvex::Content::Pictures
