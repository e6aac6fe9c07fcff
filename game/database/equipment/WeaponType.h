// The classes and types of weapons.
#pragma once

#include <cstdint>
#include <string_view>
#include <utility>

namespace Olvex::Game {

// A commander carries one weapon of each class.
enum class WeaponClassType : int32_t { Primary, Special, Explosive, Handgun };

// In the order of the enumeration; they are also text keys.
inline constexpr std::string_view WeaponClassNames[] = {"Primary", "Special", "Explosive", "Handgun"};

enum class WeaponType : int32_t {
    AssaultRifle = 1,
    SMG = 2,
    LMG = 3,
    Minigun = 4,
    SniperRifle = 10,
    Shotgun = 11,
    Grenade = 20,
    GrenadeLauncher = 21,
    RocketLauncher = 22,
    Handgun = 30
};

inline constexpr std::pair<WeaponType, std::string_view> WeaponTypeNames[] = {
    {WeaponType::AssaultRifle, "AssaultRifle"},
    {WeaponType::SMG, "SMG"},
    {WeaponType::LMG, "LMG"},
    {WeaponType::Minigun, "Minigun"},
    {WeaponType::SniperRifle, "SniperRifle"},
    {WeaponType::Shotgun, "Shotgun"},
    {WeaponType::Grenade, "Grenade"},
    {WeaponType::GrenadeLauncher, "GrenadeLauncher"},
    {WeaponType::RocketLauncher, "RocketLauncher"},
    {WeaponType::Handgun, "Handgun"},
};

constexpr std::string_view NameOf(WeaponType type) { // empty for an unknown type
    for (const auto& [each, name] : WeaponTypeNames) {
        if (each == type) return name;
    }
    return {};
}

} // namespace Olvex::Game
