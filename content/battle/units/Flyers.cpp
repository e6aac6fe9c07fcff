/*
 * Builds the flying units and registers a builder for each under its unit name. Drones and
 * helicopters start from a MachineUnit, which brings the model, health and colliders; the jet
 * trooper is put together from a soldier's figure instead. After that a builder goes the same way:
 * locomotion with the values of a Flight, then weapons or passengers, then the controller that
 * receives pointers to them. Locomotion has to come first, because the flight values are written
 * into components that must already be there.
 */
#include "content/battle/units/Flyers.h"

#include "content/Templates.h"
#include "content/arsenal/Noise.h"
#include "content/battle/units/MachineUnit.h"
#include "content/battle/units/Medkit.h"
#include "content/battle/units/SoldierUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/battle/weapons/Guns.h"
#include "content/models/effects/Glows.h"
#include "content/models/effects/Lines.h"
#include "content/sounds/Sounds.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/BodyPoser.h"
#include "engine/objects/Scene.h"
#include "engine/storage/Assets.h"
#include "framework/gameplay/explosions/ExplosionParams.h"
#include "framework/presentation/effects/motion/SwingRope.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/weapons/PlungingLauncher.h"
#include "game/battle/ai/flyers/DefenderDrone.h"
#include "game/battle/ai/flyers/DefenderHelicopter.h"
#include "game/battle/ai/flyers/ExplosiveGrenadeLauncher.h"
#include "game/battle/ai/flyers/ShooterHelicopter.h"
#include "game/presentation/bodies/DestroyBody.h"
#include "game/presentation/materials/MaterialSwaps.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::Dynamics::SwingRope;
using Game::GameWeapon;
using Game::UnitNames;

namespace {

// Values for a FlyerLocomotion. The stop distance must be larger than the way that the flyer drifts in a turn:
// otherwise it would circle its destination.
struct Flight {
    Framework::MinMax speed;
    float acceleration;
    float brakeFactor;
    float rotationSmoothing;
    float stopDistance;
    float maxSpin;
    float height; // the flying height at first; at 8 m a helicopter would be above the player's view

    // Splits the values between two components: the height goes to the FlyerInput and the rest to
    // the locomotion. Both must be on the same object already. MachineUnit::Fly() sees to that for
    // machines, and BuildJetTrooper adds the input itself.
    void ApplyTo(Game::FlyerLocomotion& flyer) const {
        flyer.speed = speed;
        flyer.acceleration = acceleration;
        flyer.brakeFactor = brakeFactor;
        flyer.rotationSmoothing = rotationSmoothing;
        flyer.stopDistance = stopDistance;
        flyer.maxSpin = maxSpin;
        flyer.object().Need<Game::FlyerInput>().firstHeight = height;
    }
};

// clang-format off
//                           speed      accel. brake rotation stop  spin height
const Flight DroneFlight    {{3, 8},    2,     5,    4,       1.2f, 22,  8};
const Flight HeavyFlight    {{2.5f, 7}, 1.6f,  4,    3,       1.4f, 16,  8};
const Flight JetFlight      {{3, 7},    1.8f,  4,    4,       1.3f, 24,  8};
// The two helicopters have the lowest rotation smoothing, 2.2 and 1.5, and therefore the longest
// stop distances, 3 and 2.8. Change these two columns together.
const Flight GunshipFlight  {{2.5f, 7}, 1.8f,  3,    2.2f,    3,    14,  5.8f};
const Flight LifterFlight   {{2.5f, 6}, 1.2f,  2,    1.5f,    2.8f, 9,   5.8f};
// clang-format on

// Adds a gun for each muzzle, all on one mount that follows the first gun's target.
std::vector<GameWeapon*> AddGuns(const MachineUnit& machine, float interval, const char* shot, float smoothing) {
    // Each muzzle becomes a weapon of its own here, with its own trigger and interval. Passing all
    // muzzles to one AddMachineGun() would make a single weapon whose shots take turns between
    // them.
    std::vector<GameWeapon*> guns;
    for (Object* muzzle : machine.muzzles) guns.push_back(&machine.AddMachineGun({muzzle}, interval, shot));
    // Needs at least one muzzle in the model, since the first gun decides where the mount points.
    // Up is negative, so the guns can rise by 15 degrees and sink by 70, as they mostly fire at
    // the ground.
    machine.TurnTo(*guns.front(), {-15, 70}, smoothing);
    return guns;
}

// ---- Drones ----

template <class Controller>
Controller& MakeDrone(Object& root, UnitNames id, const Flight& flight, float interval, const char* shot) {
    // Only a handle for the time of building: the components that it adds stay on the root when it
    // goes out of scope.
    const MachineUnit machine(root, id);
    flight.ApplyTo(machine.Fly());
    machine.model.Add<Game::CloakRenderer>().cloakMaterial = CloakMaterial();
    // The guns turn fast, since they only get a target when they fire.
    const std::vector<GameWeapon*> guns = AddGuns(machine, interval, shot, 12);
    auto& drone = machine.Add<Controller>();
    drone.weapons.assign(guns.begin(), guns.end());
    // Not the same as Flight::height. A drone has a firstHeight of 8 in its FlyerInput, and an
    // initialHeight of 4 with a variance of 1 in its controller.
    drone.initialHeight = 4;
    drone.heightVariance = 1;
    return drone;
}

void BuildDrone(Object& root) {
    MakeDrone<Game::DefenderDrone>(root, UnitNames::DefenderDrone, DroneFlight, 0.2f, "Smg");
}

void BuildHeavyDrone(Object& root) {
    auto& drone = MakeDrone<Game::HeavyDroneController>(root, UnitNames::HeavyDrone, HeavyFlight, 0.16f, "Minigun");
    // Set after MakeDrone() has returned, because this distance belongs to the heavy drone alone
    // and the shared code leaves it at its default.
    drone.attackDistance = 7;
}

// ---- The attack helicopter ----

// The helicopter's code turns the launcher backwards, so its mount points backwards and outwards. In the end grenades
// from the right pod fly ahead, towards the line of flight.
GameWeapon& AddGrenadeLauncher(const MachineUnit& machine) {
    // At 145 degrees the mount is 35 degrees short of straight back, on the outer side. Half a
    // turn makes that 325 degrees, which is 35 degrees inwards from straight ahead.
    GameWeapon& launcher = machine.AddBareGun(ChildAt(machine.Part("LauncherMuzzle"), "Mount", {}, {0, 145, 0}));
    Guns::Slot& slot = Guns::AddGrenades(launcher, Rounds::TemplateOf(Round::LauncherGrenade));
    slot.initialSpeed = 2.5f;
    slot.curveParams.throwAngle = 5;
    slot.explosionParams->radius = 3;
    slot.infinitAmmo = true;
    // The flash sits at the spawn point of the slot, so the slot must have been added before.
    Arsenal::AddFlash(launcher, *slot.spawnPoint, Arsenal::Flash::Shot, 2);
    Sounds::OfWeapon{.shots = Sounds::TakesOf("Shot/Launcher")}.AddTo(launcher.object());
    return launcher;
}

void BuildAttackHelicopter(Object& root) {
    const MachineUnit machine(root, UnitNames::ShooterHelicopter);
    // Fly() adds the locomotion and its input, so the flight values can be applied to what it
    // returns.
    GunshipFlight.ApplyTo(machine.Fly());
    // With a smoothing of 4 instead of the drones' 12 this mount follows its target more slowly.
    // The launcher isn't on it and has no director: the controller gets it separately as
    // grenadeWeapon.
    const std::vector<GameWeapon*> guns = AddGuns(machine, 0.16f, "Autocannon", 4);
    GameWeapon& launcher = AddGrenadeLauncher(machine);

    auto& helicopter = machine.Add<Game::ShooterHelicopter>();
    helicopter.weapons.assign(guns.begin(), guns.end());
    helicopter.grenadeWeapon = &launcher;
    helicopter.playerMedkit = &Medkit::TemplateOf(true);
    helicopter.opponentMedkit = &Medkit::TemplateOf(false);
    helicopter.attackDistance = 18;
    helicopter.fireInterval = {1.5f, 3};
}

// ---- The transport helicopter ----

SwingRope& AddRope(Object& winch) {
    Object& object = winch.MakeChild("Rope");
    Effects::AddLine(object, Effects::Line::Rope);
    Arsenal::AddNoise(object, "Flight/Rope", 0.5f);
    auto& rope = object.Add<SwingRope>();
    rope.ropeWidth = 0.08f;
    rope.textureParameter = "";
    // The wave is filled with its defaults first and then gets its own speed. The other way round
    // the defaults would replace the 0.4.
    rope.waves.emplace_back().SetDefault();
    rope.waves.back().speed = 0.4f;
    rope.waveWeight = 0.6f;
    // Switched off as the last step, so that line, noise and rope are all in place and come on
    // together with the object.
    object.setActive(false);
    return rope;
}

void BuildTransportHelicopter(Object& root) {
    const MachineUnit machine(root, UnitNames::DefenderHelicopter);
    LifterFlight.ApplyTo(machine.Fly());
    // This helicopter gets no gun of its own. It brings soldiers: one at the door and others on
    // the rope.
    auto& helicopter = machine.Add<Game::DefenderHelicopter>();
    helicopter.gunnerSoldierPrefab = &Templates::at("Units/Game/HelicopterGunner");
    helicopter.ropeSoldierPrefab = &Templates::at("Units/Game/HelicopterRopeSoldier");
    // The door is turned by 90 degrees, so that the gunner looks out to the side and not along the
    // flight.
    helicopter.gunnerSpawnPoint = &ChildAt(machine.Part("Seat"), "Door", {}, {0, 90, 0});
    helicopter.rope = &AddRope(machine.Part("Winch"));
}

// ---- The jet trooper ----

Ref<AnimatorController> HoverStates(Stance stance) {
    const auto controller = Assets::Create<AnimatorController>();
    controller->name = "Jet trooper";
    // A single state without transitions, so the trooper hovers all the time and no parameters are
    // needed.
    controller->AddLayer("Body").Add("Hover", ClipOf(Motion::Hover, stance));
    return controller;
}

// Flames and hum hang below one object, so that switching this object switches the whole jet pack.
Object& AddJetFires(const Skeleton& skeleton) {
    Object& fires = skeleton[Bone::Chest].MakeChild("JetFires");
    // One nozzle on either side of the spine, behind the chest. A pitch of 95 degrees is 5 more
    // than straight down, so they point down and slightly backwards.
    for (const float x : {-0.2f, 0.2f})
        Effects::Add(ChildAt(fires, "Nozzle", {x, -0.08f, -0.25f}, {95, 0, 0}), Effect::JetFlame);
    Arsenal::AddHum(fires, "Flight/Rocket", 0.35f);
    return fires;
}

// The soldier holds the launcher in both hands, pointing down to about where his targets are.
GameWeapon& AddLauncher(const Skeleton& skeleton, UnitWeapon id) {
    const WeaponModel& model = WeaponModel::Of(id);
    Object& object = skeleton[Bone::Hold].MakeChild("Launcher");
    model.Make(object);
    ChildAt(object, "Muzzle", model.muzzle);
    auto& launcher = object.Add<Game::PlungingLauncher>();
    Guns::Slot& slot = Guns::AddGrenades(launcher, Rounds::TemplateOf(Round::LauncherGrenade));
    slot.fireInterval = 0.45f;
    slot.accuracy = 0.5f;
    slot.infinitAmmo = true;
    Guns::AddLauncherParts(launcher, model);
    Sounds::Of(id).AddTo(object);

    auto& poser = skeleton.figure().Need<BodyPoser>();
    // The target is a child of the launcher, so the left hand stays on the grip wherever the right
    // hand moves the weapon.
    poser.limb(LimbName::LeftHand).target.object = &ChildAt(object, "LeftHand", model.foreGrip);
    poser.aim.weight = poser.look.weight = 1;
    // 0.3 down over 6 ahead is about 3 degrees below the horizontal.
    skeleton[Bone::AimTarget].place().setLocalPosition({0, -0.3f, 6});
    return launcher;
}

void BuildJetTrooper(Object& figure) {
    constexpr UnitNames Id = UnitNames::ExplosiveGrenadeLauncher;
    const FigureModel& model = FigureModel::Of(Id);
    const auto parts = FigureParts::Make<Game::UnitHealth>(figure, model, HoverStates(model.stance));
    // Must come before the flight values are applied, since ApplyTo() looks for this input on the
    // figure.
    figure.Add<Game::FlyerInput>();
    JetFlight.ApplyTo(figure.Add<Game::FlyerLocomotion>());
    SoldierUnit::AddBody(parts, Id);
    figure.Need<Game::DestroyBody>().delay = 4; // he falls from a height

    auto& trooper = figure.Add<Game::ExplosiveGrenadeLauncher>();
    trooper.targets = parts.AimPoints();
    trooper.weapon = &AddLauncher(parts.skeleton, model.weapon);
    trooper.jetFires = &AddJetFires(parts.skeleton);
    trooper.initialHeight = 3.2f; // of his feet above the ground
    trooper.heightVariance = 0.8f;
}

} // namespace

void RegisterFlyers() {
    RegisterUnit(UnitNames::DefenderDrone, &BuildDrone);
    RegisterUnit(UnitNames::HeavyDrone, &BuildHeavyDrone);
    RegisterUnit(UnitNames::ShooterHelicopter, &BuildAttackHelicopter);
    RegisterUnit(UnitNames::DefenderHelicopter, &BuildTransportHelicopter);
    RegisterUnit(UnitNames::ExplosiveGrenadeLauncher, &BuildJetTrooper);
}

} // namespace Olvex::Content
