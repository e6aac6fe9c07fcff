// The warcards and their tiers. The numbers are stored in player records.
#pragma once

#include <cstdint>
#include <string_view>

namespace Olvex::Game {

// Numbers the tiers and the cards, and gives the tiers their names. The tiers have no explicit
// numbers, so they run from Bronze as 0 to Player as 4, and a tier inserted between them would
// change the meaning of stored ones such as the heroic reward in DailyMissionData. The cards have
// fixed numbers with gaps, so a number is no index into a dense list.
enum class WarcardType : int32_t {
    Bronze,
    Silver,
    Gold,
    Buddy, // a squad mate's figure
    Player // the player's own figure
};
// Stands in the order of WarcardType, so that a tier's number is its index here: 2 gives "Gold". A
// new tier needs its name at the same place.
inline constexpr std::string_view WarcardTypeNames[] = {"Bronze", "Silver", "Gold", "Buddy", "Player"};

// 0 means no card.
enum class WarcardNames : uint8_t {
    PlayerBuddyCard = 1,
    BuddyCard1 = 2,
    BuddyCard2 = 3,
    BuddyCard3 = 4,
    BuddyCard4 = 5,
    BuddyCard5 = 6,
    BuddyCard6 = 7,
    BuddyCard7 = 8,
    BuddyCard8 = 9,
    BuddyCard9 = 10,
    BuddyCard10 = 11,
    Airstrike = 12,
    Buddy = 13,
    AmmoBox = 14,
    BuddyCrate = 15,
    AmmoCrate = 16,
    AmmoThief = 17,
    Backstab = 20,
    BigMedikit = 21,
    BoobyTrap = 22,
    BulletSponge = 23,
    ClusterGrenade = 24,
    Copycat = 25,
    CrateBlocker = 26,
    HeadshotInsurance = 27,
    Decoy = 28,
    Disarmed = 31,
    GreatGrenadier = 32,
    RaTaTaTa = 33,
    VeteranParatroopers = 34,
    VeteranSnipers = 35,
    VeteranSWATTeam = 36,
    EmptyMag = 37,
    ExplosivePistol = 38,
    ExplosiveTiming = 39,
    Flamable = 40,
    Freeze = 42,
    HealingStorm = 44,
    HealthCrate = 45,
    HealthierMyself = 46,
    HeavyDrone = 47,
    HeavyTurret = 48,
    KevlarCrate = 49,
    KevlarUp = 51,
    Meatheads = 53,
    Medikit = 56,
    MrBigRocket = 57,
    ParalyzeThese = 58,
    Plague = 59,
    RandomKevlar = 60,
    RocketTurret = 61,
    Sabotage = 62,
    Sickness = 63,
    SmallMedikit = 64,
    Supersoldiers = 67,
    SwiftImmortality = 70,
    TriggerHappy = 71,
    TurretCrate = 72,
    VehicleUpgrade = 74,
    HealthyUnit = 76,
    HeadsUp = 77
};

} // namespace Olvex::Game
