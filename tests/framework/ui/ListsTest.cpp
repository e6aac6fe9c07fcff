// Tests the layout groups and the long lists that make only their visible rows.
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/canvas/layout/GridGroup.h"
#include "engine/canvas/layout/LayoutElement.h"
#include "engine/picture/Display.h"
#include "framework/ui/layout/FitLayouts.h"
#include "framework/ui/layout/FixedLayouts.h"
#include "framework/ui/layout/ScreenAdapters.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "framework/ui/lists/SequentialLayoutGroup.h"
#include "tests/framework/Rehearsal.h"

using namespace Olvex::Framework;
using namespace Engine;
using namespace Rehearsal;

namespace {

CanvasRect& Child(CanvasRect& parent) { return parent.object().MakeChild().Add<CanvasRect>(); }

// Left, top, width and height within the parent, rounded.
using Spot = std::array<int, 4>;
// Canvas positions start at the pivot and grow upwards, so the top is the upper edge of the parent
// minus that of the rect. In a box of 1000 by 100 with pivots in the middle, a cell of 200 by 100
// at x = -170 has its left at -170 - 100 + 500 = 230. The rect must have a parent.
Spot Where(const CanvasRect& rect) {
    const Vector3 position = rect.place().localPosition();
    const Rect parent = rect.parent()->rect();
    const auto whole = [](float value) { return static_cast<int>(std::lround(value)); };
    return {whole(position.x + rect.rect().x - parent.x), whole(parent.yMax() - position.y - rect.rect().yMax()),
            whole(rect.width()), whole(rect.height())};
}

class Layouts : public testing::Test {
protected:
    Layouts() { box.setSize({1000, 100}); }

    // The children are made before the group, so it finds them all at its first layout.
    template <class Group>
    Group& Make(int children) {
        for (int i = 0; i < children; ++i) Child(box);
        return box.object().Add<Group>();
    }
    // Counts the inactive and ignored children too.
    CanvasRect& child(int index) const { return *CanvasRect::Of(*box.object().children()[index]); }

    CanvasRect& box = Child(Object::Make().Add<Canvas>().rect());
};

TEST_F(Layouts, GridCellsFitTheirNumber) {
    auto& grid = Make<GridGroup>(5);
    grid.setPadding({10, 10, 0, 0});
    grid.setSpacing({20, 20});
    auto& columns = box.object().Add<FixedGridLayoutColumn>();
    Frame();
    // Four columns share what padding and spacing leave: (1000 - 20 - 60) / 4 = 230. The fifth
    // child opens the second row, one cell of 276 and a space of 20 further down.
    EXPECT_EQ(Where(child(4)), (Spot{10, 296, 230, 276}));

    // Both components set the cells of the same grid, so the first has to rest before the second
    // is tried.
    columns.setEnabled(false);
    box.object().Add<FixedGridLayoutRow>([](auto& row) {
        // No rows count as one, so a cell takes the full height of 100 and, by the ratio, a width
        // of 200.
        row.rows = 0;
        row.widthRatio = 2;
    });
    Frame();
    EXPECT_EQ(Where(child(1)), (Spot{230, 0, 200, 100}));
}

TEST_F(Layouts, FixedCellsFollowTheAlignment) {
    auto& group = Make<FixedHorizontalLayoutGroup>(4);
    auto& element = box.object().Add<LayoutElement>();
    // One child is ignored and one is inactive, which leaves the children 0 and 3 in the row. The
    // box then shrinks to 10 + 100 + 4 + 100 + 30 = 244.
    child(1).object().Add<LayoutElement>().setIgnoresLayout(true);
    child(2).object().setActive(false);
    group.setIgnoreInactiveChild(true);
    group.setPadding({10, 30, 1, 2});
    group.setSpacing(4);
    // From the left, child 3 starts at 10 + 100 + 4 = 114. In the middle the cells are centred in
    // the whole box without regard to the padding: (244 - 204) / 2 + 104 = 124. From the right the
    // order is reversed and child 3 comes to the left padding.
    for (const auto& [alignment, left] :
         {std::pair{Alignment::LowerLeft, 114}, {Alignment::UpperCenter, 124}, {Alignment::MiddleRight, 10}}) {
        group.setChildAlignment(alignment);
        Frame();
        EXPECT_EQ(Where(child(3)), (Spot{left, 1, 100, 97}));
        EXPECT_EQ(box.width(), 244);
        EXPECT_EQ(element.preferredWidth(), 244);
    }
}

TEST_F(Layouts, FixedCellsStackUpwardsFromBelow) {
    auto& group = Make<FixedVerticalLayoutGroup>(2);
    group.setSizeFactor(0.05f);
    group.setPadding({0, 0, 3, 7});
    group.setChildAlignment(Alignment::LowerLeft);
    Frame();
    // The cells are 0.05 x 1000 = 50 high, so the box grows to 3 + 100 + 7 = 110. The first child
    // stands at the bottom: 110 - 7 - 50 = 53.
    EXPECT_EQ(Where(child(0)), (Spot{0, 53, 1000, 50}));
    EXPECT_EQ(Where(child(1)), (Spot{0, 3, 1000, 50}));
}

TEST_F(Layouts, NestedGroupsSettleInOneFrame) {
    Make<VerticalFitLayoutGroup>(2);
    auto& stars = child(0).object().Add<FixedHorizontalLayoutGroup>();
    Child(stars.rect());
    CanvasRect& star = Child(stars.rect());
    child(1).object().Add<RowGroup>();
    CanvasRect& wide = Child(child(1));
    Frame();
    // The star is as wide as its group is high, and that height of 50 comes from the outer group.
    // The outer group therefore has to be done before the inner one within the frame.
    EXPECT_EQ(Where(star), (Spot{50, 0, 50, 50}));
    EXPECT_EQ(Where(wide), (Spot{0, 0, 1000, 50}));
}

TEST_F(Layouts, FitGroupsShareByWeight) {
    auto& group = Make<HorizontalFitLayoutGroup>(4);
    child(1).object().Add<LayoutElement>().setFlexibleWidth(2);
    child(3).object().setActive(false);
    group.setPadding({50, 130, 1, 2});
    group.setSpacing(10);
    Frame();
    // The inactive child gets nothing. The others share 1000 - 180 - 20 = 800 by the weights 1, 2
    // and 1, so child 1 gets 400 and starts at 50 + 200 + 10.
    EXPECT_EQ(Where(child(1)), (Spot{260, 1, 400, 97}));
    group.setChildAlignment(Alignment::UpperRight);
    Frame();
    // From the right the first child comes last: 1000 - 130 - 200 = 670.
    EXPECT_EQ(Where(child(0)), (Spot{670, 1, 200, 97}));
}

TEST_F(Layouts, AFitGridFillsFromItsCorner) {
    auto& grid = Make<GridFitLayoutGroup>(5);
    grid.setPadding({40, 160, 5, 15});
    Frame();
    EXPECT_EQ(Where(child(1)), (Spot{440, 5, 400, 40}));
    // The grid has two columns and two rows of 40. The fifth child goes on into a third row at 5 +
    // 2 x 40, and the cells don't shrink for it.
    EXPECT_EQ(Where(child(4)), (Spot{40, 85, 400, 40}));
    grid.setChildAlignment(Alignment::LowerRight);
    grid.rows = 0;
    Frame();
    // No rows count as one, so the cell is 80 high. From the right, child 1 stands in the left
    // column.
    EXPECT_EQ(Where(child(1)), (Spot{40, 5, 400, 80}));
}

TEST_F(Layouts, ASequenceStacksBySizeFactors) {
    auto& group = Make<SequentialLayoutGroup>(1);
    auto& element = box.object().Add<LayoutElement>();
    group.setPadding({5, 7, 0, 0});
    group.spacing = 10;
    // Made outside the box. Add takes it in as a child and gives it half the unit, which is the
    // box height of 100.
    const Ref<CanvasRect> half = &Object::Make().Add<CanvasRect>();
    group.Add(*half, 0.5f);
    CanvasRect& nest = Child(box);
    nest.object().Add<SequentialItem>();
    nest.object().Add<SequentialItemGroup>().spacing = 3;
    Child(nest).object().Add<SequentialItem>();
    auto& inner = Child(nest).object().Add<SequentialItem>();
    inner.sizeFactor = 2;
    Frame();
    EXPECT_EQ(Where(*half), (Spot{115, 0, 50, 100}));
    EXPECT_EQ(Where(nest), (Spot{175, 0, 300, 100}));
    EXPECT_EQ(Where(inner.rect()), (Spot{103, 0, 200, 100}));
    // 5 + 100 + 10 + 50 + 10 + 300 + 7. The 300 of the nest come from the factors 1 and 2 of its
    // items.
    EXPECT_EQ(element.minWidth(), 482);

    // The first item can't go further up, so the order stays. The inactive child keeps its index
    // but gives up its room, and the half moves to the padding at 5.
    group.MoveUp(0);
    child(0).object().setActive(false);
    group.setIgnoreInactiveChild(true);
    Frame();
    EXPECT_EQ(group.IndexOf(*half), 1);
    EXPECT_EQ(Where(*half)[0], 5);

    group.ClearAndDestroy();
    Frame();
    EXPECT_FALSE(half);
    // Only the padding 5 + 7 is left.
    EXPECT_EQ(element.minWidth(), 12);
}

TEST_F(Layouts, ASequenceFollowsItsReferenceAndTheScreen) {
    Display::SetSize(600, 400);
    auto& group = Make<SequentialLayoutGroup>(2);
    group.vertical = true;
    group.sizeRef = &Child(*box.parent());
    box.object().Add<DynamicLayoutGroupSpace>();
    Frames(4, 0);
    group.sizeRef->setSize({30, 70});
    Frame();
    // A vertical group takes the width of the reference as the height of an item: 30, plus a space
    // of 20, which is 2 percent of 600 + 400. Inversed, it takes the height: 70 + 20 = 90, at once
    // and without a Frame.
    EXPECT_EQ(Where(child(1)), (Spot{0, 50, 1000, 30}));
    group.setRefInverse(true);
    EXPECT_EQ(Where(child(1)), (Spot{0, 90, 1000, 70}));
}

// ---- DynamicScrollView ----

class Filler : public Component {
public:
    void Fill(Object& row, int index, const RowData& data) {
        // The name records the index at the time of filling. A row that is kept while its index
        // changes still shows the old one.
        row.name = std::to_string(index) + ":" + std::to_string(*data.As<const int>());
        ++made;
        if (clears) clears->Clear();
    }

    int made = 0;
    Ref<DynamicScrollView> clears;
};

// A thousand rows of 40 in a view of 100.
class LongList : public Layouts {
protected:
    LongList() {
        // The content hangs from its upper left corner, so a growing list extends downwards.
        content.setPivot({0, 1});
        content.Set({0, 1}, {0, 1});
        scroll.content = &content;
        list.itemPrefab = &Object::Make().Add<CanvasRect>().object();
        list.itemSizeFactor = 0.04f;
        list.initialize.Add(&filler, &Filler::Fill);
        // The list and the test share each number, since items are found by their pointer and not
        // by their value.
        for (int i = 0; i < 1000; ++i) list.Add(numbers.emplace_back(std::make_shared<int>(i)));
    }

    Lines Shown() const {
        Lines names;
        for (const Object* row : list.Items()) {
            // A row that was never made is null, and one that has left the view is inactive.
            if (row && row->activeInTree()) names.push_back(row->name);
        }
        return names;
    }
    Spot RowAt(int index) const { return Where(list.GetObject(index)->Need<CanvasRect>()); }

    CanvasRect& content = Child(box);
    ScrollView& scroll = box.object().Add<ScrollView>();
    DynamicScrollView& list = box.object().Add<DynamicScrollView>();
    Filler& filler = Object::Make().Add<Filler>();
    std::vector<std::shared_ptr<int>> numbers;
};

TEST_F(LongList, MakesRowsOnceAndOnlyInView) {
    Frames(4, 0);
    // The view of 100 shows two and a half rows, so three are made.
    EXPECT_EQ(Shown(), (Lines{"0:0", "1:1", "2:2"}));
    const Ref<Object> first = list.GetObject(0);
    list.ScrollTo(numbers.back());
    Frame();
    EXPECT_EQ(Shown(), (Lines{"997:997", "998:998", "999:999"}));
    list.ScrollTo(numbers.front());
    Frame();
    EXPECT_TRUE(first->activeInTree());
    // Three rows at the start and three at the end. Coming back switches the old rows on again
    // without filling them.
    EXPECT_EQ(filler.made, 6);

    const Ref<Object> released = list.GetObject(999);
    box.object().Destroy();
    Frames(2, 0);
    EXPECT_FALSE(released);
    EXPECT_EQ(Logged(), Lines{});
}

TEST_F(LongList, ClosesUpAndFollowsItsShape) {
    Frame();
    const Ref<Object> removed = list.GetObject(0);
    // An equal number behind another pointer is a different item.
    EXPECT_FALSE(list.Remove(std::make_shared<int>(0)));
    EXPECT_TRUE(list.Remove(numbers[0]));
    list.SetActive(numbers[1], false);
    list.padding = {1, 2, 3, 4};
    list.spacing = 5;
    list.Insert(2, std::make_shared<int>(-1), 0.5f);
    Frame();
    EXPECT_FALSE(removed);
    // The row of 2 was filled at index 2 and is kept, while the inserted item now has that index.
    EXPECT_EQ(Shown(), (Lines{"2:2", "2:-1", "3:3"}));
    // The hidden item takes neither room nor spacing: 3 + 40 + 5 + 20 + 5 = 73.
    EXPECT_EQ(RowAt(3), (Spot{1, 73, 997, 40}));
    EXPECT_NEAR(content.height(), 3 + 998 * 45 + 20 + 4, 0.5);

    box.setSize({500, 100});
    Frame();
    // With half the width the rows shrink to 20 and 10, so the row starts at 3 + 20 + 5 + 10 + 5 =
    // 43.
    EXPECT_EQ(RowAt(3), (Spot{1, 43, 497, 20}));
}

TEST_F(LongList, RunsSideways) {
    list.vertical = false;
    // Sideways the factor refers to the height: 4 x 100 = 400.
    list.itemSizeFactor = 4;
    Frames(2, 0);
    EXPECT_EQ(Shown().size(), 3u);
    EXPECT_EQ(RowAt(2), (Spot{800, 0, 400, 100}));
    list.ScrollTo(numbers.back());
    Frame();
    EXPECT_EQ(Shown().back(), "999:999");
}

TEST_F(LongList, MovesItemsWithinItsEnds) {
    // Up means towards higher indices here. At either end a step has no effect, but an index
    // outside the list or an unknown item throws.
    list.MoveUp(numbers[0]);
    list.MoveDown(0);
    list.MoveUp(999);
    list.MoveDown(3);
    list.Switch(numbers[5], numbers[999]);
    std::vector<int> order;
    for (const int index : {0, 1, 2, 3, 5, 999}) order.push_back(*list.at(index).As<int>());
    EXPECT_EQ(order, (std::vector{1, 0, 3, 2, 999, 5}));
    EXPECT_THROW(list.MoveUp(1000), IndexError);
    EXPECT_THROW(list.MoveDown(-1), IndexError);
    EXPECT_THROW(list.MoveUp(&filler), InvalidOperation);
}

TEST_F(LongList, TellsKindsOfDataApart) {
    list.Add(&filler);
    // An item may be a component as well as shared data. Asking for another type than the stored
    // one gives null.
    EXPECT_EQ(list.at(1000).As<Filler>(), &filler);
    EXPECT_FALSE(list.at(1000).As<int>());
    EXPECT_FALSE(list.at(0).As<float>());
    EXPECT_EQ(list.IndexOf(Ref(&filler)), 1000);
}

TEST_F(LongList, MayBeClearedByARow) {
    // The list is emptied while it is still making its first row, with the scroll to item 5
    // already asked for. No row and no height may remain.
    filler.clears = &list;
    list.ScrollTo(numbers[5]);
    Frames(2, 0);
    EXPECT_EQ(content.height(), 0);
    EXPECT_TRUE(content.object().children().empty());
    EXPECT_EQ(Logged(), Lines{});
}

} // namespace
