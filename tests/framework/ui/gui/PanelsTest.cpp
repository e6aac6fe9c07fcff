// Tests the panels of the developers' interface and how they arrange their children.
#include "framework/ui/gui/panels/Panels.h"

#include <gtest/gtest.h>

#include "framework/ui/gui/controls/Box.h"
#include "framework/ui/gui/panels/GridPanel.h"

using namespace Engine;
using namespace Olvex::Framework::GUI;

namespace Engine {

// GoogleTest finds this through the namespace of Rect, so it has to be in Engine. A failure then
// shows a rectangle as "1,1 20x48".
void PrintTo(const Rect& rect, std::ostream* out) {
    *out << rect.x << "," << rect.y << " " << rect.width << "x" << rect.height;
}

} // namespace Engine

namespace {

Box& Add(Panel& panel, float width, float height, const Thickness& margin = {}) {
    Box& child = panel.controls().Add<Box>();
    child.setWidth(width);
    child.setHeight(height);
    child.setMargin(margin);
    return child;
}

using Places = std::vector<Rect>;

// Lays the panel out in the area and returns its children's places in the order they were added.
// The places include the area's own corner.
Places Arrange(Panel& panel, const Rect& area) {
    panel.setRenderArea(area);
    panel.UpdateLayoutRecursive();
    Places places;
    for (const BaseControl& child : panel.controls()) places.push_back(child.renderArea());
    return places;
}

// The scale applies to position, margin and size but not to the padding: x is 100 + 5 + 2 * (10 +
// 1) = 127 and y is 100 + 5 + 2 * 2 = 109. The right and bottom margins have no effect.
TEST(Panels, ACanvasScalesFromItsCorner) {
    CanvasPanel canvas;
    canvas.setPadding(5);
    canvas.setScaleFactor(2);
    Add(canvas, 30, 10, {1, 2, 50, 50}).setX(10);
    EXPECT_EQ(Arrange(canvas, {100, 100, 50, 50}), Places({{127, 109, 60, 20}}));
}

// Each child takes its side from what the earlier ones left, so their order matters. The first
// uses 20 + 2 = 22 of the width, and the bottom one then gets 100 - 22 = 78. The last fills the
// remaining 58 by 30 despite its own width of 20.
TEST(Panels, ADockSharesOutItsSides) {
    DockPanel dock;
    Add(dock, 20, 10, {1, 1, 1, 1}).setDock(Dock::Left);
    Add(dock, 20, 10).setDock(Dock::Bottom);
    Add(dock, 20, 10).setDock(Dock::Right);
    Add(dock, 20, 10).setDock(Dock::Top);
    Add(dock, 20, 10).setDock(Dock::Left);
    EXPECT_EQ(Arrange(dock, {0, 0, 100, 50}),
              Places({{1, 1, 20, 48}, {22, 40, 78, 10}, {80, 0, 20, 40}, {22, 0, 58, 10}, {22, 10, 58, 30}}));

    dock.lastChildFill = false;
    dock.Invalidate();
    EXPECT_EQ(Arrange(dock, {0, 0, 100, 50}).back(), Rect(22, 10, 20, 30));
    // The first panel leaves no space for the others.
    EXPECT_EQ(Arrange(dock, {0, 0, 22, 50}),
              Places({{1, 1, 20, 48}, {22, 0, 0, 50}, {22, 0, 0, 50}, {22, 0, 0, 50}, {22, 0, 0, 50}}));
}

// The column's own height of 10 is ignored: two children of 20 + 2 + 2 and twice the padding make
// 58. A hidden child keeps its place, while a collapsed one gives up its 24. The row's 44 is 2 *
// (20 + 1 + 1), without the padding.
TEST(Panels, AStackIsAsLongAsItsChildren) {
    StackPanel column;
    column.setPadding(5);
    column.setHeight(10);
    Add(column, 20, 20, {1, 2});
    BaseControl& second = Add(column, 20, 20, {1, 2});
    EXPECT_EQ(column.layoutHeight(), 58);
    second.setVisibility(Visibility::Hidden);
    EXPECT_EQ(column.layoutHeight(), 58);
    second.setVisibility(Visibility::Collapsed);
    EXPECT_EQ(column.layoutHeight(), 34);

    StackPanel row;
    row.setOrientation(Orientation::Horizontal);
    row.setPadding(5);
    row.setWidth(10);
    Add(row, 20, 20, {1, 2});
    Add(row, 20, 20, {1, 2});
    EXPECT_EQ(row.layoutWidth(), 44);
}

// In a column, 0 puts a child at the left margin, 10 + 3 = 13, 2 at the right one, 110 - 4 - 20 =
// 86, and 3 stretches it to 100 - 3 - 4 = 93. Centering ignores the margins, 10 + (100 - 20) / 2 =
// 50, unless the child would pass the left one: a width of 96 would give 12, so 13 is used.
TEST(Panels, AStackAlignsItsChildrenAcross) {
    const struct {
        Orientation orientation;
        int alignment;
        float length;
        float scale;
        Rect expected;
    } cases[] = {
        {Orientation::Vertical, 0, 20, 1, {13, 12, 20, 10}},   {Orientation::Vertical, 1, 20, 1, {50, 12, 20, 10}},
        {Orientation::Vertical, 1, 96, 1, {13, 12, 96, 10}},   {Orientation::Vertical, 2, 20, 1, {86, 12, 20, 10}},
        {Orientation::Vertical, 3, 20, 1, {13, 12, 93, 10}},   {Orientation::Vertical, 0, 200, 1, {13, 12, 200, 10}},
        {Orientation::Vertical, 0, 20, 2, {13, 14, 40, 20}},   {Orientation::Horizontal, 0, 10, 1, {13, 12, 20, 10}},
        {Orientation::Horizontal, 0, 10, 2, {16, 14, 40, 20}}, {Orientation::Horizontal, 0, 60, 1, {13, 0, 20, 60}},
        {Orientation::Horizontal, 2, 10, 1, {13, 46, 20, 10}}, {Orientation::Horizontal, 3, 10, 1, {13, 12, 20, 44}},
    };
    for (const auto& each : cases) {
        StackPanel stack;
        stack.setOrientation(each.orientation);
        stack.setScaleFactor(each.scale);
        const bool isRow = each.orientation == Orientation::Horizontal;
        BaseControl& child = Add(stack, isRow ? 20 : each.length, isRow ? each.length : 10, {3, 2, 4, 4});
        child.setHorizontalAlignment(static_cast<HorizontalAlignment>(each.alignment));
        child.setVerticalAlignment(static_cast<VerticalAlignment>(each.alignment));
        EXPECT_EQ(Arrange(stack, {10, 10, 100, 50}), Places({each.expected})) << &each - cases;
    }
}

// With its margins a child is 40 wide, so two fit into 100 and the third begins a line below the
// taller of them, at 10 + 20 = 30. In columns, 10 + 20 fit into 35 and the third child would need
// 40.
TEST(Panels, AWrapPanelBeginsANewLine) {
    WrapPanel wrap;
    Add(wrap, 38, 10, {1, 0});
    Add(wrap, 38, 20, {1, 0});
    Add(wrap, 38, 10, {1, 0});
    EXPECT_EQ(Arrange(wrap, {10, 10, 100, 50}), Places({{11, 10, 38, 10}, {51, 10, 38, 20}, {11, 30, 38, 10}}));
    EXPECT_EQ(wrap.layoutHeight(), 40);
    wrap.orientation = Orientation::Vertical;
    wrap.Invalidate();
    EXPECT_EQ(Arrange(wrap, {10, 10, 100, 35}), Places({{11, 10, 38, 10}, {11, 20, 38, 20}, {51, 10, 38, 10}}));
}

// Without rows and columns the children get empty places. With 1 by 5 cells of 20 by 50, cell (7,
// 7) is moved back to the last one, at 10 + 4 * 20 = 90, and its three rows are cut to one.
TEST(Panels, AUniformGridHasEqualCells) {
    UniformGrid grid;
    Add(grid, 10, 10).SetCell(7, 7, 3);
    Add(grid, 10, 10).SetCell(0, 1, 1, 2);
    EXPECT_EQ(Arrange(grid, {10, 10, 100, 50}), Places({Rect(), Rect()}));
    grid.setRows(1);
    grid.setColumns(5);
    grid.Invalidate();
    EXPECT_EQ(Arrange(grid, {10, 10, 100, 50}), Places({{90, 10, 20, 50}, {30, 10, 40, 50}}));
}

// ---- Grids ----

std::vector<float> Heights(GridPanel& grid, float room) {
    Arrange(grid, {0, 0, 100, room});
    std::vector<float> heights;
    for (size_t i = 0; i < grid.rowDefinitions().count(); ++i) {
        heights.push_back(grid.rowDefinitions()[i].renderLength);
    }
    return heights;
}

// Fixed rows are served first and in order, so 80 leaves only 20 for the row of 50 and nothing for
// the rest. Stars divide what is left by weight, 1 to 3 giving 25 and 75, but two halves take just
// 25 each.
TEST(Panels, AGridSharesOutWhatIsLeft) {
    using enum GridUnitType;
    const struct {
        std::vector<GridLength> rows;
        float scale;
        std::vector<float> heights;
    } cases[] = {
        {{10, 20, {1, Star}}, 1, {10, 20, 70}},       {{10, 20, {1, Star}}, 2, {20, 40, 40}},
        {{{1, Star}, {3, Star}}, 1, {25, 75}},        {{{0.5f, Star}, {0.5f, Star}}, 1, {25, 25}},
        {{80, 50, 30, {1, Star}}, 1, {80, 20, 0, 0}},
    };
    for (const auto& each : cases) {
        GridPanel grid;
        grid.setScaleFactor(each.scale);
        for (const GridLength& length : each.rows) grid.rowDefinitions().Add(length);
        EXPECT_EQ(Heights(grid, 100), each.heights) << &each - cases;
    }
}

// The child across two rows needs 50, of which the first row has 30, so the fitted row adds 20 and
// the star row gets 200 - 50 = 150. Later a child of 50 with a margin of 5 on both sides raises
// the fitted row to 60.
TEST(Panels, AGridFitsItsContent) {
    GridPanel grid;
    grid.rowDefinitions().Add(30);
    GridDefinition& fitted = grid.rowDefinitions().Add(GridLength::Auto);
    grid.rowDefinitions().Add(1, GridUnitType::Star);
    Add(grid, 10, 50).SetCell(0, 0, 2);
    Add(grid, 10, 99).SetCell(7, 0); // in the last row, without needing any height
    EXPECT_EQ(Heights(grid, 200), std::vector<float>({30, 20, 150}));
    BaseControl& child = Add(grid, 10, 50, 5);
    child.setRow(1);
    EXPECT_EQ(Heights(grid, 200)[1], 60);

    fitted.setMaxLength(40);
    EXPECT_EQ(Heights(grid, 200)[1], 40);
    fitted.setMinLength(80); // above the other limit, which therefore no longer applies
    EXPECT_EQ(fitted.minLength(), 40);
    EXPECT_EQ(Heights(grid, 200)[1], 60);
    EXPECT_EQ(grid.controls()[1].renderArea(), Rect(0, 90, 100, 110));
}

TEST(Panels, AGridLengthIsAPlainNumber) {
    EXPECT_THROW(GridLength(NAN, GridUnitType::Star), ArgumentError);
    EXPECT_THROW(GridLength{Math::Infinity}, ArgumentError);
    EXPECT_EQ(GridLength(5, GridUnitType::Auto), GridLength::Auto);
    EXPECT_EQ(GridLength(2.5f, GridUnitType::Star).ToString(), "Type : Star, Value : 2.5");
}

// ---- What all panels share ----

class Counter : public CanvasPanel {
public:
    int layouts = 0;

protected:
    void UpdateLayout() override {
        ++layouts;
        CanvasPanel::UpdateLayout();
    }
};

// The lambda returns how often each panel was arranged since its last call. A change in the leaf
// reaches both panels, while setting the width it already has reaches neither.
TEST(Panels, OnlyWhatHasChangedIsArrangedAnew) {
    Counter root;
    auto& inner = root.controls().Add<Counter>();
    BaseControl& leaf = Add(inner, 10, 10);
    const auto layouts = [&] {
        root.UpdateLayoutRecursive();
        return std::pair(std::exchange(root.layouts, 0), std::exchange(inner.layouts, 0));
    };
    EXPECT_EQ(layouts(), std::pair(1, 1));
    leaf.setWidth(10);
    EXPECT_EQ(layouts(), std::pair(0, 0));
    leaf.setRow(-3); // stays 0, but counts as a change
    EXPECT_EQ(leaf.row(), 0);
    EXPECT_EQ(layouts(), std::pair(1, 1));
    inner.setPadding(4); // applied only with the next change of a parent
    EXPECT_EQ(layouts(), std::pair(0, 0));
    root.autoWidth = true;
    root.setHeight(99);
    EXPECT_EQ(layouts(), std::pair(1, 1));
    EXPECT_EQ(root.width(), 300);
    EXPECT_EQ(layouts(), std::pair(0, 0));
}

TEST(Panels, APanelMakesRoomForItsChildren) {
    StackPanel column;
    auto& fitted = column.controls().Add<CanvasPanel>();
    fitted.autoHeight = true;
    Add(fitted, 10, 50);
    Add(column, 10, 10);
    const Rect area(0, 0, 100, 200);
    Arrange(column, area);
    // The result of the first pass isn't checked. The two after it must agree, which shows that
    // the height taken from the content stays the same.
    for (int pass = 0; pass < 2; ++pass) {
        EXPECT_EQ(Arrange(column, area), Places({{0, 0, 100, 50}, {0, 50, 100, 10}}));
    }
}

// At "1" one child is removed before it and two are inserted, so it moves from index 1 to 2. The
// walk must neither repeat it nor skip "2", and clearing the panel ends the walk before "3".
TEST(Panels, ChildrenMayChangeDuringAWalk) {
    CanvasPanel panel;
    for (int i = 0; i < 4; ++i) Add(panel, 10, 10).name = std::to_string(i);
    std::string seen;
    for (BaseControl& child : panel.controls()) {
        seen += child.name;
        if (child.name == "1") {
            panel.controls().Remove(panel.controls()[0]);
            panel.controls().Insert(0, std::make_shared<Box>());
            panel.controls().Insert(0, std::make_shared<Box>());
        }
        if (child.name == "2") panel.controls().Clear();
    }
    EXPECT_EQ(seen, "012");

    const auto box = std::make_shared<Box>();
    panel.controls().Add(box);
    // Adding the same control again doesn't list it twice.
    panel.controls().Add(box);
    EXPECT_EQ(panel.controls().count(), 1u);
    EXPECT_THROW(panel.controls().Add(nullptr), MissingArgument);
    EXPECT_EQ(panel.controls().Remove(*box), box);
    EXPECT_EQ(box->parent(), nullptr);
}

// Size::Empty is a state of its own, which no setter may change. Equals treats two NaN widths as
// the same, unlike a comparison of the plain numbers.
TEST(Panels, SizesAreNeverNegative) {
    EXPECT_THROW(Size(-1, 2), ArgumentError);
    Size size(1, 2);
    EXPECT_THROW(size.setHeight(-1), ArgumentError);
    EXPECT_EQ(size.ToString(), "Width : 1, Height : 2");
    Size empty = Size::Empty;
    EXPECT_THROW(empty.setWidth(1), InvalidOperation);
    EXPECT_TRUE(empty.Equals(Size::Empty));
    EXPECT_FALSE(empty.Equals(size));
    EXPECT_TRUE(Size(NAN, 1).Equals(Size(NAN, 1)));
}

} // namespace
