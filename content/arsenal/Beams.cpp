/*
 * Assembles objects whose lines move. The beam and the rope each get a child with line renderers
 * and a framework component that drives them. The throw arc is a component itself: it works out
 * the flight from start, target and angle, hands it to a projectile curve to draw, and puts a
 * marker at the target.
 */
#include "content/arsenal/Beams.h"

#include "content/models/effects/Effects.h"
#include "content/models/effects/Lines.h"
#include "content/models/effects/Markers.h"
#include "engine/physics/Physics.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "framework/core/values/MathHelper.h"
#include "framework/presentation/effects/beams/RandomizeBeam.h"
#include "framework/presentation/effects/beams/WaveBeam.h"

using namespace Engine;
using namespace Olvex::Framework;
using Olvex::Framework::Effects::LaserBeam;

namespace Olvex::Content::Arsenal {

namespace {

// Each strand gets a child of its own, because it needs its own line. The width is a factor on the
// line style's widths, so 0.45 makes a strand a little less than half as wide as the style.
template <class Kind>
Kind& AddStrand(Object& beam, const char* name, float width) {
    Object& object = beam.MakeChild(name);
    LineRenderer& line = Effects::AddLine(object, Effects::Line::Beam);
    line.startWidth *= width;
    line.endWidth *= width;
    auto& strand = object.Add<Kind>();
    strand.fadeIn = strand.fadeOut = 0.15f;
    return strand;
}

} // namespace

LaserBeam& AddBeam(Object& parent, float length, LayerMask layers) {
    Object& object = parent.MakeChild("Beam");

    auto& wave = AddStrand<Framework::Effects::WaveBeam>(object, "Wave", 1);
    // One full swing, up to 1 at a quarter and down to -1 at three quarters. It starts and ends at
    // 0, so that repeated waves join without a step.
    wave.wave = {{0, 0, 6, 6}, {0.25f, 1}, {0.75f, -1}, {1, 0, 6, 6}};
    wave.amplitude = 0.7f;
    wave.scale = 0.1f;
    wave.speed = 3;
    wave.resolution = 10;
    wave.updateInterval = 0.03f;

    auto& lightning = AddStrand<Framework::Effects::RandomizeBeam>(object, "Lightning", 0.45f);
    lightning.amplitude = {-0.28f, 0.28f};
    lightning.maxTolerance = 0.22f;
    lightning.resolution = 4;
    lightning.updateInterval = 0.06f;
    lightning.offTime = 0.05f;

    auto& beam = object.Add<LaserBeam>();
    beam.maxLength = length;
    beam.collision = true;
    beam.layerMask = layers;
    beam.endEffect = &Effects::Add(object, Effect::BeamSparks);
    beam.endEffect->setActive(false);
    return beam;
}

Dynamics::SwingRope& AddRope(Object& parent, float length) {
    Object& object = parent.MakeChild("Rope");
    // The rope takes its width from the line style, so that the two agree.
    const float width = Effects::AddLine(object, Effects::Line::Rope).startWidth;
    auto& rope = object.Add<Dynamics::SwingRope>();
    rope.ropeWidth = width;
    rope.ropeLength = length;
    rope.sectionLength = 0.5f;
    rope.textureParameter.clear(); // its strands have no texture to scroll
    return rope;
}

ThrowArc& ThrowArc::Add(Object& parent) {
    Object& object = parent.MakeChild("Curve");
    // Switched off before the parts are added, so that no arc appears before Show has given it a
    // path.
    object.setActive(false);
    Effects::AddLine(object, Effects::Line::Arc).inWorld = true;
    auto& arc = object.Add<ThrowArc>();
    arc.curve = &object.Add<Framework::Effects::ProjectileCurve>();
    arc.curve->vertexCount = 32;
    arc.marker = &object.MakeChild("Landing");
    arc.marker->place().setLocalScale(Vector3::One * 2);
    Effects::AddLandingMarker(*arc.marker);
    return arc;
}

void ThrowArc::Show(const Vector3& from, const Vector3& to, float throwAngle) {
    const float gravity = Physics::gravity().y;
    const float angle = throwAngle * Math::RadiansPerDegree;
    const float distance = MathHelper::HorizontalDistance(from, to);
    // Without gravity the throw would pass above the target by this height, so gravity must pull
    // it down by as much on the way. At 45 degrees over 10 metres of level ground the fall is 10.
    // With a gravity of -9.81 that takes about 1.43 seconds, and the speed comes to 10 / (1.43 *
    // 0.707), about 9.9.
    const float fall = distance * std::tan(angle) - (to.y - from.y); // below the straight line of the throw
    // A target on or above the straight line cannot be reached at this angle. Going on would take
    // the root of a negative number or divide by zero seconds.
    if (fall <= 0 || distance <= 0) return Hide();

    const float seconds = std::sqrt(2 * fall / -gravity);
    // The pitch is negated because a negative turn about x raises the nose. For the same reason
    // the -90 below points the marker's z axis straight up.
    const Quaternion launch = Quaternion::Euler(-throwAngle, MathHelper::HorizontalAngle(to - from), 0);
    object().setActive(true);
    place().setPosition(from);
    curve->Simulate(launch * Vector3::Forward, {}, distance / (seconds * std::cos(angle)), gravity, seconds);
    marker->place().Set(to, Quaternion::Euler(-90, 0, 0));
}

} // namespace Olvex::Content::Arsenal
