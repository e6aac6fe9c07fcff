/*
 * Makes boxes scroll. MakeScroll puts a mask, a view and a content object into a box, and
 * AddColumn adds a layout to that content which measures the rows and sets its length.
 */
#include "content/menus/common/Scrolling.h"

#include "content/widgets/Basics.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/LineGroup.h"

using namespace Engine;
using namespace Olvex::Content::Widgets;

namespace Olvex::Content::Menus {

namespace {

// Makes the list as high as its rows need.
class Column : public ColumnGroup {
public:
    void Measure(Axis axis) override {
        // The base class must measure first, since its wish is the height that is set next. The 0
        // adds nothing to the width, which the anchors already stretch to the view.
        ColumnGroup::Measure(axis);
        if (axis == Axis::Vertical) rect().setAnchoredSize({0, wish(axis).preferred});
    }
};

} // namespace

Object& MakeScroll(Object& box, Axis axis) {
    box.Add<Mask>();
    CatchTouches(box);
    auto& content = AddBox(AddBox(box, "View"), "Rows").Need<CanvasRect>();
    const bool vertical = axis == Axis::Vertical;
    // The content hangs on the edge where the list begins, at the top or at the start. So it grows
    // away from that edge, and the first row stays in place when the length changes.
    content.setPivot(vertical ? Vector2(0.5f, 1) : Vector2(0, 0.5f));
    content.Set(vertical ? Vector2::Up : Vector2::Zero, vertical ? Vector2::One : Vector2::Up, {}, {});
    box.Add<ScrollView>().content = &content;
    return content.object();
}

Object& AddColumn(Object& parent, std::string name, const Spot& spot) {
    Object& rows = MakeScroll(AddBox(parent, std::move(name), spot), Axis::Vertical);
    auto& column = rows.Add<Column>();
    // Rows keep the height they ask for and aren't stretched to fill the column.
    column.fillsHeight = false;
    column.setSpacing(Gap);
    column.setPadding(ListPadding);
    return rows;
}

} // namespace Olvex::Content::Menus
