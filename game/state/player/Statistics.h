// What the player has done in all his battles. Other players can see them, too.
#pragma once

#include "game/state/StateRecord.h"

namespace Olvex::Game {

class Statistics : public SavedRecord<Statistics> {
public:
    // Ranked battles, in the present season and in total.
    Saved<int32_t> leagueBattles;
    Saved<int32_t> leagueLoses;
    Saved<int32_t> totalBattles;
    Saved<int32_t> totalLoses;

    Saved<int32_t> bestMedals;   // the most medals that the player ever had
    Saved<uint8_t> bestLeagueId; // the best league so far; a LeagueId
    Saved<int32_t> allTimeSquadPoints;
    Saved<double> timePlayed; // seconds

    Saved<int32_t> unitDeployed; // the energy spent on deploying units
    Saved<int32_t> warcardsPlayed;
    Saved<int32_t> scoreStreaks;
    Saved<int32_t> cratesStolen;
    Saved<int32_t> accuracy; // percent

    Saved<int32_t> kills;
    Saved<int32_t> vehicleDestroyed; // included in the kills
    Saved<int32_t> assaultRifleKills;
    Saved<int32_t> smgKills;
    Saved<int32_t> lmgKills;
    Saved<int32_t> minigunKills;
    Saved<int32_t> sniperKills;
    Saved<int32_t> shotgunKills;
    Saved<int32_t> grenadeKills;
    Saved<int32_t> rocketLauncherKills;
    Saved<int32_t> grenadeLauncherKills;
    Saved<int32_t> handgunKills;

    // As of the last save. The favourites are ids.
    Saved<int32_t> weaponsPower;
    Saved<int32_t> unitsPower;
    Saved<uint8_t> favoriteUnit;
    Saved<uint8_t> favoriteWeapon;
    Saved<uint8_t> favoriteWarcard;

    static const RecordTable& recordTable();
};

} // namespace Olvex::Game
