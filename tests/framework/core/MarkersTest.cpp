// Tests the shapes that developers see in the scene: arrows, boxes, planes and paths.
#include <gtest/gtest.h>

#include "engine/developer/DeveloperScreen.h"
#include "engine/developer/MarkerOverlay.h"
#include "engine/objects/World.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/markers/Gizmos.h"
#include "framework/core/values/Curve3D.h"

using namespace Engine;
using namespace Olvex::Framework;
using enum Marker::Kind;

namespace {

// Collects afresh at each call, so Markers::all() read afterwards shows the same markers whose
// kinds were just compared.
std::vector<Marker::Kind> Kinds() {
    std::vector<Marker::Kind> kinds;
    for (const Marker& each : Markers::Collect()) kinds.push_back(each.kind);
    return kinds;
}

float Apart(const Vector3& a, const Vector3& b) { return Vector3::Distance(a, b); }

TEST(Markers, AnArrowHasAHeadOfAtLeastFourLinesWholeDegreesApart) {
    auto& arrow = Object::Make().Add<GizmosArrow>();
    arrow.capSize = 0.5f;
    // A resolution of 2 is raised to 4 lines, 360 / 4 = 90 degrees apart. With 7 lines the step is
    // 360 / 7 cut to 51 whole degrees, so the circle doesn't quite close.
    for (const auto& [resolution, lines, step] : {std::tuple(2, 4u, 90), {7, 7u, 51}}) {
        arrow.resolution = resolution;
        const std::vector<Marker>& all = Markers::Collect();
        ASSERT_EQ(all.size(), lines + 1);
        for (size_t i = 0; i < lines; ++i) {
            // The first head line stands at -45 degrees. With a step of 51 the second is at 6 and
            // the seventh at 6 * 51 - 45 = 261.
            const float angle = static_cast<float>(static_cast<int>(i) * step - 45) * Math::RadiansPerDegree;
            // Marker 0 is the shaft, hence i + 1. The head begins at z 0.5, which is the tip at 1
            // less the capSize of 0.5, and its lines meet in the tip.
            EXPECT_LT(Apart(all[i + 1].position, {-0.2f * std::sin(angle), 0.2f * std::cos(angle), 0.5f}), 1e-4f);
            EXPECT_EQ(all[i + 1].end, Vector3::Forward);
        }
    }
    arrow.length = 0;
    EXPECT_EQ(Kinds(), std::vector{Line});
}

TEST(Markers, ShowTheBoxesAndSpheresThatAreSwitchedOn) {
    Object& post = Object::Make();
    post.place().Set({1, 0, 0}, Quaternion::Euler(0, 90, 0));
    // The turn by 90 degrees about y carries (0, 0, 2) to (2, 0, 0), and the object's own place
    // adds 1, so the box is centred on (3, 0, 0). The gizmo's offset has the same value and must
    // land on the same point.
    post.Add<BoxCollider>().setCenter({0, 0, 2});
    // The capsule adds nothing to the expected kinds: just boxes and spheres are drawn.
    post.Add<CapsuleCollider>();
    auto& ball = post.Add<SphereCollider>();
    auto& gizmo = post.Add<DrawGizmo>();
    gizmo.filename = "Flag";
    gizmo.offset = {0, 0, 2};
    EXPECT_EQ(Kinds(), (std::vector{Icon, Cube, WireCube, Sphere, WireSphere}));
    for (const Marker& each : std::span(Markers::all()).first(3)) {
        EXPECT_LT(Apart(each.matrix.TransformPoint(each.position), {3, 0, 0}), 1e-4f);
    }
    // A disabled collider drops out altogether, while the icon stays whatever the draw mode is.
    ball.setEnabled(false);
    gizmo.drawMode = DrawColliderMode::Wire;
    EXPECT_EQ(Kinds(), (std::vector{Icon, WireCube}));
    gizmo.drawMode = DrawColliderMode::None;
    EXPECT_EQ(Kinds(), std::vector{Icon});
}

TEST(Markers, APlaneLiesAcrossItsNormalAndLeavesColourAndMatrix) {
    // Unusual values, so that a plane that left its own colour or matrix behind would be noticed.
    Markers::setColor(Color::Red);
    Markers::setMatrix(Matrix4::Translation({9, 9, 9}));
    GizmosHelper::DrawPlane({0, 1, 0}, Vector3::Right, 4, 2, Color::Blue, DrawColliderMode::Solid);
    EXPECT_EQ(Markers::color(), Color::Red);
    EXPECT_EQ(Markers::matrix().TransformPoint({}), Vector3(9, 9, 9));
    const Marker& plane = Markers::all().back();
    EXPECT_EQ(plane.color, Color::Blue);
    // The corner shows which way the sides run. From the centre (0, 1, 0) it lies 2 / 2 = 1 up and
    // 4 / 2 = 2 along -z, with x at 0 because the normal points along x. The translation by 9 set
    // above has no part in it.
    EXPECT_LT(Apart(plane.matrix.TransformPoint(plane.size / 2), {0, 2, -2}), 1e-3f);
}

TEST(Markers, APathShowsItsKeysInTheWorld) {
    auto& path = Object::Make().Add<Curve3D>([](Curve3D& made) {
        made.keys = {{.time = 0, .value = {0, 0, 0}}, {.time = 1, .value = {0, 0, 5}}};
        // The keys are now relative to the object, so the last one, (0, 0, 5), appears at (2, 0,
        // 5) once the object has moved to x 2.
        made.useWorldSpace = false;
    });
    path.place().setPosition({2, 0, 0});
    EXPECT_EQ(Kinds(), (std::vector{Sphere, Sphere, Line}));
    EXPECT_EQ(Markers::all()[2].end, Vector3(2, 0, 5));
    path.showPoints = false;
    EXPECT_EQ(Kinds(), std::vector{Line});
    path.showPath = false;
    EXPECT_TRUE(Kinds().empty());
}

TEST(Markers, AreAskedForOnlyByTheOverlayWhichCutsLinesBehindTheCamera) {
    Display::SetSize(200, 100);
    Object& eye = Object::Make();
    eye.setTag(Camera::MainTag);
    eye.Add<Camera>();
    auto& arrow = Object::Make().Add<GizmosArrow>();
    // The shaft runs from z -5 to 5, past a camera at the origin, and slightly below its line of
    // sight. Its hind half can't be projected and has to be cut off first.
    arrow.place().setPosition({0, -0.1f, -5});
    arrow.length = 10;
    arrow.resolution = 4;
    // Without an overlay a frame collects no markers, so the list stays empty although an arrow
    // exists.
    World::Current().RunFrame(0.02);
    EXPECT_TRUE(Markers::all().empty());

    MarkerOverlay::Make();
    World::Current().RunFrame(0.02);
    // One shaft and four head lines. The shaft comes first, and its x of 100 is the middle of the
    // 200 wide display.
    ASSERT_EQ(DeveloperScreen::shapes().size(), 5u);
    const Rect& shaft = DeveloperScreen::shapes()[0].place;
    EXPECT_NEAR(shaft.x, 100, 0.1f);
    EXPECT_GT(shaft.y, 70) << "it begins below the middle, at the near plane";

    // The arrow now ends at z -4, wholly behind the camera, so no line is left to draw.
    arrow.length = 1;
    World::Current().RunFrame(0.02);
    EXPECT_TRUE(DeveloperScreen::shapes().empty());
}

} // namespace
