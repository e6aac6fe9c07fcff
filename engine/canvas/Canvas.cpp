/*
 * Fits canvases to the screen, draws their pictures again when needed and finds the graphic under
 * a point. Enabling a canvas puts it in a shared list and sets the world's stages for pointers and
 * layout. UpdateAll fits the canvases before the layout pass, which thus finds their new sizes. A
 * change in an element marks the outermost canvas around it, and the next call of picture() draws
 * that one again. Picking turns a point into a ray and follows it through the tree of rectangles.
 */
#include "engine/canvas/Canvas.h"

#include "engine/canvas/CanvasGroup.h"
#include "engine/canvas/CanvasPen.h"
#include "engine/canvas/Graphic.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/NewPictures.h"
#include "engine/canvas/controls/Pointers.h"
#include "engine/canvas/layout/LayoutPass.h"
#include "engine/canvas/text/GlyphAtlas.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"

namespace Engine {

namespace {

std::vector<Canvas*> canvases; // the enabled ones

// Tuples compare from left to right and false comes before true, so an overlay of order 0 still
// stands in front of a camera's canvas of order 5.
bool StandsBehind(const Canvas* a, const Canvas* b) {
    const auto place = [](const Canvas* canvas) {
        return std::tuple(canvas->mode == Canvas::Mode::Overlay, canvas->order, canvas->id());
    };
    return place(a) < place(b);
}

bool IsBelowAnother(const Canvas& canvas) {
    const Object* above = canvas.object().parent();
    return above && above->FindAbove<Canvas>();
}

// Where a ray meets the plane of a rectangle, in the rectangle's units; none if the two are parallel.
std::optional<Vector2> Meet(const Ray& ray, const CanvasRect& rect) {
    const Matrix4& toWorld = rect.place().toWorld();
    const Vector3 x = toWorld.column(0).xyz();
    const Vector3 y = toWorld.column(1).xyz();
    const Vector3 normal = Vector3::Cross(x, y);
    const float slope = Vector3::Dot(ray.direction, normal);
    if (slope == 0) return {};
    const Vector3 start = ray.origin - toWorld.column(3).xyz();
    const Vector3 met = start - ray.direction * (Vector3::Dot(start, normal) / slope);
    // Solves met = a * x + b * y. Cross(met, y) is a * normal, and the product with `across`
    // leaves a; b follows likewise. With x = (2, 0, 0), y = (0, 2, 0) and met = (6, 4, 0), the
    // point is (3, 2).
    const Vector3 across = normal / normal.squaredLength();
    return Vector2(Vector3::Dot(Vector3::Cross(met, y), across), Vector3::Dot(Vector3::Cross(x, met), across));
}

bool Covers(const CanvasRect& rect, const Ray& ray) {
    const std::optional<Vector2> point = Meet(ray, rect);
    return point && rect.rect().Contains(*point);
}

// Searches from front to back: the last child first, the rectangle's own graphics at the end.
Graphic* PickFrom(const CanvasRect& rect, const Ray& ray, bool catches) {
    const CanvasParts& parts = rect.parts();
    if (!rect.running() || parts.IsHidden()) return nullptr;
    // A running mask limits its whole subtree: outside its rectangle, neither children nor
    // graphics are found.
    if (CanvasParts::IfRunning(parts.mask) && !Covers(rect, ray)) return nullptr;
    if (const CanvasGroup* group = CanvasParts::IfRunning(parts.group)) {
        // A group that ignores its parents lifts their refusal, but its own setting still counts.
        // That's why the search goes on below even when `catches` is false.
        catches = (catches || group->ignoresParents) && group->catchesTouches;
    }
    const std::vector<Object*>& children = rect.object().children();
    for (size_t i = children.size(); i-- > 0;) {
        const CanvasRect* child = CanvasRect::Of(*children[i]);
        Graphic* found = child ? PickFrom(*child, ray, catches) : nullptr;
        if (found) return found;
    }
    for (size_t i = parts.graphics.size(); catches && i-- > 0;) {
        Graphic* graphic = parts.graphics[i];
        if (graphic->running() && graphic->catchesTouches && Covers(rect, ray)) return graphic;
    }
    return nullptr;
}

} // namespace

// Doesn't stop at the first canvas but climbs to the root, so an outer canvas replaces an inner
// one.
Canvas* Canvas::Of(const Component& component) {
    Canvas* outermost = nullptr;
    for (const Object* each = &component.object(); each; each = each->parent()) {
        const CanvasRect* rect = CanvasRect::Of(*each);
        if (Canvas* canvas = rect ? CanvasParts::IfRunning(rect->parts().canvas) : nullptr) outermost = canvas;
    }
    return outermost;
}

// The result is one static list that every call fills again, so don't call this while going
// through it.
const std::vector<Canvas*>& Canvas::all() {
    static std::vector<Canvas*> all;
    all.clear();
    std::copy_if(canvases.begin(), canvases.end(), std::back_inserter(all),
                 [](Canvas* each) { return !IsBelowAnother(*each); });
    std::sort(all.begin(), all.end(), StandsBehind);
    return all;
}

void Canvas::Enabled() {
    World::Current().SetStage(Stage::Pointers, &Pointers::Run);
    World::Current().SetStage(Stage::Layout, &Canvas::UpdateAll);
    // Changes made while the canvas was off weren't noted in it, since Of passes over canvases
    // that aren't running.
    drawn_->changed = true;
    canvases.push_back(this);
    Fit();
}

void Canvas::Disabled() { std::erase(canvases, this); }

void Canvas::NoteChangeIn(const CanvasRect& rect) {
    if (Canvas* canvas = Of(rect)) canvas->drawn_->changed = true;
}

void Canvas::UpdateAll() {
    for (Canvas* canvas : canvases) canvas->Fit();
    LayoutPass::Run();
}

const CanvasPicture& Canvas::picture() {
    Drawn& drawn = *drawn_;
    const float pixels = this->pixels();
    // A picture that lacks sprites is tried again only when NewPictures has a turn.
    const bool changed = drawn.changed || (drawn.lacksPictures && NewPictures::hasTurn());
    if (!changed && drawn.glyphs == GlyphAtlas::generation() && drawn.pixels == pixels) return drawn.picture;
    drawn.glyphs = GlyphAtlas::generation();
    drawn.pixels = pixels;
    // Cleared before drawing, so that a change noted while the pen is at work leads to another
    // drawing.
    drawn.changed = false;
    drawn.lacksPictures = CanvasPen(*this, drawn.picture, pixels).lacksPictures();
    ++drawn.picture.version;
    return drawn.picture;
}

Rect Canvas::screen() const {
    const Camera* through = mode == Mode::Camera ? camera.get() : nullptr;
    return through ? through->pixels() : Display::area();
}

// The smaller ratio wins, so the design fits in both directions; an unset side counts as infinite.
// A screen of 1920 x 1080 with a design of 960 x 720 gives min(2, 1.5) = 1.5, so the canvas is
// 1280 x 720 units.
float Canvas::pixels() const {
    if (mode == Mode::World || (designWidth <= 0 && designHeight <= 0)) return scale;
    const Vector2 size = screen().size();
    return Math::Min(designWidth > 0 ? size.x / designWidth : Math::Infinity,
                     designHeight > 0 ? size.y / designHeight : Math::Infinity);
}

// Canvases in the world and those below another one keep the size and place they were given.
void Canvas::Fit() {
    if (mode == Mode::World || IsBelowAnother(*this)) return;
    const Camera* through = mode == Mode::Camera ? camera.get() : nullptr;
    const Rect screen = this->screen();
    const float pixels = this->pixels();
    if (screen.width <= 0 || screen.height <= 0 || pixels <= 0) return; // too small to be seen
    CanvasRect& rect = this->rect();
    rect.setPivot({0.5f, 0.5f});
    rect.setSize(screen.size() / pixels);

    const Vector2 middle = screen.center();
    Vector3 position{middle.x, middle.y, 0};
    Quaternion rotation;
    float unit = pixels;
    if (through) {
        position = through->FromScreen({middle.x, middle.y, distance});
        rotation = through->place().rotation();
        // Measures how far apart two neighbouring pixels lie at this distance. If that is 0.01 and
        // a unit has 2 pixels, the scale becomes 0.02.
        unit *= Vector3::Distance(through->FromScreen({middle.x, middle.y + 1, distance}), position);
    }
    Place& place = this->place();
    if (place.position() == position && place.rotation() == rotation && place.localScale().x == unit) return;
    const bool changed = drawn_->changed;
    place.Set(position, rotation);
    place.setLocalScale({unit, unit, unit});
    drawn_->changed = changed; // moving the canvas doesn't change its picture, which is in its own units
}

// ---- Coordinates and touches ----

Ray Canvas::ScreenRay(const Vector2& point) const {
    const Camera* through = mode == Mode::Overlay ? nullptr : camera.get();
    // Only a canvas in the world falls back to the main camera. Without any camera, the ray starts
    // at the pixel itself and goes straight forward.
    if (!through && mode == Mode::World) through = Camera::Main();
    return through ? through->ScreenRay(point) : Ray({point.x, point.y, 0}, Vector3::Forward);
}

// A ray parallel to the rectangle gives an infinite point.
Vector2 Canvas::FromScreen(const Vector2& point, const CanvasRect& rect) const {
    return Meet(ScreenRay(point), rect).value_or(Vector2(Math::Infinity, Math::Infinity));
}

// Must choose the camera just as ScreenRay does, or the two conversions wouldn't match.
Vector2 Canvas::ToScreen(const Vector3& worldPoint) const {
    const Camera* through = mode == Mode::Overlay ? nullptr : camera.get();
    if (!through && mode == Mode::World) through = Camera::Main();
    const Vector3 point = through ? through->ToScreen(worldPoint) : worldPoint;
    return {point.x, point.y};
}

Graphic* Canvas::Pick(const Vector2& point) const { return PickFrom(rect(), ScreenRay(point), true); }

Graphic* Canvas::PickFromAll(const Vector2& point) {
    const std::vector<Canvas*>& canvases = all();
    // The list runs from back to front, so the search starts at its end.
    for (size_t i = canvases.size(); i-- > 0;) {
        if (Graphic* found = canvases[i]->Pick(point)) return found;
    }
    return nullptr;
}

} // namespace Engine
