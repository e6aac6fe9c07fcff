// In Crates.tsv "Least" and "Most" limit the value of a bonus: an amount of gold or cash, or a percentage of
// ammunition, health or kevlar. "Chance" is its weight in the draw.
#include "content/battle/Crates.h"

#include "content/Templates.h"
#include "content/arsenal/Noise.h"
#include "content/arsenal/Stock.h"
#include "content/catalogue/Table.h"
#include "content/hud/FloatingBar.h"
#include "content/models/effects/Effects.h"
#include "content/models/machines/BattleProps.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/ai/flyers/ScoreBoxDrone.h"
#include "game/battle/flow/crates/ScoreBox.h"
#include "game/battle/flow/crates/ScoreBoxBonus.h"
#include "game/battle/flow/crates/ScoreBoxManager.h"
#include "game/battle/flow/spawning/ScoreBoxSpawner.h"

namespace Olvex::Content::Crates {

using namespace Engine;
using namespace Game;

namespace {

constexpr const char* BurstPath = "Crates/Burst";
constexpr float CrateHealth = 100; // five hits of a beginner's rifle, two of the best

// The side's tag is part of the name, so each side has its own crate and drone templates.
std::string CratePath(bool player) { return std::string("Crates/") + TagOfSide(player) + "Crate"; }
std::string DronePath(bool player) { return std::string("Crates/") + TagOfSide(player) + "Drone"; }

void BuildBurst(Object& burst) {
    Effects::Add(burst, Effect::CrateBurst);
    Arsenal::AddNoise(burst, "Hit/Splinter");
    // The chime sits on a child, so each of the two sounds has an object to itself.
    Arsenal::AddNoise(burst.MakeChild("Chime"), "Hud/Crate");
    // The time is taken from the effect itself, so a longer or shorter burst needs no change here.
    Arsenal::MakePoolable(burst, Effects::Duration(Effect::CrateBurst));
}

void BuildCrate(Object& crate, bool player) {
    // Collider, target and floating bar are all derived from the bounds of the model, so they
    // follow when its size changes.
    const Box bounds = BattleProps::BoundsOf(BattleProp::Crate);
    crate.setTag(TagOfSide(player));
    BattleProps::Add(crate, BattleProp::Crate);
    // Both the aim of the shooters and the floating bar refer to this point, as the origin of the
    // model need not be its center.
    Object& middle = crate.MakeChild("Middle");
    middle.place().setLocalPosition(bounds.center);

    auto& collider = crate.Add<BoxCollider>();
    collider.setCenter(bounds.center);
    collider.setSize(bounds.size());
    auto& body = crate.Add<Body>();
    // A kinematic body isn't moved by forces or gravity, so the crate stays where its carrier puts
    // it.
    body.setKinematic(true);
    body.setMass(20);

    crate.Add<Framework::EventManager>();
    auto& health = crate.Add<ScoreBoxHealth>();
    // With both values equal, a crate starts undamaged.
    health.maxHealth = health.initialHealth = CrateHealth;
    health.hitParticles = {&Arsenal::TemplateOf(Arsenal::Stock::HitWood)};
    auto& box = crate.Add<ScoreBox>();
    box.targets = {{.target = &middle}};
    box.explosion = &Templates::at(BurstPath);
    // Half the height leads from the middle to the bottom, and 0.25 goes beyond it. For a crate 1
    // m high the offset is -0.75.
    Huds::AddFloatingBar(crate, middle, -bounds.size().y / 2 - 0.25f); // below the crate, since the drone is above it
}

void BuildDrone(Object& root, bool player) {
    root.setTag(TagOfSide(player));
    Object& model = BattleProps::Add(root, player ? BattleProp::OwnCrateDrone : BattleProp::FoeCrateDrone);
    Arsenal::AddHum(root, "Engine/Drone", 0.5f);
    root.Add<Framework::EventManager>();
    root.Add<FlyerInput>();

    auto& flyer = root.Add<FlyerLocomotion>();
    flyer.speed = {4, 9}; // any slower, and the opponent would shoot down every drone on its way in
    flyer.acceleration = 2;
    flyer.maxSpin = 14;
    flyer.stopDistance = 1;

    auto& drone = root.Add<ScoreBoxDrone>();
    drone.offset = 9; // nearer or higher, the crate would be behind the HUD, or above the view
    drone.flyHeight = 4;
    // The models of both sides need a part with this name, since the crate hangs from it.
    drone.boxSlot = model.FindNamed("Slot");
    drone.boxPrefab = &Templates::at(CratePath(player));
}

// Turns a row of the table into a bonus. The table includes "Most" in the range, but the upper end
// of value is exclusive, hence the + 1: 50 and 100 become {50, 101}.
ScoreBoxBonus::BonusInfo ReadBonus(const Table::Row& row) {
    const ScoreBoxBonus::BonusInfo info{.type = row.OneOf<BonusType>("Type", BonusTypeNames),
                                        .value = {row.Get<int>("Least"), row.Get<int>("Most") + 1},
                                        .chance = row.Get<float>("Chance"),
                                        .icon = {"Icons/Bonus/" + row.id()}};
    // Equal limits are allowed: 50 and 50 become {50, 51} with a delta of 1. With 51 and 50 the
    // result is {51, 51}, whose delta of 0 would leave nothing to draw, so the row is refused.
    if (info.value.delta() < 1) row.Refuse("Most", "less than the least");
    return info;
}

} // namespace

// Each template is registered before the one whose builder looks it up: the crate needs the burst,
// and the drone needs the crate of its side.
void Register() {
    RegisterTemplate(BurstPath, &BuildBurst);
    for (const bool player : {true, false}) {
        RegisterTemplate(CratePath(player), [player](Object& root) { BuildCrate(root, player); });
        RegisterTemplate(DronePath(player), [player](Object& root) { BuildDrone(root, player); });
    }
}

// Two bursts are kept ready, for two crates that break at nearly the same time. Crates and drones
// get no pool here.
void AddPools(Framework::CacheGroup& group) { group.Add(Templates::at(BurstPath), 2); }

void AddManagers(Object& object) {
    object.Add<ScoreBoxBonus>([](ScoreBoxBonus& bonuses) {
        for (const Table::Row& row : Table("Crates")) bonuses.bonus.push_back(ReadBonus(row));
    });
    object.Add<ScoreBoxManager>();
}

// The feed is put on the spawner's own object, so the pointer that the spawner keeps refers to a
// neighbour. Register must have run before, as the templates are looked up here.
void AddFeed(ScoreBoxSpawner& spawner) {
    auto& feed = spawner.object().Add<ScoreBoxSpawnerFeed>();
    feed.playerPrefab = &Templates::at(DronePath(true));
    feed.opponentPrefab = &Templates::at(DronePath(false));
    spawner.feed = &feed;
}

} // namespace Olvex::Content::Crates
