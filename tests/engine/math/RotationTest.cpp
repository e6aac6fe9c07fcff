// Tests quaternions, angles and matrices.
#include <ostream>

#include "engine/math/Matrix4.h"

namespace Engine {

// Checks that quaternions, Euler angles and matrices agree on one convention: left-handed, with
// roll applied first, then pitch, then yaw. Results are mostly compared by turning a vector and
// measuring how far it lands from the expected one, since different numbers can stand for the same
// rotation. The output operator lies in the namespace of the vectors, not in the unnamed one, so
// that googletest finds it when it prints them.
std::ostream& operator<<(std::ostream& out, const Vector3& v) {
    return out << '(' << v.x << ", " << v.y << ", " << v.z << ')';
}

namespace {

// Compares by distance, so the tolerance holds for all three coordinates together.
void ExpectNear(const Vector3& actual, const Vector3& expected, float tolerance = 1e-5f) {
    EXPECT_LE(Vector3::Distance(actual, expected), tolerance) << actual << " instead of " << expected;
}

TEST(Rotation, TurnsAboutEachAxisInTheLeftHandedSense) {
    struct Case {
        Vector3 angles, from, to;
    };
    // The combined cases fix the order. With {90, 0, 90} roll takes right to up and pitch takes up
    // to forward; in the opposite order pitch would leave right alone and the result would be up.
    const Case cases[] = {
        {{0, 90, 0}, Vector3::Forward, Vector3::Right}, // a heading of 90 degrees looks along x
        {{90, 0, 0}, Vector3::Forward, Vector3::Down},  // a positive pitch looks down
        {{0, 0, 90}, Vector3::Right, Vector3::Up},       {{0, 90, 90}, Vector3::Right, Vector3::Up}, // roll, then yaw
        {{90, 90, 0}, Vector3::Up, Vector3::Right},                                                  // pitch, then yaw
        {{90, 0, 90}, Vector3::Right, Vector3::Forward},                                             // roll, then pitch
    };
    for (const Case& each : cases) {
        SCOPED_TRACE(testing::Message() << each.angles << " turns " << each.from);
        const Quaternion rotation = Quaternion::Euler(each.angles);
        ExpectNear(rotation * each.from, each.to);
        ExpectNear(rotation.Inverse() * each.to, each.from);
        // A placement without shift or scaling has to turn points just as the quaternion does.
        ExpectNear(Matrix4::Placement({}, rotation, Vector3::One).TransformPoint(each.from), each.to);
    }
}

TEST(Rotation, ReadsTheAnglesItWasMadeFrom) {
    // Angles come back from 0 up to 360, with the pitch within 90 degrees of level. Two cases lie
    // close to the poles, where rounding errors grow, hence the wide tolerance.
    for (const Vector3& angles : {Vector3{0, 0, 0}, Vector3{0, 180, 0}, Vector3{10, 20, 30}, Vector3{350, 200, 300},
                                  Vector3{89.9f, 45, 300}, Vector3{270.1f, 359, 1}}) {
        ExpectNear(Quaternion::Euler(angles).eulerAngles(), angles, 5e-3f);
    }
    // Equal rotations give equal angles, and at the poles the roll is 0.
    ExpectNear(Quaternion::Euler(100, 20, 30).eulerAngles(), {80, 200, 210}, 1e-3f);
    // At a pole yaw and roll turn about the same axis, so only their combination can be read: 70 -
    // 30 = 40 looking down, and 70 + 30 = 100 looking up.
    ExpectNear(Quaternion::Euler(90, 70, 30).eulerAngles(), {90, 40, 0}, 1e-3f);
    ExpectNear(Quaternion::Euler(-90, 70, 30).eulerAngles(), {270, 100, 0}, 1e-3f);
    // In a float, 360 - 0.000001 rounds to 360, so tiny negative angles need care to stay below
    // it.
    const Vector3 almostNone = Quaternion::Euler(-1e-6f, -1e-6f, 0).eulerAngles();
    EXPECT_LT(almostNone.x, 360);
    EXPECT_LT(almostNone.y, 360);
}

TEST(Rotation, LooksWhereItIsTold) {
    for (const Vector3& forward : {Vector3{1, 2, 3}, Vector3{0, 0, -4}, Vector3{-1, 0.001f, 0}, Vector3{0, 5, 0},
                                   Vector3{0, -5, 0}, Vector3{3, -2, -1}}) {
        const Quaternion rotation = Quaternion::LookRotation(forward);
        ExpectNear(rotation * Vector3::Forward, forward.normalized());
        // Without an up direction given, the view must not roll: up never points below the horizon
        // and right stays level, even when looking straight up or down.
        EXPECT_GE((rotation * Vector3::Up).y, -1e-6f) << forward;
        EXPECT_NEAR((rotation * Vector3::Right).y, 0, 1e-6f) << forward;
    }
    // Without a direction to look in, nothing is turned.
    EXPECT_EQ(Quaternion::LookRotation({}), Quaternion::Identity);
    ExpectNear(Quaternion::LookRotation(Vector3::Forward, Vector3::Right) * Vector3::Up, Vector3::Right);
}

TEST(Rotation, TurnsOneDirectionIntoAnother) {
    // Every pair is tried, also a direction with itself and with its opposite. There the cross
    // product vanishes, and the axis cannot be taken from it.
    const Vector3 directions[] = {{1, 2, 3}, {-1, -2, -3}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0.001f, 0, -1}};
    for (const Vector3& from : directions) {
        for (const Vector3& to : directions) {
            const Quaternion turn = Quaternion::FromTo(from, to);
            ExpectNear(turn * from.normalized(), to.normalized(), 1e-4f);
            EXPECT_NEAR(Quaternion::Angle(Quaternion::Identity, turn), Vector3::Angle(from, to), 0.05f);
            float degrees;
            Vector3 axis;
            turn.ToAngleAxis(degrees, axis);
            // The axis is seven times too long, so AngleAxis has to normalize it.
            ExpectNear(Quaternion::AngleAxis(degrees, axis * 7) * from.normalized(), to.normalized(), 1e-4f);
        }
    }
}

TEST(Rotation, BlendsTheShortWay) {
    const Quaternion from = Quaternion::Euler(0, 350, 0);
    const Quaternion to = Quaternion::Euler(0, 90, 0);
    // A quaternion and its negative are the same rotation. Without a check of the sign, one of the
    // two would be reached the long way round.
    for (const Quaternion& target : {to, Quaternion{-to.x, -to.y, -to.z, -to.w}}) {
        // The short way from 350 to 90 is 100 degrees: a quarter of it leads to 375, read as 15.
        // Factors above 1 and steps beyond the target stop at 90.
        EXPECT_NEAR(Quaternion::Slerp(from, target, 0.25f).eulerAngles().y, 15, 1e-3f);
        EXPECT_NEAR(Quaternion::Lerp(from, target, 0.5f).eulerAngles().y, 40, 1e-3f);
        EXPECT_NEAR(Quaternion::Slerp(from, target, 2).eulerAngles().y, 90, 1e-3f);
        EXPECT_NEAR(Quaternion::RotateTowards(from, target, 30).eulerAngles().y, 20, 1e-3f);
        EXPECT_NEAR(Quaternion::RotateTowards(from, target, 300).eulerAngles().y, 90, 1e-3f);
    }
    // The cosine of so small an angle rounds to 1 in a float, and an angle taken from it would be
    // 0. The tolerance is a fifth of the step, so staying put or jumping to the end would fail.
    const Quaternion near = Quaternion::Euler(0, 350.01f, 0);
    EXPECT_NEAR(Quaternion::RotateTowards(from, near, 0.005f).eulerAngles().y, 350.005f, 1e-3f);
}

} // namespace
} // namespace Engine
