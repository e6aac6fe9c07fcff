/*
 * Gives every machine its common parts: the constructor adds model, health, hull colliders, damage
 * smoke and health bar, and the methods then add a way to move, weapons and mounts. Parts of the
 * model are found by name, and numbers that depend on the machine come from tables by its id. A
 * builder first picks Fly(), Drive() or Drop(), each of which also arranges how the machine is
 * destroyed. Then it adds guns, and only then Converge() and TurnTo(), which work on a finished
 * gun.
 */
#include "content/battle/units/MachineUnit.h"

#include "content/Templates.h"
#include "content/arsenal/Noise.h"
#include "content/arsenal/Stock.h"
#include "content/battle/units/Remains.h"
#include "content/battle/weapons/Guns.h"
#include "content/hud/FloatingBar.h"
#include "content/models/Rows.h"
#include "content/models/machines/Machines.h"
#include "content/sounds/Sounds.h"
#include "engine/navigation/NavigationObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/battle/HealthCollider.h"
#include "framework/gameplay/weapons/aiming/WeaponDirector.h"
#include "framework/presentation/audio/SoundVolume.h"
#include "framework/presentation/modules/UVShift.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/Sides.h"
#include "game/battle/actors/inputs/UnitInputs.h"
#include "game/battle/actors/machines/FlyerLocomotion.h"
#include "game/battle/actors/machines/TankController.h"
#include "game/battle/actors/machines/VehicleLocomotion.h"
#include "game/battle/actors/weapons/aids/MovingParts.h"
#include "game/presentation/bodies/Smoke.h"
#include "game/presentation/bodies/Wrecks.h"
#include "game/presentation/sounds/MachineSounds.h"

using namespace Engine;

namespace Olvex::Content {

using Framework::EventManager;
using Framework::HitBone;
using Framework::Weapons::WeaponDirector;
using Game::GameWeapon;
using Game::UnitNames;

namespace {

// A collider of the hull, fixed to a part of the model.
struct Zone {
    // Stays null in a zone that isn't used. The constructor and Drive() test this before they take
    // the zone into account.
    const char* part = nullptr;
    Vector3 center;
    Vector3 size;
};

// The size of the main zone also determines the aim points and the height of the health bar, so a
// change to it moves these as well.
struct Hull {
    UnitNames id;
    Zone main;  // the one to aim at; on ground machines it is visible above a low wall
    Zone other; // has no part if it isn't needed
};

using enum UnitNames;

constexpr float BarClearance = 0.7f; // metres between the hull and its health bar, for rotors and guns
// Shared by the turrets that stand on a post. With its centre at 0.55 and a height of 1.1 it
// reaches from the ground up to 1.1 m.
constexpr Zone Mast{"Body", {0, .55f, 0}, {.7f, 1.1f, .7f}};

// clang-format off
constexpr Hull Hulls[] = {
    {ShooterHelicopter,  {"Body",   {0, 0, .3f},       {1.7f, 1.9f, 4.6f}},  {"Body", {0, .5f, -3.6f}, {.5f, .6f, 3.2f}}},
    {DefenderHelicopter, {"Body",   {0, .1f, .1f},     {2, 2.2f, 6.6f}},     {}},
    {DefenderDrone,      {"Body",   {0, -.05f, 0},     {1.6f, .65f, 1.4f}},  {}},
    {HeavyDrone,         {"Body",   {0, -.1f, 0},      {2.8f, 1, 1.8f}},     {}},
    {ShooterPredator,    {"Body",   {0, 1.7f, -.2f},   {1.9f, 1.4f, 3.2f}},  {"Body", {0, .8f, 0},     {2.3f, 1.2f, 4.7f}}},
    {DefenderToyota,     {"Body",   {0, 1.45f, .25f},  {1.7f, .9f, 1.6f}},   {"Body", {0, .7f, 0},     {1.9f, 1.1f, 4.7f}}},
    {ExplosiveKatyusha,  {"Body",   {0, 1.75f, -.4f},  {1.9f, 1.2f, 3.6f}},  {"Body", {0, .85f, 0},    {2, 1.3f, 5.4f}}},
    {MrBigRocket,        {"Body",   {0, 2, 0},         {1.8f, 1.4f, 5.4f}},  {"Body", {0, .85f, 0},    {2.3f, 1.3f, 6.2f}}},
    {ExplosiveTank,      {"Turret", {0, .43f, -.15f},  {2.2f, .9f, 2.6f}},   {"Body", {0, .8f, 0},     {3.3f, 1.4f, 5.3f}}},
    {DefenderAutoTirbar, {"Turret", {0, .5f, .1f},     {.75f, .6f, .9f}},    {"Body", {0, .5f, 0},     {1.15f, .9f, 1.55f}}},
    {RusherWheely,       {"Body",   {0, .58f, 0},      {1.1f, 1.05f, 1.45f}}, {}},
    {Turret,             {"Turret", {0, .33f, 0},      {.9f, .65f, .9f}},    Mast},
    {HeavyTurret,        {"Turret", {0, .38f, 0},      {1.5f, .8f, 1.2f}},   Mast},
    {RocketTurret,       {"Turret", {0, .4f, 0},       {1.45f, .8f, 1.1f}},  Mast},
    {ShooterRobot,       {"Trunk",  {0, .55f, 0},      {2.2f, 1.2f, 1.6f}},  {"Body", {0, .9f, 0},     {1.5f, 1.8f, .9f}}},
};
// clang-format on

const Hull& HullOf(UnitNames id) { return NeedRow(Hulls, id, "hull of the machine"); }

// The collider hangs below the named part and turns with it, for example with a tank's turret.
// Both zones report to the event manager of the root, so a hit on either counts for the same
// health. The root must have that manager before a zone is added.
void AddZone(const MachineUnit& machine, const Zone& zone, const char* name) {
    Object& object = ChildAt(machine.Part(zone.part), name, zone.center);
    object.setLayer(Game::Layer::PlayerBodyExplosion);
    object.Add<EventManager>();
    object.Add<BoxCollider>().setSize(zone.size);
    auto& part = object.Add<Framework::HealthCollider>();
    part.health = &machine.root.Need<EventManager>();
    part.bone = HitBone::Chest;
}

// Hidden at first; the component on the root holds the particles to show later. The smoke is
// attached to "Hull", the object made for the main zone, so that zone must exist.
void AddDamageSmoke(const MachineUnit& machine) {
    Object& smoke = Effects::Add(machine.Part("Hull"), Effect::Smoke, Remains::SizeOf(machine.id));
    smoke.setActive(false);
    machine.root.Add<Game::DamageSmock>().smock = &smoke.Need<ParticleSystem>();
}

SoundSource& AddSource(Object& root, float volume) {
    SoundSource& source = Arsenal::AddSource(root);
    source.volume = volume;
    root.Add<Framework::SoundVolume>().volumeFactor = volume;
    return source;
}

void AddEngine(const MachineUnit& machine) {
    const Sounds::OfVehicle clips = Sounds::OfEngine(machine.id);
    // The source goes on the same object as VehicleSound, which isn't given it directly.
    AddSource(machine.root, 0.5f);
    auto& engine = machine.root.Add<Game::VehicleSound>();
    engine.engineStart = clips.start;
    engine.engineLoop = clips.loop;
    engine.death = clips.death;
    engine.deathLoop = clips.deathLoop;
    // From the normal pitch at rest up to that of the moving machine.
    engine.pitch = {1, clips.movingPitch};
}

template <class Wreck>
Wreck& AddDeath(const MachineUnit& machine) {
    auto& wreck = machine.root.Add<Wreck>();
    wreck.explosion = &Remains::BlastOf(machine.id);
    // The explosion starts at the centre of the main zone and not at the root, which is on the
    // ground for a vehicle.
    wreck.explosionPosition = &machine.Part("Hull");
    Remains::LeaveWreck(wreck, machine.id);
    return wreck;
}

void AddRunningGear(const MachineUnit& machine) {
    for (Object* wheel : Machines::PartsOf(machine.model, "Wheel")) {
        // Degrees per metre: a wheel turns by one radian for each radius that it rolls. With a
        // radius of 0.5 m that makes 57.3 / 0.5, about 115 degrees for a metre.
        wheel->Add<Game::TankWheel>().factor = Math::DegreesPerRadian / Machines::WheelRadiusOf(machine.id);
    }
    // Only some machines have tracks, so a missing part is normal here.
    if (Object* tracks = machine.model.FindNamed("Tracks")) {
        tracks->Add<Framework::Modules::UVShift>().speed = {-2, 0};
        tracks->Add<Game::TankWheelMaterial>();
    }
}

void AddFurtherMuzzles(GameWeapon& gun, const std::vector<Object*>& muzzles) {
    // A gun with one muzzle simply keeps the spawn point of its slot.
    if (muzzles.size() < 2) return;
    auto& round = gun.object().Add<Game::WeaponSPCircle>().spawnPositions;
    // The gun was made at the first muzzle, so the round goes on with the second and ends with the
    // first: A, B, C becomes B, C, A.
    round.assign(muzzles.begin() + 1, muzzles.end());
    round.push_back(muzzles.front());
}

// Turns the barrels of a rotary gun, which the model has for each muzzle.
void SpinBarrels(const MachineUnit& machine, GameWeapon& gun, const Object& muzzle) {
    // Pairs the parts by their position: the second muzzle belongs to the second set of barrels,
    // so the model must list both in the same order. A gun without rotating barrels finds none and
    // is left as it is.
    const auto index = static_cast<size_t>(std::ranges::find(machine.muzzles, &muzzle) - machine.muzzles.begin());
    const std::vector<Object*> barrels = Machines::PartsOf(machine.model, "Barrels");
    if (index < barrels.size()) Guns::AddSpin(gun, *barrels[index]);
}

void AddShots(GameWeapon& gun, const char* shot) {
    Sounds::OfWeapon{.shots = Sounds::TakesOf(std::string("Shot/") + shot)}.AddTo(gun.object());
}

// Turns a muzzle to the point on the gun's axis that is as far away as the target.
class Convergence : public Component {
public:
    Ref<GameWeapon> weapon;
    Ref<Object> gun;

    void LateStep() override {
        constexpr float Nearest = 2; // metres
        // Without a target the muzzle keeps its last direction.
        if (!weapon->target) return;
        const Place& axis = gun->place();
        // A muzzle 0.5 m beside the axis turns inwards by about 1.4 degrees for a target at 20 m.
        // At 2 m it is 14 degrees, and closer targets don't increase it further, as the muzzle
        // would otherwise turn almost sideways.
        const float distance = std::max(Vector3::Distance(axis.position(), *weapon->target), Nearest);
        place().setForward(axis.position() + axis.forward() * distance - place().position());
    }
};

WeaponDirector& AddDirector(Object& part, GameWeapon& gun, float smoothing) {
    auto& director = part.Add<WeaponDirector>();
    director.weapon = &gun;
    director.smoothing = smoothing;
    director.yawLimit = {-180, 180}; // in world space, where the machine may face either way
    return director;
}

} // namespace

// The muzzles are searched in the model, so the class must declare the model before them: members
// are initialised in the order of their declaration. The list is taken before any gun exists and
// thus holds only the muzzles of the model itself.
MachineUnit::MachineUnit(Object& root, UnitNames id)
    : root(root), id(id), model(Machines::Add(root, id)), muzzles(Machines::PartsOf(model, "Muzzle")) {
    root.setTag(Game::PlayerTag);
    root.setLayer(Game::Layer::Player);
    Arsenal::MakePoolable(root);
    // Kinematic, so that the locomotion moves the machine and not gravity or collisions.
    root.Add<Body>().setKinematic(true);

    auto& health = root.Add<Game::UnitHealth>();
    health.violenceSupport = false;
    health.hitParticles = {&Arsenal::TemplateOf(Arsenal::Stock::HitMetal)};

    const Hull& hull = HullOf(id);
    // Must come before the smoke and the health bar, which both look for the "Hull" that is made
    // here.
    AddZone(*this, hull.main, "Hull");
    if (hull.other.part) AddZone(*this, hull.other, "OtherHull");
    AddDamageSmoke(*this);
    // Measured from the centre of the main zone. A tank's is 0.9 m high, so its bar floats 0.45 +
    // 0.7 = 1.15 m above that centre.
    Huds::AddFloatingBar(root, Part("Hull"), hull.main.size.y / 2 + BarClearance);
}

// For parts that the model must have. Where a part may be missing, ask the model with FindNamed()
// and test for null, as TurnTo() does for the turret.
Object& MachineUnit::Part(const char* name) const { return *Ref<Object>(model.FindNamed(name)); }

std::vector<Game::Actor::ActorTarget> MachineUnit::AimPoints() const {
    Object& hull = Part("Hull");
    const Vector3 height = Vector3::Up * HullOf(id).main.size.y;
    return {{&hull, HitBone::Chest},
            {&ChildAt(hull, "HeadPoint", height * 0.3f), HitBone::Head},
            {&ChildAt(hull, "NeckPoint", height * 0.15f), HitBone::Neck}};
}

// ---- Ways to move ----

Game::FlyerLocomotion& MachineUnit::Fly() const {
    root.Add<Game::FlyerInput>();
    auto& flyer = root.Add<Game::FlyerLocomotion>();
    AddEngine(*this);
    auto& fall = AddDeath<Game::FlyerDestroyBody>(*this);
    fall.smock = &Remains::TrailOf(id);
    fall.groundSpeed = -5;
    fall.sideSpeed = 2;
    return flyer;
}

Game::TankController& MachineUnit::Drive(float speed, float turnSpeed) const {
    const Hull& hull = HullOf(id);
    auto& obstacle = root.Add<NavigationObstacle>();
    // The second zone is the body of a vehicle and has the larger outline on the ground, so it is
    // preferred: a tank blocks 3.3 by 5.3 m and not just the size of its turret. Half the height
    // as centre puts the obstacle on the ground.
    obstacle.size = (hull.other.part ? hull.other : hull.main).size;
    obstacle.center = Vector3::Up * (obstacle.size.y / 2);

    root.Add<Game::VehicleInput>();
    root.Add<Game::VehicleLocomotion>();
    auto& tank = root.Add<Game::TankController>();
    tank.maxSpeed = speed;
    tank.steeringFactor = turnSpeed;
    // Only ever raises the default, so slow vehicles keep it.
    tank.breakFactor = std::max(speed, tank.breakFactor); // strong enough to stop within a metre
    AddRunningGear(*this);
    AddEngine(*this);
    AddDeath<Game::VehicleDestroyBody>(*this);
    return tank;
}

// For machines that come down from above. It adds neither input nor locomotion, which is left to
// the caller, and the sounds sit on the model, beside the animator. The result lets the caller
// adjust the destruction, as the robot does with its delay.
Game::VehicleDestroyBody& MachineUnit::Drop() const {
    SoundSource& source = AddSource(model, 1);
    auto& list = model.Add<Game::SoundList>();
    list.source = &source;
    list.sounds = Sounds::OfDroppedMachine();
    return AddDeath<Game::VehicleDestroyBody>(*this);
}

// ---- Guns ----

GameWeapon& MachineUnit::AddBareGun(Object& muzzle) const {
    // The weapon gets a "Muzzle" of its own below that of the model, so it can be moved without
    // moving the part of the model.
    Object& object = muzzle.MakeChild("Weapon");
    object.MakeChild("Muzzle");
    return object.Add<GameWeapon>();
}

GameWeapon& MachineUnit::AddMachineGun(const std::vector<Object*>& from, float interval, const char* shot) const {
    // The first muzzle carries the weapon; at() throws if the list is empty.
    GameWeapon& gun = AddBareGun(*from.at(0));
    Guns::Slot& slot = Guns::AddBullets(gun);
    slot.fireInterval = interval;
    slot.accuracy = 0.4f;
    slot.infinitAmmo = true;
    for (Object* muzzle : from) {
        // Each muzzle needs its own flash and barrels, although they all belong to one weapon.
        Arsenal::AddFlash(gun, *muzzle, Arsenal::Flash::Shot, 1.5f);
        SpinBarrels(*this, gun, *muzzle);
    }
    AddFurtherMuzzles(gun, from);
    AddShots(gun, shot);
    return gun;
}

GameWeapon& MachineUnit::AddLauncher(const std::vector<Object*>& from, Round rocket, int clip, float interval,
                                     float reloadTime, const char* shot) const {
    GameWeapon& gun = AddBareGun(*from.at(0));
    Guns::Slot& slot = Guns::AddRockets(gun, rocket);
    // A default that callers may change in the slot afterwards, like the clip and the accuracy.
    // The robot sets it to 4 for its salvo.
    slot.automatic = 0;
    slot.clipSize = clip;
    slot.fireInterval = interval;
    slot.reloadTime = slot.completeReloadTime = reloadTime;
    slot.accuracy = 0.5f;
    // Unlike a machine gun, a launcher has one flash for all its muzzles, at the spawn point of
    // the slot.
    Arsenal::AddFlash(gun, *slot.spawnPoint,
                      rocket == Round::TankShell ? Arsenal::Flash::Cannon : Arsenal::Flash::Launch);
    AddFurtherMuzzles(gun, from);
    AddShots(gun, shot);
    return gun;
}

void MachineUnit::Converge(GameWeapon& gun) const {
    // With several muzzles the list of the round replaces the single spawn point, and so no muzzle
    // gets the component twice. Call this after the gun has all its muzzles, since later ones
    // would be left out.
    std::vector<Ref<Object>> points{gun.projectiles.front().spawnPoint};
    if (const auto* further = gun.Find<Game::WeaponSPCircle>()) points = further->spawnPositions;
    for (const Ref<Object>& point : points) {
        auto& convergence = point->Add<Convergence>();
        convergence.weapon = &gun;
        convergence.gun = &Part("Gun");
    }
}

// With a turret the work is divided: the turret turns sideways and the gun on it only pitches.
// Without one the gun does both. The directors are returned in this order, and callers count on
// it: the first one turns sideways and the last one has the pitch limits.
MachineUnit::Directors MachineUnit::TurnTo(GameWeapon& gun, Framework::MinMax pitch, float smoothing) const {
    Directors directors;
    Object* turret = model.FindNamed("Turret");
    if (turret) {
        directors.push_back(&AddDirector(*turret, gun, smoothing));
        directors.back()->pitchEnable = false;
    }
    directors.push_back(&AddDirector(Part("Gun"), gun, smoothing));
    directors.back()->yawEnable = !turret;
    directors.back()->pitchLimit = pitch;
    return directors;
}

} // namespace Olvex::Content
