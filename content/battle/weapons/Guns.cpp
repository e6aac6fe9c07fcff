/*
 * Assembles weapons inside a template: first the weapon's physical shape, then slots that say what
 * it fires, then flashes, shells and sights. All slots come from one function that sets the common
 * values, and the more specific functions change some of them and hand the slot on to their
 * caller. Slots, flashes and sights look up the muzzle by its name, so a "Muzzle" has to exist
 * before they are added; ShapeHandWeapon makes it for hand weapons. Sights are switched-off
 * children to which the weapon keeps pointers.
 */
#include "content/battle/weapons/Guns.h"

#include "content/Templates.h"
#include "content/arsenal/Blasts.h"
#include "content/arsenal/Noise.h"
#include "content/models/effects/Lines.h"
#include "content/models/effects/Markers.h"
#include "content/sounds/Sounds.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "framework/core/EventManager.h"
#include "framework/presentation/modules/Rotator.h"
#include "game/battle/actors/Layers.h"
#include "game/battle/actors/weapons/PlayerBullet.h"
#include "game/battle/actors/weapons/aids/MovingParts.h"
#include "game/battle/actors/weapons/aids/Sights.h"
#include "game/presentation/weapons/WeaponEffects.h"

namespace Olvex::Content::Guns {

using namespace Engine;
using namespace Framework::Weapons;

using Arsenal::Flash;
using Arsenal::Stock;
using Game::GameWeapon;
using Game::PlayerAnimationType;

namespace {

constexpr float Range = 60;
constexpr int MostAmmo = 9'999; // so high that it never cuts the catalogue's value

// Searches at each call instead of keeping a pointer, so it works alike for hand weapons and for
// machines that bring their own muzzle.
Object& MuzzleOf(const GameWeapon& weapon) { return *Ref<Object>(weapon.object().FindNamed("Muzzle")); }

PlayerAnimationType AnimationOf(WeaponModel::Hold hold) {
    switch (hold) {
        case WeaponModel::Hold::Pistol:
            return PlayerAnimationType::Pistol;
        case WeaponModel::Hold::Launcher:
            return PlayerAnimationType::Launcher;
        case WeaponModel::Hold::Grenade:
            return PlayerAnimationType::Grenade;
        // A hold without a case of its own is animated as a rifle, and so would a newly added one
        // be until it gets a case.
        default:
            return PlayerAnimationType::Rifle;
    }
}

Slot& AddSlot(GameWeapon& weapon, ProjectileType type, Object* bullet, float speed) {
    // The caller sets its own values through this reference. It should be done with it before
    // adding another slot, since a list that grows may move its elements.
    Slot& slot = weapon.projectiles.emplace_back();
    // Flames have no bullet from which to take a name.
    slot.name = bullet ? bullet->name : "Flame";
    slot.type = type;
    slot.spawnPoint = &MuzzleOf(weapon);
    slot.bulletPrefab = bullet;
    slot.initialSpeed = speed;
    slot.range = Range;
    slot.layerMask = Game::Layers::PlayerWeapon;
    slot.maxAmmo = MostAmmo;
    return slot;
}

Slot& AddExplosives(GameWeapon& weapon, ProjectileType type, Object& bullet) {
    Slot& slot = AddSlot(weapon, type, &bullet, 20);
    slot.automatic = 1;
    slot.hitType = Framework::HitType::Explosion; // so that hit and blast don't count twice
    slot.explosionParams = &Arsenal::AddBlastParams(weapon.object(), slot.instantHitDamage);
    return slot;
}

Object& MakeAid(GameWeapon& weapon, const char* name) {
    // The muzzle's local position is used as a position below the weapon itself. That fits because
    // ShapeHandWeapon puts the muzzle directly under the weapon; for a muzzle deeper down, the aid
    // would be misplaced.
    Object& aid = ChildAt(weapon.object(), name, MuzzleOf(weapon).place().localPosition());
    aid.setActive(false);
    return aid;
}

} // namespace

void ShapeHandWeapon(GameWeapon& weapon, WeaponItem& item, const WeaponModel& model) {
    Object& object = weapon.object();
    object.setLayer(Game::Layer::Weapons);
    object.Add<Framework::EventManager>();
    // The weapon is carried by its holder, so gravity and impacts must not move it.
    object.Add<Body>().setKinematic(true);
    auto& box = object.Add<BoxCollider>();
    // The box encloses the body's mesh alone; a separate magazine sticks out of it.
    box.setCenter(model.body->bounds().center);
    box.setSize(model.body->bounds().size());

    model.Make(object);
    ChildAt(object, "Muzzle", model.muzzle);
    // A grenade is held in one hand, so its item gets no target for the left.
    if (model.hold != WeaponModel::Hold::Grenade) item.leftHandTarget = &ChildAt(object, "LeftHand", model.foreGrip);
    weapon.animationType = AnimationOf(model.hold);
}

// ---- Slots ----

Slot& AddBullets(GameWeapon& weapon) {
    // The component is needed once for each weapon, however many bullet slots follow. The test
    // asks for slots of any kind, so bullets have to be the weapon's first slot for it to be
    // added.
    if (weapon.projectiles.empty()) weapon.object().Add<Game::PlayerBullet>().bullet = &TemplateOf(Stock::Tracer);
    return AddSlot(weapon, ProjectileType::Raycast, &TemplateOf(Stock::FoeTracer), 80);
}

Slot& AddRay(GameWeapon& weapon, Round round) {
    Slot& slot = AddSlot(weapon, ProjectileType::Raycast, &Rounds::TemplateOf(round), 80);
    // The line and the beam have a lifeTime of just 0.12, so the hit can't wait for them to
    // travel.
    slot.hitAtSpawn = true;
    return slot;
}

Slot& AddFlames(GameWeapon& weapon, float range) {
    Slot& slot = AddSlot(weapon, ProjectileType::Flame, nullptr, 0);
    // Replaces the 60 that AddSlot has set; the flame's reach is a matter for the caller.
    slot.range = range;
    slot.layerMask = Game::Layers::GroundAndCollision;
    Arsenal::AddFlame(slot);
    return slot;
}

Slot& AddRockets(GameWeapon& weapon, Round round) {
    Slot& slot = AddExplosives(weapon, ProjectileType::StraightLine, Rounds::TemplateOf(round));
    if (round == Round::GuidedMissile) slot.range = 2 * Range; // its range includes the way up and down
    return slot;
}

Slot& AddArrows(GameWeapon& weapon) {
    // An arrow has no blast, so it takes a plain slot instead of one from AddExplosives and sets
    // the single shot itself.
    Slot& slot = AddSlot(weapon, ProjectileType::StraightLine, &Rounds::TemplateOf(Round::Arrow), 30);
    slot.automatic = 1;
    return slot;
}

Slot& AddGrenades(GameWeapon& weapon, Object& grenade) {
    // Takes an object and not a Round, since hand grenades have templates by weapon and no entry
    // among the rounds.
    Slot& slot = AddExplosives(weapon, ProjectileType::Curve, grenade);
    slot.curveParams.initialRotation = InitialCurveProjectileRotation::Forward;
    return slot;
}

// ---- Visible parts ----

void AddSpin(GameWeapon& weapon, Object& barrels) {
    auto& rotator = barrels.Add<Framework::Modules::Rotator>();
    rotator.eulerAngles = {0, 0, 150};
    // The barrels stand still at first; the MinigunRotator below, which knows the weapon, makes
    // them turn.
    rotator.speed = 0;
    barrels.Add<Game::MinigunRotator>().weapon = &weapon;
}

void AddFirearmParts(GameWeapon& weapon, const WeaponModel& model, Effect shells) {
    Arsenal::AddFlash(weapon, MuzzleOf(weapon), model.barrels ? Flash::Rapid : Flash::Shot);
    Arsenal::AddShells(weapon, model.shellPort, shells);
    // The barrels are a child of the model, so the model has to be made before this call.
    if (model.barrels) AddSpin(weapon, *weapon.object().FindNamed("Barrels"));
}

// Only the whole gun can be moved back, since the pump is a part of the same mesh.
void AddPumpParts(GameWeapon& weapon, const WeaponModel& model) {
    Arsenal::AddFlash(weapon, MuzzleOf(weapon));
    Object& port = Effects::Add(weapon.object(), Effect::ShotgunShells);
    port.place().setLocalPosition(model.shellPort);
    Arsenal::AddSource(port);
    auto& pump = port.Add<Game::ShotgunGolgendAnim>();
    pump.target = weapon.object().Child("Model");
    // The gun jerks back by 0.06 and dips by 0.01.
    pump.endPosition = {0, -0.01f, -0.06f};
    // The pump holds the shells' particle system, so that the case flies out with its movement and
    // not with the shot.
    pump.particle = &port.Need<ParticleSystem>();
    pump.clip = Sounds::Of("Reload/Pump");
}

void AddLauncherParts(GameWeapon& weapon, const WeaponModel& model) {
    Arsenal::AddFlash(weapon, MuzzleOf(weapon), Flash::Launch);
    // With a single tube, the rounds start at the muzzle that the slot already has as its spawn
    // point.
    if (model.muzzles.empty()) return;
    auto& tubes = weapon.object().Add<Game::WeaponSPCircle>().spawnPositions;
    for (const Vector3& muzzle : model.muzzles) tubes.push_back(&ChildAt(weapon.object(), "Tube", muzzle));
}

void AddThrow(GameWeapon& weapon) {
    weapon.canThrow = weapon.fireByAnimation = true;
    // The slot has to be there already, so call this after AddGrenades; at() throws if there is
    // none. Later slots get no torque.
    weapon.projectiles.at(0).curveParams.torque = 2;
}

// ---- Sights ----

void AddLaser(GameWeapon& weapon) {
    Object& laser = MakeAid(weapon, "Laser");
    Effects::AddLine(laser, Effects::Line::Laser);
    laser.Add<Game::LaserSight>().weapon = &weapon;
    weapon.laserSight = &laser;
}

void AddRocketSight(GameWeapon& weapon) {
    // Uses the same field as the laser, so a weapon can have one of the two sights. Adding both
    // would leave the first as a child to which the weapon no longer points.
    weapon.laserSight = &MakeAid(weapon, "Laser");
    auto& sight = weapon.laserSight->Add<Game::WeaponRocketSight>();
    sight.weapon = &weapon;
    sight.targetPrefab = &Rounds::RocketMarker();
}

void AddArc(GameWeapon& weapon) {
    weapon.curve = &MakeAid(weapon, "Curve");
    // The line has no points until the arc is worked out, so nothing is drawn before that.
    Effects::AddLine(*weapon.curve, Effects::Line::Arc).setCount(0);
    auto& arc = weapon.curve->Add<Game::GrenadeCurve>();
    arc.weapon = &weapon;
    arc.height = 3; // so that the arc is about as high as the flight and within the view

    // As a child of the curve, the spot appears and disappears together with it.
    Object& spot = weapon.curve->MakeChild("Spot");
    Effects::AddLandingMarker(spot);
    auto& indicator = spot.Add<Game::GrenadeGroundIndicator>();
    indicator.weapon = &weapon;
    indicator.sizeFactor = 0.08f;
}

} // namespace Olvex::Content::Guns
