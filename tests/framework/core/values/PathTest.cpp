// Tests paths through several keys.
#include <gtest/gtest.h>

#include "engine/base/Errors.h"
#include "engine/objects/Object.h"
#include "framework/core/values/CRSpline3D.h"
#include "framework/core/values/Curve3D.h"

using namespace Olvex::Framework;
using Engine::Object;
using Engine::Vector3;
using Engine::WrapMode;

namespace {

// Makes a path on an object of its own. Rebuild has to come after the keys and times are set, and
// again after a later change to them.
CRSpline3D& Spline(const std::vector<Vector3>& keys, const std::vector<float>& times) {
    CRSpline3D& path = Object::Make().Add<CRSpline3D>();
    path.keys = keys;
    path.times = times;
    path.Rebuild();
    return path;
}

TEST(CRSpline3D, LeadsThroughItsKeysAtTheirTimes) {
    // The times are uneven on purpose. With equal steps, a mix-up of time and position along the
    // keys would go unnoticed.
    const CRSpline3D& path = Spline({{0, 0, 0}, {10, 5, 0}, {20, 0, 0}, {30, 5, 9}}, {0, 1, 5, 6});
    for (int i = 0; i < path.length(); ++i) {
        EXPECT_EQ(path.Evaluate(path.GetTime(i)), path.GetPoint(i)) << i;
        // The range from 0 to 1 is shared equally among the three sections, whatever their
        // duration, so key i is at i / 3.
        EXPECT_EQ(path.Evaluate01(static_cast<float>(i) / 3), path.GetPoint(i)) << i;
    }
    // Time 3 is halfway from 1 to 5, so it is in the middle of the second of three sections: (1 +
    // 0.5) / 3 = 0.5.
    EXPECT_FLOAT_EQ(path.ConvertToInterpolationTime(3), 0.5f);
    // The speed doesn't jump at a key.
    EXPECT_LT(Vector3::Distance(path.GetVelocity(0.9999f), path.GetVelocity(1.0001f)), 0.01f);
    // A step of 0.001 covers 0.003 sections because there are three. The speed is therefore
    // measured per section, not per unit of the whole range.
    const Vector3 measured = (path.Evaluate01(0.501f) - path.Evaluate01(0.5f)) / 0.003f;
    EXPECT_LT(Vector3::Distance(path.GetVelocity01(0.5f), measured), 0.05f);
    EXPECT_LT(Vector3::Angle(path.GetDirection01(1), path.GetVelocity01(1)), 0.5f);
}

TEST(CRSpline3D, IsStraightBetweenTwoKeys) {
    const CRSpline3D& path = Spline({{0, 0, 0}, {10, 0, 0}}, {0, 1});
    EXPECT_EQ(path.Evaluate(0.5f), Vector3(5, 0, 0));
    EXPECT_EQ(path.GetDirection(0.5f), Vector3::Right);
    EXPECT_EQ(path.GetPathLength(), 30);
    EXPECT_NEAR(path.CalcDistance(0, 1), 10, 1e-4f);
    // The static function takes the points as they are, and two are too few for it, although a
    // rebuilt path gets by with two keys.
    EXPECT_THROW(CRSpline3D::Interpolate(path.keys, 0), Engine::ArgumentError);
}

TEST(CRSpline3D, ClosesALoopSmoothly) {
    // The first and the last key are the same point, which makes the path a loop. It must then
    // leave that point at the speed at which it arrives.
    const CRSpline3D& path = Spline({{0, 0, 0}, {10, 0, 0}, {0, 0, 10}, {0, 0, 0}}, {0, 1, 2, 3});
    EXPECT_EQ(path.GetVelocity01(0), path.GetVelocity01(1));
}

TEST(CRSpline3D, GoesOnBeyondItsEnds) {
    CRSpline3D& path = Spline({{0, 0, 0}, {10, 0, 0}}, {0, 10});
    struct Case {
        WrapMode mode;
        float time, x;
    };
    // The path is 10 long in both time and space, so x shows the time that was really used. Loop
    // takes 13 as 13 - 10 = 3, while PingPong goes back from the end to 20 - 13 = 7.
    for (const Case& each : {Case{WrapMode::ClampForever, 13, 10},
                             {WrapMode::ClampForever, -3, 0},
                             {WrapMode::Loop, 13, 3},
                             {WrapMode::Loop, -3, 7},
                             {WrapMode::PingPong, 13, 7},
                             {WrapMode::PingPong, 23, 3},
                             {WrapMode::PingPong, -3, 3}}) {
        path.preWrapMode = path.postWrapMode = each.mode;
        EXPECT_NEAR(path.Evaluate(each.time).x, each.x, 1e-4f) << each.time;
    }
}

TEST(CRSpline3D, MakesDoWithOneKey) {
    CRSpline3D& path = Spline({{1, 2, 3}}, {4});
    // Rebuild adds a second key, one further along z and one later in time, so that there is a
    // section to move along.
    EXPECT_EQ(path.keys[1], Vector3(1, 2, 4));
    EXPECT_EQ(path.times[1], 5);
    path.keys = {{0, 0, 0}, {1, 0, 0}, {2, 0, 0}}; // more keys than times
    path.Rebuild();
    // Only two times are left from before, so the third key isn't used, and after the end the path
    // stays at the second.
    EXPECT_EQ(path.Evaluate(9), Vector3(1, 0, 0));
}

TEST(CRSpline3D, GoesWhereItsObjectGoes) {
    CRSpline3D& path = Spline({{0, 0, 0}, {0, 0, 10}}, {0, 1});
    path.useWorldSpace = false;
    path.place().Set({5, 0, 0}, Engine::Quaternion::Euler(0, 90, 0));
    // The keys are now relative to the object. The turn moves the last key from z to x, and the
    // position adds 5.
    EXPECT_EQ(path.Evaluate(1), Vector3(15, 0, 0));
}

TEST(CRSpline3D, CanBeSmoothed) {
    const std::vector<Vector3> smooth = CRSpline3D::SmoothCurve({{0, 0, 0}, {1, 2, 0}, {2, 0, 0}}, 3);
    ASSERT_EQ(smooth.size(), 9);
    // The curve is drawn towards the middle point without reaching it: the ends count a quarter
    // each and the middle a half, so y = 0.5 * 2. Only the ends are met exactly.
    EXPECT_EQ(smooth[4], Vector3(1, 1, 0));
    EXPECT_EQ(smooth[8], Vector3(2, 0, 0));
}

TEST(Path3D, FindsKeysBeyondItsEnds) {
    // Each key's time equals its index, so the time found also tells which key was meant.
    CRSpline3D& path = Spline({{0, 0, 0}, {1, 0, 0}, {2, 0, 0}, {3, 0, 0}, {4, 0, 0}}, {0, 1, 2, 3, 4});
    struct Case {
        WrapMode mode;
        int index;
        float time;
    };
    for (const Case& each : {Case{WrapMode::ClampForever, 7, 4},
                             {WrapMode::Once, -7, 0},
                             {WrapMode::Loop, -1, 3},
                             {WrapMode::Loop, 5, 0},
                             {WrapMode::PingPong, -1, 1},
                             {WrapMode::PingPong, 5, 4}}) {
        path.preWrapMode = path.postWrapMode = each.mode;
        EXPECT_EQ(path.GetTime(each.index), each.time) << each.index;
    }
}

TEST(Path3D, IsMeasuredFromKeyToKey) {
    const CRSpline3D& path = Spline({{0, 0, 0}, {3, 0, 0}, {6, 0, 0}}, {0, 1, 4});
    // These distances add up from the first key, while CalcDeltaDistances gives the length of each
    // section by itself.
    const std::vector<float> distances = path.CalcDistances(3);
    EXPECT_EQ(distances[0], 0);
    EXPECT_NEAR(distances[1], 3, 1e-4f);
    EXPECT_NEAR(distances[2], 6, 1e-4f);
    EXPECT_NEAR(path.CalcDeltaDistances()[2], 3, 1e-4f);
    const std::vector<Vector3> points = path.CalcPoints(3);
    // The points are evenly spread in time, not over the keys. The middle is at time 2, a third of
    // the way from x = 3 to x = 6.
    EXPECT_NEAR(points[1].x, 4, 1e-4f);
    EXPECT_EQ(points[2], Vector3(6, 0, 0));
    EXPECT_THROW(path.CalcPoints(1), Engine::ArgumentError);
}

TEST(Curve3D, SortsItsKeysAndKeepsTheirSpeeds) {
    Curve3D& path = Object::Make().Add<Curve3D>();
    path.place().setPosition({7, 0, 0});
    // A path without keys stays at the position of its object.
    EXPECT_EQ(path.Evaluate(3), Vector3(7, 0, 0));
    // The keys are given in the wrong order. Rebuild must sort them by time before anything is
    // evaluated.
    path.keys = {{.time = 2, .value = {4, 0, 0}}, {.time = 0, .value = {0, 0, 8}, .outTangent = {0, 8, 0}}};
    path.postWrapMode = WrapMode::Loop;
    path.Rebuild();
    // Halfway between the keys is (2, 0, 4). The speed of 8 at the start adds 0.125 * 2 * 8 = 2 to
    // y, where 2 is the duration of the section.
    EXPECT_EQ(path.Evaluate(1), Vector3(2, 2, 4));
    EXPECT_EQ(path.Evaluate(3), Vector3(2, 2, 4));
    EXPECT_EQ(path.GetPoint(0), Vector3(0, 0, 8));
    EXPECT_EQ(path.timeLength(), 2);
}

TEST(AnimationCurve3D, KeepsItsAxesInStep) {
    AnimationCurve3D curve = AnimationCurve3D::Linear(0, {0, 0, 0}, 2, {2, 4, 6});
    EXPECT_EQ(curve.Evaluate(1), Vector3(1, 2, 3));
    // The speed is the difference between the keys divided by the time: (2, 4, 6) / 2.
    EXPECT_EQ(curve[0].outTangent, Vector3(1, 2, 3));
    EXPECT_EQ(curve.AddKey({.time = 1, .value = {9, 9, 9}}), 1);
    // A new time can change a key's place in the order. The key at time 3 now comes after the one
    // at 2, so its index is 2, and the old index is no longer valid.
    EXPECT_EQ(curve.MoveKey(1, {.time = 3, .value = {8, 8, 8}}), 2);
    EXPECT_EQ(curve.Evaluate(3), Vector3(8, 8, 8));
    curve.RemoveKey(0);
    EXPECT_EQ(curve.length(), 2);
    // Two keys can't share one time, so a curve without duration has a single key.
    EXPECT_EQ(AnimationCurve3D::EaseInOut(1, {1, 1, 1}, 1, {2, 2, 2}).length(), 1);
}

} // namespace
