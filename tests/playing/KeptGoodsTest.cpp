// What the player pays and what he gets must be in the same save. So whenever the game is killed, he has both or
// neither afterwards.
#include <sys/wait.h>
#include <unistd.h>

#include <numeric>

#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "framework/core/UniversalTime.h"
#include "game/app/Features.h"
#include "game/database/GameDatabase.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/goals/assignments/Assignments.h"
#include "game/database/goals/missions/MissionGenerator.h"
#include "game/database/goals/rewards/DailyRewards.h"
#include "game/database/goals/rewards/RewardGenerator.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/soldier/LootBoxPage.h"
#include "game/menus/store/GoldenCaseButton.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/state/player/WarcardDeckData.h"
#include "game/state/saving/PrefsData.h"
#include "game/state/saving/SaveGame.h"
#include "tests/player/TestGame.h"

namespace Olvex::Testing {

using namespace Game;

namespace {

constexpr int FirstGold = 150;

GameMainMenu& Menu() { return *GameMainMenu::instance(); }
Profile& Own() { return SaveGame::profile(); }
// A moment the given number of days back in binary form, to make something due again that happens
// once a day.
int64_t DaysAgo(int days) { return (Framework::UniversalTime::now() - Engine::TimeSpan::FromDays(days)).toBinary(); }

// What the next start of the game would find.
struct Stored {
    // The order of these members matters. They are initialised from top to bottom, and `info` and
    // `day` refer into the profile, which the shared pointer keeps alive. The number of boxes lies
    // in the preferences and not in the profile.
    std::shared_ptr<Profile> profile = StoredProfile();
    const UserInfo& info = *profile->playerInfo();
    const DailyMissionData& day = profile->dailyMissions;
    int boxes = PrefsData::boughtLootBoxes();

    int cards() const {
        const std::vector<uint8_t>& counts = profile->player()->warcardDeck()->cardsCount();
        return std::accumulate(counts.begin(), counts.end(), 0);
    }
    // Adds up the unlocked parts of four kinds of equipment. A loot box may give any of them, so
    // the sum is compared and not a single item.
    int parts() const {
        int sum = 0;
        for (const auto* list : {&info.characters, &info.helmets, &info.glasses, &info.accessories}) {
            for (const LootState& state : (*list)()) sum += state.unlockedParts();
        }
        return sum;
    }
    // The game is prepared with 150 gold, so gold counts as received from 151 on, together with
    // some cash.
    bool hasMoney() const { return info.golds() > FirstGold && info.cash() > 0; }
};

// The save before the deal, for the deals that can be recognised just by a difference. It is
// optional because it can't be read before the game has been prepared.
std::optional<Stored> atFirst;

struct Deal {
    const char* name;
    std::function<void(TestGame&, Player&)> strike; // starts in the menu at rest, and ends when he has everything
    std::function<bool(const Stored&)> isPaid;      // or a reward is marked as taken
    std::function<bool(const Stored&)> isGranted;
};

// All missions are finished. The last one is won, but not yet paid.
void Win(const DailyMissionData::Missions& missions) {
    for (const auto& mission : missions) mission->state = DailyMissionState::Finished;
    // Comes after the loop, which has marked this mission as finished too.
    missions.back()->state = DailyMissionState::Played;
}

// The box must be in the save while it is closed. The number of boxes is 0 before it comes and 0
// after it is opened, so a save that lacks it would look like a box used up without any parts
// gained.
void OpenABox(Player& player) {
    Menu().AddLootBoxes(1);
    player.WaitUntil([&] { return player.Sees("Swipe prompt"); }, "the box lies there");
    Own().rateIndex = 1; // another change, so the game saves while the box is still closed
    player.Wait(4);
    player.Swipe(Engine::Vector2(300, 150), Engine::Vector2(600, 150));
}

// Lets the greetings of a new start run again in the same game, for the gifts that come with them.
void Greet() {
    StartUpDialogs::firstTime = true;
    Menu().startUpDialogs->ShowStartUpDialogs();
}

const Deal Deals[] = {
    {"APackOfCards",
     [](TestGame&, Player& player) {
         for (const char* control : {"Warcards", "Gold pack", "Buy"}) player.Tap(control);
     },
     [](const Stored& now) { return now.info.golds() < FirstGold; },
     [](const Stored& now) { return now.cards() == 5; }},

    {"TheRewardOfADay",
     [](TestGame&, Player&) {
         // The reward is set to a gold pack, so that the five cards expected below don't depend on
         // the game's own list.
         DailyRewards::instance()->rewards[0].type = DailyRewards::DailyRewardType::GoldPack;
         DailyRewards::setActiveRewardToday(1);
         DailyRewards::ClaimTodayReward();
     },
     [](const Stored& now) { return now.info.claimedDayR() == 1; }, [](const Stored& now) { return now.cards() == 5; }},

    {"TheRewardOfAllAssignments",
     [](TestGame&, Player& player) {
         Own().playerInfo()->starterClaimed = true;
         // Exactly as many points as the reward needs. They must be 0 afterwards, which marks it
         // as paid.
         Own().assignmentPoints = Assignments::instance()->megaRewardPoints;
         for (const char* control : {"Assignments", "Assignments dialog/Ok"}) player.Tap(control);
     },
     [](const Stored& now) { return now.info.starterClaimed() && now.profile->assignmentPoints() == 0; },
     [](const Stored& now) { return now.hasMoney() && now.info.vip().enable() && now.cards() == 5; }},

    {"TheRewardOfTheDaysMissions",
     [](TestGame&, Player& player) {
         // The missions are made first, since making them anew would overwrite the states and the
         // reward type set after it. The fixed type makes three cards the expected result.
         MissionGenerator::RegenerateMissions(Own().dailyMissions);
         Win(Own().dailyMissions.soloMissions());
         Own().dailyMissions.soloRewardType = RewardType::Warcard;
         player.Tap("Missions");
     },
     [](const Stored& now) { return now.day.rewardGetted(); }, [](const Stored& now) { return now.cards() == 3; }},

    {"TheEndOfTheHeroicChain",
     [](TestGame&, Player& player) {
         Features::heroicDailyMissions = true;
         DailyMissionData& day = Own().dailyMissions;
         MissionGenerator::RegenerateMissions(day);
         Win(day.heroicMissions());
         // A fixed sum of cash, so that hasMoney() doesn't depend on what was generated.
         day.heroicMissions().back()->cashReward = 300;
         day.heroicPoint = DailyMissionData::MaxHeroicPoints;
         Own().playerInfo()->firstDailyGenTime = DaysAgo(2);
         for (const char* control : {"Missions", "Heroic gate/Heroic"}) player.Tap(control);
     },
     [](const Stored& now) {
         const auto& last = now.day.heroicMissions().back(); // null before the day's missions are made
         return last && last->state() == DailyMissionState::Finished;
     },
     [](const Stored& now) { return now.hasMoney() && now.boxes > 0 && now.cards() == 5; }},

    {"ALootBox", [](TestGame&, Player& player) { OpenABox(player); }, [](const Stored& now) { return now.boxes == 0; },
     [](const Stored& now) { return now.parts() > atFirst->parts(); }},

    {"ABoxForAVideo", [](TestGame&, Player&) { Menu().lootBoxes->GrantForVideo(); },
     [](const Stored& now) { return now.boxes == 1; }, [](const Stored& now) { return now.boxes == 1; }},

    {"BoxesFromTheGoldenCase",
     [](TestGame&, Player&) {
         auto& goldenCase = *Menu().object().FindBelow<GoldenCaseButton>(true);
         auto& rewards = goldenCase.object().Need<RewardGenerator>();
         // Every reward of the case becomes two loot boxes, as the least and the greatest number
         // are equal. Chance then has no influence on the result.
         for (auto& reward : rewards.definitions) reward = {.type = RewardType::Lootbox, .min = 2, .max = 2};
         goldenCase.GetReward();
         PrefsData::Save(); // many screens do the same
     },
     [](const Stored& now) { return now.profile->lastGoldenBoxTimeL() != atFirst->profile->lastGoldenBoxTimeL(); },
     [](const Stored& now) { return now.boxes == 2; }},

    {"TheGiftForOneWhoWasAway",
     [](TestGame& game, Player&) {
         // Three days, 259,200 seconds, so that the player counts as having been away.
         game.Sleep(3 * 24 * 3600);
         Greet();
     },
     [](const Stored& now) { return now.info.vip().enable(); }, [](const Stored& now) { return now.hasMoney(); }},

    {"TheDailyCardsOfAVIP",
     [](TestGame&, Player&) {
         // The last cards are dated two days back, so new ones are due. This and the VIP time must
         // be set before the greeting, which hands them out.
         Own().playerInfo()->dailyWarcardsTime = DaysAgo(2);
         GameDatabase::instance()->BuyVIP(3600);
         Greet();
     },
     [](const Stored& now) { return now.info.dailyWarcardsTime() > atFirst->info.dailyWarcardsTime(); },
     [](const Stored& now) { return now.cards() == 2; }},
};

void PrintTo(const Deal& deal, std::ostream* out) { *out << deal.name; }

class KeptGoods : public GameTest, public testing::WithParamInterface<Deal> {
protected:
    // The values are sums of two bits: 1 for the price and 2 for the goods, hence 3 for both.
    // Look() reckons with that, so the order must stay.
    enum Found { Neither, OnlyThePrice, OnlyTheGoods, Both };

    // Checks the save after each frame in which the game has written it.
    void WatchTheRecord() {
        // Read before the deal begins, so it shows the state to compare with. The process made in
        // Look() inherits it.
        atFirst.emplace();
        player.afterFrame = [this] {
            const std::string now = Engine::Files::ReadText(Engine::Preferences::file());
            // Stores the new text and compares the old one in a single step. Frames without a new
            // save end here and cost no extra process.
            if (std::exchange(file_, now) == now) return;
            found_ = Look();
            EXPECT_TRUE(found_ == Neither || found_ == Both) << found_;
        };
    }

    // Reads the save in another process, because this one also has what isn't saved yet.
    Found Look() const {
        // Written out before the fork, so that the child doesn't get a copy of output that is
        // still waiting.
        std::fflush(nullptr);
        const pid_t child = fork();
        if (child == 0) {
            // The child has inherited the values in memory, unsaved ones too. Reading the file
            // again replaces them, as a new start of the game would.
            Engine::Preferences::Reload();
            const Stored now;
            // Paid but not granted gives 1 * 1 + 0 * 2 = 1, which is OnlyThePrice. The result
            // travels as the exit status. _exit skips the destructors and exit handlers, so the
            // child neither goes on with the test nor cleans up what belongs to the parent.
            _exit(GetParam().isPaid(now) * OnlyThePrice + GetParam().isGranted(now) * OnlyTheGoods);
        }
        int status = 0;
        // Waits for the child, so the answer belongs to the save just seen and no finished process
        // is left behind.
        waitpid(child, &status, 0);
        return static_cast<Found>(WEXITSTATUS(status));
    }

    // What the latest save contained. After the deal it must be Both.
    Found found_ = Neither;

private:
    std::string file_;
};

} // namespace

TEST_P(KeptGoods, AreStoredWithTheirPrice) {
    game.Prepare({.rank = 12, .gold = FirstGold});
    game.OpenMenu();
    // Lets the saves of the start pass, so that they aren't mistaken for those of the deal.
    player.Wait(4);
    WatchTheRecord();
    GetParam().strike(game, player);
    player.Wait(12);
    EXPECT_EQ(found_, Both) << "he has both while the screen still tells of them";
}

INSTANTIATE_TEST_SUITE_P(Each, KeptGoods, testing::ValuesIn(Deals),
                         [](const auto& each) { return std::string(each.param.name); });

} // namespace Olvex::Testing
