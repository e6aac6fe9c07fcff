// The map SnowField: a camp in the snow under a low sun, with firs, log huts, bunkers and a radar.
#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/scenery/Map.h"
#include "content/models/scenery/shapes/Hulks.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Plants.h"
#include "content/models/scenery/shapes/Supplies.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using namespace Palette;

// Supplies the shapes, ground and layout of a winter map and gathers them in the one Map value
// that SnowFieldMap returns. The Add functions draw into the Model they are handed, and small ones
// such as AddLog and AddSnowCap are reused by the larger buildings. GroundAt picks the colour of
// the ground at a point, MarkGround paints layers of marks on it, and AddLitter strews small
// things about. Variety comes from whole-number seeds given to helpers such as Noise and Varied.
// The tables at the end tie a name to a size and a builder, and placements refer to props by that
// name, so both must change together.
constexpr Paint Snow = 0xf4f6fb, Slush = 0xc9d0e0, Ice = 0xb4dce4, Logs = 0x96643c, Needles = 0x2f6b55;
constexpr Paint Rock = 0x8a8a9c, Bunker = 0xa3a7ab, Canvas = 0x7a8560, Burlap = 0xb5ab8e;
constexpr Paint Lamplight = Paint(0xffc862).glowing();

// Snow on top of something of this size.
void AddSnowCap(Model& m, const Vector3& size, float depth) {
    // The caller's shade is kept and put back below, so only the snow gets the lower value and
    // shapes added later look as before.
    const float shade = std::exchange(m.shade, 0.06f);
    // Only size.y places the cap: it is the height on which the snow rests. The sides rise
    // straight for 60% of the depth, then draw in by one depth on each side, so depth must stay
    // below half of the shorter side. For a width of 0.34 and a depth of 0.11 the top is 0.12
    // wide.
    m.Stack({{size.y, size.x, size.z},
             {size.y + depth * 0.6f, size.x, size.z},
             {size.y + depth, size.x - depth * 2, size.z - depth * 2}},
            Snow, depth / std::min(size.x, size.z));
    m.shade = shade;
}

void AddDrift(Model& m) {
    // Unlike in AddSnowCap, these two settings are not put back, so they still hold for m after
    // the return. Drift is a prop of its own, and no other builder here calls this.
    m.soil = 0;
    m.shade = 0.05f;
    m.Lathe({{1.5f, 0}, {1, 0.32f}, {0.35f, 0.5f}}, Snow, 7);
    m.At({1.1f, 0, 0.3f}, {}, [&] { m.Lathe({{1, 0}, {0.4f, 0.3f}}, Snow, 6); });
}

// A log along x, with light ends.
void AddLog(Model& m, const Vector3& center, float length, float radius, int seed) {
    // After the quarter turn, the local z axis runs along the x axis of the caller. The tube and
    // its end discs can therefore be laid out along z around the centre of the log.
    m.At(center, {0, 90, 0}, [&] {
        m.Open([&] { AddTube(m, {0, 0, -length / 2}, length, radius, Varied(Logs, seed, 0.14f)); });
        Around(m, 2, [&] { AddDisc(m, {0, 0, length / 2}, radius, 0xdcb684); });
    });
}

// ---- Covers ----

void AddLogWall(Model& m, const Vector3& size) {
    // The cast rounds down, so the logs are spaced at 0.25 or slightly more. A wall 1.1 high gets
    // 4 logs over a height of 1, thus one every 0.25. The wall must be at least 0.25 high to get a
    // log.
    const int count = static_cast<int>(size.y / 0.25f);
    const float height = size.y - 0.1f;
    int seed = 0;
    for (const float y : Spread(count, height)) {
        ++seed;
        // The radius is 0.64 of the spacing, more than half, so neighbouring logs sink into each
        // other and leave no gap. Each log is 0.08 shorter than the wall, which leaves 0.04 at
        // either end for the sideways shift.
        AddLog(m, {Noise(seed) * 0.04f, y + height / 2, 0}, size.x - 0.08f, height / count * 0.64f, seed);
    }
    Around(m, 2, [&] {
        // Spread returns the centres of equal sections, which would leave the posts far from the
        // ends. Adding 0.6 to the length moves them outwards: two posts on a wall 3 long stand at
        // -0.9 and 0.9 instead of -0.75 and 0.75.
        for (const float x : Spread(size.x > 3 ? 3 : 2, size.x + 0.6f)) {
            m.Rod({x, 0, 0.22f}, {x, height, 0.21f}, 0.085f, 0.08f, Timber(0.8f), 5);
            m.Rod({x, height, 0.21f}, {x, size.y, 0.21f}, 0.09f, 0.04f, Snow, 5);
        }
    });
    // The snow starts 0.01 inside the top of the logs and is 0.11 deep, so it ends exactly at
    // size.y: 0.1 + 0.01 is taken off and 0.11 comes back.
    AddSnowCap(m, {size.x - 0.12f, height - 0.01f, 0.34f}, 0.11f);
}

void AddSnowyCases(Model& m, const Vector3& size) {
    // The cases give up 0.08 of the height for the snow. The cap starts 0.02 lower still and is
    // 0.1 deep, so the whole cover ends at size.y again.
    const Vector3 cases = size - Vector3(0, 0.08f, 0);
    AddCases(m, cases, Olive(1.15f), Canvas(1.2f));
    AddSnowCap(m, cases - Vector3(0.12f, 0.02f, 0.06f), 0.1f);
}

// ---- The camp ----

void AddHut(Model& m, const Vector3& size) {
    constexpr float log = 0.46f;
    // The roof grows with the width: a hut 6 wide rises 2.16 above its walls, a lodge 8.6 wide
    // about 3.1. Chimney and gable windows are derived from this value and follow it.
    const float rise = size.x * 0.36f;
    AddBox(m, {}, size, Logs(0.6f));
    AddGable(m, size, rise, Logs(1.1f));
    AddRoof(m, size, rise, 0.18f, Timber(0.8f));
    // The snow is a second roof of the same shape, lifted by 0.18, the same figure that the timber
    // roof was given. Change both together.
    m.At({0, 0.18f, 0}, {}, [&] { AddRoof(m, size, rise, 0.42f, Snow); });
    m.At({size.x * 0.22f, 0, -1}, {}, [&] {
        const Vector3 chimney(0.9f, size.y + rise + 0.9f, 0.9f);
        AddBox(m, {}, chimney, Rock);
        AddSnowCap(m, chimney + Vector3(0.14f, 0, 0.14f), 0.2f);
    });
    OnWalls(m, size, [&](const Wall& wall) {
        // Logs on odd sides start 0.4 of a log higher than those on even sides, so the ends that
        // stick out 0.3 past each corner interlock instead of meeting at one height. The height
        // also feeds the seed, which gives each row its own tint.
        for (float y = wall.side % 2 ? log * 0.8f : log * 0.4f; y < size.y - 0.1f; y += log) {
            AddLog(m, {0, y, -0.08f}, wall.length + 0.6f, log * 0.56f, y * 9 + wall.side);
        }
        for (const float x : Spread(wall.bays(2.8f), wall.length)) {
            m.At({x, 0, 0.2f}, {}, [&] {
                // On the front, a bay left of -1 becomes the door. With two bays over a width of 6
                // the centres are -1.5 and 1.5, so just the left one qualifies. The return below
                // keeps the shutters and the window off the door.
                if (wall.isFront() && x < -1) {
                    AddBox(m, {0, 0, -0.1f}, {1.3f, 2.3f, 0.2f}, Needles);
                    return AddRibs(m, {0, 1.1f}, {1.1f, 2}, 4, Needles(0.7f));
                }
                m.Block({0, 1.8f, -0.1f}, {1.9f, 1.1f, 0.2f}, Needles);
                AddWindow(m, {0, 1.8f}, {0.95f, 0.95f}, Snow(0.9f), Lamplight, 2, 2);
            });
        }
        // The ridge runs along z, so only the even sides, front and back, have a gable that can
        // hold the upper window.
        if (wall.side % 2) return;
        AddWindow(m, {0, size.y + rise * 0.36f}, {0.7f, 0.7f}, Snow(0.9f), Lamplight, 2, 2);
    });
}

constexpr Vector3 BunkerSize{9, 3, 7};

void AddBunker(Model& m) {
    // The stacks stand on one another at 1.6, 2.15 and 3, so a changed height must be changed in
    // both neighbours. The concrete ends at 3, the height in BunkerSize, and the snow lies above
    // that.
    m.Stack({{0, 9, 7}, {1.6f, 8.2f, 6.2f}}, Bunker, 0.2f);
    m.Stack({{1.6f, 7.4f, 5.4f}, {2.15f, 7.4f, 5.4f}}, Gloom, 0.2f);
    m.Stack({{2.15f, 8.6f, 6.6f}, {2.7f, 8.6f, 6.6f}, {3, 8, 6}}, Bunker(1.05f), 0.2f);
    m.Stack({{3, 8, 6}, {3.25f, 7.6f, 5.6f}, {3.45f, 5.6f, 3.6f}}, Snow, 0.2f);
    OnWalls(m, {7.6f, 0, 5.6f}, [&](const Wall& wall) {
        // These piers fill the dark slit between body and roof: they start at 1.6 and are 0.55
        // high, which reaches the roof slab at 2.15. On the side that is 7.6 long they stand at
        // -2.4 and 2.4.
        m.Mirror([&] { AddBox(m, {wall.length / 2 - 1.4f, 1.6f, 0}, {0.8f, 0.55f, 0.5f}, Bunker(0.9f)); });
    });
    // The roof slab is 6.6 deep and its face lies at 3.3, so 3.31 puts the stripes just in front
    // of it.
    AddStripes(m, {0, 2.42f}, {3.6f, 0.34f}, 3.31f, Hazard, Gunmetal);
    AddBox(m, {0, 0, -3.2f}, {1.3f, 2.1f, 0.6f}, Canvas);
    m.Rod({2.4f, 3, -1}, {2.4f, 6.4f, -1}, 0.05f, 0.02f, Gunmetal, 4);
    m.Rod({-2, 3, 0}, {-2, 4, 0}, 0.22f, 0.22f, Gunmetal);
}

constexpr Vector3 HangarSize{15, 7, 14};

// A hangar with a semicircular roof, covered with snow.
void AddHangar(Model& m) {
    const auto vault = [](float scale, float from) {
        std::vector<Vector2> outline;
        // The arc runs from one side over the top to the other in steps of 15 degrees. The range
        // from start to end must be a multiple of 15, otherwise the last point is missed and the
        // outline turns lopsided. A start of 0 gives 13 points, 30 gives 9.
        for (float angle = from; angle <= 180 - from; angle += 15) {
            const float turn = angle * Math::RadiansPerDegree;
            outline.push_back(Vector2(std::cos(turn) * HangarSize.x / 2, std::sin(turn) * HangarSize.y) * scale);
        }
        return outline;
    };
    AddProfile(m, vault(1, 0), HangarSize.z, Bunker);
    // Snow begins at 30 degrees, so the lower flanks stay bare. Its straight lower edge, at a
    // height of about 3.7, runs through the hangar and is hidden, apart from the rim that the
    // scale of 1.06 pushes out.
    AddProfile(m, vault(1.06f, 30), HangarSize.z - 0.6f, Snow, 0.2f);
    Around(m, 2, [&] {
        m.At({0, 0, HangarSize.z / 2}, {}, [&] {
            // The flat layers of the gate get different distances from the end wall, from 0.02 for
            // the backing to 0.09 for the lit gap. Two layers at one distance would flicker
            // through each other.
            m.Decal(vault(0.9f, 0), 0.02f, Canvas);
            AddPanel(m, {0, 2.1f}, {8.4f, 4.2f}, 0.04f, Canvas(0.75f));
            m.At({0, 0, 0.05f}, {}, [&] { AddRibs(m, {0, 2.1f}, {8.2f, 4}, 12, Canvas(0.6f)); });
            AddPanel(m, {0, 2.1f}, {0.9f, 4.2f}, 0.09f, Lamplight);
            AddStripes(m, {0, 4.45f}, {8.4f, 0.45f}, 0.06f, Hazard, Gunmetal);
        });
    });
}

constexpr Vector3 TentSize{4.4f, 1.6f, 6};

void AddTent(Model& m) {
    AddBox(m, {}, TentSize, Canvas);
    AddGable(m, TentSize, 1.4f, Canvas);
    // Subtracting -0.1 raises the eaves to 1.7. With a rise of 1.3 the ridge comes to 3, the same
    // as 1.6 + 1.4 for the gable below. The snow repeats this with 2.4 + 0.6.
    AddRoof(m, TentSize - Vector3(0.4f, -0.1f, 0.6f), 1.3f, 0.16f, Canvas(1.15f));
    m.At({0, 0.14f, 0}, {}, [&] { AddRoof(m, {2, 2.4f, 5.1f}, 0.6f, 0.16f, Snow); });
    m.Decal({{-0.8f, 0}, {0, 2.3f}, {0.8f, 0}}, TentSize.z / 2 + 0.02f, Gloom);
    m.Mirror([&] { m.Sheet({{0, 2.3f, 3.02f}, {0.8f, 0, 3.02f}, {1.3f, 0.7f, 3.2f}}, Canvas(1.3f)); });
}

void AddWatchtower(Model& m) {
    constexpr float deck = 6;
    constexpr Vector3 breastwork(3, 1.1f, 3);
    AddTruss(m, 3.2f, 2.3f, deck, 3, 0.24f, Timber);
    m.At({0, deck, 0}, {}, [&] {
        AddBox(m, {}, breastwork, Logs);
        // Each wall adds a single post at its right end. As the walls are turned around the
        // centre, this yields one post in each corner, and no corner gets two.
        OnWalls(m, breastwork, [&](const Wall&) {
            AddRibs(m, {0, 0.55f}, {2.9f, 1}, 7, Logs(0.7f));
            AddBeam(m, {1.35f, 1, -0.15f}, {1.35f, 2.5f, -0.15f}, 0.14f, Timber);
        });
        m.Block({0, 2.2f, 0}, Vector3::One * 0.4f, Lamplight);
        m.Stack({{2.4f, 3.8f, 3.8f}, {2.56f, 3.8f, 3.8f}}, Timber(0.8f), 0);
        m.Stack({{2.56f, 3.9f, 3.9f}, {2.8f, 3.8f, 3.8f}, {3.8f, 0.3f, 0.3f}}, Snow, 0.06f);
    });
}

constexpr Vector3 StationSize{11, 4.6f, 9};
// Shared by the mast and by the placement of the dish, which is a prop of its own. In the map both
// stand at the same x and z, so one must not be moved without the other.
constexpr float DishHeight = 12;

void AddRadarStation(Model& m) {
    AddBox(m, {}, StationSize, Bunker, 0.12f);
    AddSnowCap(m, StationSize + Vector3(0.3f, 0, 0.3f), 0.45f);
    OnWalls(m, StationSize, [&](const Wall& wall) {
        AddWindow(m, {0, 3.1f}, {wall.length - 3, 0.8f}, Gunmetal, Lamplight, 6);
        AddPanel(m, {0, 2.1f}, {wall.length - 0.3f, 0.4f}, 0.02f, Needles);
    });
    // The mast is 12 - 4.6 - 0.4 = 7 high and ends at 11.6, which is 0.1 inside the platform that
    // starts at 11.5. No gap shows between them.
    m.At({0, StationSize.y, 0}, {},
         [&] { AddTruss(m, 5, 2, DishHeight - StationSize.y - 0.4f, 3, 0.3f, Hazard(0.9f)); });
    m.Lathe({{1.9f, DishHeight - 0.5f}, {1.9f, DishHeight}}, Gunmetal);
}

void AddDish(Model& m) {
    m.soil = 0;
    m.Lathe({{1.1f, 0}, {0.7f, 2.6f}}, Bunker);
    m.At({0, 3, 0}, {58, 0, 0}, [&] {
        // The outline climbs along the back of the bowl to the rim and returns along the inside,
        // which gives the dish a thickness.
        m.Lathe({{0.8f, -0.6f}, {3, 0.4f}, {4.8f, 1.9f}, {4.6f, 1.95f}, {2.9f, 0.7f}, {0.6f, 0.1f}}, Snow(0.95f), 12);
        m.Open([&] { m.Lathe({{4.6f, 1.6f}, {4.9f, 2}, {4.4f, 1.9f}}, Needles, 12); });
        // The struts start on the inner face of the bowl, which is about 1.3 high at a radius of
        // 3.7, and meet on the axis at 4.4, within the rod that holds the tip.
        Around(m, 3, [&] { AddBeam(m, {0, 1.3f, 3.7f}, {0, 4.4f, 0}, 0.14f, Gunmetal); });
        m.Rod({0, 4, 0}, {0, 4.8f, 0}, 0.45f, 0.3f, Hazard);
    });
}

void AddRadome(Model& m) {
    m.Lathe({{3.6f, 0}, {3.2f, 8}, {4.2f, 8.4f}, {4.2f, 9}}, Bunker);
    // The tower has a radius of 3.29 at 6.2 and 3.25 at 7. The lit band is 0.04 wider at both
    // heights, so it follows the taper and stays visible.
    m.Open([&] { m.Lathe({{3.33f, 6.2f}, {3.29f, 7}}, Lamplight); });
    m.Lump({0, 12, 0}, Vector3::One * 9, Snow, 2, true);
}

// A fence along x.
void AddFence(Model& m) {
    // Spreading over 7.4 puts the outer posts at about 2.78 from the centre, near the ends of the
    // rails at 3. Spreading over 6 would put them at 2.25.
    for (const float x : Spread(4, 7.4f)) {
        m.Rod({x, 0, 0}, {x, 1.3f, 0}, 0.09f, 0.08f, Timber, 5);
        m.Rod({x, 1.3f, 0}, {x, 1.42f, 0}, 0.12f, 0.05f, Snow, 5);
    }
    for (const float y : {0.5f, 1.0f}) m.Block({0, y, 0.09f}, {6, 0.16f, 0.06f}, Logs);
    m.Block({0, 1.11f, 0.09f}, {5.9f, 0.06f, 0.09f}, Snow);
}

void AddWoodpile(Model& m) {
    int seed = 0;
    for (int row = 0; row < 3; ++row) {
        // Each row has one log fewer but keeps the spacing of 0.42, so its logs lie in the hollows
        // of the row below: -0.42, 0 and 0.42, then -0.21 and 0.21, then 0.
        for (const float z : Spread(3 - row, 0.42f * (3 - row)))
            AddLog(m, {0, 0.2f + row * 0.36f, z}, 2.8f, 0.23f, ++seed);
    }
    AddSnowCap(m, {2.6f, 1.08f, 0.4f}, 0.12f);
}

void AddSnowyRock(Model& m) {
    AddBoulders(m, 2.4f, Rock, 7);
    m.Lump({0, 1.3f, 0}, {2.1f, 1.1f, 1.9f}, Snow, 7);
}

// Three trees of the distant forest.
void AddFarFirs(Model& m, int kind) {
    for (const float x : Spread(3, 9)) {
        // The three places are -3, 0 and 3, so they also serve to tell the seeds apart. The
        // offsets 20 and 9 below draw separate values for depth and height, which keeps the two
        // from varying in step.
        const int seed = kind * 3 + static_cast<int>(x);
        m.At({x + Noise(seed), 0, 2 * Noise(seed + 20)}, {},
             [&] { AddFlatFir(m, 11 + 3 * Noise(seed + 9), Varied(Needles, seed, 0.15f), Snow); });
    }
}

// ---- The ground ----

Paint GroundAt(float x, float z) {
    // The distance from the middle of a track that winds along z, up to 2 to either side. Swell
    // makes the edges uneven.
    const float off = std::abs(x - 2 * std::sin(z * 0.11f)) + Swell(x, z) * 0.8f;
    const Paint snow = Blend(Snow, Slush, Swell(x * 0.6f + z * 0.3f, z * 0.7f), 0.1f, 1.5f);
    // Up to 1.2 from the middle there is slush, from 3.2 on there is snow, with a blend between.
    // At z = 0 and without swell, x = 1 is track, x = 2.2 is about half and half and x = 4 is
    // snow.
    return Blend(Blend(Slush, 0xb8aca8, Swell(z * 0.8f, x), 0, 1.2f), snow, off, 1.2f, 3.2f);
}

void MarkGround(Groundwork& ground) {
    for (int i = 0; i < 9; ++i) ground.Stain(Groundwork::Somewhere(i + 12), 0.9f + 0.7f * Chance(i), Ice, 0.7f, i);
    // Each new layer lies over the last, so the order matters: ice first, then the ruts, then the
    // footprints.
    ground.NextLayer();
    ground.Rut(0, 2, 0x8f8a9c, 0.45f);
    ground.NextLayer();
    for (int trail = 0; trail < 9; ++trail) { // of boots
        Vector2 at = Groundwork::Somewhere(trail + 40);
        for (int step = 0; step < 16; ++step) {
            // The first part sets the direction of the whole trail, the second adds the same small
            // turn at each step, so the trail bends in an even curve.
            const float heading = Noise(trail) * 180 + step * 4 * Noise(trail + 9);
            // The sideways part is added to the running position, so its change of sign makes the
            // feet alternate. With a heading of 0 from the origin the prints fall at (-0.24, 0.5),
            // (0, 1) and (-0.24, 1.5).
            const Vector3 stride = Quaternion::Euler(0, heading, 0) * Vector3(step % 2 ? 0.24f : -0.24f, 0, 0.5f);
            at += Vector2(stride.x, stride.z);
            ground.Oblong(at, {0.13f, 0.28f}, 0xa4aec8, 0.6f, heading);
        }
    }
}

void AddLitter(Model& m, const Vector2& at, int seed) {
    // A third of the seeds give grass, but only beyond 4 from the centre line; nearer, they give
    // nothing. Seed 4 gives a grey pebble, seed 7 a white one, and seed 5 nothing at all.
    if (seed % 3 == 0 && std::abs(at.x) > 4) return AddTuft(m, 0xb89c68, seed);
    if (seed % 3 == 1) AddPebble(m, seed % 2 ? Snow : Rock, seed);
}

} // namespace

// Sizes are passed twice where a builder needs them, once as the size of the prop and once through
// With, so both must name the same constant. Placements give a name, a position and, where needed,
// a heading and a scale.
Map SnowFieldMap() {
    // AddHut builds both houses; just the size tells them apart.
    constexpr Vector3 hut(6, 3, 7), lodge(8.6f, 3.7f, 8);
    return {
        .daylight = {.sunHeight = 21,
                     .sunHeading = 34,
                     .sun = 0xffb890,
                     .sunIntensity = 0.86f,
                     .fromAbove = 0xa4b6e6,
                     .fromBelow = 0x9a9cc0,
                     .fog = 0xe4d4e6,
                     .fogEnd = 430,
                     .haze = 0xffdcc8,
                     .lowSky = 0xf8ccd0,
                     .sky = 0xc4c0e8,
                     .zenith = 0x7c9ede},
        .ground = {GroundAt, MarkGround, AddLitter},
        .horizon = {.plain = Snow,
                    .ridges = {{150, 30, Slush, Snow}, {255, 92, 0x6a74a4, Snow, 0.3f}},
                    .wood = {AddFarFirs, 64, {38, 62}, 0.55f},
                    .clouds = 0xffe8e4,
                    .cloudShade = 0.12f},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddLogWall, Sizes::LowCover)},
                {Props::OtherLowCover, Sizes::LowCover, With(AddSnowyCases, Sizes::LowCover)},
                {Props::LongCover, Sizes::LongCover, With(AddLogWall, Sizes::LongCover)},
                {Props::HighCover, Sizes::HighCover, With(AddLogWall, Sizes::HighCover)},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Canvas, Logs)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Canvas, Logs)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Olive)},
                {Props::Crate, Sizes::Crate, With(AddCrate, Canvas)},
                {"Hut", hut, With(AddHut, hut)},
                {"Lodge", lodge, With(AddHut, lodge)},
                {"Bunker", BunkerSize, AddBunker},
                {"Hangar", HangarSize, AddHangar},
                {"Tent", TentSize, AddTent},
                {"Watchtower", {3.2f, 6, 3.2f}, AddWatchtower},
                {"RadarStation", StationSize, AddRadarStation},
                {"Dish", {}, AddDish, 12},
                {"Radome", {7, 9, 7}, AddRadome},
                {"Lorry", LorrySize, With(AddLorry, Olive, Burlap)},
                {"Fir", {0.6f, 8, 0.6f}, With(AddFir, 9.0f, Needles, Snow)},
                {"DeadTree", {0.4f, 2.4f, 0.4f}, With(AddDeadTree, 5.4f, Timber(0.8f), 9)},
                {"Rock", {2.4f, 1.6f, 2.4f}, AddSnowyRock},
                {"Drift", {}, AddDrift},
                {"Fence", {6, 1.3f, 0.24f}, AddFence},
                {"Woodpile", {2.8f, 1.1f, 1.3f}, AddWoodpile},
                {"Stores", StoresSize, With(AddStores, Canvas, Needles)},
            },
        .singles =
            {
                {"RadarStation", {5, 0, 43}, 172},
                {"Dish", {5, DishHeight, 43}, 150},
                {"Bunker", {-7.6f, 0, 37}, 175},
                {"Lodge", {-22, 0, 40}, 140},
                {"Hangar", {-3, 0, -42}, 6},
                {"Radome", {13, 0, -48}},
                {"Bunker", {12.4f, 0, -37}, -15},
            },
        .pairs =
            {
                {"Lodge", {19, 0, 4.8f}, -90},       {"Hut", {18.6f, 0, -6.2f}, -90},
                {"Hut", {-18.6f, 0, 18}, 100},       {"Tent", {-17.6f, 0, 26}, 105},
                {"Bunker", {19.6f, 0, 19.4f}, -100}, {"Watchtower", {14.6f, 0, 29}, 10},
                {"Lorry", {9.4f, 0, 24.6f}, -140},   {"Fir", {16, 0, -1.4f}, 0, 0.75f},
                {"Fir", {25, 0, -2}, 30, 1.3f},      {"Fir", {24, 0, 11.4f}, 60},
                {"Fir", {-23, 0, 12.4f}, 90, 1.1f},  {"Fir", {28, 0, 16}, 10, 1.4f},
                {"Fir", {-28, 0, 9}, 50, 1.35f},     {"Fir", {-14.4f, 0, 22.4f}, 20, 0.7f},
                {"Fir", {-25, 0, 23}, 70, 1.4f},     {"Fir", {-21.6f, 0, 31.6f}, 0, 1.25f},
                {"Fir", {-14.6f, 0, 31}, 40, 1.1f},  {"Fir", {20, 0, 27}, 80, 1.3f},
                {"Fir", {25, 0, 31}, 25, 1.5f},      {"Fir", {19, 0, 36}, 45, 1.2f},
                {"Fir", {15.6f, 0, 43}, 65, 1.4f},   {"Fir", {-24, 0, 50}, 15, 1.5f},
                {"Fir", {-3.6f, 0, 54}, 35, 1.3f},   {"Fir", {-0.6f, 0, 30}, 5, 0.5f},
                {"DeadTree", {14.2f, 0, 15}},        {"Rock", {-21, 0, 10.4f}, 30},
                {"Rock", {22, 0, 13.4f}, 100, 0.8f}, {"Rock", {-13.6f, 0, 28.6f}, 200, 0.7f},
                {"Drift", {14.8f, 0, -3}, 90},       {"Drift", {14.8f, 0, 1.6f}, 80, 0.8f},
                {"Drift", {-14.6f, 0, 16.4f}, 100},  {"Drift", {15, 0, 17}, 70, 1.2f},
                {"Drift", {-1.4f, 0, 31}, 0, 1.3f},  {"Fence", {-13, 0, 18}, 90},
                {"Fence", {9, 0, 33}, 180},          {"Woodpile", {13.8f, 0, 7.8f}, 90},
                {"Stores", {13.4f, 0, 21.6f}, -100},
            },
    };
}

} // namespace Olvex::Content
