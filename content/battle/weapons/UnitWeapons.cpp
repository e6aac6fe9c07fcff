/*
 * Builds the soldiers' weapons from one table. Each row names a maker, which puts together the
 * weapon's kind, shots and parts, and holds the numbers that Shape then writes into the slots.
 * TemplateOf builds a poolable template once and keeps it, while BuildInto makes a new weapon
 * under a hand at each call and doesn't make it poolable. Both go through Shape, so the same id
 * has the same slots, numbers and sounds either way.
 */
#include "content/battle/weapons/UnitWeapons.h"

#include "content/arsenal/Stock.h"
#include "content/battle/weapons/Guns.h"
#include "content/models/Rows.h"
#include "content/sounds/Sounds.h"
#include "engine/objects/Scene.h"
#include "engine/physics/Collider.h"
#include "game/battle/actors/weapons/WeaponKinds.h"

namespace Olvex::Content::UnitWeapons {

using namespace Engine;

using Game::GameWeapon;

namespace {

constexpr float LyingTime = 4; // seconds that it lies on the ground after its holder's death
constexpr int Clips = 5;       // how many clips it has at the start

// The common base of the guns that fire bullets. Kind selects the component and shells the effect
// for the empty cases; with the defaults it fits Row::make as it stands.
template <class Kind = GameWeapon, Effect shells = Effect::Shells>
GameWeapon& MakeFirearm(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make<Kind>(object, model);
    Guns::AddBullets(weapon);
    Guns::AddFirearmParts(weapon, model, shells);
    return weapon;
}

// Adds a slot for the stronger shots of an ability.
void AddSecondSlot(GameWeapon& weapon) {
    // This is set before the copy is made, so that both slots have no equip time. The copy is a
    // separate value, so adding it to the list can't disturb its source.
    weapon.projectiles.front().equipTime = 0;
    Guns::Slot strong = weapon.projectiles.front();
    strong.name = "Strong";
    weapon.projectiles.push_back(strong);
}

// A unit's damage is that of a whole shot, so each pellet does only a part of it.
GameWeapon& MakeShotgun(Object& object, const WeaponModel& model) {
    GameWeapon& weapon = MakeFirearm<Game::ShotgunGameWeapon, Effect::ShotgunShells>(object, model);
    // With 8 pellets the factor is 0.125, so a shot that hits with all of them does the full
    // damage once. Without the cast the division would be one of integers and give 0 for more than
    // one pellet.
    weapon.damageFactor = 1 / static_cast<float>(object.Need<Game::ShotgunGameWeapon>().bulletCount);
    return weapon;
}

// The second slot is added here and not in Shape, but it still gets the row's numbers, since Shape
// runs over all slots that the maker leaves behind.
GameWeapon& MakeDrumShotgun(Object& object, const WeaponModel& model) {
    GameWeapon& weapon = MakeShotgun(object, model);
    AddSecondSlot(weapon);
    return weapon;
}

GameWeapon& MakeSniperRifle(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make(object, model);
    Guns::AddRay(weapon, Round::SniperLine).automatic = 1;
    Guns::AddFirearmParts(weapon, model);
    Guns::AddLaser(weapon);
    return weapon;
}

GameWeapon& MakeBeamRifle(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make(object, model);
    Guns::AddRay(weapon, Round::ElectricBeam);
    return weapon;
}

// The revolver reloads itself, and also stops by itself after each shot, since nobody releases its trigger.
GameWeapon& MakeRevolver(Object& object, const WeaponModel& model) {
    GameWeapon& weapon = MakeFirearm(object, model);
    weapon.autoReload = true;
    weapon.projectiles.front().automatic = 1;
    // This has to follow the change to the first slot, because the strong slot is a copy of it and
    // must stop after each shot too.
    AddSecondSlot(weapon);
    return weapon;
}

GameWeapon& MakeGrenade(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make<Game::GrenadeWeapon>(object, model);
    Guns::AddGrenades(weapon, Rounds::GrenadeOf(Game::WeaponNames::Grenade));
    Guns::AddThrow(weapon);
    weapon.fuseTime = {1, 2.5f};
    return weapon;
}

GameWeapon& MakeCharge(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make<Game::ExplosionWeapon>(object, model);
    Guns::AddGrenades(weapon, Rounds::TemplateOf(Round::Charge));
    weapon.autoReload = false; // otherwise it would reappear on the ground where it was dropped
    return weapon;
}

GameWeapon& MakeGrenadeLauncher(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make(object, model);
    Guns::AddGrenades(weapon, Rounds::TemplateOf(Round::LauncherGrenade));
    Guns::AddLauncherParts(weapon, model);
    weapon.aimOffsetFactor = Guns::LobAim;
    return weapon;
}

// The round is a template argument and not a parameter, so that each instance has the plain
// signature that Row::make can point to.
template <class Kind, Round round>
GameWeapon& MakeRocketLauncher(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make<Kind>(object, model);
    Guns::AddRockets(weapon, round);
    Guns::AddLauncherParts(weapon, model);
    return weapon;
}

GameWeapon& MakeRpg(Object& object, const WeaponModel& model) {
    GameWeapon& weapon = MakeRocketLauncher<Game::RpgWeapon, Round::Rocket>(object, model);
    Guns::AddLaser(weapon);
    return weapon;
}

GameWeapon& MakeBow(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make(object, model);
    Guns::AddArrows(weapon);
    weapon.fireByAnimation = true;
    return weapon;
}

GameWeapon& MakeFlameThrower(Object& object, const WeaponModel& model) {
    auto& weapon = Guns::Make(object, model);
    Guns::AddFlames(weapon);
    return weapon;
}

// One weapon of the table. The maker decides which slots and components there are, and the numbers
// apply to each of its slots alike.
struct Row {
    UnitWeapon id;
    const char* name;
    float interval; // seconds
    int clip;
    float reloadTime;
    float accuracy;
    // A plain function pointer, which keeps the table constexpr. A maker therefore can't capture
    // anything, and gets what it needs from its two parameters or from template arguments.
    GameWeapon& (*make)(Object&, const WeaponModel&);
};

using enum UnitWeapon;

// clang-format off
constexpr Row Rows[] = {
    {Rifle,           "Rifle",           0.2f,  20,  2,    0.5f,  MakeFirearm},
    {Carbine,         "Carbine",         0.16f, 25,  2,    0.5f,  MakeFirearm},
    {Smg,             "Smg",             0.12f, 30,  1.8f, 0.35f, MakeFirearm},
    {MachineGun,      "MachineGun",      0.14f, 45,  3.5f, 0.4f,  MakeFirearm},
    {Minigun,         "Minigun",         0.08f, 90,  4.5f, 0.25f, MakeFirearm<Game::DelayedGameWeapon>},
    {SniperRifle,     "SniperRifle",     1.5f,  4,   3,    0.9f,  MakeSniperRifle},
    {BeamRifle,       "BeamRifle",       0.13f, 48,  0.8f, 0.6f,  MakeBeamRifle},
    {Shotgun,         "Shotgun",         1,     5,   3,    0,     MakeShotgun},
    {DrumShotgun,     "DrumShotgun",     0.6f,  10,  3,    0,     MakeDrumShotgun},
    {Revolver,        "Revolver",        0.3f,  6,   1.2f, 0.5f,  MakeRevolver},
    {Grenade,         "Grenade",         1,     1,   1.5f, 0.5f,  MakeGrenade},
    {Charge,          "Charge",          1,     1,   1.5f, 1,     MakeCharge},
    {GrenadeLauncher, "GrenadeLauncher", 1.2f,  2,   3,    0.5f,  MakeGrenadeLauncher},
    {Rpg,             "Rpg",             2,     1,   3,    0.7f,  MakeRpg},
    {GuidedLauncher,  "GuidedLauncher",  2,     1,   3.5f, 1,
                                         MakeRocketLauncher<Game::JavelinWeapon, Round::GuidedMissile>},
    {Bow,             "Bow",             0.5f,  12,  1.5f, 0.8f,  MakeBow},
    {FlameThrower,    "FlameThrower",    0.2f,  40,  3,    1,     MakeFlameThrower},
};
// clang-format on

GameWeapon& Shape(Object& object, const Row& row) {
    // The maker must come first, since it creates the slots. Values that it sets for the interval,
    // clip, ammunition, reload time or accuracy are overwritten below, so those belong in the
    // table.
    GameWeapon& weapon = row.make(object, WeaponModel::Of(row.id));
    for (Guns::Slot& slot : weapon.projectiles) {
        slot.fireInterval = row.interval;
        slot.clipSize = row.clip;
        // The rifle with its clip of 20 starts with 5 * 20 = 100 rounds, the launcher with a clip
        // of 1 with 5.
        slot.defaultAmmo = Clips * row.clip;
        slot.reloadTime = slot.completeReloadTime = row.reloadTime;
        slot.accuracy = row.accuracy;
    }
    Sounds::Of(row.id).AddTo(object);
    return weapon;
}

void Build(const Row& row) {
    Object& object = Object::Make(row.name);
    Shape(object, row);
    Arsenal::MakePoolable(object, LyingTime);
}

} // namespace

// NeedRow returns a reference into Rows, so the distance from its start is the index of the cached
// template: 0 for Rifle, 9 for Revolver. The rows may thus stand in another order than the enum's
// values.
Object& TemplateOf(UnitWeapon id) {
    static Ref<Object> made[std::size(Rows)];
    const Row& row = NeedRow(Rows, id, "unit weapon");
    Ref<Object>& one = made[&row - Rows];
    if (!one) one = &Templates::Make([&] { Build(row); });
    return *one;
}

// Each call adds another child to the hand. The collider is switched off because the weapon is
// held and never lies on the ground; the maker must have given it one, since it is needed here.
GameWeapon& BuildInto(Object& hand, UnitWeapon id) {
    const Row& row = NeedRow(Rows, id, "unit weapon");
    GameWeapon& weapon = Shape(hand.MakeChild(row.name), row);
    weapon.object().Need<Collider>().setEnabled(false);
    return weapon;
}

// Read from the table, so a new row appears in the list without a change here.
std::vector<UnitWeapon> Ids() { return IdsOf(Rows); }

} // namespace Olvex::Content::UnitWeapons
