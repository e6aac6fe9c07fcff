// Tests the squad's card pool: lending and taking cards, also when the service fails or the game is killed.
#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/plugins/GameSecrets.h"
#include "framework/io/Encoding.h"
#include "framework/io/SecurePlayerPrefs.h"
#include "framework/text/Localization.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/cardpool/CardPool.h"
#include "game/menus/cardpool/DonateWarcads.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/texts/TimerText.h"
#include "game/wire/Encoder.h"
#include "game/wire/WireTable.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"

namespace Olvex::Testing {

using namespace Engine;
using namespace Game;
using Framework::UniversalTime;
using Names = WarcardNames;
using Bytes = std::vector<uint8_t>;

namespace {

constexpr double Hour = 3600;

WarcardEntity& Card(Names id) { return *Warcards::instance()->GetWarcard(id); }
uint8_t Id(Names id) { return static_cast<uint8_t>(id); }

int Buddies() { return Warcards::instance()->GetWarcardCount(WarcardType::Buddy); }

// Asks the service's database and not the game, so the tests see what was really saved there.
int ReputationOf(const std::string& player) {
    return Store().AskOne("SELECT reputation FROM players WHERE id = ?", {player})["reputation"];
}

// The cards that a player has lent, as the service has them, without the empty slots.
Bytes DonationOf(const std::string& player) {
    // A slot with 0 is empty. One card and seven zeros become a list of one, so the size is the
    // number of lent cards, but the slot positions are lost.
    Bytes cards = Store().AskOne("SELECT donated_cards FROM players WHERE id = ?", {player})["donated_cards"];
    std::erase(cards, 0);
    return cards;
}

// The set-up is a template over its base, so that plain tests and tours share it. The base depends
// on the parameter, which is why its members have to be named with using.
template <class Base>
class InASquad : public Base {
protected:
    using Base::game;
    using Base::player;

    // Filled by LookAround and empty before it.
    std::string own, mate, mateName;

    // Opens the card pool. A mate lends his figure and these cards.
    void Open(std::initializer_list<Names> cards) {
        // The order counts: the mate can be looked up after the squad is joined, and the database
        // has to be changed before the menu opens and the page shows it.
        game.Prepare({.rank = 10});
        JoinSquad();
        LookAround();
        Servers::Database store = Store();
        // A fixed name for the player's own row. A tap on "Ranger" opens the panel for lending, a
        // tap on the mate's name the one for taking.
        store.Run("UPDATE players SET name = 'Ranger' WHERE id = ?", {own});
        // There are eight slots, filled from the front: one card gives its id and seven zeros. No
        // more than eight cards may be passed, as transform doesn't check the end.
        Bytes slots(8);
        std::ranges::transform(cards, slots.begin(), &Id);
        store.Run("UPDATE players SET donated_buddy = 1, donated_cards = ? WHERE id = ?", {slots, mate});

        // Two days are longer than both waiting times, a few hours for taking a card and a day for
        // lending the figure, so neither is in the way when a test begins.
        const int64_t longAgo = (UniversalTime::now() - TimeSpan::FromDays(2)).toBinary();
        SaveGame::profile().lastCardWithdrawTimeL = longAgo;
        SaveGame::profile().playerInfo()->buddyCardDonateTime = longAgo;
        game.OpenMenu();
        player.Tap("Squad");
        player.Tap("CardPool");
        player.Wait(1);
    }

    // Kept apart from Open, so that a test that starts the game again can look up the ids and the
    // name without preparing everything anew.
    void LookAround() {
        own = SaveGame::profile().userId();
        const Mate found = FindMate();
        mate = found.id;
        mateName = found.name;
    }

    void TapError() {
        player.Tap("Server error/Ok");
        player.Wait(0.5);
    }
    void WaitUntilClosed(const char* panel) {
        player.WaitUntil([&] { return !player.Sees(panel); }, "the panel has gone");
        player.Wait(1);
    }
};

using CardPoolTest = InASquad<GameTest>;
using CardPoolTour = InASquad<GameTour>;
TOUR(CardPoolTour);

} // namespace

TEST_P(CardPoolTour, FromTheListThroughBothPanels) {
    Open({Names::AmmoBox, Names::Freeze, Names::Airstrike});
    // The counts are set before the panel is opened, so that it has these cards to offer.
    for (const Names id : {Names::AmmoBox, Names::Airstrike, Names::Freeze}) Card(id).setCount(3);
    player.Look("Pool");
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("Airstrike/Take");
    player.Wait(0.5); // the card appears slowly
    player.Look("Lending");
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    player.Tap("Ranger");
    player.Tap("Freeze/Take");
    player.Wait(0.5);
    player.Look("Lent before");
    // The two cards lent before fill the first slots, so the Freeze is in the third. It isn't
    // saved yet and can still be taken out alone.
    player.Tap("Slot 3");
    player.Tap("Close");
    WaitUntilClosed("Donate panel");

    player.Tap(mateName);
    player.Look("Offer");
    player.Tap("Freeze/Take");
    player.Wait(4);
    player.Look("Taken");
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
    player.Look("Later");
}

TEST_F(CardPoolTest, LentCardsAreNeitherLostNorDoubledThoughTheServiceFails) {
    Open({});
    Card(Names::AmmoBox).setCount(3);
    // Two cards go in, one comes out and one goes in again, so two of the three are lent and one
    // is left.
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("AmmoBox/Take");
    player.Tap("Slot 1");
    player.Tap("AmmoBox/Take");
    // The failure hits one call. The first attempt to close the panel ends with an error, and the
    // second, with the back key, gets through.
    game.Fail("SaveWarcards");
    player.Tap("Close");
    TapError();
    EXPECT_EQ(Card(Names::AmmoBox).count(), 3) << "they are his until the service has them";
    EXPECT_EQ(DonationOf(own), Bytes());
    player.PressBack();
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    // The round brackets make two copies of the id. Curly ones would make a list of the number 2
    // and the id.
    EXPECT_EQ(DonationOf(own), Bytes(2, Id(Names::AmmoBox)));

    // A mate takes one of the lent cards while the player lends another one.
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    // The service now has one card while the open panel still counts two. With the newly lent one
    // the result must be two: three would bring back the card that the mate took, one would lose
    // the new one.
    Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?",
                {Bytes{Id(Names::AmmoBox), 0, 0, 0, 0, 0, 0, 0}, own});
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(DonationOf(own), Bytes(2, Id(Names::AmmoBox)));
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0);

    player.Tap("Ranger");
    player.Tap("Slot 1");
    player.Tap("Ok"); // a card that is saved can't be taken back alone
    // The same steps first with a failure and then without. After the failure he has 0 cards and 2
    // stay lent; after the success he has 2 and none is lent.
    for (const bool fails : {true, false}) {
        if (fails) game.Fail("SaveWarcards");
        player.Tap("Take back all");
        player.Tap("Yes");
        if (fails) TapError();
        player.Wait(2);
        EXPECT_EQ(Card(Names::AmmoBox).count(), fails ? 0 : 2);
        EXPECT_EQ(DonationOf(own).size(), fails ? 2u : 0u);
    }
    EXPECT_EQ(ReputationOf(own), 0) << "he has only taken his own cards";
}

TEST_F(CardPoolTest, ACardIsLentOnceThoughTheAnswerIsLost) {
    Open({});
    Card(Names::AmmoBox).setCount(2);
    player.patience = 30;
    // The delay of 100 is far longer than the patience of 30, so the panel has to close without
    // waiting for this answer.
    const auto lend = [&] {
        game.Delay("SaveWarcards", 100);
        player.Tap("Ranger");
        player.Tap("AmmoBox/Take");
        player.Tap("Close");
    };
    // Here the game can still ask the service how the deal ended, and it learns that the card was
    // lent: 2 - 1 = 1.
    lend();
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);

    // Now the question about the outcome fails as well, so the game reports an error.
    game.Fail("SettleDeal");
    lend();
    TapError();
    WaitUntilClosed("Donate panel"); // the panel closes, because the game can't know what the service has
    // Opening the panel again settles the open deal. The card leaves the player now, though the
    // service has had it since the lost answer.
    player.Tap("Ranger");
    player.Wait(1);
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0);
    EXPECT_EQ(DonationOf(own), Bytes(2, Id(Names::AmmoBox)));
}

TEST_F(CardPoolTest, WhatWasNotSavedStaysWithThePlayerWhenThePanelGoes) {
    Open({});
    Card(Names::AmmoBox).setCount(1);
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("PlayerBuddyCard/Take");
    // Loading the scene removes the panel without closing it, so nothing of what was chosen in it
    // has been sent.
    Scenes::Load("MainMenu");
    player.Wait(3);
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    player.Tap("Squad");
    player.Tap("CardPool");
    player.Tap("Ranger");
    // The figure wasn't lent either. If its rest had begun with the first tap, the notice would
    // appear now.
    player.Tap("PlayerBuddyCard/Take");
    EXPECT_FALSE(player.Sees(Texts::BuddyCardIsNotReady()));
}

TEST_F(CardPoolTest, HisFigureRestsForADayInTheOpenPanel) {
    Open({});
    // The rest lasts 24 hours, so a loan 24 hours ago plus 9 seconds leaves 9 seconds: enough to
    // see the timer, and short enough to wait for its end.
    SaveGame::profile().playerInfo()->buddyCardDonateTime =
        (UniversalTime::now() - TimeSpan::FromHours(24) + TimeSpan::FromSeconds(9)).toBinary();
    player.Tap("Ranger");
    player.WaitUntil([&] { return player.CanTap("PlayerBuddyCard/Take"); }, "the cards are listed");
    const Object& panel = *GameMainMenu::instance()->object().FindNamed("Donate panel");
    const Object& figure = *panel.FindNamed("PlayerBuddyCard");
    const auto isResting = [&] { return figure.FindBelow<TimerText>() != nullptr; };
    // The rest has to be seen first. Otherwise the next wait could end at once, before the timer
    // was ever shown.
    player.WaitUntil(isResting, "the time that is left is shown");
    player.WaitUntil([&] { return !isResting(); }, "he has rested");
    player.Tap("PlayerBuddyCard/Take");
    EXPECT_FALSE(player.Sees(Texts::BuddyCardIsNotReady()));
}

TEST_F(CardPoolTest, TheMatesOfASquadThatHeHasLeftAreGoneBeforeTheNextOneIsLoaded) {
    Open({});
    const auto isEmpty = [] { return GameMainMenu::instance()->object().FindAllBelow<CardPoolMemberItem>().empty(); };
    // The list must have rows at first, or finding it empty later would mean nothing.
    EXPECT_FALSE(isEmpty());
    // Loading takes 3 seconds and the check comes after 1, while the new squad is still on its
    // way.
    game.Delay("LoadDivision", 3);
    LeagueManager::squad()->Unload();
    player.Wait(1);
    EXPECT_TRUE(isEmpty());
    player.WaitUntil([&] { return !isEmpty(); }, "the squad is loaded");
}

// An accepted battle opens another page in the same way.
TEST_F(CardPoolTest, ACardIsTakenToTheEndThoughAnotherPageOpens) {
    Open({Names::AmmoBox});
    // Noted before the card is taken, because the mate earns one point for it.
    const int reputation = ReputationOf(mate);
    player.Tap(mateName);
    player.Tap("AmmoBox/Take");
    GameMainMenu& menu = *GameMainMenu::instance();
    // Comes right after the tap, while the taking is still going on.
    menu.Show(menu.playWithFriends.get());
    player.Wait(4);
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(DonationOf(mate), Bytes());
    EXPECT_EQ(ReputationOf(mate), reputation + 1);
    // The back key leaves the other page. The panel is still there underneath and waits for
    // "Done".
    player.PressBack();
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
}

TEST_F(CardPoolTest, OneCardIsTakenInAFewHoursAndOnlyWhatIsLent) {
    // The same card twice, so that taking one must leave exactly one and not clear both slots.
    Open({Names::AmmoBox, Names::AmmoBox});
    player.Tap(mateName);
    player.Wait(0.5);
    game.Fail("SaveWarcards");
    player.TapAt(player.Find("AmmoBox").value()); // the list has two such cards; taps one of them
    // Neither the back key nor the error ends the taking. Once the message is closed, the card
    // still has to arrive.
    player.PressBack();
    TapError();
    player.WaitUntil([&] { return player.Sees("Done"); }, "the card is his");
    player.PressBack();
    WaitUntilClosed("Withdraw panel");
    EXPECT_TRUE(player.Sees(mateName)) << "the page is still open";
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(DonationOf(mate), Bytes{Id(Names::AmmoBox)});

    player.Tap(mateName);
    player.Wait(0.5);
    // The second card is still lent, but it is too early for him to take it, so a notice comes
    // instead of the panel.
    EXPECT_TRUE(player.Sees("Notice") && !player.Sees("Withdraw panel"));

    // Leaves at most 15 seconds of the four hours, and at most 12 after the next wait. The offer
    // must not be there yet and then has to appear without the page being opened again.
    game.Sleep(4 * Hour - 15);
    player.Wait(3);
    player.Tap(mateName); // scrolls to him, since others have overtaken him in these hours
    EXPECT_FALSE(player.Sees("Withdraw"));
    player.WaitUntil([&] { return player.Sees("Withdraw"); }, "the open list offers the next card");
    player.Tap(mateName);
    // This time he takes the mate's figure, which is lent apart from the eight slots.
    player.Tap("Buddy card/Take");
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
    EXPECT_EQ(Buddies(), 1);
    EXPECT_FALSE(Store().AskOne("SELECT donated_buddy FROM players WHERE id = ?", {mate})["donated_buddy"].As<bool>());
}

// The game sends the mate's whole donation when it takes a card. So it must not overwrite what the mate has changed in
// the meantime.
TEST_F(CardPoolTest, WhatAMateHasChangedMeanwhileStays) {
    Open({Names::AmmoBox, Names::Freeze});
    Card(Names::AmmoBox).setCount(0);
    // Takes the slots by value, so that it can fill them up to eight with zeros. A list of three
    // cards gets five empty slots.
    const auto mateLends = [&](Bytes slots) {
        slots.resize(8);
        Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {slots, mate});
    };
    player.Tap(mateName);
    player.Wait(0.5);
    // Another player has taken the card, and the mate has lent a new one.
    mateLends({0, Id(Names::Freeze), Id(Names::Airstrike)});
    // The panel was opened with the old donation and still offers the card that is gone. The
    // service's state must win: he gets nothing, and both cards lent now stay.
    player.Tap("AmmoBox/Take");
    player.WaitUntil([&] { return player.Sees(Framework::Localization::GetText("NothingToWithdraw")); }, "he is told");
    player.Tap("Ok");
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0);
    EXPECT_EQ(DonationOf(mate).size(), 2u);

    const int before = Card(Names::Airstrike).count();
    // The new card can be tapped without opening the panel again, so the refusal must have brought
    // the list up to date.
    player.Tap("Airstrike/Take");
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
    EXPECT_EQ(Card(Names::Airstrike).count(), before + 1);
    EXPECT_EQ(DonationOf(mate), Bytes{Id(Names::Freeze)});
}

// A loan as earlier versions noted it. The service can't be asked what has become of it.
struct OldLoan {
    Zub::Service::WarcardData before, after;
    int64_t time = 0;

    // Built once, at the first call. The keys belong to the stored form, so they have to stay as
    // they are even if the members are renamed.
    static const ServerEncoding::WireTable& wireTable() {
        static const ServerEncoding::WireTableOf<OldLoan> table(
            {{1, &OldLoan::time}, {"BEFORE", &OldLoan::before}, {"AFTER", &OldLoan::after}});
        return table;
    }
};

TEST_F(CardPoolTest, AnOpenLoanOfAnEarlierVersionCostsNobodyACard) {
    Open({});
    // If the card stands in "before" and not in "after", he was taking it out of the pool, and he
    // gets it: 1 + 1 = 2. If it stands in "after", he was lending it, and he keeps his 1.
    for (const bool isTaken : {true, false}) {
        Card(Names::AmmoBox).setCount(1);
        OldLoan loan{{.userId = own}, {.userId = own}};
        (isTaken ? loan.before : loan.after).donatedCards[0] = Id(Names::AmmoBox);
        // Must be stored before the panel is opened, because opening it settles the loan.
        Framework::IO::SecurePlayerPrefs::SetString("LOAN" + own,
                                                    Framework::IO::ToBase64(ServerEncoding::Encoder::Encode(loan)),
                                                    Plugins::GameSecrets::instance().saveSecretKey());
        player.Tap("Ranger");
        player.WaitUntil([&] { return player.Sees("Donate panel"); }, "it is settled");
        EXPECT_EQ(Card(Names::AmmoBox).count(), isTaken ? 2 : 1);
        player.Tap("Close");
        WaitUntilClosed("Donate panel");
    }
}

// ---- Kills ----

namespace {

// When the game is killed: this many frames after it has sent the change to the service, or one of these.
constexpr int BeforeSending = -2;
constexpr int Unheard = -1; // after sending, but the service hasn't got the change

enum Deed { Lending, Taking, TakingBack };
using Kill = std::pair<Deed, int>;

class KilledInThePool : public CardPoolTest, public testing::WithParamInterface<Kill> {};

// Test names may not contain a minus sign, so the two negative values are written as words.
// Lending with 2 frames becomes "LendingAfter2".
std::string NameOf(const testing::TestParamInfo<Kill>& kill) {
    const auto [deed, frames] = kill.param;
    const std::string moment = frames == BeforeSending ? "BeforeSending"
                               : frames == Unheard     ? "Unheard"
                                                       : "After" + std::to_string(frames);
    return (deed == Lending ? "Lending" : deed == Taking ? "Taking" : "TakingBack") + moment;
}

} // namespace

// BeforeSending is tried for lending alone, since that is the deed with a pause between choosing a
// card, with "Take", and sending it, with "Close".
INSTANTIATE_TEST_SUITE_P(, KilledInThePool,
                         testing::Values(Kill{Lending, BeforeSending}, Kill{Lending, Unheard}, Kill{Lending, 0},
                                         Kill{Lending, 2}, Kill{Taking, Unheard}, Kill{Taking, 0}, Kill{Taking, 2},
                                         Kill{TakingBack, Unheard}, Kill{TakingBack, 0}),
                         NameOf);

// The game is killed twice: during the change, and when the next start has asked the service how it ended.
TEST_P(KilledInThePool, NoCardIsLostOrDoubled) {
    const auto [deed, frames] = GetParam();
    // Plays one deed up to the kill. The player starts with one card and the mate with one lent
    // card, and for taking back the player has one lent card as well.
    const auto play = [&] {
        Open({Names::AmmoBox});
        Card(Names::AmmoBox).setCount(1);
        if (deed == TakingBack) {
            const Bytes slots{Id(Names::AmmoBox), 0, 0, 0, 0, 0, 0, 0};
            Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {slots, own});
        }
        if (frames == Unheard) game.Fail("SaveWarcards");
        player.Tap(deed == Taking ? mateName : "Ranger");
        player.Wait(0.5);
        if (deed != TakingBack) player.Tap("AmmoBox/Take");
        // Saves in the middle of the deed. When lending, the card is already in its slot but not
        // yet sent, and the save must not lose it.
        SaveGame::myInstance()->Save(false);
        // Nothing has been sent for this case, as "Close" hasn't been tapped.
        if (frames == BeforeSending) return;
        if (deed == Lending) player.Tap("Close");
        if (deed == TakingBack) player.Tap("Take back all");
        if (deed == TakingBack) player.Tap("Yes");
        // Gives the game time to send the change and the kill time to happen.
        player.Wait(10);
    };
    int passed = 0;
    // The counter starts after the change has been sent, because the right side isn't evaluated
    // before. With 0 the first check kills, with 2 the third one does: 0, 1, 2. Unheard is -1 and
    // also kills at the first check.
    game.InAnEarlierRun(play, [&] { return game.CountOf("SaveWarcards") > 0 && passed++ >= frames; });
    game.InAnEarlierRun([&] { game.OpenMenu(); }, [&] { return game.CountOf("GetWarcardData") > 0 && passed++ > 0; });
    game.OpenMenu();
    LookAround();
    const bool isHeard = frames >= 0;
    // A change that the service hasn't got leaves him his 1 card. Otherwise lending gives 1 - 1 =
    // 0, and both ways of taking give 1 + 1 = 2.
    EXPECT_EQ(Card(Names::AmmoBox).count(), !isHeard ? 1 : deed == Lending ? 0 : 2);
    // He has a card in the pool in two cases: the lending was heard, or the taking back was not.
    EXPECT_EQ(DonationOf(own).size(), deed == (isHeard ? Lending : TakingBack) ? 1u : 0u);
    // The mate's card is gone only if the service heard that it was taken.
    EXPECT_EQ(DonationOf(mate).size(), isHeard && deed == Taking ? 0u : 1u);
    // The profile kept by the service must agree with the game, or the next start could bring a
    // card back or lose it.
    EXPECT_EQ(StoredProfile()->player()->warcardDeck()->GetCount(Id(Names::AmmoBox)), Card(Names::AmmoBox).count());
}

} // namespace Olvex::Testing
