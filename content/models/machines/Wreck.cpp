/*
 * Bakes a machine into a still mesh that looks destroyed. `MakeWreck` tilts and knocks a copy of
 * the part list, `Broken` uses it to place and dent the points, and `BuildInto` lowers them to the
 * ground and burns their colours. The lighter forms and the outline take the same way with the
 * same parts, size and floor, so that they match the full mesh.
 */
#include "content/models/machines/Wreck.h"

#include "engine/picture/DetailedMesh.h"
#include "engine/storage/Assets.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Role = Rigged::Role;

constexpr Paint Char = 0x25252b, Ash = 0x555a64, Rust = 0x6e4632;

void Knock(Rigged::Part& part, int seed) {
    const float side = Math::Sign(part.position.x);
    switch (part.role) {
        case Role::Wheel:
            // The side makes the wheels on the left and on the right lean in opposite directions.
            part.angles += {0, Noise(seed) * 22, side * (16 + Noise(seed + 1) * 14)};
            break;
        case Role::Turret:
            part.angles += {3, -32, -9};
            break;
        case Role::Gun:
            // Replaces the angles instead of adding to them, so that a gun that points upwards at
            // rest, such as the rocket turret's, hangs down too.
            part.angles = {8, Noise(seed) * 8, 8};
            break;
        case Role::Limb:
            // Bends each joint further the way it is already bent: the robot's thigh goes from
            // about 40 degrees to 77, before the noise.
            part.angles += {part.angles.x * .9f + Noise(seed) * 14, 0, Noise(seed + 1) * 14};
            break;
        case Role::Rotor:
            part.angles += {Noise(seed) * 12, 0, 10};
            break;
        case Role::Plain:
        case Role::Point:
            break;
    }
}

// Moves a point. Neighbouring points move alike, so that faces stay joined.
Vector3 Dent(const Vector3& at, float size) {
    // Scaled by the size of the machine, so that small and large ones get equally many dents. A
    // dent moves a point by at most .016 of the size along each axis.
    const Vector3 p = at * (11 / size);
    return Vector3(std::sin(p.y * 1.7f + p.z), std::sin(p.z * 1.3f + p.x * 2), std::sin(p.x * 1.5f + p.y)) *
           (size * .016f);
}

// Shortens the blades of a rotor, and lets them hang down.
Vector3 Droop(const Vector3& at) {
    const float reach = at.length();
    // Works in the rotor's own space, with the hub at the origin. A tip at a distance of 3 is
    // pulled in to 1.74 on one side and 2.68 on the other, and sinks by .5, so the blades look
    // unevenly broken.
    return at * (1 / (1 + reach * (.14f + .1f * Math::Sign(at.x + at.z)))) + Vector3(0, -.055f * reach * reach, 0);
}

// Burns the colour. Only low parts keep some of their paint.
Color Burn(const Color& paint, const Vector3& at, float size) {
    const Vector3 p = at * (9 / size);
    const float blotch = std::sin(p.x * 2.1f + p.z) * std::sin(p.z * 1.4f + p.y * 2.3f);
    const float lightness = (paint.r + paint.g + paint.b) / 3;
    const Color burnt =
        Color::Lerp(Char, Color::Lerp(Ash, Rust, blotch * 1.4f), lightness * 1.5f - .2f + blotch * .35f);
    // At the ground 16 percent of the paint is left, and none at a height of .32 of the size.
    return Color::Lerp(burnt, paint, .16f - at.y / size * .5f);
}

// The height below which the given share of the points lies.
float FloorOf(const std::vector<Vector3>& points, float share) {
    std::vector<float> heights;
    for (const Vector3& point : points) heights.push_back(point.y);
    const auto floor = heights.begin() + static_cast<std::ptrdiff_t>(static_cast<float>(heights.size()) * share);
    // Sorts only as far as needed to put the right height in this place. There must be at least
    // one point, and the share must be below 1.
    std::ranges::nth_element(heights, floor);
    return *floor;
}

// The points of a machine's mesh in the wreck.
std::vector<Vector3> Broken(const Mesh& whole, const std::vector<Rigged::Part>& parts, float size) {
    const std::vector<Matrix4> places = PlacesOf(parts);
    std::vector<Vector3> points;
    for (size_t i = 0; i < whole.vertices().size(); ++i) {
        const size_t part = whole.carriers()[i].bones[0];
        const Vector3& own = whole.vertices()[i];
        // The droop comes before the part is placed, as it is measured from the hub. The dents
        // come after, in the space of the model, so that parts that touch are dented alike.
        const Vector3 point = places[part].TransformPoint(parts[part].role == Role::Rotor ? Droop(own) : own);
        points.push_back(point + Dent(point, size));
    }
    return points;
}

void BuildInto(Mesh& wreck, const Mesh& whole, std::vector<Vector3> points, float floor, float size) {
    std::vector<ByteColor> colors;
    for (size_t i = 0; i < points.size(); ++i) {
        // Points below the floor are pressed flat onto the ground. This comes before the burning,
        // which depends on the final height.
        points[i].y = std::max(points[i].y - floor, 0.0f);
        colors.emplace_back(Burn(Color(whole.colors()[i]), points[i], size));
    }
    std::vector<uint32_t> triangles;
    for (size_t coat = 0; coat < whole.partCount(); ++coat) {
        // Joins the triangles of all coats in a single one.
        triangles.insert(triangles.end(), whole.triangles(coat).begin(), whole.triangles(coat).end());
    }
    wreck.setVertices(points);
    wreck.setColors(colors);
    wreck.setUvs(whole.uvs());
    wreck.setTriangles(triangles);
    wreck.MeasureNormals();
}

} // namespace

Ref<Mesh> MakeWreck(const Rigged& machine, const Vector3& tilt) {
    const float size = machine.bounds.size().length();
    std::vector<Rigged::Part> parts = machine.parts;
    // All other parts are below the first one, so this tilts the whole machine. `Knock` leaves it
    // alone, as its role is plain.
    parts.front().angles = tilt;
    for (size_t i = 0; i < parts.size(); ++i) Knock(parts[i], static_cast<int>(i) * 7);

    const std::vector<Vector3> points = Broken(*machine.mesh, parts, size);
    // About a tenth of the points may sink into the ground, so that the wreck lies on it firmly
    // instead of balancing on its lowest tip.
    const float floor = FloorOf(points, .09f);
    const Ref<DetailedMesh> wreck = Assets::Create<DetailedMesh>();
    BuildInto(*wreck, *machine.mesh, points, floor, size);
    if (const auto* detailed = dynamic_cast<const DetailedMesh*>(machine.mesh.get())) {
        const auto wreckOf = [&](const DetailedMesh::Form& form) {
            const auto lighter = std::make_shared<Mesh>();
            BuildInto(*lighter, *form.mesh, Broken(*form.mesh, parts, size), floor, size);
            return DetailedMesh::Form{form.error, lighter};
        };
        std::ranges::transform(detailed->lighterForms, std::back_inserter(wreck->lighterForms), wreckOf);
        if (detailed->outline) wreck->outline = wreckOf(*detailed->outline);
    }
    return wreck;
}

} // namespace Olvex::Content
