// The types of units. The numbers are stored in player records; 0 means no unit. All that aren't here are free. But
// each number from MinBoss to MaxBoss may be drawn as the boss of a heroic mission.
#pragma once

#include <cstdint>

namespace Olvex::Game {

enum class UnitNames : uint8_t {
    ShooterLMGSoldier = 1,
    ShooterSniperSoldier = 2,
    ShooterHelicopter = 3,
    ShooterPredator = 4,
    ShooterCyborg = 5,
    ShooterRobot = 6,

    DefenderRifleSoldier = 9,
    DefenderDrone = 10,
    DefenderAutoTirbar = 11,
    DefenderHelicopter = 12,
    DefenderToyota = 13,
    DefenderShotgunSoldier = 14,
    DefenderArcher = 15,

    ExplosiveGrenadeSoldier = 17,
    ExplosiveRpgSoldier = 18,
    ExplosiveKatyusha = 19,
    ExplosiveGrenadeLauncher = 20,
    ExplosiveTank = 21,
    ExplosiveRocketSoldier = 22,

    RusherShotgun = 25,
    RusherParatrooper = 26,
    RusherShield = 27,
    RusherDoubleRevolver = 28,
    RusherFlamer = 29,
    RusherWheely = 30,
    RusherDog = 31,

    MinBoss = 33,
    GreateGrenader = MinBoss,
    Turret = 34,
    RaTaTaTa = 35,
    VeteranParatrooper = 36,
    VeteranSniper = 37,
    VeteranSWAT = 38,
    VeteranFlamable = 39,
    HeavyDrone = 40,
    HeavyTurret = 41,
    MrBigRocket = 42,
    RocketTurret = 43,
    HelicopterGunner = 44,
    HelicopterRopeSoldier = 45,
    MaxBoss = HelicopterRopeSoldier,

    ISISDefenderRifleSoldier = 51,
    ISISExplosiveGrenadeSoldier = 52,
    ISISExplosiveRpgSoldier = 53,
    ISISRusherShotgun = 54,
    ISISShooterLMGSoldier = 55,
    ISISShooterSniperSoldier = 56,
    ISISRusherSuicide = 57
};

} // namespace Olvex::Game
