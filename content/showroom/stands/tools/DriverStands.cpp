/*
 * Builds two stands. The first is a marked yard in which a helicopter and a tank are steered by
 * test components on separate objects, while a pickup sets its own path and rolls on simulated
 * wheels. The helicopter's pad and the tank's bay are drawn from the same constants that place the
 * machines, so each one stays with its mark. The second stand is a survival mission on the village
 * map, with thrown grenades and a large gun in the air.
 */
#include "content/Templates.h"
#include "content/battle/maps/Maps.h"
#include "content/battle/units/MachineUnit.h"
#include "content/battle/weapons/Guns.h"
#include "content/hud/BattleHud.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/machines/BattleProps.h"
#include "content/models/machines/Machines.h"
#include "content/showroom/stands/modules/Exhibition.h"
#include "content/showroom/stands/tools/Stands.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Wheel.h"
#include "game/app/tools/TestDrivers.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/VehicleController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/flow/BattleManager.h"
#include "game/database/goals/missions/MissionGenerator.h"

using namespace Engine;
using namespace Olvex::Game;

namespace Olvex::Content {

namespace {

// ---- The yard ----

constexpr Vector3 Pad{4.5f, 0, 6}, Bay{-4.5f, 0, 4}, Lane{0, 0, 0};

void ShapeMarks(Model& m) {
    constexpr float Height = 0.03f;
    const auto stripe = [&](const Vector3& center, float width, float length, Paint paint = 0xf4efe2) {
        // Lifts the block by half its height, so that its underside lies at the given height. The
        // bay's sheet fills 0 to 0.03 and the lines on it 0.03 to 0.06; at equal heights the
        // surfaces would flicker through each other.
        m.Block(center + Vector3::Up * (Height / 2), {width, Height, length}, paint);
    };
    m.At(Pad, {}, [&] { m.Lathe({{3.4f, 0}, {3.4f, Height}, {0, Height}}, 0x8d8a86, 32); });
    // Two long stripes and a cross stripe form an H. The cross stripe is 1.8 wide, so it reaches
    // from the middle of one long stripe, at -0.9, to the middle of the other, at 0.9.
    for (const float side : {-1.0f, 1.0f}) stripe(Pad + Vector3(side * 0.9f, Height, 0), 0.45f, 3.2f);
    stripe(Pad + Vector3(0, Height, 0), 1.8f, 0.45f);
    stripe(Bay, 5.4f, 7.4f, 0x8d8a86);
    // The sheet's edge is at 2.7, and each line ends at 2.5 + 0.125 = 2.625, just inside it.
    for (const float side : {-1.0f, 1.0f}) stripe(Bay + Vector3(side * 2.5f, Height, 0), 0.25f, 7.4f, Palette::Hazard);
}

void AddYard() {
    Show(Object::Make("Marks"), Model::Shared("Showroom/Yard", ShapeMarks), Finish::Ground);
    Object& ground = Object::Make("Firm ground");
    // The box is 2 high and its centre is 1 below zero, so its top is at height 0, where the marks
    // begin. The pickup's wheels need this ground to stand on.
    ground.place().setPosition(Vector3::Down);
    ground.Add<BoxCollider>().setSize({400, 2, 400});
    // Each entry holds the prop, its x and z, and its heading in degrees.
    constexpr std::tuple<BattleProp, float, float, float> Props[] = {
        {BattleProp::FuelBarrel, 9.2f, 9, 0},   {BattleProp::FuelBarrel, 10, 9.4f, 0},
        {BattleProp::AmmoBox, 9.6f, 7.6f, 30},  {BattleProp::Crate, -9.4f, 8, 15},
        {BattleProp::Crate, -9, 6.2f, 80},      {BattleProp::AmmoBox, -8.2f, 7.4f, -20},
        {BattleProp::RoundTarget, -6, 22, 180}, {BattleProp::RoundTarget, 0, 24, 180},
        {BattleProp::RoundTarget, 6, 22, 180},
    };
    for (const auto& [prop, x, z, heading] : Props) {
        Object& object = Object::Make("Prop");
        object.place().Set({x, 0, z}, Quaternion::Euler(0, heading, 0));
        BattleProps::Add(object, prop);
    }
}

// ---- The machines ----

Object& MakeMachine(const char* name, const Vector3& position) {
    Object& root = Object::Make(name);
    // Turns the machine's front towards negative z, to about (0.34, 0, -0.94).
    root.place().Set(position, Quaternion::Euler(0, 160, 0));
    return root;
}

void AddHelicopter() {
    constexpr float Height = 3.5f;
    const MachineUnit machine(MakeMachine("Helicopter", Pad + Vector3::Up * Height), UnitNames::ShooterHelicopter);
    FlyerLocomotion& flyer = machine.Fly();
    auto& input = machine.root.Need<FlyerInput>();
    // The same height as the starting position, so the helicopter neither climbs nor sinks at the
    // start.
    input.setFlyHeight(Height);
    input.setNoHeading(true);
    Object::Make("Pilot").Add<TestFlyLocomotion>().flyer = &flyer;
}

void AddTank() {
    const MachineUnit machine(MakeMachine("Tank", Bay), UnitNames::ExplosiveTank);
    machine.Drive(5, 70);
    Object::Make("Driver").Add<TestVehicleLocomotion>().vehicle = &machine.root.Need<VehicleLocomotion>();
}

// Drives around the yard without end.
class Rounds : public Component {
public:
    void FrameStep() override {
        auto& vehicle = object().Need<VehicleLocomotion>();
        // A new path is set only once the last one has ended. Setting it in each frame would send
        // the pickup back to the first corner again and again.
        if (vehicle.isMoving()) return;
        constexpr int Corners = 8;
        std::vector<Vector3> way;
        for (int corner = 1; corner <= Corners; ++corner) {
            const float angle = 2 * Math::Pi * static_cast<float>(corner) / Corners;
            // The corners lie on an ellipse around (0, 0, 7). Corner 1 is at about (5.3, 0, 2.05),
            // and corner 8 is back at the origin, where the pickup started, so the rounds join up.
            way.push_back({7.5f * std::sin(angle), 0, 7 - 7 * std::cos(angle)});
        }
        vehicle.SetPath(way);
    }
};

// A pickup that is carried and driven by its wheels. The tank, in contrast, is only moved along its path.
void AddPickup() {
    constexpr auto Pickup = UnitNames::DefenderToyota;
    const MachineUnit machine(MakeMachine("Pickup", Lane), Pickup);
    Object& root = machine.root;
    // Replaces the heading from MakeMachine: the pickup now faces along x, which is the direction
    // of the ellipse at its starting point.
    root.place().setEulerAngles({0, 90, 0});
    auto& body = root.Need<Body>();
    // A kinematic body ignores forces, so the wheels could neither carry nor push it.
    body.setKinematic(false);
    body.setMass(1200);
    body.setDrag(0.6f);
    root.Add<NavigationObstacle>().size = Machines::BoundsOf(Pickup).size();
    root.Add<VehicleInput>();
    root.Add<VehicleLocomotion>();
    root.Add<Rounds>();

    std::vector<Ref<Wheel>> wheels;
    for (Object* tyre : Machines::PartsOf(machine.model, "Wheel")) {
        constexpr float Sag = 0.1f; // metres by which the car's weight compresses the suspension
        // The simulated wheel gets a hub of its own, separate from the tyre, so that the tyre can
        // follow the wheel without moving it.
        Object& hub = root.MakeChild("Hub");
        hub.place().setLocalPosition(tyre->place().localPosition() + Vector3::Down * Sag);
        wheels.push_back(&hub.Add<Wheel>());
        wheels.back()->radius = Machines::WheelRadiusOf(Pickup);
        auto& visual = tyre->Add<VehicleWheelVisual>();
        visual.wheel = wheels.back();
        visual.rotationSmoothing = 1500;
    }
    auto& car = root.Add<VehicleController>();
    // The order in which PartsOf returns the tyres decides the pairs: the first two share one
    // axle, the next two the other, and the axles get opposite flags. With fewer than four tyres,
    // at() throws instead of reading past the end.
    car.axleInfos = {{wheels.at(0), wheels.at(1), false, true}, {wheels.at(2), wheels.at(3), true, false}};
    car.breakTorque = 2000;
    // A low centre of mass makes the pickup less likely to tip over in its turns.
    car.centerOfMass = &ChildAt(root, "Center of mass", Vector3::Up * 0.4f);
}

void AddTriedWeapon() {
    const WeaponModel& model = WeaponModel::Of(UnitWeapon::MachineGun);
    Object& object = Object::Make("Tried weapon");
    auto& weapon = Guns::Make(object, model);
    auto& slot = Guns::AddBullets(weapon);
    slot.fireInterval = 0.12f;
    slot.clipSize = 30;
    slot.infinitClip = true;
    Guns::AddFirearmParts(weapon, model);
    object.place().setLocalScale(Vector3::One * 3); // large, since it is far away
    object.Add<WeaponTest>();
}

} // namespace

void BuildDrivers() {
    MakeStage({0, 8.5f, -13}, {0, 2.6f, 5}, 45);
    AddYard();
    MakeCaption("A helicopter, a tank and a pickup without a crew",
                "Click: the first two go there. The pickup makes its rounds.");
    AddHelicopter();
    AddTank();
    AddPickup();
}

void BuildFirefight() {
    if (!IsGameLoaded()) return;
    constexpr UnitNames Enemies[] = {UnitNames::DefenderRifleSoldier, UnitNames::ShooterLMGSoldier};
    constexpr auto Kind = DailyMissionBattleType::SurviveDuration;
    // Has to come before BuildMap, so that the map is made with this mission as the current mode.
    BattleManager::SetGameMode(MissionGenerator::GenerateMission(Kind, Enemies, 5, 20, 20, 600), false);
    BuildHud(BuildMap(BattleScene::Village));
    Object::Make("Grenades").Add<TestGrenadeShower>();
    AddTriedWeapon();
    MakeHint("F4 throws five grenades. A gun in the air fires at you.");
}

} // namespace Olvex::Content
