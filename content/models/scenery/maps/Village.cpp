// The map Village: a sandy market square on a warm afternoon, with plastered houses and palms, between a town gate and
// an inn.
#include "content/models/Palette.h"
#include "content/models/scenery/Map.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Plants.h"
#include "content/models/scenery/shapes/Supplies.h"

using namespace Engine;

namespace Olvex::Content {

namespace {

using Palette::Hazard;

// Describes a desert market town and returns it as one Map from VillageMap. Most houses come from
// a small House record: AddHouse draws the body, sends each wall through AddFacade and AddParapet,
// and sets one rooftop structure on top. Larger landmarks are put together from shared pieces such
// as Arch, AddPortal, AddArcade, AddDome and AddWindTower. The ground has a base colour, painted
// paving and scattered litter, while AddOutskirts and AddFarPalms fill the horizon. Variety is
// derived from seeds and from the properties of a house. Placements at the end find their props by
// name, so these strings must match those in the prop list.
constexpr Paint Sand = 0xe2bd84, Trodden = 0xc8a078, Scrub = 0xa9ab58, Flagstone = 0xe6d2ae, Burlap = 0xc9b07c;
constexpr Paint Cream = 0xf2dcb0, Ochre = 0xe6b470, Rose = 0xe2a385, Chalk = 0xf4ecdc, Linen = 0xf5ecd7;
constexpr Paint Brick = 0xbd7449, Teal = 0x2a9d9a, Green = 0x5c9a62, Leaf = 0x5f9a3c;

// ---- Houses ----

constexpr float Storey = 3;

// AddRooftop has a case for each of these and no default, so a new value needs a case there,
// otherwise the roof stays empty.
enum class Rooftop { Dome, Tank, WindTower, Arbour };

// Everything that tells one house from another. The depth is the same for all, and height follows
// from the number of floors, so walls, parapet and rooftop stay in agreement when a record is
// changed.
struct House {
    float width;
    int floors;
    Paint wall;
    Paint trim;
    Rooftop rooftop;
    // Empty means a door without a canopy. A canopy also rules out a balcony on the floor right
    // above it, see AddFacade.
    std::optional<Paint> awning = {};

    // The extra 0.3 leaves room above the top floor for the row of beams. A house 7 wide with 2
    // floors measures 7 by 6.3 by 7.
    Vector3 size() const { return {width, floors * Storey + 0.3f, 7}; }
};

// The outline of a pointed arch that stands at y = 0.
std::vector<Vector2> Arch(float width, float height) {
    // The curve starts at y, half a width below the tip, so the height must be greater than half
    // the width. Arch(1, 1.46) has upright sides up to 0.96, shoulders at 1.24 and its tip at
    // 1.46. The points run from the lower left over the tip to the lower right, an order on which
    // AddPortal relies.
    const float x = width / 2, y = height - x;
    return {{-x, 0}, {-x, y}, {-x * 0.78f, y + x * 0.56f}, {0, height}, {x * 0.78f, y + x * 0.56f}, {x, y}, {x, 0}};
}

// The origin is the middle of the sill. Front windows get a solid frame, the other walls just a
// flat one. The flat frame starts 0.08 lower and is 0.08 taller, so both end at 1.46.
void AddArchedWindow(Model& m, const House& house, const Wall& wall, int seed) {
    if (wall.isFront()) {
        AddProfile(m, Arch(1, 1.46f), 0.1f, Linen);
        m.Block({0, 0, 0.08f}, {1.16f, 0.1f, 0.24f}, Linen(0.92f));
    } else {
        m.At({0, -0.08f, 0}, {}, [&] { m.Decal(Arch(1, 1.54f), 0.03f, Linen); });
    }
    // The solid frame is 0.1 deep around the wall plane and reaches 0.05, the flat one lies at
    // 0.03. At 0.06 the dark opening is in front of either.
    m.Decal(Arch(0.74f, 1.3f), 0.06f, Gloom);
    // Some seeds give a plain bar down the middle of the window. The return then leaves out the
    // open shutters, which would otherwise be added on both sides.
    if (Noise(seed) < -0.4f) return AddPanel(m, {0, 0.62f}, {0.06f, 1.24f}, 0.075f, house.trim);
    m.Mirror([&] {
        m.Sheet({{0.38f, 0.08f, 0.07f}, {0.38f, 1.06f, 0.07f}, {0.76f, 1.06f, 0.2f}, {0.76f, 0.08f, 0.2f}}, house.trim);
    });
}

// An awning of striped cloth that slopes forwards and ends in a fringe.
void AddCanopy(Model& m, float width, float depth, float height, Paint paint) {
    // Setting the lowest bit makes the number odd, so both outer stripes have the same colour. A
    // width of 3.2 gives 8, which becomes 9, while 3 gives 7 and stays.
    const int stripes = static_cast<int>(width / 0.4f) | 1;
    // The front edge hangs 0.55 below the back, whatever the depth. The fringe reaches a further
    // 0.3 down in the middle of each stripe, so people need that much more headroom than low
    // suggests.
    const float half = width / stripes / 2, low = height - 0.55f;
    // The loop flips this before its first use, so the first stripe, and with an odd number the
    // last as well, is in the given paint and not in linen.
    bool plain = true;
    for (const float x : Spread(stripes, width)) {
        plain = !plain;
        const Paint cloth = plain ? Linen : paint;
        const float a = x - half, b = x + half;
        m.Sheet({{a, height, 0}, {b, height, 0}, {b, low, depth}, {a, low, depth}}, cloth);
        m.Sheet(
            {{a, low, depth}, {b, low, depth}, {b, low - 0.2f, depth}, {x, low - 0.3f, depth}, {a, low - 0.2f, depth}},
            cloth);
    }
}

void AddDoor(Model& m, const House& house) {
    AddProfile(m, Arch(1.5f, 2.45f), 0.24f, Linen);
    // The frame is 0.24 deep and half of it stands out, to 0.12. The door leaf at 0.13 and the
    // dark gap between its wings at 0.14 are stepped in front of that.
    m.Decal(Arch(1.14f, 2.25f), 0.13f, house.trim);
    AddPanel(m, {0, 1.1f}, {0.03f, 2.2f}, 0.14f, house.trim(0.5f));
    AddBox(m, {0, 0, 0.15f}, {1.8f, 0.12f, 0.4f}, Linen(0.8f));
    if (!house.awning) return;
    AddCanopy(m, 3.6f, 1.5f, 3, *house.awning);
    // The struts end at 2.44, just under the front edge of the canopy, which is at 3 - 0.55 =
    // 2.45. They depend on the height and depth in the call above.
    m.Mirror([&] { AddBeam(m, {1.75f, 1.7f, 0}, {1.75f, 2.44f, 1.46f}, 0.07f, Timber); });
}

// A wooden balcony with a lattice, and a carpet that hangs over it.
void AddBalcony(Model& m, const House& house) {
    // The origin is the sill of the window behind, 1.2 above the floor, so the deck and the
    // railing have negative heights. The deck lies 0.45 above the floor line.
    m.Block({0, -0.75f, 0.4f}, {2.1f, 0.14f, 0.8f}, Timber);
    m.Block({0, -0.3f, 0.74f}, {2, 0.76f, 0.06f}, Timber(1.25f));
    m.Mirror([&] {
        m.Block({0.97f, -0.3f, 0.36f}, {0.06f, 0.76f, 0.7f}, Timber(1.25f));
        AddBeam(m, {0.97f, 0, 0.72f}, {0.97f, 1.55f, 0.72f}, 0.07f, Timber);
    });
    m.At({0, 1.68f, 0.42f}, {14, 0, 0}, [&] { m.Block({}, {2.3f, 0.08f, 1}, house.trim(0.9f)); });
    // The outer face of the lattice is at 0.77, so the carpet hangs at 0.82 and its inner field at
    // 0.83, clear of the wood and of each other.
    AddPanel(m, {0.25f, -0.45f}, {0.9f, 1.06f}, 0.82f, Hazard(0.9f));
    AddPanel(m, {0.25f, -0.45f}, {0.6f, 0.76f}, 0.83f, house.trim);
}

// The low wall around a flat roof. Each side ends at the next one.
void AddParapet(Model& m, const House& house, const Wall& wall) {
    const float top = house.size().y;
    // The strip is 0.34 deep, from 0.27 inside the wall plane to 0.07 outside. Its shift of 0.17
    // makes it start 0.27 after the left corner and end 0.07 past the right one, which is exactly
    // where the strips of the neighbours begin and end. The four meet without overlap. The coping
    // does the same with 0.33 and 0.13, so depth and shift must change together.
    AddBox(m, {0.17f, top, -0.1f}, {wall.length - 0.2f, 0.45f, 0.34f}, house.wall(1.04f));
    AddBox(m, {0.23f, top + 0.45f, -0.1f}, {wall.length - 0.2f, 0.1f, 0.46f}, Linen);
}

void AddFacade(Model& m, const House& house, const Wall& wall) {
    if (wall.side == 2) return; // the backs of houses are never visible
    // Bays are closer together on the front than on the sides. The same places are used on every
    // floor, so the windows stand above one another.
    const std::vector<float> bays = Spread(wall.bays(wall.isFront() ? 2.3f : 3), wall.length);
    // Built from the house and the side, so the same record gives the same facade each time while
    // the sides differ. For a width of 7 and 2 floors, side 0 starts at 231 and side 1 at 331.
    int seed = static_cast<int>(house.width * 31) + house.floors * 7 + wall.side * 100;
    for (int floor = 0; floor < house.floors; ++floor) {
        for (const float x : bays) {
            // Comparing floats with == works here since x is a copy of an element of the same
            // list. With an even number of bays, the one right of the centre counts as the middle.
            const bool middle = wall.isFront() && x == bays[bays.size() / 2];
            if (middle && floor == 0) {
                m.At({x, 0, 0}, {}, [&] { AddDoor(m, house); });
                continue;
            }
            m.At({x, floor * Storey + 1.2f, 0}, {}, [&] {
                AddArchedWindow(m, house, wall, ++seed);
                // The balcony goes above the door on the top floor. A house with one floor gets
                // none, as its middle bay is the door. With a canopy, floor 1 is ruled out, for
                // the deck would hang at 3.45 right over cloth that starts at 3. TallHouse has
                // both, since its balcony is on floor 2.
                if (middle && floor == house.floors - 1 && !(house.awning && floor == 1)) AddBalcony(m, house);
            });
        }
        // By now seed has counted the windows of this floor, so the patch of bricks differs from
        // floor to floor. The range is cut by 0.7 at both ends to keep the patch off the corners.
        AddBareBricks(m, {Noise(seed + 50) * (wall.length / 2 - 0.7f), floor * Storey + (floor ? 0.6f : 1)},
                      Color::Lerp(house.wall, Brick, 0.6f), seed);
        if (!wall.isFront()) continue;
        // The ends of the ceiling beams, just above the top of each floor and only on the front.
        // On the top floor they sit at 0.1 above the storey height, inside the extra 0.3 of
        // House::size.
        for (const float x : Spread(wall.bays(1), wall.length))
            m.Block({x, (floor + 1) * Storey + 0.1f, 0.16f}, {0.15f, 0.15f, 0.44f}, Timber);
    }
}

void AddDome(Model& m, float radius, Paint drum, Paint paint) {
    // The shapes are drawn for a radius of 1 and scaled as a whole, so heights grow with the
    // radius too. A radius of 1.7 puts the top of the dome at about 2.86 and the tip of the spike
    // at 3.4.
    const auto shapes = [&] {
        m.Lathe({{1.02f, 0}, {1.02f, 0.45f}}, drum, 12);
        m.Lathe({{0.94f, 0.45f}, {1, 0.72f}, {0.88f, 1.1f}, {0.55f, 1.42f}, {0, 1.68f}}, paint, 12);
        m.Rod({0, 1.62f, 0}, {0, 2, 0}, 0.05f, 0, Palette::Brass, 4);
    };
    m.At({}, {}, shapes, Vector3::One * radius);
}

void AddWindTower(Model& m, float width, float height, Paint paint) {
    const Vector3 size(width, height, width);
    AddBox(m, {}, size, paint);
    AddBox(m, {0, height, 0}, {width + 0.3f, 0.16f, width + 0.3f}, Linen);
    // The openings are placed from the top down and scale with the width, so the height can change
    // freely. For 1.6 by 3.2 they reach from about 1.63 to 2.91, below the cap at 3.2.
    OnWalls(m, size,
            [&](const Wall&) { AddRibs(m, {0, height - width * 0.58f}, {width * 0.9f, width * 0.8f}, 3, Gloom); });
}

// The origin is a point on the flat roof that AddHouse has chosen, so all heights here count from
// the roof.
void AddRooftop(Model& m, const House& house) {
    switch (house.rooftop) {
        case Rooftop::Dome:
            return AddDome(m, 1.7f, house.wall, house.wall(1.05f));
        case Rooftop::WindTower:
            return AddWindTower(m, 1.6f, 3.2f, house.wall);
        case Rooftop::Tank:
            // The truss is 1.2 high and the tank starts at 1.2, so these two numbers belong
            // together.
            AddTruss(m, 1, 1, 1.2f, 1, 0.08f, Palette::Gunmetal);
            return m.Lathe({{0.75f, 1.2f}, {0.75f, 2.3f}, {0.1f, 2.6f}}, Palette::Steel(1.3f), 10);
        case Rooftop::Arbour:
            Around(m, 4, [&] { AddBeam(m, {1.4f, 0, 1.4f}, {1.4f, 2.3f, 1.4f}, 0.1f, Timber); });
            // A canopy extends forwards from its origin. Moving it back by half of its depth of
            // 3.2 centres it over the four posts.
            m.At({0, 0, -1.6f}, {}, [&] { AddCanopy(m, 3.2f, 3.2f, 2.6f, Hazard); });
    }
}

void AddHouse(Model& m, const House& house) {
    const Vector3 size = house.size();
    // The base is 0.05 larger on each side than the body, so its lower 0.7 shows as a darker band
    // around the foot of the walls.
    AddBox(m, {}, {size.x + 0.1f, 0.7f, size.z + 0.1f}, Color::Lerp(house.wall, Brick, 0.55f));
    AddBox(m, {}, size, house.wall);
    OnWalls(m, size, [&](const Wall& wall) {
        AddFacade(m, house, wall);
        AddParapet(m, house, wall);
    });
    // The shift to the side depends only on the record, so equal houses look equal. It is scaled
    // by a fifth of the width, which suits narrow and wide houses alike, and 1.2 moves the
    // structure towards the front.
    m.At({Noise(house.floors + house.width) * size.x * 0.2f, size.y, 1.2f}, {}, [&] { AddRooftop(m, house); });
}

// The size of the prop and the walls that AddHouse draws both come from House::size. Rooftop,
// parapet and awning reach beyond it.
Prop HouseProp(std::string_view name, const House& house) { return {name, house.size(), With(AddHouse, house)}; }

// ---- The buildings at both ends of the map ----

void AddBattlements(Model& m, float length, float height, float depth) {
    // Rounding down keeps the merlons at least 1.1 apart. Lengths of 9.6 and 12 give 8 and 10 of
    // them, both at a spacing of 1.2, which leaves gaps of 0.58.
    for (const float x : Spread(static_cast<int>(length / 1.1f), length))
        AddBox(m, {x, height, 0}, {0.62f, 0.6f, depth}, Ochre(1.04f));
}

// A wall with a pointed archway in a frame of tiles.
void AddPortal(Model& m, const Vector3& size, const Vector2& opening, Paint paint) {
    // Wall and archway are a single outline: over the arch from left to right, then around the
    // outside back to the start. The passage is thus a notch open at the ground, and no hole is
    // needed. The corners must be appended in this order or the outline would cross itself.
    const auto pierced = [&](float width, float height) {
        // The comparison counts as 0 for the wall itself and 1 for the narrower frame. The opening
        // of the frame is thus 0.2 narrower and 0.1 lower and covers the edge of the wall. This
        // works only while opening.x + 1.4 is less than size.x; for the gate that is 6.8 against
        // 10.
        std::vector<Vector2> outline = Arch(opening.x - 0.2f * (width < size.x), opening.y - 0.1f * (width < size.x));
        outline.insert(outline.end(), {{width / 2, 0}, {width / 2, height}, {-width / 2, height}, {-width / 2, 0}});
        return outline;
    };
    AddProfile(m, pierced(size.x, size.y), size.z, paint);
    AddProfile(m, pierced(opening.x + 1.4f, opening.y + 0.7f), size.z + 0.3f, Linen);
    Around(m, 2, [&] {
        // The band of tiles is 0.9 high around this line, above the frame, which ends at opening.y
        // + 0.7. The wall must reach at least opening.y + 1.85: the gate needs 8.45 and has 9.
        const float y = opening.y + 1.4f;
        AddPanel(m, {0, y}, {size.x - 1, 0.9f}, size.z / 2 + 0.02f, Teal);
        for (const float x : Spread(9, size.x - 1.2f))
            m.Decal({{x - 0.3f, y}, {x, y + 0.3f}, {x + 0.3f, y}, {x, y - 0.3f}}, size.z / 2 + 0.04f, Linen);
    });
}

void AddGateTower(Model& m) {
    m.Lathe({{2.5f, 0}, {2.1f, 9.4f}, {2.5f, 9.9f}, {2.5f, 10.8f}}, Ochre, 10);
    // The tower narrows to a radius of about 2.16 at 8 and 2.13 at 8.6. The ring of tiles is 0.05
    // wider at both heights, so it follows the slope.
    m.Open([&] { m.Lathe({{2.21f, 8}, {2.18f, 8.6f}}, Teal, 10); });
    Around(m, 10, [&] { AddBox(m, {0, 10.8f, 2.15f}, {0.8f, 0.6f, 0.4f}, Ochre(1.04f)); });
    Around(m, 2, [&] { m.At({0, 5.4f, 0}, {}, [&] { m.Decal(Arch(0.6f, 1.5f), 2.2f, Gloom); }); });
    m.Rod({0, 10.8f, 0}, {0, 14, 0}, 0.06f, 0.04f, Timber, 4);
    m.Sheet({{0, 14, 0}, {0, 12.9f, 0}, {2.1f, 13.3f, 0.4f}}, Hazard);
}

void AddGate(Model& m) {
    AddPortal(m, {10, 9, 2.6f}, {5.4f, 6.6f}, Ochre);
    AddBattlements(m, 9.6f, 9, 2.6f);
    // A tower has a radius of 2.5 at its foot and reaches in to 4.1, so it overlaps the ends of
    // the portal at 5 and hides the joint. The opening ends at 2.7 and stays free.
    for (const float x : {-6.6f, 6.6f}) m.At({x, 0, 0}, {}, [&] { AddGateTower(m); });
}

void AddTownWall(Model& m) {
    // The wall narrows from 2 to 1.4, and the battlements below take that upper depth and the
    // height of 5.4.
    m.Stack({{0, 12, 2}, {5.4f, 12, 1.4f}}, Ochre(0.97f), 0);
    AddBattlements(m, 12, 5.4f, 1.4f);
    for (const float x : Spread(2, 12))
        m.At({x, 0, 0}, {}, [&] { m.Stack({{0, 1.2f, 3}, {4.4f, 0.9f, 1.6f}}, Ochre(0.93f), 0); });
}

// A building with two floors of arches.
void AddArcade(Model& m, const Vector3& size, Paint paint) {
    AddBox(m, {}, size, paint);
    for (const float y : {size.y / 2, size.y})
        AddBox(m, {0, y - 0.1f, 0}, {size.x + 0.3f, 0.25f, size.z + 0.3f}, Linen);
    OnWalls(m, size, [&](const Wall& wall) {
        if (wall.side == 2) return;
        for (const float x : Spread(wall.bays(2.6f), wall.length)) {
            // The floors differ just in their starting height, and y > 0 below tells the upper
            // one, which gets teal openings instead of dark ones. With a height of 7 the arches
            // are 2.73 high and end at 2.73 and 6.73, each below its cornice.
            for (const float y : {0.0f, size.y / 2 + 0.5f}) {
                m.At({x, y, 0}, {}, [&] {
                    m.Decal(Arch(2, size.y * 0.39f), 0.03f, Linen);
                    m.Decal(Arch(1.6f, size.y * 0.36f), 0.06f, y > 0 ? Teal(0.7f) : Gloom(1.5f));
                });
            }
        }
    });
}

void AddInn(Model& m) {
    AddPortal(m, {9, 10.6f, 7}, {5, 7.8f}, Cream);
    AddBox(m, {0, 10.6f, 0}, {9.4f, 0.3f, 7.4f}, Linen);
    // Closes the archway from behind. It is 6 wide against an opening of 5, so its edges disappear
    // in the portal, and its front is at 1.5, just behind the door at 1.52.
    AddBox(m, {0, 0, 1}, {6, 9, 1}, Ochre);
    m.Decal(Arch(2.6f, 4), 1.52f, Teal);
    m.Mirror([&] {
        // Each wing is 8.2 wide around 8.6, so it begins at 4.5, where the portal ends, and stops
        // at 12.7. Twice that is the 25.4 in the prop list.
        m.At({8.6f, 0, -0.4f}, {}, [&] { AddArcade(m, {8.2f, 7, 6}, Ochre); });
        m.At({10.4f, 7, 0}, {}, [&] { AddWindTower(m, 2.2f, 5, Cream); });
    });
}

void AddPalace(Model& m) {
    AddArcade(m, {18, 9, 14}, Chalk);
    m.At({0, 9, 0}, {}, [&] {
        m.Lathe({{5.6f, 0}, {5.6f, 2.4f}}, Chalk, 12);
        // The big dome stands on a drum that is 2.4 high and slightly wider than the dome. AddDome
        // scales its heights as well, so the spike ends 10.8 above the drum.
        m.At({0, 2.4f, 0}, {}, [&] { AddDome(m, 5.4f, Cream, 0x3fbdb0); });
        m.Mirror([&] { m.At({7.2f, 0, 5}, {}, [&] { AddDome(m, 1.6f, Chalk, Palette::Brass); }); });
    });
}

void AddClockTower(Model& m) {
    constexpr Vector3 size(3.6f, 16, 3.6f);
    AddBox(m, {}, size, Cream);
    for (const float y : {11.6f, size.y}) AddBox(m, {0, y, 0}, {4.1f, 0.35f, 4.1f}, Linen);
    OnWalls(m, size, [&](const Wall&) {
        AddClock(m, {0, 14}, 1.25f, Teal);
        m.At({0, 8.6f, 0}, {}, [&] { m.Decal(Arch(0.9f, 2), 0.05f, Gloom); });
    });
    m.At({0, size.y, 0}, {}, [&] {
        AddWindTower(m, 2.6f, 2.8f, Cream);
        // The pointed roof starts at 2.96, which is the 2.8 of the wind tower plus the 0.16 of its
        // cap.
        m.Stack({{2.96f, 3.2f, 3.2f}, {5, 0, 0}}, Teal, 0);
    });
}

// ---- The market ----

void AddStall(Model& m, Paint cloth) {
    AddBox(m, {0, 0, 0.3f}, {2.6f, 0.8f, 0.9f}, Deal(0.9f));
    AddPanel(m, {0, 0.5f}, {2.2f, 0.56f}, 0.76f, cloth);
    // The canopy slopes from the back at -0.8 to the front at 1. The posts below differ in height
    // for that reason: 2.78 at the back and 2.3 at the front, each ending just under the cloth.
    m.At({0, 0, -0.8f}, {}, [&] { AddCanopy(m, 3, 1.8f, 2.8f, cloth); });
    m.Mirror([&] {
        AddBeam(m, {1.4f, 0, -0.75f}, {1.4f, 2.78f, -0.75f}, 0.08f, Timber);
        AddBeam(m, {1.4f, 0, 0.75f}, {1.4f, 2.3f, 0.75f}, 0.08f, Timber);
    });
    // One colour for each tray. The loop below steps through them with kind, so the number given
    // to Spread must not exceed the length of this list.
    constexpr Paint wares[] = {0xf09a28, 0x8fbf45, 0xf2d24a};
    int kind = 0;
    for (const float x : Spread(3, 2.5f)) {
        AddBox(m, {x, 0.8f, 0.3f}, {0.72f, 0.14f, 0.7f}, Timber);
        m.Lump({x, 0.96f, 0.3f}, {0.66f, 0.42f, 0.62f}, wares[kind++], 3);
    }
}

void AddJars(Model& m) {
    // In each vector x and z are the place of the jar, while y is its scale. The scale also sets
    // the colour: the jar of 0.72 gets 1.5 - 0.36 = 1.14 and is lighter than the full-sized one at
    // 1.
    for (const Vector3& jar : {Vector3(-0.3f, 1, 0), Vector3(0.32f, 0.72f, 0.1f)}) {
        const auto shapes = [&] {
            m.Lathe({{0.17f, 0}, {0.34f, 0.5f}, {0.14f, 0.82f}, {0.2f, 0.94f}, {0.1f, 0.86f}}, Brick(1.5f - jar.y / 2),
                    7);
        };
        m.At({jar.x, 0, jar.z}, {}, shapes, Vector3::One * jar.y);
    }
}

void AddWell(Model& m) {
    m.Lathe({{1.1f, 0}, {1.05f, 0.75f}, {1.15f, 0.75f}, {1.15f, 0.92f}, {0.8f, 0.92f}, {0.8f, 0.4f}}, Flagstone(0.92f),
            10);
    // The water is 0.02 wider than the shaft, so its edge is buried in the stone and no gap shows.
    m.Lathe({{0.82f, 0.5f}, {0.82f, 0.6f}}, Teal, 10);
    m.Mirror([&] { AddBeam(m, {0.95f, 0.9f, 0}, {0.95f, 2.4f, 0}, 0.14f, Timber); });
    m.Rod({-1, 1.8f, 0}, {1, 1.8f, 0}, 0.09f, 0.09f, Deal);
    m.At({}, {0, 90, 0}, [&] { AddRoof(m, {1.2f, 2.25f, 1.6f}, 0.4f, 0.12f, Brick); });
}

// A string of flags along x, between its two hooks.
void AddBunting(Model& m, float span) {
    constexpr Paint flags[] = {Teal, Chalk, Hazard, Green};
    // Rounded down, so 29 gives 36 flags. A span below 0.8 gives 0; the loop then does not run,
    // and at, which divides by count, is not called.
    const int count = static_cast<int>(span / 0.8f);
    const auto at = [&](float flag) {
        const float t = flag / count;
        // The height is a parabola that is 0 at both hooks and lowest in the middle, at 0.045 of
        // the span. For 29 that is about 1.3 below the hooks.
        return Vector3((t - 0.5f) * span, span * 0.18f * t * (t - 1), 0);
    };
    const Vector3 cord(0, 0.035f, 0);
    for (int i = 0; i < count; ++i) {
        m.Sheet({at(i), at(i) + cord, at(i + 1) + cord, at(i + 1)}, Palette::Leather);
        // A flag takes 0.65 of its section, which leaves a gap to the next. Its corners come from
        // the same curve as the cord, so it follows the sag. The remainder by 4 must match the
        // number of colours.
        m.Sheet({at(i), at(i + 0.65f), at(i + 0.32f) + Vector3(0, -0.56f, Noise(i) * 0.12f)}, flags[i % 4]);
    }
}

// A wall of mud bricks, covered with plaster.
void AddGardenWall(Model& m, const Vector3& size) {
    // The body is smaller than the given size to leave room for base and coping. The coping starts
    // 0.02 inside the body and is 0.14 high, so the wall ends at size.y: -0.12 - 0.02 + 0.14 = 0.
    const Vector3 body = size - Vector3(0.1f, 0.12f, 0.1f);
    AddBox(m, {}, body, Cream, 0.03f);
    AddBox(m, {}, {size.x - 0.04f, 0.35f, size.z - 0.04f}, Color::Lerp(Cream, Brick, 0.55f));
    AddBox(m, {0, body.y - 0.02f, 0}, {size.x, 0.14f, size.z}, Linen, 0.035f);
    Around(m, 2, [&] {
        m.At({0, 0, body.z / 2}, {}, [&] {
            AddPanel(m, {0, body.y - 0.3f}, {body.x - 0.06f, 0.2f}, 0.006f, Teal);
            AddBareBricks(m, {-0.35f, 0.75f}, Brick(1.1f), 2);
            AddBareBricks(m, {0.55f, size.y * 0.6f}, Brick(1.1f), 11);
        });
    });
}

// ---- The ground ----

Paint GroundAt(float x, float z) {
    const float off = std::abs(x - 1.5f * std::sin(z * 0.11f)) + Swell(x, z) * 0.7f;
    // Trodden earth up to 3 from the winding middle line, plain sand from 5 on.
    const Paint bare = Blend(Trodden, Sand, off, 3, 5);
    // The clamped factor is 0 up to 1.5 from the middle line and 1 from 5.5 on, so scrub cannot
    // grow on the path. At 3.5 it is 0.5; a swell of 0.6 then gives 0.3, a little above the 0.15
    // at which green starts to show.
    const float growth = Swell(z * 0.55f + 2, x * 0.6f) * Math::Clamp01((off - 1.5f) / 4);
    return Blend(bare, Scrub, growth, 0.15f, 0.85f)(1 + 0.035f * Swell(x * 1.7f, z * 0.5f));
}

// The remains of the paving, partly covered with sand.
void MarkGround(Groundwork& ground) {
    ground.Rut(0, 1.5f, Trodden(0.82f), 0.4f);
    ground.NextLayer();
    int seed = 0;
    for (float row = -24; row < 24; ++row) {
        for (float column = -17; column < 17; ++column) {
            // Every other row is shifted by half a stone, as in a brick bond. For negative odd
            // rows the remainder is -1, which also counts as true, so the pattern continues
            // through 0.
            const Vector2 at(column * 0.8f + (static_cast<int>(row) % 2 ? 0.4f : 0), row * 0.7f);
            // The seed advances for every stone, drawn or not. Changing the threshold below thus
            // leaves the tint and the turn of the other stones alone. The slow swell makes larger
            // patches, the noise frays their edges.
            const float bare = Swell(at.x * 0.45f + 4, at.y * 0.5f + 1) + 0.35f * Noise(++seed);
            if (bare > 0.5f)
                ground.Oblong(at, {0.7f, 0.6f}, Varied(Flagstone, seed + 1), bare * 0.8f, Noise(seed + 2) * 4);
        }
    }
}

void AddLitter(Model& m, const Vector2& at, int seed) {
    // Away from the path two seeds in three give grass. The rest, and everything within 3.5 of the
    // centre line, become pebbles: seed 7 at x = 10 is a tuft, seed 6 a pebble.
    if (std::abs(at.x) > 3.5f && seed % 3) return AddTuft(m, 0xa3b04c, seed);
    AddPebble(m, 0xd6c0a0, seed);
}

// The houses around the map.
void AddOutskirts(Model& m) {
    constexpr Paint walls[] = {Cream, Ochre, Chalk, Rose};
    for (int i = 0; i < 44; ++i) {
        const Vector3 size(7 + 2 * Noise(i), 6 + 2.5f * Noise(i + 50), 7);
        // The houses stand on an ellipse of 42 by 66, one every 8.2 degrees. Those with an even
        // number are moved out by 1.22, to about 51 by 81, which forms a second row that fills the
        // gaps of the first.
        const Vector3 at = Vector3::Scale(Quaternion::Euler(0, i * 360.0f / 44, 0) * Vector3::Forward, {42, 0, 66});
        m.At(at * (i % 2 ? 1 : 1.22f), {0, 12 * Noise(i + 9), 0}, [&] {
            AddBox(m, {}, size, walls[i % 4]);
            OnWalls(m, size, [&](const Wall& wall) {
                const Vector3 outwards = Quaternion::Euler(0, 90.0f * wall.side, 0) * Vector3::Forward;
                // Compares the direction of the wall with the direction from the centre of the map
                // to the house. For the house at (0, 0, 66) side 0 gives 1 and is skipped, while
                // sides 1 to 3 give 0 or less and get windows. The small turn of the house is left
                // out of this, which the margin of 0.4 allows for.
                if (Vector3::Dot(outwards, at.normalized()) > 0.4f) return; // not visible from the field
                AddRibs(m, {0, size.y - 1.6f}, {wall.length - 1, 1.1f}, 2, Gloom(1.6f));
            });
        });
    }
}

// Palms behind the roofs.
void AddFarPalms(Model& m, int kind) {
    // Multiples of 7, and for the smaller palm 3 more, keep the seeds apart: kind 0 uses 0 and 3,
    // kind 1 uses 7 and 10.
    AddFlatPalm(m, 13, kind * 7);
    m.At({3.4f, 0, -1}, {}, [&] { AddFlatPalm(m, 10.5f, kind * 7 + 3); });
}

} // namespace

// The five houses go through HouseProp, which derives their size, whereas the other props state it
// by hand. If the shape of such a builder changes, its entry has to be adjusted here as well.
Map VillageMap() {
    return {
        .daylight =
            {.sunHeight = 38, .sunHeading = 46, .sunIntensity = 0.72f, .fromAbove = 0x9aa8cf, .fromBelow = 0xa88c7c},
        .ground = {GroundAt, MarkGround, AddLitter},
        .horizon = {.plain = Sand,
                    .ridges = {{150, 24, Scrub(0.9f), 0xc4936a}, {255, 74, 0xa98a80, 0x8386b8}},
                    .skyline = AddOutskirts,
                    .wood = {AddFarPalms, 30, {46, 70}, 0.3f}},
        .props =
            {
                {Props::LowCover, Sizes::LowCover, With(AddSandbags, Sizes::LowCover, Burlap)},
                {Props::OtherLowCover, Sizes::LowCover, With(AddBarrier, Sizes::LowCover, Concrete, Hazard)},
                {Props::LongCover, Sizes::LongCover, With(AddSandbags, Sizes::LongCover, Burlap)},
                {Props::HighCover, Sizes::HighCover, With(AddGardenWall, Sizes::HighCover)},
                {Props::Terrace, Sizes::Terrace, With(AddTerrace, Ochre, Timber)},
                {Props::Ramp, Sizes::Ramp, With(AddRamp, Ochre, Timber)},
                {Props::Barrel, Sizes::Barrel, With(AddBarrel, Teal(0.85f))},
                {Props::Crate, Sizes::Crate, With(AddCrate, Deal)},
                HouseProp("WhiteHouse", {7, 2, Chalk, Teal, Rooftop::Tank}),
                HouseProp("RoseHouse", {6, 1, Rose, Green, Rooftop::WindTower, Hazard}),
                HouseProp("TallHouse", {7, 3, Cream, Teal, Rooftop::Arbour, Green}),
                HouseProp("OchreHouse", {9, 2, Ochre, Teal, Rooftop::Dome}),
                HouseProp("TowerHouse", {9, 3, Rose, Teal, Rooftop::WindTower, Teal}),
                {"Gate", {18, 9, 4}, AddGate},
                {"TownWall", {12, 5.4f, 2}, AddTownWall},
                {"Inn", {25.4f, 7, 7}, AddInn},
                {"Palace", {18, 9, 14}, AddPalace},
                {"ClockTower", {3.6f, 19, 3.6f}, AddClockTower},
                {"Palm", {0.5f, 7, 0.5f}, With(AddPalm, 7.4f, 57)},
                {"Tree", {0.4f, 2.4f, 0.4f}, With(AddTree, 4.2f, Leaf, 16)},
                {"Bush", {}, With(AddBush, Leaf, 4)},
                {"TealStall", {2.9f, 2.3f, 1.6f}, With(AddStall, Teal)},
                {"YellowStall", {2.9f, 2.3f, 1.6f}, With(AddStall, Hazard)},
                {"Well", {2.2f, 0.9f, 2.2f}, AddWell},
                {"Jars", {1.2f, 0.9f, 0.7f}, AddJars},
                {"Stores", StoresSize, With(AddStores, Deal, Teal(0.85f))},
                {"Bunting", {}, With(AddBunting, 29.0f)},
            },
        .singles =
            {
                {"WhiteHouse", {-18, 0, 6.5f}, 90},
                {"RoseHouse", {-18.3f, 0, 0}, 90},
                {"TallHouse", {-18, 0, -6.5f}, 90},
                {"TallHouse", {18, 0, 6.5f}, -90},
                {"RoseHouse", {18.3f, 0, 0}, -90},
                {"WhiteHouse", {18, 0, -6.5f}, -90},
                {"Gate", {0, 0, 35}, 180},
                {"TownWall", {-14.5f, 0, 35.4f}, 180},
                {"TownWall", {14.5f, 0, 35.4f}, 180},
                {"Palace", {-9, 0, 62}, 172},
                {"ClockTower", {13, 0, 52}},
                {"RoseHouse", {2, 0, 48}, 195},
                {"Inn", {0, 0, -36}},
                {"Palace", {16, 0, -66}, -10},
                {"ClockTower", {-17, 0, -48}},
                {"WhiteHouse", {17, 0, -36.5f}},
                {"WhiteHouse", {-17, 0, -36.5f}},
            },
        .pairs =
            {
                {"OchreHouse", {-18, 0, 18.5f}, 90},
                {"TowerHouse", {-18.4f, 0, 27.6f}, 90},
                {"TowerHouse", {18, 0, 18.5f}, -90},
                {"OchreHouse", {18.4f, 0, 27.6f}, -90},
                {"RoseHouse", {26.5f, 0, 12}, -90},
                {"WhiteHouse", {-26.5f, 0, 12}, 90},
                {"Palm", {-13.8f, 0, 15.2f}, 40},
                {"Palm", {13.6f, 0, 23}, 200, 1.2f},
                {"Palm", {7.4f, 0, 30.5f}, 100, 0.9f},
                {"Palm", {-13, 0, 30.6f}, 290, 1.3f},
                {"Palm", {14.4f, 0, 2.8f}, 150, 0.92f},
                {"Tree", {-5.4f, 0, 31}},
                {"Tree", {13.5f, 0, 15.4f}, 80, 0.9f},
                {"Bush", {-14.2f, 0, 2.4f}, 90, 0.8f},
                {"Bush", {22.4f, 0, 13.2f}, 90},
                {"TealStall", {8.2f, 0, 24.6f}, 195},
                {"YellowStall", {11.8f, 0, 20.6f}, 220},
                {"YellowStall", {-13.4f, 0, 22.4f}, 90},
                {"Well", {-0.6f, 0, 27.6f}},
                {"Stores", {13.8f, 0, 7.8f}, -90},
                {"Stores", {-13.8f, 0, 18.6f}, 90},
                {"Jars", {-14.15f, 0, 4.2f}, 90},
                {"Jars", {6.4f, 0, 26.4f}},
                {Props::Barrel, {20.6f, 0, 10.6f}},
                {"Bunting", {0, 6.6f, 22.6f}},
            },
    };
}

} // namespace Olvex::Content
