/*
 * Assigns each unit and soldier a name, a weapon and an outfit, in two tables that the functions
 * at the end search by id. An outfit starts with the look (build, skin, hair, sleeves, uniform,
 * and sometimes a rank), followed by lists of pieces: first those for the face and head, then
 * gear. The pieces are functions that draw into a model later, so nothing is drawn here. Both
 * tables are static and constant and are filled at the first call, so references to their roles
 * stay valid while the program runs.
 */
#include "content/models/figures/dress/Cast.h"

#include "content/models/Rows.h"
#include "content/models/figures/FigureModel.h"
#include "content/models/figures/dress/Faces.h"
#include "content/models/figures/dress/Gear.h"
#include "content/models/figures/dress/Headgear.h"

namespace Olvex::Content {

using Game::SoldierNames;
using Game::UnitNames;

namespace {

using namespace Faces;
using namespace Gear;
using namespace Headgear;
using enum Look::Rank;
using enum Look::Sleeves;
using Arms = UnitWeapon;

// Skin and hair
constexpr Paint Pale = 0xf0c9ad, Fair = 0xe6b291, Tanned = 0xd19c75, Brown = 0xb07f5e, Dark = 0x8c634b;
// Hair colours also tint beards and stubble, not only the hair on top. Several figures share a
// shade: a change to Silver shows on VeteranParatrooper, VeteranSniper and Shooter1.
constexpr Paint Raven = 0x302a31, Chestnut = 0x4a3022, Ginger = 0xb5561f, Blond = 0xd6a94a, Silver = 0xb9b8b6;

// clang-format off
//                          shirt     trousers  vest      trim
constexpr Uniform Field    {0x73804f, 0x66733f, 0xb09660, 0x5f402b};
// Uniforms are plain values that the rows below copy, either as the outfit's own colours or among
// the further skins. Forest, for example, is what ShooterLMGSoldier wears, and a choice for
// ExplosiveGrenadeSoldier.
constexpr Uniform Forest   {0x687a4a, 0x5c6a43, 0x484d3f, 0x5f402b};
constexpr Uniform Moss     {0x7c8553, 0x6b7346, 0x567a3a, 0x5a3d2b};
constexpr Uniform Desert   {0xc4a772, 0xb0935f, 0x6a5238, 0x6d4a30};
constexpr Uniform Dune     {0xb59d6e, 0x9c8558, 0xc9b07a, 0x6d4a30};
constexpr Uniform Urban    {0x747b8a, 0x5c6271, 0x3f434f, 0x55402f};
constexpr Uniform Navy     {0x506487, 0x42516f, 0x363d4d, 0x3d3d46};
constexpr Uniform Night    {0x4b4e5a, 0x444651, 0x737a88, 0x383840};
// A change here reaches far: this is the own uniform of VeteranSniper and Dervoli2, and a further
// skin of five units, from ShooterSniperSoldier to RusherShield.
constexpr Uniform Winter   {0xd5d8d9, 0xbcc3c9, 0x8793a0, 0x55505a};
constexpr Uniform Biker    {0xcfc8b8, 0x474b58, 0x7a4b2e, 0x3f3029};
constexpr Uniform Ranch    {0xc9b28a, 0x56627a, 0x96522f, 0x70482c};
// Worn by both flamers and by IVRocketMan, but not offered as a further skin to other units.
constexpr Uniform Furnace  {0xd9822b, 0xc77426, 0x3d3a3c, 0x4a382e};
constexpr Uniform Foil     {0xb9bec4, 0xa3a9b1, 0x45474e, 0x3a3a40};
constexpr Uniform Lagoon   {0x4f8583, 0x416a6c, 0x333c44, 0x3c3833};
// In this uniform and the next two, the third colour is also that of face cloths, because
// Faces::Rag takes its paint from the vest. A new vest colour here therefore changes the masks of
// invaders as well.
constexpr Uniform Ash      {0x625b5e, 0x504b50, 0x9c8562, 0x4c3a2e};
constexpr Uniform Mud      {0x866f54, 0x66574a, 0x4d4950, 0x46362b};
constexpr Uniform Plum     {0x6d5472, 0x4f4756, 0x857f65, 0x46362b};
// clang-format on

template <class Id>
struct Row {
    // What the lookups compare. An id that has no row makes RoleOf and IsInvader throw, so a new
    // value of the enum needs a row before its figure is requested.
    Id id;
    // The rows fill this by position: name, weapon, outfit, further skins, left weapon, hair. To
    // reach a later field, the ones before it must be written, which is why VeteranSWAT has an
    // empty {} for the skins in front of its shield. The same holds within a look: Regular is
    // written out just where another number follows the rank.
    Role role;
};

// To be recognisable from afar, units differ in build, headgear, what is on their back, and weapon.
const auto& Units() {
    using enum UnitNames;
    // clang-format off
    static const Row<UnitNames> rows[] = {
        // Shooters
        {ShooterLMGSoldier, {"Machine gunner", Arms::MachineGun,
            {{1.3f, Brown, Raven, Bare, Forest}, {Buzz, Beard, Headband}, {FlakVest, Cartridges, AmmoBox}}, {Mud, Urban}}},
        {ShooterSniperSoldier, {"Sniper", Arms::SniperRifle,
            {{.9f, Fair, Chestnut, Long, Moss}, {LeafyHood, Scarf}, {Harness, Ghillie}}, {Ash, Dune, Winter}}},
        {ShooterCyborg, {"Cyborg", Arms::BeamRifle,
            {{1.1f, Pale, Raven, Metal, Night}, {SteelSkull}, {Reactor}, {Apron}}}},

        // Defenders
        {DefenderRifleSoldier, {"Guard", Arms::Rifle,
            {{1, Fair, Chestnut, Rolled, Field}, {Nape, Helmet}, {Vest, Pack}, {BeltPouches}}, {Urban, Desert, Winter}}},
        {DefenderShotgunSoldier, {"Bodyguard", Arms::DrumShotgun,
            {{1.2f, Tanned, Raven, Long, Navy}, {Nape, Handlebar, SteelPot}, {FlakVest, Shells}, {Apron, BeltPouches}}, {Lagoon, Winter}}},
        {DefenderArcher, {"Archer", Arms::Bow,
            {{.92f, Tanned, Chestnut, Bare, {0x6b7346, 0x5a4c3a, 0x8a6238, 0x4f3626}}, {FeatheredHood, WarPaint}, {Quiver}, {CoatTails}}, {Plum}}},

        // Explosives
        {ExplosiveGrenadeSoldier, {"Grenadier", Arms::Grenade,
            {{1.04f, Pale, Ginger, Rolled, Desert}, {Nape, Beard, Beanie}, {Harness, Grenades, Satchel}, {BeltPouches}}, {Forest, Urban}}},
        {ExplosiveRpgSoldier, {"RPG soldier", Arms::Rpg,
            {{1, Tanned, Raven, Rolled, {0x9c8558, 0x8a7650, 0x54432f, 0x5a3d2b}}, {Nape, Goatee, Cap}, {Vest, Rockets}}, {Ash, Winter}}},
        {ExplosiveGrenadeLauncher, {"Jet trooper", Arms::GrenadeLauncher,
            {{1, Fair, Chestnut, Long, Foil}, {PilotHelmet}, {FlakVest, Jets}}, {Night}}},
        {ExplosiveRocketSoldier, {"Rocket soldier", Arms::GuidedLauncher,
            {{1.12f, Dark, Raven, Long, Lagoon}, {Nape, ScoutHelmet}, {FlakVest, Radar}, {BeltPouches}}, {Navy}}},

        // Rushers
        {RusherShotgun, {"Shotgun rusher", Arms::Shotgun,
            {{.98f, Pale, Blond, Bare, Biker}, {Nape, Stubble, Shades, Bandana}, {Jacket, Shells}}, {Night, Field}}},
        {RusherParatrooper, {"Paratrooper", Arms::Carbine,
            {{1, Fair, Raven, Rolled, Moss}, {Nape, Moustache, Beret}, {Harness, Parachute}}, {Dune, Urban}}},
        {RusherShield, {"Shield trooper", Arms::Smg,
            {{1.14f, Tanned, Raven, Long, Navy}, {RiotHelmet}, {FlakVest}, {Apron, BeltPouches}}, {Night, Winter}, Arms::Shield}},
        {RusherDoubleRevolver, {"Gunslinger", Arms::Revolver,
            {{.94f, Tanned, Chestnut, Long, Ranch}, {Nape, Stubble, Cigar, Stetson}, {Poncho}, {Holsters}}, {Night}, Arms::Revolver}},
        {RusherFlamer, {"Flame trooper", Arms::FlameThrower,
            {{1.18f, Tanned, Raven, Long, Furnace}, {GasMask, Helmet}, {FlakVest, Tanks}, {Apron}}, {Foil}}},

        // Veterans: like the unit that they come from, but broader and in armour
        {GreateGrenader, {"Great grenadier", Arms::Grenade,
            {{1.26f, Pale, Ginger, Long, Desert, Veteran}, {Nape, LongBeard, EyePatch, Beanie}, {Plates, Grenades, Satchel}, {Apron}}}},
        {RaTaTaTa, {"Veteran gunner", Arms::Minigun,
            {{1.42f, Brown, Raven, Long, Forest, Veteran}, {BlastHelmet}, {Plates, Cartridges, AmmoBox}}}},
        {VeteranParatrooper, {"Veteran paratrooper", Arms::Carbine,
            {{1.2f, Fair, Silver, Long, Moss, Veteran}, {Nape, Handlebar, Scar, Beret}, {Plates, Parachute}}}},
        {VeteranSniper, {"Veteran sniper", Arms::SniperRifle,
            {{1.12f, Fair, Silver, Long, Winter, Veteran}, {LeafyHood, Beard, EyePatch}, {Plates, Ghillie}}}},
        {VeteranSWAT, {"Veteran shield", Arms::Smg,
            {{1.32f, Dark, Raven, Long, Night, Veteran}, {GuardHelmet, Shades}, {Plates, Cape}, {Apron}}, {}, Arms::Shield}},
        {VeteranFlamable, {"Veteran flamer", Arms::FlameThrower,
            {{1.36f, Tanned, Raven, Long, Furnace, Veteran}, {GasMask, SteelPot}, {Plates, Tanks}}}},

        // Crews
        {HelicopterGunner, {"Door gunner", Arms::Minigun,
            {{1.05f, Fair, Chestnut, Long, Forest}, {PilotHelmet, Moustache}, {Vest}, {BeltPouches}}}},
        {HelicopterRopeSoldier, {"Rope soldier", Arms::MachineGun,
            {{1.08f, Fair, Raven, Long, Night}, {Scarf, NightHelmet}, {FlakVest, Rope}, {BeltPouches}}}},

        // Invaders: ragged and masked
        {ISISDefenderRifleSoldier, {"Invader rifleman", Arms::Rifle,
            {{.96f, Fair, Raven, Long, Ash, Invader}, {Balaclava, Headband}, {Harness, Rags}, {Tatters}}}},
        {ISISExplosiveGrenadeSoldier, {"Invader grenadier", Arms::Grenade,
            {{1, Pale, Raven, Bare, Plum, Invader}, {Crest, Rag}, {Grenades, Satchel}, {Tatters}}}},
        {ISISExplosiveRpgSoldier, {"Invader rocketeer", Arms::Rpg,
            {{.9f, Tanned, Chestnut, Rolled, Mud, Invader}, {Nape, Rag, DustGoggles, TurnedCap}, {Rags, Rockets}, {Tatters}}}},
        {ISISRusherShotgun, {"Invader shotgun", Arms::Shotgun,
            {{1.06f, Fair, Raven, Bare, Ash, Invader}, {Nape, Bandana, HockeyMask}, {Scrap}, {Tatters}}}},
        {ISISShooterLMGSoldier, {"Invader gunner", Arms::MachineGun,
            {{1.32f, Pale, Raven, Bare, Mud, Invader}, {Nape, HornedPot, Rag}, {Scrap, Cartridges, AmmoBox}, {Tatters}}}},
        {ISISShooterSniperSoldier, {"Invader sniper", Arms::SniperRifle,
            {{.88f, Pale, Raven, Long, Ash, Invader}, {Nape, Rag, DustGoggles, Boonie}, {Harness, Rags}, {CoatTails, Tatters}}}},
        {ISISRusherSuicide, {"Invader bomber", Arms::Charge,
            {{.92f, Pale, Raven, Bare, Plum, Invader}, {Bandana, WeldingMask}, {Dynamite, Keg}, {Tatters}}}},
    };
    // clang-format on
    return rows;
}

// The soldiers of players have nothing on their head and back, since players choose items for these places.
Role Commander(const char* name, Piece hair, Outfit outfit) {
    // The hair is passed apart from the outfit, because it is the part that can be coloured. The
    // outfit still contains Nape or Bald, which don't belong to that piece and so stay when it is
    // hidden below a helmet. Further skins and a left weapon are left at their defaults, so these
    // soldiers have neither.
    return {.name = name, .weapon = Arms::Carbine, .outfit = std::move(outfit), .hair = hair};
}

// The table has two kinds of rows. Those made with Commander share the carbine and have separate
// hair. The commanders of invasions are written out as full roles, with their own weapons, with
// headgear or masks in the outfit, and without separate hair. What makes them invaders is the rank
// in their look and not their name or place in the table, so a new one must have Invader there.
const auto& Soldiers() {
    using enum SoldierNames;
    // clang-format off
    static const Row<SoldierNames> rows[] = {
        {Tolvaren, Commander("Tolvaren", Quiff,
            {{1.06f, Fair, Chestnut, Rolled, Field}, {Nape, Beard}, {Vest}, {BeltPouches}})},
        {Dervoli, Commander("Dervoli", Mane,
            {{1.04f, Tanned, Raven, Long, {0x7d8590, 0x4b505c, 0x6e4a30, 0x3f3029}, Regular, 18}, {Nape, Stubble, Scar}, {Jacket, FurCollar}})},
        {Ozbelin, Commander("Ozbelin", Ponytail,
            {{.9f, Pale, Raven, Long, Lagoon, Regular, 8}, {Nape, WarPaint}, {Harness}, {BeltPouches}})},
        {Shooter1, Commander("Shooter1", Parting,
            {{1, Pale, Silver, Long, Dune, Regular, 2}, {Nape, Handlebar}, {Tunic}, {BeltPouches}})},
        {MainChar01, Commander("MainChar01", Curls,
            {{1.1f, Tanned, Raven, Bare, {0xb9703a, 0x55504a, 0x4a3a30, 0x4a3426}}, {Nape, LongBeard}, {Harness}, {Apron}})},
        {MainChar02, Commander("MainChar02", FlatTop,
            {{1.16f, Dark, Raven, Bare, Forest, Regular, 16}, {Nape, Goatee}, {FlakVest}, {BeltPouches}})},
        {MainChar03, Commander("MainChar03", Spikes,
            {{.96f, Pale, Blond, Long, Navy, Regular, 6}, {Nape}, {Vest}, {BeltPouches}})},
        {MainChar04, Commander("MainChar04", TopKnot,
            {{.98f, Brown, Raven, Rolled, Desert}, {Nape, Moustache}, {Poncho}, {BeltPouches}})},
        {MainChar05, Commander("MainChar05", Mohawk,
            {{1.12f, Fair, Ginger, Metal, Urban, Regular, 20}, {Bald, Stubble, EyePatch}, {FlakVest}, {Holsters}})},

        // Second versions of soldiers above
        {Tolvaren2, Commander("Tolvaren2", Quiff,
            {{1.12f, Fair, Chestnut, Long, Navy, Veteran}, {Nape, Beard, Scar}, {Plates}})},
        {Dervoli2, Commander("Dervoli2", Mane,
            {{1.1f, Tanned, Raven, Long, Winter, Regular, 18}, {Nape, Goatee, Scar, WarPaint}, {Vest, FurCollar}, {CoatTails}})},

        // The commanders of invasions
        {IVShooterRifle, {"IVShooterRifle", Arms::Rifle,
            {{1.1f, Fair, Raven, Long, Ash, Invader}, {Nape, Beret, Skull}, {Scrap, Rags, Banner}, {Tatters}}}},
        {IVGrenadier, {"IVGrenadier", Arms::Grenade,
            {{1.14f, Pale, Raven, Bare, Plum, Invader}, {Crest, GasMask}, {Grenades, Keg}, {Tatters}}}},
        {IVMachinGunner, {"IVMachinGunner", Arms::Minigun,
            {{1.42f, Tanned, Raven, Bare, Mud, Invader}, {Nape, HornedPot, Skull}, {Scrap, Cartridges, FurCollar, AmmoBox}, {Tatters}}}},
        {IVSniperMan, {"IVSniperMan", Arms::SniperRifle,
            {{.94f, Pale, Raven, Long, Night, Invader}, {LeafyHood, Skull}, {Harness, Ghillie}, {Tatters}}}},
        {IVShotguner, {"IVShotguner", Arms::DrumShotgun,
            {{1.26f, Brown, Raven, Bare, Biker, Invader}, {Crest, HockeyMask}, {Jacket, Shells, Blades}, {Tatters}}}},
        {IVRocketMan, {"IVRocketMan", Arms::Rpg,
            {{1.18f, Fair, Raven, Long, Furnace, Invader}, {Bandana, WeldingMask}, {Scrap, Rockets, Banner}, {Tatters}}}},
        {IVGrenadeLauncherMan, {"IVGrenadeLauncherMan", Arms::GrenadeLauncher,
            {{1.22f, Pale, Ginger, Metal, Mud, Invader}, {Nape, LongBeard, DustGoggles, SteelPot}, {Rags, Grenades, Satchel}, {Tatters}}}},
        {IVHandGunner, {"IVHandGunner", Arms::Revolver,
            {{.98f, Tanned, Raven, Long, Night, Invader}, {Nape, Scarf, EyePatch, Stetson}, {Rags, Cartridges, Cape}, {Holsters}}}},
    };
    // clang-format on
    return rows;
}

} // namespace

// The reference points into the static table, so callers can keep it, and the outfit isn't copied.
const Role& RoleOf(UnitNames id) { return NeedRow(Units(), id, "figure for unit").role; }

// Defined here and not with the rest of FigureModel because the tables are visible only in this
// file. A unit is listed as soon as it has a row.
std::vector<UnitNames> FigureModel::UnitIds() { return IdsOf(Units()); }

// The type of the id selects the table: this overload searches the soldiers and never the units,
// even if two ids have the same number.
const Role& RoleOf(SoldierNames id) { return NeedRow(Soldiers(), id, "soldier").role; }

// This includes the commanders of invasions. Callers that want only soldiers for players have to
// leave out those for which IsInvader is true.
std::vector<SoldierNames> FigureModel::SoldierIds() { return IdsOf(Soldiers()); }

// The rank in the look decides, so ISISRusherSuicide is an invader, while VeteranSWAT, whose rank
// is Veteran, isn't. An unknown id throws and doesn't count as false.
bool IsInvader(UnitNames id) { return RoleOf(id).outfit.look.rank == Invader; }

// True for IVSniperMan, for example, and false for Tolvaren2, whose rank is Veteran. Changing a
// rank in the table therefore changes more than the clothes, as it also decides whether a soldier
// can wear chosen items.
bool IsInvader(SoldierNames id) { return RoleOf(id).outfit.look.rank == Invader; }

} // namespace Olvex::Content
