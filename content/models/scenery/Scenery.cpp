/*
 * Turns the data of a Map into objects and answers questions about the sizes and places of its
 * props. Lookups go through MapOf, which describes a map when it is first needed and keeps it for
 * the rest of the program, so references into it stay valid. Build assembles the scenery from the
 * daylight, the ground, the horizon and the list made by SurroundingsOf. SolidsOf filters that
 * same list, and the ground is darkened around its members that stand at height 0.
 */
#include "content/models/scenery/Scenery.h"

#include "content/models/Materials.h"
#include "content/models/Rows.h"
#include "content/models/Spinner.h"
#include "content/models/scenery/Map.h"
#include "engine/picture/Environment.h"

using namespace Engine;
using Olvex::Game::BattleScene;

namespace Olvex::Content {

// Must agree with the position, rotation and scale that Add gives the object, since FootprintOf
// uses this matrix to say where the prop stands.
Matrix4 PlacedProp::placement() const {
    return Matrix4::Placement(position, Quaternion::Euler(0, heading, 0), Vector3::One * scale);
}

namespace Scenery {

namespace {

struct Row {
    BattleScene id;
    Map (*describe)();
};

// A new map needs a row here: MapOf looks up its function by id, and Maps takes its list from
// these rows.
constexpr Row Rows[] = {
    {BattleScene::Village, &VillageMap},     {BattleScene::Port, &PortMap},
    {BattleScene::Road, &RoadMap},           {BattleScene::BrokenCity, &BrokenCityMap},
    {BattleScene::SnowField, &SnowFieldMap}, {BattleScene::Factory, &FactoryMap},
};

constexpr Box ShadowArea = Box::FromCorners({-22, 0, -40}, {22, 12, 40});
constexpr float Soil = 0.2f;

const Map& MapOf(BattleScene id) {
    // Adding to a std::map doesn't move its other elements, so references handed out earlier
    // survive when another map is described.
    static std::map<BattleScene, Map> described;
    const Row& row = NeedRow(Rows, id, "map");
    if (!described.contains(id)) described.emplace(id, row.describe());
    return described.at(id);
}

// The id serves as an index, so the names must be in the order of the enum's values.
std::string NameOf(BattleScene map) { return std::string(Game::BattleSceneNames[static_cast<size_t>(map)]); }

const Prop& PropOf(BattleScene map, std::string_view name) {
    const std::vector<Prop>& props = MapOf(map).props;
    const auto found = std::ranges::find(props, name, &Prop::name);
    if (found == props.end()) throw ArgumentError(NameOf(map) + " has no prop " + std::string(name));
    return *found;
}

std::vector<PlacedProp> InBothHalves(const std::vector<PlacedProp>& half) {
    std::vector<PlacedProp> both = half;
    // Each element is a copy, and the loop runs over `half`, since `both` grows meanwhile. A prop
    // at (-18.5, 0, 5.5) with heading 90 gets a twin at (18.5, 0, -5.5) with heading 270.
    for (PlacedProp each : half) {
        each.position = Vector3::Scale(each.position, {-1, 1, -1});
        each.heading += 180;
        both.push_back(each);
    }
    return both;
}

std::vector<PlacedProp> SurroundingsOf(BattleScene map) {
    std::vector<PlacedProp> all = InBothHalves(MapOf(map).pairs);
    std::ranges::copy(MapOf(map).singles, std::back_inserter(all));
    return all;
}

Ref<Mesh> GroundOf(BattleScene map) {
    return Model::Shared("Ground/" + NameOf(map), [&](Model& model) {
        std::vector<Box> feet;
        for (const PlacedProp& each : SolidsOf(map)) {
            // Props that stand on top of others don't touch the ground, so they leave no dark
            // patch.
            if (each.position.y == 0) feet.push_back(FootprintOf(map, each));
        }
        Groundwork(model, MapOf(map).ground, std::move(feet)).Lay();
    });
}

} // namespace

Object& Build(BattleScene map) {
    Object& scenery = Object::Make("Scenery");
    // The daylight must be below the scenery, because TurnSun searches there.
    MakeDaylight(DaylightOf(map), ShadowArea).object().setParent(&scenery);
    Show(scenery.MakeChild("Ground"), GroundOf(map), Finish::Ground);
    AddHorizon(scenery, MapOf(map).horizon, NameOf(map));
    for (const PlacedProp& each : SurroundingsOf(map)) Add(scenery, map, each);
    return scenery;
}

void TurnSun(Object& scenery, bool playerAtFarEnd) {
    // Sets the angle instead of adding to it, so repeated calls do no harm.
    scenery.FindBelow<Environment>()->place().setEulerAngles({0, playerAtFarEnd ? 180.0f : 0, 0});
}

Object& Add(Object& parent, BattleScene map, const PlacedProp& placed) {
    const Prop& prop = PropOf(map, placed.name);
    const std::string name(prop.name);
    // The key has no placement in it: all copies of a prop in a map share one mesh, and only their
    // objects differ.
    const Ref<Mesh> mesh = Model::Shared("Props/" + NameOf(map) + "/" + name, [&](Model& model) {
        model.soil = Soil;
        prop.shapes(model);
    });

    Object& object = parent.MakeChild(name);
    object.place().setLocalPosition(placed.position);
    object.place().setLocalRotation(Quaternion::Euler(0, placed.heading, 0));
    object.place().setLocalScale(Vector3::One * placed.scale);
    // A moving prop must not cast a Still shadow, since then all Still shadows would be drawn again in each frame.
    Show(object, mesh, Finish::Solid, prop.spin == 0 ? Renderer::Shadow::Still : Renderer::Shadow::None);
    if (prop.spin != 0) object.Add<Spinner>().speed = {0, prop.spin, 0};
    return object;
}

Box BoxOf(BattleScene map, std::string_view prop) {
    const Vector3 size = PropOf(map, prop).size;
    // The origin is in the base, so the centre is half the height up: 0.55 for a low cover of 1.1.
    return {{0, size.y / 2, 0}, size};
}

// GreenFlats, 9 wide and 8 deep, cover 8 along x and 9 along z when their heading is 90.
Box FootprintOf(BattleScene map, const PlacedProp& prop) { return BoxOf(map, prop.name).Transformed(prop.placement()); }

std::vector<PlacedProp> SolidsOf(BattleScene map) {
    std::vector<PlacedProp> solids = SurroundingsOf(map);
    std::erase_if(solids, [&](const PlacedProp& each) { return PropOf(map, each.name).size == Vector3::Zero; });
    return solids;
}

std::vector<PlacedProp> CoversForShow() {
    using namespace Props;
    // Only the half with negative z is listed. The ramp spans z -22.8 to -19.2 and ends where the
    // terrace begins, both 1.4 high; the last cover stands on the terrace, at its front edge.
    return InBothHalves({
        {HighCover, {-9.95f, 0, -10.1f}},
        {LowCover, {-4.5f, 0, -10.1f}},
        {LongCover, {0.5f, 0, -10.1f}},
        {OtherLowCover, {5.5f, 0, -10.1f}},
        {HighCover, {10.95f, 0, -10.1f}},
        {LowCover, {-9.5f, 0, -4.1f}},
        {OtherLowCover, {-4.5f, 0, -4.1f}},
        {LowCover, {5.5f, 0, -4.1f}},
        {OtherLowCover, {10.5f, 0, -4.1f}},
        {LongCover, {-4, 0, -0.6f}},
        {OtherLowCover, {10, 0, -0.6f}},
        {Terrace, {4, 0, -17.7f}},
        {Ramp, {4, 0, -21}},
        {LowCover, {4, Sizes::Terrace.y, -16.5f}},
    });
}

std::vector<BattleScene> Maps() { return IdsOf(Rows); }

std::vector<std::string_view> PropsOf(BattleScene map) {
    std::vector<std::string_view> names;
    for (const Prop& each : MapOf(map).props) names.push_back(each.name);
    return names;
}

const Daylight& DaylightOf(BattleScene map) { return MapOf(map).daylight; }

} // namespace Scenery

} // namespace Olvex::Content
