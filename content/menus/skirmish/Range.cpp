/*
 * Puts together the factory scenery in which the player's soldier shoots at folding targets.
 * BuildRange makes the scenery, switches it off, adds the pools, the props, the targets and a
 * firing point, and hands the targets and places to the SkirmishScene that it returns. The
 * targets, the cover, the floor, the entrance and the camera are placed from Stand and move with
 * it, but the props have places of their own.
 */
#include "content/menus/skirmish/Range.h"

#include "content/arsenal/Layers.h"
#include "content/arsenal/Stock.h"
#include "content/battle/maps/Terrain.h"
#include "content/battle/weapons/Rounds.h"
#include "content/menus/shell/Stage.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/scenery/Scenery.h"
#include "engine/navigation/NavigationSurface.h"
#include "engine/objects/Object.h"
#include "engine/physics/BoxCollider.h"
#include "framework/core/EventManager.h"
#include "framework/core/battle/Health.h"
#include "framework/core/pool/CacheGroup.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/covers/Cover.h"
#include "game/hud/controls/HumanTarget.h"
#include "game/menus/skirmish/SkirmishPage.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content::Menus {

namespace {

constexpr BattleScene Map = BattleScene::Factory;
constexpr Vector3 Stand{0, 0, -10}; // of the soldier

// The targets as seen from the soldier: degrees to the right, and metres away. None is behind another, since shots
// would also hit one that is folded down.
constexpr Vector2 TargetSpots[] = {{-12, 7.5f}, {-5, 9}, {2, 6.5f}, {9, 9.5f}, {16, 6.5f}, {23, 8.5f}};

Object& AddPlaced(Object& parent, const char* name, const Vector3& position, const Vector3& angles = {}) {
    Object& object = parent.MakeChild(name);
    object.place().setLocalPosition(position);
    object.place().setLocalEulerAngles(angles);
    return object;
}

void AddCollider(Object& object, int layer, const Vector3& center, const Vector3& size) {
    object.setLayer(layer);
    auto& collider = object.Add<BoxCollider>();
    collider.setCenter(center);
    collider.setSize(size);
}

HumanTarget& AddTarget(Object& range, const Vector2& spot) {
    // Turns a spot into a place: {-12, 7.5} goes 12 degrees to the left and 7.5 metres out, to
    // about (-1.56, 0, -2.66). The target then gets an angle of 168 degrees, which faces it back
    // to the soldier.
    const Vector3 position = Stand + Quaternion::Euler(0, spot.x, 0) * Vector3::Forward * spot.y;
    Object& object = AddPlaced(range, "Target", position, {0, 180 + spot.x, 0});
    Object& plate = *BattleProps::Add(object, BattleProp::FigureTarget).FindNamed("Plate");
    // The plate must fall about its x axis, but a rotator turns about its z axis. So the hinge is turned by 90 degrees.
    Object& rotator = AddPlaced(object, "Hinge", plate.place().localPosition(), {0, -90, 0}).MakeChild("Rotator");
    plate.setParent(&rotator);

    // Sits on the target itself and not on the plate, so it stays up while the plate falls. It
    // reaches from 0.3 to 1.9 metres above the ground, and the aim at 1.2 lies within it.
    AddCollider(object, Layer::OppBody, {0, 1.1f, 0}, {0.9f, 1.6f, 0.1f});
    object.Add<Framework::EventManager>();
    object.Add<Framework::Health>().hitParticles = {&Arsenal::TemplateOf(Arsenal::Stock::HitMetal)};
    auto& target = object.Add<HumanTarget>();
    target.rotator = &rotator;
    target.target = &AddPlaced(object, "Aim", {0, 1.2f, 0});
    return target;
}

// The soldier's cover has no wall, so that he is visible standing.
Cover& AddFiringPoint(Object& range) {
    auto& cover = AddPlaced(range, "Cover", Stand, {0, 180, 0}).Add<Cover>();
    cover.direction = CoverDirection::Center;
    cover.posture = Posture::Standing;
    cover.registrable = false;
    AddPlaced(cover.object(), "Target", Vector3::Up);

    Object& ground = range.MakeChild("Ground");
    ground.Add<NavigationSurface>();
    // The box is 1 metre thick and sunk by half of that, so its top is at height 0. It spans x
    // from -4 to 4 and z from -14 to -6, which takes in the stand and the entrance.
    AddCollider(ground.MakeChild("Floor"), Layer::Ground, Stand + Vector3::Down / 2, {8, 1, 8});
    return cover;
}

// These places keep the lines of fire free. The long covers at z 2 and beyond stand behind the
// targets, which reach to about -0.6. Seen from the soldier, the crate is 28 degrees to the left
// and the barrels are 30 to the right, outside the targets' range of -12 to 23.
void Furnish(Object& range) {
    for (const PlacedProp& prop : {PlacedProp{Props::LongCover, {-3.6f, 0, 2}, -12},
                                   {Props::LongCover, {0, 0, 2.4f}},
                                   {Props::LongCover, {3.6f, 0, 2}, 12},
                                   {Props::Crate, {-4.6f, 0, -1.4f}, 20},
                                   {Props::Barrel, {4.4f, 0, -2.4f}},
                                   {Props::Barrel, {4.9f, 0, -1.6f}}}) {
        AddSolid(range, Map, prop);
    }
}

} // namespace

SkirmishScene& BuildRange() {
    Layer::Arrange();
    Object& range = Scenery::Build(Map);
    range.name = "Range";
    // Switched off first, so that the scene doesn't start before its targets, cover and places are
    // set, and the stage's light stays on.
    range.setActive(false);
    HasOwnLight(range);
    Framework::CacheGroup& pools = Arsenal::MakePools();
    Rounds::AddPools(pools);
    pools.object().setParent(&range);
    Furnish(range);

    auto& scene = range.Add<SkirmishScene>();
    for (const Vector2& spot : TargetSpots) scene.targets.emplace_back(&AddTarget(range, spot));
    scene.playerCover = &AddFiringPoint(range);
    scene.playerPosition = &AddPlaced(range, "Entrance", Stand + Vector3(-1.6f, 0, -1.2f), {0, 50, 0});
    scene.cameraPosition = &AddPlaced(range, "Viewpoint", Stand + Vector3(2.8f, 2, -4.4f), {8.5f, -15, 0});
    return scene;
}

} // namespace Olvex::Content::Menus
