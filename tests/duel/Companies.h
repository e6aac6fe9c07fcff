// The units that fight side by side on both players' devices, against the same units.
#pragma once

#include <vector>

#include "game/state/UnitNames.h"

namespace Olvex::Duel::Parade {

using Company = std::vector<Game::UnitNames>;

// All units that can take part in a battle of two devices, and the invaders, except their bomber, whose last run only
// his own behaviour tree knows. Helicopters bring their crews. Since nobody dies here, units that have to pass others
// don't come together with large machines.
inline std::vector<Company> Companies() {
    using enum Game::UnitNames;
    return {{ShooterLMGSoldier, ShooterSniperSoldier, ShooterHelicopter, ShooterPredator, RusherShotgun},
            {GreateGrenader, Turret, ShooterCyborg, ShooterRobot, DefenderRifleSoldier},
            {DefenderDrone, RusherParatrooper, ExplosiveKatyusha, VeteranSWAT, ISISShooterSniperSoldier},
            {DefenderAutoTirbar, DefenderHelicopter, DefenderShotgunSoldier, RusherShield, VeteranSniper},
            {HeavyTurret, ISISExplosiveRpgSoldier, DefenderToyota, DefenderArcher, ExplosiveGrenadeSoldier},
            {RusherDoubleRevolver, RaTaTaTa, HeavyDrone, ExplosiveRpgSoldier},
            {ExplosiveGrenadeLauncher, ExplosiveTank, RusherFlamer, VeteranParatrooper, ISISDefenderRifleSoldier},
            {ISISRusherShotgun, ExplosiveRocketSoldier, VeteranFlamable, MrBigRocket},
            {RocketTurret, ISISExplosiveGrenadeSoldier, ISISShooterLMGSoldier, RusherWheely}};
}

} // namespace Olvex::Duel::Parade
