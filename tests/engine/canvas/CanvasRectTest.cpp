// Tests the position and size of rectangles on a canvas.
#include "engine/canvas/CanvasRect.h"

#include <gtest/gtest.h>

#include "engine/canvas/Canvas.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace {

// A canvas of 1000 by 500 with a panel of 400 by 200 at (100, 50).
class CanvasRectTest : public testing::Test {
protected:
    CanvasRectTest() {
        Display::SetSize(1000, 500);
        canvas.Add<Canvas>();
        // Both anchors are the canvas's lower left corner, so the two offsets are simply the
        // panel's corners.
        panel.Set({0, 0}, {0, 0}, {100, 50}, {500, 250});
    }

    static CanvasRect& AddTo(Object& parent) { return parent.MakeChild().Add<CanvasRect>(); }
    // The corners run clockwise from the lower left: upper left, upper right, lower right.
    static void ExpectCorners(const CanvasRect& rect, const Vector2& lowerLeft, const Vector2& upperRight) {
        const auto corners = rect.worldCorners();
        EXPECT_EQ(corners[0], Vector3(lowerLeft.x, lowerLeft.y, 0));
        EXPECT_EQ(corners[1], Vector3(lowerLeft.x, upperRight.y, 0));
        EXPECT_EQ(corners[2], Vector3(upperRight.x, upperRight.y, 0));
        EXPECT_EQ(corners[3], Vector3(upperRight.x, lowerLeft.y, 0));
    }

    Object& canvas = Object::Make("Canvas");
    CanvasRect& panel = AddTo(canvas);
};

TEST_F(CanvasRectTest, FollowsFromAnchorsOffsetsAndPivot) {
    // A corner is the parent's lower left corner plus anchor times parent size plus offset. In the
    // second row the left edge is 100 + 0 * 400 + 10 = 110 and the right edge 100 + 1 * 400 - 30 =
    // 470. The anchored position is the pivot's distance from the same relative point between the
    // anchors: (110, 210) - (100, 250) = (10, -40). The last row has a pivot outside its
    // rectangle, which is allowed.
    const struct {
        Vector2 anchorMin, anchorMax, offsetMin, offsetMax, pivot;
        Vector2 lowerLeft, upperRight, size, anchoredPosition;
    } cases[] = {
        {{0, 0}, {1, 1}, {0, 0}, {0, 0}, {0.5f, 0.5f}, {100, 50}, {500, 250}, {400, 200}, {0, 0}},
        {{0, 0}, {1, 1}, {10, 20}, {-30, -40}, {0, 1}, {110, 70}, {470, 210}, {360, 140}, {10, -40}},
        {{0.5f, 0.5f}, {0.5f, 0.5f}, {-50, -10}, {50, 30}, {0.5f, 0.5f}, {250, 140}, {350, 180}, {100, 40}, {0, 10}},
        {{1, 1}, {1, 1}, {-60, -60}, {0, 0}, {1, 0}, {440, 190}, {500, 250}, {60, 60}, {0, -60}},
        {{0, 1}, {1, 1}, {0, -30}, {0, 0}, {0.5f, 0.5f}, {100, 220}, {500, 250}, {400, 30}, {0, -15}},
        {{0.25f, 0}, {0.5f, 1}, {0, 0}, {0, 0}, {2, -1}, {200, 50}, {300, 250}, {100, 200}, {0, 0}},
    };
    for (const auto& each : cases) {
        // The order of the assignments must make no difference.
        CanvasRect& one = AddTo(panel.object());
        one.setPivot(each.pivot);
        one.setOffsetMax(each.offsetMax);
        one.setOffsetMin(each.offsetMin);
        // Writing an anchor keeps the offsets and moves the corners. If it kept the corners
        // instead, this order would give another result than Set.
        one.setAnchorMin(each.anchorMin);
        one.setAnchorMax(each.anchorMax);
        CanvasRect& other = AddTo(panel.object());
        other.Set(each.anchorMin, each.anchorMax, each.offsetMin, each.offsetMax);
        other.setPivot(each.pivot);
        for (const CanvasRect* rect : {&one, &other}) {
            ExpectCorners(*rect, each.lowerLeft, each.upperRight);
            EXPECT_EQ(rect->size(), each.size);
            EXPECT_EQ(rect->anchoredPosition(), each.anchoredPosition);
        }
    }
}

TEST_F(CanvasRectTest, DerivedValuesCanBeWritten) {
    CanvasRect& rect = AddTo(panel.object());
    // The rectangle now spans (100, 50) to (400, 100), and the pivot set next lies in the middle
    // of its left edge, at (100, 75).
    rect.Set({0, 0}, {1, 0}, {0, 0}, {-100, 50});
    rect.setPivot({0, 0.5f});

    rect.setSize({200, 100}); // the pivot stays where it is
    ExpectCorners(rect, {100, 25}, {300, 125});
    // The anchored size is what the size adds to the span of the anchors: 200 - 400 = -200 across,
    // and 100 - 0 = 100 upwards.
    EXPECT_EQ(rect.anchoredSize(), Vector2(-200, 100));
    rect.setAnchoredPosition({10, 50});
    ExpectCorners(rect, {110, 50}, {310, 150});
    // The position of the place is that of the pivot, so the rectangle reaches 50 below and above
    // y = 100.
    rect.place().setPosition({100, 100, 0});
    ExpectCorners(rect, {100, 50}, {300, 150});
    EXPECT_EQ(rect.offsetMin(), Vector2(0, 0));
    // Measured from the parent's top at 250: the upper edge lies 20 below it, at 230, and the
    // height becomes 30. The horizontal axis stays as it was.
    rect.PlaceFromEdge(Axis::Vertical, 20, 30);
    ExpectCorners(rect, {100, 200}, {300, 230});
}

TEST_F(CanvasRectTest, ParentsMoveAndStretchWhatIsBelow) {
    CanvasRect& child = AddTo(panel.object());
    child.FillParent();
    CanvasRect& leaf = AddTo(child.object());
    leaf.Set({1, 1}, {1, 1}, {-10, -10}, {0, 0});
    ExpectCorners(leaf, {490, 240}, {500, 250});
    // Clears the mark left by the layout above, so that the check below sees just the effect of
    // the panel, two levels up.
    leaf.place().ClearMoved();

    panel.setOffsetMax({600, 350});
    EXPECT_TRUE(leaf.place().moved());
    ExpectCorners(leaf, {590, 340}, {600, 350});
    // The leaf's left edge goes from 590 to 350 + 2 * (590 - 350) = 830.
    panel.place().setLocalScale({2, 2, 1}); // scales about the panel's centre, (350, 200)
    ExpectCorners(leaf, {830, 480}, {850, 500});
    // An object can have one rectangle; a second is refused with an exception.
    EXPECT_THROW(leaf.object().Add<CanvasRect>(), InvalidOperation);
}

TEST_F(CanvasRectTest, AnotherParentKeepsTheCornersOrTheLayout) {
    CanvasRect& other = AddTo(canvas);
    other.FillParent();
    other.place().setLocalScale({0.5f, 0.5f, 1});
    CanvasRect& child = AddTo(panel.object());
    child.FillParent();

    // This way of changing the parent keeps the corners in the world and the anchors, so the
    // offsets and the local scale must make up for the difference.
    child.object().setParent(&other.object());
    ExpectCorners(child, {100, 50}, {500, 250});
    EXPECT_EQ(child.anchorMax(), Vector2(1, 1));
    // The anchors span the new parent's own 1000 by 500, so 400 - 1000 = -600 and 200 - 500 =
    // -300.
    EXPECT_EQ(child.anchoredSize(), Vector2(-600, -300)); // because its scale is now twice that of the new parent

    // With false the layout values and the local scale are kept instead, so the corners may move.
    child.object().SetParent(&panel.object(), false);
    EXPECT_EQ(child.anchoredSize(), Vector2(-600, -300));
    EXPECT_EQ(child.place().localScale(), Vector3(2, 2, 1));
}

} // namespace
