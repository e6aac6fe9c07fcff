/*
 * Plays one career against a simulated clock and records the figures with which the ranks were
 * reached. The constructor does the whole job: boot camp, the first day, then sittings until the
 * last rank is recorded. Battles and missions go through Fight, which lets time pass and pays what
 * the plan gives for the current rank. VisitMenus follows and calls NoteRanks, the one place where
 * reached_ grows, so isOver() can change only there.
 */
#include "app/career/Career.h"

#include "app/career/Rewards.h"
#include "app/career/Spending.h"
#include "engine/math/Round.h"
#include "engine/time/Random.h"
#include "framework/managers/EntityUpgrade.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::App {

using namespace Game;
using Content::Pace;
using Engine::DateTime;
using Engine::TimeSpan;

namespace {

const DateTime Start(2030, 5, 6, 12, 0, 0); // seasons end at this hour, when he never plays

// The player's habits.
constexpr double FirstDayMinutes = 75;
constexpr double SittingHours[] = {8, 19}; // the hours of the day at which he plays
constexpr int BattlesASitting = 5;
constexpr int AssignmentsADay = 4;
constexpr float ShareOfMissionsWon = 0.8f; // chance to win a mission; he tries lost ones again
constexpr float Patience = 20;             // he waits for an upgrade that takes at most so many seconds

constexpr double BootCampMinutes = 15; // for three battles and the tutorials in the menus
constexpr double BattleSeconds = 180;  // 105 of them for the battle itself, the rest for search, loading and results
constexpr int MissionsRank = 5;

GameDatabase& Economy() { return *GameDatabase::instance(); }

void Earn(const Price& price) { Economy().AddCurrency(price.currency, price.count); }

// Taken from the first rifle, since it has one level for each rank.
float UpgradePriceAt(int rank) {
    const EntityUpgrade& upgrade = Weapons::instance()->GetDefaultWeapon(WeaponClassType::Primary)->upgrade();
    return static_cast<float>(upgrade.levels.at(static_cast<size_t>(rank - 1)).price.count);
}

} // namespace

// The seed is set before anything is drawn, so a career can be repeated. lastRank must not exceed
// GameDatabase::MaxRank: NoteRanks records nothing beyond it, and the loop below would not end.
Career::Career(int lastRank, uint64_t seed) : lastRank_(lastRank), phone_(Start) {
    Engine::Random::Seed(seed);
    phone_.OpenGame();
    PlayBootCamp();
    PlayFirstDay();
    for (DateTime day = Start.date(); !isOver();) {
        day += TimeSpan::FromDays(1);
        for (const double hour : SittingHours) {
            if (!isOver()) PlaySitting(day + TimeSpan::FromHours(hour));
        }
    }
}

double Career::minutesSinceStart() const { return (phone_.now() - Start).totalMinutes(); }

// The first two battles bring him to the middle of rank 3, whatever their results are.
void Career::PlayBootCamp() {
    constexpr int LastCampRank = 3;
    constexpr uint8_t Grenade = 51;
    Profile& profile = SaveGame::profile();
    profile.player()->gameStartDate = phone_.now().toBinary();
    // Fight below passes the last 180 of the 900 seconds, so 720 pass here.
    phone_.Pass(BootCampMinutes * 60 - BattleSeconds);

    profile.player()->xp =
        static_cast<int64_t>(Economy().MaxXpOfRank(LastCampRank - 1) + Economy().MaxXpOfRank(LastCampRank)) / 2;
    // Marks ranks up to 3 as rewarded, so TakeRankRewards starts paying at rank 4.
    profile.player()->lastRankReward = LastCampRank;
    Spending::Buy(*Weapons::instance()->GetWeapon(Grenade));
    Spending::Buy(*Units::instance()->GetUnit(UnitNames::DefenderRifleSoldier));
    // Called directly, so this battle takes no dogtag and isn't counted in battles_.
    Fight(1);
    profile.bootcamp = BootcampState::None;
    VisitMenus();
}

void Career::PlayFirstDay() {
    constexpr int BattlesAnAssignment = 3;
    while (minutesSinceStart() < FirstDayMinutes && !isOver()) {
        PlayRankedBattle();
        // battles_ is still 0 after boot camp, so assignments are due after ranked battles 3, 6, 9
        // and 12. After the 15th, 15 / 3 = 5 exceeds the daily 4.
        const bool isDue = battles_ % BattlesAnAssignment == 0 && battles_ / BattlesAnAssignment <= AssignmentsADay;
        if (isDue) Rewards::CompleteAnAssignment();
        VisitMenus();
    }
}

void Career::PlaySitting(const DateTime& start) {
    // While the game is closed, Pass moves the clock without running a frame. The start must lie
    // ahead of the clock.
    phone_.CloseGame();
    phone_.PassUntil(start);
    phone_.OpenGame();
    VisitMenus();
    Rewards::PlaySkirmish();
    PlayMissions();

    int assignments = AssignmentsADay / std::ssize(SittingHours);
    for (int battle = 1; battle <= BattlesASitting && !isOver(); ++battle) {
        PlayRankedBattle();
        // 4 assignments over 2 sittings leave 2 here, for battles 2 and 4. Odd battles don't lower
        // the count, since && stops before it.
        if (battle % 2 == 0 && assignments-- > 0) Rewards::CompleteAnAssignment();
        VisitMenus();
    }
}

void Career::PlayRankedBattle() {
    Dogtags& dogtags = *Dogtags::instance();
    while (dogtags.count() == 0) {
        if (!dogtags.GetTask()) throw Engine::InvalidOperation("no dogtag is left, and none will come");
        // Without the minimum of a second, a time left of 0 would leave the clock standing and
        // could keep this loop going forever.
        phone_.Pass(std::max(dogtags.TimeLeftToNextTag(), 1.0f));
    }
    dogtags.Use();
    ++battles_;
    Fight(1);
}

void Career::PlayMissions() {
    if (Economy().rank() < MissionsRank) return;
    DailyMissionData& day = Rewards::MissionsOfToday();
    // A lost mission also takes time and pays half a battle, then he tries again. TakeSoloReward
    // sets rewardGetted, which ends the loop and makes later sittings skip the same set of
    // missions.
    while (!day.rewardGetted() && !isOver()) {
        Fight(0.5f);
        if (Engine::Random::value() < ShareOfMissionsWon) {
            Rewards::FinishSoloMission(day);
            if (day.completeSolo() == std::ssize(day.soloMissions())) Rewards::TakeSoloReward(day);
        }
        VisitMenus();
    }
}

void Career::Fight(float share) {
    using Engine::Round::HalfAway;
    // Read before the XP is added, so a battle that lifts him to the next rank still pays the cash
    // of the rank he fought at.
    const Pace planned = plan_.At(Economy().rank());
    phone_.Pass(BattleSeconds);
    SaveGame::profile().AddXp(HalfAway(planned.xp * share));
    Earn({HalfAway(planned.cash * share), CurrencyType::Cash});
}

void Career::VisitMenus() {
    // Ranks are noted before he collects or spends, so the figures show the army and weapon with
    // which he reached them.
    NoteRanks();
    Rewards::TakeRankRewards();
    Rewards::TakeDailyReward();
    Spending::Spend();
    for (float waited = 0;;) {
        const std::optional<float> wait = Spending::SecondsToNextUpgrade();
        // Waits add up over a visit. With upgrades of 8, 9 and 5 seconds he waits for two (17) and
        // leaves the third running, as 22 exceeds 20.
        if (!wait || (waited += *wait) > Patience) return;
        phone_.Pass(std::ceil(*wait));
        Spending::Spend();
    }
}

void Career::NoteRanks() {
    // Several ranks can be new at one visit, as after boot camp. They share the same time, battles
    // and equipment figures.
    while (std::ssize(reached_) < std::min(Economy().rank(), GameDatabase::MaxRank)) {
        const int rank = static_cast<int>(reached_.size()) + 1;
        // Starts from the planned row, so XP and cash stay as planned.
        Pace pace = plan_.At(rank);
        pace.day = static_cast<float>((phone_.now().date() - Start.date()).totalDays() + 1);
        pace.minute = pace.day == 1 ? static_cast<float>(minutesSinceStart()) : 0;
        pace.battles = static_cast<float>(battles_);
        pace.upgradePrice = UpgradePriceAt(rank);
        pace.mainWeapon = Spending::StandsFor(Weapons::instance()->primary());
        pace.unitLevel = Spending::MedianUnitLevel();
        reached_.push_back(pace);
    }
}

bool PaceFigure::IsMet(const Pace& measured, const Pace& planned) const {
    // A plan of 40 accepts 30 to 50, both included.
    return planned.*value == 0 || std::abs(measured.*value - planned.*value) <= planned.*value / 4;
}

} // namespace Olvex::App
