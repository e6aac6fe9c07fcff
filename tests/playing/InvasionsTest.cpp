// Tests a squad that is invaded, and the rewards and penalties afterwards.
#include "content/catalogue/MadeUpArmies.h"
#include "engine/objects/Scene.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/battle/Health.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/io/SaveUtil.h"
#include "game/app/SceneLoader.h"
#include "game/app/remote/AppVersionManager.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleManager.h"
#include "game/battle/flow/modes/InvasionManager.h"
#include "game/database/GameDatabase.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/invasions/InvasionFinishedDialog.h"
#include "game/menus/invasions/SquadInvasion.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "game/wire/service/RewardRecords.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"
#include "tests/playing/Peer.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using namespace Zub::MPServer;
using namespace Zub::Service;
using Framework::IO::SaveUtil;
using ServerEncoding::BooleanData;
using ServerEncoding::Encoder;
using ServerEncoding::IntData;

namespace {

constexpr double Hour = 3600;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
UserData& Own() { return *SaveGame::profile().player(); }
uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }
int Tags() { return InvasionDogtags::instance()->count(); }

// Gives the moment the given seconds from now in binary form, as the service data holds times. A
// negative number lies in the past: In(-60) is a minute ago.
int64_t In(double seconds) { return (Framework::UniversalTime::now() + TimeSpan::FromSeconds(seconds)).toBinary(); }

// Creates the squad with a real call and puts the id from the answer into the player's data.
// Found() waits for exactly that id, so the assignment has to stay the last step.
Routine FoundSquad() {
    ZubClient::CreateNewSquad call("Night Guards", 12, 0, false, "");
    co_await Until(call);
    Own().squadId = call.result().squadId;
}

// Plays the part of the service for a squad. A test changes `division` and then lets the game load
// it again. Until that load the game still shows the former state, and several tests use this gap
// on purpose. Base is GameTour for the pictures and GameTest for the checks.
template <class Base>
class WithSquad : public Base {
protected:
    DivisionData division; // the answer of the service from now on

    InvasionData& invasion() { return division.playerSquad.invasion; }
    // An empty invasionId means that no invasion is running, and then the collection is empty too.
    // So the answers to LoadDivision and GetAllInvasions can't contradict each other.
    InvasionCollection running() {
        if (invasion().invasionId.empty()) return {};
        return {{invasion()}};
    }
    // The player himself. FillSquad() puts him at the front, before the six made-up members, and
    // the tests that change members have to leave him there.
    SquadUserData& own() { return division.playerSquad.members.front(); }

    // The order counts: FillSquad() copies the ids of the player and his squad, which exist only
    // after Found(), and the answers must be ready before the menu opens. Tests reckon with the
    // 300 gold from here, for example 300 - 90 = 210 after sending an invader.
    void Open() {
        // The tests just wait for the change to this scene, so it does nothing itself.
        Scenes::Register("Loading", [] {});
        Found({.rank = 20, .cash = 4'000, .gold = 300});
        FillSquad();
        // AnswerOnce serves a single call, so a new answer is prepared before each one. It is
        // encoded at that moment and therefore contains what the test has changed in `division`
        // since the last call.
        this->game.beforeCall = [this](const std::string& call) {
            if (call == "LoadDivision") this->game.AnswerOnce(call, Encoder::Encode(division));
            if (call == "GetAllInvasions") this->game.AnswerOnce(call, Encoder::Encode(running()));
        };
        this->game.OpenMenu();
    }
    // Waits for the squad id because the coroutine runs on beside the test. Without the wait
    // FillSquad() could copy an empty id.
    void Found(const Veteran& veteran) {
        this->game.Prepare(veteran);
        SaveGame::myInstance()->Start(FoundSquad());
        this->player.WaitUntil([] { return !Own().squadId().empty(); }, "the squad is founded");
    }
    // Fills the answer with the player as leader and six made-up members. Their damage adds up to
    // 6,240 + 4,900 + 3,120 + 900 = 15,160, the same number that Invade() gives as the damage done
    // so far.
    void FillSquad() {
        constexpr std::pair<const char*, int> Members[] = {{"Arash Falcon", 6'240}, {"Elena Storm", 4'900},
                                                           {"Hamid Wolf", 3'120},   {"Sara Ranger", 900},
                                                           {"Tomas Stone", 0},      {"Yara Falcon", 0}};
        SquadData& squad = division.playerSquad;
        division.id = DivisionId::Division7;
        division.isEnabled = true;
        division.endTime = In(90 * Hour);
        // This replaces the whole squad, its invasion included, so the members have to be added
        // afterwards.
        squad = {.squadId = Own().squadId(), .name = "Night Guards", .icon = 12, .xp = 90'000};
        squad.members = {{.userId = Own().userId(), .degree = SquadDegree::Leader}};
        const Content::MadeUpArmies armies;
        // The seed is raised before the id is made from it. So the members get the ids 901 to 906
        // in the order of the list, and Mate() relies on 901 being the first of them.
        for (uint32_t seed = 0; const auto& [name, damage] : Members) {
            const auto record = armies.Make(name, 18, ++seed);
            const std::string id = std::to_string(900 + seed);
            record->userId = id;
            squad.members.push_back({.userId = id, .data = SaveUtil::SaveToBinaryContent(record), .damage = damage});
        }
    }
    // Sets an invasion that starts the given seconds from now and lasts 24 hours. To let it end
    // soon, a test starts it almost a day ago: Invade(10 - 24 * Hour) ends in 10 seconds. The game
    // learns of it with the next load.
    void Invade(double startsIn) {
        invasion() = {.invasionId = "77",
                      .targetSquadId = Own().squadId(),
                      .invadeType = InvadeType::MachinGunner,
                      .weaponType = 21,
                      .scene = 6,
                      .startTime = In(startsIn),
                      .duration = 24,
                      .hp = 35'000,
                      .damage = 15'160,
                      .reward = 70};
    }
    // Ends the invasion on the side of the service and prepares its result: first place and 35
    // gold. The other rewards are marked as taken, so that the invasion's is the one left to show.
    // Both answers serve one call, and the game notices nothing before it asks the service again.
    void EndInvasion() {
        const RewardData rewards{.league = {.taked = true},
                                 .division = {.taked = true},
                                 .invite = {.taked = true},
                                 .invasion = {.place = 1, .userReward = 35, .invadeType = InvadeType::Grenadier},
                                 .dieHard = {.taked = true}};
        this->game.AnswerOnce("GetRewards", Encoder::Encode(rewards));
        this->game.AnswerOnce("RewardsTaked", Encoder::Encode(BooleanData{true}));
        invasion() = {};
    }
    // Loads the squad as the game does and waits for the end of the loading. The 0.2 seconds after
    // it give the menu some frames before a test looks at it.
    void Reload() {
        LeagueManager::squad()->Reload();
        this->player.WaitUntil([] { return !LeagueManager::squad()->isBusy(); }, "the squad is loaded");
        this->player.Wait(0.2);
    }
    void WaitForDialogs() {
        this->player.WaitUntil([] { return !Menu().topDialog(); }, "the dialogs have gone");
        this->player.Wait(0.5);
    }
    void OpenTab() {
        this->player.Tap("Squad");
        this->player.Tap("Own squad/Invasion");
    }
    // Arash Falcon, the first of the made-up members. He is known to the game after the squad has
    // been loaded.
    std::shared_ptr<UserData> Mate() { return LeagueManager::squad()->GetUser("901"); }
};

// Returns a shared pointer, so a caller that keeps it can still use the result after the profile
// has let go of it.
std::shared_ptr<InvasionFinish> PendingResult() { return SaveGame::profile().playerInfo()->rewards()->invasion(); }

// Puts a new result into the profile and returns a reference to that same object. The profile owns
// it, so the reference holds as long as the result stays there. An icon of 0 stands for an
// invasion without a sending squad, and the sender's id and name are then left out.
const InvasionFinish& Result(int place, int gold, int squadIcon) {
    SaveGame::profile().playerInfo()->rewards()->invasion = std::make_shared<InvasionFinish>();
    InvasionFinish& result = *PendingResult();
    result.invadeType = InvadeType::SniperMan;
    result.place = place;
    result.reward = gold;
    result.senderSquadIcon = squadIcon;
    if (squadIcon > 0) {
        result.senderSquadId = "1001";
        result.senderSquadName = "Iron Wolves";
    }
    return result;
}

using InvasionTour = WithSquad<GameTour>;
using Invasions = WithSquad<GameTest>;
TOUR(InvasionTour);

} // namespace

// Goes through the states of the tab in the order in which a player meets them. A changed state
// needs Reload() before its picture, because the tab shows what was loaded last.
TEST_P(InvasionTour, FromItsNoticeToItsEnd) {
    Open();
    OpenTab();
    player.Look("None");
    Invade(5 * Hour);
    Reload();
    player.Look("Announced");

    Invade(-3 * Hour);
    Reload();
    player.Look("Running");
    invasion().senderSquadId = "1001";
    invasion().senderSquadName = "Iron Wolves";
    invasion().senderSquadIcon = 33;
    // Nobody has hit this invader yet, so the total and the damage of the members are cleared
    // together. Otherwise the list would contradict the sum.
    invasion().reward = invasion().damage = 0;
    for (SquadUserData& member : division.playerSquad.members) member.damage = 0;
    InvasionDogtags::instance()->Use();
    player.Wait(1.5);
    Reload();
    player.Look("First");
    own().hostageEndTime = In(9 * Hour);
    Reload();
    player.Look("Hostage");
    // The captivity has to be taken back first, so that the last picture comes from
    // invasionDisable alone.
    own().hostageEndTime = 0;
    own().invasionDisable = true;
    Reload();
    player.Look("Too late");
}

// Shows a won result with 18 gold and no sender, then a lost one from another squad without gold.
// Taking the lost one leads to the jail, so the player's own captivity must have been loaded
// before.
TEST_P(InvasionTour, WonAndLost) {
    Open();
    Menu().invasionFinished->Show(Result(2, 18, 0));
    player.Look("Won");
    player.Tap("Take");
    player.Tap("Transaction/Ok");
    WaitForDialogs();

    own().hostageEndTime = In(9 * Hour);
    Reload();
    Menu().invasionFinished->Show(Result(7, 0, 33));
    player.Look("Lost");
    player.Tap("Take");
    player.Wait(2);
    player.Look("Jail");
    WaitForDialogs();

    game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{9}));
    Menu().freeHostage->Show(Mate());
    player.Look("Captive");
}

TEST_P(InvasionTour, AgainstAnotherSquad) {
    Open();
    Menu().squadInfo->ShowDialog("1001");
    player.Tap("Squad info/Send invasion");
    player.Tap("IVSniperMan");
    player.Look("Choice");
}

// Three invaders with three prices: 5,000 gold is more than the player's 300, 0 means that there
// is no price, and 90 can be paid. Gold may go down when the service has accepted the invader, not
// at the tap.
TEST_F(Invasions, AnInvaderIsPaidForWhenHeIsSent) {
    Open();
    const uint32_t before = Gold();
    Menu().squadInfo->ShowDialog("1001");
    // The prices must be waiting before the tap that opens the choice. They belong to squad 1001,
    // whose dialog is open.
    game.AnswerOnce("GetInvasionCosts", Encoder::Encode(InvasionCostData{"1001", {5'000, 0, 0, 90}}));
    player.Tap("Squad info/Send invasion");
    player.Tap("Send invader");
    EXPECT_TRUE(player.Sees(Texts::NoEnoughRes()));
    player.Tap("IVGrenadier");
    EXPECT_FALSE(player.CanTap("Send invader")) << "without a price he can't be had";
    EXPECT_EQ(game.CountOf("CreateInvasion"), 0);

    player.Tap("IVSniperMan");
    // This refuses one call. The second tap on the same button meets no prepared refusal and goes
    // through, so 90 gold are taken once although he tapped twice.
    game.AnswerOnce("CreateInvasion", Encoder::Encode(BooleanData{false}));
    player.Tap("Send invader");
    player.WaitUntil([&] { return player.Sees(Texts::FailedCreateIV()); }, "he is refused");
    EXPECT_EQ(Gold(), before);
    player.Tap("Send invader");
    player.WaitUntil([&] { return !player.Sees(Texts::SendInvasionCost()); }, "he is sent");
    player.Wait(1);
    EXPECT_EQ(Gold(), before - 90);
    EXPECT_FALSE(player.CanTap("Squad info/Send invasion")) << "one at a time";
}

// The earlier run counts as far as the moment when the call has been made and the gold is below
// 300. After the new start the balance must be 300 - 90 = 210: neither the old 300 nor a second
// payment.
TEST_F(Invasions, WhoEndsTheGameRightAfterSendingAnInvaderHasPaidForHim) {
    const auto send = [this] {
        Open();
        Menu().squadInfo->ShowDialog("1001");
        player.Tap("Squad info/Send invasion");
        player.Tap("IVSniperMan");
        player.Tap("Send invader");
        player.Wait(9);
    };
    game.InAnEarlierRun(send, [this] { return game.CountOf("CreateInvasion") > 0 && Gold() < 300; });
    game.OpenMenu();
    EXPECT_EQ(Gold(), 210);
}

TEST_F(Invasions, FromTheChoiceOfAnInvaderTheBackKeyLeadsToTheSquad) {
    Open();
    Menu().squadInfo->ShowDialog("1001");
    // The back key comes first because it leaves the squad's dialog open, and the second round
    // needs that dialog to open the choice again. The cross then closes both.
    for (const bool byKey : {true, false}) {
        player.Tap("Squad info/Send invasion");
        player.WaitUntil([&] { return player.Sees("IVSniperMan"); }, "the choice is open");
        if (byKey) {
            player.PressBack();
        } else {
            player.Tap("Squad info/Close");
        }
        player.Wait(1);
        EXPECT_FALSE(player.Sees("IVSniperMan"));
        EXPECT_EQ(player.Sees("Squad info"), byKey) << "its cross closes the whole dialog";
    }
}

// The invader comes 12 seconds after Invade(). At about 5 seconds there must be no button yet, and
// when it appears the squad must have been loaded exactly once more.
TEST_F(Invasions, OneBeginsUnderThePlayersEyesAndIsAttacked) {
    Open();
    Invade(12);
    Reload();
    OpenTab();
    player.Wait(5);
    EXPECT_FALSE(player.Sees("Attack"));
    // Counted here, after the loads from Open() and Reload(), so that the difference shows just
    // the one caused by the beginning.
    const int loads = game.CountOf("LoadDivision");
    player.WaitUntil([&] { return player.CanTap("Attack"); }, "the invader is there");
    EXPECT_EQ(game.CountOf("LoadDivision"), loads + 1);
    EXPECT_EQ(PrefsData::lastInvasionId(), "77");

    // The stock of three is asserted first, since the 2 after the attack would prove nothing
    // without it.
    ASSERT_EQ(Tags(), 3);
    player.Tap("Attack");
    game.WaitForScene("Loading");
    EXPECT_EQ(Tags(), 2);
    EXPECT_TRUE(BattleManager::isInvasion());
    EXPECT_EQ(SceneLoader::battleScene(), BattleScene::BrokenCity);
}

TEST_F(Invasions, WhoAttacksIsBusyForHisFriends) {
    Open();
    Invade(-60);
    Reload();
    // She joins before the attack, so that her invitation arrives while the player is already on
    // his way into the battle.
    const Peer& ann = Peer::Join("ann");
    OpenTab();
    player.Wait(3);
    player.Tap("Attack");
    player.Wait(1);
    // The invitation carries the version of the running game, so the answer depends on what the
    // player is doing and not on a difference in versions.
    ann.Send(InviteToBattleMSG{{.inviterId = "ann", .invitedId = Own().userId()},
                               ServerControl::AppVersionManager::currentVersion()});
    player.Wait(0.5);
    // Last() needs an answer to read, so the test stops here if none or more than one has come.
    ASSERT_EQ(ann.CountOf(MessageType::InviteBattleAnswer), 1);
    EXPECT_EQ(ann.Last<InviteBattleAnswerMSG>().result, InviteBattleAnswerMSG::InvittationResult::IsBusy);
}

TEST_F(Invasions, TheDogtagsForANewInvaderOutlastTheGame) {
    const auto isSeen = [] { return PrefsData::lastInvasionId() == "77"; };
    // Uses up the dogtags and saves the 0, so that three afterwards can come just from the new
    // invader. Without this save the next run might find the three from the beginning.
    const auto meetInvader = [this] {
        Open();
        while (Tags() > 0) InvasionDogtags::instance()->Use();
        SaveGame::myInstance()->Save(false);
        Invade(-60);
        Reload();
        OpenTab();
        player.WaitUntil([&] { return player.CanTap("Attack"); }, "the invader is there");
    };
    // The earlier run is judged at the moment when the invasion is noted as seen. If that note
    // were stored without the dogtags, the next start would take the invader for a known one and
    // the count would stay at 0.
    game.InAnEarlierRun(meetInvader, isSeen);
    game.OpenMenu();
    EXPECT_EQ(Tags(), 3);
}

TEST_F(Invasions, OneBeginsAlsoIfTheSquadCanNotBeLoadedThen) {
    Open();
    Invade(12);
    Reload();
    OpenTab();
    player.Wait(5);
    // From here on loading the squad fails. The invader is due at 12 seconds, and 5 + 9 = 14
    // seconds pass, so he must appear from the start time that was loaded before.
    game.beforeCall = [this](const std::string& call) {
        if (call == "LoadDivision") game.Fail(call);
    };
    player.Wait(9);
    EXPECT_TRUE(player.CanTap("Attack"));
}

TEST_F(Invasions, WhoCanInviteIsAskedForMoreMembers) {
    Open();
    SquadData& squad = division.playerSquad;
    while (DivisionDesc::GetMaxMember(squad.xp) > 12) squad.xp -= 1'000;
    OpenTab();
    // With room for 12 members, 9 are few enough to ask for more and 10 are not. A private isn't
    // asked even with 9, because he can't invite.
    for (const auto& [count, degree, isAsked] : {std::tuple(9, SquadDegree::Corporal, true),
                                                 {9, SquadDegree::Private, false},
                                                 {10, SquadDegree::Corporal, false}}) {
        own().degree = degree;
        // The squad begins with seven members. Growing to 9 or 10 adds copies of the last one, and
        // the player stays at the front, where own() finds him.
        squad.members.resize(static_cast<size_t>(count), squad.members.back());
        Reload();
        EXPECT_EQ(player.Sees(Texts::InviteMorePlayers()), isAsked) << count;
    }
}

TEST_F(Invasions, TheResultIsShownAndPaidOnce) {
    Open();
    Invade(-Hour);
    Reload();
    OpenTab();
    player.WaitUntil([&] { return player.CanTap("Attack"); }, "the invader is there");

    EndInvasion();
    Reload();
    player.WaitUntil([&] { return player.CanTap("Take"); }, "the result is shown");
    // The back key must not close the result, or the player could lose his reward unseen.
    player.PressBack();
    player.Wait(1);
    EXPECT_EQ(Menu().topDialog(), Menu().invasionFinished.get());

    const uint32_t before = Gold();
    // Kept before the tap because taking the reward may remove the result from the profile, and it
    // is shown a second time below.
    const auto result = PendingResult();
    player.Tap("Take");
    player.Tap("Transaction/Ok");
    WaitForDialogs();
    EXPECT_EQ(Gold(), before + 35);
    // The start page may show the same result again, because it was waiting to do so.
    Menu().invasionFinished->Show(*result);
    // Another load must not bring the taken result back either. That no dialog is open after 3
    // seconds covers both ways.
    Reload();
    player.Wait(3);
    EXPECT_FALSE(Menu().topDialog());
}

TEST_F(Invasions, TheResultComesToTheOpenTabWithTheEnd) {
    Open();
    Invade(10 - 24 * Hour);
    Reload();
    OpenTab();
    EXPECT_TRUE(player.CanTap("Attack"));
    // The service has ended the invasion, but the game isn't told. It must ask by itself when the
    // 10 seconds are over, and the 12 seconds below reach just beyond that.
    EndInvasion();
    player.Wait(12);
    EXPECT_FALSE(player.CanTap("Attack"));
    EXPECT_TRUE(player.CanTap("Take"));
}

TEST_F(Invasions, WhoAttacksAtTheLastMomentStillMeetsTheInvader) {
    Open();
    Invade(15 - 24 * Hour);
    // Noted before Reload() and the opening of the tab, which take time themselves. The wait is
    // then reckoned from the end, so that the tap comes about a second before it.
    const DateTime end = Framework::UniversalTime::now() + TimeSpan::FromSeconds(15);
    Reload();
    OpenTab();
    player.Wait((end - Framework::UniversalTime::now()).totalSeconds() - 1);
    player.Tap("Attack");
    // The service drops the invasion right after the tap. The attack has begun in time, so the
    // game has to keep invasion 77 until the battle loads.
    EndInvasion();
    game.WaitForScene("Loading", 10);
    // Makes sure that the end really passed on the way to the battle. Otherwise the test would
    // pass without its case having occurred.
    EXPECT_GT(Framework::UniversalTime::now(), end);
    EXPECT_EQ(LeagueManager::squad()->invasion().invasionId, "77");
}

TEST_F(Invasions, WhomOthersHaveBeatenMeanwhileCostsNoDogtag) {
    Open();
    Invade(-Hour);
    Reload();
    OpenTab();
    // Ended without a reload, so the button is still there. The attack has to ask the service
    // first, learns that nothing is running, and shows the result without using a dogtag.
    EndInvasion();
    player.Tap("Attack");
    player.WaitUntil([&] { return player.CanTap("Take"); }, "the result is shown");
    EXPECT_EQ(Tags(), 3);
}

TEST_F(Invasions, ASilentLineKeepsNobodyFromTheInvader) {
    Open();
    Invade(-Hour);
    Reload();
    OpenTab();
    // The prepared answers are switched off, and the next line holds back the real one for 1e6
    // seconds, more than eleven days. So the attack gets no answer and must begin without it, at
    // the usual price of one dogtag.
    game.beforeCall = nullptr;
    game.Delay("GetAllInvasions", 1e6);
    player.Tap("Attack");
    game.WaitForScene("Loading", 10);
    EXPECT_EQ(Tags(), 2);
}

TEST_F(Invasions, AHostageIsPaidForWhenHeIsFree) {
    Open();
    const uint32_t before = Gold();
    // The first question for the price fails and the second is answered with 9. So the button
    // stays locked at first and opens when the dialog has asked again by itself.
    game.Fail("GetFreeHostagedCost");
    game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{9}));
    Menu().freeHostage->Show(Mate());
    player.Wait(1);
    EXPECT_FALSE(player.CanTap("Free"));
    player.WaitUntil([&] { return player.CanTap("Free"); }, "the price has been asked for again");
    player.Tap("Free hostage/Close");
    WaitForDialogs();

    // Opens the dialog anew and taps. The answer to the release comes a second later, which leaves
    // time to press the back key in between.
    const auto free = [&](bool isFreed) {
        game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{9}));
        game.AnswerOnce("FreeHostagedUser", Encoder::Encode(BooleanData{isFreed}), 1);
        Menu().freeHostage->Show(Mate());
        player.Tap("Free");
    };
    free(false);
    player.Tap("Server error/Ok");
    EXPECT_EQ(Gold(), before);
    player.Tap("Free hostage/Close");
    WaitForDialogs();

    free(true);
    // The back key comes while the release is still on its way. He is freed all the same, so the 9
    // gold must be paid.
    player.PressBack();

    player.Wait(1.5);
    EXPECT_TRUE(Menu().topDialog()) << "the jail opens";
    // Another message comes up over the jail. It must not keep the jail from closing, nor lead to
    // a second payment.
    Menu().ShowInfo("News", "Something");
    player.Wait(3);
    player.Tap("Ok");
    WaitForDialogs();
    EXPECT_EQ(Gold(), before - 9);
}

// The service is late: it still tells of the invasion for a while.
TEST_F(Invasions, NobodyPaysForAnInvasionThatIsOver) {
    Open();
    // Started so that it ends in 20.5 seconds. `division` keeps the invasion, so later answers
    // still contain it.
    Invade(20.5 - 24 * Hour);
    Reload();
    OpenTab();
    player.WaitUntil([&] { return player.CanTap("Attack"); }, "the invader is there");
    const int loads = game.CountOf("LoadDivision");
    game.beforeCall = [this](const std::string& call) {
        if (call == "LoadDivision") game.AnswerOnce(call, Encoder::Encode(division), 5);
    };
    auto& tab = *Ref(Menu().object().FindBelow<SquadInvasion>());
    // Just the clock moves on, without a frame in which the tab could remove its button. The
    // direct call after it stands for a tap on a button that is out of date, so the attack has to
    // check the time itself.
    player.clock.Advance(20.5);
    tab.AttackInvader();
    EXPECT_EQ(Tags(), 3) << "the end came between the look and the tap";
    // The answer takes 5 seconds and just 1.5 have passed. So the button must go because of the
    // clock, with a single new load and not one for every frame.
    player.Wait(1.5);
    EXPECT_FALSE(player.CanTap("Attack")) << "although the service hasn't answered yet";
    EXPECT_EQ(game.CountOf("LoadDivision"), loads + 1);
}

// The service ends the invasion some minutes after its time, or the squad is just being loaded then.
TEST_F(Invasions, TheInvaderLeavesAlsoIfTheServiceIsLate) {
    Open();
    OpenTab();
    // With 0 the load is over before the end at 20 seconds. With 4 it spans the end: the first
    // load takes 4 seconds, 13 follow, and the second runs from about 17 to 21. In both rounds the
    // answer still has the invader.
    for (const double delay : {0, 4}) {
        game.beforeCall = [=, this](const std::string& call) {
            if (call == "LoadDivision") game.AnswerOnce(call, Encoder::Encode(division), delay);
        };
        Invade(20 - 24 * Hour);
        Reload();
        player.WaitUntil([&] { return player.CanTap("Attack"); }, "the invader is there");
        player.Wait(13);
        LeagueManager::squad()->Reload();
        player.Wait(9);
        EXPECT_FALSE(player.Sees("Attack")) << delay;
    }
}

TEST_F(Invasions, AHostageIsFreeWhenHisTimeIsOver) {
    Open();
    const uint32_t before = Gold();
    // The first made-up member, as the player has place 0. The reference stays valid because this
    // test doesn't change the number of members.
    SquadUserData& mate = division.playerSquad.members[1];
    // Makes him a hostage for the given time and opens his dialog with a price of 9. The end time
    // has to be loaded first, since the button in the list comes from it.
    const auto capture = [&](double seconds) {
        mate.hostageEndTime = In(seconds);
        Reload();
        game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{9}));
        player.Tap("List/Free");
        player.WaitUntil([&] { return player.CanTap("Free hostage/Free"); }, "the price is known");
    };
    // The dialog must close by itself, and in the list the button to kick him must take the place
    // of the one to free him.
    const auto waitUntilHeIsFree = [&] {
        player.WaitUntil([] { return !Menu().isDialogOpen(); }, "the dialog has closed");
        player.WaitUntil([&] { return player.CanTap("List/Remove"); }, "he can be kicked again");
        EXPECT_FALSE(player.Sees("List/Free"));
    };
    player.Tap("Squad");
    capture(20);
    game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{0}));
    player.Wait(15);
    waitUntilHeIsFree();

    capture(9 * Hour);
    game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{0}));
    // The phone sleeps for 10 hours, longer than the 9 of the captivity, and after waking the time
    // of the service comes 3 seconds late. The dialog must still close in the end.
    game.Delay("Time", 3);
    game.Sleep(10 * Hour);
    waitUntilHeIsFree();

    capture(9 * Hour); // his time ends while the player frees him
    // The service refuses the release because he is already free, and names a price of 0. So the
    // dialog closes and no gold is taken, which the last line checks for the three cases together.
    game.AnswerOnce("FreeHostagedUser", Encoder::Encode(BooleanData{false}));
    game.AnswerOnce("GetFreeHostagedCost", Encoder::Encode(IntData{0}));
    player.Tap("Free hostage/Free");
    player.WaitUntil([] { return !Menu().isDialogOpen(); }, "the dialog has closed");
    EXPECT_EQ(Gold(), before);
}

// ---- What a fight brings ----

namespace {

constexpr int Hit = 100;

// The player hits the invader, and the game ends at the battle's banner.
struct Ending {
    const char* name;
    // Runs after the hit and right before the player gives up, so it strikes the report of the
    // damage.
    std::function<void(TestGame&)> trouble; // in the last moment of the battle
    int elsewhere = 0;                      // the damage that he does on another device before he comes back
};
void PrintTo(const Ending& ending, std::ostream* out) { *out << ending.name; }

// The cases differ in how much the service has heard before the game ends. A delay of 1e6 seconds
// outlasts the test, so the game can't know whether its hit was counted and mustn't have it
// counted twice. With damage from elsewhere the sums are 100 + 60 = 160 and 100 + 150 = 250.
const Ending Endings[] = {
    {"WithoutTrouble", [](TestGame&) {}},
    {"TheAnswerIsLost", [](TestGame& game) { game.Delay("SubmitInvasionBattle", 1e6); }},
    {"TheCallIsLost", [](TestGame& game) { game.Fail("SubmitInvasionBattle"); }},
    {"TheLineIsCut", [](TestGame& game) { game.CutLine(true); }, 60},
    {"HeWakesThePhoneWithoutALine",
     [](TestGame& game) {
         game.CutLine(true);
         game.Sleep(80);
     }},
    {"TheAnswerIsLostAndHeGoesOnElsewhere", [](TestGame& game) { game.Delay("SubmitInvasionBattle", 1e6); }, 150},
};

class Fight : public GameTest {
protected:
    // Raises the hit directly at the invader, without a weapon or aiming, so the damage is an
    // exact number.
    void Strike(float damage) {
        Framework::HitEventArgs hit;
        hit.setDamage(damage);
        ActorManager::mainEnemy()->events()->RaiseHit(nullptr, hit);
    }
    // Waits until the invader has joined, because before that there may be no enemy to hit. His
    // kevlar is taken away so that the full 100 of a hit go to his health.
    void MeetInvader() {
        game.Prepare({.rank = 12});
        game.OpenInvasion();
        player.patience = 60;
        player.WaitUntil([] { return InvasionManager::invaderEnable; }, "the invader has joined the fight");
        ActorManager::mainEnemy()->health()->setKevlar(0);
    }
    // The sum over the whole table, so a hit that was counted twice shows up, in whichever row it
    // landed.
    static int Counted() { return Store().AskOne("SELECT sum(damage) AS damage FROM invasion_damage")["damage"]; }
};
class EndedFight : public Fight, public testing::WithParamInterface<Ending> {};
// The case's name becomes part of the test's name, so the names must be unique and without spaces.
INSTANTIATE_TEST_SUITE_P(Each, EndedFight, testing::ValuesIn(Endings),
                         [](const auto& each) { return std::string(each.param.name); });

} // namespace

TEST_P(EndedFight, CountsOnceThoughTheGameEndsAtItsBanner) {
    game.InAnEarlierRun([&] {
        MeetInvader();
        Strike(Hit);
        GetParam().trouble(game);
        BattleManager::instance()->Forfeit();
        player.Wait(2);
    });
    // Adds the damage from the other device between the two runs. With 0 the condition ?1 > 0
    // selects no row. If the player already has a row for this invasion, the number is added to
    // it: 100 becomes 160.
    Store().Run(
        "INSERT INTO invasion_damage (invasion, player, damage) SELECT invasions.number, players.id, ?1"
        " FROM invasions, players WHERE players.squad = target AND ?1 > 0"
        " ON CONFLICT DO UPDATE SET damage = damage + excluded.damage",
        {GetParam().elsewhere});
    // The new start has to send what the service hasn't counted yet, and leave alone what it has.
    game.OpenMenu();
    player.Wait(2);
    EXPECT_EQ(Counted(), Hit + GetParam().elsewhere);
}

// The invader has as much health in the battle as the service still counts for him.
TEST_F(Fight, CountsWithTheHitThatEndsIt) {
    MeetInvader();
    // The condition itself strikes, so the waiting goes on hitting him for 100 until he is dead.
    // No further report follows, so the last hit has to finish the invasion at the service.
    const auto isKilled = [this] {
        Strike(Hit);
        return ActorManager::mainEnemy()->isDead();
    };
    player.WaitUntil(isKilled, "the invader is dead");
    player.Wait(1);
    EXPECT_EQ(Store().AskOne("SELECT finished FROM invasions")["finished"].As<int>(), 1);
}

} // namespace Olvex::Testing
