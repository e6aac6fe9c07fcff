// Tests the profiles of other players and squads, and gifts to squad mates.
#include "content/menus/profiles/Profiles.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/InputField.h"
#include "engine/canvas/text/Label.h"
#include "engine/storage/Files.h"
#include "framework/text/Localization.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/menus/friends/BattleInvitation.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/inbox/Messages.h"
#include "game/menus/invasions/SendInvasionPanel.h"
#include "game/menus/profiles/SearchPlayerDialog.h"
#include "game/menus/profiles/SendCurrencyDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/profiles/UserInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/squad/SquadMemberItem.h"
#include "game/menus/store/StorePage.h"
#include "game/net/relay/ClientManager.h"
#include "game/state/WarcardNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/items/WarcardInfo.h"
#include "game/wire/Encoder.h"
#include "game/wire/SingleValues.h"
#include "game/wire/service/AccountRecords.h"
#include "game/wire/service/FriendRecords.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;
using ServerEncoding::Encoder;

namespace {

// Can be used only while the main menu exists, so after Open.
GameMainMenu& Menu() { return *GameMainMenu::instance(); }
Servers::Database Service() { return Servers::Database(Engine::Files::persistentFolder() + "/WebService.db"); }

// An opponent with the same record as the player, but another name and id.
std::shared_ptr<UserData> MakeRival() {
    const UserData& own = *SaveGame::profile().player();
    auto rival = std::make_shared<UserData>(own.CloneCopy());
    // Takes the icons of a blank record, so that the rival doesn't keep the player's own.
    rival->CopyIcons(UserData());
    rival->userId = "1000042";
    rival->playerName = "Rival";
    rival->currentLeague = Zub::Service::LeagueId::Gold2;
    rival->medals = 84;
    rival->allTimeMedals = 12'480;
    // The info is cloned on its own, so the statistics set below don't end up in the player's
    // record.
    rival->info = std::make_shared<UserInfo>(own.info->CloneCopy());
    Statistics& stats = rival->info->stats;
    stats.bestMedals = 312;
    stats.leagueLoses = 408;
    // Needs at least one selected unit, which is why Open prepares an army.
    stats.favoriteUnit = own.selectedUnits()[0];
    stats.favoriteWarcard = 12;
    rival->setOnline(true);
    return rival;
}

void Show(const std::shared_ptr<UserData>& user) { Menu().userInfo->ShowDialog(user); }

// The same helpers for tours and for tests, which differ only in their base. The two using lines
// are needed because names from a base that depends on a template parameter aren't found by
// themselves.
template <class Base>
class Meeting : public Base {
protected:
    using Base::game;
    using Base::player;

    void Open() {
        game.Prepare({.rank = 34, .cash = 5'000, .gold = 500, .hasArmy = true});
        game.OpenMenu();
    }
    void Close(const std::string& dialog) {
        player.Tap(dialog + "/Close");
        // Waits until no dialog is left at all, so this suits a dialog that has no other one
        // beneath it. The half second after it lets the menu come to rest before the next tap.
        player.WaitUntil([&] { return !Menu().topDialog(); }, "the dialog goes");
        player.Wait(0.5);
    }

    // Lets the player join a squad that accepts everybody. Returns another member.
    std::shared_ptr<UserData> FindSquadMate() {
        const SquadLeagueLoader& squad = *LeagueManager::squad();
        Service().Run("UPDATE squads SET asks_first = 0, min_medals = 0 WHERE id = '1001'");
        Service().Run("UPDATE players SET squad = '' WHERE squad = '1001' AND degree = 0"); // makes room in the squad
        Menu().JoinSquad("1001");
        // More than one member means that there is somebody besides the player. The search below
        // relies on this, as it uses what it finds without a check.
        player.WaitUntil([&] { return squad.isLoaded() && squad.members() > 1; }, "he is in the squad");
        return std::ranges::find_if(squad.users(), [](const auto& user) { return !user->data->isPlayer(); })
            ->get()
            ->data;
    }
    // The store, in which the player buys for this squad mate.
    std::shared_ptr<UserData> OpenStoreForMate() {
        Open();
        StorePage::sendG = true;
        const auto mate = FindSquadMate();
        Show(mate);
        // The store is entered through the mate's profile, and that is how it knows for whom the
        // player buys.
        player.Tap("User info/Gift");
        return mate;
    }

    // What can be sent is limited by the bought gold given here as well as by the gold he has: 25
    // bought and 500 owned allow 25, while 900 bought and 7 owned allow 7. The limit is set before
    // the dialog is shown, so that its first amount already respects it.
    SendCurrencyDialog& OpenTransfer(const std::shared_ptr<UserData>& user, int bought) {
        SaveGame::profile().playerInfo()->transferGold = bought;
        auto& dialog = Menu().object().FindNamed("Send gold")->template Need<SendCurrencyDialog>();
        dialog.ShowDialog(user);
        return dialog;
    }
};

using ProfilesTour = Meeting<GameTour>;
using ProfilesTest = Meeting<GameTest>;
TOUR(ProfilesTour);

uint32_t Gold() { return GameDatabase::instance()->GetCurrencyCount(CurrencyType::Gold); }

// The gifts in the player's inbox: the currency and the amount, such as "1 160".
std::vector<std::string> GiftsFor(const std::string& userId) {
    std::vector<std::string> gifts;
    // Reads the messages from the service's database, not from the game, so it shows what has
    // really arrived for somebody who isn't playing here.
    for (const auto& row : Service().Ask("SELECT data FROM messages WHERE receiver = ? AND type = ?",
                                         {userId, Zub::Service::MessageType::SendCurrency})) {
        SendCurrencyMessage message;
        message.ReadFromBinary(Servers::Database::Bytes(row["data"]));
        gifts.push_back(std::to_string(static_cast<int>(message.currency)) + " " + std::to_string(message.count));
    }
    return gifts;
}

} // namespace

TEST_P(ProfilesTour, Players) {
    Open();
    Menu().userInfo->ShowDialog(MakeRival());
    player.Look("Card");
    player.Tap("User info/Report");
    player.Look("Complaint");
    player.Tap("Report player/Reason");
    player.Look("Reasons");
}

TEST_P(ProfilesTour, Squads) {
    Open();
    Menu().squadInfo->ShowDialog("1002");
    player.Look("Squad");
}

TEST_P(ProfilesTour, Gifts) {
    Open();
    StorePage::sendG = true;
    const auto mate = FindSquadMate();
    Show(mate);
    player.Look("Squad mate");
    player.Tap("User info/Gift");
    player.Look("Store for him");
    // Reports the mate's store state directly, as no second game is running that could tell it. It
    // has to be known before the packs are opened, or the card for him couldn't be offered.
    ClientManager::storeState(mate->userId(), 2);
    player.Tap("Packs");
    player.Look("Card for him");
    player.Tap("Golds");
    player.Tap("Gold2/Buy");
    player.Look("Sent");
}

TEST_P(ProfilesTour, GoldTransfer) {
    Open();
    OpenTransfer(MakeRival(), 25);
    player.Look("Gold");
}

// ---- Players ----

TEST_F(ProfilesTest, HeWhoLikesHisDoubleBestIsOnThatCardHimself) {
    Open();
    const std::shared_ptr<UserData> rival = MakeRival();
    rival->info->stats.favoriteWarcard = static_cast<uint8_t>(WarcardNames::Buddy);
    Show(rival);
    // The portrait may not be loaded at first. Without the check of face, an empty portrait and an
    // empty icon would count as equal and end the wait too early.
    const auto isHe = [&] {
        const Engine::Ref<Engine::Sprite> face = rival->GetIcon(0);
        return face && Menu().userInfo->favWarcard->icon->sprite() == face;
    };
    player.WaitUntil(isHe, "his portrait is on the card");
}

TEST_F(ProfilesTest, ALateAnswerStaysWithThePlayerItWasAskedFor) {
    Open();
    const auto late = MakeRival(), known = MakeRival();
    // Without info the dialog has to ask the service for the details. The other rival keeps his,
    // so he can be shown at once.
    late->info = nullptr;
    late->playerName = "Late";
    game.Delay("GetPlayerInfo", 3);
    Show(late);
    // A refresh while the details are missing must neither end the loading nor ask a second time.
    // The count at the end of the test covers the latter.
    Menu().userInfo->RefreshParameters();
    EXPECT_TRUE(Menu().userInfo->loading->active()) << "his details are still missing";
    Close("User info");
    Show(known);
    // Four seconds outlast the delay of three, so the answer for the first player arrives while
    // the second is on the screen. It must not replace the name there.
    player.Wait(4);
    EXPECT_EQ(player.Read("User info/Player's name"), "Rival");
    EXPECT_EQ(game.CountOf("GetPlayerInfo"), 1);
}

TEST_F(ProfilesTest, AMateIsLookedUpWhileTheSquadIsLoadedAgain) {
    Open();
    const auto mate = FindSquadMate();
    game.Delay("GetPlayerInfo", 3, 2);
    Show(mate);
    player.Wait(1);
    // The question about the mate is on its way for a second when the list of members is loaded
    // again. His profile must still open, though the squad may now hold another record for him.
    LeagueManager::squad()->Reload();
    player.WaitUntil([&] { return player.Sees("User info/Player's name"); }, "he is shown");
    EXPECT_EQ(player.Read("User info/Player's name"), mate->shownName());
}

TEST_F(ProfilesTest, WhoIsUnknownIsNotFoundAndABrokenInventoryIsAnEmptyOne) {
    Open();
    const auto rival = MakeRival();
    rival->info = nullptr;
    // The answer carries a byte of inventory as well, but the state alone decides that nobody is
    // found.
    game.AnswerOnce("GetPlayerInfo",
                    Encoder::Encode(Zub::Service::PlayerInfoData{Zub::Service::PlayerState::NotFound, {7}}));
    Show(rival);
    player.WaitUntil([&] { return player.Sees(Texts::UserNotFound()); }, "he is not found");
    Close("User info");

    // He still has no info after the first answer, so he is asked for again. This time the state
    // is the default one and the three bytes can't be read as an inventory, yet his profile must
    // be shown and not the message from before.
    game.AnswerOnce("GetPlayerInfo", Encoder::Encode(Zub::Service::PlayerInfoData{{}, {255, 255, 255}}));
    Show(rival);
    EXPECT_EQ(player.Read("User info/Player's name"), "Rival");
    EXPECT_FALSE(player.Sees(Texts::UserNotFound()));
}

TEST_F(ProfilesTest, WinsComeBeforeLossesInEveryLanguage) {
    Open();
    const auto rival = MakeRival();
    // The 408 losses come from MakeRival and stand in a colour tag, so the tag has to move
    // together with its number.
    const std::string wins = std::to_string(rival->info->leagueWins()), losses = "<color=#A14949>408</color>";
    // In Arabic the parts are swapped in the text itself. Read from right to left, the wins at its
    // end come first again.
    for (const auto& [language, count] : {std::pair(Framework::Language::English, wins + " / " + losses),
                                          std::pair(Framework::Language::Arabic, losses + " / " + wins)}) {
        // The language is chosen before the dialog is shown, because the text is put together for
        // the language of that moment.
        Framework::Localization::setSelectedLanguage(language);
        Show(rival);
        EXPECT_EQ(Menu().userInfo->battleCount->text(), count);
        Close("User info");
    }
}

TEST_F(ProfilesTest, OnlyAnOtherPlayerWhoIsOnlineCanBeChallenged) {
    Open();
    const auto rival = MakeRival();
    Show(rival);
    EXPECT_EQ(player.Read("User info/Player's name"), "Rival");
    EXPECT_TRUE(Menu().userInfo->btnInvite->interactable());
    EXPECT_FALSE(player.Sees("User info/Gift")); // only squad mates can get gifts
    // The states belong to the ids by their place in the list. The rival comes second and is
    // offline, so a dialog that took the first state would wrongly leave the button on.
    Relay::playersState({"1", rival->userId()}, {true, false});
    EXPECT_FALSE(Menu().userInfo->btnInvite->interactable());
    Relay::playersState({rival->userId()}, {true});
    player.Tap("User info/Challenge");
    // It isn't enough that the friends page opens: its question has to be the topmost dialog. The
    // same check serves for the way through the search.
    const auto isAsked = [] { return Menu().topDialog() == Menu().playWithFriends->invitationDialog.get(); };
    player.WaitUntil(isAsked, "the friends page opens, and asks how to fight");
    player.Wait(0.5);
    player.PressBack();
    player.WaitUntil([] { return !Menu().isDialogOpen(); }, "he thinks again");
    // Opens the search of the friends page, where the profile can be opened, too.
    Menu().playWithFriends->InviteFriend();
    player.Wait(0.5);
    Show(rival);
    player.Tap("User info/Challenge");
    player.WaitUntil(isAsked, "he is asked there, too");
    player.Wait(0.5);
    player.PressBack();
    player.WaitUntil([] { return !Menu().isDialogOpen(); }, "he thinks again");

    // The player's own profile shows his id, but he can't challenge himself.
    Show(SaveGame::profile().player());
    EXPECT_EQ(player.Read("User info/Player's id"), SaveGame::profile().userId());
    EXPECT_FALSE(Menu().userInfo->btnInvite->interactable());
}

TEST_F(ProfilesTest, AComplaintStaysOpenUntilItIsSent) {
    Open();
    Show(MakeRival());
    player.Tap("User info/Report");
    player.Tap("Report player/Reason");
    player.Tap(Texts::OtherReason());
    player.Tap("Report player/Message");
    player.Type("He laughs at me");
    // The first sending fails. The dialog must stay open with the reason and the message, so that
    // a second tap on Send is enough and he needn't type anything again.
    game.Fail("ReportAbuseUser");
    player.Tap("Report player/Send");
    player.Wait(2);
    player.Tap("Report player/Send");
    player.WaitUntil([&] { return Menu().topDialog() == Menu().userInfo.get(); }, "it is sent");
    const auto reports = Service().Ask("SELECT * FROM abuse_reports");
    // One row only: the failed attempt has left nothing behind, and the second one was stored with
    // all that he had entered.
    ASSERT_EQ(reports.size(), 1);
    EXPECT_EQ(std::string(reports[0]["player"]), "1000042");
    EXPECT_EQ(int(reports[0]["reason"]), 254);
    EXPECT_EQ(std::string(reports[0]["message"]), "He laughs at me");
}

TEST_F(ProfilesTest, AComplaintThatIsSentBehindANoticeClosesWithIt) {
    Open();
    Show(MakeRival());
    player.Tap("User info/Report");
    game.Delay("ReportAbuseUser", 2);
    player.Tap("Report player/Send");
    // The notice covers the complaint while the answer takes two seconds. After three seconds the
    // complaint has been sent, but it isn't the topmost dialog and so can't simply close. Once the
    // notice is gone, it must go too, without a second tap on Send.
    Menu().ShowInfo("News", "Something");
    player.Wait(3);
    player.Tap("Ok");
    player.WaitUntil([&] { return Menu().topDialog() == Menu().userInfo.get(); }, "both have gone");
    EXPECT_EQ(game.CountOf("ReportAbuseUser"), 1);
}

// ---- Gifts ----

TEST_F(ProfilesTest, GoldIsTransferredInTensAndPaidOnceItIsSent) {
    Open();
    SendCurrencyDialog& dialog = OpenTransfer(MakeRival(), 25);
    std::vector<std::string> counts{dialog.count->text()};
    for (const char* button : {"More", "More", "Less"}) {
        player.Tap(std::string("Send gold/Amount/") + button);
        counts.push_back(dialog.count->text());
    }
    // It starts at 10 and goes to 20. The next step would be 30, but only 25 may be sent, so it
    // stops there. Less then leads from 25 back to 10 and not to 15, which keeps to whole tens.
    EXPECT_EQ(counts, (std::vector<std::string>{"10", "20", "25", "10"}));

    game.Fail("SendMessage");
    player.Tap("Send gold/Send");
    player.WaitUntil([&] { return player.Sees(Texts::FailedCServer()); }, "he is told");
    // The sending has failed, so the gold must still be complete. He pays only for what has gone
    // out.
    EXPECT_EQ(Gold(), 500);
}

TEST_F(ProfilesTest, WhoEndsTheGameRightAfterATransferHasPaidForIt) {
    // Holds everything from Open onwards, because it is played in an earlier run of the game, of
    // which only what was saved remains.
    const auto transfer = [this] {
        Open();
        OpenTransfer(MakeRival(), 25);
        player.Tap("Send gold/Send");
        player.Wait(9);
    };
    // The condition is true from the moment when the message has gone out and the gold has been
    // taken, which leaves the game hardly any time to save.
    game.InAnEarlierRun(transfer, [this] { return game.CountOf("SendMessage") > 0 && Gold() < 500; });
    game.OpenMenu();
    // The dialog starts with 10, and no button changed that: 500 - 10 = 490. With 500 the gift
    // would have cost him nothing.
    EXPECT_EQ(Gold(), 490);
}

TEST_F(ProfilesTest, NoMoreGoldIsTransferredThanThereIs) {
    Open();
    GameDatabase::instance()->SetCurrencyCount(CurrencyType::Gold, 7);
    const auto mate = FindSquadMate();
    // He could send 900 by what he bought, but owns 7. This is less than the usual first amount of
    // 10, so the dialog offers just the 7.
    EXPECT_EQ(OpenTransfer(mate, 900).count->text(), "7");
    player.Tap("Send gold/Send");
    player.WaitUntil([&] { return Gold() == 0; }, "it is paid");
    // With the dialog gone there is no button left to tap. The single entry in the mate's inbox
    // confirms that it was sent once.
    player.WaitUntil([] { return !Menu().isDialogOpen(); }, "a second tap can't send it again");
    EXPECT_EQ(GiftsFor(mate->userId()), std::vector<std::string>{"1 7"});
}

TEST_F(ProfilesTest, WhatIsBoughtForASquadMateReachesHim) {
    const auto mate = OpenStoreForMate();
    player.Tap("Gold2/Buy");
    EXPECT_EQ(player.Read("Transaction/Amount"), "160");
    player.Tap("Ok");
    ClientManager::storeState(mate->userId(), 2);
    player.Tap("Packs");
    player.Tap("Subscription/Buy");
    player.WaitUntil([&] { return player.Sees(Texts::SubscriptionCard()); }, "the card is sent");
    // The gold and the subscription card arrive as two messages of the same type that differ in
    // their currency. The 160 is the amount that the transaction showed before.
    EXPECT_EQ(GiftsFor(mate->userId()), (std::vector<std::string>{"1 160", "3 30"}));
    // Neither purchase may touch the player himself: his gold is as before and his own
    // subscription hasn't started.
    EXPECT_EQ(Gold(), 500);
    EXPECT_FALSE(SubscriptionCardEntity::isTimeEnable());
}

// He may leave the squad while the service is asked whose turn it is to play.
TEST_F(ProfilesTest, WhatIsBoughtForASquadMateRightAfterWakingIsNotThePlayersOwn) {
    const auto mate = OpenStoreForMate();
    player.Wait(1);
    // The answer after waking takes four seconds, so the purchase below is still waiting when the
    // mate leaves the squad.
    game.Delay("ActivateDevice", 4, 2);
    game.Sleep(120);
    player.Tap("Gold2/Buy");
    // He is removed in the database and the squad is loaded again, so the game no longer finds him
    // among the members. For whom the gold is must have been settled when the button was tapped.
    Service().Run("UPDATE players SET squad = '' WHERE id = ?", {mate->userId()});
    LeagueManager::squad()->Reload();
    // Six seconds are longer than the delay of four, so the purchase has been completed by now.
    player.Wait(6);
    EXPECT_EQ(GiftsFor(mate->userId()), std::vector<std::string>{"1 160"});
    EXPECT_EQ(Gold(), 500);
}

TEST_F(ProfilesTest, AfterAGiftTheStoreHasThePlayersOwnOffersAgain) {
    OpenStoreForMate();
    player.Tap("Store page/Back");
    // Leaving the store for a mate has to be confirmed.
    player.Tap("Yes");
    player.Tap("Store");
    player.Tap("Daily gold offer"); // the test fails if the offer isn't there
}

// ---- Squads ----

TEST_F(ProfilesTest, TheLastSquadIsShownAgainAlsoAfterAnotherFailed) {
    Open();
    const auto show = [&](const std::string& id) { Menu().squadInfo->ShowDialog(id); };
    show("1001");
    const std::string name = player.Read("Squad info/Squad's name");
    Close("Squad info");
    show("999");
    player.WaitUntil([&] { return player.Sees("Squad info/Failed"); }, "there is no such squad");
    Close("Squad info");
    // Must be set after squad 999 has been asked for, as it is meant for the call about 1002.
    game.Fail("GetSquadData");
    show("1002");
    // Gives the failure time to arrive before the dialog is closed. Otherwise it could still be
    // under way when the first squad is shown again.
    player.Wait(1);
    Close("Squad info");
    show("1001");
    EXPECT_EQ(player.Read("Squad info/Squad's name"), name);
    // One call each for 1001, 999 and 1002. The second look at 1001 must use the data from the
    // first, although two failures lie between them.
    EXPECT_EQ(game.CountOf("GetSquadData"), 3);
}

TEST_F(ProfilesTest, ASquadThatFailsToLoadIsAskedForAgain) {
    Open();
    game.Fail("GetSquadData");
    Menu().squadInfo->ShowDialog("1001");
    player.Wait(1);
    EXPECT_FALSE(player.Sees("Squad info/Squad's name"));
    // Nothing is tapped here. The dialog itself has to ask again after the failure and then show
    // the squad.
    player.WaitUntil([&] { return player.Sees("Squad info/Squad's name"); }, "its data have come");
}

TEST_F(ProfilesTest, AMemberCanOnlyCloseASquadAndNeverInvadesHisOwn) {
    Open();
    // Called for its effect: afterwards the player is a member of squad 1001.
    FindSquadMate();
    Menu().squadInfo->ShowDialog("1001");
    EXPECT_EQ(player.Read("Squad info/Ok"), Texts::Close());
    // The question about an invasion would be sent soon after the dialog opens, so a second passes
    // before the count of 0 means anything.
    player.Wait(1);
    EXPECT_EQ(game.CountOf("CanCreateInvasion"), 0);
    player.Tap("Squad info/Ok");
    player.WaitUntil([&] { return !Menu().isDialogOpen(); }, "it closes");
    player.Wait(0.5);
    // The service agrees in advance, so that for another squad the invasion depends only on the
    // dialog.
    game.AnswerOnce("CanCreateInvasion", Encoder::Encode(ServerEncoding::BooleanData{true}));
    Menu().squadInfo->ShowDialog("1002");
    player.Tap("Squad info/Send invasion");
    player.WaitUntil([&] { return Menu().squadInfo->invasionPanel->object().active(); }, "he chooses an invader");
}

// ---- Searches ----

namespace {

// The page is built anew and gets the squad dialog of the menu, so a tap on a found squad opens
// the same details as elsewhere.
void OpenSquadSearch() {
    auto [page, body] = Content::Menus::AddMenuPage(Menu(), "Squad search");
    Content::Menus::AddSquadSearch(body, *Menu().squadInfo);
    Menu().Show(&page);
}

void OpenPlayerSearch(InviteMode mode) { Content::Menus::AddPlayerSearch(Menu(), "Player search").ShowDialog(mode); }

} // namespace

TEST_P(ProfilesTour, Searches) {
    Open();
    OpenSquadSearch();
    player.Look("Squads nearby");
    player.Tap("ByName");
    player.Tap("Squad search/Wanted");
    player.Type("a");
    player.Tap("Squad search/Search");
    player.Look("Squads by name");
    // A squad that asks first, because only such a one leads to the question that is to be seen.
    // The answer is prepared before the tap on Worldwide, which starts the search.
    const Zub::Service::DivisionSquadData wolves{
        .squadId = "1001", .name = "Iron Wolves", .members = 3, .icon = 5, .memberNeedAccepted = true};
    game.AnswerOnce("SearchSquad", Encoder::Encode(Zub::Service::SquadSearchResult{{wolves}}));
    player.Tap("Worldwide");
    player.Tap("Squad search/Join");
    player.Look("Question before joining");
    // He declines, so he is still without a squad when the search for players follows.
    player.Tap("Medium question/No");
    OpenPlayerSearch(InviteMode::RequestFriendship);
    player.Look("Nobody yet");
    player.Tap("Player search/Wanted");
    player.Type("a");
    player.Tap("Player search/Search");
    player.Look("Players by name");
}

TEST_F(ProfilesTest, ASquadTakesThePlayerOrSaysWhyNot) {
    using Zub::Service::DivisionSquadData;
    Open();
    SaveGame::profile().player()->allTimeMedals = 100;
    struct Case {
        DivisionSquadData squad;
        bool isOpenToHim;
        const std::string& answer;
        // The number of JoinSquad calls since the test began, not for this case alone.
        int calls;
    };
    const DivisionSquadData open{.squadId = "1001", .name = "Wanted", .members = 3, .icon = 5};
    DivisionSquadData full = open, proud = open, careful = open;
    full.members = 50;
    // One more than the 100 medals he has had in all, so he misses the limit by the smallest step.
    proud.minAllTimeMedals = 101;
    careful.memberNeedAccepted = true;
    // The squad that takes him has to be last: joining it changes his state, and the loop ends
    // there.
    const Case cases[] = {{full, false, Texts::SquadFullMsg(), 0},
                          {proud, false, Texts::NotEnoughMedalsToJoin(), 0},
                          {careful, true, Texts::SendRequest(), 0},
                          {open, true, Texts::JoiningSquad(), 1}};
    OpenSquadSearch();
    player.Wait(1);
    // Keeps the call waiting for a second, so that the text about joining is on the screen long
    // enough to be seen.
    game.Delay("JoinSquad", 1);
    bool isNearby = true;
    for (const Case& each : cases) {
        game.AnswerOnce("SearchSquad", Encoder::Encode(Zub::Service::SquadSearchResult{{each.squad}}));
        // Each tap has to change the range, or no new search would start. The list is nearby at
        // first, so the taps are Worldwide, Nearby, Worldwide, Nearby.
        player.Tap(std::exchange(isNearby, !isNearby) ? "Worldwide" : "Nearby");
        player.WaitUntil([&] { return player.Sees("Squad search/Join"); }, "the squad is listed");
        EXPECT_EQ(player.CanTap("Squad search/Join"), each.isOpenToHim);
        if (each.isOpenToHim) {
            player.Tap("Squad search/Join");
        } else {
            // The Join button can't be tapped for a squad that is closed to him, so he goes
            // through its details. Ok there must tell him the reason.
            player.Tap("Squad search/Rows/Row");
            player.Tap("Squad info/Ok");
        }
        player.WaitUntil([&] { return player.Sees(each.answer); }, each.answer);
        EXPECT_EQ(game.CountOf("JoinSquad"), each.calls);
        // After a real attempt to join there is no answer to dismiss, so the closing below is
        // meant for the first three cases.
        if (each.calls > 0) break;
        player.Wait(0.5);
        Menu().topDialog()->Close(Framework::DialogResult::Cancel);
        player.WaitUntil([] { return !Menu().isDialogOpen(); }, "the answer goes");
    }
}

TEST_F(ProfilesTest, ASquadThatAsksFirstSaysSoInOneSentence) {
    Open();
    const Zub::Service::DivisionSquadData squad{
        .squadId = "1001", .name = "Iron Wolves", .members = 3, .icon = 5, .memberNeedAccepted = true};
    OpenSquadSearch();
    player.Wait(1);
    game.AnswerOnce("SearchSquad", Encoder::Encode(Zub::Service::SquadSearchResult{{squad}}));
    player.Tap("Worldwide");
    player.Tap("Squad search/Join");
    // The whole text is compared, so the squad's name has to stand in its place and the question
    // has to follow in the same message.
    EXPECT_EQ(player.Read("Medium question/Message"),
              "New members of Iron Wolves need approval. Send a request to join?");
}

TEST_F(ProfilesTest, ASquadIsJoinedFromAllAboutIt) {
    Open();
    const Zub::Service::DivisionSquadData squad{.squadId = "1001", .name = "Wanted", .members = 3, .icon = 5};
    OpenSquadSearch();
    player.Wait(1);
    game.AnswerOnce("SearchSquad", Encoder::Encode(Zub::Service::SquadSearchResult{{squad}}));
    player.Tap("Worldwide");
    // A tap on the row instead of its Join button opens the details, and there Ok joins the squad.
    player.Tap("Squad search/Rows/Row");
    player.Tap("Squad info/Ok");
    player.WaitUntil([&] { return game.CountOf("JoinSquad") == 1; }, "he joins");
    // The call has only been sent at this point. Another second lets the game deal with its answer
    // before the test ends.
    player.Wait(1);
}

TEST_F(ProfilesTest, FoundPlayersAreInvitedOnceEach) {
    Open();
    const std::string mate = FindSquadMate()->userId();
    OpenPlayerSearch(InviteMode::InviteToSquad);
    player.Tap("Player search/Wanted");
    // Spaces alone are no name, so the search must not reach the service.
    player.Type("  ");
    player.Tap("Player search/Search");
    EXPECT_EQ(game.CountOf("SearchPlayer"), 0);
    player.Tap("Player search/Wanted");
    // An id is accepted in place of a name, and it finds exactly the mate who is wanted.
    player.Type(mate);
    player.Tap("Player search/Search");
    player.Tap("Player search/Invite");
    player.Wait(1);
    // The invitation has been sent, so the button in his row must be off to prevent a second one.
    EXPECT_FALSE(player.CanTap("Player search/Invite"));

    // The service finds the player himself and nobody else. He must be left out of the list, so
    // the hint appears as if it were empty.
    const Zub::Service::PlayerSearchResult himself{{{SaveGame::profile().userId()}}};
    game.AnswerOnce("SearchPlayer", Encoder::Encode(himself));
    player.Tap("Player search/Search");
    player.WaitUntil([&] { return player.Sees("Player search/Hint"); }, "nobody else is found");
}

TEST_F(ProfilesTest, ASearchThatFindsNobodySaysSo) {
    Open();
    OpenPlayerSearch(InviteMode::RequestFriendship);
    // Waits for a text and uses the same text to name what was missing if it doesn't come.
    const auto reads = [&](const std::string& text) { player.WaitUntil([&] { return player.Sees(text); }, text); };
    const std::string& hint = Framework::Localization::GetText("FindPlayersHint");
    reads(hint);
    player.Tap("Player search/Wanted");
    player.Type("qqq");
    player.Tap("Player search/Search");
    reads(Texts::UserNotFound());
    // A failed search says nothing about whether such a player exists. So the hint must come back
    // in place of the message that nobody was found.
    game.Fail("SearchPlayer");
    player.Tap("Player search/Search");
    reads(hint);
}

// Many players keep the name that they were given. It is stored in Persian.
TEST_F(ProfilesTest, APlayerIsFoundByTheNameThatIsShown) {
    Open();
    // In the database the number comes before the word, while the player sees Fighter 596111. What
    // is typed in the shown form must still match the stored one.
    Service().Run("UPDATE players SET name = ? WHERE id = '1000005'", {"596111 " + UserData::Fighter()});
    OpenPlayerSearch(InviteMode::RequestFriendship);
    // The full name, then small letters with the beginning of the number, then only the beginning
    // of the word. All three must find him.
    for (const char* typed : {"Fighter 596111", "fighter 59", "fight"}) {
        player.Tap("Player search/Wanted");
        // Empties the field, so that the next text isn't added to the one from the round before.
        Menu().object().FindNamed("Player search")->FindNamed("Wanted")->Need<Engine::InputField>().setText("");
        player.Type(typed);
        player.Tap("Player search/Search");
        // The row from the round before shows the same id. The short wait lets the new search
        // begin, so that the old row isn't taken for its result.
        player.Wait(0.1);
        player.WaitUntil([&] { return player.Sees("1000005"); }, std::string(typed) + " finds him");
    }
}

} // namespace Olvex::Testing
