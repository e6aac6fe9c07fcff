/*
 * Draws and places the pictures that answer a hit or a swipe. The painters are plain functions
 * that PaintedOnce turns into pictures, and fades or colour curves let these appear and vanish.
 * For hits, DamageDirectionHUD gets the arrow as a template and the two overlays as Fading
 * components; for swipes, DragIndicator gets four signs that are built in advance. The code here
 * just fills the fields of those two components and leaves it to them when something is shown.
 */
#include "content/Templates.h"
#include "content/hud/frame/Frame.h"
#include "content/models/Model.h"
#include "content/pictures/Album.h"
#include "content/pictures/Pictures.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/Fading.h"
#include "framework/ui/colors/ColorAnimations.h"
#include "framework/ui/motion/RectTransformAnimation.h"
#include "game/app/tools/DragIndicator.h"
#include "game/hud/health/DamageDirectionHUD.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Framework;
using namespace Olvex::Game;

namespace Olvex::Content::Huds {

namespace {

constexpr const char* ArrowPath = "Hud/Damage arrow";
constexpr Color Red = Paint(0xe01010);
constexpr Color Blood = Hue::Darker(Red, 0.35f);
constexpr Vector2 ArrowSize{180, 64};

// ---- Pictures ----

void PaintArrow(Painting& painting) {
    // The path is drawn for ArrowSize: its points run from 6 to 174 of 180 across and from 5 to 59
    // of 64 down. The margin leaves room for the outline.
    const Path arc = Path::Parse(
        "M6 50C30 34 52 28 74 26L90 5L106 26C128 28 150 34 174 50L164 59"
        "C120 40 60 40 16 59Z");
    // The stroke comes first, so that the fill covers its inner half and the outer half stays as
    // an outline.
    painting.Stroke(arc, Hue::Ink.withAlpha(0.7f), 4);
    painting.Fill(arc, Brush::Downwards(0, 60, {{0, Hue::Lighter(Red, 0.3f)}, {1, Red}}));
}

// Only the edges are red, since enemies are red, too, and would be hard to see.
void PaintRedEdges(Painting& painting) {
    const Rect area = painting.area();
    // With the 64 by 64 picture the radius is 44.8. Nothing is red up to 26 from the middle, the
    // midpoint of an edge, at 32, gets nearly half of the red, and the corners get all of it.
    painting.Fill(Path::Rectangle(area),
                  Brush::Outwards(area.center(), area.width * 0.7f, // reaches the corners; the edges are at 0.71 of it
                                  {{0.58f, Red.withAlpha(0)}, {0.72f, Red.withAlpha(0.5f)}, {1, Red}}));
}

void PaintBlood(Painting& painting) {
    constexpr int Drops = 320;
    const Rect area = painting.area();
    for (int i = 0; i < Drops; ++i) {
        const Vector2 way(Noise(3 * i), Noise(3 * i + 1));
        // Keeps the middle of the screen free, so fewer than Drops circles are painted. A way of
        // (0.9, 0.3) has the length 0.95, so `out` is 0.25; with a third noise value of 0.5 the
        // radius becomes 2 + 40 * 0.25 * 0.5 = 7. Drops therefore grow towards the corners.
        const float out = way.length() - 0.7f;
        if (out <= 0) continue;
        const Vector2 middle = area.center() + Vector2(way.x * area.width, way.y * area.height) / 2;
        const float radius = 2 + 40 * out * std::abs(Noise(3 * i + 2));
        painting.Fill(Path::Circle(middle, radius),
                      Brush::Outwards(middle, radius, {{0.4f, Blood.withAlpha(0.8f)}, {1, Blood.withAlpha(0)}}));
    }
}

// The painter is a template argument, so each painter has a static picture of its own. The size
// isn't part of that key: the first call decides it, and a later call with another size gets the
// same picture.
template <void (*paint)(Painting&)>
Picture PaintedOnce(const Vector2& size) {
    static Picture picture;
    if (picture) return picture;
    picture = Assets::Create<Sprite>();
    // The size is captured as a copy, because the painting may run after the caller's vector is
    // gone.
    picture->PaintLater(size, Pictures::Density, [size] { return Pictures::Painted(size, paint); });
    return picture;
}

// ---- Hits ----

Fading& AddFade(Object& object, Image& image, float seconds) {
    auto& fading = object.Add<Fading>();
    fading.uiElement = &image;
    fading.startValue = 0;
    // Both ways get the same time. A caller that needs them to differ changes the returned Fading.
    fading.fadeInTime = fading.fadeOutTime = seconds;
    return fading;
}

void BuildArrow(Object& root) {
    root.Add<CanvasRect>();
    // The arrow is 170 away from the root's middle, so a turn of the root carries it around that
    // middle.
    const Spot above{Middle(ArrowSize.x), Middle(ArrowSize.y, -170)};
    AddFade(root, AddPicture(root, above, PaintedOnce<PaintArrow>(ArrowSize)), 1.2f);
    root.Add<UI::DamageDirection>();
}

Fading& AddOverlay(Object& parent, const char* name, const Picture& picture, float seconds) {
    Image& image = AddPlate(parent, {}, picture);
    image.object().name = name;
    return AddFade(image.object(), image, seconds);
}

// ---- Swipes ----

// An arrow that moves a little away from the middle of the screen, and fades.
Object& AddSwipeSign(Object& parent, const std::string& name, const Vector2& way) {
    using enum RectTransformAnimation::RectTransformAnimationComponent;
    constexpr float Seconds = 0.45f, From = 90, To = 190, Size = 72;
    Object& sign = AddBox(parent, name, {Middle(Size), Middle(Size)});
    // The sign's name is also the name of its icon, so it can't be changed alone.
    Image& arrow = AddPicture(sign, {}, Pictures::Icon("Arrow/" + name));

    auto& flight = arrow.object().Add<RectTransformAnimation>();
    // One part of `way` must be 0 and the other 1 or -1. The sum is then the sign of the movement:
    // Left, with {-1, 0}, moves OffsetX from -90 to -190.
    flight.component = way.x != 0 ? OffsetX : OffsetY;
    flight.curve = Curve::Linear(0, From * (way.x + way.y), Seconds, To * (way.x + way.y));
    auto& fade = arrow.object().Add<ColorAnimation>();
    fade.curve = Curve::Linear(0, 0.9f, Seconds, 0);
    flight.realtime = fade.realtime = true;
    ShowsFor(sign, Seconds);
    return sign;
}

} // namespace

// Has to run before AddDamageFlashes, which looks the template up by this path.
void RegisterFlashes() { RegisterTemplate(ArrowPath, &BuildArrow); }

void AddDamageFlashes(const HudLayers& layers) {
    Object& box = AddBox(layers.screen, "Damage");
    auto& hud = box.Add<DamageDirectionHUD>();
    hud.directionPrefab = &Templates::at(ArrowPath);
    hud.redScreen = &AddOverlay(box, "Red", PaintedOnce<PaintRedEdges>({64, 64}), 1.2f);
    hud.blood = &AddOverlay(box, "Blood", PaintedOnce<PaintBlood>({384, 216}), 1.5f);
    // The blood still takes 1.5 seconds to come, but goes almost at once.
    hud.blood->fadeOutTime = 0.1f;
    // The camera's shake doesn't depend on the direction of the shot. It is short, so that the player can still aim.
    hud.shake = CameraShakeParams{.duration = 0.22f, .frequency = 0.11f, .roll = 0.4f, .byDistance = false};
    hud.shake->intensity = Curve::Linear(0, 0.2f, 1, 0);
}

void AddSwipeFlashes(const HudLayers& layers) {
    Object& box = AddBox(layers.screen, "Swipes");
    auto& indicator = box.Add<DragIndicator>();
    indicator.upSign = &AddSwipeSign(box, "Up", {0, 1});
    indicator.downSign = &AddSwipeSign(box, "Down", {0, -1});
    indicator.leftSign = &AddSwipeSign(box, "Left", {-1, 0});
    indicator.rightSign = &AddSwipeSign(box, "Right", {1, 0});
}

} // namespace Olvex::Content::Huds
