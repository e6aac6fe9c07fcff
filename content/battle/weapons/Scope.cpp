/*
 * Paints a sniper scope in code, without an image file. The first call to ScopePicture creates the
 * sprite, and later calls return the same one.
 */
#include "content/battle/weapons/Scope.h"

#include "content/pictures/Album.h"
#include "engine/storage/Assets.h"

namespace Olvex::Content {

using namespace Engine;

namespace {

constexpr float Side = 360;
constexpr float Radius = 172;
constexpr Color Black(0.02f, 0.025f, 0.03f);

void PaintScope(Painting& painting) {
    painting.Move(Vector2::One * (Side / 2));
    // The stops are fractions of the radius: clear up to 0.72 * 172, about 124 units, and full
    // black from 0.985, about 169.
    const Brush tube = Brush::Outwards(
        {}, Radius, {{0.72f, Black.withAlpha(0)}, {0.93f, Black.withAlpha(0.35f)}, {0.985f, Black}, {1, Black}});
    painting.Fill(Path::Rectangle({-Side / 2, -Side / 2, Side, Side}), tube);

    // The arm is drawn along the x axis and the painting turned by 90 degrees, so four passes
    // complete the cross.
    for (int arm = 0; arm < 4; ++arm) {
        painting.Stroke(Path().MoveTo({7, 0}).LineTo({Radius, 0}), Black, 0.8f);
        painting.Fill(Path::Parse("M92 0L100 -2.5L176 -2.5L176 2.5L100 2.5Z"), Black);
        for (const float mark : {22.0f, 44.0f, 66.0f}) {
            painting.Stroke(Path().MoveTo({mark, -3}).LineTo({mark, 3}), Black, 0.8f);
        }
        painting.Turn(90);
    }
    painting.Fill(Path::Circle({}, 1.6f), Color(1, 0.2f, 0.12f));
}

} // namespace

Ref<Sprite> ScopePicture() {
    static Ref<Sprite> picture;
    if (picture) return picture;
    picture = Assets::Create<Sprite>();
    picture->PaintLater({Side, Side}, Pictures::Density, [] { return Pictures::Painted({Side, Side}, PaintScope); });
    return picture;
}

} // namespace Olvex::Content
