// The sounds of each weapon.
#include "content/catalogue/Table.h"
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

// The sounds of a kind of weapon, by the last part of their names. An empty name stands for no sound.
struct Kind {
    // Pick puts "Shot/", "Reload/" or "Fire/" before these names. Names left out at the end of a
    // row are empty.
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

constexpr float SiblingStep = 0.75f; // semitones between weapons of the same kind

// The kind is found by the column Action of Weapons.tsv, or else by the column Type.
constexpr std::pair<std::string_view, Kind> Arsenal[] = {
    {"Revolver", Revolver},        {"AssaultRifle", Rifle},    {"SMG", Smg},         {"LMG", MachineGun},
    {"Minigun", Minigun},          {"SniperRifle", Sniper},    {"Shotgun", Shotgun}, {"Grenade", Thrown},
    {"GrenadeLauncher", Launcher}, {"RocketLauncher", Rocket}, {"Handgun", Pistol},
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

// Only the shots and the roar are transposed. Reloading and the empty click keep their original
// pitch, so weapons of different pitch share those clips.
OfWeapon Pick(const Kind& kind, float semitones) {
    const auto reload = [](std::string_view name) { return name.empty() ? Clip() : Of("Reload/" + std::string(name)); };
    const auto roar = [&](const char* stage) {
        // The stage is put behind the name: "Minigun" gives Fire/MinigunStart, Fire/Minigun and
        // Fire/MinigunStop. The kit must have all three, since an unknown name throws.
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

// Returns a reference into Arsenal, whose address tells the kinds apart. The first row that equals
// either column wins, so the order of the rows matters: a weapon with the Action Revolver and the
// Type Handgun is a Revolver because that row comes before Handgun.
const Kind& KindOf(const Table::Row& weapon) {
    for (const auto& [name, kind] : Arsenal) {
        if (name == weapon.Find<std::string>("Action") || name == weapon.Get<std::string>("Type")) return kind;
    }
    weapon.Refuse("Type", "nobody knows how it sounds");
}

} // namespace

// Among weapons of the same kind, the one with most damage has the lowest pitch.
OfWeapon Of(Game::WeaponNames id) {
    static const Table weapons("Weapons");
    // Rows carry the number of the enum value as text, so the id is turned into digits for the
    // search.
    const auto own = std::ranges::find(weapons, std::to_string(static_cast<int>(id)), &Table::Row::id);
    if (own == weapons.end()) ThrowUnknown("sounds for the weapon", id);

    const Kind& kind = KindOf(*own);
    std::vector<Table::Row> siblings;
    // KindOf runs for each row of the table, so a row without a known kind is refused even when
    // another weapon is asked for.
    std::ranges::copy_if(weapons, std::back_inserter(siblings),
                         [&](const Table::Row& each) { return &KindOf(each) == &kind; });
    // Weapons with equal Punch stay in the order of the table, so each keeps a fixed pitch of its
    // own.
    std::ranges::stable_sort(siblings, std::greater(), [](const Table::Row& each) { return each.Get<int>("Punch"); });
    const auto place = std::ranges::find(siblings, own->id(), &Table::Row::id) - siblings.begin();
    // Centres the pitches around the original: with five siblings the steps run from -2 to 2, thus
    // from -1.5 to 1.5 semitones; with four, from -2 to 1; a single weapon stays at 0. The count
    // must be signed for the negative steps.
    return Pick(kind, SiblingStep * static_cast<float>(place - std::ssize(siblings) / 2));
}

OfWeapon Of(UnitWeapon id) {
    const auto& row = NeedRow(Issued, id, "sounds for the unit weapon");
    return Pick(row.kind, row.semitones);
}

void OfWeapon::AddTo(Object& weapon) const {
    using namespace Framework::Weapons;
    if (!weapon.Find<SoundSource>()) weapon.Add<SoundSource>([](SoundSource& source) { source.spatialBlend = 0.8f; });
    weapon.Add<Framework::PitchListener>();
    // One set of sounds for each entry in `projectiles`, and a single set if there are none or no
    // Weapon. The Weapon must therefore have its projectiles before this call.
    const size_t slots = std::max<size_t>(weapon.Find<Weapon>() ? weapon.Find<Weapon>()->projectiles.size() : 0, 1);
    // The loop alone decides: a weapon of the kind Minigun gets WeaponLoopSound although it has
    // shots too.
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
