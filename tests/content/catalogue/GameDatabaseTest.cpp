// Tests the game's database: ids, money, ranks, VIP time and saving.
#include "content/catalogue/Ids.h"
#include "engine/objects/Scene.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/managers/EntityUpgrade.h"
#include "framework/managers/Task.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/database/LogicChecker.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/state/saving/GameSaver.h"
#include "tests/content/catalogue/Counter.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Engine::TimeSpan;
using enum CurrencyType;
using enum GameDatabase::CurrencyChangeType;

namespace {

// Checks the database as a new player would use it: ids, currency, ranks, tasks, saving, and VIP
// time and power bands that run out. The tests change state through the database or the profile,
// move the clock with Pass, Play or Restart, and then read the result. Whether a time limit has
// been noticed yet matters as much as the limit itself, since expired VIP time stays enabled until
// the game has checked it.
constexpr float Hour = 3600;

using GameDatabaseTest = NewPlayer;

// Two items with the same id would share their count or their level.
void CheckIds(const Entity& entity, std::set<int>& entities, std::set<int>& upgrades) {
    // The second member of insert's result is false for an id already in the set, so duplicates
    // fail here as well as ids that are not positive.
    EXPECT_TRUE(entity.id > 0 && entities.insert(entity.id).second) << Entity::GetPath(&entity);
    for (const auto& upgrade : entity.GetUpgrades()) {
        EXPECT_TRUE(upgrade->id > 0 && upgrades.insert(upgrade->id).second) << Entity::GetPath(upgrade.get());
    }
    // The same two sets go down the whole tree, so ids must differ across all branches and not
    // just among siblings. Entities and upgrades are kept apart and may share a number.
    for (const auto& child : entity.GetEntities()) CheckIds(*child, entities, upgrades);
}

} // namespace

TEST_F(GameDatabaseTest, ReachesEveryItemAndEachHasAnIdOfItsOwn) {
    std::set<int> entities, upgrades;
    CheckIds(database(), entities, upgrades);
    // Compares the walk through GetEntities with a search of the object tree. An item that its
    // parent doesn't list would make the numbers differ.
    EXPECT_EQ(entities.size(), database().object().FindAllBelow<Entity>().size());
    EXPECT_EQ(upgrades.size(), database().object().FindAllBelow<EntityUpgrade>().size());
}

TEST_F(GameDatabaseTest, ANewPlayerHasDogtagsAndNoMoney) {
    EXPECT_EQ(Dogtags::instance()->count(), 5);
    EXPECT_EQ(cash() + gold(), 0u);
    Dogtags::instance()->Add(-2);
    Restart();
    EXPECT_EQ(Dogtags::instance()->count(), 3) << "he gets them once";
}

TEST_F(GameDatabaseTest, LastsThroughScenesAndIsBuiltOnce) {
    SetMoney(70);
    const GameDatabase* first = &database();
    Engine::Scenes::Load("Lasting objects");
    Pass(1);
    EXPECT_EQ(&database(), first);
    EXPECT_EQ(cash(), 70u);
}

TEST_F(GameDatabaseTest, TheRankFollowsTheExperience) {
    const std::pair<int64_t, int> cases[] = {{0, 0},      {1, 1},      {6'499, 1},  {6'500, 2},
                                             {46'999, 4}, {47'000, 5}, {16'500, 3}, {INT64_MAX, 70}};
    // The case of 16'500 comes after 47'000 on purpose of the check: the rank must also fall when
    // the experience does.
    for (const auto& [xp, rank] : cases) {
        player().xp = xp;
        EXPECT_EQ(database().rank(), rank) << xp;
    }
    for (int rank = 60; rank <= 70; ++rank) { // the ranks around the end of the precomputed values
        SetRank(rank);
        EXPECT_EQ(database().rank(), rank);
        EXPECT_EQ(database().GetRankPower(), 100 * rank);
    }
    float percent = 0;
    // Rank 2 begins at 6'500 and rank 3 at 16'500, so 2'500 more are a quarter of the way.
    EXPECT_EQ(database().RankOfXp(6'500 + 10'000 / 4, percent), 2);
    EXPECT_FLOAT_EQ(percent, 0.25f);
}

TEST_F(GameDatabaseTest, RankFactorsStayWithinTheirScale) {
    EXPECT_EQ(GameDatabase::GetRankFactor(-5), 0);
    EXPECT_EQ(GameDatabase::GetRankFactor(140), 1);
    SetRank(35);
    EXPECT_EQ(GameDatabase::rankFactor(), 0.5f);
    // No opponent is set yet, so the factor falls back to that of rank 15.
    EXPECT_FLOAT_EQ(GameDatabase::opponentRankFactor(), 15 / 70.0f);
    GameBoard::setOpponent(UserData::CreateUserData());
    GameBoard::opponent()->rank = 200;
    EXPECT_EQ(GameDatabase::opponentRankFactor(), 1);

    EXPECT_LT(database().scoreCurve.at(GameDatabase::GetRankFactor(3)), 0.01) << "or the boot camp skips a rank";
    EXPECT_FLOAT_EQ(database().dailyMissionScoreCurve.at(0.5f), 0.25f);
    Close();
    // With the game closed, the factor is that of rank 25 and no longer the player's 35.
    EXPECT_FLOAT_EQ(GameDatabase::rankFactor(), 25 / 70.0f);
}

TEST_F(GameDatabaseTest, NotWaitingCostsGold) {
    // Even a negative time costs one gold. Longer waits are cheaper by the minute: ten minutes
    // cost 7, an hour 25 and not 42.
    for (const auto& [seconds, gold] : {std::pair{-9, 1}, {0, 1}, {60, 1}, {600, 7}, {3'600, 25}, {86'400, 251}}) {
        EXPECT_EQ(database().TimeToGolds(static_cast<float>(seconds)), gold) << seconds;
    }
}

TEST_F(GameDatabaseTest, TasksStandStillUntilTheMenuHasBeenThere) {
    const int helmet = DatabaseId(Olvex::Content::Kind::Helmet, 1);
    const auto order = [&] {
        database().CreateTask({.itemId = helmet, .autoComplete = true, .interval = 5, .actionValue = 1});
    };
    order();
    Play(10);
    EXPECT_EQ(database().GetEntityCount(helmet), 0);
    OpenMenu();
    // The task of five seconds was overdue long before, so one second suffices once the menu is
    // open.
    Play(1);
    EXPECT_EQ(database().GetEntityCount(helmet), 1);
    CloseMenu();
    order();
    // The menu is closed again, but the task now completes: it is enough that the menu has been
    // there once.
    Play(7);
    EXPECT_EQ(database().GetEntityCount(helmet), 2);
}

TEST_F(GameDatabaseTest, ChangesAreSavedAndUpgradesDated) {
    Play(4);
    ASSERT_FALSE(GameSaver::isDirty());
    database().AddCurrency(Cash, 1, Application);
    EXPECT_TRUE(GameSaver::isDirty());
    Play(4);
    ASSERT_FALSE(GameSaver::isDirty());
    Dogtags::instance()->Add(-1);
    EXPECT_TRUE(GameSaver::isDirty());

    profile().lastUpdateActivityTime();
    Pass(100);
    database().SetUpgradeLevel(DatabaseId(Olvex::Content::Kind::Weapon, 1), 1);
    EXPECT_EQ(profile().lastUpdateActivityTime(), device.utc);
}

TEST_F(GameDatabaseTest, BoughtGoldIsCountedAndSpentFirst) {
    database().AddCurrency(Gold, 100, Application);
    database().AddCurrency(Cash, 100, Purchase);
    // Gold that was not purchased doesn't count, and neither does purchased cash.
    EXPECT_EQ(info().transferGold(), 0);
    database().AddCurrency(Gold, 50, Purchase);
    database().Buy(Price{20, Gold}, 1);
    database().Buy(Price{20, Cash}, 1);
    // Of the 50 purchased, 20 are spent. The price in cash leaves the number alone.
    EXPECT_EQ(info().transferGold(), 30);
    // Costs more than the 30 left, so the count stops at 0 although the player still owns 90 gold.
    database().Buy(Price{40, Gold}, 1);
    EXPECT_EQ(info().transferGold(), 0);
}

TEST(GameDatabase, TheHeadTakesMostDamage) {
    using enum Olvex::Framework::HitBone;
    const std::pair<Olvex::Framework::HitBone, float> cases[] = {
        {Head, 2.5f}, {Hips, 1}, {AnyBone, 1}, {LeftUpperArm, 0.75f}, {RightLowerArm, 0.6f}, {LeftFoot, 0.4f}};
    for (const auto& [bone, factor] : cases) EXPECT_EQ(GameDatabase::GetBoneFactor(ActorType::Enemy, bone), factor);
}

TEST_F(GameDatabaseTest, ABattleLastsThreeMinutes) {
    auto& timer = Engine::Object::Make("Timer").Add<BattleTimer>();
    Pass(30);
    // The 30 seconds before the reset must not count towards the battle.
    timer.ResetTime();
    Pass(179.9);
    // The remaining 0.1 s is rounded up to 1, while the time passed is rounded down below, from
    // 199.9 to 199. It also runs on beyond the 180 seconds.
    EXPECT_EQ(timer.timeLeft(), 1);
    Pass(20);
    EXPECT_EQ(timer.timeLeft(), 0);
    EXPECT_EQ(timer.timePassed(), 199);
}

// ---- VIPs and power bands ----

TEST_F(GameDatabaseTest, VIPTimeAddsUpAndBringsDogtagsOnce) {
    Counter& changes = Counter::Of(GameEvents::vipStateChanged);
    EXPECT_TRUE(database().BuyVIP(24 * Hour));
    EXPECT_TRUE(info().vip().enable());
    EXPECT_EQ(Dogtags::instance()->count(), 7);

    Pass(19 * Hour);
    SetMoney(0, 35);
    EXPECT_TRUE(database().BuyVIP(24 * Hour, {30, Gold}));
    // After 19 of 24 hours, 5 are left, and the new 24 make 29.
    EXPECT_EQ(info().vip().endTime(), device.utc + TimeSpan::FromHours(29));
    EXPECT_EQ(Dogtags::instance()->count(), 7);
    EXPECT_EQ(gold(), 5u);
    EXPECT_EQ(changes.Take(), 2);
}

TEST_F(GameDatabaseTest, NobodyBecomesAVIPWithoutPaying) {
    // One gold too few, and the cash must not make up for it.
    SetMoney(1000, 29);
    EXPECT_FALSE(database().BuyVIP(Hour, {30, Gold}));
    EXPECT_FALSE(info().vip().enable());
    EXPECT_EQ(Dogtags::instance()->count(), 5);
    EXPECT_EQ(gold(), 29u);
}

TEST_F(GameDatabaseTest, VIPTimeThatRanOutUnnoticedEatsNothingOfTheNext) {
    database().BuyVIP(Hour);
    Restart(48 * Hour);
    // The time ran out 47 hours ago but is still enabled. Without this state the test would prove
    // nothing: adding to the old end would put the new one 46 hours in the past.
    ASSERT_TRUE(info().vip().enable());
    database().BuyVIP(Hour);
    EXPECT_EQ(info().vip().endTime(), device.utc + TimeSpan::FromHours(1));
}

TEST_F(GameDatabaseTest, ABandThatRanOutUnnoticedEatsNothingOfTheNext) {
    profile().AddHealthPower(1, 20);
    Restart(48 * Hour);
    ASSERT_TRUE(profile().healthPW().enable());
    profile().AddHealthPower(2, 20);
    EXPECT_EQ(profile().healthPW().startTime().toSystem(), device.utc);
    EXPECT_EQ(profile().healthPW().endTime().toSystem(), device.utc + TimeSpan::FromHours(2));
    EXPECT_EQ(profile().healthPW().duration(), 2 * Hour);
}

TEST_F(GameDatabaseTest, VIPTimeAndBandsEndAfterTheirLastSecond) {
    database().BuyVIP(Hour);
    profile().AddHealthPower(2, 20);
    profile().AddReloadPower(2, 20);
    profile().AddDamagePower(3, 20);
    Counter& changes = Counter::Of(GameEvents::vipStateChanged);

    Pass(Hour);
    // The last second belongs to the VIP time, which ends only when more than the full hour has
    // passed.
    EXPECT_TRUE(info().vip().enable());
    Pass(1);
    EXPECT_FALSE(info().vip().enable());
    EXPECT_EQ(info().vip().startTime(), 0);
    EXPECT_EQ(changes.Take(), 1);

    // Brings the total to exactly two hours, when the two shorter bands must still hold.
    Pass(Hour - 1);
    EXPECT_EQ(changes.Take(), 0);
    Pass(1);
    // The bands send the same event as the VIP time, once for health and once for reload. The
    // damage band has another hour to go.
    EXPECT_EQ(changes.Take(), 2);
    EXPECT_FALSE(profile().healthPW().enable() || profile().reloadPW().enable());
    EXPECT_TRUE(profile().damagePW().enable());
}

TEST_F(GameDatabaseTest, NothingEndsDuringTheStartUp) {
    profile().AddHealthPower(1, 20);
    Restart(2 * Hour);
    // Expired bands are left alone for the first 100 seconds of play, so the next second is the
    // first in which this one may end.
    Play(99);
    EXPECT_TRUE(profile().healthPW().enable());
    Play(1);
    EXPECT_FALSE(profile().healthPW().enable());

    profile().AddHealthPower(1, 20);
    Restart(2 * Hour);
    LogicChecker::Disable(1);
    Play(1);
    EXPECT_FALSE(profile().healthPW().enable());
}

TEST_F(GameDatabaseTest, NothingEndsByTheDevicesOwnClock) {
    profile().AddHealthPower(1, 20);
    Close();
    hasTime = false;
    device.Advance(2 * Hour);
    Engine::Scenes::Load("Lasting objects");
    // Goes beyond the 100 seconds of the start-up, so that only the lack of a reliable time can
    // keep the band alive.
    Play(101);
    EXPECT_TRUE(profile().healthPW().enable());
}

TEST_F(GameDatabaseTest, VIPTimeThatMakesNoSenseIsOver) {
    // Any comparison with NAN is false, so a plain test for elapsed time greater than the duration
    // would never end it.
    for (const float duration : {1e30f, NAN}) {
        database().BuyVIP(Hour);
        info().vip.Edit().duration = duration;
        Pass(11);
        EXPECT_FALSE(info().vip().enable());
    }
}
