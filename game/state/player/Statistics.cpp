/*
 * Ties each field of the player's statistics to the number and the name under which it is stored,
 * in one table that is built at the first call and shared by all later ones.
 */
#include "game/state/player/Statistics.h"

#include "framework/io/RecordTable.h"

namespace Olvex::Game {

using namespace Framework::IO;

// The number identifies a field in stored records, so it must stay with its field; giving it to
// another would make old values turn up in the wrong place. The order of the lines is free, as
// leagueBattles with 30 at the top shows. The numbers 2 to 31 are each taken once, so the next new
// field can have 32.
const RecordTable& Statistics::recordTable() {
    static const RecordTableOf<Statistics, Framing::Exchanged> table({
        // The number 1 must stay free: stored records may have another value under it.
        {30, "LeagueBattles", &Statistics::leagueBattles},
        {2, "LeagueLoses", &Statistics::leagueLoses},
        {3, "BestMedals", &Statistics::bestMedals},
        {4, "TotalBattles", &Statistics::totalBattles},
        {31, "TotalLoses", &Statistics::totalLoses},
        {5, "Kills", &Statistics::kills},
        {6, "UnitDeployed", &Statistics::unitDeployed},
        {7, "WarcardsPlayed", &Statistics::warcardsPlayed},
        {8, "ScoreStreaks", &Statistics::scoreStreaks},
        {9, "CratesStolen", &Statistics::cratesStolen},
        {10, "Accuracy", &Statistics::accuracy},
        {11, "VehicleDestroyed", &Statistics::vehicleDestroyed},
        {12, "AssaultRifleKills", &Statistics::assaultRifleKills},
        {13, "SMGKills", &Statistics::smgKills},
        {14, "LMGKills", &Statistics::lmgKills},
        {15, "MinigunKills", &Statistics::minigunKills},
        {16, "SniperKills", &Statistics::sniperKills},
        {17, "ShotgunKills", &Statistics::shotgunKills},
        {18, "GrenadeKills", &Statistics::grenadeKills},
        {19, "RocketLauncherKills", &Statistics::rocketLauncherKills},
        {20, "GrenadeLauncherKills", &Statistics::grenadeLauncherKills},
        {21, "HandgunKills", &Statistics::handgunKills},
        {22, "TimePlayed", &Statistics::timePlayed},
        {23, "BestLeagueId", &Statistics::bestLeagueId},
        {24, "AllTimeSquadPoints", &Statistics::allTimeSquadPoints},
        {25, "WeaponsPower", &Statistics::weaponsPower},
        {26, "UnitsPower", &Statistics::unitsPower},
        {27, "FavoriteUnit", &Statistics::favoriteUnit},
        {28, "FavoriteWeapon", &Statistics::favoriteWeapon},
        {29, "FavoriteWarcard", &Statistics::favoriteWarcard},
    });
    // The table lives until the program ends, so a caller may keep the reference.
    return table;
}

} // namespace Olvex::Game
