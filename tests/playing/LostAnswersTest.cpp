// Each call by which the player pays or gets something, with whatever may get lost on its way, and the game closed
// then. Afterwards he has paid for what he has got, and each of both only once.
#include <numeric>

#include "engine/objects/World.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/io/SaveUtil.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/profiles/SendCurrencyDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/net/FriendCalls.h"
#include "game/state/WarcardNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/LiveState.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Players.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"

namespace Olvex::Testing {

using namespace Game;
using Framework::IO::SaveUtil;

namespace {

// Plays the same story in several separate worlds and compares how they end. For each exchange
// there is one world without the deed, one with it and one for each kind of loss; after a new
// start, a text tells the player's goods and his squad's deeds, and the texts must match. The
// goods are read both from the running game and from the records at the service, which must agree.
// The tests after that take single cases further: a second tap after a lost answer, several gifts
// at once, and quitting while an upload runs.
Profile& Own() { return SaveGame::profile(); }
int64_t DaysAgo(int days) { return (Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(days)).toBinary(); }

// What he has done with others, as the service has it.
std::string TellDeeds() {
    return Store().AskOne(
        "SELECT (SELECT name FROM squads WHERE id = own.squad) || ' has sent '"
        " || (SELECT count(*) FROM invasions WHERE sender = own.squad) || ' invaders and has '"
        " || (SELECT count(*) FROM players WHERE squad = own.squad AND hostage_until > 0) || ' hostages' AS deeds"
        " FROM players AS own WHERE id = ?",
        {Own().userId()})["deeds"];
}

// What an exchange can change in the player's own records. The texts of two worlds are compared,
// so a change in a field that isn't here or in TellDeeds would go unnoticed.
struct Goods {
    int64_t gold, cards, subscribedUntil;
    std::string name;

    // Collect first brings the profile up to date with the running game; without it the records
    // could lag behind what the player has.
    static Goods Here() {
        LiveState::current->Collect(Own());
        return Of(*Own().player(), *Own().playerInfo());
    }
    // Unpacks the two uploaded records into fresh ones and reads them by the same Of as Here, so a
    // difference can come only from the records.
    static Goods AtTheService() {
        const Servers::Database::Row row =
            Store().AskOne("SELECT data, info FROM players WHERE id = ?", {Own().userId()});
        UserData player;
        UserInfo info;
        SaveUtil::LoadFromBinaryContent(row["data"].As<std::vector<uint8_t>>(), player);
        SaveUtil::LoadFromBinaryContent(row["info"].As<std::vector<uint8_t>>(), info);
        return Of(player, info);
    }
    bool operator==(const Goods&) const = default;

private:
    // The sum starts from an int, so it isn't cut to the width of a single count: 200 and 100
    // cards give 300, not 44.
    static Goods Of(const UserData& player, const UserInfo& info) {
        const std::vector<uint8_t>& cards = player.warcardDeck()->cardsCount();
        return {info.golds(), std::accumulate(cards.begin(), cards.end(), 0), info.subsEndTime(), player.playerName()};
    }
};
void PrintTo(const Goods& goods, std::ostream* out) {
    *out << goods.name << " with " << goods.gold << " gold, " << goods.cards << " cards, subscribed until "
         << goods.subscribedUntil;
}

constexpr int Ransom = 5; // gold

// Takes the made-up mate with the highest number in the player's squad, so he must have joined one
// before. With 4.5 hours left the tests expect a ransom of 5 gold, and the half hour leaves room
// for the time that passes in a test.
void CaptureAMate() {
    Store().Run(
        "UPDATE players SET hostage_until = ?1 WHERE number ="
        " (SELECT max(number) FROM players WHERE made_up AND squad = (SELECT squad FROM players WHERE id = ?2))",
        {(Framework::UniversalTime::now() + Engine::TimeSpan::FromHours(Ransom - 0.5)).ticks(), Own().userId()});
}

// Expects CaptureAMate to have run and the squad to be loaded, since the dialog gets its user from
// there.
void FreeAMate(Player& player) {
    const std::string mate = Store().AskOne("SELECT id FROM players WHERE hostage_until > 0")["id"];
    GameMainMenu::instance()->freeHostage->Show(LeagueManager::squad()->GetUser(mate));
    player.Tap("Free hostage/Free");
}

void SendGold(Player& player, const std::string& mate) {
    GameMainMenu::instance()
        ->object()
        .FindNamed("Send gold")
        ->Need<SendCurrencyDialog>()
        .ShowDialog(LeagueManager::squad()->GetUser(mate));
    player.Tap("Send gold/Send");
}

// Sends the gift through the service to the player's own id. It then lies in his inbox, and its
// gold doesn't count before he accepts it. The call is kept in a local until it is done.
void ReceiveGold(Player& player, int count) {
    const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, count});
    ZubClient::SendMessage sending(Own().userId(), gift.type(), gift.GetBinaryData());
    player.WaitUntil([&] { return sending.done(); }, "the gift is sent");
}

// One that nobody invades.
std::string OtherSquad() {
    return Store().AskOne(
        "SELECT id FROM squads WHERE made_up AND id <> (SELECT squad FROM players WHERE id = ?) AND id NOT IN"
        " (SELECT target FROM invasions WHERE finished = 0) ORDER BY number LIMIT 1",
        {Own().userId()})["id"];
}

struct Exchange {
    const char* name;
    const char* call; // the service takes part by this one; "" if it only gets the upload
    // Does the deed by the controls a player would use, starting from the open menu.
    std::function<void(Player&)> strike;
};
void PrintTo(const Exchange& exchange, std::ostream* out) { *out << exchange.name; }

// Returns a function, so that a way of taps can stand in the table below or be followed at once.
// It holds its own copy of the text, because it is called long after the argument has gone.
std::function<void(Player&)> Taps(const std::string& way) {
    return [way](Player& player) {
        for (const std::string& control : Engine::SplitNonEmpty(way, " > ")) player.Tap(control);
    };
}

void Enter(Player& player, const std::string& code) {
    Taps("Profile > Use a code > Invitation code/Code")(player);
    player.Type(code);
    player.Tap("Register");
}

// The table is filled when the program starts, before a test has set up a service. What needs the
// database therefore stands inside a function and is looked up only when the deed is done.
const Exchange Exchanges[] = {
    {"BuysGold", "", Taps("Store > Gold2/Buy > Ok")},
    {"TakesAnotherName", "",
     [](Player& player) {
         Taps("Profile > Rename > New name")(player);
         player.Type("Kaveh");
         player.Tap("Confirm");
     }},
    {"EntersAFriendsCode", "ReportInvite",
     [](Player& player) { Enter(player, Store().AskOne("SELECT id FROM players WHERE made_up")["id"]); }},
    {"AcceptsAGift", "ReadMessages", Taps("Inbox > Gift/Accept")},
    {"TakesAMatesCard", "SaveWarcards",
     [](Player& player) { Taps("Squad > CardPool > " + FindMate().name + " > AmmoBox/Take")(player); }},
    {"SendsAMateGold", "SendMessage", [](Player& player) { SendGold(player, FindMate().id); }},
    {"FreesAMate", "FreeHostagedUser", FreeAMate},
    {"SendsAnInvader", "CreateInvasion",
     [](Player& player) {
         GameMainMenu::instance()->squadInfo->ShowDialog(OtherSquad());
         Taps("Squad info/Send invasion > IVSniperMan > Send invader")(player);
     }},
    {"RenamesHisSquad", "ModifySquad",
     [](Player& player) {
         Taps("Squad > Settings > SquadName")(player);
         player.Type("Wolves");
         player.Tap("ChangeName");
     }},
};

// With Call the service never learns of the deed; with Answer it carries the deed out, but the
// game doesn't hear of it. The other two concern the player's own records, the last one while an
// earlier upload is still running.
enum class Loss { Call, Answer, Upload, UploadAfterAnother };

constexpr std::pair<Loss, const char*> Losses[] = {{Loss::Call, "the call"},
                                                   {Loss::Answer, "the answer"},
                                                   {Loss::Upload, "the upload"},
                                                   {Loss::UploadAfterAnother, "the upload after another one"}};

class LostAnswers : public GameTest, public testing::WithParamInterface<Exchange> {
protected:
    // Makes all nine exchanges possible at once: a gift in the inbox, a card lent by a mate, a
    // captive, and the right to act for the squad. Every world starts alike in this way, so the
    // texts differ only by the deed and by what was lost.
    void Prepare() {
        game.Prepare({.rank = 45, .gold = 1'000, .hasArmy = true});
        ReceiveGold(player, 40);
        const std::vector<uint8_t> lent{static_cast<uint8_t>(WarcardNames::AmmoBox), 0, 0, 0, 0, 0, 0, 0};
        // JoinSquad is called here, and the two steps further down that look for the player's
        // squad need it to have been done.
        Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {lent, JoinSquad().id});
        Own().lastCardWithdrawTimeL = DaysAgo(2);
        Own().playerInfo()->transferGold = 25;
        // Makes him the only one with degree 3: whoever had more than 2 is set to 2, and lower
        // degrees stay as they are.
        Store().Run(
            "UPDATE players SET degree = iif(id = ?1, 3, min(degree, 2)) WHERE squad ="
            " (SELECT squad FROM players WHERE id = ?1)",
            {Own().userId()});
        CaptureAMate();
        GameSaver::SaveNow(true);
        // The service must have this state before the deed, so that a lost upload later loses the
        // deed and not the preparation.
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "the service has it");
    }

    void Lose(Loss loss) {
        const char* call = GetParam().call;
        // A hundred failures are more than the run can use up, so repeating the call doesn't help
        // before the game is closed. The answers below are likewise held back for longer than the
        // run lasts.
        if (loss == Loss::Call) game.Fail(call, 100);
        if (loss == Loss::Answer) game.Delay(call, 1'000, 100);
        if (loss == Loss::Upload) game.Fail("SavePlayerData", 100);
        if (loss == Loss::UploadAfterAnother) {
            // Only the upload started here is slow. It holds the state before the deed and is
            // still under way when the deed is done.
            game.Delay("SavePlayerData", 100);
            GameSaver::SaveNow(true);
        }
    }

    // What he has after the next start.
    std::string Tell(const std::function<void()>& deed) {
        return game.InAnotherWorld([&] {
            game.InAnEarlierRun([&] {
                Prepare();
                game.OpenMenu();
                deed();
            });
            game.greets = true;
            game.OpenMenu();
            Stay(40);
            EXPECT_EQ(Goods::AtTheService(), Goods::Here());
            return testing::PrintToString(Goods::Here()) + "; " + TellDeeds();
        });
    }

    // Goes on looking at the screen, and answers what comes.
    void Stay(double seconds) {
        for (const double end = player.clock.runningSeconds + seconds; player.clock.runningSeconds < end;) {
            for (const char* answer : {"Ok", "Thanks!"}) {
                if (player.CanTap(answer)) player.Tap(answer);
            }
            player.Wait(1);
        }
    }
};

} // namespace

TEST_P(LostAnswers, AfterTheNextStartHeHasWhatHePaidFor) {
    const auto strike = [this] {
        GetParam().strike(player);
        // Time for the calls and the upload to go out before the game is closed.
        player.Wait(4);
    };
    const std::string before = Tell([] {}), after = Tell(strike);
    // If the deed changed nothing, the comparisons below would pass without proving anything.
    EXPECT_NE(before, after);
    for (const auto& [loss, what] : Losses) {
        const bool isCall = loss == Loss::Call || loss == Loss::Answer;
        // An exchange that only needs the upload has no call that could be lost.
        if (isCall && !*GetParam().call) continue;
        const std::string now = Tell([&] {
            Lose(loss);
            strike();
        });
        // A call that never arrived may leave everything as it was, neither paid nor got, and he
        // can do it again. After the other losses the deed must have come through.
        const bool canRepeat = loss == Loss::Call && now == before;
        EXPECT_TRUE(now == after || canRepeat) << what << " was lost: " << now << ", and not " << after;
    }
}

// The service can't say at once what has become of the lost answer.
TEST_F(GameTest, WhoTapsAgainAfterALostAnswerPaysOnce) {
    game.Prepare({.rank = 45, .gold = 1'000});
    JoinSquad();
    CaptureAMate();
    game.OpenMenu();
    player.patience = 40;
    // The service frees the mate, but the answer doesn't come in time, and the first question
    // about it fails too. The game therefore shows an error and takes nothing yet.
    game.Delay("FreeHostagedUser", 1'000);
    game.Fail("SettleDeal");
    FreeAMate(player);
    player.Tap("Server error/Ok");
    EXPECT_EQ(Goods::Here().gold, 1'000);
    player.Tap("Free hostage/Free");
    player.WaitUntil([] { return !GameMainMenu::instance()->isDialogOpen(); }, "he is free");
    // The second tap finishes the first deed instead of paying for another: 1,000 - 5 = 995.
    EXPECT_EQ(Goods::Here().gold, 1'000 - Ransom);
}

// He is told that there was no answer, and the service can't say at once that it has the gift.
TEST_F(GameTest, WhoSendsAGiftAgainAfterALostAnswerSendsAndPaysOne) {
    game.Prepare({.rank = 45, .gold = 1'000});
    const Mate first = JoinSquad();
    Own().playerInfo()->transferGold = 50;
    game.OpenMenu();
    player.patience = 40;
    game.Delay("SendMessage", 1'000);
    game.Fail("SettleDeal");
    SendGold(player, first.id);
    player.Tap("Ok");
    SendGold(player, first.id);
    player.Wait(3);
    // One gift costs 10. The second tap, to the same mate, must settle the first gift, so there is
    // one payment and one SendMessage.
    EXPECT_EQ(Goods::Here().gold, 1'000 - 10);
    EXPECT_EQ(game.CountOf("SendMessage"), 1);

    game.Delay("SendMessage", 1'000);
    game.Fail("SettleDeal");
    SendGold(player, first.id);
    player.Tap("Ok");
    // To another mate it is a gift of its own, even while the one before is unsettled. Both count:
    // with the first, three gifts make 30 gold and three calls.
    SendGold(player, Store().AskOne("SELECT id FROM players WHERE made_up AND id <> ?1 AND squad ="
                                    " (SELECT squad FROM players WHERE id = ?1)",
                                    {first.id})["id"]);
    player.Wait(3);
    EXPECT_EQ(Goods::Here().gold, 1'000 - 30) << "the other mate has got his, too";
    EXPECT_EQ(game.CountOf("SendMessage"), 3);
}

TEST_F(GameTest, TheSecondGiftArrivesThoughItsCallAndTheQuestionAreLost) {
    game.Prepare({.rank = 12});
    for (int i = 0; i < 2; ++i) ReceiveGold(player, 40);
    game.OpenMenu();
    player.patience = 90;
    player.Tap("Inbox");
    for (const int gold : {40, 80}) {
        player.Wait(1);
        player.TapAt(player.Find("Gift/Accept").value()); // one of them
        player.WaitUntil([&] { return Goods::Here().gold == gold; }, "he has it");
        player.Tap("Ok");
        // Set at the end of the round, so the first gift comes through undisturbed and the second
        // meets both losses. It must arrive all the same and bring the gold from 40 to 80.
        game.Fail("ReadMessages");
        game.Fail("SettleDeal");
    }
}

// The second one is accepted before the service can say what has become of the first.
TEST_F(GameTest, TwoGiftsComeOnceEachHoweverManyAnswersAreLost) {
    for (const int lostQuestions : {2, 3}) {
        game.InAnotherWorld([&] {
            game.Prepare({.rank = 12});
            // Different amounts tell in the sum what went wrong: 47 is right, 7 or 40 would lack
            // one gift, and 54 or 87 would have one twice.
            for (const int gold : {7, 40}) ReceiveGold(player, gold);
            game.OpenMenu();
            player.Tap("Inbox");
            game.Delay("ReadMessages", 1'000);
            game.Fail("SettleDeal", lostQuestions);
            for (int i = 0; i < 2; ++i) {
                player.Wait(1);
                player.TapAt(player.Find("Gift/Accept").value());
            }
            player.Wait(60);
            EXPECT_EQ(Goods::Here().gold, 47) << lostQuestions << " questions were lost";
            return "";
        });
    }
}

// One upload is just running. On a slow line he waits longer for what he has bought, and only for that.
TEST_F(GameTest, WhoQuitsHasUploadedWhatHeHasJustBought) {
    struct Case {
        double upload; // seconds
        bool buys;
        // The most seconds that may pass between Yes and the end of the game.
        double patience;
    };
    // In the last case 6 is less than the 7 seconds of the upload, so the game must end without
    // waiting for it. With a purchase on the same line it may take up to 8.
    for (const auto& [upload, buys, patience] : {Case{3.5, true, 5.5}, {7, true, 8}, {3.5, false, 4}, {7, false, 6}}) {
        game.InAnotherWorld([&] {
            game.Prepare({.rank = 12, .gold = 100});
            game.OpenMenu();
            player.Wait(4);
            if (buys) player.Tap("Store");
            game.Delay("SavePlayerData", upload, 5);
            SaveGame::myInstance()->SaveToServer();
            // Lets the upload get under way, so that it doesn't hold what is bought next.
            player.Wait(0.1);
            buys ? Taps("Gold2/Buy > Ok")(player) : GameSaver::SaveNow(true); // as for a new outfit
            while (!player.CanTap("Yes")) player.PressBack();
            player.Tap("Yes");
            const double start = player.clock.runningSeconds;
            player.WaitUntil([] { return Engine::World::Current().quitting(); }, "the game ends");
            EXPECT_LT(player.clock.runningSeconds - start, patience);
            EXPECT_EQ(Goods::AtTheService(), Goods::Here());
            // He began with 100 gold, so more than that means that the purchase has been made, and
            // only in the cases with one.
            EXPECT_EQ(Goods::Here().gold > 100, buys);
            EXPECT_FALSE(buys && PrefsData::isUploadOwed()) << "the upload would have been broken off";
            return "";
        });
    }
}

TEST_F(GameTest, WhoQuitsDuringAnUploadKeepsWhatHasJustChanged) {
    game.InAnEarlierRun([&] {
        game.Prepare({.rank = 12, .cash = 1'000});
        game.OpenMenu();
        // Opens the question about quitting early, so that Yes can be tapped while the upload is
        // still running.
        player.PressBack();
        player.Wait(1);
        game.Delay("SavePlayerData", 1);
        GameSaver::SaveNow(true);
        player.Wait(0.5);
        // Changes the cash after the upload has begun with 1,000. The stored profile must have the
        // 700 in the end.
        GameDatabase::instance()->SetCurrencyCount(CurrencyType::Cash, 700);
        player.Tap("Yes");
        player.WaitUntil([] { return Engine::World::Current().quitting(); }, "the game ends");
    });
    EXPECT_EQ(StoredProfile()->playerInfo()->cash(), 700);
}

// He owes the service nothing, and each try would cost a frame of his battle.
TEST_F(GameTest, WhoLooksForFriendsAndForAnOpponentUploadsOnceForEach) {
    game.Prepare({.rank = 12});
    game.OpenMenu();
    const int before = game.CountOf("SavePlayerData");
    game.Fail("SavePlayerData", 100);
    player.Tap("Friends");
    player.Wait(20);
    player.Tap("Friends page/Back");
    game.TapBattle();
    player.Wait(20);
    // One upload for the friends and one for the battle. Each fails, and the 20 seconds after each
    // leave time for repetitions, which must not come.
    EXPECT_EQ(game.CountOf("SavePlayerData"), before + 2);
}

// The names become part of the test names, so they must differ and have only letters, digits or
// underscores.
INSTANTIATE_TEST_SUITE_P(Each, LostAnswers, testing::ValuesIn(Exchanges),
                         [](const auto& each) { return std::string(each.param.name); });

} // namespace Olvex::Testing
