// Tests the rewards from the service that wait until the player takes them.
#include "game/state/player/ServerRewards.h"

#include "game/state/BootcampState.h"
#include "game/state/saving/GameSaver.h"
#include "game/wire/service/RewardRecords.h"
#include "tests/content/catalogue/leagues/InALeague.h"

using namespace Olvex::Game;
using namespace Zub::Service;

namespace {

// Stores rewards in the player's saved state and checks what is left after a restart or a clear.
// Each kind is kept on its own, so taking one must leave the others, and a taken reward must not
// return with the next start.
class ServerRewardsTest : public InALeague {
protected:
    static ServerRewards& rewards() { return *info().rewards(); }
};

} // namespace

TEST_F(ServerRewardsTest, WaitThroughRestartsUntilTheyAreTaken) {
    rewards().SetLeagueReward(LeagueId::Gold1, 1, 1);
    // Replaces the reward set before it; the two aren't added up.
    rewards().SetLeagueReward(LeagueId::Gold2, 900, 3);
    rewards().SetDivisionReward("id", DivisionId::Division6, DivisionId::Division7, 1, 2, 3, 4, "Foxes", 5);
    rewards().SetInviteReward(2);
    rewards().SetInvasionReward({.place = 6, .userReward = 40, .senderSquadName = "Wolves", .invasionId = "raid"});
    Restart();
    const LeagueFinish& week = *rewards().league();
    EXPECT_EQ(std::tuple(week.league(), week.cash(), week.place()), std::tuple(LeagueId::Gold2, 900, 3));
    const DivisionFinish& season = *rewards().division();
    EXPECT_EQ(std::tuple(season.newDivision(), season.squadPlace(), season.squadGoldReward(), season.playerGoldReward(),
                         season.playerSquadPoints(), season.squadName(), season.squadIcon()),
              std::tuple(DivisionId::Division6, 1, 2, 3, 4, "Foxes", 5));
    EXPECT_EQ(rewards().invite()->count(), 2);
    EXPECT_EQ(rewards().invasion()->reward(), 40);

    // Gives the game time to save, so that the dirty state checked below can come from the clear
    // alone.
    Play(10);
    ASSERT_FALSE(GameSaver::isDirty());
    rewards().ClearLeagueReward();
    EXPECT_TRUE(GameSaver::isDirty());
    rewards().ClearInvasionReward();
    Restart();
    EXPECT_TRUE(!rewards().league() && rewards().division() && rewards().invite() && !rewards().invasion());
}

TEST_F(ServerRewardsTest, TheTwoRankingsOfStreaksAreKeptApart) {
    // Tenth place brings no reward in the first ranking, even with a userReward of 1, while third
    // place in the other one does.
    rewards().SetDieHardReward({.place = 10, .userReward = 1, .absPlace = 3, .absUserReward = 80, .absWinstreak = 12});
    EXPECT_EQ(rewards().dieHard(), nullptr);
    EXPECT_EQ(info().absDieHard()->golds(), 80);

    // Now it is the other way round: ninth place counts, and an absPlace of 10 must not overwrite
    // the waiting streak of 12.
    rewards().SetDieHardReward({.place = 9, .userReward = 20, .absPlace = 10});
    EXPECT_EQ(info().absDieHard()->winstreak(), 12);
    profile().bootcamp = BootcampState::Completed;
    // With true, the reward of the absolute ranking is cleared and the other one stays.
    rewards().ClearDieHardReward(true);
    EXPECT_EQ(info().absDieHard(), nullptr);
    EXPECT_EQ(rewards().dieHard()->golds(), 20);
    EXPECT_EQ(questions.size(), 1u) << "the upload";
}
