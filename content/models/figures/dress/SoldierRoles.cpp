// The soldiers that a commander can be. A player's own go bareheaded and with a free back, for what he puts on them.
#include "content/models/Rows.h"
#include "content/models/figures/FigureModel.h"
#include "content/models/figures/dress/Cast.h"
#include "content/models/figures/dress/Faces.h"
#include "content/models/figures/dress/Gear.h"
#include "content/models/figures/dress/Headgear.h"

namespace Olvex::Content {

using Game::SoldierNames;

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

// Local to this file, as the table of units has a Row of its own with the same name and another
// type of id.
struct Row {
    // The key by which RoleOf finds the row, so each id may stand here only once.
    SoldierNames id;
    Role role;
};

// Fills in what the players' soldiers have in common, the carbine, and names the fields so that
// the rest of Role keeps its defaults. The hair is passed apart from the outfit and isn't in the
// list of head pieces. The outfit is taken by value because the table builds it in place and it
// can then be moved on.
Role Commander(const char* name, Piece hair, Outfit outfit) {
    return {.name = name, .weapon = Arms::Carbine, .outfit = std::move(outfit), .hair = hair};
}

// The table is built at the first call and lives until the program ends, so references into it
// stay valid. The values of a Look stand in the order of its fields: build, skin, hair, sleeves,
// uniform, rank, frown. Whoever wants another frown must therefore write the rank too, as in
// `Regular, 18`; otherwise it is 12. Leaders of invasions don't use Commander: they bring their
// own weapon, and their headgear and back pieces are in the lists.
const auto& Rows() {
    using enum SoldierNames;
    // clang-format off
    static const Row rows[] = {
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

        // Second editions
        {Tolvaren2, Commander("Tolvaren2", Quiff,
            {{1.12f, Fair, Chestnut, Long, Navy, Veteran}, {Nape, Beard, Scar}, {Plates}})},
        {Dervoli2, Commander("Dervoli2", Mane,
            {{1.1f, Tanned, Raven, Long, Winter, Regular, 18}, {Nape, Goatee, Scar, WarPaint}, {Vest, FurCollar}, {CoatTails}})},

        // The leaders of invasions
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

// The reference leads into the static table, so callers needn't copy the role. The type of the id
// selects between this overload and the one for units.
const Role& RoleOf(SoldierNames id) { return NeedRow(Rows(), id, "soldier").role; }

// Taken from the table, so a new row shows up here by itself. The result holds the leaders of
// invasions as well as the soldiers for players.
std::vector<SoldierNames> FigureModel::SoldierIds() { return IdsOf(Rows()); }

} // namespace Olvex::Content
