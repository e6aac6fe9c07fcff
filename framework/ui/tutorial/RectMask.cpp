/*
 * Frames a rectangle of the screen with four dark images and can keep it on a canvas element.
 * Initialize creates the images once and hides them. Masking an element converts its position to
 * screen pixels and passes them to the other Mask, which lays out the pieces. FrameStep repeats
 * this when the screen size changes, and runs only while there is an element to follow.
 */
#include "framework/ui/tutorial/RectMask.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "framework/core/values/MathHelper.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Rect;

namespace {

constexpr const char* PieceNames[] = {"Top", "Bottom", "Left", "Right"}; // named as if y pointed downwards

void Cover(CanvasRect& piece, const Rect& pixels) {
    // Turns pixels into fractions of the screen: on a screen 800 wide, x from 200 to 600 becomes
    // 0.25 to 0.75.
    const Rect screen = Engine::Display::area();
    piece.Set({pixels.x / screen.width, pixels.y / screen.height},
              {pixels.xMax() / screen.width, pixels.yMax() / screen.height});
    // A piece without area is switched off, for instance the one beside a rectangle that touches
    // or passes the screen's edge.
    piece.object().setActive(pixels.width > 0 && pixels.height > 0);
}

} // namespace

void RectMask::Initialize() {
    // The first piece marks that all exist, so both Enabled and Mask may call this in either
    // order.
    if (pieces_[0]) return;
    for (size_t i = 0; i < pieces_.size(); ++i) {
        auto& image = object().MakeChild(PieceNames[i]).Add<Engine::Image>();
        image.setSprite(maskArea);
        pieces_[i] = &image.rect();
    }
    if (rectAreaPrefab) {
        hole_ = &rectAreaPrefab->Copy(object()).Need<CanvasRect>();
        hole_->setPivot({0.5f, 0.5f});
    }
    Unmask();
}

void RectMask::Mask(CanvasRect* element) {
    const Engine::Canvas* canvas = element ? Engine::Canvas::Of(*element) : nullptr;
    if (!canvas) {
        Engine::Log::Warning("Invalid element to mask", this);
        return Unmask();
    }
    Engine::Canvas::UpdateAll(); // the element's layout or the canvas's size may be out of date
    Rect hole = MathHelper::GetScreenRect(*element, *canvas);
    // Flips y to count from the other edge: at a height of 1080, a rectangle from 100 to 300 gets
    // y = 780 and keeps its height of 200.
    hole.y = Engine::Display::area().height - hole.yMax();
    Mask(hole);
    // Set after the call above, because a first call runs Initialize, whose Unmask clears
    // element_.
    element_ = element;
    screenSize_.Reset();
    setEnabled(true);
}

void RectMask::Mask(const Rect& screenRect) {
    Initialize();
    const Rect& hole = maskedRect_ = screenRect;
    const Rect screen = Engine::Display::area();
    for (const Engine::Ref<CanvasRect>& piece : pieces_) piece->Find<Engine::Image>()->setColor(maskColor);
    if (hole_) Cover(*hole_, hole);
    // The first two pieces span the full width, and the other two fill only the height of the
    // hole, so none overlap. With a screen of 800 x 600 and a hole at (200, 100) of 300 x 200,
    // they cover y 0 to 100, y 300 to 600, x 0 to 200 and x 500 to 800.
    Cover(*pieces_[0], {0, 0, screen.width, hole.y});
    Cover(*pieces_[1], {0, hole.yMax(), screen.width, screen.height - hole.yMax()});
    Cover(*pieces_[2], {0, hole.y, hole.x, hole.height});
    Cover(*pieces_[3], {hole.xMax(), hole.y, screen.width - hole.xMax(), hole.height});
}

void RectMask::Unmask() {
    element_ = nullptr;
    if (hole_) hole_->object().setActive(false);
    for (const Engine::Ref<CanvasRect>& piece : pieces_) {
        if (piece) piece->object().setActive(false);
    }
}

void RectMask::FrameStep() {
    // Stops the frame steps after Unmask; masking an element enables the component again.
    if (!element_) return setEnabled(false);
    if (screenSize_.IsChanged()) Mask(element_.get());
}

} // namespace Olvex::Framework
