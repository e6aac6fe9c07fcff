// Tests boxes, spheres, planes and the view of a camera.
#include "engine/math/Box.h"
#include "engine/math/Matrix4.h"
#include "engine/math/Plane.h"
#include "engine/math/Ray.h"

namespace Engine {
namespace {

// Checks boxes, planes and matrices with points and rays whose results can be worked out by hand.
// Hits are returned as optional distances, which value_or(-1) turns into plain numbers, since a
// real distance is never negative. The matrix tests go there and back through an inverse, or
// project the corners of a view to the corners of the cube from -1 to 1.
TEST(Box, FindsItsNearestPointAndWhereARayEnters) {
    const Box box{{10, 0, 0}, {2, 4, 6}}; // from (9, -2, -3) to (11, 2, 3)
    EXPECT_EQ(box.Nearest({0, 1, 9}), Vector3(9, 1, 3));
    // The nearest point is 9 away in x and 6 in z, which gives 81 + 36; inside the box the
    // distance is 0.
    EXPECT_FLOAT_EQ(box.SquaredDistance({0, 1, 9}), 81 + 36);
    EXPECT_EQ(box.SquaredDistance({10.5f, 1, 1}), 0);

    struct Case {
        Ray ray;
        float distance; // -1: no hit
    };
    // Distances are in world units whatever the length of the direction: (5, 0, 0) still gives 9.
    // A ray that starts inside hits at 0, and the diagonal one misses, since at x = 9 it is
    // already at y = 3.
    const Case cases[] = {
        {{{0, 0, 0}, {5, 0, 0}}, 9},     {{{0, 2, 0}, {1, 0, 0}}, 9}, // along a face
        {{{0, 2.1f, 0}, {1, 0, 0}}, -1}, {{{0, 0, 0}, {-1, 0, 0}}, -1}, {{{10, 1, 1}, {0, -1, 0}}, 0},
        {{{10, 8, 3}, {0, -1, 0}}, 6},   {{{6, 0, 0}, {1, 1, 0}}, -1},
    };
    for (const Case& each : cases) EXPECT_FLOAT_EQ(box.Hit(each.ray).value_or(-1), each.distance);
}

TEST(Box, GrowsToHoldWhatItMeets) {
    Box box{{}, {2, 2, 2}};
    const Box touching{{2, 0, 0}, {2, 2, 2}};
    // The boxes share only the face at x = 1, and that counts as meeting.
    EXPECT_TRUE(box.Intersects(touching));
    EXPECT_FALSE(box.Intersects({{2.1f, 0, 0}, {2, 2, 2}}));
    box.Encapsulate(touching);
    box.Encapsulate({0, -5, 0});
    EXPECT_EQ(box.min(), Vector3(-1, -5, -1));
    EXPECT_EQ(box.max(), Vector3(3, 1, 1));
}

TEST(Plane, IsMetOnlyAheadOfARay) {
    // The normal is given with length 3 and must be normalized: the plane is y = 2, and a point at
    // y = 5 lies 3 in front of it, not 9.
    const Plane plane{{0, 3, 0}, Vector3{5, 2, 5}};
    EXPECT_FLOAT_EQ(plane.signedDistance({0, 5, 0}), 3);
    // A point on the plane itself is not in front.
    EXPECT_FALSE(plane.isInFront({0, 2, 0}));
    EXPECT_EQ(plane.nearest({1, 5, 1}), Vector3(1, 2, 1));
    EXPECT_FLOAT_EQ(plane.Hit({{0, 5, 0}, Vector3::Down}).value_or(-1), 3);
    EXPECT_FLOAT_EQ(plane.Hit({{0, 0, 0}, {0, 1, 1}}).value_or(-1), 2 * std::sqrt(2.0f)); // also from behind
    EXPECT_FALSE(plane.Hit({{0, 5, 0}, Vector3::Up}));
    // A ray parallel to the plane has no hit, and its division by zero must not produce one.
    EXPECT_FALSE(plane.Hit({{0, 5, 0}, Vector3::Right}));
}

TEST(Matrix, InverseUndoesAPlacement) {
    // The negative scale mirrors one axis, which the inverse has to undo as well.
    const Matrix4 placement = Matrix4::Placement({5, -3, 2}, Quaternion::Euler(30, 60, 100), {2, 0.5f, -3});
    const Vector3 point{1, 2, 3};
    EXPECT_LT(Vector3::Distance(placement.Inverse().TransformPoint(placement.TransformPoint(point)), point), 1e-5f);
    EXPECT_LT(Vector3::Distance((placement.AffineInverse() * placement).TransformPoint(point), point), 1e-5f);
    // A scale of 0 flattens everything along y, so no inverse exists; both functions then send
    // each point to zero.
    const Matrix4 flat = Matrix4::Placement({5, -3, 2}, {}, {1, 0, 1});
    EXPECT_EQ(flat.Inverse().TransformPoint(point), Vector3::Zero);
    EXPECT_EQ(flat.AffineInverse().TransformPoint(point), Vector3::Zero);
}

TEST(Matrix, ProjectsWhatACameraSees) {
    // With 90 degrees of height and twice the width, the view at distance 1 reaches 1 up and 2 to
    // the side. Depth runs from -1 at the near plane to 1 at the far one.
    const Matrix4 perspective = Matrix4::Perspective(90, 2, 1, 100);
    EXPECT_EQ(perspective.ProjectPoint({2, 1, 1}), Vector3(1, 1, -1)); // the upper right corner of the near plane
    EXPECT_EQ(perspective.ProjectPoint({-200, -100, 100}), Vector3(-1, -1, 1));
    // ProjectPoint divides by the fourth coordinate, so the inverse also leads back from projected
    // points.
    const Matrix4 inverse = perspective.Inverse();
    EXPECT_LT(Vector3::Distance(inverse.ProjectPoint(perspective.ProjectPoint({3, 4, 5})), {3, 4, 5}), 1e-4f);

    const Matrix4 flat = Matrix4::Orthographic(0, 20, 0, 10, -1, 1);
    EXPECT_EQ(flat.ProjectPoint({0, 0, -1}), Vector3(-1, -1, -1));
    EXPECT_EQ(flat.ProjectPoint({20, 10, 1}), Vector3(1, 1, 1));
}

} // namespace
} // namespace Engine
