/*
 * Builds flat, partly transparent marks from arcs, triangles and fans, and hangs them as children
 * below a given object. The shapes are modelled around the origin at a fixed size and shared by
 * name, so that size, position and turning belong to the objects and not to the meshes. Marks for
 * the ground are then laid flat, while the others keep facing along their parent's z. The mortar
 * ring is the one mark that is changed later, by scaling its two parts.
 */
#include "content/models/effects/Markers.h"

#include "content/models/Materials.h"
#include "content/models/Metalwork.h"
#include "content/models/Spinner.h"

using namespace Engine;

namespace Olvex::Content::Effects {

namespace {

constexpr Paint Danger = 0xff4a24, Aid = 0xffd24a, Burnt = 0x1f1a1a;
constexpr float Lift = 0.04f; // distance from the ground, against flickering

// All marks are modelled so that they face along z.
Vector3 OnCircle(float degrees, float radius) { return Quaternion::Euler(0, 0, degrees) * Vector3(0, radius, 0); }

// The arc is centred on the upward direction: 60 degrees give six faces from -30 to 30. The angle
// should be a multiple of 10, since 45 would run from -22 to 28.
void AddArc(Model& m, float inner, float outer, const Color& inside, const Color& outside, int degrees = 360) {
    constexpr int Step = 10;
    for (int from = -degrees / 2; from < degrees / 2; from += Step) {
        const float a = static_cast<float>(from), b = a + Step;
        m.Face({OnCircle(a, outer), OnCircle(b, outer), OnCircle(b, inner), OnCircle(a, inner)},
               {outside, outside, inside, inside});
    }
}

// Tip and foot are distances from the middle, and the tip is the nearer one, so the triangle
// points inwards. From .7 to .88 it is .198 wide.
void AddPointer(Model& m, float tip, float foot, Paint paint) {
    const float half = (foot - tip) * .55f;
    m.Face({{0, tip, 0}, {half, foot, 0}, {-half, foot, 0}}, paint);
}

void AddRim(Model& m) {
    AddArc(m, .93f, 1, Danger, Danger);
    // The inner glow ends at .93, where the solid band begins. MortarRing::Show uses the same
    // radius for the full disc.
    AddArc(m, .6f, .93f, Danger.withAlpha(0), Danger.withAlpha(.3f));
    AroundBarrel(m, 4, [&] { AddPointer(m, .7f, .88f, 0xfff0d8); });
}

void AddFill(Model& m) { AddArc(m, .001f, 1, Danger.withAlpha(.2f), Danger.withAlpha(.55f)); }

void AddReticle(Model& m, Paint paint) {
    AroundBarrel(m, 4, [&] {
        AddArc(m, .42f, .5f, paint, paint, 60);
        // Four arcs of 60 degrees leave gaps of 30. The turn by 45 degrees puts a pointer into the
        // middle of each gap.
        m.At({}, {0, 0, 45}, [&] { AddPointer(m, .26f, .46f, paint); });
    });
    AddArc(m, .001f, .07f, paint, paint);
}

// Four walls form a square tube, .08 wide and 1 long, which fades out along z. The user stretches
// it to the length needed.
void AddShaft(Model& m) {
    const Color foot = Danger.withAlpha(.75f), top = Danger.withAlpha(0);
    AroundBarrel(m, 4, [&] {
        m.Face({{-.04f, .04f, 0}, {-.04f, .04f, 1}, {.04f, .04f, 1}, {.04f, .04f, 0}}, {foot, top, top, foot});
    });
}

void AddBlot(Model& m) {
    constexpr int Corners = 18;
    const auto corner = [](int i, float share) {
        // Odd corners are drawn in to .62, which makes the outline jagged. The remainder gives
        // corner 18 the same noise as corner 0; otherwise the outline wouldn't close.
        return OnCircle(360.0f * i / Corners, share * (i % 2 ? .62f : .88f + .12f * Noise(i % Corners)));
    };
    const Color dark = Burnt.withAlpha(.8f), faint = Burnt.withAlpha(.1f);
    for (int i = 0; i < Corners; ++i) m.Face({{}, corner(i, 1), corner(i + 1, 1)}, {dark, faint, faint});
    for (int i = 0; i < Corners; ++i) m.Face({{}, corner(i, .45f), corner(i + 1, .45f)}, Burnt.withAlpha(.55f));
}

Object& AddMark(Object& parent, const char* name, const char* mesh, void (*add)(Model&), float size = 1) {
    Object& mark = parent.MakeChild(name);
    Show(mark, Model::Shared(std::string("Effects/") + mesh, add), Finish::Veil);
    mark.place().setLocalScale(Vector3::One * size);
    return mark;
}

// The turn makes the mark's z axis point up, so anything modelled along z then rises from the
// ground.
void LayFlat(Object& mark, float height) {
    mark.place().setLocalPosition({0, height + Lift, 0});
    mark.place().setLocalEulerAngles({-90, 0, 0});
}

void Spin(Object& mark, float speed) { mark.Add<Spinner>().speed = {0, 0, speed}; }

} // namespace

MortarRing& MortarRing::Add(Object& parent) {
    Object& rim = AddMark(parent, "Ring", "MortarRim", AddRim);
    LayFlat(rim, 0);
    Spin(rim, 50);
    auto& ring = rim.Add<MortarRing>();
    // As a child of the rim, the disc turns with it and also takes on its radius.
    ring.fill = &AddMark(rim, "Fill", "MortarFill", AddFill);
    return ring;
}

void MortarRing::Show(float radius, float share) {
    // With a radius of 4 and a share of .5, the disc is scaled to .475 and so reaches 1.9 m. At a
    // share of 1 it touches the solid band.
    const float filled = Math::Lerp(.02f, .93f, share);
    place().setLocalScale({radius, radius, 1});
    fill->place().setLocalScale({filled, filled, 1});
}

Object& AddRocketMarker(Object& parent, float height) {
    Object& marker = parent.MakeChild("Marker");
    LayFlat(marker, -height);
    // The spinner is on the reticle and not on the marker, so the beam beside it doesn't turn.
    Spin(AddMark(marker, "Reticle", "RocketReticle", [](Model& m) { AddReticle(m, Danger); }, 2.4f), 120);
    AddMark(marker, "Beam", "RocketBeam", AddShaft).place().setLocalScale({1, 1, height});
    return marker;
}

Object& AddLandingMarker(Object& parent) {
    Object& marker = AddMark(parent, "Marker", "LandingReticle", [](Model& m) { AddReticle(m, Aid); });
    marker.place().setLocalPosition({0, 0, Lift});
    Spin(marker, 70);
    return marker;
}

Object& AddBulletHole(Object& parent) { return AddScorch(parent, .09f); }
// The blot is modelled with a radius of about 1, so the radius can serve as the scale. Unlike the
// other marks it gets no distance from the surface here.
Object& AddScorch(Object& parent, float radius) { return AddMark(parent, "Decal", "Blot", AddBlot, radius); }

} // namespace Olvex::Content::Effects
