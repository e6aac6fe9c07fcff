// Shows one value of the player's statistics.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"

namespace Engine {
class Label;
}

namespace Olvex::Game {

// Numbered from 1 without gaps, so 0 names no statistic. End marks the upper limit, so a new entry
// belongs before it.
enum class StatsMode : int32_t {
    BattlesPlayed = 1,
    Wins,
    Losses,
    WinLossRatio,
    Kills,
    Accuracy,
    UnitsDeployed,
    WarcardsPlayed,
    ScoreStreaksGained,
    CratesStolen,
    VehicleDestroyed,
    AssaultRifleKills,
    SMGKills,
    LMGKills,
    MinigunKills,
    SniperRifleKills,
    ShotgunKills,
    GrenadeKills,
    RocketLauncherKills,
    GrenadeLauncherKills,
    HandgunKills,
    GlobalXp,
    TimePlayed,
    AssignmentsDone,
    AllTimeMedals,
    BestLeague,
    Power,
    AllTimeSquadPoints,
    WeaponsPurchased,
    WeaponsUpgrades,
    UnitsPurchased,
    UnitsUpgrades,
    CustomisationsObtained,
    End
};

class PlayerStatsItem : public Framework::FollowsLanguage {
public:
    // Starts as 0, which no enumerator has, so a mode must be assigned to select a statistic.
    StatsMode mode{};
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> value;

    void UpdateText(); // does nothing if the mode is invalid

    void Created() override;

private:
    // The hook of the base class ends in the same public method, so UpdateText must bear being
    // called repeatedly.
    void Follow() override { UpdateText(); }
};

} // namespace Olvex::Game
