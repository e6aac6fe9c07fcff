// How a figure holds a weapon. Each kind has its own set of clips.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

enum class PlayerAnimationType : int32_t { Rifle = 0, Pistol = 10, Launcher = 20, Grenade = 40 };

constexpr std::string_view NameOf(PlayerAnimationType type) {
    switch (type) {
        case PlayerAnimationType::Rifle:
            return "Rifle";
        case PlayerAnimationType::Pistol:
            return "Pistol";
        case PlayerAnimationType::Launcher:
            return "Launcher";
        case PlayerAnimationType::Grenade:
            return "Grenade";
    }
    return {};
}

} // namespace Olvex::Game
