// Which weapon sounds how.
#include "content/models/Rows.h"
#include "content/sounds/rows/Rows.h"
#include "engine/sound/SoundSource.h"
#include "framework/gameplay/weapons/Weapon.h"
#include "framework/gameplay/weapons/sounds/WeaponLoopSound.h"
#include "framework/gameplay/weapons/sounds/WeaponSound.h"
#include "framework/presentation/audio/PitchListener.h"

using namespace Engine;

namespace Olvex::Content::Sounds {

namespace {

using enum Game::WeaponNames;

// By the last part of their names; an empty one is not heard.
struct Kind {
    std::string_view shot, reload, completeReload, roar;
};

constexpr Kind Rifle{"Rifle", "Rifle", "RifleEmpty"};
constexpr Kind Smg{"Smg", "Pistol", "Rifle"};
constexpr Kind MachineGun{"MachineGun", "Belt"};
constexpr Kind Minigun{"Minigun", "Belt", "", "Minigun"};
constexpr Kind Sniper{"Sniper", "Bolt"};
constexpr Kind Shotgun{"Shotgun", "Shells"};
constexpr Kind Thrown{"Throw", "Pin"};
constexpr Kind Launcher{"Launcher", "Launcher"};
constexpr Kind Rocket{"Rocket", "Rocket"};
constexpr Kind Pistol{"Pistol", "Pistol"};
constexpr Kind Revolver{"Revolver", "Revolver"};

constexpr float SiblingStep = 0.75f; // semitones

// From the one that hits hardest, which sounds lowest, to the lightest.
const struct {
    Kind kind;
    std::vector<Game::WeaponNames> siblings;
} Arsenal[] = {
    {Rifle, {G3, Scarh, A4, M16, Ak47, SAR17, Scv, ScionSR, M4, DragonFly}},
    {Smg, {SM3, AK74, G36C, SN6, MP5, MP7, RSPN101, UZI}},
    {MachineGun, {G3A3, M240, RPK, MK60, Ultramax, MG42}},
    {Minigun, {Heavy, Xotbr16}},
    {Sniper, {MK2, Fantom, M24, Springfield, Synergy, Kusanagi, Winch20, Dragonov}},
    {Shotgun, {Replica, ARX, W97, EL10, Remington870, AShot, SuperNova, M1014, Marshall}},
    {Thrown, {M34, Minefield, FragGrenade, IncendiaryGrenade, Grenade, StingGrenade, FlashGrenade, SmokeGrenade}},
    {Launcher, {M79, TitanTriple, DpPulse, CornerShot, ITAG, M320}},
    {Rocket, {Javelin, RLauncher, Jaw, RPG, Lazooka, ATWRocketLauncher, Cerberus}},
    {Pistol, {Glock, PM, Beretta, Nova}},
    {Revolver, {Magnum, Rovelver}},
};

constexpr struct {
    UnitWeapon id;
    Kind kind;
    float semitones = 0;
} Issued[] = {
    {UnitWeapon::Rifle, Rifle},
    {UnitWeapon::Carbine, Rifle, 3},
    {UnitWeapon::Smg, Smg},
    {UnitWeapon::MachineGun, MachineGun},
    {UnitWeapon::Minigun, Minigun},
    {UnitWeapon::SniperRifle, Sniper},
    {UnitWeapon::BeamRifle, {"Beam", "Cell"}},
    {UnitWeapon::Shotgun, Shotgun},
    {UnitWeapon::DrumShotgun, {"Shotgun", "Rifle", "RifleEmpty"}, 3},
    {UnitWeapon::Grenade, Thrown},
    {UnitWeapon::GrenadeLauncher, Launcher},
    {UnitWeapon::Rpg, Rocket},
    {UnitWeapon::GuidedLauncher, Rocket, -2.25f},
    {UnitWeapon::Revolver, Revolver},
    {UnitWeapon::Bow, {"Bow", "Arrow"}},
    {UnitWeapon::FlameThrower, {"", "Tank", "", "Flame"}},
    {UnitWeapon::Shield, {"Bash", "Switch"}},
    {UnitWeapon::Charge, Thrown, -3},
};

OfWeapon Pick(const Kind& kind, float semitones) {
    const auto reload = [](std::string_view name) { return name.empty() ? Clip() : Of("Reload/" + std::string(name)); };
    const auto roar = [&](const char* stage) {
        return kind.roar.empty() ? Clip() : Transposed("Fire/" + std::string(kind.roar) + stage, semitones).front();
    };
    return {.shots = kind.shot.empty() ? Clips() : Transposed("Shot/" + std::string(kind.shot), semitones),
            .start = roar("Start"),
            .loop = roar(""),
            .stop = roar("Stop"),
            .reload = reload(kind.reload),
            .completeReload = reload(kind.completeReload),
            .empty = reload("Empty")};
}

} // namespace

OfWeapon Of(Game::WeaponNames id) {
    for (const auto& [kind, siblings] : Arsenal) {
        const auto found = std::ranges::find(siblings, id);
        if (found == siblings.end()) continue;
        return Pick(kind, SiblingStep * static_cast<float>(found - siblings.begin() - std::ssize(siblings) / 2));
    }
    ThrowUnknown("sounds for the weapon", id);
}

OfWeapon Of(UnitWeapon id) {
    const auto& row = NeedRow(Issued, id, "sounds for the unit weapon");
    return Pick(row.kind, row.semitones);
}

void OfWeapon::AddTo(Object& weapon) const {
    using namespace Framework::Weapons;
    if (!weapon.Find<SoundSource>()) weapon.Add<SoundSource>([](SoundSource& source) { source.spatialBlend = 0.8f; });
    weapon.Add<Framework::PitchListener>();
    const size_t slots = std::max<size_t>(weapon.Find<Weapon>() ? weapon.Find<Weapon>()->projectiles.size() : 0, 1);
    if (loop) {
        weapon.Add<WeaponLoopSound>([&](WeaponLoopSound& sound) {
            sound.sounds.assign(slots, {start, loop, stop, reload, completeReload});
            sound.emptySound = empty;
        });
    } else {
        weapon.Add<WeaponSound>([&](WeaponSound& sound) {
            sound.sounds.assign(slots, {reload, completeReload, shots});
            sound.emptySound = empty;
        });
    }
}

} // namespace Olvex::Content::Sounds
