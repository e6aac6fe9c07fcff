/*
 * Builds the far surroundings under one parent: AddHorizon shows the plain, the ridges and the
 * skyline as a single mesh, then adds trees, clouds and smoke as objects of their own. The plain,
 * ridges, trees and clouds are placed with Polar, by a heading and a distance from the middle of
 * the map. Shapes come from callbacks handed to Model::Shared under keys that contain `name`, so
 * two different horizons need different names. Variation comes from seeds made of loop indices,
 * ridge data or the length of the name.
 */
#include "content/models/scenery/Horizon.h"

#include "content/models/Materials.h"
#include "content/models/Spinner.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "engine/storage/Assets.h"
#include "game/presentation/surroundings/Backdrops.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

constexpr float Edge = 262; // of the world, in metres; the battle's camera sees it from everywhere in the field
constexpr int Sectors = 72; // the number of parts of a ring of hills
constexpr int CloudCount = 13;
constexpr int CloudKinds = 3;
constexpr int TreeKinds = 4;

// Heading 0 points along z. The turn is about y only, so `height` passes through unchanged.
Vector3 Polar(float heading, float distance, float height) {
    return Quaternion::Euler(0, heading, 0) * Vector3(0, height, distance);
}

// The plain consists of rings, since the fog is only calculated at vertices.
void AddPlain(Model& m, const Horizon& horizon) {
    // The first distance is 0, so both inner corners of the innermost faces coincide and these
    // faces are really triangles.
    constexpr float distances[] = {0, 45, 90, 160, Edge};
    constexpr float step = 20;
    for (size_t ring = 1; ring < std::size(distances); ++ring) {
        const auto inner = [&](float heading) { return Polar(heading, distances[ring - 1], horizon.level); };
        const auto outer = [&](float heading) { return Polar(heading, distances[ring], horizon.level); };
        for (float a = 0; a < 360; a += step)
            m.Face({inner(a), outer(a), outer(a + step), inner(a + step)}, horizon.plain);
    }
}

// The height of a ridge in one direction, as a share of its full height.
float CrestOf(const Ridge& ridge, int sector) {
    const float angle = static_cast<float>(sector) * 2 * Math::Pi / Sectors;
    // The absolute sine repeats every half turn, so the factor 5.5 gives 11 whole periods around
    // the map and no jump where the last sector meets the first.
    const float peaks = 1 - std::abs(std::sin(angle * 5.5f + ridge.distance + std::sin(angle * 3)));
    const float ranges = 0.5f + 0.5f * std::sin(angle * 4 + ridge.height);
    const float share = 0.55f * peaks + 0.3f * ranges + 0.15f * Chance(sector + ridge.distance);
    // The upper end is 1.1, not 1, so that the tallest parts pass `highest` and are cut. With
    // `lowest` 0.35, a share of 0.9 gives 0.35 + 0.75 * 0.9 = 1.025, which becomes 1.
    return std::min(Math::Lerp(ridge.lowest, 1.1f, share), ridge.highest);
}

void AddRidge(Model& m, const Ridge& ridge, float level) {
    // The profile of a ridge from its foot to its crest: shares of its distance and of its height.
    constexpr Vector2 section[] = {{0.76f, 0}, {0.87f, 0.42f}, {0.94f, 0.76f}, {1, 1}};
    const auto at = [&](int sector, size_t step) {
        // Sector 72 becomes 0 before the seed is made, so the last faces end in exactly the
        // vertices of the first ones. Neighbouring faces likewise meet, since the jitter depends
        // only on the ridge, sector and step.
        sector %= Sectors;
        const int seed = sector * 7 + static_cast<int>(step * 997 + ridge.distance);
        // The crest gets no roughness, so its height follows CrestOf alone.
        const float rough = step + 1 < std::size(section) ? Noise(seed + 2) * 0.16f : 0;
        return Polar((sector + 0.35f * Noise(seed)) * 360 / Sectors,
                     ridge.distance * (section[step].x + 0.022f * Noise(seed + 1)),
                     level - 0.2f + ridge.height * CrestOf(ridge, sector) * section[step].y * (1 + rough));
    };
    const auto face = [&](const Vector3& a, const Vector3& b, const Vector3& c) {
        // The mean height of the corners, as a share of the highest summit: corners at 10, 20 and
        // 30 m in a ridge of 30 m give 0.67. Faces with a mean at or below 0 are left out, which
        // opens the gaps between hills.
        const float height = (a.y + b.y + c.y) / 3 / (ridge.height * ridge.highest);
        if (height > 0) m.Face({a, b, c}, Blend(ridge.foot, ridge.top, height, 0.2f, 0.5f));
    };
    for (int sector = 0; sector < Sectors; ++sector) {
        for (size_t step = 1; step < std::size(section); ++step) {
            // The jittered corners of a patch needn't lie in one plane, so it is split into two
            // triangles.
            face(at(sector, step - 1), at(sector, step), at(sector + 1, step));
            face(at(sector, step - 1), at(sector + 1, step), at(sector + 1, step - 1));
        }
    }
}

void AddLand(Model& m, const Horizon& horizon) {
    AddPlain(m, horizon);
    for (const Ridge& ridge : horizon.ridges) AddRidge(m, ridge, horizon.level);
    if (horizon.skyline) horizon.skyline(m);
}

// A cloud is a row of lumps with a flat lower side.
void AddCloud(Model& m, const Horizon& horizon, int kind) {
    m.shade = horizon.cloudShade;
    m.grain = 0.008f;
    int seed = kind * 20;
    for (const float x : Spread(4 + kind, 44 + 11.0f * kind)) {
        ++seed;
        // Lumps shrink towards the ends of the row: 22 in the middle, about 12.8 at x = 22, before
        // the noise.
        const float size = 22 - std::abs(x) * 0.42f + Noise(seed) * 4;
        m.Lump({x, size * 0.24f, Noise(seed + 9) * 3}, {size * 1.4f, size * 0.66f, size * 0.7f}, horizon.clouds, seed,
               true);
    }
}

// The clouds have a separate material, since rain darkens it.
void AddClouds(Object& parent, const Horizon& horizon, const std::string& name) {
    const Ref<Material> vapour = Assets::Create<Material>(*MaterialOf(Finish::Glowing));
    for (int i = 0; i < CloudCount; ++i) {
        const int kind = i % CloudKinds;
        // Names of equal length give the same arrangement of clouds.
        const int seed = i * 3 + static_cast<int>(name.size());
        const float heading = (i + 0.25f * Noise(seed)) * 360 / CloudCount + 11;
        // Odd clouds hang at about 52 m and even ones at about 76 m.
        const float height = (i % 2 ? 52 : 76) + 7 * Noise(seed + 1);
        const auto shapes = [&](Model& m) { AddCloud(m, horizon, kind); };
        Object& cloud = parent.MakeChild("Cloud");
        cloud.place().Set(Polar(heading, 235, height), Quaternion::Euler(0, heading, 0));
        Show(cloud, Model::Shared("Clouds/" + name + "/" + std::to_string(kind), shapes)).setMaterial(vapour);
    }
}

// The smoke is 1 high. Its lumps form a spiral, so that it seems to rise while it turns.
void AddSmoke(Model& m, const Horizon& horizon) {
    constexpr int puffs = 15;
    m.shade = 0.2f;
    for (int i = 0; i < puffs; ++i) {
        // The exponent packs the lumps closer at the foot. The last one is at 0.91, and the lumps
        // grow with height from 0.075 to about 0.26.
        const float up = std::pow(static_cast<float>(i) / puffs, 1.35f);
        const float size = 0.075f + 0.2f * up + 0.025f * Noise(i) * up;
        m.Lump(Polar(i * 115.0f, size * 0.24f, up), Vector3::One * size,
               Color::Lerp(horizon.smokeFoot, horizon.smokeTop, up), i, i > 4);
    }
}

void AddPlumes(Object& parent, const Horizon& horizon, const std::string& name) {
    for (const Plume& plume : horizon.plumes) {
        Object& smoke = parent.MakeChild("Plume");
        // The turn about y is applied first and the slant after it, so plumes show different sides
        // but lean the same way.
        smoke.place().Set(plume.foot, Quaternion::Euler(0, 0, -17) * Quaternion::Euler(0, plume.foot.x * 30, 0));
        smoke.place().setLocalScale(Vector3::One * plume.height);
        smoke.Add<Spinner>().speed = {0, -14, 0};
        Show(smoke, Model::Shared("Smoke/" + name, [&](Model& m) { AddSmoke(m, horizon); }));
    }
}

void AddWood(Object& parent, const Wood& wood, const std::string& name) {
    // With a count of 0 nothing is called, so `tree` may then stay null.
    for (int i = 0; i < wood.count; ++i) {
        const int kind = i % TreeKinds;
        const float heading = i * 137.5f;
        // The distance is a share of the ellipse and starts at 1, which keeps the trees out of the
        // field.
        const float distance = 1 + wood.depth * Chance(i + 300);
        const Vector3 way = Polar(heading, distance, 0);
        Object& tree = parent.MakeChild("Far tree");
        tree.place().Set(Vector3::Scale(way, {wood.field.x, 0, wood.field.y}), Quaternion::Euler(0, heading + 180, 0));
        tree.place().setLocalScale(Vector3::One * (1 + 0.2f * Noise(i)));
        tree.Add<Game::BillboardTree>().vertical = true;
        Show(tree, Model::Shared("Wood/" + name + "/" + std::to_string(kind), [&](Model& m) { wood.tree(m, kind); }));
    }
}

} // namespace

void AddHorizon(Object& parent, const Horizon& horizon, const std::string& name) {
    Show(parent.MakeChild("Horizon"), Model::Shared("Horizon/" + name, [&](Model& m) { AddLand(m, horizon); }),
         Finish::Ground);
    AddWood(parent, horizon.wood, name);
    AddClouds(parent, horizon, name);
    AddPlumes(parent, horizon, name);
}

} // namespace Olvex::Content
