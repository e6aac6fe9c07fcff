/*
 * Keeps a panel's children arranged, drawn and supplied with input. A change only sets a flag;
 * UpdateLayoutRecursive later lets the derived class place the children, goes on to the panels
 * among them and then measures what they cover. Points from events, commands and hit tests are
 * converted to the children's coordinates on the way down, once per panel that has a view. The tab
 * searches share one walk over the focusable controls.
 */
#include "framework/ui/gui/panels/Panel.h"

#include "engine/developer/DeveloperScreen.h"
#include "framework/ui/gui/Control.h"
#include "framework/ui/gui/Frame.h"

using namespace Engine;

namespace Olvex::Framework::GUI {

// Changes reported by the collection arrive in OnLayoutChanged. It is virtual, so a derived class
// such as StackPanel can drop its cached lengths first.
Panel::Panel() { controls_.layoutChange.Add(this, &Panel::OnLayoutChanged); }

// ---- Layout ----

void Panel::setPadding(const Thickness& padding) {
    padding_ = padding;
    Invalidate();
}

void Panel::OnRenderAreaChanged() {
    Invalidate();
    BaseControl::OnRenderAreaChanged();
}

void Panel::OnLayoutChanged() {
    Invalidate();
    BaseControl::OnLayoutChanged();
}

// Goes from the top down, since a child panel can only arrange its own children once UpdateLayout
// has given it an area. The desired size comes last because it is measured from the final areas.
void Panel::UpdateLayoutRecursive() {
    if (!isInvalid_) return;
    UpdateLayout();
    isInvalid_ = false; // a child may set it again below; it then gets its size in the next pass
    for (BaseControl& child : controls_) {
        if (child.controlType() == ControlType::Panel) static_cast<Panel&>(child).UpdateLayoutRecursive();
    }
    CalcDesiredSize();
    const bool isInvalid = isInvalid_;
    if (autoWidth) setWidth(desiredSize_.width);
    if (autoHeight) setHeight(desiredSize_.height);
    isInvalid_ = isInvalid; // a change of its own size only affects the panels above
}

// Measured from the top left corner, so a panel without children gets an empty size. With the
// corner at (10, 10) and one child from (30, 20) to (50, 60), the result is 40 wide and 50 high,
// including the gap before the child.
void Panel::CalcDesiredSize() {
    const Vector2 corner = renderArea().min();
    Vector2 min = corner;
    Vector2 max = corner;
    for (const BaseControl& child : controls_) {
        min = Vector2::Min(min, child.renderArea().min());
        max = Vector2::Max(max, child.renderArea().max());
    }
    desiredSize_ = Rect::FromCorners(min, max);
}

Rect Panel::RenderAreaShrinksByPadding() const {
    const Thickness inset = padding();
    return Rect::FromCorners(renderArea().min() + inset.start(), renderArea().max() - inset.end());
}

namespace {

enum class Side { Start, Center, End, Stretch }; // the same for horizontal and vertical alignments

// Returns position and length of a child within its cell, along one axis.
std::pair<float, float> PlaceInCell(float cell, float room, float length, float before, float after, Side side) {
    // No child gets longer than its cell. The margins then give way before the length does: in a
    // cell from 0 to 100, a child of 95 with a margin of 10 before it starts at 5, not at 10.
    length = Math::Min(length, room);
    switch (side) {
        case Side::Start:
            return {Math::Min(cell + before, cell + room - length), length};
        case Side::Center:
            // Centring ignores the margins.
            return {cell + (room - length) * 0.5f, length};
        case Side::End:
            return {Math::Max(cell, cell + room - length - after), length};
        default:
            return {cell + before, room - before - after};
    }
}

} // namespace

// The casts rely on both alignment enums having the order of Side.
void Panel::SetControlRenderArea(BaseControl& child, const Rect& cell) {
    const Thickness& margin = child.margin();
    const auto [x, width] = PlaceInCell(cell.x, cell.width, child.layoutWidth(), margin.left, margin.right,
                                        static_cast<Side>(child.horizontalAlignment()));
    const auto [y, height] = PlaceInCell(cell.y, cell.height, child.layoutHeight(), margin.top, margin.bottom,
                                         static_cast<Side>(child.verticalAlignment()));
    child.setRenderArea({x, y, width, height});
}

// Both lists need at least one track, because an index beyond the end is moved to the last one.
// With tracks from 0 to 100, 100 to 250 and 250 to 300, a child in column 1 with a span of 5
// covers 100 to 300.
void Panel::PlaceInCells(const Tracks& columns, const Tracks& rows) {
    const auto covered = [](const Tracks& tracks, int first, int span) {
        const int last = static_cast<int>(tracks.size()) - 1;
        first = std::min(first, last);
        const Track& from = tracks[static_cast<size_t>(first)];
        if (span < 2) return from;
        return Track{from.start, tracks[static_cast<size_t>(std::min(first + span - 1, last))].end() - from.start};
    };
    for (BaseControl& child : controls_) {
        child.setScaleFactor(scaleFactor());
        const Track across = covered(columns, child.column(), child.columnSpan());
        const Track down = covered(rows, child.row(), child.rowSpan());
        SetControlRenderArea(child, {across.start, down.start, across.length, down.length});
    }
}

// ---- Drawing and events ----

void Panel::Render() {
    // Later children are drawn over earlier ones; OfferToChildren goes the other way, so that the
    // topmost gets an event first.
    for (BaseControl& child : controls_) child.OnGUI();
}

void Panel::HandleEvent(DeveloperEvent& event) {
    if (ignoresEvents() || event.used) return;
    // Taken once, so that BeginGroup and EndGroup stay paired even if a handler changes the view
    // in between.
    const std::optional<View> seen = view();
    if (seen) DeveloperScreen::BeginGroup(seen->place, seen->scroll);
    OfferToChildren(event);
    if (seen) DeveloperScreen::EndGroup();
    BaseHandleEvent(event);
}

void Panel::OfferToChildren(DeveloperEvent& event) {
    const Frame* frame = ownerFrame();
    // Uses an index because handlers may change the collection. If the handler of child 4 leaves
    // only two children, 3 and 2 are skipped and the loop goes on with 1.
    for (size_t i = controls_.count(); i-- > 0 && !event.used;) {
        if (i >= controls_.count()) continue; // a handler has removed some
        // Shared ownership keeps the child alive while its own handler runs, even if that handler
        // removes it from the panel.
        const std::shared_ptr<BaseControl> child = controls_.Share(i);
        if (frame && frame->HasOffered(*child)) continue; // it has already received the event
        if (child->visibility() == Visibility::Visible) child->HandleEvent(event);
    }
}

// The reverse of the formula at View. With the visible area's corner at (100, 50) and a scroll of
// (0, 30), the point (110, 60) becomes (10, 40).
std::optional<Vector2> Panel::Inside(const Vector2& point) const {
    const std::optional<View> seen = view();
    if (!seen) return point;
    if (!seen->place.Contains(point)) return std::nullopt;
    return point - seen->place.min() + seen->scroll;
}

bool Panel::HandleCommand(const UICommand& command) {
    const std::optional<Vector2> mouse = Inside(command.mousePosition);
    if (!mouse) return false;
    // A copy, since the caller still needs the position in its own coordinates for its other
    // children.
    UICommand inner = command;
    inner.mousePosition = *mouse;
    for (BaseControl& child : controls_) {
        if (child.renderArea().Contains(*mouse) && child.HandleCommand(inner)) return true;
    }
    return false;
}

// ---- Searches ----

bool Panel::IsInHierarchy(const BaseControl& control) const {
    if (&control == this) return true;
    for (const BaseControl& child : controls_) {
        if (child.IsInHierarchy(control)) return true;
    }
    return false;
}

BaseControl* Panel::GetControlAtPoint(const Vector2& point) {
    if (!Contains(point)) return nullptr;
    const std::optional<Vector2> inside = Inside(point);
    // On the panel but outside its visible area, for example on a scroll bar: the hit belongs to
    // the panel, not to a child scrolled out of sight.
    if (!inside) return this;
    for (BaseControl& child : controls_) {
        if (BaseControl* found = child.GetControlAtPoint(*inside)) return found;
    }
    return this;
}

BaseControl* Panel::FindControlByName(std::string_view name) {
    if (name.empty()) return nullptr; // most controls have no name
    for (BaseControl& child : controls_) {
        if (child.controlType() == ControlType::Panel) {
            if (BaseControl* found = static_cast<Panel&>(child).FindControlByName(name)) return found;
        } else if (child.name == name) {
            return &child;
        }
    }
    return nullptr;
}

// Depth first, in the order of the children. A disabled panel hides everything below it, and a
// control that can take the focus isn't searched further, even if it is a panel.
template <class Visit>
void Panel::ForEachFocusable(Visit&& visit) {
    for (BaseControl& child : controls_) {
        if (!child.isEnabled()) continue;
        if (IFocusable* focusable = IFocusable::Of(child)) {
            visit(*focusable);
        } else if (child.controlType() == ControlType::Panel) {
            static_cast<Panel&>(child).ForEachFocusable(visit);
        }
    }
}

IFocusable* Panel::FindControlByTabIndex(int index) {
    IFocusable* found = nullptr;
    ForEachFocusable([&](IFocusable& each) {
        // The walk can't be stopped early, so this check makes the first match win.
        if (!found && each.tabIndex == index) found = &each;
    });
    return found;
}

// Each hit lowers the bound, so only smaller indices can replace it. With the indices 5, 3 and 9
// after 2, it takes 5, then 3, and rejects 9. Both limits are exclusive, and among equal indices
// the first visited wins.
IFocusable* Panel::FindControlByMinTabIndexAfter(int bound, int after) {
    IFocusable* found = nullptr;
    ForEachFocusable([&](IFocusable& each) {
        if (each.tabIndex <= after || each.tabIndex >= bound) return;
        found = &each;
        bound = each.tabIndex;
    });
    return found;
}

// The mirror image: each hit raises the bound. With 5, 3 and 9 before 9, the result is 5.
IFocusable* Panel::FindControlByMaxTabIndexBefore(int bound, int before) {
    IFocusable* found = nullptr;
    ForEachFocusable([&](IFocusable& each) {
        if (each.tabIndex >= before || each.tabIndex <= bound) return;
        found = &each;
        bound = each.tabIndex;
    });
    return found;
}

} // namespace Olvex::Framework::GUI
