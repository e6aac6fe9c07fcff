/*
 * Fits the main camera's picture into this object's rectangle on each late step. The enabled
 * viewfinders form a shared list, and only its last entry acts, so when that one is disabled the
 * one enabled before it takes over.
 */
#include "content/scenes/Viewfinder.h"

#include "engine/canvas/Canvas.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace Olvex::Content {

void Viewfinder::Enabled() { enabled_.emplace_back(this); }
void Viewfinder::Disabled() { std::erase(enabled_, Ref(this)); }

void Viewfinder::LateStep() {
    Camera* camera = Camera::Main();
    if (!camera || enabled_.back() != this) return;
    const Canvas& canvas = *Canvas::Of(*this);
    const Rect rect = this->rect().rect();
    const Vector2 low = canvas.ToScreen(place().PointToWorld({rect.x, rect.y, 0}));
    const Vector2 high = canvas.ToScreen(place().PointToWorld({rect.xMax(), rect.yMax(), 0}));
    const Vector2 whole = high - low, screen = Display::area().size();
    // With a shape of 16:9, a rectangle of 900 by 700 pixels gives a height of 506.25. A shape of
    // 0 keeps the full height.
    const Vector2 size(whole.x, shape > 0 ? std::min(whole.y, whole.x / shape) : whole.y);
    if (size.x <= 0 || size.y <= 0) return; // the page isn't laid out yet

    // Centres the reduced area in the rectangle; the focus is then given as fractions of the
    // screen.
    const Vector2 corner = (low + high - size) / 2;
    camera->focus = {corner.x / screen.x, corner.y / screen.y, size.x / screen.x, size.y / screen.y};
}

} // namespace Olvex::Content
