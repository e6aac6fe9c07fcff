/*
 * Shows one statistic of the player as a title and a value. The mode picks a row from a table of
 * functions, and UpdateText calls both functions of that row, so the figures are read anew at each
 * update and none is kept here. The small functions above the table turn counters, pairs and times
 * into text. A load of the player's league runs UpdateText again.
 */
#include "game/widgets/player/PlayerStatsItem.h"

#include "engine/canvas/text/Label.h"
#include "engine/time/TimeSpan.h"
#include "framework/text/Format.h"
#include "game/database/army/AllPower.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Equipment.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/leagues/LeagueWidgets.h"
#include "game/widgets/texts/TextFormat.h"

using namespace Engine;
using Olvex::Framework::Format::Convert;
using Olvex::Framework::Format::ConvertPrice;

namespace Olvex::Game {

namespace {

// Looked up at each call instead of being kept. The profile must have a player, as the pointer is
// followed without a test.
const UserData& Player() { return *SaveGame::profile().player(); }
const UserInfo& Info() { return *SaveGame::profile().playerInfo(); }
Ref<Weapons> Arsenal() { return Weapons::instance(); }
Ref<Units> Army() { return Units::instance(); }

// The argument points to a member of Statistics that is itself called for its value, hence the two
// pairs of brackets below. Each instance is a plain function without parameters, as Row needs.
template <Saved<int32_t> Statistics::* counter>
std::string Counted() {
    return Convert((Info().stats.*counter)());
}

// Convert gets the joined text, slash included: 3 and 12 are passed as "3/12".
std::string OutOf(int some, int all) { return Convert(std::to_string(some) + "/" + std::to_string(all)); }

std::string TimePlayed() {
    // Staying at 0.7 of the longest span keeps the way back from seconds to a 64-bit TimeSpan
    // clear of overflow.
    constexpr double Longest = 0.7 * TimeSpan(INT64_MAX).totalSeconds();
    // A negative total becomes 0, and one that is too large becomes exactly Longest.
    const double seconds = std::clamp(SaveGame::profile().totalPlayTime(), 0.0, Longest);
    // Comparing the doubles for equality works because clamp returns the bound itself. The plus
    // sign thus marks a time that has reached or passed it.
    return (seconds == Longest ? "+" : "") + Framework::Format::TimeShort(TimeSpan::FromSeconds(seconds));
}

std::string Customisations() {
    const Ref<MultipartEntityContainer> kinds[] = {Accessories::instance(), Helmets::instance(), Glasses::instance()};
    int unlocked = 0, all = 0;
    // The three kinds are added up into one pair: 2 of 5, 1 of 4 and 0 of 3 give "3/12".
    for (const auto& kind : kinds) {
        unlocked += kind->numberOfUnlockedEntities();
        all += kind->numberOfEntities();
    }
    return OutOf(unlocked, all);
}

// The number of levels that the player has trained. Units of higher tiers begin with some levels, which don't count.
std::string UnitUpgradesTrained() {
    int given = 0;
    // A unit that begins at tier 3 adds the maximum of tier 2, and one of tier 1 asks for that of
    // tier 0.
    for (const Ref<UnitEntity>& unit : *Army()) given += Units::GetUnitMaxUpgradeInTier(unit->baseTier - 1);
    // Taken off both numbers, so that they stay comparable: with 30 given, 50 of 200 becomes
    // "20/170".
    return OutOf(Army()->numberOfUnlockedUpgrades() - given, Army()->numberOfUpgrades() - given);
}

// Functions and lambdas without captures both convert to these pointers, so the table can be a
// constant and still yield current texts.
struct Row {
    const std::string& (*title)();
    std::string (*value)();
};

// Indexed by StatsMode - 1.
constexpr Row Rows[] = {
    {Texts::BattlesPlayed, Counted<&Statistics::totalBattles>},
    {Texts::Wins, [] { return Convert(Info().totalWins()); }},
    {Texts::Losses, Counted<&Statistics::totalLoses>},
    {Texts::WinLossRatio, [] { return TextFormat::WithSlash(Info().totalWL()); }},
    {Texts::Kills, Counted<&Statistics::kills>},
    {Texts::Accuracy, [] { return TextFormat::WithSlash(static_cast<float>(Info().stats.accuracy()) / 100); }},
    {Texts::UnitsDeployed, Counted<&Statistics::unitDeployed>},
    {Texts::WarcardsPlayed, Counted<&Statistics::warcardsPlayed>},
    {Texts::ScoreStreaksGained, Counted<&Statistics::scoreStreaks>},
    {Texts::CrateStolen, Counted<&Statistics::cratesStolen>},
    {Texts::VehiclesDestroyed, Counted<&Statistics::vehicleDestroyed>},
    {Texts::AssaultRifleKills, Counted<&Statistics::assaultRifleKills>},
    {Texts::SMGKills, Counted<&Statistics::smgKills>},
    {Texts::LMGKills, Counted<&Statistics::lmgKills>},
    {Texts::MinigunKills, Counted<&Statistics::minigunKills>},
    {Texts::SniperRifleKills, Counted<&Statistics::sniperKills>},
    {Texts::ShotgunKills, Counted<&Statistics::shotgunKills>},
    {Texts::GrenadeKills, Counted<&Statistics::grenadeKills>},
    {Texts::RocketLauncherKills, Counted<&Statistics::rocketLauncherKills>},
    {Texts::GrenadeLauncherKills, Counted<&Statistics::grenadeLauncherKills>},
    {Texts::HandgunKills, Counted<&Statistics::handgunKills>},
    {Texts::GlobalXp, [] { return ConvertPrice(Player().xp()); }},
    {Texts::TimePlayed, TimePlayed},
    {Texts::AssignmentsDone, [] { return Convert(SaveGame::profile().assignmentPoints()); }},
    {Texts::AllTimeMedals, [] { return Convert(Player().allTimeMedals()); }},
    {Texts::BestLeague, [] { return LeagueName::GetName(static_cast<LeagueId>(Info().stats.bestLeagueId()), false); }},
    {Texts::Power, [] { return ConvertPrice(AllPower()); }},
    {Texts::AllTimeSquadPoints, Counted<&Statistics::allTimeSquadPoints>},
    {Texts::WeaponsPurchased, [] { return OutOf(Arsenal()->numberOfUnlockedWeapons(), Arsenal()->numberOfWeapons()); }},
    {Texts::WeaponsUpgrades,
     [] { return OutOf(Arsenal()->numberOfUnlockedUpgrades(), Arsenal()->numberOfUpgrades()); }},
    {Texts::UnitsPurchased, [] { return OutOf(Army()->numberOfUnlockedUnits(), Army()->numberOfUnits()); }},
    {Texts::UnitsUpgrades, UnitUpgradesTrained},
    {Texts::CustomisationsObtained, Customisations},
};
// With 33 rows, End must be 34. A row too few or too many stops the build, but swapped rows don't,
// so a new mode needs its row at the matching place.
static_assert(std::size(Rows) == static_cast<size_t>(StatsMode::End) - 1);

} // namespace

// Each load of his league may bring other medals and a better league.
void PlayerStatsItem::Created() {
    // If there is no loader at this moment, nothing is subscribed, and later loads don't reach
    // this item.
    if (LeagueManager::player()) LeagueManager::player()->leagueLoaded.Add(this, &PlayerStatsItem::UpdateText);
}

void PlayerStatsItem::UpdateText() {
    // Mode 0 wraps round to the largest size_t, so the single test below turns it away together
    // with modes past the end. The labels then keep their texts.
    const size_t index = static_cast<size_t>(mode) - 1;
    if (index >= std::size(Rows)) return;
    // Both functions are called again each time, which also brings the title into the current
    // language.
    title->setText(Rows[index].title());
    value->setText(Rows[index].value());
}

} // namespace Olvex::Game
