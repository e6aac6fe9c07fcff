// The soldiers among the units. Build, headgear, back and weapon tell the role from afar.
#include "content/models/Rows.h"
#include "content/models/figures/FigureModel.h"
#include "content/models/figures/dress/Cast.h"
#include "content/models/figures/dress/Faces.h"
#include "content/models/figures/dress/Gear.h"
#include "content/models/figures/dress/Headgear.h"

namespace Olvex::Content {

using Game::UnitNames;

namespace {

using namespace Complexions;
using namespace Faces;
using namespace Gear;
using namespace HairColors;
using namespace Headgear;
using namespace Uniforms;
using enum Look::Rank;
using enum Look::Sleeves;
using Arms = UnitWeapon;

// Connects a unit with its looks and weapons. The unnamed namespace is needed, because the table
// of soldiers defines a Row and a Rows() too, with another type of id; without it, the two
// definitions would clash.
struct Row {
    // RoleOf searches by this value and UnitIds lists it. A second row with the same id would add
    // a duplicate to that list, so keep one row for each unit.
    UnitNames id;
    // Written by position in the table: name, weapon, outfit, then a list of further uniforms and
    // a second weapon. The last two can be left out. To give a second weapon without further
    // uniforms, an empty list has to hold the place, as the veteran with the shield does. The
    // gunslinger names the revolver twice, once for each of these weapon fields.
    Role role;
};

// Built once, at the first call, and returned by reference with its size, so that the lookups can
// go through the rows. An outfit is a Look followed by the pieces for head, chest and hips; a list
// left out at the end stays empty, as the hips of the machine gunner do. A Look ends with the
// uniform or the rank here, so every unit keeps the default frown of 12. Hair such as Nape or Buzz
// is an ordinary piece in the head list. Veterans and invaders have to state their rank, because
// armour, rags and spikes on the limbs depend on it and not on the listed pieces.
const auto& Rows() {
    using enum UnitNames;
    // clang-format off
    static const Row rows[] = {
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

        // Veterans: their base kinds, broader and in plates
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

} // namespace

// Hands out the role within the static table, not a copy, so it can be kept for as long as the
// program runs and mustn't be changed. The text tells NeedRow what kind of thing was looked up. A
// unit that is to be drawn as a soldier needs a row above before its id is passed here.
const Role& RoleOf(UnitNames id) { return NeedRow(Rows(), id, "figure for unit").role; }

// Derives the ids from the same table that RoleOf searches, so each id in this list has a role.
// Units without a row, whatever else the enum contains, don't appear, and a new row needs no
// second entry elsewhere in this file.
std::vector<UnitNames> FigureModel::UnitIds() { return IdsOf(Rows()); }

} // namespace Olvex::Content
