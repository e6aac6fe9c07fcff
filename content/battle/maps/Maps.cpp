/*
 * Registers a scene for each named map and builds the battlefield when such a scene is made.
 * BuildMap looks up the layout, prepares layers, pools and camera, and lets LayOut place the
 * field, covers, starts, spawners and scenery; then it adds the other managers and the battle
 * modes. Both halves come from the same layout, and the opponent's places are found through the
 * mirrors of the player's covers. RegisterMaps has to run before any map is built, because the
 * battle manager takes its throw blocker from the templates.
 */
#include "content/battle/maps/Maps.h"

#include "content/arsenal/Layers.h"
#include "content/arsenal/Weather.h"
#include "content/battle/Audio.h"
#include "content/battle/BattleCamera.h"
#include "content/battle/Crates.h"
#include "content/battle/maps/Spawners.h"
#include "content/battle/maps/Terrain.h"
#include "content/battle/weapons/BattlePools.h"
#include "content/hud/BattleHud.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "engine/physics/SphereCollider.h"
#include "engine/sound/SoundSource.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "framework/presentation/Scheduler.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/ai/SceneAISettings.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/battle/flow/spawning/PlayerStart.h"
#include "game/battle/flow/spawning/SceneSideSwitcher.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/SceneUnitState.h"
#include "game/battle/flow/spawning/UnitCache.h"
#include "game/database/goals/PlayerStateTracker.h"
#include "game/presentation/behaviours/SceneFlyBounds.h"
#include "game/presentation/materials/UnitMaterial.h"

namespace Olvex::Content {

using namespace Engine;
using namespace Game;

namespace {

constexpr float HalfWidth = 12; // of the field; if it were wider, helicopters would fly through the houses
constexpr float HalfFlightLength = 20;

// Turns the sun when the player starts at the other end, so that he sees the same light.
class SunTurner : public Component {
public:
    // The assignment flips the flag and passes on the new value: the first switch gives true, the
    // second false again.
    void OnSwitched() { Scenery::TurnSun(object(), playerAtFarEnd_ = !playerAtFarEnd_); }

private:
    bool playerAtFarEnd_ = false;
};

// ---- The field ----

Object& AddHalf(Object& field, const Layout& layout, bool playerSide) {
    Object& half = field.MakeChild(playerSide ? "Near half" : "Far half");
    // The half turn alone mirrors what is placed in local coordinates: a barrel at (-9.5, -3.4)
    // ends up at (9.5, 3.4) in the far half.
    half.place().setLocalRotation(Quaternion::Euler(0, playerSide ? 0 : 180, 0));
    for (const FieldPoint& point : layout.barrels) AddFuelBarrel(half, point.At());
    for (const PlacedProp& obstacle : layout.obstacles) AddSolid(half, layout.id, obstacle);
    return half;
}

// The layout names only the player's places, and the opponent gets their mirrors, such as cover
// 103 for start 3. An id that isn't among the covers makes at() throw. There must be a spot for
// Invader, since its mirror is read at the end; if there were several, the last would count.
void SetStarts(PlayerStart& starts, const Layout& layout, const PlayersCovers& covers) {
    starts.player = covers.at(layout.start);
    starts.playerFriend = covers.at(layout.friendsStart);
    for (const CoverSpot& spot : layout.covers) {
        if (spot.user == CoverUser::Invader) starts.playerInvader = covers.at(spot.id);
    }
    starts.opponent = starts.player->mirror;
    starts.opponentFriend = starts.playerFriend->mirror;
    starts.opponentInvader = starts.playerInvader->mirror;
}

void AddFlyBounds(Object& object) {
    // The corners follow the outline in turn, from (-12, -20) by way of (-12, 20) and (12, 20) to
    // (12, -20), so neighbours in this list share an edge.
    for (const FieldPoint corner : {FieldPoint{-1, -1}, {-1, 1}, {1, 1}, {1, -1}}) {
        object.MakeChild("Corner").place().setLocalPosition({corner.x * HalfWidth, 0, corner.z * HalfFlightLength});
    }
    object.Add<SceneFlyBounds>();
}

void AddWeather(BattleScene map, Environment& surroundings) {
    if (map == BattleScene::SnowField) {
        SnowController& snow = Arsenal::MakeSnow(surroundings);
        snow.object().Add<SnowWeather>().controller = &snow;
    }
    if (map == BattleScene::Port || map == BattleScene::BrokenCity) {
        Arsenal::MakeRain(surroundings, false).object().Add<RainStart>();
    }
}

void LayOut(const Layout& layout, Object& managers) {
    Object& field = BuildField(layout.id);
    Object& players = AddHalf(field, layout, true);
    Object& opponents = AddHalf(field, layout, false);
    // Both halves must exist by now as parents of the covers, and the starts and spawners below
    // need the finished covers.
    const PlayersCovers covers = BuildCovers(layout, players, opponents);

    SetStarts(managers.Add<PlayerStart>(), layout, covers);
    auto& spawners = managers.Add<SceneSpawners>();
    spawners.player = &AddSpawners(players, covers, true);
    spawners.opponent = &AddSpawners(opponents, covers, false);
    // This gets the 12 m from the middle to the edge, not the full 24 m.
    managers.Add<SceneAISettings>().sceneWitdh = HalfWidth;

    Object& scenery = Scenery::Build(layout.id);
    managers.Add<SceneSideSwitcher>().switched.Add(&scenery.Add<SunTurner>(), &SunTurner::OnSwitched);
    AddWeather(layout.id, *Ref(scenery.FindBelow<Environment>()));
}

// ---- The managers ----

void AddUnitCache(Object& object) {
    const auto addGroup = [&](const char* tag) {
        Object& group = object.MakeChild(tag);
        group.setTag(tag);
        return &group.Add<Framework::CacheGroup>();
    };
    auto& cache = object.Add<UnitCache>();
    cache.player = addGroup(PlayerTag);
    cache.opponent = addGroup(OpponentTag);
}

void AddTimer(Object& object) {
    object.Add<SoundSource>();
    auto& timer = object.Add<BattleTimer>();
    timer.endSound = Sounds::Of("Hud/TimeUp");
    timer.alarmSound = Sounds::Of("Hud/Alarm");
}

void BuildThrowBlocker() { Object::Make("ThrowBlocker").Add<SphereCollider>().setRadius(1.5f); }

void AddDirector(Object& object, BattleScene map) {
    auto& director = object.Add<BattleManager>();
    director.throwBlocker = &Templates::at("ThrowBlocker");
    director.gunLight = map == BattleScene::Road || map == BattleScene::Factory; // the maps with a low sun
    AddPreviewCamera(object);
}

// The 0 is matched on its own, so Numbers begins at 1 and still fits as an index into the names.
// Each number is a compile-time constant, so a lambda knows its map without capturing anything.
template <size_t... Numbers>
void RegisterScenes(std::index_sequence<0, Numbers...>) { // without number 0, which stands for a random map
    (Scenes::Register(std::string(BattleSceneNames[Numbers]), [] { BuildHud(BuildMap(BattleScene{Numbers})); }), ...);
}

} // namespace

void RegisterMaps() {
    Templates::Register("ThrowBlocker", &BuildThrowBlocker);
    // The sequence has to start with 0, or it wouldn't match the parameter of RegisterScenes.
    RegisterScenes(std::make_index_sequence<std::size(BattleSceneNames)>());
}

BuiltMap BuildMap(BattleScene map) {
    // Comes first, so that a map without a layout throws before anything has been built.
    const Layout& layout = LayoutOf(map);
    Layer::Arrange();
    MakeBattlePools();
    Camera& camera = BuildBattleCamera();

    // The managers have a parent, since singletons at the root of a scene survive it.
    Object& battle = Object::Make("Battle");
    Object& managers = battle.MakeChild("Managers");
    LayOut(layout, managers);
    managers.Add<SceneUnitState>();
    managers.Add<Framework::Modules::Scheduler>();
    managers.Add<Framework::SlowMotionController>();
    managers.Add<UnitMaterialManager>();
    managers.Add<PlayerStateTracker>();
    AddFootSteps(managers);
    Crates::AddManagers(managers);
    AddFlyBounds(battle.MakeChild("FlyBounds"));
    AddUnitCache(battle.MakeChild("UnitCache"));
    AddTimer(battle.MakeChild("BattleTimer")); // switches its object off in the boot camp
    AddDirector(battle.MakeChild("BattleManager"), map);
    // DailyMissionManager switches its object off unless the battle is a mission, and InvasionManager unless it is an
    // invasion.
    battle.MakeChild("DailyMission").Add<DailyMissionManager>();
    battle.MakeChild("Invasion").Add<InvasionManager>();
    return {map, camera, battle};
}

} // namespace Olvex::Content
