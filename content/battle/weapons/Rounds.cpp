/*
 * Builds the templates of rounds, hand grenades and the rockets' marker when they are first asked
 * for, and keeps them so that all weapons with the same round share one template. A Round leads
 * through a table to its name, pool size and build function. Hand grenades are found by weapon
 * instead, since their shape is that of the weapon's own model. AddPools goes through both kinds,
 * and thereby builds whatever no weapon has asked for yet.
 */
#include "content/battle/weapons/Rounds.h"

#include "content/arsenal/Bullets.h"
#include "content/arsenal/Noise.h"
#include "content/models/Materials.h"
#include "content/models/Rows.h"
#include "content/models/SideColor.h"
#include "content/models/effects/Lines.h"
#include "content/models/effects/Markers.h"
#include "content/models/machines/Machines.h"
#include "content/models/weapons/WeaponModel.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Body.h"
#include "engine/physics/CapsuleCollider.h"
#include "engine/time/Random.h"
#include "framework/presentation/effects/beams/WaveBeam.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/looks/RocketDirectionalTarget.h"
#include "game/battle/actors/weapons/bullets/ArrowBullet.h"
#include "game/battle/actors/weapons/bullets/Beams.h"
#include "game/battle/actors/weapons/bullets/ExplosionBullet.h"
#include "game/battle/actors/weapons/bullets/GrenadeBullet.h"
#include "game/battle/actors/weapons/bullets/Rockets.h"

namespace Olvex::Content {

using namespace Engine;

using Arsenal::Stock;
using Game::WeaponNames;

namespace {

constexpr int GrenadesOfAKind = 2; // the size of each pool

// For the rounds that don't get their shape from the arsenal's functions for rockets and grenades:
// the line, the beam and the arrow.
void ShapePlain(Object& object) {
    object.setLayer(Game::Layer::PlayerBullet);
    Arsenal::MakePoolable(object);
}

// ---- Lines and beams ----

void BuildSniperLine(Object& object) {
    ShapePlain(object);
    Effects::AddLine(object, Effects::Line::Shot);
    object.Add<Game::LineBullet>().lifeTime = 0.12f;
}

// A bullet with a body leaves its movement to the physics. Since no force acts on this one, the beam stays at the
// muzzle.
void BuildElectricBeam(Object& object) {
    ShapePlain(object);
    object.Add<Body>().setGravity(false);

    Object& strand = object.MakeChild("Wave");
    Effects::AddLine(strand, Effects::Line::Beam);
    auto& wave = strand.Add<Framework::Effects::WaveBeam>();
    // One full swing like that of a sine: from 0 up to 1 at a quarter, down to -1 at three
    // quarters and back to 0. With the scale below, that is 0.14 to each side.
    wave.wave = {{0, 0, 6, 6}, {0.25f, 1}, {0.75f, -1}, {1, 0, 6, 6}};
    wave.scale = 0.14f;
    wave.fadeIn = wave.fadeOut = 0.1f;
    wave.updateInterval = 0.03f;

    auto& beam = object.Add<Game::ElectricBullet>();
    beam.lifeTime = 0.12f;
    beam.particle = &Effects::Add(object, Effect::BeamSparks);
    beam.particle->setActive(false);
}

// ---- Rockets and arrows ----

template <class Kind, Projectile model, Stock blast = Stock::LargeBlast>
void BuildRocket(Object& object) {
    // The arguments are fixed at compile time, so that rounds which differ in nothing else fit the
    // table's plain function pointer. The three in the table all keep the large blast.
    Arsenal::ShapeRocket(object.Add<Kind>(), model, blast);
}

// The rocket climbs in a gentle curve, and turns sharply near its target.
void BuildTwoStageRocket(Object& object) {
    auto& rocket = object.Add<Game::CerberusBullet>();
    Arsenal::ShapeRocket(rocket, Projectile::Missile);
    // Turning goes from 1 in the climb to 16 close to the target, over distances between 24 and 4.
    rocket.rotationSpeed = {1, 16};
    rocket.rotationDistance = {4, 24};
}

// The rocket leaves the launcher steeply, and turns just fast enough to come down on its target.
Game::KatyushaBullet& ShapeArtilleryRocket(Object& object, Stock blast) {
    auto& rocket = object.Add<Game::KatyushaBullet>();
    Arsenal::ShapeRocket(rocket, Projectile::ArtilleryRocket, blast);
    rocket.rotationSpeed = {0.3f, 1.5f};
    // Handed back so that the big rocket can move its trail afterwards.
    return rocket;
}

void BuildArtilleryRocket(Object& object) { ShapeArtilleryRocket(object, Stock::SmallBlast); }

// The rocket uses the model that was visible on the missile carrier.
void BuildBigRocket(Object& object) {
    constexpr Vector3 Tail{0, 0, -3.2f}; // from the carrier's muzzle
    // The round itself starts at the muzzle, but the carried model has its origin 3.2 behind it.
    // Trail and model are moved by the same offset, so that they stay together and the rocket
    // doesn't jump when it is launched.
    ShapeArtilleryRocket(object, Stock::LargeBlast).trailPosition->place().setLocalPosition(Tail);
    Object& model = object.MakeChild("Carried");
    model.place().setLocalPosition(Tail);
    Show(model, Machines::MeshOf(Game::UnitNames::MrBigRocket, "Rocket"), Finish::Solid, Renderer::Shadow::Moving);
    model.Add<SideColor>();
    // ShapeRocket has already given the round an ordinary artillery rocket as its model, which
    // would otherwise show inside the big one.
    object.Child("Model")->setActive(false);
}

void BuildArrow(Object& object) {
    ShapePlain(object);
    const Ref<Mesh> model = MeshOf(Projectile::Arrow);
    Show(object, model);
    auto& body = object.Add<Body>();
    // Together with the trigger below, this means that the physics reports contacts but neither
    // steers the arrow nor lets it push anything.
    body.setKinematic(true);
    body.setDetection(Detection::Continuous);
    auto& shaft = object.Add<CapsuleCollider>();
    shaft.setTrigger(true);
    // Axis 2 is z, along which the arrow lies, so the height is taken from the z size of its mesh.
    shaft.setAxis(2);
    shaft.setRadius(0.04f);
    shaft.setHeight(model->bounds().size().z);
    shaft.setCenter(model->bounds().center);
    object.Add<Game::ArrowBullet>().lifeTime = 4;
}

// ---- Grenades ----

// Draws a random fuse time. If several explosions happen in one frame only the strongest does damage, so grenades that
// land together must not explode together.
class UnevenFuse : public Component {
public:
    Framework::MinMax seconds;

    // Drawn whenever the grenade is enabled and not once for good, because a pooled grenade is
    // used again and needs a new time for each flight.
    void Enabled() override { object().Need<Game::GrenadeBullet>().lifeTime = seconds.Random(); }
};

Game::GrenadeBullet& ShapeGrenade(Object& object, const Ref<Mesh>& model) {
    auto& grenade = object.Add<Game::GrenadeBullet>();
    Arsenal::ShapeGrenade(grenade, model);
    Arsenal::AddKnock(object, "Hit/Bounce");
    // The grenade bounces at a contact and goes off when its lifeTime is over.
    grenade.dieOnCollision = false;
    return grenade;
}

void BuildLauncherGrenade(Object& object) {
    Game::GrenadeBullet& grenade = ShapeGrenade(object, MeshOf(Projectile::LauncherGrenade));
    grenade.lifeTime = 0.3f;
    Arsenal::FlyNoseFirst(grenade);
}

void BuildBomblet(Object& object) {
    ShapeGrenade(object, MeshOf(Projectile::Bomblet)).forceTarget = false;
    // The range of 0.55 seconds spans 33 frames at 60 frames per second, so two bomblets seldom go
    // off in the same one.
    object.Add<UnevenFuse>().seconds = {0.25f, 0.8f};
}

void BuildCharge(Object& object) {
    auto& charge = object.Add<Game::ExplosionBullet>();
    // Calls the arsenal's function directly and not the one above, so a charge has no bouncing
    // sound and its dieOnCollision isn't changed here.
    Arsenal::ShapeGrenade(charge, WeaponModel::Of(UnitWeapon::Charge).body, Stock::LargeBlast);
    charge.lifeTime = 0.1f;
}

struct Row {
    Round id;
    // Becomes the name of the template, from which Guns::AddSlot in turn names the slot.
    const char* name;
    int poolSize;
    void (*build)(Object&);
};

// clang-format off
constexpr Row Rows[] = {
    {Round::SniperLine,      "SniperLine",      2, BuildSniperLine},
    {Round::ElectricBeam,    "ElectricBeam",    2, BuildElectricBeam},
    {Round::Rocket,          "RpgRocket",       2, BuildRocket<Game::RpgBullet, Projectile::Rocket>},
    {Round::TwoStageRocket,  "TwoStageRocket",  1, BuildTwoStageRocket},
    {Round::GuidedMissile,   "GuidedMissile",   1, BuildRocket<Game::JavelinBullet, Projectile::Missile>},
    {Round::ArtilleryRocket, "ArtilleryRocket", 4, BuildArtilleryRocket},
    {Round::BigRocket,       "BigRocket",       1, BuildBigRocket},
    {Round::TankShell,       "TankShell",       1, BuildRocket<Game::TankBullet, Projectile::TankShell>},
    {Round::Arrow,           "Arrow",           3, BuildArrow},
    {Round::LauncherGrenade, "FusedGrenade",    3, BuildLauncherGrenade},
    {Round::Bomblet,         "Bomblet",         3, BuildBomblet},
    {Round::Charge,          "Charge",          1, BuildCharge},
};
// clang-format on

} // namespace

Object& Rounds::TemplateOf(Round id) {
    // Runs parallel to Rows, with an empty reference for each round that has not been built yet.
    static Ref<Object> made[std::size(Rows)];
    const Row& row = NeedRow(Rows, id, "round");
    // The row's distance from the start of Rows is its index here: 2 for Round::Rocket, the third
    // row. This works because NeedRow returns a reference into Rows; a copy of the row would give
    // a meaningless distance.
    Ref<Object>& one = made[&row - Rows];
    if (!one) one = &Templates::Make([&] { row.build(Object::Make(row.name)); });
    return *one;
}

Object& Rounds::GrenadeOf(WeaponNames id) {
    const WeaponModel& model = WeaponModel::Of(id);
    // Checked before the map is touched, so that a refused weapon leaves no empty entry behind.
    if (model.hold != WeaponModel::Hold::Grenade) ThrowUnknown("hand grenade", id);
    static std::map<WeaponNames, Ref<Object>> made;
    Ref<Object>& one = made[id];
    // All hand grenades get the same object name, so code that needs a certain one has to go by
    // the weapon's id.
    if (!one) one = &Templates::Make([&] { ShapeGrenade(Object::Make("HandGrenade"), model.body); });
    return *one;
}

Object& Rounds::RocketMarker() {
    // The marker has no entry in Rows, so AddPools makes no pool for it.
    static Ref<Object> made;
    const auto build = [] {
        Object& object = Object::Make("RocketMarker");
        object.Add<Game::RocketDirectionalTarget>().indicator = &Effects::AddRocketMarker(object);
    };
    if (!made) made = &Templates::Make(build);
    return *made;
}

void Rounds::AddPools(Framework::CacheGroup& group) {
    // TemplateOf builds the template if need be, so pools can be made before or after the weapons.
    for (const Row& row : Rows) group.Add(TemplateOf(row.id), row.poolSize);
    for (const WeaponNames id : WeaponModel::Ids()) {
        // The range includes both ends. GrenadeOf throws for a weapon that isn't held as a
        // grenade, so each model's id between the two must be one, and a new grenade with an id
        // outside them would get no pool.
        if (id >= WeaponNames::Grenade && id <= WeaponNames::Minefield) group.Add(GrenadeOf(id), GrenadesOfAKind);
    }
}

} // namespace Olvex::Content
