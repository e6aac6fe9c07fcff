/*
 * Paints the plates and simple shapes that widgets show, and makes each only once for the same
 * values. A picture function passes a key and a paint job to Shared, which creates the sprite and
 * leaves the painting for later. Plates whose corners must keep their shape go through Sliced
 * first, which derives size and border from the cut. The jobs run after the call has ended, so
 * they hold their values by copy.
 */
#include "content/pictures/Plates.h"

#include "content/pictures/Album.h"
#include "content/pictures/Shapes.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content::Plates {

using namespace Pictures;
using Hue::Darker;
using Hue::Lighter;

namespace {

// Two pictures are the same if all these values are equal.
struct Key {
    // A view does not own its text, so this must point to text that outlives the map in Shared,
    // such as a literal.
    std::string_view kind;
    Color color;
    Color edge;
    float cut = 0;
    float width = 0;

    auto values() const { return std::tie(kind, color.r, color.g, color.b, edge.r, edge.g, edge.b, cut, width); }
    bool operator<(const Key& other) const { return values() < other.values(); }
};

template <class Job>
Picture Shared(const Key& key, const Vector2& size, const Job& job, float density = Density) {
    // Each type of job has its own map, so picture functions do not share entries. Size and
    // density are not in the key: they must be constant or follow from its values.
    static std::map<Key, Picture> made;
    Picture& picture = made[key];
    if (picture) return picture;
    picture = Assets::Create<Sprite>();
    picture->name = key.kind;
    picture->PaintLater(size, density, [=] { return Painted(size, job, density); });
    return picture;
}

// `job` paints a plate into the given rectangle. The area between the corners is stretched, and so are colour
// gradients.
template <class Job>
Picture Sliced(const Key& key, float height, const Job& job) {
    // A cut of 14 gives a corner of 16 and a plate 36 wide, or 48 with the overhang. The borders
    // take 22 on each side, which leaves 4 units between them to be stretched.
    const float corner = std::ceil(key.cut) + 2;
    const Rect plate(Overhang, Overhang, 2 * corner + 4, Math::Max(height, 2 * corner + 4));
    const Picture picture =
        Shared(key, Inset(plate, -Overhang).size(), [=](Painting& painting) { job(painting, plate); });
    const float border = (Overhang + corner) * Density;
    picture->border = {border, border, border, border};
    return picture;
}

Brush Down(const Rect& rect, std::vector<Brush::Stop> stops) {
    return Brush::Downwards(rect.y, rect.yMax(), std::move(stops));
}

void PaintShadow(Painting& painting, const Rect& plate, float cut) {
    painting.Fill(CutPlate({plate.x, plate.y + 5, plate.width, plate.height}, cut), Hue::Ink.withAlpha(0.35f));
}

// The order of the layers matters: the fill hides the part of the outline that lies inside, and
// the shorter face leaves `lip` units of the dark fill visible at the bottom.
void PaintButton(Painting& painting, const Rect& plate, const Color& color, float cut, float lip) {
    PaintShadow(painting, plate, cut);
    painting.Stroke(CutPlate(plate, cut), Hue::Ink, 4);
    painting.Fill(CutPlate(plate, cut), Darker(color, 0.45f));
    const Rect face(plate.x, plate.y, plate.width, plate.height - lip);
    // Two stops at 0.5 make a hard step between the light upper half and the plain lower half.
    painting.Fill(
        CutPlate(face, cut),
        Down(face,
             {{0, Lighter(color, 0.26f)}, {0.5f, Lighter(color, 0.1f)}, {0.5f, color}, {1, Darker(color, 0.06f)}}));
    Path shine;
    shine.MoveTo(face.min() + Vector2(1.2f, cut + 0.5f)).LineTo(face.min() + Vector2(cut + 0.5f, 1.2f));
    painting.Stroke(shine.LineTo({face.xMax() - 3, face.y + 1.2f}), Hue::White.withAlpha(0.5f), 2);
}

} // namespace

// ---- Sliced ----

Picture Button(const Color& color, float cut) {
    return Sliced({"Button", color, {}, cut}, 4 * cut + 12, [=](Painting& painting, const Rect& plate) {
        PaintButton(painting, plate, color, cut, Math::Min(Lip, cut / 2));
    });
}

Picture PressedButton(const Color& color, float cut) {
    // The sunk plate starts 4 units lower, so a cut of 14 ends 18 units below the top. The key
    // gets this sum so that the border covers the whole corner.
    return Sliced(
        {"Pressed button", color, {}, cut + Sinking}, 4 * cut + 12, [=](Painting& painting, const Rect& plate) {
            const Rect sunk(plate.x, plate.y + Sinking, plate.width, plate.height - Sinking);
            // The lower edge stays where it was, while the lip of 6 units shrinks to 2. At least 1
            // remains for small cuts.
            PaintButton(painting, sunk, Darker(color, 0.12f), cut, Math::Max(Math::Min(Lip, cut / 2) - Sinking, 1));
        });
}

Picture Panel(const Color& color, const Color& edge, float cut) {
    return Sliced({"Panel", color, edge, cut}, 64, [=](Painting& painting, const Rect& plate) {
        PaintShadow(painting, plate, cut);
        // Keeps the gradient nearly within the stretched part: with a cut of 16 it runs from 22 to
        // 54, and the borders end at 24 and 52. Down only reads the vertical values, so the others
        // are 0.
        const Rect middle(0, plate.y + cut, 0, plate.height - 2 * cut);
        painting.Fill(CutPlate(plate, cut),
                      Down(middle, {{0, color.withAlpha(0.96f)}, {1, Darker(color, 0.35f).withAlpha(0.96f)}}));
        painting.Stroke(CutPlate(plate, cut), Hue::Ink, 2);
        // The cut is smaller by 1 so that this line also runs about 2 units inside the outline at
        // the slanted corners. With the same cut the gap there would be 2.8.
        painting.Stroke(CutPlate(Inset(plate, 2), cut - 1), edge, 1.6f);
    });
}

Picture Card(const Color& color) {
    constexpr float cut = 12;
    return Sliced({"Card", color, {}, cut}, 120, [=](Painting& painting, const Rect& plate) {
        PaintShadow(painting, plate, cut);
        painting.Stroke(CutPlate(plate, cut), Hue::Ink, 4);
        painting.Fill(CutPlate(plate, cut), Down(plate, {{0, Darker(color, 0.55f)}, {0.8f, Lighter(color, 0.08f)}}));
    });
}

Picture Badge(const Color& color) {
    constexpr float cut = 7;
    return Sliced({"Badge", color, {}, cut}, 28, [=](Painting& painting, const Rect& plate) {
        painting.Stroke(CutPlate(plate, cut), Hue::Ink, 4);
        painting.Fill(CutPlate(plate, cut), Down(plate, {{0, Lighter(color, 0.15f)}, {1, Darker(color, 0.06f)}}));
    });
}

Picture BarFrame() {
    constexpr float cut = 4;
    return Sliced({.kind = "Bar frame", .cut = cut}, 0, [](Painting& painting, const Rect& plate) {
        // The slanted side of this larger plate passes right through the corner of the inner
        // rectangle, since 2 + 2 equals the cut of 4. So the ink covers all of the corner that the
        // hole leaves out.
        painting.Fill(CutPlate(Inset(plate, -2), cut), Hue::Ink);
        painting.Erase(CutPlate(plate, cut));
    });
}

Picture Flat(float cut) {
    return Sliced({.kind = "Flat", .cut = cut}, 0,
                  [=](Painting& painting, const Rect& plate) { painting.Fill(CutPlate(plate, cut), Hue::White); });
}

Picture Frame(float cut, float width) {
    return Sliced({.kind = "Frame", .cut = cut, .width = width}, 0, [=](Painting& painting, const Rect& plate) {
        painting.Stroke(CutPlate(plate, cut), Hue::White, width);
    });
}

Picture Foot(float cut) {
    return Sliced({.kind = "Foot", .cut = cut}, 0, [=](Painting& painting, const Rect& plate) {
        painting.Clip(Path::Rectangle(plate));
        // This plate begins `cut` units higher, so its slanted upper left corner falls outside the
        // clip and the lower right one remains.
        painting.Fill(CutPlate({plate.x, plate.y - cut, plate.width, plate.height + cut}, cut), Hue::White);
    });
}

// ---- Stretched ----

Picture Solid() {
    return Shared({"Solid"}, {4, 4},
                  [](Painting& painting) { painting.Fill(Path::Rectangle(painting.area()), Hue::White); });
}

Picture Strip(const Color& color) {
    return Shared({"Strip", color}, {4, 24}, [=](Painting& painting) {
        const Rect area = painting.area();
        painting.Fill(
            Path::Rectangle(area),
            Down(area,
                 {{0, Lighter(color, 0.4f)}, {0.5f, Lighter(color, 0.15f)}, {0.5f, color}, {1, Darker(color, 0.12f)}}));
    });
}

Picture Glow() {
    return Shared({"Glow"}, {64, 64}, [](Painting& painting) { PaintGlow(painting, {32, 32}, 32, Hue::White); });
}

Picture Rays() {
    return Shared(
        {"Rays"}, {384, 384}, [](Painting& painting) { PaintRays(painting, {192, 192}, 192, Hue::White); }, 1);
}

Picture Disc() {
    return Shared({"Disc"}, {96, 96},
                  [](Painting& painting) { painting.Fill(Path::Circle({48, 48}, 47.5f), Hue::White); });
}

Picture Ring() {
    return Shared({"Ring"}, {96, 96},
                  [](Painting& painting) { painting.Stroke(Path::Circle({48, 48}, 43), Hue::White, 9); });
}

Picture Pedestal() {
    return Shared({"Pedestal"}, {376, 112}, [](Painting& painting) {
        const auto round = [](float radius, float y) {
            // An inner radius of 1 turns the star with 7 rays into a polygon with 14 equal sides,
            // which is then flattened to a quarter of its height.
            Corners corners = Placed(StarCorners(7, 1), {}, radius);
            for (Vector2& corner : corners) corner = Vector2(188 + corner.x, y + corner.y * 0.25f);
            return Path::Polygon(corners);
        };
        // Seven layers, from 62 up to 50, form the side; the top is then painted over them at 48.
        for (float y = 62; y > 48; y -= 2) painting.Fill(round(188, y), Hue::Ink);
        painting.Fill(round(186, 48), Brush::Downwards(0, 96, {{0, Hue::Raised}, {1, Hue::Line}}));
        painting.Fill(round(172, 48), Brush::Downwards(0, 96, {{0, Hue::Panel}, {1, Hue::Raised}}));
        painting.Stroke(round(158, 48), Hue::Chosen.withAlpha(0.25f), 6);
        painting.Stroke(round(158, 48), Hue::Chosen, 2);
        // Moving and scaling affect what is painted afterwards, so they come last. They flatten
        // the round glow into a shadow on the top.
        painting.Move({188, 50});
        painting.Scale({1, 0.25f});
        PaintGlow(painting, {}, 150, Hue::Ink);
    });
}

} // namespace Olvex::Content::Plates
