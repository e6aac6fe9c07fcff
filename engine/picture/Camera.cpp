/*
 * Converts points between the world, the viewport and the screen, and makes the matrices for
 * drawing. The conversions rest on HalfSizeAt, which gives half the size of what the focus shows
 * at a distance, and then map the focus into the camera's area. Enabled cameras are listed in the
 * DrawingStage, which also does the drawing.
 */
#include "engine/picture/Camera.h"

#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "engine/picture/DrawingStage.h"

namespace Engine {

Camera* Camera::Main() {
    for (Camera* camera : all()) {
        if (camera->object().tag() == MainTag) return camera;
    }
    return nullptr;
}

const std::vector<Camera*>& Camera::all() { return DrawingStage::Current().cameras(); }

Rect Camera::pixels() const {
    const Vector2 whole = target ? Vector2(static_cast<float>(target->width()), static_cast<float>(target->height()))
                                 : Display::area().size();
    return {area.x * whole.x, area.y * whole.y, area.width * whole.x, area.height * whole.y};
}

float Camera::aspect() const {
    if (aspect_ > 0) return aspect_;
    const Rect pixels = this->pixels();
    // An empty area has no ratio; 1 keeps the results finite.
    return pixels.width > 0 && pixels.height > 0 ? pixels.width / pixels.height : 1;
}

Vector2 Camera::HalfSizeAt(float distance) const {
    // A field of view of 60 degrees at distance 10 gives 10 * tan(30°), about 5.77. An
    // orthographic camera ignores the distance.
    const float height =
        orthographic ? orthographicSize : distance * std::tan(fieldOfView * 0.5f * Math::RadiansPerDegree);
    return {height * aspect() * focus.width / focus.height, height};
}

Vector3 Camera::ToViewport(const Vector3& point) const {
    const Vector3 seen = place().DirectionToLocal(point - place().position());
    const Vector2 half = HalfSizeAt(seen.z);
    if (half.x == 0 || half.y == 0) return {0.5f, 0.5f, seen.z}; // the point is beside the camera
    // A point on the camera's axis lands at 0.5, one at the right edge of the focus at 1.
    const Vector2 inFocus(0.5f + seen.x / half.x * 0.5f, 0.5f + seen.y / half.y * 0.5f);
    // From the focus to the whole area: with a focus that starts at 0.25 and is 0.5 wide, 1
    // becomes 0.75.
    return {focus.x + inFocus.x * focus.width, focus.y + inFocus.y * focus.height, seen.z};
}

Vector3 Camera::ToScreen(const Vector3& point) const {
    const Rect pixels = this->pixels();
    const Vector3 at = ToViewport(point);
    return {pixels.x + at.x * pixels.width, pixels.y + at.y * pixels.height, at.z};
}

Vector3 Camera::FromScreen(const Vector3& point) const {
    const Rect pixels = this->pixels();
    const Vector2 half = HalfSizeAt(point.z);
    // Maps 0..length to -1..1, so 480 of 1920 pixels gives -0.5. An empty length counts as the
    // middle.
    const auto across = [](float at, float length) { return length > 0 ? at / length * 2 - 1 : 0; };
    const Vector2 corner = pixels.position() + Vector2::Scale(focus.position(), pixels.size());
    const Vector3 seen{across(point.x - corner.x, pixels.width * focus.width) * half.x,
                       across(point.y - corner.y, pixels.height * focus.height) * half.y, point.z};
    return place().position() + place().DirectionToWorld(seen);
}

Ray Camera::ScreenRay(const Vector2& point) const {
    const Vector3 origin = FromScreen(Vector3(point, near));
    // Orthographic rays are all parallel. In perspective they spread from the camera's position,
    // so any point further along the ray gives the direction; here it is the one at distance 1.
    return {origin, orthographic ? place().forward() : FromScreen(Vector3(point, 1)) - place().position()};
}

Matrix4 Camera::view() const {
    // The scale is fixed at one, so the object's own scale doesn't enter the matrix.
    return Matrix4::Placement(place().position(), place().rotation(), Vector3::One).AffineInverse();
}

Matrix4 Camera::projection() const {
    // Used just for the orthographic case, where the distance doesn't matter.
    const Vector2 half = HalfSizeAt(0);
    const Matrix4 ofFocus = orthographic
                                ? Matrix4::Orthographic(-half.x, half.x, -half.y, half.y, near, far)
                                : Matrix4::Perspective(fieldOfView, aspect() * focus.width / focus.height, near, far);
    // Moves the focus's centre from 0..1 to -1..1: 0.75 becomes 0.5. A focus that fills the area
    // gives no shift and no scaling, and the projection stays as it is.
    const Vector2 shift = focus.center() * 2 - Vector2::One;
    return Matrix4::Placement(Vector3(shift), Quaternion::Identity, {focus.width, focus.height, 1}) * ofFocus;
}

void Camera::Draw() { DrawingStage::Current().Draw(*this); }
void Camera::Enabled() { DrawingStage::Current().Add(*this); }
void Camera::Disabled() { DrawingStage::Current().Remove(*this); }

const NameTable* Camera::names() const {
    static const NameTable table = NameTable(Component::names())
                                       .Property("FieldOfView", &Camera::fieldOfView)
                                       .Property("OrthographicSize", &Camera::orthographicSize)
                                       .Property("Background", &Camera::background);
    return &table;
}

} // namespace Engine
