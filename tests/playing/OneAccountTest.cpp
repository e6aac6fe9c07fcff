// One player with a phone and a tablet. Whatever he wins, buys or is given on one of them must be on both afterwards,
// and only once.
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <filesystem>
#include <numeric>

#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/text/Text.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SaveUtil.h"
#include "game/database/GameDatabase.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/SquadLeagueLoader.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/invasions/FreeHostageDialog.h"
#include "game/menus/profiles/SendCurrencyDialog.h"
#include "game/menus/profiles/SquadInfoDialog.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/state/WarcardNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/LiveState.h"
#include "game/state/saving/SaveGame.h"
#include "servers/web/Players.h"
#include "tests/player/Fighter.h"
#include "tests/player/TestGame.h"
#include "tests/playing/Mates.h"

namespace Olvex::Testing {

using namespace Game;
using Framework::IO::SaveUtil;

namespace {

constexpr double Minute = 60, Hour = 3600;
constexpr double Expiry = 95;   // after so many seconds without a sign of the phone, the service lets the tablet in
constexpr uint32_t Prize = 700; // the cash that he wins on the tablet
constexpr int GiftOfGold = 40;

// What belongs to the player for ever. The gold includes gifts and rewards that still wait for him.
struct Goods {
    // The two times are kept as plain numbers, 0 for no subscription, so the comparison is exact
    // and a shift of a moment counts as a difference.
    int64_t cash, gold, subscribedUntil, vipUntil, packs, cards;

    // Collect has to come first: Of reads the profile, not the running game.
    static Goods Own() {
        Profile& profile = SaveGame::profile();
        LiveState::current->Collect(profile);
        return Of(profile.userId(), *profile.player(), *profile.playerInfo());
    }
    // Unpacks the stored record into fresh objects and counts it with the same Of as Own, so the
    // two results can be compared directly.
    static Goods AtTheService() {
        const std::string userId = SaveGame::profile().userId();
        const Servers::Database::Row row = Store().AskOne("SELECT data, info FROM players WHERE id = ?", {userId});
        UserData player;
        UserInfo info;
        SaveUtil::LoadFromBinaryContent(row["data"].As<std::vector<uint8_t>>(), player);
        SaveUtil::LoadFromBinaryContent(row["info"].As<std::vector<uint8_t>>(), info);
        return Of(userId, player, info);
    }
    bool operator==(const Goods&) const = default;

private:
    // Gold that still waits is added to gold in hand, so accepting it changes nothing in the sum:
    // 1000 gold and one waiting gift make 1040, and so do 1040 gold and no gift. A gift that got
    // lost or was paid twice would show.
    static Goods Of(const std::string& userId, const UserData& player, const UserInfo& info) {
        const auto count = [&](const char* statement) -> int64_t {
            return Store().AskOne(statement, {userId})["count"];
        };
        // Prepare sends the gift from the player to himself, which is how it is told from other
        // messages here.
        const int64_t gifts = count("SELECT count(*) AS count FROM messages WHERE receiver = ? AND sender = receiver");
        // A friend's reward may wait in the service's table or already in the player's own record.
        // Both places are counted, and a null entry counts as none.
        const auto& taken = info.rewards()->invite();
        const int64_t friends =
            count("SELECT count(*) AS count FROM rewards WHERE player = ? AND kind = 2") + (taken ? taken->count() : 0);
        // The sum starts from an int, so it doesn't wrap at 255 although the single counts are
        // bytes.
        const std::vector<uint8_t>& cards = player.warcardDeck()->cardsCount();
        return {info.cash(),
                info.golds() + gifts * GiftOfGold + friends * GameDatabase::instance()->inviteFrinedReward,
                info.subsEndTime(),
                info.vip().endTime().toBinary(),
                info.valuePack(),
                std::accumulate(cards.begin(), cards.end(), 0)};
    }
};
void PrintTo(const Goods& goods, std::ostream* out) {
    *out << goods.cash << " cash, " << goods.gold << " gold, subscribed until " << goods.subscribedUntil
         << ", VIP until " << goods.vipUntil << ", " << goods.packs << " packs, " << goods.cards << " cards";
}

// Runs one test as two processes: the phone is the test itself, the tablet a forked child with its
// own folder. They share the web service's database, the small struct in shared memory, and a
// socket over which they take turns by the clock. Call Install first, then Play as often as
// needed; changes to ordinary members inside the tablet's script are lost with its process.
class TwoDevices : public GameTest {
protected:
    using Script = std::function<void()>;

    // Both devices have the account, and the game has been closed on them. The tablet uses the phone's web service.
    void Install(const Script& prepare) {
        namespace Files = Engine::Files;
        // A test may install several times, and the shared memory outlives each world. It is
        // cleared before prepare runs, so what prepare puts there is kept.
        shared_ = {};
        game.InAnEarlierRun(prepare);
        const std::string phone = Files::persistentFolder();
        tablet_ = phone + "/Tablet";
        Files::CreateFolder(tablet_);
        // With copies of the phone's files the tablet starts out with the same account, and
        // afterwards each device changes its own.
        for (const auto& file : {Engine::Preferences::file(), Plugins::SettingsManager::ownFile()}) {
            std::filesystem::copy(file, tablet_);
        }
        // A link instead of a copy: both devices must reach the same database.
        std::filesystem::create_symlink(phone + "/WebService.db", tablet_ + "/WebService.db");
        // An hour is far more than Expiry, so the service no longer counts the phone as playing
        // when the story begins.
        player.clock.Advance(Hour);
    }

    // Plays on both devices at the same time. A script ends early if its game closes.
    void Play(const Script& onPhone, const Script& onTablet) {
        int lines[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, lines), 0);
        // The child inherits unwritten output, and would print it a second time when it flushes.
        std::fflush(nullptr);
        const pid_t tablet = fork();
        if (tablet == 0) {
            // Each side closes the end it doesn't use. If the tablet kept the phone's end open,
            // its read would never report that the phone has gone.
            close(lines[0]);
            line_ = lines[1];
            // The folder is changed before the reload, which would otherwise read the phone's
            // preferences again.
            Engine::Files::setPersistentFolder(tablet_);
            Engine::Preferences::Reload();
            // The copied preferences carry the phone's device id. Without this the service could
            // not tell the two devices apart.
            Engine::Preferences::Delete("DEVICEID");
            Engine::Preferences::Flush();
            // The phone always begins; the tablet waits here until it hears the phone's time.
            AwaitTurn();
            // Leaves without the test framework's own ending, which belongs to the parent. A
            // script that got stuck gives status 1, which the phone's process reports below.
            _exit(!Run(onTablet));
        }
        close(lines[1]);
        line_ = lines[0];
        EXPECT_TRUE(Run(onPhone)) << "on the phone";
        // This must come before waitpid. The tablet may be waiting for its turn, and the closed
        // line releases it to play on alone; otherwise both would wait for ever.
        close(lines[0]);
        int status = 0;
        waitpid(tablet, &status, 0);
        EXPECT_EQ(status, 0) << "on the tablet";
        // The tablet's clock ended with its process and may have been ahead of this one. Half a
        // day puts the next Play after both, and lets the service forget who was playing.
        player.clock.Advance(12 * Hour);
    }

    // Call it after Install, which copies the preferences, and before the Play in which the tablet
    // should start without an account.
    void ForgetPlayerOnTablet() { std::filesystem::remove(tablet_ + "/preferences"); }

    // What he has when he opens the game again.
    Goods LookAt(bool isPhone) {
        // The result goes through the shared memory because the look may happen in the tablet's
        // process. It overwrites the goods stored there, so callers copy what they expect first.
        // Looking also opens the game and costs half a day.
        const Script look = [this] {
            game.OpenMenu();
            shared_.goods = Goods::Own();
        };
        const Script none = [] {};
        Play(isPhone ? look : none, isPhone ? none : look);
        return shared_.goods;
    }

    // The turn is handed over between pause and return, so the tablet lives through these seconds
    // while the phone is still asleep. The last frame lets the game notice that it is back.
    void Sleep(double seconds) {
        Engine::World::Current().NotifyPause(true);
        player.clock.Advance(seconds);
        KeepPace();
        Engine::World::Current().NotifyPause(false);
        player.Frame();
    }
    // Time passes without a frame, so the hook that normally keeps pace doesn't run and the turn
    // has to be handed over here.
    void StayOff(double seconds) {
        player.clock.Advance(seconds);
        KeepPace();
    }

    // AwaitTurn sets the other's time to infinity once its end of the line is closed.
    bool isOtherOff() const { return std::isinf(others_); }

    // Goes on looking at the screen, and answers what comes.
    void Stay(double seconds) {
        // The end is fixed by the clock and not by counting rounds, since taps may take time as
        // well.
        for (const double end = player.clock.runningSeconds + seconds; player.clock.runningSeconds < end;) {
            if (player.CanTap("Ok")) player.Tap("Ok");
            player.Wait(1);
        }
    }

    // In memory that both devices share.
    struct Shared {
        Goods goods;
        bool isPhoneAsleep = false;
        bool isSent = false;
    };
    // Mapped before the fork, so both processes see the same bytes. Keep Shared to plain values: a
    // string or vector in it would point into the memory of one process.
    Shared& shared_ =
        *static_cast<Shared*>(mmap(nullptr, sizeof(Shared), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

    // Thrown out of a frame to leave a script at any depth once the game is quitting. Run takes it
    // as a normal end, unlike Stuck.
    struct Closed {};

private:
    bool Run(const Script& script) {
        try {
            game.InAnEarlierRun([&] {
                // The hook runs after each frame of the script: it first lets the other device
                // catch up, then looks whether this game is closing.
                player.afterFrame = [this] {
                    KeepPace();
                    if (Engine::World::Current().quitting()) throw Closed();
                };
                try {
                    script();
                } catch (const Closed&) {
                }
            });
            return true;
        } catch (const Stuck&) {
            return false;
        }
    }

    // Only the device whose clock is behind goes on, so the story is always the same.
    void KeepPace() {
        // If the phone is at 20 s and last heard 15 from the tablet, it sends 20 and waits. The
        // tablet plays until it is past 20, sends for instance 21, and waits in turn. Whoever
        // waits has sent its time before, so they don't block each other.
        const double now = player.clock.runningSeconds;
        if (now <= others_) return;
        // The other process may have ended already. The flag turns the signal that would kill this
        // one into a mere error, and the read that follows finds the line closed.
        send(line_, &now, sizeof now, MSG_NOSIGNAL);
        AwaitTurn();
    }
    void AwaitTurn() {
        // The read blocks until the other has passed this device. A closed line or an error gives
        // infinity, and from then on KeepPace returns at once.
        if (read(line_, &others_, sizeof others_) <= 0) others_ = std::numeric_limits<double>::infinity();
    }

    std::string tablet_;
    int line_ = -1;
    double others_ = 0; // the other device's time
};

struct Deed {
    enum Kind { Gain, Move, InBattle }; // he is paid for it or gets it only once; anything else; it begins in a battle

    Kind kind;
    const char* name;
    std::function<void(Player&)> run; // begins on the main page
};

// Splits at the arrows only, so "Store > Gold2/Buy > Ok" makes three taps and the slash stays part
// of a control's name. An empty way makes none, which is how the deed Waits works. The way is
// copied because the function outlives this call.
std::function<void(Player&)> Taps(const std::string& way) {
    return [way](Player& player) {
        for (const std::string& control : Engine::SplitNonEmpty(way, " > ")) player.Tap(control);
    };
}

void InviteFriend(Player& player) {
    ZubClient::RequestNewId friendsId;
    player.WaitUntil([&] { return friendsId.done(); }, "the friend has signed up");
    ZubClient::ReportInvite call(SaveGame::profile().userId());
    // It is the friend who reports the invitation, so his id replaces the caller's before any
    // frame passes.
    call.request.userId = friendsId.result();
    player.WaitUntil([&] { return call.done(); }, "the friend has entered the code");
}

int64_t DaysAgo(int days) { return (Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(days)).toBinary(); }

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
std::shared_ptr<UserData> LoadedMate() { return LeagueManager::squad()->GetUser(FindMate().id); }

// The position of a deed is the test's parameter and also picks its story, so a new one in the
// middle gives those after it other stories. The names become parts of test names: keep them
// unique, with letters and digits only.
const Deed Deeds[] = {
    {Deed::Gain, "BuysGold", Taps("Store > Gold2/Buy > Ok")},
    {Deed::Gain, "Subscribes", Taps("Store > Packs > Subscription/Buy")},
    {Deed::Gain, "BuysTheValuePack", Taps("Store > Packs > Value pack/Buy > Ok")},
    {Deed::Gain, "BreaksThePiggyBank", Taps("Store > Piggy bank/Buy > Yes > Ok")},
    {Deed::Gain, "BuysDailyGold", Taps("Store > Daily gold offer > Buy > Ok")},
    {Deed::Gain, "AcceptsAGift", Taps("Inbox > Gift/Accept")},
    {Deed::Gain, "EntersAFriendsCode",
     [](Player& player) {
         Taps("Profile > Use a code > Invitation code/Code")(player);
         player.Type(Store().AskOne("SELECT id FROM players WHERE made_up")["id"]);
         Taps("Register > Thanks!")(player);
     }},
    {Deed::Gain, "HasInvitedAFriend",
     [](Player& player) {
         InviteFriend(player);
         // The friend came after the menu had opened, so the rewards are asked for again.
         Menu().startUpDialogs->LoadRewards();
     }},
    {Deed::Gain, "TakesAMatesCard",
     [](Player& player) { Taps("Squad > CardPool > " + FindMate().name + " > AmmoBox/Take > Done")(player); }},

    {Deed::Move, "Waits", Taps("")},
    {Deed::Move, "GoesToBattle", Taps("Main page/Battle")},
    {Deed::Move, "Quits",
     [](Player& player) {
         // After the Yes the game quits, and Closed ends the script from within a frame.
         player.PressBack();
         player.Tap("Yes");
     }},
    {Deed::Move, "TakesAnotherName",
     [](Player& player) {
         Taps("Profile > Rename > New name")(player);
         player.Type("Kaveh");
         player.Tap("Confirm");
     }},
    {Deed::Move, "LooksForFriends", Taps("Friends")},
    {Deed::InBattle, "ComesBackFromABattle",
     [](Player& player) {
         // The battle may end in several ways, so whichever button is there gets tapped until the
         // main menu is back.
         while (Engine::Scenes::active().name() != "MainMenu") {
             for (const char* button : {"Continue", "Ok"}) {
                 if (player.CanTap(button)) player.Tap(button);
             }
             player.Wait(1);
         }
     }},
};

// What happens on the tablet after the phone was put away and he has won there.
enum class Tablet { Dies, IsQuit, PlaysOn };

// The deeds say what he does on the phone; a story says how long it sleeps and what becomes of the
// tablet.
struct Story {
    double sleep = 0;
    Tablet tablet = Tablet::Dies;
    bool isDoneBefore = false; // he does it before he puts the phone away, otherwise when he takes it up again

    // Of the sleeps in Stories, 10 s is the one below the 95 s of Expiry; 120 s is just long
    // enough for the tablet to get in.
    bool isLong() const { return sleep > Expiry; } // so he can play on the tablet meanwhile
};
void PrintTo(const Story& story, std::ostream* out) {
    // Indexed by the enum's value, so the order must follow Tablet.
    constexpr const char* Ends[] = {"dies", "is quit", "plays on"};
    *out << "it sleeps " << story.sleep << " s, the tablet " << Ends[static_cast<size_t>(story.tablet)]
         << (story.isDoneBefore ? ", and he does it before" : "");
}

class OneAccount : public TwoDevices {
protected:
    void Prepare() {
        // Lays out what the deeds need: gold in the piggy bank, a gift in the inbox, a card that a
        // mate lends, and a last withdrawal two days back so that he may take it. The upload comes
        // last, so the service's record has what was set on the profile.
        game.Prepare({.rank = 45, .gold = 1'000, .hasArmy = true});
        PiggyBankEntity::instance()->AddGold(30);
        const std::string& userId = SaveGame::profile().userId();
        const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, GiftOfGold});
        ZubClient::SendMessage sending(userId, gift.type(), gift.GetBinaryData());
        player.WaitUntil([&] { return sending.done(); }, "the gift is sent");
        const std::vector<uint8_t> lent{static_cast<uint8_t>(WarcardNames::AmmoBox), 0, 0, 0, 0, 0, 0, 0};
        Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {lent, JoinSquad().id});
        SaveGame::profile().lastCardWithdrawTimeL = DaysAgo(2);
        Upload();
    }
    void Upload() {
        GameSaver::SaveNow(true);
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "the service has it");
    }
    // The player leads his squad, and one of his mates is a hostage.
    void LeadSquad() {
        const std::string& userId = SaveGame::profile().userId();
        // One statement for the whole squad: made-up members fall to 0, and the player, who isn't
        // made up, becomes the leader.
        Store().Run(
            "UPDATE players SET degree = iif(made_up, 0, ?) WHERE squad = (SELECT squad FROM players WHERE id = ?)",
            {Zub::Service::SquadDegree::Leader, userId});
        // Install lets one of the nine hours go by, so a little under eight are left when the
        // phone opens, and freeing the mate costs 8 gold.
        Store().Run("UPDATE players SET hostage_until = ? WHERE id = ?",
                    {Servers::Players::now() + Engine::TimeSpan::FromHours(9).ticks(), FindMate().id});
    }
    void Win() {
        GameDatabase::instance()->AddCurrency(CurrencyType::Cash, Prize);
        Upload();
    }
    // On the tablet, once the phone sleeps or has been closed, and the service lets the tablet in.
    void PlayElsewhere(bool wins = true) {
        while (!shared_.isPhoneAsleep && !isOtherOff()) StayOff(1);
        // The phone's last sign was about when it fell asleep or closed, so after this wait the
        // service lets the tablet in.
        StayOff(Expiry);
        game.OpenMenu();
        if (wins) Win();
    }
};

class PhoneAndTablet : public OneAccount, public testing::WithParamInterface<size_t> {
protected:
    const Deed& deed = Deeds[GetParam()];

    // Each time another one, or all with ./test --sweep.
    std::vector<Story> Stories() const {
        std::vector<Story> all;
        // Makes 5 sleeps times 3 ends, 15 stories, and 30 for a Gain, which can also be done
        // before the sleep.
        for (const double sleep : {2 * Minute, 10.0, 40 * Minute, 20 * Minute, 10 * Hour}) {
            for (const Tablet tablet : {Tablet::Dies, Tablet::IsQuit, Tablet::PlaysOn}) {
                all.push_back({sleep, tablet});
                if (deed.kind == Deed::Gain) all.push_back({sleep, tablet, true});
            }
        }
        // A step of 7 has no factor in common with 15 or 30, so neighbouring deeds get stories
        // that lie far apart. AcceptsAGift has index 5: 35 % 30 is 5, a sleep of 120 s with the
        // tablet playing on and the gift accepted before. Waits has index 9: 63 % 15 is 3, a sleep
        // of 10 s with a tablet that dies.
        return Sweeps() ? all : std::vector{all[7 * GetParam() % all.size()]};
    }

    void Tell(const Story& story) {
        Install([this] { Prepare(); });
        Play([&] { UsePhone(story); }, [&] { UseTablet(story); });
        Goods expected = shared_.goods;
        // The phone knows nothing of the tablet's wins when it notes its goods, so they are added
        // here: 700, or 1400 if he plays on and wins twice.
        expected.cash += story.tablet == Tablet::PlaysOn ? 2 * Prize : Prize;
        EXPECT_EQ(LookAt(true), expected) << "on the phone, " << testing::PrintToString(story);
        EXPECT_EQ(LookAt(false), expected) << "on the tablet, " << testing::PrintToString(story);
    }

private:
    void UsePhone(const Story& story) {
        game.OpenMenu();
        if (story.isDoneBefore) {
            deed.run(player);
            Stay(6);
        }
        if (deed.kind == Deed::InBattle) {
            game.OpenBattle();
            Fighter(player).WaitForBattle();
        }
        // Noted before the flag is set, because the tablet may begin as soon as it sees the flag.
        shared_.goods = Goods::Own();
        shared_.isPhoneAsleep = true;
        Sleep(story.sleep);
        try {
            player.Wait(1); // nobody is faster
            if (!story.isDoneBefore) deed.run(player);
            Stay(50);
        } catch (const Closed&) {
        } catch (const Stuck&) {
            // After a short sleep the phone still has the account, so nothing excuses being stuck,
            // and the test fails.
            if (!story.isLong()) throw; // otherwise the notice that he plays on the tablet keeps him from it
        }
        // After a long sleep, a deed that isn't a Gain leaves the goods from before the sleep as
        // the expected ones. Otherwise what the phone holds at the end counts.
        if (!story.isLong() || deed.kind == Deed::Gain) shared_.goods = Goods::Own();
    }

    void UseTablet(const Story& story) {
        while (!story.isLong() && !isOtherOff()) StayOff(1);
        PlayElsewhere();
        // The tablet quits in the regular way here, while a tablet that dies simply stops after
        // its win.
        if (story.tablet == Tablet::IsQuit) {
            Stay(5);
            player.PressBack();
            player.Tap("Yes");
            Stay(20);
        }
        if (story.tablet == Tablet::PlaysOn) {
            // With a sleep of 120 s the tablet gets in after about 95, so these 50 s put the
            // second win after the phone has woken.
            Stay(50);
            Win();
        }
    }
};
INSTANTIATE_TEST_SUITE_P(Each, PhoneAndTablet, testing::Range(size_t{0}, std::size(Deeds)),
                         [](const auto& each) { return std::string(Deeds[each.param].name); });

} // namespace

TEST_F(OneAccount, WhoGoesOnWithTheTabletAfterALostAnswerPaysWhenHeIsBack) {
    Install([this] {
        Prepare();
        LeadSquad();
    });
    const auto freeAMate = [&] {
        game.OpenMenu();
        shared_.goods = Goods::Own();
        // The answer is held back far longer than the phone goes on playing, so the game there
        // ends without knowing whether the mate is free. The goods were noted before the payment,
        // hence the 8 that are taken off below.
        game.Delay("FreeHostagedUser", 1'000);
        Menu().freeHostage->Show(LoadedMate());
        player.Tap("Free hostage/Free");
        player.Wait(3);
    };
    Play(freeAMate, [&] { PlayElsewhere(); });
    Goods expected = shared_.goods;
    expected.cash += Prize;
    expected.gold -= 8; // one for each hour that is left
    EXPECT_EQ(LookAt(true), expected);
    EXPECT_EQ(LookAt(false), expected);
}

// Another upload is just running, and the next one fails.
TEST_F(OneAccount, WhatIsGivenOnceReachesTheServiceAtOnce) {
    Prepare();
    for (const Deed& deed : Deeds) {
        if (deed.kind != Deed::Gain) continue;
        game.OpenMenu();
        // Both troubles are set up before the save starts, so the deed falls into the time when an
        // upload is already under way.
        game.Delay("SavePlayerData", 3);
        game.Fail("SavePlayerData");
        GameSaver::SaveNow(true);
        deed.run(player);
        Stay(25);
        EXPECT_EQ(Goods::AtTheService(), Goods::Own()) << deed.name;
    }
}

// The game must open, too, while the service still takes no records.
TEST_F(OneAccount, WhatTheServiceHasNotHeardOfReachesItAfterTheNextStart) {
    game.InAnEarlierRun([&] {
        Prepare();
        game.OpenMenu();
        // The page is opened while the line still works; just the purchase itself happens without
        // the service.
        Taps("Store > Packs")(player);
        game.CutLine(true);
        player.Tap("Subscription/Buy");
        SaveGame::profile().player()->medals = 50;
        player.Wait(28);
    });
    game.Fail("SavePlayerData", 3);
    game.OpenMenu();
    // Shows that the service really is behind at this point. Without it, the equality at the end
    // could hold for nothing.
    EXPECT_NE(Goods::AtTheService(), Goods::Own());
    EXPECT_EQ(SaveGame::profile().player()->medals(), 50) << "the league's table at the service is older";
    Stay(25);
    EXPECT_NE(Goods::Own().subscribedUntil, 0);
    EXPECT_EQ(Goods::AtTheService(), Goods::Own());
}

// The phone tries to upload what he has bought, again and again. What he wins on the tablet meanwhile counts, although
// it was uploaded only once. If he only looks for his gold there, it stays on the phone.
TEST_F(OneAccount, TheRecordThatWasUploadedLastCountsHoweverOftenAnotherDeviceHasFailed) {
    for (const bool wins : {true, false}) {
        game.InAnotherWorld([&] {
            Install([this] { Prepare(); });
            Play(
                [&] {
                    game.OpenMenu();
                    // If he wins on the tablet, its record replaces the phone's, so the goods from
                    // before the purchase are expected. If he only looks there, the bought gold
                    // must stay, and they are noted after it.
                    if (wins) shared_.goods = Goods::Own();
                    game.Fail("SavePlayerData", 1'000);
                    Taps("Store > Gold2/Buy > Ok")(player);
                    Stay(60);
                    if (!wins) shared_.goods = Goods::Own();
                },
                [&] { PlayElsewhere(wins); });
            Goods expected = shared_.goods;
            if (wins) expected.cash += Prize;
            EXPECT_EQ(LookAt(true), expected) << (wins ? "he has won on the tablet" : "he has only looked there");
            return "";
        });
    }
}

TEST_F(OneAccount, AnUploadThatKeepsFailingIsTriedLessAndLessOften) {
    Prepare();
    game.OpenMenu();
    bool isInTrouble = true;
    std::vector<double> tries;
    // Notes the time of each upload and lets that same upload fail while the trouble lasts.
    game.beforeCall = [&](const std::string& call) {
        if (call != "SavePlayerData") return;
        tries.push_back(player.clock.runningSeconds);
        if (isInTrouble) game.Fail(call);
    };
    Taps("Store > Gold2/Buy > Ok")(player);
    Stay(10);
    EXPECT_GE(tries.size(), 3u) << "most failures end soon";
    Stay(Hour / 2);
    // Over about 1810 s this allows one try in roughly 14 s on average.
    EXPECT_LE(tries.size(), 130u);
    EXPECT_LT(tries[1] - tries[0], tries[6] - tries[5]);

    const size_t before = tries.size();
    Taps("Gold2/Buy > Ok")(player);
    // Checked right after the taps: a new purchase must not wait for the end of the current pause.
    EXPECT_GT(tries.size(), before) << "he has bought something new";
    Stay(Hour / 2);
    isInTrouble = false;
    // One more try has to fall within these 16 s, so the pauses must not grow much beyond that.
    Stay(16);
    EXPECT_EQ(Goods::AtTheService(), Goods::Own()) << "he may take up the tablet now";
}

// The phone's last upload is still on its way when he has gone on with the tablet.
TEST_F(OneAccount, AnUploadThatArrivesLateReplacesNoNewerRecord) {
    Install([this] { Prepare(); });
    Play(
        [&] {
            game.OpenMenu();
            Win();
            ZubClient::SavePlayerData::ForceNext();
            // Sent directly and not through GameSaver, so the test can hold the call and ask later
            // how it ended.
            ZubClient::SavePlayerData late(*SaveGame::profile().player(), "");
            shared_.goods = Goods::Own();
            shared_.isPhoneAsleep = true;
            while (!isOtherOff()) StayOff(1);
            EXPECT_TRUE(late.done());
            // The call must be answered, but with a refusal, since the tablet's newer record is
            // there by then.
            EXPECT_FALSE(late.success());
        },
        [&] { PlayElsewhere(); });
    Goods expected = shared_.goods;
    expected.cash += Prize;
    EXPECT_EQ(LookAt(true), expected);
}

// He puts the phone away while the game is loading, and finds there what he has won on the tablet. The reward for an
// invited friend comes only once.
TEST_F(OneAccount, AGameThatWasLeftWhileItWasLoadingGoesOnWithTheNewestRecord) {
    for (const char* call : {"GetPlayerDataNew", "IsBattleStarted", "LoadPlayerLeague", "GetRewards"}) {
        game.InAnotherWorld([&] {
            Install([this] {
                Prepare();
                InviteFriend(player);
                // Install clears the shared memory before it runs this, so the goods noted here
                // last until the comparison. The friend's reward is in them already, as waiting
                // gold.
                shared_.goods = Goods::Own();
            });
            Play(
                [&] {
                    // The delay keeps this one call open long enough for the phone to be put away
                    // in the middle of it.
                    game.Delay(call, 1);
                    game.Open();
                    player.patience = 60;
                    player.WaitUntil([&] { return game.CountOf(call) > 0; }, "it is loading");
                    shared_.isPhoneAsleep = true;
                    Sleep(20 * Minute);
                    game.WaitForScene("MainMenu");
                    Stay(40);
                    // Reached only if the game has lived through it all. Had it closed, the flag
                    // would still be set for the check below.
                    shared_.isPhoneAsleep = false;
                },
                [&] { PlayElsewhere(); });
            EXPECT_FALSE(shared_.isPhoneAsleep) << "he had to open the game again";
            Goods expected = shared_.goods;
            expected.cash += Prize;
            EXPECT_EQ(LookAt(true), expected) << call;
            EXPECT_EQ(LookAt(false), expected) << call;
            return "";
        });
    }
}

// Each of these costs gold, and the service carries it out at once. The record of a phone that has lost the account is
// dropped, so what it pays with it would be free.
TEST_F(OneAccount, APhoneThatHasSleptPaysForWhatItGets) {
    struct Payment {
        const char* call;
        const char* button;
        std::function<void()> choose;
    };
    const Payment payments[] = {
        {"SendMessage", "Send gold/Send",
         [] {
             SaveGame::profile().playerInfo()->transferGold = 30;
             Menu().object().FindNamed("Send gold")->Need<SendCurrencyDialog>().ShowDialog(LoadedMate());
         }},
        {"FreeHostagedUser", "Free", [] { Menu().freeHostage->Show(LoadedMate()); }},
        {"CreateInvasion", "Send invader",
         [this] {
             Menu().squadInfo->ShowDialog("1002");
             Taps("Squad info/Send invasion > IVSniperMan")(player);
         }},
        {"ModifySquad", "ChangeName",
         [this] {
             SaveGame::profile().lastSquadChangeNameL = DaysAgo(8); // so it isn't dearer
             Taps("Squad > Settings > SquadName")(player);
             player.Type("Bears");
         }},
    };
    for (const Payment& payment : payments) {
        for (const bool playsOnTablet : {true, false}) {
            game.InAnotherWorld([&] {
                Install([this] {
                    Prepare();
                    LeadSquad();
                });
                Play(
                    [&] {
                        game.OpenMenu();
                        payment.choose();
                        // The dialog must be open and priced before he sleeps, so that one tap
                        // afterwards would pay.
                        player.WaitUntil([&] { return player.CanTap(payment.button); }, "he knows the price");
                        shared_.goods = Goods::Own();
                        // Once set, the flag stays set for the rest of the play, and shared memory
                        // carries it out of the run.
                        game.beforeCall = [&](const std::string& call) { shared_.isSent |= call == payment.call; };
                        shared_.isPhoneAsleep = true;
                        Sleep(20 * Minute);
                        player.Tap(payment.button);
                        Stay(50);
                    },
                    [&] {
                        if (playsOnTablet) PlayElsewhere();
                    });
                const int64_t before = shared_.goods.gold;
                // If he has played on the tablet, the call must not even leave the phone. If not,
                // the sleep alone must not keep him from paying, and his gold must have gone down.
                EXPECT_EQ(shared_.isSent, !playsOnTablet) << payment.call;
                EXPECT_EQ(LookAt(true).gold < before, shared_.isSent) << payment.call;
                return "";
            });
        }
    }
}

// The service has lost all accounts after he had played on the tablet. It gets his record back from the phone.
TEST_F(OneAccount, WhatIsWonAfterTheServiceHasForgottenThePlayerStays) {
    Install([this] { Prepare(); });
    const Script none = [] {}, play = [this] {
        game.OpenMenu();
        Win();
    };
    Play(play, none);
    Play(none, play);
    // SQLite may keep recent writes in the two side files, so they go together with the database.
    // The tablet's link holds just the path, and so leads to the new database too.
    for (const char* file : {"/WebService.db", "/WebService.db-wal", "/WebService.db-shm"}) {
        std::filesystem::remove(Engine::Files::persistentFolder() + file);
    }
    Play(
        [&] {
            play();
            Win();
            shared_.goods = Goods::Own();
        },
        none);
    const Goods expected = shared_.goods;
    // The tablet is asked first: it can know of the phone's wins only through the service.
    EXPECT_EQ(LookAt(false), expected);
    EXPECT_EQ(LookAt(true), expected);
}

// He has begun anew on the tablet, and answers there that the old save isn't wanted. The phone just plays it.
TEST_F(OneAccount, ANewPlayerWhoTakesTheAddressTakesNothingElse) {
    const std::string address = "kaveh@example.org";
    Install([&] {
        Prepare();
        SaveGame::profile().email = address;
        Store().Run("UPDATE players SET email = ? WHERE id = ?", {address, SaveGame::profile().userId()});
        Upload();
    });
    ForgetPlayerOnTablet();
    Play(
        [&] {
            game.OpenMenu();
            Stay(40);
            Taps("Store > Gold2/Buy > Ok")(player);
            Stay(40);
            shared_.goods = Goods::Own();
        },
        [&] {
            game.Prepare({.rank = 12, .cash = 50});
            game.OpenMenu();
            Taps("Profile > Cloud save > By e-mail > EmailAddress")(player);
            player.Type(address);
            Taps("Send > EnterCode")(player);
            // The code is read from the service's table of mails, in place of a real mailbox.
            player.Type(Store().AskOne("SELECT code FROM mails")["code"]);
            Taps("Send > No")(player);
            Stay(20);
            // On the tablet the profile is the new player's, so the address must have moved to him
            // although he declined the old save.
            EXPECT_EQ(Store().AskOne("SELECT id FROM players WHERE email = ?", {address})["id"].As<std::string>(),
                      SaveGame::profile().userId());
        });
    const Goods expected = shared_.goods;
    EXPECT_EQ(LookAt(true), expected);
    // The fields that aren't named are zero, so this also checks that no gold, cards, packs or
    // subscription came along with the address.
    EXPECT_EQ(LookAt(false), (Goods{.cash = 50}));
}

TEST_P(PhoneAndTablet, BothHaveAll) {
    // Each story gets a world of its own, so nothing that one leaves behind reaches the next.
    for (const Story& story : Stories()) {
        game.InAnotherWorld([&] { return Tell(story), ""; });
    }
}

} // namespace Olvex::Testing
