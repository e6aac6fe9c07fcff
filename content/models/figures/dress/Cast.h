// Who wears and carries what.
#pragma once

#include <optional>

#include "content/models/figures/dress/Outfit.h"
#include "content/models/weapons/WeaponModel.h"
#include "game/state/SoldierNames.h"
#include "game/state/UnitNames.h"

namespace Olvex::Content {

struct Role {
    const char* name;
    UnitWeapon weapon;
    Outfit outfit;
    std::vector<Uniform> furtherSkins = {}; // the enemy wears the first of them, unless the player does
    std::optional<UnitWeapon> leftWeapon = {};
    Piece hair = nullptr; // that can be dyed
};

// An unknown id is an error.
const Role& RoleOf(Game::UnitNames id);
const Role& RoleOf(Game::SoldierNames id);

namespace Complexions {
constexpr Paint Pale = 0xf0c9ad, Fair = 0xe6b291, Tanned = 0xd19c75, Brown = 0xb07f5e, Dark = 0x8c634b;
}

namespace HairColors {
constexpr Paint Raven = 0x302a31, Chestnut = 0x4a3022, Ginger = 0xb5561f, Blond = 0xd6a94a, Silver = 0xb9b8b6;
}

// clang-format off
namespace Uniforms {
//                          shirt     trousers  vest      trim
constexpr Uniform Field    {0x73804f, 0x66733f, 0xb09660, 0x5f402b};
constexpr Uniform Forest   {0x687a4a, 0x5c6a43, 0x484d3f, 0x5f402b};
constexpr Uniform Moss     {0x7c8553, 0x6b7346, 0x567a3a, 0x5a3d2b};
constexpr Uniform Desert   {0xc4a772, 0xb0935f, 0x6a5238, 0x6d4a30};
constexpr Uniform Dune     {0xb59d6e, 0x9c8558, 0xc9b07a, 0x6d4a30};
constexpr Uniform Urban    {0x747b8a, 0x5c6271, 0x3f434f, 0x55402f};
constexpr Uniform Navy     {0x506487, 0x42516f, 0x363d4d, 0x3d3d46};
constexpr Uniform Night    {0x4b4e5a, 0x444651, 0x737a88, 0x383840};
constexpr Uniform Winter   {0xd5d8d9, 0xbcc3c9, 0x8793a0, 0x55505a};
constexpr Uniform Biker    {0xcfc8b8, 0x474b58, 0x7a4b2e, 0x3f3029};
constexpr Uniform Ranch    {0xc9b28a, 0x56627a, 0x96522f, 0x70482c};
constexpr Uniform Furnace  {0xd9822b, 0xc77426, 0x3d3a3c, 0x4a382e};
constexpr Uniform Foil     {0xb9bec4, 0xa3a9b1, 0x45474e, 0x3a3a40};
constexpr Uniform Lagoon   {0x4f8583, 0x416a6c, 0x333c44, 0x3c3833};
constexpr Uniform Ash      {0x625b5e, 0x504b50, 0x9c8562, 0x4c3a2e};
constexpr Uniform Mud      {0x866f54, 0x66574a, 0x4d4950, 0x46362b};
constexpr Uniform Plum     {0x6d5472, 0x4f4756, 0x857f65, 0x46362b};
} // namespace Uniforms
// clang-format on

} // namespace Olvex::Content
