// The clock is set a year ahead, the game is played, and the clock is corrected again.
#include "framework/managers/Task.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/state/BootcampState.h"
#include "tests/content/catalogue/NewPlayer.h"

using namespace Olvex::Game;
using Engine::TimeSpan;

namespace {

// Starts waits of several kinds while the clock is a year ahead, sets the clock right and checks
// that none of them lasts a year or is over at once. StartWithClock moves device.utc and restarts
// the game, so that saved times meet a clock that contradicts them. The test calls it with 1 and
// then with -1, which ends at the true time.
constexpr int Minute = 60, Day = 86'400;

class WrongClockTest : public NewPlayer {
protected:
    WrongClockTest() {
        profile().bootcamp = BootcampState::None;
        SetRank(10);
    }

    void StartWithClock(int yearsOff) {
        // A year is 365 days in both directions, so the two shifts cancel out exactly, also around
        // a leap day.
        device.utc += TimeSpan::FromDays(365 * yearsOff);
        Restart();
        OpenMenu();
        Play(6); // the counters of tickets start after some seconds
    }
    double SecondsSince(const Engine::DateTime& time) const { return (device.utc - time).totalSeconds(); }
};

} // namespace

TEST_F(WrongClockTest, WhatWaitsBeginsAnewAndGoesOn) {
    StartWithClock(1);
    Dogtags& tags = *Dogtags::instance();
    // Filling up before one is used leaves a single tag missing, whose full wait of ten minutes
    // has just begun.
    tags.RefillAll();
    tags.Use();
    DailyRewards::setActiveRewardToday(1);
    DailyRewards::ClaimTodayReward();
    DailyGoldEntity::instance()->Bought();
    MissionGenerator::RegenerateMissions(profile().dailyMissions);
    profile().playerInfo()->warcardCraftStartTime = device.utc.toBinary();
    profile().lastRandomWarcardL = device.utc.toBinary();
    const int upgrade = database().CreateTask({.name = "Upgrade", .itemId = tags.id, .interval = 600})->itemId();

    StartWithClock(-1);
    Play(2);
    EXPECT_LE(Dogtags::instance()->TimeLeftToNextTag(), 10 * Minute);
    EXPECT_GT(Dogtags::instance()->TimeLeftToNextTag(), 9 * Minute) << "the wait isn't over at once";
    EXPECT_LE(profile().nextDogtagTime() - device.utc, TimeSpan::FromMinutes(10));
    EXPECT_LE(database().GetTasksById(upgrade).front()->timeLeftToComplete(), 600);
    EXPECT_GE(SecondsSince(profile().dailyMissions.startTime()), 0);
    EXPECT_GE(SecondsSince(profile().warcardCraftStartTime()), 0);
    EXPECT_GE(SecondsSince(profile().lastRandomWarcard()), 0);
    EXPECT_LE(DailyRewards::timeToNextReward(), Day);
    EXPECT_GT(DailyRewards::timeToNextReward(), Day - Minute);
    EXPECT_EQ(DailyGoldEntity::instance()->GetDay(), 0);

    // The extra hundredth of a day is about 14 minutes, enough to be clearly past the end of a
    // wait of one day.
    PassDays(1.01);
    EXPECT_EQ(DailyGoldEntity::instance()->GetDay(), 1);
    DailyRewards::CheckDailyRewards();
    EXPECT_EQ(DailyRewards::activeRewardToday(), 2);
}
