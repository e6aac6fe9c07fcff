/*
 * Builds the yard as one tree of objects under "Yard": a floor, four fences, props from two maps,
 * two parked machines and writing on the ground. MakeGrounds is the entry and calls the helpers
 * above it in turn. What can be hit goes through AddSolid, which makes the child with its layer
 * and box collider, and then gets a surface from AddSurface. The floor and fence meshes are drawn
 * by functions handed to Model::Shared under a name, and the floor's colours come from GroundAt
 * alone. Sizes and places of floor and fences follow from Yard.
 */
#include "content/showroom/range/Grounds.h"

#include "content/arsenal/Surface.h"
#include "content/models/Materials.h"
#include "content/models/Palette.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Ground.h"
#include "content/models/scenery/Horizon.h"
#include "content/models/scenery/Scenery.h"
#include "content/models/scenery/shapes/Masonry.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/models/scenery/shapes/Plants.h"
#include "content/models/scenery/shapes/Supplies.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "content/showroom/range/Targets.h"

using namespace Engine;
using Olvex::Content::Arsenal::Stock;
using Olvex::Game::BattleScene;

namespace Olvex::Content::Range {

namespace {

constexpr Paint Sand = 0xe2bd84, Trodden = 0xd0a674, Grass = 0xa9b55c, Paving = 0xcfc3ae;
// The opposite corners of the yard. The grid, the strewn things and the fences are measured from
// them, while the props below have fixed places and don't move along when Yard changes.
constexpr Vector3 Near = Yard.min(), Far = Yard.max();

// ---- The floor ----

// The ground's colour: bare sand in the middle, where people walk and shoot, and grass towards the walls.
Paint GroundAt(float x, float z) {
    // The distance from the line x = 0, made uneven by Swell so that the borders between the
    // colours don't run straight.
    const float off = std::abs(x) + Swell(x, z);
    // Two parts add up. The first comes in between 3 and 8 and is patchy, as Swell scales it. The
    // second comes in between 20 and 28 without Swell: at off = 24 it adds 0.5, and from 28 on a
    // full 1, so the sides turn green even where the patches are thin.
    const float growth = Swell(z * 0.5f + 2, x * 0.55f) * Math::Clamp01((off - 3) / 5) + Math::Clamp01((off - 20) / 8);
    return Blend(Blend(Trodden, Sand, off, 3, 8), Grass, growth, 0.1f, 0.9f)(1 + 0.035f * Swell(x * 1.7f, z * 0.5f));
}

// Each corner is coloured by its own position, so neighbouring cells get the same colour where
// they meet and no seams show. The grid reaches 15 m past the yard on every side, since the floor
// can be seen over the low fences.
void LayGrid(Model& m) {
    constexpr float Cell = 1.5f, Margin = 15;
    for (float z = Near.z - Margin; z < Far.z + Margin; z += Cell) {
        for (float x = Near.x - Margin; x < Far.x + Margin; x += Cell) {
            const Model::Ring corners = {{x, 0, z}, {x, 0, z + Cell}, {x + Cell, 0, z + Cell}, {x + Cell, 0, z}};
            std::vector<Color> colors;
            for (const Vector3& corner : corners) colors.push_back(GroundAt(corner.x, corner.z));
            m.Face(corners, colors);
        }
    }
}

// Paves the rectangle between two corners with slabs.
void Pave(Groundwork& ground, const Vector2& min, const Vector2& max) {
    // Slabs are placed by their middles, the first half a slab inside the corner. A width of 4.6 m
    // takes exactly four of 1.15 m. Where the length is no multiple of that, the last slab may
    // stick out by less than half its size.
    constexpr float Slab = 1.15f;
    int seed = 0;
    for (float z = min.y + Slab / 2; z < max.y; z += Slab) {
        for (float x = min.x + Slab / 2; x < max.x; x += Slab) {
            // The slab is drawn 7 cm smaller than its step, which leaves the joint. The running
            // seed gives each slab its own shade.
            ground.Oblong({x, z}, Vector2::One * (Slab - 0.07f), Varied(Paving, ++seed, 0.05f), 0.85f);
        }
    }
}

// Draws an arrowhead from two slanted strokes that meet at the tip, 0.4 m ahead of the point; the
// arms trail back 0.6 m to each side. The direction must have length 1, or the arrow changes its
// size.
void AddChevron(Groundwork& ground, const Vector2& at, const Vector2& way) {
    const Vector2 right(way.y, -way.x);
    ground.Mark({at, at + way * 0.4f, at + right * 0.6f - way * 0.1f, at + right * 0.6f - way * 0.5f}, Amber, 0.9f);
    // Starts at the tip, not at the point as the first stroke does, so that the mirrored stroke
    // still runs round in the same direction.
    ground.Mark({at + way * 0.4f, at, at - right * 0.6f - way * 0.5f, at - right * 0.6f - way * 0.1f}, Amber, 0.9f);
}

void MarkGround(Groundwork& ground) {
    Pave(ground, {PathX - 2.3f, -7.3f}, {PathX + 2.3f, 54});
    Pave(ground, {PathX + 2.3f, -7.3f}, {12, -2.7f});
    for (const float z : {4.0f, 14.0f, 24.0f, 34.0f}) ground.Line({-12, z}, {12, z}, 0.16f, Chalk, 0.7f);
    // The arrows go on a layer after the slabs they lie on.
    ground.NextLayer();
    // One row leads left to the path and stops 1 m short of its middle; the other follows the path
    // from z = -5 to 49, with an arrow every 3 m.
    for (float x = -3; x > PathX + 1; x -= 3) AddChevron(ground, {x, -5}, {-1, 0});
    for (float z = -5; z < 52; z += 3) AddChevron(ground, {PathX, z}, {0, 1});
}

void Strew(Model& m) {
    for (int seed = 0; seed < 420; ++seed) {
        const Vector3 at(Math::Lerp(Near.x, Far.x, Chance(seed * 2)), 0, Math::Lerp(-2, Far.z, Chance(seed * 2 + 1)));
        // The paving reaches 2.3 m from the path's middle, so 0.3 m more keeps tufts and pebbles
        // off its edge. A skipped seed isn't replaced, so fewer than 420 things may appear.
        if (std::abs(at.x - PathX) < 2.6f) continue;
        // More than 5 m from the middle line, two seeds of three give a tuft and the third a
        // pebble. Nearer to it there are only pebbles, to match the bare sand.
        const bool green = std::abs(at.x) > 5 && seed % 3;
        m.At(at, {}, [&] { green ? AddTuft(m, 0xa3b04c, seed * 17) : AddPebble(m, 0xd6c0a0, seed * 17); });
    }
}

void AddFloor(Model& m) {
    const Ground ground{GroundAt};
    Groundwork marks(m, ground, {});
    LayGrid(m);
    marks.NextLayer();
    MarkGround(marks);
    Strew(m);
}

// ---- The bounds ----

Object& AddSolid(Object& parent, const char* name, int layer, const Box& box) {
    // The box is in the new object's own space. Callers may therefore place and turn the object
    // afterwards, and the collider goes with it.
    Object& object = parent.MakeChild(name);
    object.setLayer(layer);
    auto& collider = object.Add<BoxCollider>();
    collider.setCenter(box.center);
    collider.setSize(box.size());
    return object;
}

// Adds a fence whose middle stands at this point. An invisible collider, 8 m high, keeps the soldier in the yard.
void AddFence(Object& yard, const Vector3& middle, float heading, float length, float height) {
    const auto addSlabs = [&](Model& m) {
        // Rounds down, and the slabs then share the whole length: 50 m gives 20 slabs of 2.5 m
        // each, less a 4 cm gap. The length must be at least 2.4 m, or the count is 0.
        const int count = static_cast<int>(length / 2.4f);
        m.soil = 0.2f;
        for (const float x : Spread(count, length)) {
            const Vector3 size(length / count - 0.04f, height, 0.7f);
            const Paint paint = Varied(0xd9cdb8, static_cast<int>(x), 0.05f);
            m.At({x, 0, 0}, {}, [&] {
                height > 2 ? AddBlastWall(m, size, paint, Palette::Hazard)
                           : AddBarrier(m, size, paint, Palette::Hazard);
            });
        }
    };
    Object& fence = AddSolid(yard, "Fence", Layer::Collision, {{0, height / 2, 0}, {length, height, 0.6f}});
    fence.place().Set(middle, Quaternion::Euler(0, heading, 0));
    // The name holds both numbers that shape the mesh, so the two side fences share one and the
    // others get their own. Anything else that addSlabs comes to depend on must go into the name
    // too.
    const std::string mesh = "Range/Fence " + std::to_string(length) + " " + std::to_string(height);
    Show(fence, Model::Shared(mesh, addSlabs), Finish::Solid, Renderer::Shadow::Still);
    AddSurface(fence, Stock::HitStone);
    // A child of the fence, so it takes over the place and heading set above.
    AddSolid(fence, "Bound", Layer::NavBlock, {{0, 4, 0}, {length, 8, 0.6f}});
}

// ---- What stands about ----

// clang-format off
constexpr PlacedProp OfTheVillage[] = {
    {Props::LowCover, {-1.6f, 0, 16}},  {Props::LowCover, {5, 0, 21}},          {Props::LowCover, {-9, 0, 31}},
    {Props::LongCover, {11, 0, 28}},    {Props::OtherLowCover, {15, 0, 9}, 20}, {Props::LowCover, {21.5f, 0, 8}},
    {"Stores", {15, 0, -9.5f}},         {"Stores", {-10, 0, -9.6f}},            {"Stores", {11.5f, 0, 41}, 170},
    {Props::Crate, {-13, 0, 19}, 15},   {Props::Crate, {-12.8f, 0, 26}, 40},    {Props::Barrel, {-12.5f, 0, 27.2f}},
    {Props::Barrel, {12.6f, 0, 0}},     {Props::Barrel, {13.3f, 0, 0.4f}},      {Props::Crate, {14.3f, 0, -0.6f}, 25},
    {"Palm", {-21.3f, 0, 9}, 40},       {"Palm", {-21.2f, 0, 29}, 150, 1.2f},   {"Palm", {-12.4f, 0, 37}, 260},
    {"Palm", {13.4f, 0, 33}, 90, 1.2f}, {"Palm", {22.6f, 0, 0}, 200},           {"Palm", {8, 0, 52}, 10, 1.3f},
    {"Tree", {22, 0, 38}},              {"Tree", {-21.3f, 0, 18}, 70, 0.9f},    {"Bush", {-21.6f, 0, 48}, 20},
    {"Bush", {23, 0, 27}},              {"Bush", {-21.6f, 0, -2}, 90},          {"Bush", {-21.6f, 0, 38}, 90},
    // Houses and trees outside the fence.
    {"WhiteHouse", {34, 0, 24}, -90},   {"TowerHouse", {34, 0, 4}, -95},        {"Inn", {0, 0, -34}},
    {"RoseHouse", {-36, 0, 22}, 100},   {"TallHouse", {-36, 0, 2}, 85},         {"Tree", {19, 0, -16}, 0, 1.3f},
    {"Palm", {-12, 0, 60}, 0, 1.4f},    {"Palm", {-19, 0, 60}, 70, 1.2f},       {"Palm", {23, 0, 59}, 130, 1.3f},
    {"Palm", {28, 0, 31}, 50, 1.3f},    {"Palm", {28, 0, 13}, 220, 1.1f},       {"Tree", {-30, 0, 12}, 0, 1.3f},
};

// Props from the map Road: rocks and a water tower beyond the fence, and smaller things in the yard.
constexpr PlacedProp OfTheRoad[] = {
    {"RockArch", {2, 0, 104}, 6},       {"Mesa", {-42, 0, 88}, 200},            {"Mesa", {48, 0, 84}, 20},
    {"Cliff", {-48, 0, 52}, 40},        {"Cliff", {50, 0, 48}, 120},            {"Needle", {-22, 0, 72}},
    {"WaterTower", {17, 0, 62}},        {"Boulders", {2, 0, 53}},               {"Tyres", {-12.4f, 0, 8}},
    {"Cactus", {4.5f, 0, 45}},          {"Cactus", {23, 0, 50}, 60},            {"Tyres", {12, 0, 21}},
};
// clang-format on

void Furnish(Object& yard, BattleScene map, std::span<const PlacedProp> props) {
    for (const PlacedProp& each : props) {
        Object& prop = Scenery::Add(yard, map, each);
        const Box box = Scenery::BoxOf(map, each.name);
        // An empty box means that the prop has no bounds to collide with: it stays as mere
        // decoration.
        if (box == Box()) continue;
        const bool sandy = each.name == Props::LongCover || each.name == Props::LowCover;
        AddSurface(AddSolid(prop, "Solid", Layer::Collision, box), sandy ? Stock::HitGround : Stock::HitWood);
    }
}

// The object with the collider is placed and turned first, and the model is added below it, so
// both share one position and heading.
void Park(Object& yard, Game::UnitNames machine, const Vector3& position, float heading) {
    Object& object = AddSolid(yard, "Machine", Layer::Collision, Machines::BoundsOf(machine));
    object.place().Set(position, Quaternion::Euler(0, heading, 0));
    Machines::Add(object, machine);
    AddSurface(object, Stock::HitMetal);
}

// Writes on the ground. The letters are stretched, as on a road, since they are seen at a slant.
void WriteOnFloor(Object& yard, const char* text, const Vector3& position) {
    // The board is pitched by 90 degrees to lie flat. Its scale is multiplied, not replaced, so
    // that what AddBoard has set is kept: a height of 0.6 becomes 1.56 along the ground.
    Object& board = AddBoard(yard, "Writing", position, {6, 0.6f});
    board.place().setEulerAngles({90, 0, 0});
    board.place().setLocalScale(Vector3::Scale(board.place().localScale(), {1, 2.6f, 1}));
    AddText(board, text, 34, Chalk.withAlpha(0.9f));
}

} // namespace

void MakeGrounds() {
    Object& yard = Object::Make("Yard");
    // The box is 2 m thick with its middle at y = -1, so its upper face lies at y = 0, level with
    // the mesh. It is far larger than the yard.
    Object& floor = AddSolid(yard, "Floor", Layer::Ground, {{0, -1, 20}, {300, 2, 300}});
    Show(floor, Model::Shared("Range/Floor", AddFloor), Finish::Ground);
    AddSurface(floor, Stock::HitGround);
    // The plain has the same green that GroundAt reaches at the sides.
    AddHorizon(yard, {.plain = Grass, .ridges = {{170, 24, Grass(0.9f), 0xc4936a}, {270, 74, 0xa98a80, 0x8386b8}}},
               "Range");

    const Vector3 middle = Yard.center, size = Yard.size();
    // The headings turn each fence's z axis into the yard. The far fence is above 2 m and so
    // becomes a blast wall; the other three are low barriers.
    AddFence(yard, {middle.x, 0, Far.z}, 180, size.x, 3.2f);
    AddFence(yard, {middle.x, 0, Near.z}, 0, size.x, 1.1f);
    AddFence(yard, {Near.x, 0, middle.z}, 90, size.z, 1.1f);
    AddFence(yard, {Far.x, 0, middle.z}, -90, size.z, 1.1f);

    Furnish(yard, BattleScene::Village, OfTheVillage);
    Furnish(yard, BattleScene::Road, OfTheRoad);
    Park(yard, Game::UnitNames::ExplosiveTank, {17, 0, 45}, 215);
    Park(yard, Game::UnitNames::DefenderToyota, {20, 0, -5}, -30);
    // Raised by 2 cm, so that the flat letters don't lie in the floor's own plane.
    WriteOnFloor(yard, "WALK OVER A PAD TO ARM", {3.7f, 0.02f, -0.2f});
    WriteOnFloor(yard, "< THE PATH", {-3, 0.02f, -0.2f});
}

} // namespace Olvex::Content::Range
