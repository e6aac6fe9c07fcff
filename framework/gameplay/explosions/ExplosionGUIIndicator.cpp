/*
 * Keeps a marker on the screen for its object and adds an arrow when the object is out of view.
 * FrameStep works out the colour, squares and rotation and stores them in fields, from which
 * DeveloperStep draws. Points are counted from the bottom left until Square turns them into
 * rectangles for drawing.
 */
#include "framework/gameplay/explosions/ExplosionGUIIndicator.h"

#include "engine/developer/DeveloperScreen.h"
#include "engine/math/Plane.h"
#include "engine/objects/Place.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/modules/ScreenQualityCamera.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

namespace {

constexpr float NearestDepth = 0.2f; // metres; nearer points, and those behind the camera, count as this far ahead
constexpr float MarkerInset = 1.1f;  // distance from the screen's edge, in marker sizes

// A square around a point. The point is counted from the bottom left, the square from the top left.
Rect Square(const Vector2& center, float size) {
    // On a screen 1080 pixels high, a point at height 200 with size 30 gets its top edge at 1080 -
    // 200 - 15 = 865.
    return {center.x - size / 2, Display::area().height - center.y - size / 2, size, size};
}

} // namespace

Vector3 ExplosionGUIIndicator::playerPosition() const { return Ref(Camera::Main())->place().position(); }

Vector2 ExplosionGUIIndicator::ScreenPoint(const Camera& camera) const {
    const Vector3 forward = camera.place().forward();
    const Plane lens(forward, camera.place().position() + forward * NearestDepth);
    const Vector3 position = place().position();
    // Projecting a point behind the camera would mirror it to the wrong side. Moved onto the plane
    // just ahead, it keeps its offset to the left or right.
    const Vector2 point = camera.ToScreen(lens.isInFront(position) ? position : lens.nearest(position)).xy();
    const auto* quality = Modules::ScreenQualityCamera::instance();
    return quality ? quality->ToCameraSpace(point) : point;
}

void ExplosionGUIIndicator::FrameStep() {
    const Camera* camera = Camera::Main();
    if (!camera) return;
    color_ = Color::Lerp(nearColor, farColor, Vector3::Distance(place().position(), playerPosition()) / maxDistance);

    const Rect screen = Display::area();
    const float size = sizeFactor * (screen.width + screen.height) * 0.1f;
    const Vector2 point = ScreenPoint(*camera);
    arrowVisible_ = !screen.Contains(point);
    if (!arrowVisible_) {
        explosionRect_ = Square(point, size);
        return;
    }
    const Vector2 inwards = (screen.center() - point).normalized();
    const Vector2 edge = MathHelper::IntersectRectWithRayFromCenter(screen, point);
    // With size 30, the marker's centre is 33 pixels from the edge, on the line to the screen's
    // centre, and the arrow's centre 15 pixels.
    explosionRect_ = Square(edge + inwards * (MarkerInset * size), size);
    arrowRect_ = Square(edge + inwards * (size / 2), size / 2);
    // The texture points down, so the angle of the inward direction makes the arrow point
    // outwards. For an object below the screen, inwards is straight up and no turn is needed.
    arrowRotation_ = MathHelper::HorizontalAngle(inwards.x, inwards.y);
}

void ExplosionGUIIndicator::DeveloperStep() {
    if (Global::isGamePaused || Global::cutSceneEnable) return;
    DeveloperScreen::setColor(color_);
    DeveloperScreen::DrawTexture(explosionRect_, explosion);
    if (!arrowVisible_) return;
    DeveloperScreen::Turn(arrowRotation_, arrowRect_.center());
    DeveloperScreen::DrawTexture(arrowRect_, arrow);
}

} // namespace Olvex::Framework::Dynamics
