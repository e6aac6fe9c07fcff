// Tests the functions for angles, shapes, the screen and bits.
#include "framework/core/values/MathHelper.h"

#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/canvas/Canvas.h"
#include "engine/math/Box.h"
#include "engine/math/Rect.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/ui/RectTransformData.h"

using Engine::Box;
using Engine::Rect;
using Engine::Vector2;
using Engine::Vector3;
namespace MathHelper = Olvex::Framework::MathHelper;

namespace {

TEST(MathHelper, MeasuresOnTheGround) {
    struct Case {
        Vector3 direction;
        float heading, height;
    };
    // Headings start at the z axis and grow towards x, so x is 90 and -z is 180. A direction
    // without any extent on the ground has both angles 0, even when it points straight up.
    for (const Case& each : {Case{{1, 5, 0}, 90, 78.69007f},
                             {{0, 0, -1}, 180, 0},
                             {{-1, -1, 0}, -90, -45},
                             {{0, 0, 0}, 0, 0},
                             {{0, 1, 0}, 0, 0}}) {
        EXPECT_FLOAT_EQ(MathHelper::HorizontalAngle(each.direction), each.heading);
        EXPECT_FLOAT_EQ(MathHelper::VerticalAngle(each.direction), each.height);
    }
    // The difference in height of 12 is ignored, which leaves the root of 3² + 4².
    EXPECT_EQ(MathHelper::HorizontalDistance({0, 5, 0}, {3, -7, 4}), 5);
    // With two directions the result is the turn from the first to the second: from 90 to -135 it
    // is -225, which is the same as 135.
    EXPECT_FLOAT_EQ(MathHelper::HorizontalAngle({1, 9, 0}, {-1, 0, -1}), 135);

    Vector3 vector{3, 7, 4};
    // The function changes the vector in place and returns its former length on the ground. The
    // height is dropped first, so 3 and 4 are divided by 5.
    EXPECT_EQ(MathHelper::NormalizeAndMagnitudeH(vector), 5);
    EXPECT_EQ(vector, Vector3(0.6f, 0, 0.8f));
    // So short a vector counts as zero. It is cleared instead of being stretched to a length of 1,
    // which would magnify mere rounding errors.
    vector = {0, 0, 0.000005f};
    EXPECT_EQ(MathHelper::NormalizeAndMagnitude(vector), 0);
    EXPECT_EQ(vector.z, 0);
}

TEST(MathHelper, BringsEveryAngleIntoOneTurn) {
    struct Case {
        float angle, half, full;
    };
    // Both ends of each range can occur. Half a turn keeps its sign (540 gives 180, -540 gives
    // -180), and whole turns give 360 when positive but 0 when negative.
    for (const Case& each : {Case{540, 180, 180},
                             {-540, -180, 180},
                             {190, -170, 190},
                             {-30, -30, 330},
                             {720, 0, 360},
                             {-720, 0, 0},
                             {360, 0, 360}}) {
        EXPECT_EQ(MathHelper::ClampAngle180(each.angle), each.half) << each.angle;
        EXPECT_EQ(MathHelper::ClampAngle360(each.angle), each.full) << each.angle;
    }
    // For numbers so large that a full turn is less than their precision.
    for (const float huge : {1e30f, -1e30f}) {
        // Adding or subtracting 360 leaves such a number unchanged, so doing this repeatedly until
        // the angle fits would never end.
        EXPECT_LE(std::abs(MathHelper::ClampAngle180(huge)), 180);
        // A distance of at most 180 from 180 means a result from 0 to 360.
        EXPECT_LE(std::abs(MathHelper::ClampAngle360(huge) - 180), 180);
    }
    EXPECT_EQ(MathHelper::LerpAngle(350, 10, 0.5f), 360);
    EXPECT_EQ(MathHelper::LerpAngle(10, 350, 0.5f), 360);
    // The two angles are exactly half a turn apart, so both ways are equally short. The one
    // through 180 is taken, not the one through 0.
    EXPECT_EQ(MathHelper::LerpAngle(-90, 90, 0.5f), 180);
    // The parts along the axis, here the heights 5 and -2, don't count. About the upward axis, a
    // turn from z to x is positive.
    EXPECT_FLOAT_EQ(MathHelper::AngleAroundAxis({0, 5, 1}, {1, -2, 0}, Vector3::Up), 90);
    EXPECT_FLOAT_EQ(MathHelper::AngleAroundAxis({1, 0, 0}, {0, 0, 1}, Vector3::Up), -90);
}

TEST(MathHelper, FindsTheSpaceOfATurnedBox) {
    Engine::Object& object = Engine::Object::Make();
    object.place().Set({10, 0, 0}, Engine::Quaternion::Euler(0, 90, 0));
    const Box box({0, 0, 2}, {2, 2, 4}); // now it extends along the world's x axis
    // The local centre (0, 0, 2) becomes (2, 0, 0) through the turn and (12, 0, 0) through the
    // position. The lengths along x and z change places.
    const Box space = MathHelper::GetOccupiedSpace(box, object.place());
    EXPECT_EQ(space.center, Vector3(12, 0, 0));
    EXPECT_EQ(space.size(), Vector3(4, 2, 2));
    // In the world the box reaches from 10 to 14 along x and from -1 to 1 along z, so this point
    // lies just inside and the next one just outside.
    EXPECT_TRUE(MathHelper::IsPointInOABB({13.9f, 0, 0.9f}, box, object.place()));
    EXPECT_FALSE(MathHelper::IsPointInOABB({9.9f, 0, 0}, box, object.place()));
}

TEST(MathHelper, WalksACircle) {
    // The second argument closes the circle by repeating the first point, so four points become
    // five. The path starts at z and goes towards x.
    const std::vector<Vector3> path = MathHelper::GetCirclePath(4, true);
    const std::vector<Vector3> expected{{0, 0, 1}, {1, 0, 0}, {0, 0, -1}, {-1, 0, 0}, {0, 0, 1}};
    EXPECT_EQ(path, expected);
    EXPECT_THROW(MathHelper::GetCirclePath(2), Engine::ArgumentError);
}

TEST(MathHelper, CrossesLines) {
    struct Case {
        Vector2 a, b, c, d;
        // For lines the points only give a direction, and the lines go on without end. For
        // segments the crossing must also lie within both pieces.
        std::optional<Vector2> lines, segments;
    };
    const std::optional<Vector2> none;
    for (const Case& each : {
             Case{{0, 0}, {4, 4}, {0, 4}, {4, 0}, Vector2(2, 2), Vector2(2, 2)},
             {{0, 0}, {1, 1}, {0, 4}, {4, 0}, Vector2(2, 2), none}, // the first line ends before the second one
             {{0, 0}, {4, 4}, {0, 4}, {1, 3}, Vector2(2, 2), none}, // the second line ends before the first one
             {{0, 0}, {2, 2}, {0, 4}, {4, 0}, Vector2(2, 2), Vector2(2, 2)}, // the end of one line touches the other
             {{0, 0}, {4, 0}, {0, 1}, {4, 1}, none, none},                   // parallel
             {{0, 0}, {4, 4}, {4, 4}, {8, 0}, Vector2(4, 4), none},          // common end point
             {{1, 1}, {1, 1}, {0, 4}, {4, 0}, none, none},
         }) {
        EXPECT_EQ(MathHelper::LineLineIntersection(each.a, each.b, each.c, each.d), each.lines);
        EXPECT_EQ(MathHelper::LineLineSegmentIntersection(each.a, each.b, each.c, each.d), each.segments);
    }
}

TEST(MathHelper, KnowsTriangles) {
    const Vector2 a{0, 0};
    const Vector2 b{4, 0};
    const Vector2 c{0, 4};
    // The order of the corners, clockwise or not, makes no difference.
    EXPECT_TRUE(MathHelper::IsPointInTriangle({1, 1}, a, b, c));
    EXPECT_TRUE(MathHelper::IsPointInTriangle({1, 1}, a, c, b));
    EXPECT_FALSE(MathHelper::IsPointInTriangle({3, 3}, a, b, c));
    // The three numbers are the weights of a, b and c and add up to 1: 0.25 * 0 + 0.25 * 4 + 0.5 *
    // 0 = 1 for x, and 0.5 * 4 = 2 for y.
    EXPECT_EQ(MathHelper::Barycentric({1, 2}, a, b, c), Vector3(0.25f, 0.25f, 0.5f));
    // This triangle has no area, so dividing by the area is impossible. The point still gets
    // finite weights.
    EXPECT_EQ(MathHelper::Barycentric(b, a, b, b), Vector3(0, 1, 0));
}

TEST(MathHelper, KnowsRectangles) {
    const Rect rect(0, 0, 4, 2);
    // The ray starts at the centre (2, 1). The way to the point is (1, 0.25), and doubled it
    // reaches the right edge at (4, 1.5). A point within the rectangle only gives the direction.
    EXPECT_EQ(MathHelper::IntersectRectWithRayFromCenter(rect, {3, 1.25f}), Vector2(4, 1.5f));
    // The way is (-1, -10). A tenth of it leads to the edge at y = 0.
    EXPECT_EQ(MathHelper::IntersectRectWithRayFromCenter(rect, {1, -9}), Vector2(1.9f, 0));
    EXPECT_EQ(MathHelper::DistancePointToRectangle({1, 1}, rect), 0);
    EXPECT_EQ(MathHelper::DistancePointToRectangle({-3, 1}, rect), 3);
    // The nearest corner is (4, 2). It is 3 away along x and 4 along y, which makes 5.
    EXPECT_EQ(MathHelper::DistancePointToRectangle({7, 6}, rect), 5);
    // The numbers are x, y, width and height: the second rectangle reaches from 3 to 8 and from 1
    // to 6, so a square of 1 by 1 is common to both.
    EXPECT_EQ(MathHelper::Intersect(rect, {3, 1, 5, 5}), Rect(3, 1, 1, 1));
    EXPECT_EQ(MathHelper::Intersect(rect, {4, 0, 1, 1}), Rect()); // without a common area
    EXPECT_EQ(MathHelper::Union(rect, {6, -1, 1, 1}), Rect(0, -1, 7, 3));
}

TEST(MathHelper, FindsWhatACameraSees) {
    Engine::Display::SetSize(1600, 800);
    Engine::Camera& camera = Engine::Object::Make().Add<Engine::Camera>();
    camera.fieldOfView = 90;
    // At 90 degrees the height seen is 2 * 5 * tan(45°) = 10, and the display is twice as wide as
    // it is high.
    EXPECT_FLOAT_EQ(MathHelper::FrustumHeightAtDistance(camera, 5), 10);
    EXPECT_FLOAT_EQ(MathHelper::FrustumWidthAtDistance(camera, 5), 20);
    // This is the reverse question: the distance at which a height of 10, or in the next line a
    // width of 20, just fills the view.
    EXPECT_FLOAT_EQ(MathHelper::FrameFrustumHeight(camera, 10), 5);
    EXPECT_FLOAT_EQ(MathHelper::FrameFrustumWidth(camera, 20), 5);
    EXPECT_FLOAT_EQ(MathHelper::OrthographicWidth(camera), 20);
}

TEST(MathHelper, MeasuresTheScreenFromTheTop) {
    Engine::Display::SetSize(1600, 800);
    Engine::Canvas& canvas = Engine::Object::Make().Add<Engine::Canvas>();
    Engine::CanvasRect& rect = canvas.object().MakeChild().Add<Engine::CanvasRect>();
    // Both anchors are the upper left corner, and the offsets count upwards, so everything below
    // the top is negative. The result counts downwards: the upper edge at -20 becomes y = 20, and
    // the height is 50 - 20 = 30.
    rect.Set({0, 1}, {0, 1}, {100, -50}, {300, -20});
    EXPECT_EQ(MathHelper::GetScreenRect(rect, canvas), Rect(100, 20, 200, 30));
}

// The result doesn't depend on the parent's pivot or on its other children.
TEST(MathHelper, ExpressesALayoutAsFractions) {
    Engine::CanvasRect& parent = Engine::Object::Make().Add<Engine::CanvasRect>();
    parent.setSize({400, 200});
    parent.setPivot({0, 0});
    parent.object().MakeChild().Add<Engine::CanvasRect>().setSize({9000, 9000});
    Engine::CanvasRect& rect = parent.object().MakeChild().Add<Engine::CanvasRect>();
    rect.Set({0, 1}, {0, 1}, {100, -50}, {300, -20});
    const auto corners = rect.worldCorners();
    Olvex::Framework::RectTransformData layout = MathHelper::GetRelative(rect);
    // In a parent of 400 by 200 the left edge is 100 / 400, and the lower edge is (200 - 50) /
    // 200. The other two edges follow in the same way.
    EXPECT_EQ(layout.anchorMin, Vector2(0.25f, 0.75f));
    EXPECT_EQ(layout.anchorMax, Vector2(0.75f, 0.9f));
    // The fractions must describe the same place, so applying them may not move the corners by
    // more than rounding.
    layout.ApplyTo(rect);
    for (size_t i = 0; i < corners.size(); ++i) EXPECT_LT(Vector3::Distance(rect.worldCorners()[i], corners[i]), 1e-3f);

    parent.setSize({0, 0}); // no fractions are possible in an empty parent
    EXPECT_EQ(MathHelper::GetRelative(rect).anchorMin, rect.anchorMin());
}

TEST(MathHelper, StretchesValues) {
    // The list is taken by value because Normalize changes the list it is given.
    const auto normalized = [](std::vector<float> values, float min, float max) {
        MathHelper::Normalize(values, min, max);
        return values;
    };
    using Values = std::vector<float>;
    EXPECT_EQ(normalized({0, 2, 4}, 0, 1), Values({0, 0.5f, 1}));
    // The lowest value starts at 1 and only smaller numbers replace it: (5 - 1) / (10 - 1) = 4 /
    // 9.
    EXPECT_EQ(normalized({5, 10}, 0, 1), Values({4 / 9.0f, 1})); // 1 is treated as the lowest value
    // Equal values have no span to divide by. They stay as they are, or are raised to the minimum
    // as in the next line.
    EXPECT_EQ(normalized({0.5f, 0.5f}, 0, 1), Values({0.5f, 0.5f}));
    EXPECT_EQ(normalized({0, 0}, 0.1f, 1), Values({0.1f, 0.1f}));
}

TEST(MathHelper, WritesSizes) {
    struct Case {
        int64_t value;
        int decimals;
        const char* text;
    };
    // Each unit is 1024 times the one before. Zeros at the end are left out even with two
    // decimals, and the largest number is rounded up to 8.
    for (const Case& each : {Case{0, 0, "0 bytes"},
                             {1023, 0, "1023 bytes"},
                             {1024, 0, "1 KB"},
                             {1536, 1, "1.5 KB"},
                             {int64_t{1} << 30, 2, "1 GB"},
                             {INT64_MAX, 0, "8 EB"}}) {
        EXPECT_EQ(MathHelper::SizeSuffix(each.value, each.decimals), each.text);
    }
    EXPECT_THROW(MathHelper::SizeSuffix(-1), Engine::ArgumentError);
    EXPECT_EQ(MathHelper::TimeToNextUpdate(5.25f), 0.75f);
    // On a whole number the wait is a full 1, never 0.
    EXPECT_EQ(MathHelper::TimeToNextUpdate(5), 1);
}

TEST(MathHelper, ExchangesBytes) {
    // The index goes round after the four bytes of an int: 4 means the lowest byte and -1 the
    // highest.
    EXPECT_EQ(MathHelper::GetByte(-2, 4), 0xFE);
    EXPECT_EQ(MathHelper::GetByte(0x11223344, -1), 0x11);
    EXPECT_EQ(MathHelper::ReplaceByte(0x11223344, 3, 0xFF), static_cast<int>(0xFF223344));
    // Byte 5 starts at bit 40, so its 1 becomes a 2. The work must be done in 64 bits here.
    EXPECT_EQ(MathHelper::ReplaceByte(int64_t{1} << 40, 5, 2), int64_t{2} << 40);
}

} // namespace

TEST(MathHelper, BitsAreCountedRoundAndNarrowValuesLackTheHighOnes) {
    using namespace Olvex::Framework::MathHelper;
    EXPECT_TRUE(BitCheck(7, 5));
    // Each bit of the second number must be set. 5 needs bits 0 and 2, but 4 has bit 2 only.
    EXPECT_FALSE(BitCheck(uint8_t{4}, uint8_t{5}));
    EXPECT_EQ(AddBits(4, 5), 5);
    // -1 has all its bits set, and without bits 0 and 2 it is -6.
    EXPECT_EQ(RemoveBits(int16_t{-1}, int16_t{5}), -6);
    // Positions go round after 32, so 33 means bit 1, and -1 means bit 31.
    EXPECT_TRUE(GetBit(2, 33));
    EXPECT_TRUE(GetBit(INT32_MIN, -1));
    // A narrow value doesn't go round after its own 8 bits. Bit 9 would otherwise be bit 1, which
    // is set.
    EXPECT_FALSE(GetBit(uint8_t{255}, 9));
    EXPECT_EQ(ReplaceBit(7, 33, false), 5);
    EXPECT_EQ(ReplaceBit(uint16_t{1}, 15, true), 0x8001);
    // Bit 9 is set during the calculation but gets lost when the result becomes 8 bits wide again.
    EXPECT_EQ(ReplaceBit(uint8_t{1}, 9, true), 1);
}
