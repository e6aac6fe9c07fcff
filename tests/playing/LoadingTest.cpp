// Tests the loading screens before and after a battle, and the reports that are sent there.
#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/text/Localization.h"
#include "framework/ui/FadeScreen.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/hud/loading/Comparison.h"
#include "game/hud/loading/LoadingScreen.h"
#include "game/state/BootcampState.h"
#include "game/state/UnitNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/state/saving/ServiceState.h"
#include "game/text/Texts.h"
#include "game/widgets/icons/Colors.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "game/wire/service/LeagueRecords.h"
#include "game/wire/service/SquadRecords.h"
#include "servers/web/Database.h"
#include "tests/player/Sight.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using namespace Olvex::Testing;
using ServerEncoding::BooleanData;
using ServerEncoding::Encoder;
using Zub::Service::PlayerState;

namespace {

// Runs the loading screens into a battle and back, with empty scenes at either end. On the way in,
// the tests set up two players and check how the screen compares them. On the way back, they make
// calls to the service fail, come late or give a chosen answer, and compare the calls that were
// made with the expected chain. Reaching the main menu shows that the return has come to its end,
// and a question to the player that the tries were given up for now. The last test uses the real
// menu instead and measures the time between search and map.
UserData& Own() { return *SaveGame::profile().player(); }

template <class Base>
class Between : public Base {
protected:
    // The scenes before and after the loading have tests of their own, so they are empty here.
    Between() {
        // Done in the constructor, so that the names lead to empty scenes before a test loads one.
        for (const char* name : {"Village", "Port", "MainMenu"}) Scenes::Register(name, [] {});
    }

    // The mode, the opponent and the battle scene are set before the scene is loaded, so that the
    // screen finds them when it is built. Without an opponent, as in SoloDaily, it shows tips
    // instead of the comparison.
    void OpenLoading(GameMode mode, std::shared_ptr<UserData> opponent) {
        BattleManager::SetGameMode(mode, 1, 2, false, false);
        GameBoard::setOpponent(std::move(opponent));
        SceneLoader::setBattleScene(BattleScene::Port);
        Scenes::Load("Loading");
        this->player.Wait(0.5);
    }

    // The 9 in looseReward marks a battle that isn't settled yet: the tests expect 0 once the
    // report has arrived, and still 9 if the player quits before. The number of calls is noted
    // before the scene is loaded, so that Settling leaves out those made earlier.
    void ComeBack(GameMode mode = GameMode::RankedBattle) {
        BattleManager::SetGameMode(mode, 1, 2, false, false);
        PrefsData::looseReward = 9;
        before_ = this->game.calls().size();
        Scenes::Load("BackToMainMenu");
    }

    // Lists the calls since ComeBack that belong to the chain, in their order and with
    // repetitions; others, such as LoadDivision, are left out. A space follows each name, also the
    // last, so the expected strings must end with one. If BattleFinished fails once, the list is
    // "SavePlayerData BattleFinished BattleFinished LoadPlayerLeague GetPlayerLeagueData ".
    std::string Settling() const {
        const std::set<std::string> chain{"SavePlayerData", "BattleFinished", "SubmitInvasionBattle",
                                          "LoadPlayerLeague", "GetPlayerLeagueData"};
        std::string calls;
        for (const std::string& call : std::span(this->game.calls()).subspan(before_)) {
            if (chain.contains(call)) calls += call + " ";
        }
        return calls;
    }

    void WaitForQuestion() {
        this->player.WaitUntil([&] { return this->player.Sees("No answer"); }, "the player is asked");
    }

private:
    size_t before_ = 0;
};

using LoadingScenes = Between<GameTest>;
using LoadingTour = Between<GameTour>;
TOUR(LoadingTour);

// An opponent equal to the player except for id and name. He gets an info record of his own, so
// that changing his units or weapons leaves the player's alone.
std::shared_ptr<UserData> Twin() {
    auto twin = std::make_shared<UserData>(Own().CloneCopy());
    twin->userId = "twin";
    twin->playerName = "Night Owl";
    twin->info = std::make_shared<UserInfo>(Own().info->CloneCopy());
    return twin;
}

// Each slot takes a place in the selection, but only one with power above 0 gets a unit in the
// info. An empty pair, with id 0 and power 0, thus stands for a slot without a unit.
void Field(UserData& record, const std::vector<std::pair<UnitNames, int>>& slots) {
    record.selectedUnits = {};
    record.info->units = {};
    for (const auto& [name, power] : slots) {
        UnitState unit;
        unit.id = static_cast<uint8_t>(name);
        unit.power = power;
        record.selectedUnits.Edit().push_back(unit.id());
        if (power > 0) record.info->units.Edit().push_back(unit);
    }
}

} // namespace

TEST_P(LoadingTour, IntoABattleAndBack) {
    game.Prepare({.rank = 30, .hasArmy = true});
    const std::shared_ptr<UserData> opponent = Twin();
    int by = 3;
    // The sign turns before each use: the first unit loses three times its id, the second gains
    // three times its own, and so on. The weapons go on with the turning sign and change by 3
    // each, so the comparison has rows for either side.
    for (UnitState& unit : opponent->info->units.Edit()) unit.power = unit.power() + (by = -by) * unit.id();
    for (WeaponState& weapon : opponent->info->weapons.Edit()) weapon.power = weapon.power() + (by = -by);
    OpenLoading(GameMode::RankedBattle, opponent);
    player.Look("Versus");
    EXPECT_FALSE(player.Sees("Tips"));
    game.WaitForScene("Port");

    OpenLoading(GameMode::SoloDaily, nullptr);
    player.Look("Tips");
    EXPECT_FALSE(player.Sees("Versus"));
    for (const std::string& hint : HintText::hints()) {
        // This hint must not be among those offered. The others are put into the label on the
        // screen one after the other, so that each is checked in its real place.
        EXPECT_NE(hint, Framework::Localization::GetText("Hint15_FB_GPGS", Framework::Localization::HintTexts));
        Shown<HintText>().at(0)->object().Need<Engine::Label>().setText(hint);
        player.Check(hint);
    }

    ServiceState::isServerBusy = true;
    game.Fail("SavePlayerData", 3);
    ComeBack();
    player.Wait(0.5);
    player.Look("Busy");
    EXPECT_TRUE(player.Sees("Server busy"));
    // While the server is busy, no call of the chain goes out at first.
    EXPECT_EQ(Settling(), "");
    WaitForQuestion();
    player.Look("Question");
    player.Tap(Texts::Retry());
    game.WaitForScene("MainMenu");
}

// ---- Before ----

TEST_F(LoadingScenes, OnTheWayBackTheMusicOfTheBattlesEndGoesOn) {
    game.Prepare();
    const auto plays = [](const std::string& piece) {
        return World::Current().Find<Framework::AudioController>()->currentState()->name == piece;
    };
    OpenLoading(GameMode::RankedBattle, Twin());
    player.WaitUntil([&] { return plays("Loading"); }, "the music of the way there");
    GameEvents::RaiseBattleEnded();
    player.WaitUntil([&] { return plays("BattleEnd"); }, "the music of the end");
    ComeBack();
    player.Wait(6);
    EXPECT_TRUE(plays("BattleEnd"));
}

// The rows go by unit and not by slot, since the two players hold the same units in different
// slots. The rifle soldiers have 30 against 10, so the player's share is 30 / 40 = 0.75; the
// shotgun soldiers have 20 against 20, which gives 0.5; the rusher is the opponent's alone, which
// gives 0. The empty slots leave no bar, so three remain.
TEST_F(LoadingScenes, EqualUnitsFaceEachOtherAndEmptyRowsMakeRoom) {
    using enum UnitNames;
    constexpr std::pair<UnitNames, int> none{};
    game.Prepare();
    const std::shared_ptr<UserData> opponent = Twin();
    Field(Own(), {none, none, {DefenderRifleSoldier, 30}, {DefenderShotgunSoldier, 20}, none, none, none, none});
    Field(*opponent, {none, none, {DefenderShotgunSoldier, 20}, {DefenderRifleSoldier, 10}, {RusherShotgun, 5}});
    OpenLoading(GameMode::RankedBattle, opponent);

    const auto bars = World::Current().FindAll<LoadingUnitBar>();
    ASSERT_EQ(bars.size(), 3u);
    const std::pair<float, Color> expected[] = {
        {0.75f, Colors::GreenText.normal}, {0.5f, Color::Black}, {0, Colors::RedText.normal}};
    for (const LoadingUnitBar* bar : bars) {
        // The row is taken from the object's place among its siblings, so the order in which
        // FindAll returns the bars doesn't matter.
        const size_t row = bar->object().index();
        ASSERT_LT(row, 3u);
        // These shares and their complements can be held exactly in a float, so they can be
        // compared without a tolerance.
        EXPECT_EQ(bar->fill1->fillAmount(), expected[row].first) << row;
        EXPECT_EQ(bar->fill2->fillAmount(), 1 - expected[row].first) << row;
        EXPECT_EQ(bar->fill1->color(), expected[row].second.withAlpha(0.5f)) << row;
    }
    for (const LoadingUnitItem* item : World::Current().FindAll<LoadingUnitItem>()) {
        // Each place shows either a card or the sign of a vacancy, never both and never neither.
        EXPECT_EQ(item->card->active(), item->unit() != nullptr);
        EXPECT_NE(item->card->active(), item->vacancy->active());
    }
}

// No weapon has the id 250, so power and level are shown as those of the default primary weapon.
// The colors still follow the recorded power of 9,000: green for the opponent and red for the
// player.
TEST_F(LoadingScenes, AnUnknownWeaponLooksLikeTheDefaultOneAndCountsAsRecorded) {
    game.Prepare();
    const std::shared_ptr<UserData> opponent = Twin();
    WeaponState unknown;
    unknown.id = 250;
    opponent->primaryWeapon = 250;
    unknown.upgradeLevel = 7;
    unknown.power = 9'000;
    opponent->info->weapons.Edit().push_back(unknown);
    OpenLoading(GameMode::RankedBattle, opponent);

    const LoadingCompareWeapons& weapons = *World::Current().FindAll<LoadingCompareWeapons>().at(0);
    const WeaponEntity& standard = *Weapons::instance()->GetDefaultWeapon(WeaponClassType::Primary);
    EXPECT_EQ(weapons.opWeapons[0]->power->text(), std::to_string(standard.minPower()));
    EXPECT_EQ(weapons.opWeapons[0]->level->text(), "0");
    EXPECT_EQ(weapons.opWeapons[0]->power->color(), Colors::GreenText.normal);
    EXPECT_EQ(weapons.myWeapons[0]->power->color(), Colors::RedText.normal);
    // Only the primary weapon was changed in the copy. Here both have the same, and equal power is
    // white.
    EXPECT_EQ(weapons.myWeapons[3]->power->color(), Color::White);
}

// ---- After ----

TEST_F(LoadingScenes, EachCallFailsOnceAndIsLateOnce) {
    const std::vector<std::string> chain{"SavePlayerData", "BattleFinished", "LoadPlayerLeague", "GetPlayerLeagueData"};
    game.Prepare();
    for (const std::string& call : chain) {
        for (const bool fails : {true, false}) {
            SCOPED_TRACE(call + (fails ? " fails" : " is late"));
            fails ? game.Fail(call) : game.Delay(call, 3);
            ComeBack();
            game.WaitForScene("MainMenu", 10);

            std::string expected;
            // If LoadPlayerLeague fails, its name comes twice in a row and the other three once;
            // in the late cases each name comes once.
            for (const std::string& each : chain) expected += each + " " + (fails && each == call ? each + " " : "");
            EXPECT_EQ(Settling(), expected);
            EXPECT_EQ(PrefsData::looseReward(), 0);
        }
    }
}

TEST_F(LoadingScenes, AReportIsTriedNineTimesBeforeThePlayerIsAskedWhoMayQuit) {
    game.Prepare();
    // Far more failures than tries, so that no report gets through.
    game.Fail("BattleFinished", 100);
    ComeBack();
    WaitForQuestion();
    // Back must neither close the question nor quit the game. The count after three more seconds
    // shows that no tenth try is made while the question stands.
    player.PressBack();
    player.Wait(3);
    EXPECT_EQ(game.CountOf("BattleFinished"), 9);
    EXPECT_FALSE(World::Current().quitting());

    player.Tap(Texts::Quit());
    player.WaitUntil([] { return World::Current().quitting(); }, "the game ends");
    EXPECT_EQ(PrefsData::looseReward(), 9); // the next start sends the report
}

// While he reads the question, GameSaver goes on trying.
TEST_F(LoadingScenes, WhoTakesHisTimeForTheQuestionIsAskedOnce) {
    game.Prepare();
    bool isLineBad = true;
    // Fails each upload for as long as the line is bad, whoever starts it. A fixed number would
    // not do, as it would depend on how many tries fall into the 20 seconds.
    game.beforeCall = [&](const std::string& call) {
        if (isLineBad && call == "SavePlayerData") game.Fail(call);
    };
    ComeBack();
    WaitForQuestion();
    player.Wait(20);
    isLineBad = false;
    player.Tap(Texts::Retry());
    player.Wait(0.5);
    EXPECT_FALSE(player.Sees("No answer"));
    game.WaitForScene("MainMenu", 10);
}

// The chain goes on without SavePlayerData, though the server was busy at first.
TEST_F(LoadingScenes, TheBootCampUploadsNothingAlsoAfterABusyServer) {
    game.Prepare();
    SaveGame::profile().bootcamp = BootcampState::Camp2;
    ServiceState::isServerBusy = true;
    ComeBack();
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(Settling(), "BattleFinished LoadPlayerLeague GetPlayerLeagueData ");
}

// The two answers are used up in order. NotFound makes the game ask again, which is why the call
// stands twice in the list, and the second answer replaces league and medals in the profile. A
// battle against a friend sends no BattleFinished.
TEST_F(LoadingScenes, TheStandingIsTheServicesUnlessItDoesNotKnowThePlayer) {
    using Zub::Service::PlayerLeagueData;
    game.Prepare();
    game.AnswerOnce("GetPlayerLeagueData", Encoder::Encode(PlayerLeagueData{.state = PlayerState::NotFound}));
    game.AnswerOnce("GetPlayerLeagueData", Encoder::Encode(PlayerLeagueData{LeagueId::Gold2, 40, 900}));
    ComeBack(GameMode::FriendBattle);
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(Settling(), "SavePlayerData LoadPlayerLeague GetPlayerLeagueData GetPlayerLeagueData ");
    EXPECT_EQ(std::tuple(Own().currentLeague(), Own().medals(), Own().allTimeMedals()),
              std::tuple(LeagueId::Gold2, 40, 900));
}

TEST_F(LoadingScenes, TheDamageOfAnInvasionIsSubmittedOnce) {
    game.Prepare();
    // Without damage there is nothing to submit, so the first return has no SubmitInvasionBattle.
    InvasionManager::deltDamage = 0;
    ComeBack(GameMode::Invasion);
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(Settling(), "SavePlayerData LoadPlayerLeague GetPlayerLeagueData ");

    InvasionManager::deltDamage = 120.9f;
    // The squad with its invasion is made up as an answer of the service. Its id has to be the one
    // in the player's own record, and Reload has to ask for it before he comes back.
    Zub::Service::DivisionData division;
    Own().squadId = "squad";
    division.playerSquad.squadId = "squad";
    division.playerSquad.invasion.invasionId = "raid";
    game.AnswerOnce("LoadDivision", Encoder::Encode(division));
    LeagueManager::squad()->Reload();
    // The answer false makes the game submit again, and true ends it.
    game.AnswerOnce("SubmitInvasionBattle", Encoder::Encode(BooleanData{false}));
    game.AnswerOnce("SubmitInvasionBattle", Encoder::Encode(BooleanData{true}), 3);
    ComeBack(GameMode::Invasion);
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(Settling(),
              "SavePlayerData SubmitInvasionBattle SubmitInvasionBattle LoadPlayerLeague GetPlayerLeagueData ");
    // Settling leaves this call out, so it is counted apart, over the whole test and with the
    // Reload above.
    EXPECT_EQ(game.CountOf("LoadDivision"), 2);
}

// The squad was just being loaded when he attacked.
TEST_F(LoadingScenes, WhoFightsAnInvaderThatOthersHaveBeatenComesHome) {
    game.Prepare({.rank = 10});
    game.OpenInvasion();
    // Ends the invasion at the service alone. The squad is then loaded again, so that the game has
    // damage but no invasion to submit it to.
    Servers::Database(Files::persistentFolder() + "/WebService.db").Run("UPDATE invasions SET finished = 1");
    LeagueManager::squad()->Reload();
    player.WaitUntil([] { return LeagueManager::squad()->invasion().invasionId.empty(); }, "the invader has gone");
    InvasionManager::deltDamage = 30;
    ComeBack(GameMode::Invasion);
    game.WaitForScene("MainMenu", 10);
}

TEST_F(LoadingScenes, TheDamageOfAnInvasionCountsOnceThoughNobodyAnswers) {
    // Reads the service's own table, since the game can't know what was counted when no answer
    // comes.
    const auto counted = [] {
        return Servers::Database(Files::persistentFolder() + "/WebService.db")
            .AskOne("SELECT damage FROM invasion_damage WHERE player = ?", {Own().userId()})["damage"]
            .As<int>();
    };
    game.Prepare({.rank = 10});
    game.OpenInvasion();
    InvasionManager::deltDamage = 100;
    game.Delay("SubmitInvasionBattle", 1e6); // the service carries the call out, but the answer never comes
    game.Delay("LoadDivision", 15);          // nor does the squad's table tell him
    LeagueManager::squad()->Reload();
    // The question comes only after many seconds of silence, longer than a player normally waits.
    player.patience = 50;
    ComeBack(GameMode::Invasion);
    WaitForQuestion();
    EXPECT_EQ(counted(), 100);
    player.Tap(Texts::Retry());
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(counted(), 100);

    // Begins a new battle's damage. It is again 100 but has to count anew, so the sum is 200,
    // although the first call is lost on its way.
    InvasionManager::ResetDamage();
    InvasionManager::deltDamage = 100;
    game.Fail("SubmitInvasionBattle"); // the call doesn't reach the service
    ComeBack(GameMode::Invasion);
    game.WaitForScene("MainMenu", 10);
    EXPECT_EQ(counted(), 200);
}

// Silence gives no error that could end the wait, so the game must give up by itself and ask. Once
// the service speaks again, Retry has to lead home.
TEST_F(LoadingScenes, AServiceThatFellSilentWhileItWasBusyHoldsNobodyUp) {
    game.Prepare();
    ServiceState::isServerBusy = true;
    game.Silence(true);
    player.patience = 50;
    ComeBack();
    WaitForQuestion();
    game.Silence(false);
    player.Tap(Texts::Retry());
    game.WaitForScene("MainMenu", 10);
}

// Measures only the time from the end of the search to the beginning of the intro.
TEST_F(GameTest, LittleTimePassesBetweenTheSearchAndTheMap) {
    game.Prepare();
    game.OpenMenu();
    game.TapBattle();
    double between = 0, dark = 0; // in seconds
    // Adds up the length of each frame that meets a condition. The first sum runs from when the
    // menu is being covered or left until there is a BattleManager. The second takes the frames
    // that are more than nine tenths covered, at whatever point they come.
    player.afterFrame = [&] {
        const float cover = Framework::FadeScreen::instance()->alpha();
        const bool isLeaving = cover > 0 || Scenes::active().name() != "MainMenu";
        if (isLeaving && !BattleManager::instance()) between += Player::FrameSeconds;
        if (cover > 0.9f) dark += Player::FrameSeconds;
    };
    player.patience = 60;
    player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight begins");
    // The callback refers to the two sums, which are gone when the test ends.
    player.afterFrame = nullptr;
    EXPECT_LT(between, 3.5);
    EXPECT_LT(dark, 0.8);
}
