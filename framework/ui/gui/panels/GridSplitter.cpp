/*
 * Lets the user drag a bar in a grid to resize the tracks on both sides of it. A left press
 * registers the splitter with its frame, and while it is held, drags become new track lengths.
 * Each drag starts from the lengths of the last layout, moves the change from one neighbour to the
 * other and writes the result to the definitions.
 */
#include "framework/ui/gui/panels/GridSplitter.h"

#include <numeric>

#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Frame.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

void GridSplitter::setParent(IControl* parent) {
    // No parent is accepted, so the splitter can be detached. The check comes before the base
    // call, so a refused parent leaves the present one in place.
    if (parent && !dynamic_cast<GridPanel*>(parent)) throw InvalidOperation("you must add GridSplitter to a Grid");
    Box::setParent(parent);
}

void GridSplitter::OnRenderAreaChanged() {
    Box::OnRenderAreaChanged();
    // Extends the area only across the bar: with an overFlow of 3, a vertical bar 4 wide can be
    // grabbed over a width of 10.
    const Vector2 more = orientation == Orientation::Vertical ? Vector2(overFlow, 0) : Vector2(0, overFlow);
    hitArea_ = Rect::FromCorners(renderArea().min() - more, renderArea().max() + more);
}

// ---- Dragging ----

void GridSplitter::HandleEvent(DeveloperEvent& event) {
    using Kind = DeveloperEvent::Kind;
    if (event.used || !isEnabled()) return;
    // While pressed, drags and releases are taken wherever the mouse is, since it easily leaves
    // the narrow bar.
    if (isPressed_ && event.kind == Kind::MouseDrag) {
        MouseMoveEventArgs args = MoveArgs(event);
        MouseDragEvent(args);
        event.used = args.handled;
    } else if (isPressed_ && event.kind == Kind::MouseUp) {
        MouseClickEventArgs args = ClickArgs(event);
        MouseUpEvent(args);
        event.used = args.handled;
    } else if (isPressed_ && event.kind == Kind::MouseDown && !Contains(event.position)) {
        // A press outside ends the hold, for instance if the release never arrived. The event
        // isn't marked as used here.
        Release();
    } else if (!isPressed_ && wantsMouseEvents && event.kind == Kind::MouseDown && event.button == 0 &&
               DeveloperScreen::IsOver(hitArea_)) {
        MouseClickEventArgs args = ClickArgs(event);
        MouseDownEvent(args);
        event.used = args.handled;
    } else {
        BaseHandleEvent(event);
    }
}

void GridSplitter::Release() {
    if (Frame* frame = ownerFrame()) frame->UnregisterPrecedenceEvent(*this);
    isPressed_ = false;
}

void GridSplitter::MouseDownEvent(MouseClickEventArgs& args) {
    if (args.button == MouseButton::Left) {
        Frame* frame = ownerFrame();
        // Without a frame, or if the frame refuses, the press is still handled but starts no drag.
        isPressed_ = frame && frame->RegisterPrecedenceEvent(*this);
        args.handled = true;
    }
    Box::MouseDownEvent(args);
}

void GridSplitter::MouseUpEvent(MouseClickEventArgs& args) {
    if (args.button == MouseButton::Left) {
        Release();
        args.handled = true;
    }
    Box::MouseUpEvent(args);
}

void GridSplitter::MouseDragEvent(MouseMoveEventArgs& args) {
    auto* grid = dynamic_cast<GridPanel*>(parent());
    // Outside the grid a drag changes nothing, but the hold remains, so resizing goes on once the
    // mouse is back.
    if (isPressed_ && grid && grid->renderArea().Contains(args.mousePosition)) {
        if (orientation == Orientation::Vertical) BalanceGrid(grid->columnDefinitions(), args.delta.x);
        if (orientation == Orientation::Horizontal) BalanceGrid(grid->rowDefinitions(), args.delta.y);
        args.handled = true;
    }
    Box::MouseDragEvent(args);
}

// ---- Resizing ----

namespace {

using Sizes = std::vector<float>;

// Moves `span` cells, starting at `index`, between their neighbours. If one neighbour can't change further, the other
// keeps the rest.
void Redistribute(Sizes& sizes, const DefinitionCollection& definitions, int index, int span, float delta) {
    const int count = static_cast<int>(sizes.size());
    // Applies the limits and returns the change really made: a size of 50 with a minimum of 30 and
    // a change of -40 becomes 30 and returns -20.
    const auto resize = [&](int at, float change) {
        float& size = sizes[static_cast<size_t>(at)];
        const GridDefinition& definition = definitions[static_cast<size_t>(at)];
        const float before = size;
        size = Math::Min(Math::Max(size + change, definition.minLength()), definition.maxLength());
        return size - before;
    };
    const bool hasBefore = index > 0 && index < count;
    // From here on delta is only what the track before accepted, so the one after isn't asked for
    // more.
    if (hasBefore) delta = resize(index - 1, delta);
    // The first track behind the splitter's cells; a span below 1 counts as 1.
    const int after = index + std::max(span, 1);
    if (after >= count) return;
    // The two changes cancel out if the track after takes everything. If delta is 20 but that
    // track can only shrink by 5, 20 - 5 = 15 is refused and taken back from the track before.
    // Differences up to 0.9 are left as they are.
    const float refused = delta + resize(after, -delta);
    if (hasBefore && std::abs(refused) > 0.9f) sizes[static_cast<size_t>(index - 1)] -= refused;
}

} // namespace

void GridSplitter::BalanceGrid(DefinitionCollection& definitions, float delta) const {
    Sizes sizes;
    // renderLength includes the scale factor, while lengths in pixels are stored without it.
    for (size_t i = 0; i < definitions.count(); ++i) sizes.push_back(definitions[i].renderLength / scaleFactor());
    if (std::accumulate(sizes.begin(), sizes.end(), 0.0f) <= 0) return; // all sizes are 0

    const bool isColumn = orientation == Orientation::Vertical;
    Redistribute(sizes, definitions, isColumn ? column() : row(), isColumn ? columnSpan() : rowSpan(), delta);
    float shared = 0;
    for (size_t i = 0; i < sizes.size(); ++i) {
        if (!definitions[i].length().isAbsolute()) shared += sizes[i];
    }
    // Works on the copied sizes, because each changed length notifies the panel, and a new layout
    // would overwrite renderLength.
    for (size_t i = 0; i < sizes.size(); ++i) {
        GridDefinition& definition = definitions[i];
        if (definition.length().isAbsolute()) {
            // A plain number becomes a length in pixels, so fixed tracks stay fixed.
            definition.setLength(sizes[i]);
        } else if (shared > 0) {
            // Auto tracks become star tracks here too. The weights add up to 1000, so sizes of 100
            // and 300 become 250 and 750 and keep their proportion when the panel's size changes.
            definition.setLength({sizes[i] / shared * 1000, GridUnitType::Star});
        }
    }
}

} // namespace Olvex::Framework::GUI
