// Tests the mathematical functions and vectors.
#include "engine/math/Math.h"

#include "engine/math/ByteColor.h"
#include "engine/math/Vector3.h"

namespace Engine {
namespace {

// Checks number and vector functions at the places where they change their behaviour: tolerances,
// the turn at 180 degrees, clamping, and lengths near zero. Cases are either compared with exact
// results or, for damping, stepped through frame by frame with the velocity carried along. Numbers
// and vectors are damped side by side, since both must follow the same path.
TEST(Math, ComparesByTheSizeOfTheNumbers) {
    EXPECT_TRUE(Math::Approximately(1000000, 1000000.5f));
    EXPECT_FALSE(Math::Approximately(1, 1.00001f));
    // Beside 0 a relative tolerance vanishes, so a tiny fixed one of some Epsilons remains.
    EXPECT_TRUE(Math::Approximately(0, Math::Epsilon * 7));
    EXPECT_FALSE(Math::Approximately(0, 1e-30f));
}

TEST(Math, TurnsTheShortWay) {
    struct Case {
        float from, to, delta;
    };
    // The difference lies above -180 and goes up to 180 itself, so 181 becomes -179, and whole
    // turns as in -720 drop out.
    for (const Case& each :
         {Case{350, 10, 20}, {10, 350, -20}, {0, 180, 180}, {0, 181, -179}, {180, 0, 180}, {-720, 30, 30}}) {
        EXPECT_FLOAT_EQ(Math::DeltaAngle(each.from, each.to), each.delta) << each.from << " to " << each.to;
        // The result is not brought back below 360: halfway from 350 to 10 is 360.
        EXPECT_FLOAT_EQ(Math::LerpAngle(each.from, each.to, 0.5f), each.from + each.delta / 2);
    }
    float angle = 350;
    // The angle runs on past 360 up to 370, which is the same direction as 10. The next step finds
    // nothing left to turn and returns the target as it was given.
    for (const float expected : {355.0f, 360.0f, 365.0f, 370.0f, 10.0f}) {
        EXPECT_EQ(angle = Math::MoveTowardsAngle(angle, 10, 5), expected);
    }
}

// Values are held between 0 and 1 and then rounded, not cut: 0.498 * 255 = 126.99 becomes 127.
TEST(Color, GoesToTheNearestByte) { EXPECT_EQ(ByteColor(Color(-1, 2, 0.5f, 0.498f)), ByteColor(0, 255, 128, 127)); }

// The value must reach the target without going beyond it, for any frame time, for numbers and for vectors.
TEST(Math, FollowsATargetLikeADampedSpring) {
    // The longest frame time covers the whole 3 seconds in one step, which alone must arrive
    // without overshooting.
    for (const float frameTime : {0.001f, 0.02f, 0.3f, 5.0f}) {
        float value = 0;
        float velocity = 0;
        Vector3 point;
        Vector3 pointVelocity;
        for (float time = 0; time < 3; time += frameTime) {
            const float before = value;
            value = Math::SmoothDamp(value, 10, velocity, 0.3f, Math::Infinity, frameTime);
            point = Vector3::SmoothDamp(point, {0, 10, 0}, pointVelocity, 0.3f, Math::Infinity, frameTime);
            EXPECT_GE(value, before);
            EXPECT_LE(value, 10);
            EXPECT_NEAR(point.y, value, 1e-4f);
        }
        EXPECT_NEAR(value, 10, 0.05f) << frameTime;
    }
    // With a speed limit the value moves no faster than that.
    float value = 0;
    float velocity = 0;
    // 100 frames of 0.01 seconds make 1 second, so a speed of 5 allows a way of 5 at most. More
    // than 3 shows that the limit is nearly used.
    for (int frame = 0; frame < 100; ++frame) value = Math::SmoothDamp(value, 1000, velocity, 0.3f, 5, 0.01f);
    EXPECT_GT(value, 3);
    EXPECT_LE(value, 5);
}

TEST(Vector, HasNoDirectionWhenTooShort) {
    // The shortest length that still has a direction lies between 0.000009 and 0.00002; below it
    // the result is the zero vector. Equality of vectors has a tolerance of similar size.
    EXPECT_EQ(Vector3(0, 0, 0.00002f).normalized(), Vector3::Forward);
    EXPECT_EQ(Vector3(0, 0, 0.000009f).normalized().z, 0);
    EXPECT_EQ(Vector3(1, 1, 1), Vector3(1.000005f, 1, 1));
    EXPECT_NE(Vector3(1, 1, 1), Vector3(1.00002f, 1, 1));
}

TEST(Vector, TurnsAndGrowsTowardsAnother) {
    const Vector3 from{0, 0, 2};
    const Vector3 to{4, 0, 0};
    // Halfway in angle, 45 degrees, and in length, (2 + 4) / 2 = 3, which gives 3 * sqrt(0.5)
    // along x and z.
    const float half = 3 * std::sqrt(0.5f);
    EXPECT_LT(Vector3::Distance(Vector3::Slerp(from, to, 0.5f), {half, 0, half}), 1e-5f);
    EXPECT_LT(Vector3::Distance(Vector3::RotateTowards(from, to, 45, 1), {half, 0, half}), 1e-5f);
    // Only 90 degrees lie between the two, so the turn stops at the target, while the length grows
    // by no more than 1.
    EXPECT_LT(Vector3::Distance(Vector3::RotateTowards(from, to, 100, 1), {3, 0, 0}), 1e-5f);
    EXPECT_EQ(Vector3::RotateTowards(from, -from, 90, 0).length(), 2); // for opposite vectors any axis is valid
    EXPECT_NEAR(Vector3::Angle(Vector3::RotateTowards(from, -from, 90, 0), from), 90, 1e-3f);
    // The zero vector has no direction to turn from, so the result is the straight blend.
    EXPECT_EQ(Vector3::Slerp({}, to, 0.5f), Vector3(2, 0, 0));
}

} // namespace
} // namespace Engine
