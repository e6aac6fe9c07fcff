/*
 * Draws a soft dark disc under a figure, and keeps it on the floor below the hips. The disc is one
 * shared mesh, and its component decides in every late step whether it is shown and where it lies,
 * so a change of the quality settings takes effect during play.
 */
#include "content/models/figures/GroundSpot.h"

#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "engine/math/Ray.h"
#include "engine/objects/Object.h"
#include "engine/physics/Physics.h"
#include "engine/picture/Display.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr LayerMask Floors = LayerMask::Of(12); // the layer Ground
constexpr float Lift = 0.02f;                   // distance from the floor, against flickering

// The spot is evenly dark in the middle, and fades towards its edge.
void AddSpot(Model& model) {
    constexpr int Sides = 10;
    const Color dark = Color(Paint(0x1d2238)).withAlpha(0.42f);
    const auto corner = [](int i, float radius) {
        return Quaternion::Euler(0, 360.f * static_cast<float>(i) / Sides, 0) * Vector3(0, 0, radius);
    };
    Model::Ring middle;
    for (int i = 0; i < Sides; ++i) {
        middle.push_back(corner(i, 0.3f));
        // The last side uses corner 10, which is at 360 degrees and so meets corner 0.
        model.Face({corner(i, 0.3f), corner(i, 0.56f), corner(i + 1, 0.56f), corner(i + 1, 0.3f)},
                   {dark, dark.withAlpha(0), dark.withAlpha(0), dark});
    }
    model.Face(middle, dark);
}

} // namespace

GroundSpot& GroundSpot::Make(Object& figure, Object& hips) {
    Renderer& renderer = Show(figure.MakeChild("Spot"), Model::Shared("Figures/Spot", AddSpot), Finish::Veil);
    // The spot stays hidden until its first late step has checked the settings and found its
    // place.
    renderer.setEnabled(false);
    return renderer.object().Add<GroundSpot>([&](GroundSpot& spot) {
        spot.hips = &hips;
        spot.renderer = &renderer;
    });
}

void GroundSpot::LateStep() {
    renderer->setEnabled(Display::quality().shadows != Quality::Shadows::All);
    // A hidden spot needs no ray.
    if (!renderer->enabled()) return;
    Vector3 at = hips->place().position();
    const auto floor = Physics::CastRay({at, Vector3::Down}, Math::Infinity, Floors);
    // Only the height is replaced, so the spot stays below the hips even if they are far from the
    // figure's origin. A floor at 3 m puts it at 3.02.
    at.y = (floor ? floor->point : object().parent()->place().position()).y + Lift;
    place().Set(at, Quaternion::FromTo(Vector3::Up, floor ? floor->normal : Vector3::Up));
}

} // namespace Olvex::Content
