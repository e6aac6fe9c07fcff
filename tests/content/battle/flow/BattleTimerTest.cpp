// Tests the timer of a battle: pauses, the alarm and its end.
#include "game/battle/flow/BattleTimer.h"

#include "engine/objects/World.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/storage/Assets.h"
#include "engine/time/Time.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using Engine::Color;

namespace {

class BattleTimerTest : public Directed {
protected:
    // This is in minutes, 60 seconds on the clock, whereas the duration of a mission below is in
    // seconds. It is set before Fight builds the director and its timer.
    BattleTimerTest() { database().battleDuration = 1; }

    static BattleTimer& timer() { return *BattleTimer::instance(); }
    static const std::string& shown() { return timer().text->text(); }
    static bool isRed() { return timer().text->color() == Color::Red; }

    void FightAMission(DailyMissionBattleType type, int duration, bool coop = false) {
        const auto mission = std::make_shared<DailyMissionData::Mission>();
        mission->battleType = type;
        mission->duration = duration;
        BattleManager::SetGameMode(mission, coop);
        Fight();
    }
};

} // namespace

TEST_F(BattleTimerTest, ItRunsFromTheIntrosEndThroughPausesUntilADeath) {
    Fight();
    // The countdown rounds up: 59.5 seconds left show as 01:00, 9.5 as 00:10 and 8.5 as 00:09, by
    // which time it is red. In a duel a time scale of zero doesn't halt it.
    Run(0.5);
    EXPECT_EQ(shown(), "01:00");
    Engine::Time::setScale(0);
    Run(50);
    EXPECT_EQ(std::pair(shown(), isRed()), std::pair(std::string("00:10"), false));
    Run(1);
    EXPECT_EQ(std::pair(shown(), isRed()), std::pair(std::string("00:09"), true));

    opponent->health()->Kill();
    Run(3);
    EXPECT_EQ(shown(), "00:09");
    EXPECT_EQ(board().results.timeXpReward, 90);
}

TEST_F(BattleTimerTest, AClockThatIsCorrectedDoesNotChangeIt) {
    Fight();
    Run(10.5);
    // The device's clock jumps an hour back, then a day ahead. Only 10.5 + 10 + 10 seconds have
    // been played, so 29.5 are left and show as 00:30.
    for (const int hours : {-1, 24}) {
        device.utc += Engine::TimeSpan::FromHours(hours);
        Run(10);
    }
    EXPECT_EQ(shown(), "00:30");
}

TEST_F(BattleTimerTest, ItsAlarmRepeatsAndItsEndSoundsOnce) {
    Fight();
    timer().alarmSound = Engine::Assets::Create<Engine::SoundClip>(0.1);
    timer().endSound = Engine::Assets::Create<Engine::SoundClip>(0.1);
    Run(64);
    EXPECT_EQ(std::ranges::count(Engine::Sound::oneShots(), timer().alarmSound, &Engine::OneShot::clip), 7);
    EXPECT_EQ(std::ranges::count(Engine::Sound::oneShots(), timer().endSound, &Engine::OneShot::clip), 1);
}

class OvertimeTest : public BattleTimerTest, public testing::WithParamInterface<float> {};

TEST_P(OvertimeTest, TheWeakerCommanderDiesOfTheLastTick) {
    const float weaker = GetParam();
    Fight();
    hero->health()->Reset(weaker, weaker);
    // Each tick of overtime takes a sixtieth of the weaker one's health from both. With 100 and
    // 150 that is 1.67: after 60 ticks the hero is dead and the opponent has 50, or 51.67 if the
    // hero's death spared him the last one. The other healths check amounts that don't divide
    // evenly.
    opponent->health()->Reset(weaker + 50, weaker + 50);
    EXPECT_NEAR(SecondsUntil([] { return timer().overTime->activeInTree(); }), 60, 0.1);
    SecondsUntil([&] { return hero->isDead(); });
    Run(3);
    EXPECT_EQ(hero->health()->hitCount(), 60);
    EXPECT_GE(opponent->health()->currentHealth(), 49.9f);
    EXPECT_LE(opponent->health()->currentHealth(), 50.1f + weaker / 60);
    EXPECT_TRUE(board().results.isOpponentWon);
}

INSTANTIATE_TEST_SUITE_P(Healths, OvertimeTest, testing::Values(100.0f, 7.0f, 1234.5f));

TEST_F(BattleTimerTest, OfTwoEqualCommandersOnlyOneDies) {
    Fight();
    timer().extraTime = 5;
    // Equal health would bring both to zero in the same tick, but the first death ends the battle
    // and has to spare the other. Which of them dies is left open.
    for (const auto& health : {hero->health(), opponent->health()}) health->Reset(100, 100);
    SecondsUntil([] { return !BattleManager::battleEnable; });
    EXPECT_NE(hero->isDead(), opponent->isDead());
    EXPECT_EQ(board().results.isLocalPlayerWon, opponent->isDead());
}

class MissionClockTest : public BattleTimerTest, public testing::WithParamInterface<bool> {};

TEST_P(MissionClockTest, StandsStillWithTheFieldUnlessAnotherDeviceGoesOn) {
    const bool coop = GetParam();
    FightAMission(DailyMissionBattleType::SurviveDuration, 60, coop);
    Engine::Time::setScale(0.25f);
    Run(10.25);
    EXPECT_EQ(shown(), "00:50") << "slow motion doesn't slow it";
    Engine::Time::setScale(0);
    Run(20);
    Engine::Time::setScale(1);
    Run(0.25);
    // Alone, the clock has counted 10.25 + 0.25 seconds and stood still for the 20 at scale zero;
    // in coop it has counted those too, 30.5 in all. If this frame's 600 seconds counted in full,
    // both clocks would be at zero. timePassed is 30 in both cases, so it includes the halt.
    Engine::World::Current().RunFrame(600, 1 / 3.0); // the first after the device has slept
    EXPECT_EQ(shown(), coop ? "00:30" : "00:50");
    EXPECT_EQ(timer().timePassed(), 30);
}

INSTANTIATE_TEST_SUITE_P(SoloAndCoop, MissionClockTest, testing::Bool());

TEST_F(BattleTimerTest, AMissionHasNoOvertime) {
    FightAMission(DailyMissionBattleType::SurviveDuration, 12);
    Run(15);
    EXPECT_EQ(std::pair(shown(), isRed()), std::pair(std::string("00:00"), true));
    EXPECT_FALSE(timer().overTime->activeInTree());
    EXPECT_EQ(hero->health()->hitCount(), 0);
}

TEST_F(BattleTimerTest, AmongWavesItCountsUp) {
    FightAMission(DailyMissionBattleType::SurviveWaves, 0);
    // Counting up rounds down, so 3.5 seconds show as 00:03, and a low number doesn't turn the
    // text red.
    Run(3.5);
    EXPECT_EQ(std::pair(shown(), isRed()), std::pair(std::string("00:03"), false));
}

TEST_F(BattleTimerTest, TheBootCampHasNone) {
    profile().bootcamp = BootcampState::Camp3;
    Fight();
    Run(63);
    EXPECT_FALSE(timer().object().activeInTree());
    EXPECT_EQ(hero->health()->hitCount(), 0);
}
