#include "engine/objects/Scene.h"
#include "engine/storage/Files.h"
#include "framework/core/UniversalTime.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/menus/cardpool/DonateWarcads.h"
#include "game/menus/friends/PlayWithFriendsPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Database.h"
#include "tests/player/TestGame.h"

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
Servers::Database Store() { return Servers::Database(Files::persistentFolder() + "/WebService.db"); }

int Buddies() { return Warcards::instance()->GetWarcardCount(WarcardType::Buddy); }

// What the service holds of a player, without the empty slots.
Bytes DonationOf(const std::string& player) {
    Bytes cards = Store().AskOne("SELECT donated_cards FROM players WHERE id = ?", {player})["donated_cards"];
    std::erase(cards, 0);
    return cards;
}

template <class Base>
class InASquad : public Base {
protected:
    using Base::game;
    using Base::player;

    std::string own, mate, mateName;

    // The mate lends his figure, and these cards.
    void Open(std::initializer_list<Names> cards) {
        game.Prepare({.rank = 10});
        own = SaveGame::profile().userId();
        Servers::Database store = Store();
        const std::string squad = store.AskOne(
            "SELECT squad FROM players WHERE made_up AND squad <> '' GROUP BY squad"
            " ORDER BY count(*) DESC, number LIMIT 1")["squad"];
        store.Run("UPDATE players SET squad = ?, name = 'Ranger' WHERE id = ?", {squad, own});
        const Servers::Database::Row row =
            store.AskOne("SELECT id, name FROM players WHERE squad = ? AND made_up ORDER BY number LIMIT 1", {squad});
        mate = row["id"].template As<std::string>();
        mateName = row["name"].template As<std::string>();
        Bytes slots(8);
        std::ranges::transform(cards, slots.begin(), &Id);
        store.Run("UPDATE players SET donated_buddy = 1, donated_cards = ? WHERE id = ?", {slots, mate});

        const int64_t longAgo = (UniversalTime::now() - TimeSpan::FromDays(2)).toBinary();
        SaveGame::profile().lastCardWithdrawTimeL = longAgo;
        SaveGame::profile().playerInfo()->buddyCardDonateTime = longAgo;
        game.OpenMenu();
        player.Tap("Squad");
        player.Tap("CardPool");
        player.Wait(1);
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
    for (const Names id : {Names::AmmoBox, Names::Airstrike, Names::Freeze}) Card(id).setCount(3);
    player.Look("Pool");
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("Airstrike/Take");
    player.Look("Lending");
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    player.Tap("Ranger");
    player.Tap("Freeze/Take");
    player.Look("Lent before");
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
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("AmmoBox/Take");
    player.Tap("Slot 1");
    player.Tap("AmmoBox/Take");
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    game.Fail("SaveWarcards");
    player.Tap("Close");
    TapError();
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(DonationOf(own), Bytes());
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(DonationOf(own), Bytes(2, Id(Names::AmmoBox)));

    // A mate takes one of them while another is lent.
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?",
                {Bytes{Id(Names::AmmoBox), 0, 0, 0, 0, 0, 0, 0}, own});
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(DonationOf(own), Bytes(2, Id(Names::AmmoBox)));
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0);

    player.Tap("Ranger");
    player.Tap("Slot 1");
    player.Tap("Ok"); // a saved one can't be taken back alone
    for (const bool fails : {true, false}) {
        if (fails) game.Fail("SaveWarcards");
        player.Tap("Take back all");
        player.Tap("Yes");
        if (fails) TapError();
        player.Wait(2);
        EXPECT_EQ(Card(Names::AmmoBox).count(), fails ? 0 : 2);
        EXPECT_EQ(DonationOf(own).size(), fails ? 2u : 0u);
    }
}

TEST_F(CardPoolTest, ACardIsLentOnceThoughTheAnswerWasLost) {
    Open({});
    Card(Names::AmmoBox).setCount(1);
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    game.Fail("SaveWarcards");
    player.Tap("Close");
    TapError();
    // It has come through, after all.
    Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?",
                {Bytes{Id(Names::AmmoBox), 0, 0, 0, 0, 0, 0, 0}, own});
    player.Tap("Close");
    WaitUntilClosed("Donate panel");
    EXPECT_EQ(DonationOf(own), Bytes{Id(Names::AmmoBox)});
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0);

    // Nor can he take it back then.
    Card(Names::Freeze).setCount(1);
    player.Tap("Ranger");
    player.Tap("Freeze/Take");
    game.beforeCall = [&](const std::string& call) {
        if (call != "SaveWarcards") return;
        game.Fail(call);
        Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?",
                    {Bytes{Id(Names::AmmoBox), Id(Names::Freeze), 0, 0, 0, 0, 0, 0}, own});
    };
    player.Tap("Close");
    TapError();
    player.Tap("Slot 2");
    player.Tap("Ok");
    EXPECT_EQ(Card(Names::Freeze).count(), 0);
}

TEST_F(CardPoolTest, WhatWasNotSavedComesBackWhenThePanelGoes) {
    Open({});
    Card(Names::AmmoBox).setCount(1);
    player.Tap("Ranger");
    player.Tap("AmmoBox/Take");
    player.Tap("PlayerBuddyCard/Take");
    EXPECT_EQ(Warcards::instance()->playerCard()->count(), 0);
    player.PressBack();
    EXPECT_EQ(Card(Names::AmmoBox).count(), 0) << "the page can't be left under the panel";
    Scenes::Load("MainMenu");
    player.Wait(1);
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(Warcards::instance()->playerCard()->count(), 1);
}

// As an accepted battle does it.
TEST_F(CardPoolTest, ACardIsTakenToTheEndThoughAnotherPageOpens) {
    Open({Names::AmmoBox});
    player.Tap(mateName);
    player.Tap("AmmoBox/Take");
    GameMainMenu& menu = *GameMainMenu::instance();
    menu.Show(menu.playWithFriends.get());
    player.Wait(4);
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(DonationOf(mate), Bytes());
    player.PressBack();
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
}

TEST_F(CardPoolTest, OneCardIsTakenInAFewHoursAndOnlyWhatIsLent) {
    Open({Names::AmmoBox, Names::AmmoBox});
    player.Tap(mateName);
    player.Wait(0.5);
    game.Fail("SaveWarcards");
    player.TapAt(player.Find("AmmoBox").value()); // one of two
    TapError();
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
    EXPECT_EQ(Card(Names::AmmoBox).count(), 1);
    EXPECT_EQ(DonationOf(mate), Bytes{Id(Names::AmmoBox)});

    player.Tap(mateName);
    player.Wait(0.5);
    EXPECT_TRUE(player.Sees("Notice") && !player.Sees("Withdraw panel"));

    game.Sleep(4 * Hour + 60);
    player.Wait(3);
    player.Tap(mateName);
    player.Tap("Buddy card/Take");
    player.Tap("Done");
    WaitUntilClosed("Withdraw panel");
    EXPECT_EQ(Buddies(), 1);
    EXPECT_FALSE(Store().AskOne("SELECT donated_buddy FROM players WHERE id = ?", {mate})["donated_buddy"].As<bool>());
}

} // namespace Olvex::Testing
