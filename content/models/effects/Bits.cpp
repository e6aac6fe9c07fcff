/*
 * Builds the meshes that particles are drawn with, and gives a particle system the meshes, facing
 * and material for one kind of particle. Dress finds the kind in the table Looks and asks ShapeOf
 * for one mesh per stage. ShapeOf turns the stage into an age from 0 to 1 and hands it to the
 * row's function, which adds the shapes to a Model. Meshes are shared by name, so those functions
 * only run when a mesh is first needed. Halos and casings bypass the table.
 */
#include "content/models/effects/Bits.h"

#include "content/models/Materials.h"
#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/Rows.h"
#include "content/models/effects/Glows.h"
#include "content/models/weapons/Projectiles.h"

using namespace Engine;

namespace Olvex::Content {

using namespace Palette;
using Facing = ParticleSystem::Facing;

namespace {

// Starts at the top and goes towards +x: 0 turns give (0, radius), a quarter gives (radius, 0). A
// Face whose corners follow this order is visible from -z.
Vector3 OnCircle(float turns, float radius, float z = 0) {
    return {radius * std::sin(turns * 2 * Math::Pi), radius * std::cos(turns * 2 * Math::Pi), z};
}

// The colour of something hot: white at 0, dark red at 1.
Paint HeatAt(float cold) {
    static const Gradient heat{{{0, Paint(0xfffbe0)},
                                {.2f, Paint(0xffe25a)},
                                {.45f, Paint(0xffa526)},
                                {.7f, Paint(0xf2601c)},
                                {.88f, Paint(0xb8361c)},
                                {1, Paint(0x54302c)}},
                               {}};
    return heat.at(cold);
}

// Adds the half of a lump that faces the camera. `paintAt` gets the middle of each face, which is within 0.5 of the
// origin. With a `peak` the top is pointed like that of a drop.
void AddDome(Model& m, float roughness, float peak, const std::function<Paint(const Vector3&)>& paintAt) {
    constexpr int Sides = 10;
    constexpr Vector2 Rings[] = {{.5f, 0}, {.41f, -.26f}, {.23f, -.43f}, {0, -.5f}};
    // Each ring is turned by half a side against the one before, so that the triangles interlock.
    // `i % Sides` gives the corner after the last one the same bulge as the first; otherwise the
    // dome would have a gap there.
    const auto corner = [&](int ring, int i) {
        const float bulge = 1 + roughness * Noise(ring * 31 + i % Sides);
        return OnCircle((i + ring * .5f) / Sides, Rings[ring].x * bulge, Rings[ring].y);
    };
    // Changes only the upper half. With a peak of 1, the point (.1, .5) has up = 1 and moves to
    // (.03, .92), while points with y <= 0 stay where they are.
    const auto drawn = [&](const Vector3& p) {
        const float up = std::max(p.y, 0.0f) * 2;
        return Vector3(p.x * (1 - peak * up * .7f), p.y + peak * up * up * up * .42f, p.z);
    };
    const auto face = [&](const Vector3& a, const Vector3& b, const Vector3& c) {
        m.Face({drawn(a), drawn(b), drawn(c)}, paintAt((a + b + c) / 3));
    };
    for (int ring = 0; ring < 3; ++ring) {
        for (int i = 0; i < Sides; ++i) {
            face(corner(ring, i), corner(ring, i + 1), corner(ring + 1, i));
            // The last ring has a radius of 0, so in the last row this triangle has two equal
            // corners and no area.
            face(corner(ring + 1, i), corner(ring, i + 1), corner(ring + 1, i + 1));
        }
    }
}

// Adds a burning lump that is hottest in its middle.
void AddEmber(Model& m, float cold, float peak) {
    // z is about -.45 for the faces in the middle and -.09 at the rim, so with a cold of 0 the
    // values run from -.02 to .21, give or take .04 of noise. The noise depends on the position
    // before the peak is applied, so a face keeps its deviation through all stages.
    AddDome(m, .12f, peak, [&](const Vector3& at) {
        return HeatAt(cold + .26f + at.z * .62f + .04f * Noise(static_cast<int>(at.x * 311 + at.y * 1013)));
    });
}

void AddFireball(Model& m, float age) { AddEmber(m, age * .72f, 0); }

// Age both cools the flame, from .1 to .62, and sharpens its tip, from a peak of .7 to 1.
void AddTongue(Model& m, float age) { AddEmber(m, .1f + age * .52f, .7f + age * .3f); }

void AddSoot(Model& m, float age) {
    m.Lump({}, Vector3::One, Color::Lerp(Paint(0x463c42), Paint(0xb4aeb8), age), 5, true);
}

// Adds a transparent cloud, which becomes thinner with age.
template <int Top, int Bottom>
void AddPuff(Model& m, float age) {
    AddDome(m, .07f, 0, [&](const Vector3& at) {
        const Color color = Color::Lerp(Paint(Bottom), Paint(Top), .6f + at.y * 1.3f - at.x * .4f);
        // The middle is denser than the rim: at age 0 the alpha is about .9 there and .62 at the
        // rim, at age 1 about .07 and .05.
        return color.withAlpha(Math::Lerp(.9f, .07f, age) * (.62f - at.z * .85f));
    });
}

void AddStar(Model& m, float) {
    constexpr int Corners = 14;
    const auto rim = [](int i) {
        // Even corners are tips, .37 to .63 from the centre, and odd ones are notches. The number
        // of corners must stay even, or two tips would meet where the star closes.
        return OnCircle(static_cast<float>(i) / Corners, i % 2 ? .22f : .5f + .13f * Noise(i % Corners), -.05f);
    };
    const Paint core = 0xfffff0, inner = 0xfff09a, tip = 0xffc43c;
    for (int i = 0; i < Corners; ++i) {
        m.Face({{0, 0, -.05f}, rim(i), rim(i + 1)}, {core, i % 2 ? inner : tip, i % 2 ? tip : inner});
    }
}

void AddSpike(Model& m, float) {
    AddTurned(m, {}, {{.02f, 0}, {.12f, .22f}, {.08f, .45f}}, 0xfff6c8, 5);
    // Starts with the radius and height at which the profile above ends, so the two colours meet
    // without a step.
    AddTurned(m, {}, {{.08f, .45f}, {0, 1}}, 0xffc84a, 5);
    AroundBarrel(m, 4, [&] { m.Rod({0, .03f, .04f}, {0, .3f, .3f}, .045f, 0, 0xffd968, 3); });
}

void AddDart(Model& m, Paint paint) { AddTurned(m, {}, {{0, -.8f}, {.06f, .05f}, {0, .2f}}, paint, 3); }
void AddSpark(Model& m, float age) { AddDart(m, HeatAt(.05f + age * .5f)); }
void AddArc(Model& m, float age) { AddDart(m, Color::Lerp(Color::White, Paint(0x4ff0dc), age)); }

void AddShockwave(Model& m, float age) {
    constexpr int Sides = 20;
    // `inside` keeps the colour of the edge and only loses its alpha, so the ring fades inwards
    // without changing its hue.
    const Color edge = Paint(0xfff0d0).withAlpha(.7f * (1 - age * .85f)), inside = edge.withAlpha(0);
    for (int i = 0; i < Sides; ++i) {
        const float a = static_cast<float>(i) / Sides, b = a + 1.0f / Sides;
        // The corners go inwards first and then on to b, the opposite way round from the star's,
        // so the ring is visible from +z.
        m.Face({OnCircle(a, .5f), OnCircle(a, .34f), OnCircle(b, .34f), OnCircle(b, .5f)},
               {edge, inside, inside, edge});
    }
}

void AddStreak(Model& m, float) {
    constexpr int Sides = 3;
    const Color head = Paint(0xdfeeff).withAlpha(.55f), tail = head.withAlpha(0);
    // Neighbours share their corners exactly, since any gap between them would be seen.
    const auto corner = [](int i) { return OnCircle(static_cast<float>(i % Sides) / Sides, .014f, .3f); };
    // The three faces meet in the transparent tail at z = -.7. The end at z = .3 stays open.
    for (int i = 0; i < Sides; ++i) m.Face({{0, 0, -.7f}, corner(i + 1), corner(i)}, {tail, head, head});
}

void AddFlurry(Model& m, float) {
    constexpr int Flakes = 18;
    for (int i = 0; i < Flakes; ++i) {
        // Three seeds for each flake, 0 to 53 in all, so no two coordinates share one. The sizes
        // use 70 to 87.
        const Vector3 middle = Vector3(Noise(i * 3), Noise(i * 3 + 1), Noise(i * 3 + 2)) * .55f;
        const float size = .009f + .004f * Noise(i + 70);
        const int corners = size > .009f ? 5 : 4; // on small flakes nobody can count them
        Model::Ring ring;
        for (int j = 0; j < corners; ++j) ring.push_back(middle + OnCircle(static_cast<float>(j) / corners, size));
        m.Face(ring, std::vector(ring.size(), Color::White));
    }
}

// Adds a jagged band that becomes thinner towards its end. Returns the positions of its bends.
std::vector<Vector3> AddZigzag(Model& m, Vector3 from, const Vector3& to, float width, int joints, int seed) {
    std::vector<Vector3> passed;
    const Vector3 start = from, stride = (to - from) / static_cast<float>(joints);
    for (int i = 1; i <= joints; ++i) {
        // The swerve is a share of the stride's length. It is 0 at the last joint, so the band
        // ends exactly at `to`.
        const float swerve = i == joints ? 0 : (i % 2 ? .3f : -.3f) + Noise(seed + i) * .45f;
        // Measured from `start` and not from the previous bend, so the swerves don't add up.
        const Vector3 next = start + stride * static_cast<float>(i) + Vector3(swerve * stride.length(), 0, 0);
        // `thin` equals the `wide` of the next piece, so the edges join. With 11 joints the band
        // narrows from the full width to 1/12 of it. The width only extends along x, so this suits
        // bands that run mostly up or down.
        const Vector3 wide(width * (1 - (i - 1.0f) / (joints + 1)), 0, 0),
            thin(width * (1 - i / (joints + 1.0f)), 0, 0);
        m.Sheet({from - wide, from + wide, next + thin, next - thin}, 0xf4f0ff);
        passed.push_back(from = next);
    }
    return passed;
}

void AddBolt(Model& m, float age) {
    // The seed doesn't depend on the age, so the bolt keeps its path while it thins from .016 to
    // .006.
    const std::vector<Vector3> joints = AddZigzag(m, {.08f, 1, 0}, {}, .016f - age * .01f, 11, 3);
    // The branches start exactly on the second and the fifth bend, so the trunk needs at least
    // five joints.
    AddZigzag(m, joints[1], {-.22f, .46f, 0}, .007f, 6, 20);
    AddZigzag(m, joints[4], {.24f, .24f, 0}, .006f, 5, 40);
}

// The colour is a template argument because the table holds plain function pointers, which can't
// carry one.
template <int Hue>
void AddChunk(Model& m, float) {
    m.Lathe({{0, -.4f}, {.55f, 0}, {.25f, .35f}}, Hue, 4);
}

void AddSplinter(Model& m, float) { m.Rod({0, -.9f, 0}, {0, .9f, 0}, .22f, .05f, 0xd9a766, 3); }

void AddScrap(Model& m, float) {
    m.Slab({{-.5f, -.3f}, {-.2f, .4f}, {0, .15f}, {.55f, .3f}, {.3f, -.35f}}, .12f, Gunmetal(1.2f));
}

// Two opposite corners lie .1 further along z than the others, so the piece is bent rather than
// flat.
void AddConfetti(Model& m, float) { m.Sheet({{-.5f, 0, 0}, {0, .5f, .1f}, {.5f, 0, 0}, {0, -.5f, .1f}}, 0xffd84a); }

struct Look {
    Bit id;
    const char* name;
    void (*add)(Model&, float age); // 0..1
    int stages;
    Finish finish;
    Facing facing;
};

// clang-format off
constexpr Look Looks[] = {
    {Bit::Fireball,  "Fireball",  AddFireball,                 8, Finish::Glowing, Facing::Camera},
    {Bit::Tongue,    "Tongue",    AddTongue,                   5, Finish::Glowing, Facing::Camera},
    {Bit::Soot,      "Soot",      AddSoot,                     8, Finish::Solid,   Facing::Tumbling},
    {Bit::Steam,     "Steam",     AddPuff<0xffffff, 0xc4c4d4>, 7, Finish::Veil,    Facing::Camera},
    {Bit::Sand,      "Sand",      AddPuff<0xfae8c4, 0xb8966e>, 7, Finish::Veil,    Facing::Camera},
    {Bit::Blood,     "Blood",     AddPuff<0xd0261c, 0x7c120e>, 7, Finish::Veil,    Facing::Camera},
    {Bit::Star,      "Star",      AddStar,                     1, Finish::Glowing, Facing::Camera},
    {Bit::Spike,     "Spike",     AddSpike,                    1, Finish::Glowing, Facing::Object},
    {Bit::Spark,     "Spark",     AddSpark,                    3, Finish::Glowing, Facing::Flight},
    {Bit::Arc,       "Arc",       AddArc,                      2, Finish::Glowing, Facing::Flight},
    {Bit::Shockwave, "Shockwave", AddShockwave,                6, Finish::Veil,    Facing::Object},
    {Bit::Streak,    "Streak",    AddStreak,                   1, Finish::Veil,    Facing::Flight},
    {Bit::Flurry,    "Flurry",    AddFlurry,                   1, Finish::Glowing, Facing::Camera},
    {Bit::Bolt,      "Bolt",      AddBolt,                     3, Finish::Glowing, Facing::Camera},
    {Bit::Clod,      "Clod",      AddChunk<0x7a5c40>,          1, Finish::Solid,   Facing::Tumbling},
    {Bit::Chip,      "Chip",      AddChunk<0xa9a6a2>,          1, Finish::Solid,   Facing::Tumbling},
    {Bit::Splinter,  "Splinter",  AddSplinter,                 1, Finish::Solid,   Facing::Tumbling},
    {Bit::Scrap,     "Scrap",     AddScrap,                    1, Finish::Solid,   Facing::Tumbling},
    {Bit::Confetti,  "Confetti",  AddConfetti,                 1, Finish::Glowing, Facing::Tumbling},
};
// clang-format on

Ref<Mesh> ShapeOf(const Look& look, int stage) {
    // The name identifies the mesh, so each row of the table needs its own; with a repeated name,
    // the shapes of the second row would never be added.
    return Model::Shared(std::string("Effects/") + look.name + std::to_string(stage), [&](Model& m) {
        m.shade = 0;
        // With 8 stages the ages are 0, 1/7 and so on up to 1. With a single stage, max avoids
        // dividing by zero and the age is 0.
        look.add(m, static_cast<float>(stage) / static_cast<float>(std::max(look.stages - 1, 1)));
    });
}

} // namespace

void Dress(ParticleSystem& system, Bit bit) {
    // These kinds have no row in Looks, so they must be handled before NeedRow, which would throw.
    // A halo only sets the material and leaves shapes and facing as they are.
    if (bit == Bit::Halo) return system.setMaterial(HaloMaterial());
    if (bit == Bit::Casing || bit == Bit::ShotgunCasing) {
        system.shapes = {MeshOf(bit == Bit::Casing ? Projectile::Casing : Projectile::ShotgunCasing)};
        system.facing = Facing::Tumbling;
        return system.setMaterial(MaterialOf(Finish::Solid));
    }
    const Look& look = NeedRow(Looks, bit, "particle");
    // Adds the stages from the youngest to the oldest, behind any shapes that the system already
    // has, whereas the casings above replace them.
    for (int stage = 0; stage < look.stages; ++stage) system.shapes.push_back(ShapeOf(look, stage));
    system.facing = look.facing;
    system.setMaterial(MaterialOf(look.finish));
}

} // namespace Olvex::Content
