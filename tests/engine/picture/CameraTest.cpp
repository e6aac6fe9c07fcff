// Tests a camera's view: points on the screen and visible boxes.
#include "engine/picture/Camera.h"

#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace {

void ExpectNear(const Vector3& actual, const Vector3& expected, float tolerance = 1e-3f) {
    EXPECT_NEAR(actual.x, expected.x, tolerance);
    EXPECT_NEAR(actual.y, expected.y, tolerance);
    EXPECT_NEAR(actual.z, expected.z, tolerance);
}

class CameraTest : public testing::Test {
protected:
    CameraTest() : camera(Object::Make("camera").Add<Camera>()) {
        Display::SetSize(1600, 800);
        camera.fieldOfView = 90;
        camera.place().setPosition({10, 0, 0});
        camera.place().setEulerAngles({0, 90, 0}); // looks along x, with -z to its right
    }
    ~CameraTest() override { World::Current().End(); }

    Camera& camera;
};

TEST_F(CameraTest, PointsGoToTheScreenAndBack) {
    ExpectNear(camera.ToScreen({20, 0, 0}), {800, 400, 10});
    ExpectNear(camera.ToScreen({20, 10, 0}), {800, 800, 10});   // at the upper edge
    ExpectNear(camera.ToScreen({20, 0, -20}), {1600, 400, 10}); // at the right edge
    ExpectNear(camera.ToScreen({0, 5, 0}), {800, 200, -10});    // behind the camera, so it is mirrored
    camera.area = {0.5f, 0, 0.5f, 0.5f};
    ExpectNear(camera.ToScreen({20, 0, 0}), {1200, 200, 10});

    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        const Vector3 point{25, 3, -4};
        const Vector3 onScreen = camera.ToScreen(point);
        ExpectNear(camera.FromScreen(onScreen), point);
        const Ray ray = camera.ScreenRay(onScreen.xy());
        EXPECT_NEAR(Vector3::Cross(point - ray.origin, ray.direction).length(), 0, 1e-4f);
        EXPECT_NEAR(ray.origin.x, 10 + camera.near, 1e-4f);
    }
}

TEST_F(CameraTest, ShowsMoreAroundItsFocus) {
    camera.focus = {0, 0.5f, 0.5f, 0.5f}; // the upper left quarter
    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        camera.orthographicSize = 10;
        ExpectNear(camera.ToScreen({20, 0, 0}), {400, 600, 10});
        ExpectNear(camera.ToScreen({20, 10, 20}), {0, 800, 10});
        ExpectNear(camera.ToScreen({20, -30, -60}), {1600, 0, 10}); // the lower right corner of the screen
        ExpectNear(camera.FromScreen({1600, 0, 10}), {20, -30, -60});
        EXPECT_TRUE(camera.frustum().Touches(Box({20, -29.9f, -59.8f}, {})));
        EXPECT_FALSE(camera.frustum().Touches(Box({20, -30.1f, 0}, {})));
        EXPECT_FALSE(camera.frustum().Touches(Box({20, 10.1f, 0}, {})));
    }
}

TEST_F(CameraTest, SeesBoxesThatReachIntoItsView) {
    // The visible area extends 10 up and down, 20 to the sides, and from 0.3 to 1000 in depth. In perspective these are
    // the values at a distance of 10.
    struct Case {
        Vector3 center;
        bool large, small; // whether a box of 2.2 or of 1.8 is visible
    };
    const std::vector<Case> cases{
        {{20, 0, 0}, true, true},    {{9.3f, 0, 0}, true, false}, {{0, 0, 0}, false, false},
        {{1011, 0, 0}, true, false}, {{20, 40, 0}, false, false}, {{20, -40, 0}, false, false},
        {{20, 11, 0}, true, false},  {{20, 0, 21}, true, false},  {{20, 0, -21}, true, false}};
    camera.orthographic = true;
    camera.orthographicSize = 10;
    for (const auto& [center, large, small] : cases) {
        const std::string where = std::to_string(center.x) + " " + std::to_string(center.y);
        EXPECT_EQ(camera.frustum().Touches(Box(center, Vector3::One * 2.2f)), large) << where;
        EXPECT_EQ(camera.frustum().Touches(Box(center, Vector3::One * 1.8f)), small) << where;
    }
    camera.orthographic = false;
    EXPECT_TRUE(camera.frustum().Touches(Box({20, 9.9f, 0}, {})));
    EXPECT_FALSE(camera.frustum().Touches(Box({20, 10.1f, 0}, {})));
    EXPECT_FALSE(camera.frustum().Touches(Box({0, 0, 0}, {})));
    EXPECT_TRUE(camera.frustum().Touches(Box({500, 0, 900}, {})));
}

} // namespace
