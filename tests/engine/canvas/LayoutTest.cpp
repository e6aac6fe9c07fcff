// Tests the layout groups: rows, columns and grids.
#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/canvas/layout/GridGroup.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/canvas/layout/LineGroup.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace {

// A canvas of 1000 by 500.
class LayoutTest : public testing::Test {
protected:
    // The canvas object already exists when this body runs, because the default initializer of the
    // member further down is run first. Only its Canvas component is missing until here.
    LayoutTest() {
        Display::SetSize(1000, 500);
        canvas.Add<Canvas>();
    }

    template <class Group>
    Group& AddGroup(Object& parent) {
        auto& group = parent.MakeChild().Add<Group>();
        group.rect().FillParent();
        return group;
    }
    // Gives the group a new last child, so the order of the calls is the order in which the group
    // places its elements. The minimum and flexible widths stay at their defaults until a test
    // sets them.
    static LayoutElement& AddElement(LayoutGroup& group, float preferredWidth, float preferredHeight = 50) {
        Object& object = group.object().MakeChild();
        object.Add<CanvasRect>();
        auto& element = object.Add<LayoutElement>();
        element.setPreferredWidth(preferredWidth);
        element.setPreferredHeight(preferredHeight);
        return element;
    }
    // Left, top, width and height within the canvas.
    static std::array<float, 4> PlaceOf(const Component& component) {
        const auto corners = CanvasRect::Of(component.object())->worldCorners();
        // Corner 1 is the upper left one and corner 3 the lower right one. World y points upwards,
        // so the top is counted from the height of 500. A test that changes the height of the
        // display can't use this function afterwards.
        return {corners[1].x, 500 - corners[1].y, corners[3].x - corners[1].x, corners[1].y - corners[3].y};
    }
    static void RunFrame() { World::Current().RunFrame(0.02); }

    Object& canvas = Object::Make("Canvas");
};
using Places = std::array<float, 4>;

TEST_F(LayoutTest, RowsShareTheirWidth) {
    const struct {
        const char* what;
        float preferred, min, flexible[2];
        Alignment alignment;
        Places first, second;
    } cases[] = {
        {"left over", 100, 0, {0, 0}, Alignment::LowerRight, {750, 430, 100, 50}, {870, 430, 100, 50}},
        {"flexible", 100, 0, {1, 3}, Alignment::UpperLeft, {10, 20, 285, 50}, {315, 20, 655, 50}},
        {"tight", 800, 200, {0, 1}, Alignment::UpperLeft, {10, 20, 470, 50}, {500, 20, 470, 50}},
        {"too small", 800, 600, {0, 0}, Alignment::UpperCenter, {10, 20, 600, 50}, {630, 20, 600, 50}},
    };
    for (const auto& each : cases) {
        RowGroup& row = AddGroup<RowGroup>(canvas);
        row.setPadding({10, 30, 20, 20});
        row.setSpacing(20);
        row.fillsWidth = row.fillsHeight = false;
        row.setChildAlignment(each.alignment);
        LayoutElement& first = AddElement(row, each.preferred);
        LayoutElement& second = AddElement(row, each.preferred);
        for (LayoutElement* element : {&first, &second}) element->setMinWidth(each.min);
        first.setFlexibleWidth(each.flexible[0]);
        second.setFlexibleWidth(each.flexible[1]);
        RunFrame();
        EXPECT_EQ(PlaceOf(first), each.first) << each.what;
        EXPECT_EQ(PlaceOf(second), each.second) << each.what;
    }
}

TEST_F(LayoutTest, GroupsGrowWithTheTextsInThem) {
    ColumnGroup& page = AddGroup<ColumnGroup>(canvas);
    page.fillsHeight = false;
    ColumnGroup& message = AddGroup<ColumnGroup>(page.object());
    message.fillsHeight = false;
    message.setPadding({0, 0, 5, 5});
    auto& text = message.object().MakeChild().Add<Label>();
    text.setFontSize(50);
    text.setText("Hello");
    // Comes after the message in the page, so its top is the height of the message.
    LayoutElement& below = AddElement(page, 100);
    RunFrame();
    const float line = Font::Default()->lineHeight() * 50;
    const float oneLine = PlaceOf(below)[1];
    EXPECT_NEAR(oneLine, line + 10, 0.5f);

    text.setText("Hello Hello Hello Hello"); // the height depends on the width
    RunFrame();
    // The four words still fit on one line at a width of 1000, so nothing moves.
    EXPECT_EQ(PlaceOf(below)[1], oneLine);
    // At a width of 200 each word needs a line of its own, which makes three lines more than
    // before. The height must stay 500 for PlaceOf.
    Display::SetSize(200, 500);
    RunFrame();
    EXPECT_NEAR(PlaceOf(below)[1] - oneLine, line * 3, 0.01f);
    // An inactive child takes no room, so the element moves up to the top.
    message.object().setActive(false);
    RunFrame();
    EXPECT_EQ(PlaceOf(below)[1], 0);
}

TEST_F(LayoutTest, GridsFillRowsOrColumns) {
    const struct {
        Axis direction;
        Alignment alignment;
        Places first, second, last; // of seven cells in 340 by 240
    } cases[] = {
        {Axis::Horizontal, Alignment::UpperLeft, {0, 0, 100, 50}, {110, 0, 100, 50}, {0, 120, 100, 50}},
        {Axis::Vertical, Alignment::UpperLeft, {0, 0, 100, 50}, {0, 60, 100, 50}, {110, 120, 100, 50}},
        {Axis::Horizontal, Alignment::LowerRight, {20, 70, 100, 50}, {130, 70, 100, 50}, {20, 190, 100, 50}},
    };
    for (const auto& each : cases) {
        GridGroup& grid = AddGroup<GridGroup>(canvas);
        grid.rect().PlaceFromEdge(Axis::Horizontal, 0, 340);
        grid.rect().PlaceFromEdge(Axis::Vertical, 0, 240);
        grid.setCellSize({100, 50});
        grid.setSpacing({10, 10});
        grid.setDirection(each.direction);
        grid.setChildAlignment(each.alignment);
        std::vector<LayoutElement*> cells;
        for (int i = 0; i < 7; ++i) cells.push_back(&AddElement(grid, 0));
        RunFrame();
        EXPECT_EQ(PlaceOf(*cells[0]), each.first);
        EXPECT_EQ(PlaceOf(*cells[1]), each.second);
        EXPECT_EQ(PlaceOf(*cells[6]), each.last);
    }
}

// Records the calls of its operations.
class Recorder : public LayoutGroup {
public:
    // Small letters stand for measuring and capitals for arranging, with w for the horizontal axis
    // and h for the vertical one.
    std::string steps;

    void Measure(Axis axis) override {
        LayoutGroup::Measure(axis);
        steps += axis == Axis::Horizontal ? 'w' : 'h';
    }
    void Arrange(Axis axis) override {
        steps += axis == Axis::Horizontal ? 'W' : 'H';
        for (CanvasRect* child : children()) child->PlaceFromEdge(axis, 0, 10);
    }
};

TEST_F(LayoutTest, RunsOnceAFrameAndOnlyAfterAChange) {
    auto& group = AddGroup<Recorder>(canvas);
    auto& inner = AddGroup<Recorder>(group.object());
    LayoutElement& element = AddElement(inner, 10);
    const auto steps = [&] {
        group.steps.clear();
        inner.steps.clear();
        RunFrame();
        return group.steps + " " + inner.steps;
    };
    // Widths are arranged before heights are measured, because a height can depend on the final
    // width, as that of wrapped text does.
    const std::string all = "wWhH wWhH";
    EXPECT_EQ(steps(), all);
    EXPECT_EQ(steps(), " ");

    // Three changes in two places before one frame must still cause just one pass.
    element.setPreferredWidth(20);
    element.setPreferredHeight(20);
    group.setPadding({1, 1, 1, 1});
    EXPECT_EQ(steps(), all);
    // The element is the only child and so has this index already, but the call counts as a change
    // all the same.
    element.object().setIndex(0);
    EXPECT_EQ(steps(), all);
    Display::SetSize(800, 400);
    EXPECT_EQ(steps(), all);
    // Moving a group changes no size, so nothing has to be laid out again.
    group.rect().setAnchoredPosition({5, 5});
    EXPECT_EQ(steps(), " ");
    // The outer group is laid out again because one of its children changed, while the disabled
    // one does nothing.
    inner.setEnabled(false);
    EXPECT_EQ(steps(), "wWhH ");
    // The parent's group is disabled, so losing a child concerns no group that still works.
    element.object().Destroy();
    EXPECT_EQ(steps(), " ");

    group.steps.clear();
    // Works at once, without a frame and although nothing has changed since the last pass.
    group.LayOutNow();
    EXPECT_EQ(group.steps, "wWhH");
}

TEST_F(LayoutTest, LeavesOutWhatIgnoresIt) {
    RowGroup& row = AddGroup<RowGroup>(canvas);
    row.fillsWidth = false;
    LayoutElement& free = AddElement(row, 100);
    LayoutElement& other = AddElement(row, 100);
    free.setIgnoresLayout(true);
    // Taken before the first frame, to show that the row doesn't touch this element at all.
    const Places before = PlaceOf(free);
    RunFrame();
    EXPECT_EQ(PlaceOf(free), before);
    // The second element is placed as if it were the first. Once the other takes part again, it
    // moves right by that one's width of 100.
    EXPECT_EQ(PlaceOf(other)[0], 0);
    free.setIgnoresLayout(false);
    RunFrame();
    EXPECT_EQ(PlaceOf(other)[0], 100);
}

} // namespace
