/*
 * Builds the range's weapons from a table and sets each on a pad. MakeGun makes the object with
 * its muzzle, model and item, then lets the table's fit function add the projectile slots and
 * effects, and lastly adds the sounds and the pad, which need the finished slots and item. At run
 * time the pad holds the weapon in the air while nobody carries it and fetches it back after a
 * drop. The gun itself looks after its wind-up, its pellets, its laser and its turning barrels.
 */
#include "content/showroom/range/Armoury.h"

#include <variant>

#include "content/arsenal/Blasts.h"
#include "content/arsenal/WeaponParts.h"
#include "content/models/Materials.h"
#include "content/models/Model.h"
#include "content/models/Palette.h"
#include "content/models/figures/Clips.h"
#include "content/showroom/range/Boards.h"
#include "content/showroom/range/Range.h"
#include "content/sounds/Sounds.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/SphereCollider.h"
#include "engine/picture/Mesh.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Time.h"
#include "framework/core/EventManager.h"
#include "framework/gameplay/weapons/WeaponExtraShot.h"
#include "framework/gameplay/weapons/aiming/CurveWeaponAsist.h"
#include "framework/gameplay/weapons/aiming/WeaponLaser.h"
#include "framework/gameplay/weapons/effects/WeaponSpreadShake.h"
#include "framework/gameplay/weapons/sounds/WeaponSound.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Weapons;
using namespace Olvex::Content::Arsenal;
using Olvex::Game::WeaponNames;

namespace Olvex::Content::Range {

namespace {

// ---- Slots ----

struct Load {
    const char* name;
    Stock bullet;
    float damage; // of a bullet or, if it explodes, of its blast
    float interval;
    int clip;
    // Shots for one pull of the trigger: 1 for single shots, 3 for the SMG's bursts. With 0 the
    // weapon goes on firing while the trigger is held.
    int burst = 0;
    float spread = 0; // degrees
};

// Adds a slot with the values that all weapons share; the callers change what differs. It needs
// the gun's "Muzzle" child to be there already. The result refers to an element of
// gun.projectiles, so finish with it before adding the next slot, as the list may move its
// elements when it grows.
WeaponProjectile& AddSlot(Gun& gun, const char* name, float damage, float interval, int clip) {
    WeaponProjectile& slot = gun.projectiles.emplace_back();
    slot.name = name;
    slot.spawnPoint = gun.object().Child("Muzzle");
    slot.layerMask = Shootable;
    slot.range = 70;
    slot.instantHitDamage = damage;
    slot.fireInterval = interval;
    slot.equipTime = 0.2f;
    // The clip is also the whole supply, which suffices because clips never run out.
    slot.clipSize = slot.defaultAmmo = slot.maxAmmo = clip;
    slot.infinitClip = true;
    return slot;
}

WeaponProjectile& AddSlot(Gun& gun, ProjectileType type, float speed, const Load& load) {
    WeaponProjectile& slot = AddSlot(gun, load.name, load.damage, load.interval, load.clip);
    slot.type = type;
    slot.initialSpeed = speed;
    slot.bulletPrefab = &TemplateOf(load.bullet);
    slot.automatic = load.burst;
    // Spread and accuracy go together: the shotgun's 2.6 gives accuracy 0 and a spread of 2.6
    // degrees both ways, while the handgun's 0 gives accuracy 1 and no spread.
    slot.accuracy = load.spread > 0 ? 0 : 1;
    slot.spread = Vector2::One * load.spread;
    // Ray bullets end here and do their damage by the hit itself. Rockets and grenades go on to
    // get a blast, which carries load.damage.
    if (type == ProjectileType::Raycast) return slot;

    slot.hitType = HitType::Explosion; // so that a direct hit isn't counted as well as the blast
    slot.explosionParams = &AddBlastParams(gun.object(), load.damage);
    return slot;
}

WeaponProjectile& AddBullets(Gun& gun, const Load& load) { return AddSlot(gun, ProjectileType::Raycast, 90, load); }
WeaponProjectile& AddRockets(Gun& gun, const Load& load) {
    return AddSlot(gun, ProjectileType::StraightLine, 24, load);
}

WeaponProjectile& AddGrenades(Gun& gun, const Load& load, float throwAngle) {
    WeaponProjectile& slot = AddSlot(gun, ProjectileType::Curve, 20, load);
    // Replaces the 70 m that AddSlot gives to each slot.
    slot.range = 40;
    slot.curveParams.throwAngle = throwAngle;
    slot.curveParams.initialRotation = InitialCurveProjectileRotation::Forward;
    return slot;
}

// ---- Weapons ----

Object& MuzzleOf(const Gun& gun) { return *gun.object().Child("Muzzle"); }

// Moves the "Model" child rather than the whole weapon, so the model has to be made before a fit
// function runs.
void AddRecoil(Gun& gun, float strength) {
    AddKick(gun, *gun.object().Child("Model"), strength);
    AddShake(gun, strength);
}

// Reads the shell port from gun.model, so that must be set first. Launchers use AddLauncherParts
// instead, which leaves out the shells and the shake from spread.
void AddFirearmParts(Gun& gun, float recoil, Flash flash = Flash::Shot, Effect shells = Effect::Shells) {
    AddFlash(gun, MuzzleOf(gun), flash);
    AddShells(gun, gun.model->shellPort, shells);
    AddRecoil(gun, recoil);
    gun.object().Add<WeaponSpreadShake>();
}

void AddLauncherParts(Gun& gun, float recoil) {
    AddFlash(gun, MuzzleOf(gun), Flash::Launch);
    AddRecoil(gun, recoil);
}

void FitRifle(Gun& gun) {
    // Ten shots a second at 20 each make 200 damage a second, and the clip of 30 lasts 3 seconds.
    // The grenades come second, and AddSounds relies on that order.
    AddBullets(gun, {"Bullets", Stock::Tracer, 20, 0.1f, 30, 0, 0.5f});
    AddGrenades(gun, {"Grenades", Stock::LauncherGrenade, 90, 0.7f, 3, 1}, 20);
    AddFirearmParts(gun, 1);
}

void FitHandgun(Gun& gun) {
    AddBullets(gun, {"Bullets", Stock::Tracer, 50, 0.35f, 7, 1});
    AddFirearmParts(gun, 3);
    AddLaserSight(gun, gun.model->muzzle, Shootable);
}

void FitSmg(Gun& gun) {
    AddBullets(gun, {"Bursts", Stock::Tracer, 17, 0.06f, 36, 3, 0.6f});
    AddBullets(gun, {"Full auto", Stock::Tracer, 12, 0.06f, 36, 0, 1.5f});
    gun.autoStopFire = false; // only one burst for each pull of the trigger
    AddFirearmParts(gun, 0.7f);
}

void FitShotgun(Gun& gun) {
    AddBullets(gun, {"Shells", Stock::Tracer, 15, 0.7f, 6, 1, 2.6f});
    // Each pellet does the slot's full 15, so a shot that lands all nine does 135.
    gun.pellets = 9;
    AddFirearmParts(gun, 4, Flash::Shot, Effect::ShotgunShells);
}

void FitSniperRifle(Gun& gun) {
    AddBullets(gun, {"Bullets", Stock::LineShot, 120, 0.9f, 5, 1}).hitAtSpawn = true;
    // Makes Cameras choose the shoulder camera's second mode, which has the narrower view for
    // aiming.
    gun.scoped = true;
    AddFirearmParts(gun, 5);
}

void FitMinigun(Gun& gun) {
    AddBullets(gun, {"Belt", Stock::Tracer, 14, 0.04f, 200, 0, 1.8f});
    AddFirearmParts(gun, 0.8f, Flash::Rapid);
    // Takes the length of the spin-up sound, so that the first shot falls where the sound ends. A
    // change of that sound thus changes the weapon's delay too.
    gun.windUp = static_cast<float>(Sounds::Of(WeaponNames::Heavy).start->length());
}

void FitFlameThrower(Gun& gun) {
    // Uses the plain AddSlot, as a flame has neither a bullet template nor a blast. Its 12 damage
    // every 0.1 seconds makes 120 a second, and 80 units of fuel last 8 seconds.
    WeaponProjectile& slot = AddSlot(gun, "Fuel", 12, 0.1f, 80);
    slot.range = 8;
    AddFlame(slot);
}

void FitGrenade(Gun& gun) {
    WeaponProjectile& slot = AddGrenades(gun, {"Grenades", Stock::Grenade, 130, 0.7f, 1, 1}, 35);
    slot.infinitAmmo = true;
    slot.curveParams.torque = 2;
    gun.canThrow = true;
    // Holds the grenade back until the moment in the throw at which it should leave the hand.
    gun.windUp = Moments::Throw;
}

void FitGrenadeLauncher(Gun& gun) {
    AddGrenades(gun, {"Grenades", Stock::LauncherGrenade, 110, 0.6f, 6, 1}, 18);
    auto& assistant = gun.object().Add<CurveWeaponAsist>();
    assistant.layers = Shootable;
    // The same angle as the slot's throwAngle above; change both together.
    assistant.minAngle = 18;
    AddLauncherParts(gun, 3);
}

void FitRpg(Gun& gun) {
    AddRockets(gun, {"Rocket", Stock::Rocket, 200, 0.5f, 1, 1});
    AddLauncherParts(gun, 5);
}

void FitMissiles(Gun& gun) {
    AddRockets(gun, {"Salvos", Stock::Missile, 60, 1, 3, 1, 14});
    auto& salvo = gun.object().Add<WeaponExtraShot>();
    salvo.shotCount = 2;
    salvo.interval = 0.15f;
    AddLauncherParts(gun, 3);
}

// One row of the table below. A row's index becomes the weapon's itemType, and MakeArmoury returns
// the weapon of row 0, so the rifle has to stay first.
struct Kind {
    const char* name;
    std::variant<WeaponNames, UnitWeapon> model;
    void (*fit)(Gun&);
    Vector2 pad; // x and z
    const char* note;
};

// clang-format off
constexpr Kind Kinds[] = {
    {"Rifle",    WeaponNames::M4,          FitRifle,           {0, -8},  "Tap its card for grenades"},
    {"Handgun",  WeaponNames::Magnum,      FitHandgun,         {-2, 2},  "Two hits are enough"},
    {"SMG",      WeaponNames::MP5,         FitSmg,             {-4, 2},  "Tap its card for full auto"},
    {"Shotgun",  WeaponNames::SuperNova,   FitShotgun,         {-6, 2},  "Nine pellets: get close"},
    {"Sniper",   WeaponNames::Dragonov,    FitSniperRifle,     {-8, 2},  "Zoom in for the scope"},
    {"Flamer",   UnitWeapon::FlameThrower, FitFlameThrower,    {-10, 2}, "It reaches 8 m"},
    {"Minigun",  WeaponNames::Heavy,       FitMinigun,         {2, 2},   "Hold on: it has to spin up"},
    {"RPG",      WeaponNames::RPG,         FitRpg,             {4, 2},   "Try the barrels"},
    {"Missiles", WeaponNames::Cerberus,    FitMissiles,        {6, 2},   "They follow your aim"},
    {"Launcher", WeaponNames::M79,         FitGrenadeLauncher, {8, 2},   "Bursts where it lands"},
    {"Grenade",  WeaponNames::FragGrenade, FitGrenade,         {10, 2},  "It goes over the wall"},
};
// clang-format on

// ---- Pads ----

// Shows the weapon while nobody carries it, and takes it back when it has lain on the ground for a while.
class Pad : public Component {
public:
    Ref<Gun> gun;
    Ref<Object> tag; // shows the weapon's name

    // Needs gun, which MakePad assigns after Add<Pad>() has returned, so this must not run within
    // Add.
    void Created() override { gun->item().dropped.Add(this, &Pad::HandleDropped); }

    void FrameStep() override {
        const bool held = gun->item().group() != nullptr;
        // Ends the wait early if somebody picks the weapon up from the ground, or else after its 8
        // seconds. The next line then sees the result in the same frame: a carried weapon stays
        // away, one whose time is up comes back at once.
        if (held || lyingWatch_.isEnabledAndOver()) lyingWatch_.End();
        const bool here = !held && !lyingWatch_.isEnabled();
        tag->setActive(here);
        if (here) Hover();
    }

private:
    void HandleDropped(Managers::InventoryItem&) { lyingWatch_.Begin(8); }

    void Hover() const {
        Body& body = gun->object().Need<Body>();
        // Set in each frame, so that physics doesn't pull the weapon down while it hovers.
        body.setKinematic(true);
        body.setDetection(Detection::Discrete); // else its jump back to the pad would hit whoever stands on the way
        // The pad's x shifts the phase, so that neighbours don't bob in step: pads at x = 2 and x
        // = 4 are 2 radians apart. The height swings between 0.75 m and 0.85 m, and the heading
        // between 65 and 115 degrees at half that pace.
        const float phase = Time::now() * 2 + place().position().x;
        const Quaternion turn = Quaternion::Euler(-12, 90 + 25 * std::sin(phase / 2), 0);
        const Vector3 middle = place().position() + Vector3::Up * (0.8f + 0.05f * std::sin(phase));
        // Puts the collider's centre at the middle, not the weapon's origin, which may lie far off
        // in the grip. The weapon thus turns about its own middle.
        gun->place().Set(middle - turn * gun->object().Need<BoxCollider>().center(), turn);
    }

    TimeWatch lyingWatch_;
};

void AddPadModel(Model& m) {
    m.Lathe({{0.72f, 0}, {0.66f, 0.06f}}, Palette::Gunmetal(1.3f), 12);
    m.Lathe({{0.56f, 0.06f}, {0.56f, 0.07f}}, Amber.glowing(), 12);
    m.Lathe({{0.48f, 0.07f}, {0.48f, 0.08f}}, Palette::Gunmetal(1.6f), 12);
}

// The pad is an object of its own and not a parent of the gun, so it stays in place when the
// weapon is carried off.
void MakePad(const Kind& kind, Gun& gun) {
    Object& object = Object::Make(std::string("Pad ") + kind.name);
    object.place().setPosition({kind.pad.x, 0, kind.pad.y});
    gun.place().setPosition(object.place().position());
    Show(object, Model::Shared("Range/Pad", AddPadModel));
    auto& pad = object.Add<Pad>();
    pad.gun = &gun;
    pad.tag = &AddBoard(object, "Name", {0, 0.3f, -0.7f}, {1.3f, 0.32f});
    AddPanel(*pad.tag, "Back", Ink.withAlpha(0.85f));
    AddText(*pad.tag, kind.name, 22);
}

void AddItem(Object& object, const WeaponModel& model, int type) {
    const Box bounds = model.body->bounds();
    auto& box = object.Add<BoxCollider>();
    box.setCenter(bounds.center);
    box.setSize(bounds.size());
    object.Add<Body>().setKinematic(true);

    auto& item = object.Add<WeaponItem>();
    item.itemType = type;
    // The box above is the solid weapon. This trigger sphere on a child is its reach for pickup,
    // on a layer of its own so that the two can be told apart.
    item.trigger = &object.MakeChild("Reach");
    item.trigger->setLayer(ZoneLayer);
    auto& reach = item.trigger->Add<SphereCollider>();
    reach.setTrigger(true);
    reach.setCenter(bounds.center);
    reach.setRadius(0.6f);
}

void AddSounds(Gun& gun, const Kind& kind) {
    // The variant holds one of two enums; the generic lambda lets each pick its own overload of
    // Sounds::Of.
    std::visit([&](auto id) { Sounds::Of(id).AddTo(gun.object()); }, kind.model);
    // Passes for a weapon with one slot, or with two of one type like the SMG. The rifle has
    // bullets first and grenades last, so its last sound is swapped for a launcher's.
    if (gun.projectiles.front().type == gun.projectiles.back().type) return;
    gun.object().Need<WeaponSound>().sounds.back().fires = Sounds::TakesOf("Shot/Launcher"); // the grenade launcher
}

Gun& MakeGun(const Kind& kind) {
    const WeaponModel& model = *std::visit([](auto id) { return &WeaponModel::Of(id); }, kind.model);
    Object& object = Object::Make(kind.name);
    object.setLayer(Layer::Weapons);
    object.Add<EventManager>();
    object.MakeChild("Muzzle").place().setLocalPosition(model.muzzle);
    // The index is worked out from the address, so kind must refer to an element of Kinds itself;
    // a copy would give a wrong number.
    AddItem(object, model, static_cast<int>(&kind - Kinds));

    auto& gun = object.Add<Gun>();
    gun.model = &model;
    gun.note = kind.note;
    gun.barrels = model.Make(object).Child("Barrels");
    gun.source = HitSource::Player;
    // The fit function reads gun.model and looks for the "Muzzle" and "Model" children, so this
    // has to follow the lines above. AddSounds reads the slots made here and has to come after it.
    kind.fit(gun);
    AddSounds(gun, kind);
    MakePad(kind, gun);
    return gun;
}

} // namespace

void Gun::OnFireStarted() {
    // Begins before the base class is told, so that isShootDelayed() already holds when it reacts
    // to the trigger.
    windUpWatch_.Begin(windUp);
    Weapon::OnFireStarted();
}

void Gun::FrameStep() {
    if (auto* sight = Find<WeaponLaser>()) { // the laser shines only while somebody holds the weapon
        sight->setEnabled(static_cast<bool>(owner));
        // The beam is drawn by a renderer of its own, which has to follow the sight. The point is
        // switched off only when there is no owner; otherwise it is left as it is.
        object().Need<LineRenderer>().setEnabled(sight->enabled());
        if (!owner) sight->laserPoint->setActive(false);
    }
    if (!barrels) return;
    // The spin changes by 2000 degrees per second each second, so it takes 0.75 seconds to reach
    // 1500 and as long to stop. The barrels therefore run on for a moment after the last shot.
    spin_ = Math::MoveTowards(spin_, isFiring() ? 1500 : 0, 2000 * Time::frameTime());
    barrels->place().Turn({0, 0, spin_ * Time::frameTime()});
}

Gun& MakeArmoury() {
    Gun& rifle = MakeGun(Kinds[0]);
    for (const Kind& kind : std::span(Kinds).subspan(1)) MakeGun(kind);
    return rifle;
}

} // namespace Olvex::Content::Range
