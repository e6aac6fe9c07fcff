// Tests the course of a battle from its intro to its result, alone and with another device.
#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/sequences/SlowMotionController.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/cameras/TPSPlayerCamera.h"
#include "game/battle/ai/commanders/CoopFriendController.h"
#include "game/battle/ai/commanders/InvaderController.h"
#include "game/battle/ai/commanders/OpponentWarcardPlayer.h"
#include "game/battle/flow/modes/DailyMissionManager.h"
#include "game/battle/flow/spawning/OpponentUnitSpawner.h"
#include "game/battle/flow/spawning/SceneSideSwitcher.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/Weapons.h"
#include "game/state/saving/PrefsData.h"
#include "tests/content/battle/flow/Directed.h"

using namespace Duelling;
using enum BootcampState;
using Olvex::Framework::Global;

namespace {

class BattleManagerTest : public Directed {
protected:
    static bool IsEnabled() { return BattleManager::battleEnable; }
    static float DistanceOf(const Actor& actor, const Ref<Cover>& cover) {
        return Vector3::Distance(actor.place().position(), cover->place().position());
    }
    // Compares the whole text, so it needs the cleared text that Fight leaves. After Direct alone
    // the words of the intro would stand before the banner and the wait would run into its limit.
    double SecondsUntilBanner() {
        return SecondsUntil([&] { return hud->shown == "Banner "; });
    }
};

} // namespace

// ---- The beginning ----

TEST_F(BattleManagerTest, ARankedBattleBeginsAfterItsIntro) {
    SetRank(6);
    GameBoard::battleLoseMedalReward = -8;
    Direct();
    const auto& camera = *Engine::World::Current().FindAll<TPSPlayerCamera>().at(0);
    EXPECT_EQ(std::pair(hero->controllerId, opponent->controllerId), (std::pair<uint16_t, uint16_t>(1, 2)));
    EXPECT_TRUE(opponent->Find<OpponentUnitSpawner>()->enabled() && opponent->Find<OpponentWarcardPlayer>());
    EXPECT_FALSE(director().input->activeInTree() || director().pauseMenu->activeInTree() || camera.enabled());
    EXPECT_EQ(PrefsData::looseReward(), 8);
    EXPECT_EQ(MainMenu::startUpPage, MainMenu::StartUpPage::Results);

    EXPECT_NEAR(SecondsUntil(&IsEnabled), 9.7, 0.3);
    EXPECT_EQ(hud->shown, "Opponent VS Player NoOpponents Fight Flash NoFight ");
    EXPECT_TRUE(director().input->activeInTree() && director().pauseMenu->activeInTree() && camera.enabled());
    EXPECT_LT(std::max(DistanceOf(*hero, near.start), DistanceOf(*opponent, far.start)), 0.5f);
    EXPECT_EQ(Calls(), "BattleStarted ");
}

TEST_F(BattleManagerTest, TheFirstBattleOfTheBootCampBeginsAtOnceAndCostsNothing) {
    profile().bootcamp = Camp1;
    // BuildSides turns the switcher off. It is turned on here, so that the check of switchSide
    // below tests the boot camp and not that setting.
    SceneSideSwitcher::instance()->disable = false;
    GameBoard::setOpponent(nullptr);
    PrefsData::looseReward = 0;
    Direct();
    EXPECT_TRUE(IsEnabled() && director().input->activeInTree());
    EXPECT_FALSE(BattleManager::switchSide);
    EXPECT_FALSE(opponent->Find<OpponentUnitSpawner>()->enabled() || opponent->Find<OpponentWarcardPlayer>());
    EXPECT_EQ(hud->shown + Calls(), "");
    EXPECT_EQ(PrefsData::looseReward(), 0);
}

TEST_F(BattleManagerTest, AFriendBattleIsFoughtFromTheEndThatTheRelayNames) {
    // With these arguments the hero gets id 2 and stands at far.start, the reverse of the ranked
    // battle, where he has id 1 and stands at near.start.
    BattleManager::SetGameMode(GameMode::FriendBattle, 2, 1, true, false);
    Fight();
    EXPECT_LT(std::max(DistanceOf(*hero, far.start), DistanceOf(*opponent, near.start)), 0.5f);
    EXPECT_EQ(std::pair(hero->controllerId, opponent->controllerId), (std::pair<uint16_t, uint16_t>(2, 1)));
}

TEST_F(BattleManagerTest, TheStartIsReportedUntilTheServiceHasIt) {
    answer = {503};
    GameBoard::battleLoseMedalReward = -2;
    Direct();
    // A loss of 2 is stored as 6, while the ranked battle stores its loss of 8 unchanged, so the
    // stored amount is not simply the reward without its sign.
    EXPECT_EQ(PrefsData::looseReward(), 6);
    Run(3);
    // Three calls in all mean two failures within the first three seconds and one success after
    // the answer changes. The rest of the six seconds shows that no fourth follows.
    answer = {200};
    Run(6);
    EXPECT_EQ(Calls(), "BattleStarted BattleStarted BattleStarted ");
}

TEST_F(BattleManagerTest, WhoGivesUpDuringTheIntroHasNoBattle) {
    Direct();
    director().Forfeit();
    // The condition runs before each frame, so the flag is watched during the whole intro and the
    // scale is set again even if the game changes it.
    SecondsUntil([] {
        EXPECT_FALSE(IsEnabled());
        Engine::Time::setScale(4); // speeds up the intro, which has to end first
        return IsSceneLeft();
    });
    EXPECT_EQ(Calls(), "BattleStarted BattleFinished:-1 ");
}

// ---- The end ----

TEST_F(BattleManagerTest, TheBlowThatWinsItBelongsToItsResult) {
    Fight();
    // With 40 of 1,000 health left, a blow of 60 kills, but only the 40 it could take count as
    // experience. The share for time is subtracted to leave that of the blow.
    opponent->health()->Reset(40, 1'000);
    Strike(*opponent, {.damage = 60, .bone = HitBone::Head});
    // No frame runs between the blow and this check: the death ends the battle within the strike
    // itself, and the hit and the headshot must still get into the results.
    ASSERT_FALSE(IsEnabled());
    const GameBoardResults& results = board().results;
    EXPECT_EQ(results.gaindedXP - results.timeXpReward, 40);
    EXPECT_EQ(results.playerAccolads.Read(AccoladParameter::Headshot), 1);
    EXPECT_EQ(results.playerAccolads.Read(AccoladParameter::EnemyPlayerHit), 1);
}

TEST_F(BattleManagerTest, TwoDeathsEndItOnce) {
    Fight();
    // The first death decides. The hero's death and the forfeit follow without a frame in between
    // and must neither change the win, reported as state 1, nor send a second result.
    opponent->health()->Kill();
    hero->health()->Kill();
    director().Forfeit();
    EXPECT_FALSE(IsEnabled());
    EXPECT_NEAR(SecondsUntilBanner(), 6, 0.1);
    EXPECT_EQ(Engine::Time::scale(), 1);
    EXPECT_NEAR(SecondsUntil(&IsSceneLeft), 6, 0.2);
    EXPECT_EQ(Calls(), "BattleStarted BattleFinished:1 ");
    EXPECT_EQ(info().stats.totalBattles(), 1);
    EXPECT_EQ(board().battleStatus, BattleStatus::Normal);
}

TEST_F(BattleManagerTest, AForfeitFadesFromTheUsersVolumeInSlowMotion) {
    auto& settings = Global::instance()->settings();
    settings.fxVolume = 0.4f;
    Object::Make().Add<Olvex::Framework::SlowMotionController>();
    Fight();
    director().Forfeit();
    Run(0.5);
    EXPECT_FLOAT_EQ(Engine::Time::scale(), 0.1f);
    // Half a second takes the volume from 0.4 to 0.2. At this rate it reaches zero after about one
    // second, which is also when the banner comes: 0.5 + 0.5.
    EXPECT_NEAR(settings.fxVolume(), 0.2f, 0.02f);
    EXPECT_NEAR(SecondsUntilBanner(), 0.5, 0.1);
    EXPECT_NEAR(SecondsUntil(&IsSceneLeft), 2.5, 0.2);
    EXPECT_EQ(std::pair(settings.fxVolume(), BattleManager::savedFxVolume), std::pair(0.0f, 0.4f));
    EXPECT_TRUE(board().results.isOpponentWon);
}

TEST_F(BattleManagerTest, AGameThatIsHiddenAtItsEndAndStartedAnewHasItsSound) {
    auto& options = *GlobalSettings::myInstance();
    options.settings().fxVolume = 0.4f;
    // Stores 0.4 first, so that the prefs hold a known value. The pause comes two seconds after
    // the forfeit, when the fade has lowered the volume, and must not store that silence over it.
    options.SaveSettings();
    Fight();
    director().Forfeit();
    Run(2);
    Engine::World::Current().NotifyPause(true);
    options.LoadSettingsFromPlayerPrefs(); // like the next start
    EXPECT_FLOAT_EQ(options.settings().fxVolume(), 0.4f);
}

TEST_F(BattleManagerTest, TheResultIsOfferedFiveTimes) {
    Fight();
    // Drops the report of the start, so that the five failed results stand alone. The failing
    // answer is set only now, since earlier it would make the start repeat as well.
    questions.clear();
    answer = {503};
    hero->health()->Kill();
    EXPECT_NEAR(SecondsUntil(&IsSceneLeft), 16, 0.5);
    EXPECT_EQ(Calls(), "BattleFinished:-1 BattleFinished:-1 BattleFinished:-1 BattleFinished:-1 BattleFinished:-1 ");
}

TEST_F(BattleManagerTest, AServiceThatNeverAnswersDoesNotHoldTheScene) {
    Fight();
    holdsBack = true;
    hero->health()->Kill();
    // About 8 seconds longer than the 6 + 6 that a death takes when the service answers, and 4
    // longer than with five refusals.
    EXPECT_NEAR(SecondsUntil(&IsSceneLeft), 20, 0.2);
}

// One battle: the step it begins in, its outcome, the step it leads to and the exact calls made.
// The cases of Camp1 and Camp2 expect no call at all, a loss in Camp3 completes the camp and
// reports its result without a start, and a battle from Completed on reports both.
struct CampCase {
    BootcampState before;
    bool won;
    BootcampState after;
    const char* calls;
};

class BootCampBattleTest : public BattleManagerTest, public testing::WithParamInterface<CampCase> {};

TEST_P(BootCampBattleTest, MovesThePlayerOn) {
    profile().bootcamp = GetParam().before;
    Fight();
    (GetParam().won ? opponent->health() : hero->health())->Kill();
    SecondsUntil(&IsSceneLeft);
    EXPECT_EQ(profile().bootcamp(), GetParam().after);
    EXPECT_EQ(Calls(), GetParam().calls);
}

INSTANTIATE_TEST_SUITE_P(Steps, BootCampBattleTest,
                         testing::Values(CampCase{Camp1, true, Camp2, ""}, CampCase{Camp2, false, Camp2, ""},
                                         CampCase{Camp3, false, Completed, "BattleFinished:-1 "},
                                         CampCase{Completed, true, None, "BattleStarted BattleFinished:1 "}));

// ---- Two devices ----

TEST_F(BattleManagerTest, TheHostWaitsForHisFriendAndTellsTheResult) {
    BeHost(GameMode::FriendBattle);
    // Fight would raise startBattle before each frame and so end the very wait that is checked
    // here.
    Direct();
    EXPECT_EQ(profile().lastBattles(), std::vector<std::string>{"him"});
    EXPECT_FALSE(opponent->Find<OpponentUnitSpawner>());
    SecondsUntil([&] { return relay->told == "BattleSceneLoaded; "; });
    EXPECT_NEAR(SecondsUntil([] { return director().waitForOpponent->activeInTree(); }), 1, 0.2);
    Run(10);
    EXPECT_FALSE(IsEnabled());

    Relay::startBattle();
    EXPECT_NEAR(SecondsUntil(&IsEnabled), 4, 0.3);
    EXPECT_FALSE(director().waitForOpponent->activeInTree());
    answer = {503}; // sent only once, even if it fails
    hero->health()->Kill();
    EXPECT_EQ(relay->told, "BattleSceneLoaded; SendFinalHit; ");
    SecondsUntil(&IsSceneLeft);
    EXPECT_EQ(Calls(), "Winner:him ");
}

TEST_F(BattleManagerTest, TheGuestSendsOnlyHisOwnCommanderAndSaysWhenHeLeaves) {
    BeGuest(GameMode::FriendBattle);
    Fight();
    // Discards what was sent so far. Both commanders then get an order, and only messages of the
    // guest's own, with id 2, may appear. The check for emptiness keeps the loop from passing
    // without a message.
    relay->inputs.clear();
    opponent->walker().input().setTarget({1, 2, 3});
    hero->walker().input().setChangeCover(near.left.get());
    Run(0.2);
    ASSERT_FALSE(relay->inputs.empty());
    for (const auto& message : relay->inputs) {
        EXPECT_EQ(std::visit([](const auto& input) { return int(input.controllerId); }, message), 2);
    }

    director().Forfeit();
    EXPECT_EQ(relay->told, "BattleSceneLoaded; LeaveBattle; ");
    SecondsUntil(&IsSceneLeft);
    EXPECT_EQ(Calls(), "");
}

TEST_F(BattleManagerTest, AFriendWhoLeavesEndsItWithoutAWinner) {
    BeHost(GameMode::FriendBattle);
    Fight();
    // The friend's departure has to be noticed within three seconds. It is neither a win nor a
    // loss, so no banner and no call to the service follow.
    relay->peerLeft = true;
    Run(3);
    EXPECT_EQ(board().battleStatus, BattleStatus::Rejected);
    EXPECT_FALSE(board().results.isLocalPlayerWon || board().results.isOpponentWon);
    EXPECT_EQ(hud->shown, "");
    SecondsUntil(&IsSceneLeft);
    EXPECT_EQ(Calls(), "");
}

TEST_F(BattleManagerTest, NobodyWaitsForAFriendWithoutALine) {
    BeGuest(GameMode::FriendBattle);
    Direct();
    Run(10);
    relay->connected = false;
    SecondsUntil(&IsSceneLeft, 10);
    EXPECT_EQ(board().battleStatus, BattleStatus::Rejected);
}

// ---- Missions and invasions ----

TEST_F(BattleManagerTest, InAMissionForTwoTheGuestStandsBesideTheHost) {
    BattleManager::SetDailyMission(std::make_shared<DailyMissionData::Mission>());
    BeGuest(GameMode::CoopDaily);
    Fight();
    Actor& host = *GameActorManager::coopFriend();
    // This mission has no opposing commander, a case for which Fight tests the pointer before it
    // uses it.
    EXPECT_FALSE(opponent);
    EXPECT_LT(std::max(DistanceOf(host, near.start), DistanceOf(*hero, near.right)), 0.5f);

    // The host's death ends the mission for the guest too, with the banner after one second
    // instead of the six of a duel.
    host.health()->Kill();
    EXPECT_NEAR(SecondsUntilBanner(), 1, 0.1);
    EXPECT_NEAR(SecondsUntil(&IsSceneLeft), 6, 0.2);
}

TEST_F(BattleManagerTest, AMissionDecidesForItself) {
    BattleManager::SetGameMode(std::make_shared<DailyMissionData::Mission>(), false);
    Direct();
    EXPECT_NEAR(SecondsUntil(&IsEnabled), 3.6, 0.2);
    EXPECT_EQ(hud->shown, "Fight Flash NoFight ");
    EXPECT_TRUE(ActorManager::Enemies().empty());

    // The outcome comes from this flag when the battle is broken off, not from a death. The winner
    // becomes invincible, so that he can't die before the scene is left.
    DailyMissionManager::isPlayerWon = true;
    director().BreakBattle();
    EXPECT_TRUE(hero->health()->invincible && board().results.isLocalPlayerWon);
    SecondsUntil(&IsSceneLeft);
    EXPECT_EQ(Calls(), "");
}

TEST_F(BattleManagerTest, AnInvaderIsAsStrongAsTheSquadIsOld) {
    const WeaponEntity& launcher = *Weapons::instance()->GetFirstWeapon(WeaponType::RocketLauncher);
    // Holds on to the record from before the invasion, to show afterwards that the invader got a
    // record of his own and did not overwrite this one.
    const std::shared_ptr<UserData> last = GameBoard::opponent();
    last->playerName = "Night Owl";
    InvadeWith(launcher.weaponId, 9);
    Fight();

    const UserData& invader = *GameBoard::opponent();
    EXPECT_EQ(last->playerName(), "Night Owl") << "the last opponent keeps his record, and his face";
    EXPECT_TRUE(opponent->Find<InvaderController>());
    EXPECT_EQ(invader.explosiveWeapon(), launcher.weaponId);
    ASSERT_EQ(invader.info->weapons().size(), 1u);
    // At squad rank 9 the weapon and the units stand at a fifth of their levels: one with 20
    // levels would be at 4.
    EXPECT_EQ(invader.info->weapons()[0].upgradeLevel(), launcher.upgrade().levelCount() / 5);
    EXPECT_EQ(invader.info->units().size(), 7u);
    EXPECT_EQ(invader.info->GetUnit(51).level(), Units::instance()->GetUnit(51)->upgrade().levelCount() / 5);
    EXPECT_EQ(info().GetUnit(51).level(), 0) << "the player's own record is left alone";
}

TEST_F(BattleManagerTest, AnInvadersUnknownWeaponIsSkipped) {
    // The unknown id must cost the invader nothing but that weapon: his seven units are still set
    // up, and the log names the id.
    InvadeWith(250, 2);
    BattleManager::ApplyInvasionToOpponent();
    EXPECT_EQ(GameBoard::opponent()->info->units().size(), 7u);
    EXPECT_NE(Engine::Log::recent().back().message.find("250"), std::string::npos);
}
