// One player with a phone and a tablet. Whatever he wins, buys or is given on one of them must be on both afterwards,
// and only once.
#include <sys/mman.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>
#include <numeric>

#include "engine/objects/World.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "framework/core/plugins/SettingsManager.h"
#include "framework/io/SaveUtil.h"
#include "game/database/GameDatabase.h"
#include "game/database/offers/DailyGoldEntity.h"
#include "game/database/offers/PiggyBankEntity.h"
#include "game/database/offers/SubscriptionCardEntity.h"
#include "game/database/offers/ValuePackEntity.h"
#include "game/menus/inbox/MessageManager.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/state/WarcardNames.h"
#include "game/state/player/Profile.h"
#include "game/state/player/ServerRewards.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/GameSaver.h"
#include "game/state/saving/SaveGame.h"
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
    int64_t cash, gold, subscribedUntil, vipUntil, packs, cards;

    static Goods Own() {
        SaveGame::myInstance()->Save(false);
        const Profile& profile = SaveGame::profile();
        return Of(profile.userId(), *profile.player(), *profile.playerInfo());
    }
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
    static Goods Of(const std::string& userId, const UserData& player, const UserInfo& info) {
        const auto count = [&](const char* statement) -> int64_t {
            return Store().AskOne(statement, {userId})["count"];
        };
        const int64_t gifts = count("SELECT count(*) AS count FROM messages WHERE receiver = ? AND sender = receiver");
        const auto& taken = info.rewards()->invite();
        const int64_t friends =
            count("SELECT count(*) AS count FROM rewards WHERE player = ?") + (taken ? taken->count() : 0);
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

class TwoDevices : public GameTest {
protected:
    using Script = std::function<void()>;

    // Both devices have the account, and the game has been closed on them. The tablet uses the phone's web service.
    void Install(const Script& prepare) {
        namespace Files = Engine::Files;
        game.InAnEarlierRun(prepare);
        const std::string phone = Files::persistentFolder();
        tablet_ = phone + "/Tablet";
        Files::CreateFolder(tablet_);
        for (const auto& file : {Engine::Preferences::file(), Plugins::SettingsManager::ownFile()}) {
            std::filesystem::copy(file, tablet_);
        }
        std::filesystem::create_symlink(phone + "/WebService.db", tablet_ + "/WebService.db");
        player.clock.Advance(Hour);
    }

    // Plays on both devices at the same time. A script ends early if its game closes.
    void Play(const Script& onPhone, const Script& onTablet) {
        int lines[2];
        ASSERT_EQ(socketpair(AF_UNIX, SOCK_STREAM, 0, lines), 0);
        std::fflush(nullptr);
        const pid_t tablet = fork();
        if (tablet == 0) {
            close(lines[0]);
            line_ = lines[1];
            Engine::Files::setPersistentFolder(tablet_);
            Engine::Preferences::Reload();
            Engine::Preferences::Delete("DEVICEID");
            Engine::Preferences::Flush();
            AwaitTurn();
            _exit(!Run(onTablet));
        }
        close(lines[1]);
        line_ = lines[0];
        EXPECT_TRUE(Run(onPhone)) << "on the phone";
        close(lines[0]);
        int status = 0;
        waitpid(tablet, &status, 0);
        EXPECT_EQ(status, 0) << "on the tablet";
        player.clock.Advance(12 * Hour);
    }

    // What he has when he opens the game again.
    Goods LookAt(bool isPhone) {
        const Script look = [this] {
            game.OpenMenu();
            *seen_ = Goods::Own();
        };
        const Script none = [] {};
        Play(isPhone ? look : none, isPhone ? none : look);
        return *seen_;
    }

    void Sleep(double seconds) {
        Engine::World::Current().NotifyPause(true);
        player.clock.Advance(seconds);
        KeepPace();
        Engine::World::Current().NotifyPause(false);
        player.Frame();
    }
    void StayOff(double seconds) {
        player.clock.Advance(seconds);
        KeepPace();
    }

    // Goes on looking at the screen, and answers what comes.
    void Stay(double seconds) {
        for (const double end = player.clock.runningSeconds + seconds; player.clock.runningSeconds < end;) {
            if (player.CanTap("Ok")) player.Tap("Ok");
            player.Wait(1);
        }
    }

    // In memory that both devices share.
    Goods* const seen_ =
        static_cast<Goods*>(mmap(nullptr, sizeof(Goods), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0));

private:
    struct Closed {};

    bool Run(const Script& script) {
        try {
            game.InAnEarlierRun([&] {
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
        const double now = player.clock.runningSeconds;
        if (now <= others_) return;
        send(line_, &now, sizeof now, MSG_NOSIGNAL);
        AwaitTurn();
    }
    void AwaitTurn() {
        if (read(line_, &others_, sizeof others_) <= 0) others_ = std::numeric_limits<double>::infinity();
    }

    std::string tablet_;
    int line_ = -1;
    double others_ = 0; // the other device's time
};

struct Deed {
    const char* name;
    std::function<void(Player&)> run; // begins on the main page
};
void PrintTo(const Deed& deed, std::ostream* out) { *out << deed.name; }

void TapAll(Player& player, std::initializer_list<const char*> controls) {
    for (const char* control : controls) player.Tap(control);
}

// What is paid for with real money, or given only once.
const Deed Gains[] = {
    {"BuysGold",
     [](Player& player) {
         TapAll(player, {"Store", "Gold2/Buy", "Ok"});
     }},
    {"Subscribes", [](Player&) { SubscriptionCardEntity::instance()->Bought(); }},
    {"BuysTheValuePack", [](Player&) { ValuePackEntity::instance()->OnBought(); }},
    {"BreaksThePiggyBank", [](Player&) { PiggyBankEntity::instance()->Bought(true); }},
    {"BuysDailyGold", [](Player&) { DailyGoldEntity::instance()->Bought(); }},
    {"AcceptsAGift",
     [](Player& player) {
         MessageManager& inbox = *MessageManager::instance();
         inbox.Reload();
         const auto isGift = [](const auto& message) {
             return message->type() == Zub::Service::MessageType::SendCurrency;
         };
         player.WaitUntil([&] { return std::ranges::any_of(inbox.messages(), isGift); }, "the gift has come");
         const auto gift = *std::ranges::find_if(inbox.messages(), isGift);
         inbox.AcceptGift(std::dynamic_pointer_cast<SendCurrencyMessage>(gift));
     }},
    {"EntersAFriendsCode",
     [](Player& player) {
         TapAll(player, {"Profile", "Use a code", "Invitation code/Code"});
         player.Type(Store().AskOne("SELECT id FROM players WHERE made_up")["id"]);
         TapAll(player, {"Register", "Thanks!"});
     }},
    {"HasInvitedAFriend",
     [](Player& player) {
         ZubClient::RequestNewId friendsId;
         player.WaitUntil([&] { return friendsId.done(); }, "the friend has signed up");
         ZubClient::ReportInvite call(SaveGame::profile().userId());
         call.request.userId = friendsId.result();
         player.WaitUntil([&] { return call.done(); }, "the friend has entered the code");
         GameMainMenu::instance()->startUpDialogs->LoadRewards();
     }},
    {"TakesAMatesCard",
     [](Player& player) {
         TapAll(player, {"Squad", "CardPool", FindMate().name.c_str(), "AmmoBox/Take", "Done"});
     }},
};

// What else he may do first when he takes up the phone. All but the first upload his record.
const Deed Moves[] = {
    {"Waits", [](Player&) {}},
    {"GoesToBattle", [](Player& player) { player.Tap("Main page/Battle"); }},
    {"Quits",
     [](Player& player) {
         player.PressBack();
         player.Tap("Yes");
     }},
    {"TakesAnotherName",
     [](Player& player) {
         TapAll(player, {"Profile", "Rename", "New name"});
         player.Type("Kaveh");
         player.Tap("Confirm");
     }},
    {"LooksForFriends", [](Player& player) { player.Tap("Friends"); }},
};

class OneAccount : public TwoDevices {
protected:
    void Prepare() {
        game.Prepare({.rank = 45, .gold = 1'000, .hasArmy = true});
        PiggyBankEntity::instance()->AddGold(30);
        const std::string& userId = SaveGame::profile().userId();
        const SendCurrencyMessage gift({"Sara", CurrencyType::Gold, GiftOfGold});
        ZubClient::SendMessage sending(userId, gift.type(), gift.GetBinaryData());
        player.WaitUntil([&] { return sending.done(); }, "the gift is sent");
        const std::vector<uint8_t> lent{static_cast<uint8_t>(WarcardNames::AmmoBox), 0, 0, 0, 0, 0, 0, 0};
        Store().Run("UPDATE players SET donated_cards = ? WHERE id = ?", {lent, JoinSquad().id});
        SaveGame::profile().lastCardWithdrawTimeL =
            (Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(2)).toBinary();
        Upload();
    }
    void Upload() {
        GameSaver::SaveNow(true);
        player.WaitUntil([] { return !SaveGame::myInstance()->savingBusy(); }, "the service has it");
    }
    void Win() {
        GameDatabase::instance()->AddCurrency(CurrencyType::Cash, Prize, GameDatabase::CurrencyChangeType::Application);
        Upload();
    }
};

class Gained : public OneAccount, public testing::WithParamInterface<Deed> {};
INSTANTIATE_TEST_SUITE_P(Each, Gained, testing::ValuesIn(Gains),
                         [](const auto& each) { return std::string(each.param.name); });

} // namespace

// Another upload is just running, and the next one fails.
TEST_F(OneAccount, WhatIsGivenOnceReachesTheServiceAtOnce) {
    Prepare();
    for (const Deed& deed : Gains) {
        game.OpenMenu();
        game.Delay("SavePlayerData", 3);
        game.Fail("SavePlayerData");
        GameSaver::SaveNow(true);
        deed.run(player);
        Stay(12);
        EXPECT_EQ(Goods::AtTheService(), Goods::Own()) << deed.name;
    }
}

TEST_F(OneAccount, WhatTheServiceHasNotHeardOfReachesItAfterTheNextStart) {
    game.InAnEarlierRun([&] {
        Prepare();
        game.OpenMenu();
        game.Fail("SavePlayerData", 100);
        SubscriptionCardEntity::instance()->Bought();
        player.Wait(5);
    });
    game.OpenMenu();
    Stay(6);
    EXPECT_NE(Goods::Own().subscribedUntil, 0);
    EXPECT_EQ(Goods::AtTheService(), Goods::Own());
}

TEST_P(Gained, BothDevicesHaveAll) {
    Install([this] { Prepare(); });
    Play(
        [&] {
            game.OpenMenu();
            GetParam().run(player);
            Stay(6);
            *seen_ = Goods::Own();
            Sleep(2 * Minute);
            Stay(50);
        },
        [&] {
            StayOff(30 + Expiry);
            game.OpenMenu();
            Win();
        });
    Goods expected = *seen_;
    expected.cash = Prize;
    EXPECT_EQ(LookAt(true), expected) << "on the phone";
    EXPECT_EQ(LookAt(false), expected) << "on the tablet";
}

} // namespace Olvex::Testing
