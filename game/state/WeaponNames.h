// The weapons. The numbers are stored in player records; 0 means no weapon.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class WeaponNames : uint8_t {
    // assault rifles
    Ak47 = 1,
    G3 = 2,
    M4 = 3,
    M16 = 4,
    Scarh = 5,
    Scv = 6,
    DragonFly = 7,
    SAR17 = 8,
    A4 = 9,
    ScionSR = 10,

    // SMGs
    MP5 = 11,
    AK74 = 12,
    MP7 = 13,
    UZI = 14,
    G36C = 15,
    SN6 = 16,
    RSPN101 = 17,
    SM3 = 18,

    // LMGs; 26 and 27 are miniguns
    MG42 = 21,
    RPK = 22,
    M240 = 23,
    Ultramax = 24,
    MK60 = 25,
    Heavy = 26,
    Xotbr16 = 27,
    G3A3 = 28,

    // sniper rifles
    Springfield = 31,
    Dragonov = 32,
    M24 = 33,
    Kusanagi = 34,
    Fantom = 35,
    Synergy = 36,
    MK2 = 37,
    Winch20 = 38,

    // shotguns
    M1014 = 41,
    W97 = 42,
    Remington870 = 43,
    SuperNova = 44,
    Marshall = 45,
    Replica = 46,
    AShot = 47,
    EL10 = 48,
    ARX = 49,

    // grenades
    Grenade = 51,
    FragGrenade = 52,
    FlashGrenade = 53,
    IncendiaryGrenade = 54,
    SmokeGrenade = 55,
    StingGrenade = 56,
    M34 = 57,
    Minefield = 58,

    // grenade launchers
    CornerShot = 61,
    M79 = 62,
    M320 = 63,
    ITAG = 64,
    TitanTriple = 65,
    DpPulse = 66,

    // rocket launchers
    RPG = 71,
    RLauncher = 72,
    ATWRocketLauncher = 73,
    Jaw = 74,
    Cerberus = 75,
    Javelin = 76,
    Lazooka = 77,

    // handguns
    PM = 91,
    Rovelver = 92,
    Beretta = 93,
    Nova = 94,
    Magnum = 95,
    Glock = 96
};

} // namespace Olvex::Game
