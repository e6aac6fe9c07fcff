/*
 * Lays a random road from a catalogue of pieces and drives a car along it. BuildRoad first makes
 * the catalogue, in which each part has a switched-off prefab and a list of the parts that may
 * follow it. RoadWorks then copies prefabs, joining each to the end of the one before, sets
 * decorations beside them, threads a spline through their waypoints and places the camera so that
 * it takes in the whole road. After that, each frame only moves the car along the spline.
 */
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/machines/Machines.h"
#include "content/models/scenery/Scenery.h"
#include "content/models/scenery/shapes/Patterns.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/modules/Stands.h"
#include "engine/input/Input.h"
#include "engine/objects/Scene.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/Utility.h"
#include "framework/core/values/CRSpline3D.h"
#include "framework/presentation/roads/Road.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Roads;

namespace Olvex::Content {

namespace {

constexpr float Unit = Road::UnitSize;
constexpr float HalfWidth = 3.6f;
constexpr Paint Asphalt = 0x5f636e, Line = 0xf4ecd8, Kerb = 0xf0b53a, Steel = 0x8b949e;

// ---- The pieces ----

// A piece of road. It begins at its origin along z, and fills one square of the grid.
struct Piece {
    const char* name;
    RoadGroupType group;
    int turn;   // -1 to the left, 1 to the right, 0 straight on
    float hill; // its height in the middle of the piece, in metres
    int count;  // how often the piece is in the list from which the next one is drawn
    void (*extras)(Model& m);
};

struct Spot {
    Vector3 position;
    float heading;

    Vector3 Beside(float x) const { return position + Quaternion::Euler(0, heading, 0) * Vector3(x, 0, 0); }
};

// Gives the middle line for t from 0 to 1. Mesh and waypoints both use it, so the car's path
// follows the surface. A hill is one full cosine wave, level at both ends so that it joins flat
// pieces: at 2.4 m it reaches 1.2 m at t = 0.25 and its top at 0.5. A turn is a quarter circle of
// radius Unit / 2, so a right turn ends at (Unit / 2, 0, Unit / 2), heading 90.
Spot SpotAt(const Piece& piece, float t) {
    if (piece.turn == 0) return {{0, piece.hill * (0.5f - 0.5f * std::cos(t * 2 * Math::Pi)), t * Unit}, 0};
    const float angle = t * Math::Pi / 2;
    const auto side = static_cast<float>(piece.turn);
    return {Vector3(side * (1 - std::cos(angle)), 0, std::sin(angle)) * (Unit / 2), side * t * 90};
}

void AddLane(Model& m, const Piece& piece, float from, float to, float left, float right, float height, Paint paint) {
    const Vector3 up(0, height, 0);
    const Spot begin = SpotAt(piece, from), end = SpotAt(piece, to);
    // The corners run clockwise as seen from above. `left` must stay below `right`, or the face
    // turns over.
    m.Face({begin.Beside(left) + up, end.Beside(left) + up, end.Beside(right) + up, begin.Beside(right) + up}, paint);
}

void AddSurface(Model& m, const Piece& piece) {
    constexpr int Steps = 16;
    for (int i = 0; i < Steps; ++i) {
        const float from = static_cast<float>(i) / Steps, to = static_cast<float>(i + 1) / Steps;
        // Asphalt, dashes and kerbs lie at 0.06, 0.08 and 0.1 m, so that no two layers share a
        // height and flicker.
        AddLane(m, piece, from, to, -HalfWidth, HalfWidth, 0.06f, Asphalt(1 + 0.04f * Noise(i)));
        for (const float side : {-1.0f, 1.0f}) {
            const float edge = side * (HalfWidth + 0.25f);
            AddLane(m, piece, from, to, edge - 0.25f, edge + 0.25f, 0.1f, i % 2 ? Kerb : Line);
        }
        // Two steps on, two off. As 16 divides by 4, the pattern runs on unbroken into the next
        // piece.
        if (i % 4 < 2) AddLane(m, piece, from, to, -0.1f, 0.1f, 0.08f, Line);
    }
}

void AddGate(Model& m, Paint paint) {
    m.Mirror([&] { m.Rod({HalfWidth + 0.9f, 0, 10}, {HalfWidth + 0.9f, 5, 10}, 0.2f, 0.16f, Steel); });
    m.Block({0, 5, 10}, {2 * HalfWidth + 2.2f, 1.1f, 0.4f}, paint, 0.05f);
    for (const float x : {-3.0f, -1.0f, 1.0f, 3.0f}) m.Block({x, 5, 9.78f}, {0.9f, 0.5f, 0.05f}, Line);
}

void AddChequers(Model& m, float z) {
    // Two rows of twelve tiles, 0.6 m each, span the road from -3.6 to 3.6. Adding i / 12 shifts
    // the second row by one colour: tile 0 gives 0 and is dark, tile 12 gives 13 and is light.
    for (int i = 0; i < 24; ++i) {
        const float x = (static_cast<float>(i % 12) - 5.5f) * 0.6f;
        m.Block({x, 0.1f, z + static_cast<float>(i / 12) * 0.6f}, {0.6f, 0.02f, 0.6f},
                (i + i / 12) % 2 ? Line : Paint(0x24262c));
    }
}

void AddStart(Model& m) {
    AddGate(m, 0x4f9e8f);
    m.Block({0, 0.1f, 12}, {2 * HalfWidth, 0.02f, 0.5f}, Line);
}
void AddFinish(Model& m) {
    AddGate(m, 0x24262c);
    AddChequers(m, 10);
}
void AddCheckPoint(Model& m) { AddGate(m, Kerb); }
void AddTurbo(Model& m) {
    for (const float z : {5.0f, 8.0f, 11.0f, 14.0f}) {
        // Half an arrow, mirrored to the other side; its tip at z + 2 points in the direction of
        // travel.
        m.Mirror([&] { m.Sheet({{0, 0.1f, z + 1}, {0, 0.1f, z + 2}, {2, 0.1f, z + 1}, {2, 0.1f, z}}, Kerb); });
    }
}
void AddObstacles(Model& m) {
    for (const Vector2& at : {Vector2(-2.2f, 5), {-1.2f, 5.6f}, {2.2f, 13}, {1.2f, 13.6f}}) {
        m.At({at.x, 0.06f, at.y}, {}, [&] { m.Lathe({{0.35f, 0}, {0.3f, 0.12f}, {0.06f, 0.9f}}, Kerb); });
    }
}

// clang-format off
constexpr Piece Pieces[] = {
    {"Start",      RoadGroupType::Start,      0,  0,    0, AddStart},
    {"Straight",   RoadGroupType::Stright,    0,  0,    1, nullptr},
    {"Left",       RoadGroupType::Turn,       -1, 0,    3, nullptr},
    {"Right",      RoadGroupType::Turn,       1,  0,    3, nullptr},
    {"Hill",       RoadGroupType::Slope,      0,  2.4f, 2, nullptr},
    {"Cones",      RoadGroupType::Obstacle,   0,  0,    1, AddObstacles},
    {"Turbo",      RoadGroupType::Turbo,      0,  0,    1, AddTurbo},
    {"CheckPoint", RoadGroupType::CheckPoint, 0,  0,    1, AddCheckPoint},
    {"Finish",     RoadGroupType::Finish,     0,  0,    0, AddFinish},
};

constexpr struct {
    std::string_view prop;
    int chance;
    float scale;
} Decorations[] = {{"Cactus", 4, 2}, {"Boulders", 3, 2.2f}, {"WaterTower", 1, 1.3f}, {"Needle", 1, 0.8f}};
// clang-format on

Object& MakePrefab(Object& part, const Piece& piece, int id) {
    Object& prefab = part.MakeChild(piece.name);
    prefab.setActive(false);
    const auto shapes = [&](Model& m) {
        AddSurface(m, piece);
        if (piece.extras) piece.extras(m);
    };
    Show(prefab, Model::Shared(std::string("Showroom/Road/") + piece.name, shapes), Finish::Solid,
         Renderer::Shadow::Still);

    auto& placed = prefab.Add<RoadPartObject>();
    placed.roadPartId = id;
    placed.centerFactor = {0, 0.5f, 0.5f};
    // The point at t = 1 serves only as the joint. As a waypoint it would coincide with the first
    // one of the next piece, and the car's path would have two keys in one place.
    for (const float t : {0.0f, 0.25f, 0.5f, 0.75f, 1.0f}) {
        const Spot spot = SpotAt(piece, t);
        Object& point = prefab.MakeChild("Point");
        point.place().setLocalPosition(spot.position);
        point.place().setLocalEulerAngles({0, spot.heading, 0});
        if (t < 1) placed.waypoints.push_back(&point);
        if (t == 1) placed.joinOut = &point;
    }
    return prefab;
}

// ---- The catalogue ----

RoadField& MakeCatalogue() {
    auto& field = Object::Make("Catalogue").Add<RoadField>();
    Object& desert = field.object().MakeChild("Desert");
    desert.Add<RoadCat>();
    std::vector<RoadPart*> parts;
    int id = 0;
    // The order of Pieces counts: RoadWorks lays the first as the start and the last as the
    // finish, and the loop that fills `nexts` uses one index for both lists.
    for (const Piece& piece : Pieces) {
        Object& group = desert.MakeChild(piece.name);
        group.Add<RoadGroup>().groupType = piece.group;
        auto& part = group.MakeChild(piece.name).Add<RoadPart>();
        // Ids start at 1 and run on into the decorations, so no two entries share one.
        part.id = ++id;
        part.prefab = &MakePrefab(part.object(), piece, id);
        parts.push_back(&part);
    }
    for (RoadPart* part : parts) {
        if (part == parts.back()) continue; // nothing follows the finish
        for (size_t i = 0; i < parts.size(); ++i) {
            // A part is listed `count` times to raise its chance, and only turns may follow
            // themselves. After a hill, the list holds 1 straight, 3 left, 3 right, 1 cones, 1
            // turbo, 1 checkpoint and the finish added below: 11 entries, 3 of them left turns.
            // The start has a count of 0, so it isn't drawn.
            if (parts[i] != part || Pieces[i].turn)
                part->nexts.insert(part->nexts.end(), static_cast<size_t>(Pieces[i].count), parts[i]);
        }
        part->nexts.push_back(parts.back());
    }

    Object& decorations = field.object().MakeChild("Decorations");
    decorations.Add<DecorationGroup>();
    for (const auto& [prop, chance, scale] : Decorations) {
        auto& decor = decorations.MakeChild(std::string(prop)).Add<RoadDecor>();
        decor.id = ++id;
        decor.chance = chance;
        decor.prefab = &decor.object().MakeChild("Prefab");
        decor.prefab->setActive(false);
        decor.prefab->Add<RoadDecorObject>();
        Scenery::Add(*decor.prefab, Game::BattleScene::Road, {prop, {}, 0, scale});
    }
    return field;
}

// ---- The road ----

// Lays a road of up to 14 pieces, each at the end of the one before, and drives a car along it.
class RoadWorks : public Component {
public:
    Ref<Object> car;

    // The loop stops at 13 pieces, or sooner if LayNext finds no room. The finish is then laid
    // without a test, because each piece that LayNext accepts has a free square after it. The path
    // and the camera come last, since they depend on all the pieces.
    void Started() override {
        place().setPosition({0, 0, -60});
        Lay(*Parts().front());
        while (placed_.size() + 1 < Length && LayNext()) continue;
        Lay(*Parts().back());
        Decorate();
        LeadTheWay();
        ShowAll();
    }

    void FrameStep() override {
        if (Input::WentDown(KeyCode::Space)) Scenes::Load("Showroom");
        constexpr float Speed = 2.4f; // waypoints a second
        const Path3D& way = *road().waypoint();
        // Time counts waypoints, not metres: each piece has four, so it takes about 1.7 s whatever
        // its length. At the end of the path, the car jumps back to the start.
        driven_ = std::fmod(driven_ + Time::frameTime() * Speed, way.timeLength());
        car->place().Set(way.Evaluate(driven_), Quaternion::LookRotation(way.GetDirection(driven_, 0.2f)));
    }

private:
    static constexpr size_t Length = 14;
    static constexpr float Edge = 70; // how far from the origin a piece may end, in metres

    Road& road() const { return *Find<Road>(); }

    std::vector<Ref<RoadPart>> Parts() const {
        std::vector<Ref<RoadPart>> parts;
        // Keeps the order of the groups, which were made in the order of Pieces; Started and
        // LayNext rely on the first and last part.
        for (const Ref<RoadGroup>& group : road().field->cats().front()->groups()) {
            std::ranges::copy(group->parts(), std::back_inserter(parts));
        }
        return parts;
    }

    RoadPartObject& Lay(const RoadPart& part) {
        Object& piece = part.prefab->Copy(object());
        // The first piece stays at the place of the road object; each later one takes on the
        // position and heading of the joint before it.
        if (!placed_.empty()) {
            const Place& end = placed_.back()->joinOut->place();
            piece.place().Set(end.position(), end.rotation());
        }
        piece.setActive(true);
        return *placed_.emplace_back(piece.Find<RoadPartObject>());
    }

    // Adds a piece that fits on free ground, with another free square after it for the next piece. Returns false if it
    // finds none.
    bool LayNext() {
        const Ref<RoadPart> last = placed_.back()->part();
        const Ref<RoadPart> finish = Parts().back();
        // Drawing the finish or a piece that doesn't fit uses up an attempt, so the search ends
        // even in a dead end.
        for (int attempt = 0; attempt < 30; ++attempt) {
            const Ref<RoadPart> next = Utility::Random(last->nexts);
            if (next == finish) continue;
            const RoadPartObject& piece = Lay(*next);
            const Place& end = piece.joinOut->place();
            const Box behind(end.position() + end.forward() * (Unit / 2), Vector3::One * (Unit * 0.9f));
            const bool isInside = end.position().length() < Edge;
            // The piece just laid is left out of its own test, since it would collide with itself,
            // but it does count for the square behind it.
            if (isInside && IsFree(piece.occupiedSpace(), 1) && IsFree(behind, 0)) return true;
            // Undoes the attempt, so that the next one joins the piece before again.
            placed_.back()->object().Destroy();
            placed_.pop_back();
        }
        return false;
    }

    bool IsFree(const Box& space, size_t newest) const {
        // Shrunk by a tenth, so that squares that merely share an edge don't count as overlapping.
        const Box inner(space.center, space.size() * 0.9f);
        return std::none_of(placed_.begin(), placed_.end() - static_cast<std::ptrdiff_t>(newest),
                            [&](const Ref<RoadPartObject>& each) { return each->occupiedSpace().Intersects(inner); });
    }

    void Decorate() {
        const auto& decorations = road().field->decorations().front()->decorations();
        std::vector<float> chances;
        for (const Ref<RoadDecor>& each : decorations) chances.push_back(static_cast<float>(each->chance));
        for (const Ref<RoadPartObject>& piece : std::vector(placed_)) {
            // Tries the middle of the squares to the left and right, and gives way to the road:
            // beside a right turn, the square on the right holds the next piece, so the decoration
            // there is removed.
            for (const float side : {-Unit, Unit}) {
                const RoadDecor& decor = *decorations[static_cast<size_t>(Utility::RandomByChance(chances))];
                Object& object = decor.prefab->Copy(this->object());
                object.place().setPosition(piece->place().PointToWorld({side, 0, Unit / 2}));
                object.setActive(true);
                if (!IsFree(object.Find<RoadDecorObject>()->occupiedSpace(), 0)) object.Destroy();
            }
        }
    }

    void LeadTheWay() {
        // Throws if the road's path isn't a CRSpline3D, so the road object needs one before this
        // runs.
        auto& way = dynamic_cast<CRSpline3D&>(*road().waypoint());
        way.keys.clear();
        way.times.clear();
        for (const Ref<RoadPartObject>& piece : placed_) {
            for (const Ref<Object>& point : piece->waypoints) {
                way.times.push_back(static_cast<float>(way.keys.size()));
                way.keys.push_back(point->place().position());
            }
        }
        way.Rebuild();
    }

    void ShowAll() const {
        Box all = road().roadStart()->occupiedSpace();
        for (const Ref<RoadPartObject>& piece : placed_) all.Encapsulate(piece->occupiedSpace());
        // A road 100 m wide and 120 m deep gives 120 * 0.8 + 8 = 104: the camera goes 104 m back
        // and 78 m up from its centre.
        const float far = std::max(all.size().x * 0.6f, all.size().z) * 0.8f + 8;
        Place& eye = Camera::Main()->place();
        eye.setPosition(all.center + Vector3(0, far * 0.75f, -far));
        // Aiming 17 m below the centre moves the road up in the picture.
        eye.LookAt(all.center - Vector3(0, 17, 0));
    }

    std::vector<Ref<RoadPartObject>> placed_;
    float driven_ = 0;
};

} // namespace

void BuildRoad() {
    // Shadows have to reach beyond the 70 m of Edge, since that limits only where a piece ends,
    // and decorations stand further out.
    MakeStage({0, 40, -40}, {}, 45, 110);
    MakeCaption("A road from a catalogue of nine pieces", "The space bar lays another one.");
    Object::Make("Clock").Add<UniversalTime>(); // the road's database needs a clock
    Object& object = Object::Make("Road");
    object.Add<Road>().field = &MakeCatalogue();
    object.Add<CRSpline3D>();
    Object& car = Object::Make("Car");
    Machines::Add(car, Game::UnitNames::DefenderToyota);
    // Added last, because Started needs the Road, its catalogue and the spline.
    object.Add<RoadWorks>().car = &car;
}

} // namespace Olvex::Content
