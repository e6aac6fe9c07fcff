/*
 * Builds the machines that drive, stand or walk, and registers their builders from one table. A
 * builder makes a MachineUnit, chooses Drive() for vehicles or Drop() for turrets and the robot,
 * adds weapons at the muzzles, puts them on a mount with TurnTo() and hands the results to the
 * controller that fights with them. The order matters, as later steps look up what earlier ones
 * added, such as the locomotion or the spinning barrels.
 */
#include "content/battle/units/GroundMachines.h"

#include "content/arsenal/Stock.h"
#include "content/battle/units/Crews.h"
#include "content/battle/units/MachineStates.h"
#include "content/battle/units/MachineUnit.h"
#include "content/battle/units/UnitRows.h"
#include "content/models/Materials.h"
#include "content/models/weapons/Projectiles.h"
#include "engine/animation/Animator.h"
#include "engine/navigation/NavigationAgent.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "framework/presentation/modules/Shakes.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/ai/Variants.h"
#include "game/battle/ai/vehicles/DefenderAutoTirbar.h"
#include "game/battle/ai/vehicles/DefenderToyota.h"
#include "game/battle/ai/vehicles/ExplosiveVehicles.h"
#include "game/battle/ai/vehicles/ShooterPredator.h"
#include "game/battle/ai/vehicles/ShooterRobot.h"
#include "game/battle/ai/vehicles/ShooterRobotAnimatorManager.h"
#include "game/battle/ai/vehicles/Turrets.h"
#include "game/presentation/bodies/Wrecks.h"
#include "game/presentation/weapons/WeaponEffects.h"

using namespace Engine;

namespace Olvex::Content {

using Game::GameWeapon;
using Game::UnitNames;

namespace {

// A gun with these limits can rise by 65 degrees and sink by 25. The cars that use narrower limits
// can't follow a flyer that is nearly overhead.
constexpr Framework::MinMax AlsoAtFlyers{-65, 25}; // pitch in degrees; up is negative

// ---- Cars ----

void BuildArmouredCar(Object& root) {
    const MachineUnit car(root, UnitNames::ShooterPredator);
    car.Drive(5, 60);
    // All muzzles go into one weapon, so its shots take turns between them and the interval of
    // 0.15 s is that of the whole car.
    GameWeapon& gun = car.AddMachineGun(car.muzzles, 0.15f, "Autocannon");
    car.TurnTo(gun, {-45, 12});
    car.Add<Game::ShooterPredator>().weapon = &gun;
}

// The car drives between the walls like the walkers, so it must be able to turn within a metre.
void BuildGunCar(Object& root) {
    const MachineUnit car(root, UnitNames::DefenderAutoTirbar);
    // A steering factor of 300, against 45 to 70 for the other vehicles here, is what allows the
    // tight turns.
    car.Drive(3, 300);
    // Drive() has added this component, so it can only be adjusted afterwards.
    auto& steering = root.Need<Game::VehicleLocomotion>();
    steering.rotateDistance = 0.5f;
    steering.stopDistance = 0.8f;
    steering.minTorque = 0.35f;
    steering.maxPlaneDistance = 1.5f;
    GameWeapon& gun = car.AddMachineGun(car.muzzles, 0.12f, "MachineGun");
    car.TurnTo(gun, AlsoAtFlyers, 8);
    auto& controller = car.Add<Game::DefenderAutoTirbar>();
    controller.weapon = &gun;
    controller.fireInterval = {1, 2};
}

void BuildPickup(Object& root) {
    const MachineUnit car(root, UnitNames::DefenderToyota);
    car.Drive(6, 70);
    GameWeapon& gun = car.AddMachineGun(car.muzzles, 0.09f, "MachineGun");
    car.TurnTo(gun, {-35, 15}, 10);
    auto& controller = car.Add<Game::DefenderToyota>();
    controller.weapon = &gun;
    // The gunner is a soldier of his own who is spawned at the seat. The car's gun belongs to the
    // controller, not to him.
    controller.gunnerSoldierPrefab = &Crews::PickupGunner();
    controller.gunnerSpawnPoint = &car.Part("Seat");
}

// ---- Heavy vehicles, which are reloaded by their behaviour trees ----

// Shows the missile carrier's rocket as long as it is loaded.
class LoadedRocket : public Component {
public:
    // Polls the clip in every late step and so needs no signal from shots or reloads. With a clip
    // of one, the rocket disappears when the ammunition falls to 0 and comes back when the reload
    // makes it 1.
    Ref<GameWeapon> launcher;
    Ref<Object> rocket;

    void LateStep() override { rocket->setActive(launcher->selectedProjectile().clipAmmo() > 0); }
};

// The truck fires in a high arc: the further away the target, the steeper its launcher points.
template <class Controller>
void ArmRocketTruck(const MachineUnit& truck, GameWeapon& launcher) {
    launcher.autoReload = false;
    // TurnTo() puts the director of the gun last, after that of a turret if there is one. The last
    // one is the director that has the pitch limits.
    Framework::Weapons::WeaponDirector& rack = *truck.TurnTo(launcher, {-10, -20}).back();
    rack.pitchByDistance = true;
    // The two distances go with the two pitch limits above, which is why those are in the order
    // -10, -20: at 12 m the launcher points up by 10 degrees, at 40 m by 20.
    rack.pitchDistance = {12, 40};
    truck.Add<Controller>().weapon = &launcher;
}

void BuildRocketTruck(Object& root) {
    const MachineUnit truck(root, UnitNames::ExplosiveKatyusha);
    truck.Drive(4.5f, 50);
    // Four rockets at 0.45 s have three pauses between them, so a salvo takes at least 1.35 s. The
    // reload after it takes 5 s.
    GameWeapon& launcher = truck.AddLauncher(truck.muzzles, Round::ArtilleryRocket, 4, 0.45f, 5, "Salvo");
    ArmRocketTruck<Game::ExplosiveKatyusha>(truck, launcher);
}

void BuildMissileCarrier(Object& root) {
    const MachineUnit truck(root, UnitNames::MrBigRocket);
    truck.Drive(4, 45);
    GameWeapon& launcher = truck.AddLauncher(truck.muzzles, Round::BigRocket, 1, 1, 5, "Salvo");
    // Replaces the 0.5 that AddLauncher() gives to launchers in general.
    launcher.projectiles.front().accuracy = 1;
    // Sits on the root and not on the rocket, so that its steps don't depend on the object that it
    // switches off.
    auto& load = root.Add<LoadedRocket>();
    load.launcher = &launcher;
    load.rocket = &truck.Part("Rocket");
    ArmRocketTruck<Game::VeteranOf<Game::ExplosiveKatyusha, UnitNames::MrBigRocket>>(truck, launcher);
}

void BuildTank(Object& root) {
    const MachineUnit tank(root, UnitNames::ExplosiveTank);
    tank.Drive(3.5f, 45);
    GameWeapon& cannon = tank.AddLauncher(tank.muzzles, Round::TankShell, 1, 1, 3.5f, "Cannon");
    cannon.autoReload = false;
    // Overrides the speed for this cannon's slot only.
    cannon.projectiles.front().initialSpeed = 40;
    tank.TurnTo(cannon, {-30, 10}, 3);
    tank.Add<Game::ExplosiveTank>().weapon = &cannon;
}

// ---- Turrets ----

template <class Controller>
Controller& FinishTurret(const MachineUnit& turret, GameWeapon& gun) {
    // A turret stands still, so it gets neither locomotion nor engine sounds. Drive() would also
    // have added the input, which therefore follows separately below.
    turret.Drop();
    turret.model.Add<Animator>().setController(TurretStates());
    turret.root.Add<Game::VehicleInput>();
    auto& controller = turret.Add<Controller>();
    controller.weapon = &gun;
    // The controller gets all directors of the mount, not only the gun's, so that it can control
    // turning and pitching together.
    controller.directors = turret.TurnTo(gun, AlsoAtFlyers, 8);
    controller.dust = &Arsenal::TemplateOf(Arsenal::Stock::Dust);
    return controller;
}

void BuildTurret(Object& root) {
    const MachineUnit turret(root, UnitNames::Turret);
    FinishTurret<Game::Turret>(turret, turret.AddMachineGun(turret.muzzles, 0.14f, "MachineGun"));
}

void BuildHeavyTurret(Object& root) {
    const MachineUnit turret(root, UnitNames::HeavyTurret);
    GameWeapon& guns = turret.AddMachineGun(turret.muzzles, 0.1f, "Minigun");
    // The muzzles lie beside the gun's axis. Without this their shots would run parallel and pass
    // the target on both sides.
    turret.Converge(guns);
    FinishTurret<Game::HeavyTurretController>(turret, guns);
}

// The turret has two boxes with two rockets each.
void BuildRocketTurret(Object& root) {
    // Offsets to the side in metres, in the order of firing: first the two outer rails, then the
    // two inner ones, changing sides each time.
    constexpr float Rails[] = {-0.6f, 0.6f, -0.36f, 0.36f};
    const MachineUnit turret(root, UnitNames::RocketTurret);
    // A child of the gun, so that the rack and its rockets pitch with it. It also serves as the
    // muzzle of the launcher.
    Object& rack = turret.Part("Gun").MakeChild("Rack");
    rack.place().setLocalPosition({0, 0.42f, 0.15f});
    GameWeapon& launcher = turret.AddLauncher({&rack}, Round::Rocket, std::size(Rails), 1.6f, 2, "Rocket");
    turret.Converge(launcher);
    rack.FindNamed("Flash")->setParent(&rack); // the muzzle itself moves to the next rocket before the flash is seen

    auto& controller = FinishTurret<Game::RocketTurretController>(turret, launcher);
    controller.fireTime = {0.5f, 1}; // the time for one rocket
    controller.rocketRoot = &rack;
    for (const float x : Rails) {
        Object& rocket = Show(rack.MakeChild("Rocket"), MeshOf(Projectile::Rocket)).object();
        rocket.place().setLocalPosition({x, 0, 0});
        // Pushed in the order of the rails. There are as many rockets as the clip holds, since
        // both numbers come from the same array.
        controller.rockets.push_back(&rocket);
    }
}

// ---- The robot ----

Object& AddStampShake(Object& robot) {
    Object& object = robot.MakeChild("Shake");
    // Inactive before the component is added, since that shakes the camera whenever it is enabled.
    // Otherwise building the robot would already cause a shake.
    object.setActive(false);
    Framework::CameraShakeParams& shake = object.Add<Framework::Modules::ShakeOnEnable>().shake;
    shake.duration = 0.2f;
    shake.roll = 0.15f;
    shake.range = 30;
    shake.directions = {Vector3::Up * 0.05f};
    return object;
}

void AddLegs(const MachineUnit& robot) {
    // The robot walks with a navigation agent instead of Drive(), and so has no wheels, tracks or
    // engine.
    auto& agent = robot.root.Add<NavigationAgent>();
    agent.speed = 2;
    agent.avoidancePriority = 10; // soldiers make way for it

    robot.model.Add<Animator>().setController(RobotStates());
    auto& motion = robot.model.Add<Game::ShooterRobotAnimatorManager>();
    motion.shake = &AddStampShake(robot.root);
    // The rotator comes onto the barrels when the machine gun is added, so the minigun must be
    // made before the legs.
    motion.gunRotator = &robot.Part("Barrels").Need<Game::MinigunRotator>();
}

void BuildRobot(Object& root) {
    const MachineUnit robot(root, UnitNames::ShooterRobot);
    Game::VehicleDestroyBody& end = robot.Drop();
    end.delay = 1.6f; // so that it collapses first
    end.explodeOnDestroy = true;

    GameWeapon& minigun = robot.AddMachineGun(robot.muzzles, 0.09f, "Minigun");
    // Launcher and minigun are separate weapons. Only the minigun gets a mount with directors
    // further down.
    GameWeapon& launcher = robot.AddLauncher({&robot.Part("LauncherMuzzle")}, Round::Rocket, 4, 0.15f, 2, "Rocket");
    launcher.projectiles.front().automatic = 4;      // stops after a salvo: nobody releases its trigger
    launcher.projectiles.front().infinitAmmo = true; // an empty clip would begin the salvo anew
    AddLegs(robot);

    root.Add<Game::ShooterRobotInput>();
    auto& controller = robot.Add<Game::ShooterRobot>();
    controller.minigun = &minigun;
    controller.launcher = &launcher;
    // The first director is the one that turns sideways, whether the model has a separate turret
    // or only a gun.
    controller.minigunDirector = robot.TurnTo(minigun, {-45, 30}).front();
    controller.dust = &Arsenal::TemplateOf(Arsenal::Stock::Dust);
    controller.rotationSmooting = {45, 60};
    controller.coverThreshold = 0.4f; // it stops a little short of its cover, and may be pushed
}

// A machine in this table also needs a row with the same name among the hulls in MachineUnit.cpp,
// where its colliders and the height of its health bar come from.
constexpr std::pair<UnitNames, void (*)(Object&)> Builders[] = {
    {UnitNames::ShooterPredator, BuildArmouredCar},
    {UnitNames::DefenderAutoTirbar, BuildGunCar},
    {UnitNames::DefenderToyota, BuildPickup},
    {UnitNames::ExplosiveKatyusha, BuildRocketTruck},
    {UnitNames::MrBigRocket, BuildMissileCarrier},
    {UnitNames::ExplosiveTank, BuildTank},
    {UnitNames::Turret, BuildTurret},
    {UnitNames::HeavyTurret, BuildHeavyTurret},
    {UnitNames::RocketTurret, BuildRocketTurret},
    {UnitNames::ShooterRobot, BuildRobot},
};

} // namespace

void RegisterGroundMachines() {
    for (const auto& [id, build] : Builders) RegisterUnit(id, build);
}

} // namespace Olvex::Content
