// The soldiers that can be a commander's figure. The numbers are stored in player records.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class SoldierNames : uint8_t {
    Tolvaren = 1,
    Dervoli = 2,
    Ozbelin = 3,
    Shooter1 = 4,
    MainChar01 = 5,
    MainChar02 = 6,
    MainChar03 = 7,
    MainChar04 = 8,
    MainChar05 = 9,

    // Second editions
    Tolvaren2 = 11,
    Dervoli2 = 12,

    // Invaders: 50 + InvadeType
    IVShooterRifle = 50,
    IVGrenadier = 51,
    IVMachinGunner = 52,
    IVSniperMan = 53,
    IVShotguner = 54,
    IVRocketMan = 55,
    IVGrenadeLauncherMan = 56,
    IVHandGunner = 57
};

} // namespace Olvex::Game
