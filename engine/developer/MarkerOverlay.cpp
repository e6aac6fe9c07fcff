/*
 * Draws the markers of the world's components through the main camera, as part of the developer
 * screen. For each marker a short-lived Pen breaks the shape into straight lines. Line takes both
 * ends from the marker's own units to the world, cuts off what lies before the near plane and
 * paints the rest as a thin, turned rectangle. An icon becomes a text at its projected point
 * instead.
 */
#include "engine/developer/MarkerOverlay.h"

#include "engine/developer/DeveloperScreen.h"
#include "engine/developer/DeveloperStyle.h"
#include "engine/developer/Markers.h"
#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Display.h"

namespace Engine {

namespace {

constexpr float LineWidth = 1.5f; // pixels
constexpr float Faintest = 0.7f;  // colours for filled shapes would be too faint for lines
constexpr int CircleSteps = 24;

// Draws one marker.
class Pen {
public:
    // Raises a weak alpha but leaves a strong one: 0.2 becomes 0.7, while 0.9 stays.
    Pen(const Camera& camera, const Marker& marker)
        : camera_(camera), marker_(marker), color_(marker.color.withAlpha(std::max(marker.color.a, Faintest))) {}

    void Draw() const {
        switch (marker_.kind) {
            case Marker::Kind::Line:
                return Line(marker_.position, marker_.end);
            case Marker::Kind::Cube:
            case Marker::Kind::WireCube:
                return Cube();
            case Marker::Kind::Sphere:
            case Marker::Kind::WireSphere:
                return Sphere();
            case Marker::Kind::Icon:
                return Icon();
        }
    }

private:
    // The bits of a corner's number say on which side it lies along x, y and z.
    void Cube() const {
        // Number 5 has bits 1 and 4, so its corner lies at +x, -y and +z, half the size away from
        // the centre.
        const auto corner = [&](int number) {
            const auto side = [&](int bit) { return number & bit ? 0.5f : -0.5f; };
            return marker_.position + Vector3::Scale(marker_.size, {side(1), side(2), side(4)});
        };
        for (int number = 0; number < 8; ++number) {
            for (const int bit : {1, 2, 4}) {
                // An edge joins two corners whose numbers differ in one bit. Starting only where
                // that bit is clear draws each of the 12 edges once.
                if (!(number & bit)) Line(corner(number), corner(number | bit));
            }
        }
    }

    void Sphere() const {
        Circle(Vector3::Right, Vector3::Up);
        Circle(Vector3::Up, Vector3::Forward);
        Circle(Vector3::Forward, Vector3::Right);
    }

    // Needs x and y to be perpendicular and of length 1, or the outline becomes an ellipse.
    void Circle(const Vector3& x, const Vector3& y) const {
        const auto point = [&](int step) {
            const float angle = static_cast<float>(step) * 2 * Math::Pi / CircleSteps;
            return marker_.position + (x * std::cos(angle) + y * std::sin(angle)) * marker_.radius;
        };
        // The last line ends at point 24, a full turn, which closes the circle.
        for (int step = 0; step < CircleSteps; ++step) Line(point(step), point(step + 1));
    }

    // There are no pictures for icons, so the icon's name is shown.
    void Icon() const {
        const Vector3 point = marker_.matrix.TransformPoint(marker_.position);
        // A point before the near plane has no useful place on the screen, so its name is left
        // out.
        if (RoomBefore(point) < 0) return;
        const Vector2 size(300, 20);
        DeveloperScreen::setMatrix(Matrix4::Identity);
        DeveloperScreen::DrawText({OnScreen(point) - size / 2, size}, marker_.icon, {}, color_);
    }

    void Line(const Vector3& from, const Vector3& to) const {
        const Vector3 a = marker_.matrix.TransformPoint(from);
        const Vector3 b = marker_.matrix.TransformPoint(to);
        const float roomA = RoomBefore(a);
        const float roomB = RoomBefore(b);
        if (roomA < 0 && roomB < 0) return;
        // Used only when the ends lie on different sides of the near plane, so the divisor isn't
        // zero. With room -1 at a and 3 at b, the cut is at -1 / -4, a quarter of the way.
        const auto cut = [&] { return Vector3::Lerp(a, b, roomA / (roomA - roomB)); };
        const Vector2 start = OnScreen(roomA < 0 ? cut() : a);
        const Vector2 way = OnScreen(roomB < 0 ? cut() : b) - start;
        // Without this, the turn of the line before would be added to this one.
        DeveloperScreen::setMatrix(Matrix4::Identity);
        DeveloperScreen::Turn(std::atan2(way.y, way.x) / Math::RadiansPerDegree, start);
        // Starts half the width higher, so that the turned rectangle has the line along its
        // middle.
        DeveloperScreen::DrawColor({start.x, start.y - LineWidth / 2, way.length(), LineWidth}, color_);
    }

    // The distance of a point beyond the camera's near plane.
    float RoomBefore(const Vector3& point) const { return camera_.ToViewport(point).z - camera_.near; }

    // Uses viewport coordinates, since the camera may draw into a smaller picture that is then stretched.
    Vector2 OnScreen(const Vector3& point) const {
        // For a camera on the right half of an 800 by 600 display, viewport point (0.5, 0.25)
        // becomes part (0.75, 0.25), and then pixel (600, 450), since y points down there.
        const Vector2 part = camera_.area.min() + Vector2::Scale(camera_.ToViewport(point).xy(), camera_.area.size());
        return Vector2::Scale({part.x, 1 - part.y}, Display::area().size());
    }

    const Camera& camera_;
    const Marker& marker_;
    Color color_;
};

} // namespace

void MarkerOverlay::Make() {
    Object& object = Object::Make("Markers");
    object.Add<MarkerOverlay>();
    object.SurviveSceneChanges();
}

void MarkerOverlay::DeveloperStep() {
    const Camera* camera = Camera::Main();
    // Collecting calls DrawMarkers on the components, so it is skipped unless the result can be
    // painted.
    if (!camera || !DeveloperScreen::painting()) return;
    for (const Marker& marker : Markers::Collect()) Pen(*camera, marker).Draw();
}

} // namespace Engine
