// The map BrokenCity: a dusty avenue with ruined flats, rubble and a derailed tram, and smoke above the town.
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

constexpr Paint Street = 0xa8a29a, Dust = 0xdccdb0, Soot = 0x4c4648, Stone = 0xe0d8c6, Brick = 0xb8805c;
constexpr Paint Butter = 0xe6cf94, Sage = 0xaec2a2, Peach = 0xe0b294, Ash = 0xc4c0bc, Verdigris = 0x5fa08c;
constexpr Paint Pane = 0x66848a, Burlap = 0xb9ab88;

// ---- Ruins ----

void AddRubble(Model& m, float size, int seed) {
    // The heap is modelled with a radius of 1, and the scale at the end brings it to `size`. At
    // size 2 it is 2 m in radius, and its cone is 0.88 high.
    const auto heap = [&] {
        m.Lathe({{1, 0}, {0.6f, 0.26f}, {0.15f, 0.44f}}, Dust(0.85f), 7);
        for (int i = 0; i < 13; ++i) {
            // Each piece uses three seeds in a row, so steps of 5 keep the pieces from sharing
            // their random values.
            const int own = seed + i * 5;
            // The pieces wind outwards from 0.15 to 0.87 of the radius while their height falls
            // from 0.425 to 0.065, so they follow the slope of the cone.
            const float out = 0.15f + i * 0.06f;
            m.At(Quaternion::Euler(0, i * 137.5f, 0) * Vector3(0, 0.5f * (1 - out), out),
                 Vector3(Noise(own), 4 * Noise(own + 1), Noise(own + 2)) * 35, [&] {
                     // Every third piece, beginning with the first, is a broad slab. The others
                     // are small blocks, alternately of brick and stone by index.
                     if (i % 3) return m.Block({}, {0.24f, 0.13f, 0.16f}, Varied(i % 2 ? Brick : Stone, own));
                     m.Block({}, {0.55f, 0.08f, 0.38f}, Varied(Ash, own));
                 });
        }
        AddBeam(m, {0.1f, 0.2f, 0}, {-0.4f, 0.85f, 0.2f}, 0.05f, Soot);
    };
    m.At({}, {}, heap, Vector3::One * size);
}

// The outline of a wall whose top goes down in irregular steps from one end to the other.
std::vector<Vector2> Torn(const Vector2& from, const Vector2& to, float foot, int seed) {
    // Steps are at most 0.9 wide, and there is at least one. A wall of 4.4 gets 4 + 1 = 5 steps of
    // 0.88.
    const int steps = static_cast<int>(std::abs(to.x - from.x) / 0.9f) + 1;
    std::vector<Vector2> outline = {{from.x, foot}};
    for (int i = 0; i < steps; ++i) {
        // The height is taken at the middle of the step. The noise can be larger than the fall
        // from one step to the next, so the top may also rise in places.
        const float y = Math::Lerp(from.y, to.y, (i + 0.5f) / steps) + 0.4f * Noise(seed + i);
        // Apart from the first, a step begins a fifth of its width late, so the breaks between
        // steps are slanted, not upright. The first must begin at the very corner to close the
        // outline above its foot.
        outline.push_back({Math::Lerp(from.x, to.x, (i + (i ? 0.2f : 0)) / steps), y});
        outline.push_back({Math::Lerp(from.x, to.x, (i + 1.0f) / steps), y - 0.15f});
    }
    outline.push_back({to.x, foot});
    return outline;
}

constexpr float Storey = 3;

struct Flats {
    float width;
    int floors;
    float torn; // how much of the width has no front wall
    Paint wall;
    Paint shop;

    // Serves as the collider as well as the measure for the model. It includes the ruined part,
    // but not the jagged wall tops above the roof. Four floors and a width of 11 give 11 by 12 by
    // 8.
    Vector3 size() const { return {width, floors * Storey, 8}; }
};

// A window that is intact, boarded up or burnt out.
void AddFlatWindow(Model& m, const Vector2& at, const Flats& flats, const Wall& wall, int seed) {
    // One random value decides everything about the window, so the cases below exclude each other:
    // glass above 0.35, boards between -0.12 and 0.12, and soot below -0.65. Other values leave a
    // plain dark opening.
    const float fate = Noise(seed);
    if (fate > 0.35f && wall.side != 2) {
        AddWindow(m, at, {1.1f, 1.5f}, Stone, Pane);
    } else {
        AddWindow(m, at, {1.1f, 1.5f}, Stone, Gloom, 1);
    }
    // Side 2 has only dark openings, without soot, boards or balconies.
    if (wall.side == 2) return;
    m.At(Vector3(at), {}, [&] {
        if (fate < -0.65f)
            m.Decal({{-0.7f, 0.6f}, {-0.8f, 1.3f}, {-0.3f, 1.2f}, {0, 1.9f}, {0.3f, 1.3f}, {0.75f, 1.5f}, {0.7f, 0.6f}},
                    0.012f, Color::Lerp(flats.wall, Soot, 0.6f));
        // One slanting plank is drawn, and its mirror image makes the cross.
        if (std::abs(fate) < 0.12f)
            m.Mirror([&] { m.Decal({{-0.7f, -0.5f}, {-0.7f, -0.25f}, {0.7f, 0.5f}, {0.7f, 0.25f}}, 0.06f, Deal); });
        // On the front, windows whose seed is divisible by 3 get a balcony. Seeds count up by one
        // per window, so that is every third.
        if (!wall.isFront() || seed % 3) return;
        m.Block({0, -1.05f, 0.4f}, {1.9f, 0.14f, 0.8f}, Stone(0.9f));
        m.Block({0, -0.62f, 0.76f}, {1.8f, 0.72f, 0.06f}, flats.shop);
    });
}

void AddShopFront(Model& m, float width, Paint paint) {
    AddBox(m, {}, {width, 2.85f, 0.2f}, paint(0.8f));
    // The box is 0.2 deep, so this moves to its front face.
    m.At({0, 0, 0.1f}, {}, [&] {
        // The window is shifted to one side to make room for the door. At a width of 6 it spans
        // -2.65 to 1.45, and the door 1.725 to 2.675.
        AddWindow(m, {-0.6f, 1.4f}, {width - 1.9f, 1.5f}, Stone, Gloom, 3);
        AddPanel(m, {width / 2 - 0.8f, 1.1f}, {0.95f, 2.2f}, 0.03f, Gloom);
        m.Decal({{-1.4f, 0.7f}, {-1.4f, 1.7f}, {-1, 1.1f}, {-0.5f, 1.3f}, {-0.2f, 0.7f}}, 0.06f, Pane(1.3f));
        // The sign hangs askew by 4 degrees, and its lettering is nested in it, so it tilts along.
        m.At({0, 2.6f, 0.08f}, {0, 0, 4}, [&] {
            m.Block({}, {width * 0.7f, 0.55f, 0.1f}, paint);
            m.At({0, 0, 0.05f}, {}, [&] { AddRibs(m, {}, {width * 0.6f, 0.3f}, 7, Stone); });
        });
    });
}

void AddWholePart(Model& m, const Flats& flats, const Vector3& size) {
    AddBox(m, {}, size, flats.wall);
    OnWalls(m, size, [&](const Wall& wall) {
        const float half = wall.length / 2;
        // Mixes width, floors and side, so that houses and walls differ while the same house
        // always looks the same. Width 11 with 4 floors starts at 187 + 20 = 207 on side 0.
        int seed = static_cast<int>(flats.width * 17) + flats.floors * 5 + wall.side * 100;
        // Half the thickness of the jagged top, so that its outer face is flush with the wall. The
        // top begins 0.32, its full thickness, after one corner, which leaves that place to the
        // adjoining wall.
        m.At({0, 0, -0.16f}, {}, [&] {
            AddProfile(m, Torn({0.32f - half, size.y + 0.7f}, {half, size.y + 1.3f + 0.6f * Noise(seed)}, size.y, seed),
                       0.32f, flats.wall);
        });
        // The ruined part adjoins this side. AddTornPart puts wallpaper and doors on it instead of
        // windows.
        if (wall.side == 1 && flats.torn > 0) return;
        if (wall.isFront()) AddShopFront(m, wall.length - 0.6f, flats.shop);
        // On the front the loop begins at floor 1, since the shop takes up the ground floor. Other
        // sides begin at 0.
        for (int floor = wall.isFront(); floor < flats.floors; ++floor) {
            if (floor > 0) AddPanel(m, {0, floor * Storey + 0.1f}, {wall.length, 0.22f}, 0.02f, Stone);
            for (const float x : Spread(wall.bays(wall.isFront() ? 2.1f : 2.6f), wall.length))
                AddFlatWindow(m, {x, floor * Storey + 1.7f}, flats, wall, ++seed);
            if (wall.side != 2) AddBareBricks(m, {Noise(seed) * (half - 0.6f), floor * Storey + 0.55f}, Brick, seed);
        }
    });
}

// The ruined part of the house, from x = 0 to the right: open floors, and the wallpaper of the rooms.
void AddTornPart(Model& m, const Flats& flats) {
    // The index advances by two per floor, so the two rooms of a floor and those right above them
    // have different papers.
    constexpr Paint papers[] = {Verdigris, Butter, Peach(0.9f), Sage(0.9f), Stone};
    const Vector3 size = flats.size();
    m.At({0, 0, 0.2f - size.z / 2}, {0, 180, 0}, [&] {
        AddProfile(m, Torn({0, size.y}, {flats.torn, size.y * 0.5f}, 0, flats.floors), 0.4f, flats.wall(0.9f));
    });
    m.At({0, 0, size.z / 2 - 0.2f}, {0, 180, 0},
         [&] { AddProfile(m, Torn({0, 4}, {flats.torn, 1}, 0, 7), 0.4f, Brick); });
    // The ground floor only gets its wallpaper and door; slabs begin at floor 1.
    for (int floor = 0; floor < flats.floors; ++floor) {
        m.At({0, floor * Storey, 0}, {0, 90, 0}, [&] {
            for (const int room : {0, 1})
                AddPanel(m, {room ? 1.9f : -1.8f, 1.5f}, {3.4f, 2.6f}, 0.02f, papers[(floor * 2 + room) % 5]);
            AddPanel(m, {floor % 2 ? 1.2f : -1.2f, 1.2f}, {0.9f, 2}, 0.04f, Gloom);
        });
        if (floor == 0) continue;
        // Higher floors have lost more. With a ruined width of 4.4, floor 1 reaches 3.7 and floor
        // 3 only 2.3.
        const float reach = flats.torn * (1 - 0.16f * floor);
        // The origin is at the inner wall, so a tilted slab stays attached there and its outer end
        // moves.
        m.At({0, floor * Storey, 0}, {0, 0, -4 - 5 * Noise(floor)}, [&] {
            // The floor has two slabs that meet at z = 0.4. The rear one has the full reach, the
            // front one 0.56 of it, which leaves a corner broken off.
            m.Block({reach / 2, 0, -1.6f}, {reach, 0.26f, 4}, Ash);
            m.Block({reach * 0.28f, 0, 2.1f}, {reach * 0.56f, 0.26f, 3.4f}, Ash);
            for (const float z : {1.0f, 2.0f, 3.2f})
                m.Open([&] {
                    // The bars start inside the front slab, at half the reach, and stick out 1 m
                    // beyond its broken edge.
                    m.Rod({reach * 0.5f, 0, z}, {reach * 0.56f + 1, Noise(z + floor) * 0.5f, z}, 0.035f, 0.03f, Soot,
                          3);
                });
        });
    }
    // Rubble hides the foot of the ruin. At a width of 4.4 the heap is 2.7 in radius, narrowed to
    // 2.3 along x, so it just covers the ruined width.
    m.At({flats.torn / 2, 0, 0.6f}, {}, [&] { AddRubble(m, flats.torn * 0.62f, flats.floors); }, {0.85f, 1.5f, 1.3f});
}

void AddFlats(Model& m, const Flats& flats) {
    // Moving the whole part aside keeps the complete house centred on the origin, as its collider
    // is. In YellowFlats it spans -5.5 to 1.1, and the ruin starts at 5.5 - 4.4 = 1.1.
    m.At({-flats.torn / 2, 0, 0}, {}, [&] { AddWholePart(m, flats, flats.size() - Vector3(flats.torn, 0, 0)); });
    if (flats.torn > 0) m.At({flats.width / 2 - flats.torn, 0, 0}, {}, [&] { AddTornPart(m, flats); });
}

// The values in `flats` are copied into the function, so it doesn't depend on the argument's
// lifetime.
Prop FlatsProp(std::string_view name, const Flats& flats) { return {name, flats.size(), With(AddFlats, flats)}; }

// ---- The buildings at both ends of the map ----

constexpr Vector3 HallSize{26, 8.4f, 9};

void AddTownHall(Model& m) {
    constexpr Vector3 tower(4.6f, 9, 4.6f);
    AddBox(m, {}, HallSize, Butter);
    for (const float y : {4.0f, HallSize.y}) AddBox(m, {0, y, 0}, {HallSize.x + 0.4f, 0.35f, HallSize.z + 0.4f}, Stone);
    OnWalls(m, HallSize, [&](const Wall& wall) {
        for (const float x : Spread(wall.bays(2.3f), wall.length)) {
            for (const float y : {2.2f, 6.2f})
                AddWindow(m, {x, y}, {1.1f, 2}, Stone, Noise(x * y) > 0 ? Pane : Gloom, 1, 2);
        }
    });
    m.At({8.6f, HallSize.y + 0.35f, 0}, {}, [&] { m.Stack({{0, 9, 9}, {2.4f, 7, 4}}, Verdigris, 0); });
    // Over this wing there are only charred rafters, from the front edge of the roof upwards,
    // while the opposite wing still has its roof.
    for (const float x : Spread(6, 8))
        AddBeam(m, {x - 8.6f, HallSize.y, 4.2f}, {x - 8.6f + Noise(x * 5) * 0.6f, 10.6f + Noise(x * 3), 1}, 0.2f, Soot);

    m.At({0, 0, HallSize.z / 2 + 1}, {}, [&] {
        AddBox(m, {}, {11, 0.6f, 3}, Ash);
        for (const float x : Spread(5, 10.5f))
            m.Rod({x, 0.6f, 0.5f}, {x, x < -4 ? 3.4f : 7.4f, 0.5f}, 0.5f, 0.42f, Stone, 8);
        AddProfile(m, {{-5.4f, 7.4f}, {-5.4f, 8.2f}, {0, 10.4f}, {2.2f, 9.5f}, {2.5f, 8.6f}, {3.4f, 8.3f}, {3, 7.4f}},
                   2.4f, Stone, 0.1f);
    });
    // The tower stands on the roof of the hall, so heights in here count from 8.4: the clocks are
    // at 14.6 above the ground.
    m.At({0, HallSize.y, 0}, {}, [&] {
        AddBox(m, {}, tower, Stone);
        OnWalls(m, tower, [&](const Wall&) { AddClock(m, {0, 6.2f}, 1.6f, Soot); });
        AddBox(m, {0, tower.y, 0}, {5.3f, 0.4f, 5.3f}, Ash);
        m.At({0, tower.y + 0.1f, 0}, {0, 0, 13},
             [&] { m.Stack({{0, 4.4f, 4.4f}, {1.6f, 2.6f, 2.6f}, {5.6f, 0, 0}}, Verdigris, 0.25f); });
    });
}

// One part of the bridge has collapsed.
void AddOverpass(Model& m) {
    constexpr float height = 6;
    // A span begins at x = 0 instead of being centred, so it can be placed and tilted by its end.
    const auto span = [&](float length) {
        AddBox(m, {length / 2, 0, 0}, {length, 0.9f, 6}, Ash);
        for (const float z : {-3.0f, 3.0f}) {
            AddBox(m, {length / 2, 0.6f, z}, {length + 0.1f, 0.5f, 0.3f}, Stone);
            AddRailing(m, {0.3f, 1, z}, {length - 0.3f, 1, z}, Verdigris);
        }
    };
    for (const float x : {-20.0f, -9.0f, 12.0f, 23.0f}) {
        m.At({x, 0, 0}, {},
             [&] { m.Stack({{0, 1.5f, 3}, {4.4f, 1.3f, 2.6f}, {height, 1.8f, 5.4f}}, Ash(0.92f), 0.15f); });
    }
    m.At({-30, height, 0}, {}, [&] { span(26.4f); });
    m.At({11, height, 0}, {}, [&] { span(19); });
    // The collapsed span rests on its lower end. At 30 degrees its 12.8 m reach 11.1 m across and
    // 6.4 m up, so its upper end arrives at x = 10.5 and height 6, just before the next span at
    // 11.
    m.At({-0.6f, -0.4f, 0}, {0, 0, 30}, [&] { span(12.8f); });
    // The car stands on the deck, whose top is 0.9 above `height`, close to the broken edge at x =
    // -3.6.
    m.At({-6.4f, height + 0.9f, 1}, {0, 90, 0}, [&] { AddCar(m, Butter); });
}

void AddBigWheel(Model& m) {
    constexpr Paint cabins[] = {Hazard, Verdigris, Stone};
    constexpr float radius = 12, hub = 15;
    constexpr int spokes = 12;
    // Index 12 is a full turn further than 0 and gives the same point, so the last piece of the
    // rim closes the circle.
    const auto rim = [&](int i) {
        return Vector3(0, hub, 0) + Quaternion::Euler(0, 0, i * 360.0f / spokes + 8) * Vector3(0, radius, 0);
    };
    m.Mirror([&] {
        // The legs stand 4 m apart along z and approach each other at the hub. The mirror image
        // adds the opposite pair.
        for (const float z : {-2.0f, 2.0f}) AddBeam(m, {6, 0, z}, {0, hub, z / 3}, 0.55f, Stone);
    });
    for (int i = 0; i < spokes; ++i) {
        AddBeam(m, {0, hub, 0}, rim(i), 0.22f, Stone);
        AddBeam(m, rim(i), rim(i + 1), 0.34f, Rust(1.2f));
        // Cabins 2 and 7 are missing. The others are only moved to the rim, not turned with it, so
        // they hang upright; the lowest ends about 0.9 above the ground.
        if (i % 5 != 2)
            m.At(rim(i), {}, [&] { m.Lathe({{0.8f, -2.2f}, {1.1f, -1.3f}, {1.1f, -0.6f}, {0, 0}}, cabins[i % 3], 6); });
    }
}

void AddSkyline(Model& m) {
    constexpr Paint walls[] = {Ash, Butter(0.92f), Stone(0.92f), Sage};
    constexpr int count = 38;
    for (int i = 0; i < count; ++i) {
        const bool far = i % 2;
        // Odd buildings stand in the outer row and are about twice as high, so they show above the
        // inner row.
        const Vector3 size(13 + 3 * Noise(i), (far ? 30 : 15) + (far ? 11 : 4) * Noise(i + 50), 12);
        // The outer turn chooses the direction, the inner placement moves out along it, and the
        // turn by about 180 makes the front face the map. Every seventh building, starting with
        // index 3, also leans by 6 degrees.
        m.At({}, {0, (i + 0.5f) * 360 / count, 0}, [&] {
            m.At({0, 0, far ? 135.0f : 95.0f}, {0, 180 + 25 * Noise(i + 9), i % 7 == 3 ? 6.0f : 0}, [&] {
                const float half = size.x / 2;
                // The outline starts 2 m below the ground, so that a leaning building shows no gap
                // at its foot.
                AddProfile(m,
                           {{-half, -2},
                            {-half, size.y + 3},
                            {-1, size.y + 3 + 2 * Noise(i)},
                            {1, size.y},
                            {half, size.y + Chance(i) * 3},
                            {half, -2}},
                           size.z, walls[i % 4]);
                // Window bands go down from the roof and stop above 7 m. A building 15 m high has
                // two, at 13 and 9.6.
                for (float y = size.y - 2; y > 7; y -= 3.4f)
                    m.At({0, 0, size.z / 2 + 0.1f}, {}, [&] { AddRibs(m, {0, y}, {size.x - 1, 1.6f}, 4, Soot(1.3f)); });
            });
        });
    }
}

// ---- In the street ----

void AddHedgehog(Model& m) {
    // Half a beam is 0.85 long, and 0.85 * cos 52° = 0.52, so at this height the lower ends just
    // reach the ground. Changing the angle or length means changing the height too.
    Around(m, 3, [&] { m.At({0, 0.52f, 0}, {52, 0, 0}, [&] { m.Block({}, {0.13f, 1.7f, 0.13f}, Rust(0.8f)); }); });
}

void AddTram(Model& m) {
    AddCoach(m, Hazard(0.95f), Stone);
    // The two passes form a diamond that is widest at 3.7 and carries the contact bar at 4.3.
    for (const float z : {-1.0f, 1.0f}) {
        AddBeam(m, {0, 3.1f, 0}, {0, 3.7f, z * 0.8f}, 0.07f, Soot);
        AddBeam(m, {0, 3.7f, z * 0.8f}, {0, 4.3f, 0}, 0.07f, Soot);
    }
    m.Block({0, 4.3f, 0}, {1.5f, 0.07f, 0.14f}, Soot);
}

void AddPosterColumn(Model& m) {
    constexpr Paint posters[] = {Hazard, Peach, Verdigris};
    m.Lathe({{0.6f, 0}, {0.6f, 2.7f}}, Stone, 6);
    m.Lathe({{0.8f, 2.7f}, {0.5f, 3.1f}, {0, 3.5f}}, Verdigris(0.8f), 6);
    int face = 0;
    Around(m, 6, [&] {
        // Counts before use, so faces run from 1 to 6. Neighbours get different posters, and
        // opposite faces the same one.
        ++face;
        // A flat side of the six-sided column is 0.6 * cos 30° = 0.52 from the axis, so a poster
        // at 0.53 lies just in front of it.
        AddPanel(m, {0, 1.6f + 0.4f * Noise(face)}, {0.5f, 0.9f}, 0.53f, posters[face % 3]);
    });
}

// ---- The ground ----

Paint GroundAt(float x, float z) {
    // Dust gathers towards the sides: its share grows by 0.045 per metre from the middle and stays
    // at 0.72 beyond 16 m, before the waves are added.
    const float drift = Swell(x * 0.5f, z * 0.45f) * 0.6f + std::min(std::abs(x), 16.0f) * 0.045f;
    return Blend(Street, Dust, drift, 0.1f, 1)(1 + 0.025f * Swell(z * 1.6f, x * 1.3f));
}

void MarkGround(Groundwork& ground) {
    int seed = 0;
    for (const float side : {-1.0f, 1.0f}) {
        for (const float z : Spread(44, 62)) {
            // The rows of paving are 1.4 apart and the slabs 1.32 wide, so a joint of 0.08 remains
            // and they can share a layer.
            for (const float x : {12.3f, 13.7f})
                ground.Oblong({side * x, z}, {1.32f, 1.32f}, Varied(Stone, ++seed), 0.6f);
        }
        ground.Line({side * 11.4f, -31}, {side * 11.4f, 31}, 0.25f, Soot, 0.35f);
        for (const float x : Spread(7, 8))
            ground.Oblong({side * (x + 6.8f), side * -7.3f}, {0.55f, 2.6f}, Color::White, 0.5f);
    }
    for (const float z : Spread(70, 42)) { // cobbles between the rails
        for (const float x : Spread(8, 5.2f)) {
            // The wave makes connected patches and the noise frays their edges. The seed also
            // advances where a cobble is left out, so changing the limit doesn't recolour the
            // remaining ones.
            if (Swell(x * 0.8f, z * 0.5f) + 0.4f * Noise(++seed) > 0.1f)
                ground.Oblong({x + 0.1f * Noise(z * 9), z}, {0.54f, 0.5f}, Varied(Brick, seed, 0.2f), 0.3f);
        }
    }
    // The rails run over the cobbles, so they need a layer of their own.
    ground.NextLayer();
    // Four rails make two tracks, each 1.4 wide.
    for (const float x : {-2.1f, -0.7f, 0.7f, 2.1f}) ground.Line({x, -36}, {x, 36}, 0.12f, Soot, 0.9f);
    for (int i = 0; i < 30; ++i) ground.Crack(Groundwork::Somewhere(i), 2.6f, Soot, i);
    // Both passes use the same places and seeds, so each wide faint stain of opacity 0.22 gets a
    // smaller core of 0.44. As these overlap, each size has its own layer.
    for (const float radius : {1.5f, 0.8f}) { // craters
        ground.NextLayer();
        for (int i = 0; i < 8; ++i) ground.Stain(Groundwork::Somewhere(i + 61), radius, Soot, 0.7f - radius * 0.32f, i);
    }
}

void AddLitter(Model& m, const Vector2& at, int seed) {
    if (seed % 3 == 0) return AddPebble(m, Stone, seed);
    if (seed % 3 == 1) return AddBox(m, {}, {0.24f, 0.07f, 0.12f}, Varied(Brick, seed));
    // Only seeds with a remainder of 2 get this far. Grass grows beyond 9 m from the middle, and
    // nearer to it a scrap of paper lies with one edge slightly raised.
    if (std::abs(at.x) > 9) return AddTuft(m, 0xa8a868, seed);
    m.Face({{0, 0.02f, 0}, {0, 0.05f, 0.3f}, {0.22f, 0.05f, 0.3f}, {0.22f, 0.02f, 0}}, Stone(1.1f));
}

} // namespace

// The ground keeps its default edges, and no wood is given, so AddWood adds no trees. The size of
// a prop is its collider: Overpass and BigWheel have an empty one, so SolidsOf leaves them out.
// Names in `singles` and `pairs` must occur in `props`, or PropOf throws. The 24 entries in
// `pairs` are placed twice, which with 7 singles makes 55 props, so a prop near the middle must
// not collide with its own twin.
Map BrokenCityMap() {
    return {
        .daylight = {.sunHeight = 42,
                     .sunHeading = -38,
                     .sun = 0xffe6b8,
                     .sunIntensity = 0.62f,
                     .fromAbove = 0xa6acc4,
                     .fromBelow = 0xa0948a,
                     .fog = 0xe2dac8,
                     .fogEnd = 230,
                     .haze = 0xece2cc,
                     .lowSky = 0xe6e0d0,
                     .sky = 0xc6d4d6,
                     .zenith = 0x8fb4cc},
        .ground = {GroundAt, MarkGround, AddLitter},
        .horizon = {.plain = Dust,
                    .ridges = {{190, 30, Sage, Ash}},
                    .skyline = AddSkyline,
                    .clouds = 0xf6f0e2,
                    .cloudShade = 0.1f,
                    .plumes = {{{-14, 0, 58}, 30}, {{27, 0, 84}, 42}, {{19, 0, -62}, 32}, {{-48, 0, -34}, 34}}},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddBrickwork, Sizes::LowCover, Brick(1.1f), Stone(0.85f))},
                {Props::OtherLowCover, Sizes::LowCover, With(AddBarrier, Sizes::LowCover, Ash, Stone(1.1f))},
                {Props::LongCover, Sizes::LongCover, With(AddSandbags, Sizes::LongCover, Burlap)},
                {Props::HighCover, Sizes::HighCover, With(AddBrickwork, Sizes::HighCover, Stone(0.95f), Soot(1.8f))},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Ash, Timber)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Ash, Timber)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Verdigris)},
                {Props::Crate, Sizes::Crate, With(AddCrate, Olive)},
                FlatsProp("YellowFlats", {11, 4, 4.4f, Butter, Verdigris}),
                FlatsProp("GreenFlats", {9, 3, 0, Sage, Hazard(0.85f)}),
                FlatsProp("PeachFlats", {10, 3, 4, Peach, Olive(1.2f)}),
                FlatsProp("GreyFlats", {12, 5, 5, Ash, Verdigris}),
                {"TownHall", HallSize, AddTownHall},
                {"Overpass", {}, AddOverpass},
                {"BigWheel", {}, AddBigWheel},
                {"Tram", CoachSize, AddTram},
                {"Car", CarSize, With(AddCar, Verdigris)},
                {"BurntCar", CarSize, With(AddCar, Soot(1.3f))},
                {"Rubble", {3.2f, 0.9f, 3.2f}, With(AddRubble, 2.0f, 3)},
                {"Hedgehog", {1.3f, 1, 1.3f}, AddHedgehog},
                {"PosterColumn", {1.1f, 3, 1.1f}, AddPosterColumn},
                {"DeadTree", {0.4f, 3, 0.4f}, With(AddDeadTree, 6.4f, Soot(1.2f), 4)},
                {"LampPost", {0.3f, 6, 0.3f}, With(AddLampPost, Verdigris(0.6f), Stone)},
                {"Stores", StoresSize, With(AddStores, Deal, Verdigris)},
            },
        .singles =
            {
                {"TownHall", {0, 0, 42}, 180},
                {"GreenFlats", {-19, 0, 42}, 170},
                {"PeachFlats", {20, 0, 42}, 190},
                {"Overpass", {0, 0, -38}},
                {"BigWheel", {-6, 0, -76}, 12},
                {"GreyFlats", {14, 0, -54}, -10},
                {"YellowFlats", {-22, 0, -52}, 15},
            },
        .pairs =
            {
                {"GreenFlats", {-18.5f, 0, 5.5f}, 90},
                {"YellowFlats", {-18.5f, 0, -4.5f}, 90},
                {"PeachFlats", {-18.5f, 0, 19}, 90},
                {"YellowFlats", {-18.8f, 0, 29.6f}, 90},
                {"GreyFlats", {18.5f, 0, 20}, -90},
                {"GreenFlats", {18.8f, 0, 30.6f}, -90},
                {"PeachFlats", {28, 0, 12}, -90},
                {"GreenFlats", {-28, 0, 12}, 90},
                {"Tram", {9.9f, 0, 26}, 42},
                {"Car", {-13.3f, 0, 19.4f}, 172},
                {"BurntCar", {-4, 0, 33}, 75},
                {"Rubble", {13.8f, 0, 17.4f}},
                {"Rubble", {-0.6f, 0, 29}, 70},
                {"Rubble", {-13.4f, 0, 28}, 140, 0.8f},
                {"Rubble", {21.8f, 0, 12}, 200},
                {"Hedgehog", {6.8f, 0, 20.2f}},
                {"Hedgehog", {13.6f, 0, 4.6f}, 30},
                {"Hedgehog", {-20.4f, 0, 12}, 50},
                {"PosterColumn", {-13.4f, 0, 15.6f}},
                {"DeadTree", {-12.6f, 0, 24}, 40},
                {"DeadTree", {14.4f, 0, 1}, 160, 0.9f},
                {"LampPost", {13.6f, 0, 14.6f}, -90},
                {"LampPost", {-14.3f, 0, 7.6f}, 90},
                {"Stores", {13.8f, 0, 7.8f}, -90},
            },
    };
}

} // namespace Olvex::Content
