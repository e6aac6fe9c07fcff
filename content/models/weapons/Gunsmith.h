// What the files of this folder share to build the models of weapons. Others use WeaponModel.h.
#pragma once

#include "content/models/Metalwork.h"
#include "content/models/Palette.h"
#include "content/models/Rows.h"
#include "content/models/weapons/WeaponModel.h"

namespace Olvex::Content {

struct WeaponDraft {
    WeaponModel measures; // its meshes aren't set yet
    Model body{Model::ForAnyDistance};
    Model magazine{Model::ForAnyDistance};
    Model barrels{Model::ForAnyDistance};
};

// The colours of a weapon. None of them is the blue or red of a side.
struct Livery {
    Paint metal;
    Paint furniture;
    Paint accent;
};

namespace Liveries {
using namespace Palette;
constexpr Paint Coal = 0x2c2f37, Slate = 0x4d5561, Chrome = 0xc3cad2, Ivory = 0xece6d8;
constexpr Paint Amber = 0xff9420, Mint = 0x4ff0cc, Lime = 0xb4e83c, Violet = 0xb070f5;

constexpr Livery Timber{Gunmetal, Wood, Steel};
constexpr Livery Walnut{Slate, 0x70402a, Brass};
constexpr Livery Birch{Gunmetal, 0xd3a05c, Steel};
constexpr Livery Plum{Slate, 0x6b3a44, 0xc9722e};
constexpr Livery Black{Slate, Coal, Steel};
constexpr Livery Army{Gunmetal, Olive, Tan};
constexpr Livery Forest{Coal, 0x3f6b47, Lime};
constexpr Livery Desert{Gunmetal, Tan, 0x7d6238};
constexpr Livery Dune{0xa78c58, 0xd9c08a, Coal};
constexpr Livery Urban{Coal, 0x7d8794, Amber};
constexpr Livery Wasp{Coal, Hazard, Coal};
constexpr Livery Rescue{Gunmetal, 0xe8792a, Ivory};
constexpr Livery Arctic{Slate, 0xe4e9ee, Mint};
constexpr Livery Lagoon{Coal, 0x23938d, Ivory};
constexpr Livery Night{Coal, 0x4a3f6e, Violet};
constexpr Livery Silver{Chrome, Coal, Brass};
constexpr Livery Royal{Brass, Coal, 0xffe08a};
constexpr Livery Parade{Brass, Ivory, Coal};
} // namespace Liveries

// Each returns false if the id belongs to another kind of weapon.
bool DraftLongGun(WeaponDraft& draft, Game::WeaponNames id);
bool DraftHandgun(WeaponDraft& draft, Game::WeaponNames id);
bool DraftGrenade(WeaponDraft& draft, Game::WeaponNames id);
bool DraftRocketLauncher(WeaponDraft& draft, Game::WeaponNames id);

// Weapons that only units have.
void DraftFlameThrower(WeaponDraft& draft);
void DraftBow(WeaponDraft& draft);
void DraftShield(WeaponDraft& draft);
void DraftCharge(WeaponDraft& draft);

constexpr Vector3 BowTip(0, 0.57f, -0.18f); // the end of the string at the upper limb

void AddPistolGrip(Model& model, Paint grip, Paint guard); // includes the trigger guard

} // namespace Olvex::Content
