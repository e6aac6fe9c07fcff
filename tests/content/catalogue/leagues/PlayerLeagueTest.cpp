// Tests the player's league: loading, places, and who moves up or down.
#include "engine/base/Log.h"
#include "engine/picture/materials/Sprite.h"
#include "game/database/goals/achievements/AchievementKinds.h"
#include "game/database/goals/achievements/Achievements.h"
#include "game/net/LeagueCalls.h"
#include "tests/content/catalogue/leagues/InALeague.h"

using namespace Olvex::Game;
using namespace Zub::Service;
using Engine::DateTime;

namespace {

// Loads groups and tables from prepared answers and compares the places, the loader's state and
// the events it sends. The screen listens to the player's league alone: it adds a word to its text
// for each event and then runs a function of the test, which can reload or throw in the middle of
// the event. Groups are built with the same numbers in the service's entry and in the member's
// upload, so a test can change one of them and see which counts.
class Screen : public Engine::Component {
public:
    std::string heard;
    // Does nothing by default, since calling an empty std::function would throw.
    std::function<void()> then = [] {};

    void Watch(LeagueLoaderBase& loader) {
        loader.leagueLoaded.Add(this, &Screen::OnLoaded);
        loader.leagueLoadFailed.Add(this, &Screen::OnFailed);
        loader.onlineStateUpdated.Add(this, &Screen::OnOnline);
    }

private:
    void Hear(const char* what) {
        heard += what;
        then();
    }
    void OnLoaded() { Hear("loaded "); }
    void OnFailed() { Hear("failed "); }
    void OnOnline() { Hear("online "); }
};

class LeaguesTest : public InALeague {
protected:
    LeaguesTest() { screen.Watch(league()); }

    struct Member {
        std::string id;
        int medals = 0;
        int power = 0;
        int64_t xp = 0;
        bool isOnline = false;
        // Falls back to the id, which works because id is declared, and so initialized, before it.
        std::string name = id;
    };

    LeagueData Group(LeagueId id, const std::vector<Member>& members) const {
        // The end is two hours ahead, which the tests see as 7,200 seconds.
        LeagueData group{id, true, InHours(2)};
        for (const Member& member : members) {
            const Bytes data = Uploaded([&](UserData& user) {
                user.userId = member.id;
                user.playerName = member.name;
                user.medals = member.medals;
                user.allTimeMedals = member.medals * 10;
                user.allPower = member.power;
                user.xp = member.xp;
            });
            group.users.push_back({member.id, id, member.medals, member.medals * 10, member.isOnline, data});
        }
        return group;
    }
    LeagueData Three(LeagueId id = LeagueId::Bronze2) const {
        return Group(id, {{.id = "a", .medals = 10, .isOnline = true}, {"me", 30}, {"b", 100}});
    }

    // The places as text, such as "b 1, me 2, ".
    static std::string Places(const ListedPlayers::Players& users,
                              int UserData::* place = &UserData::playerLeagueOrder) {
        std::string places;
        for (const auto& user : users) places += user->userId() + " " + std::to_string((*user).*place) + ", ";
        return places;
    }

    Screen& screen = Engine::Object::Make("Screen").Add<Screen>();
};

} // namespace

TEST_F(LeaguesTest, EveryLeagueIsFoundByItsIdWithItsRulesAndIcon) {
    for (int number = 1; number <= 19; ++number) {
        const auto id = static_cast<LeagueId>(number);
        ASSERT_EQ(LeagueManager::GetLeague(id)->name, id);
        EXPECT_EQ(LeagueManager::GetLeague(id)->battleCashReward(), LeagueDesc::GetDesc(id)->battleCashReward);
        EXPECT_TRUE(LeagueManager::GetLeague(id)->icon.Load()) << number;
    }
    EXPECT_FALSE(LeagueManager::GetLeague(LeagueId::Bronze3)->canDemote());
    EXPECT_TRUE(LeagueManager::GetLeague(LeagueId::Bronze2)->canDemote());
    EXPECT_EQ(LeagueManager::GetLeague(LeagueId::None), nullptr);
    EXPECT_EQ(LeagueManager::GetLeague(LeagueId{20}), nullptr);

    // With the game closed the lookups must give null and not loaders or leagues that are gone.
    Close();
    EXPECT_EQ(LeagueManager::player(), nullptr);
    EXPECT_EQ(LeagueManager::GetLeague(LeagueId::Gold1), nullptr);
}

// ---- Loading ----

TEST_F(LeaguesTest, OneLoadRunsAtATime) {
    Load(league(), Three());
    holdsBack = true;
    // Asks for another load from inside the event. Together with the doubled call below, three
    // reloads are requested, but just one question may follow that of the first load, because the
    // loader still counts as busy while its event runs.
    screen.then = [] { league().Reload(); };
    league().Reload();
    league().Reload();
    Pass(0);
    EXPECT_TRUE(league().isBusy());
    EXPECT_FALSE(league().isLoaded());
    EXPECT_TRUE(league().hasTable()) << "the old one counts until the new one is there";

    holdsBack = false;
    Pass(0);
    EXPECT_EQ(questions.size(), 2u);
    EXPECT_FALSE(league().isBusy());
    EXPECT_TRUE(league().isLoaded());
    EXPECT_EQ(league().version(), 2);
    EXPECT_EQ(screen.heard, "loaded loaded ");
}

TEST_F(LeaguesTest, OnlyAnAnswerCanTakeTheTableAway) {
    expectsExceptions = true;
    LeagueData badDate = Three();
    badDate.endTime = INT64_MAX;
    // The empty optional stands for no answer at all: the status is 503 and the old table stays
    // valid. The other two are answers without a usable group; they count as a successful load but
    // take the table away. In all three cases the version rises and the three old users remain
    // listed.
    for (const std::optional<LeagueData>& failure : {std::optional<LeagueData>(), {LeagueData()}, {badDate}}) {
        Load(league(), Three());
        const int version = league().version();
        answer = {503};
        if (failure) Answer(*failure);
        screen.heard = "";
        league().Reload();
        Pass(0);
        EXPECT_EQ(screen.heard, "failed ");
        EXPECT_EQ(league().loadSuccess(), failure.has_value());
        EXPECT_EQ(league().hasTable(), !failure.has_value());
        EXPECT_FALSE(league().isLoaded() || league().isBusy());
        EXPECT_EQ(league().version(), version + 1);
        EXPECT_EQ(league().users().size(), 3u);
    }
    EXPECT_EQ(Engine::Log::recent().back().message, "invalid server data");
}

TEST_F(LeaguesTest, IsNotLeftBusyByAHandlerThatThrowsOrByBeingStopped) {
    expectsExceptions = true;
    screen.then = [] { throw Engine::InvalidOperation("a faulty screen"); };
    Load(league(), Three());
    EXPECT_FALSE(league().isBusy());

    holdsBack = true;
    league().Reload();
    // The answer is still held back, so nothing but the stop can end this load. If the loader
    // stayed busy, it would refuse later reloads.
    league().object().setActive(false);
    Pass(0);
    EXPECT_FALSE(league().isBusy());
}

TEST_F(LeaguesTest, ExpiresAndUnloads) {
    // Time before the first load must not count towards the expiry, and unloading what was never
    // loaded must not raise the version. The 2 at the end comes from one load and one real unload.
    Pass(100);
    league().Unload();
    Load(league(), Three());
    Load(allTime(), Three());
    // A league is still fresh after 60 seconds and expired after 61. The table of all time lasts
    // longer, but is over after 121, of which the device slept through 60.
    Pass(60);
    EXPECT_FALSE(league().isExpired());
    Pass(1);
    EXPECT_TRUE(league().isExpired());
    EXPECT_FALSE(allTime().isExpired());
    device.Advance(60); // the device sleeps
    EXPECT_TRUE(allTime().isExpired());

    league().Unload();
    league().Unload();
    EXPECT_FALSE(league().isLoaded());
    EXPECT_EQ(league().version(), 2);
}

TEST_F(LeaguesTest, TheRelayIsAskedAboutThoseOnlineAndBelieved) {
    Load(league(), Three());
    Load(allTime(), Group(LeagueId::None, {{"c", 5}}));
    relay->connected = false;
    Load(league(), Three());
    // "b" and "c" are offline by the service's word and are not asked about; the player is, though
    // his entry says offline. The load without a connection asks nothing.
    EXPECT_EQ(relay->asked, "me a; ");

    // Has five ids but four states, so "b" has none and must stay offline. "a" comes twice, and
    // its later true must not win. Unknown ids are passed over.
    Relay::playersState({"stranger", "a", "a", "c", "b"}, {true, false, true, true});
    EXPECT_EQ(league().GetOnlineUsers(), std::vector<std::string>{"me"});
    EXPECT_EQ(allTime().GetOnlineUsers(), std::vector<std::string>{"c"});
    EXPECT_EQ(screen.heard, "loaded loaded online ");

    league().Unload();
    Relay::playersState({"b"}, {true});
    EXPECT_EQ(league().GetOnlineUsers().size(), 1u);
}

// ---- The player's group ----

TEST_F(LeaguesTest, ThePlayerStandsInHisGroupWithHisOwnRecord) {
    Load(league(), Three());
    EXPECT_EQ(Places(league().users()), "b 1, me 2, a 3, ");
    // The entry is the profile's own record and not a copy decoded from the answer.
    EXPECT_EQ(league().users()[1], profile().player());
    EXPECT_EQ(std::tuple(player().medals(), player().allTimeMedals(), player().currentLeague()),
              std::tuple(30, 300, LeagueId::Bronze2));
    EXPECT_FLOAT_EQ(league().position(), 1.f / 3);
    EXPECT_EQ(ZubClient::FindOpponent().request.leagueId, LeagueId::Bronze2);
}

TEST_F(LeaguesTest, WhatAMemberHasUploadedSetsNobodysMedals) {
    player().medals = 7;
    for (const Bytes& own : {Unreadable, Bytes{}, Bytes{0}, Bytes{1}}) {
        LeagueData group = Three();
        // The upload of "a" claims to be the player with 9,999 medals. The places must come from
        // the service's 100 for "b" and 10 for "a", and from the 7 that the player keeps because
        // his own upload is unusable.
        group.users[0].data = Uploaded([](UserData& forged) {
            forged.userId = "me";
            forged.medals = 9'999;
        });
        group.users[1].data = own;
        group.users[2].data = Unreadable;
        Load(league(), group);
        EXPECT_EQ(Places(league().users()), "b 1, a 2, me 3, ");
        EXPECT_EQ(player().medals(), 7);
        EXPECT_FALSE(league().users()[0]->playerName().empty());
    }
}

TEST_F(LeaguesTest, PlacesFollowTheRulesWhereSomebodyMoves) {
    // "strong" and "old" tie at 20 medals; one has more power, the other more xp. While the week
    // runs, "old" is listed first although "strong" has place 1. After the end the numbers follow
    // the list, and a single section with the group's own league is left.
    LeagueData group = Group(LeagueId::Silver2, {{"me", 0}, {"strong", 20, 900, 1}, {"old", 20, 100, 5'000}});
    Load(league(), group);
    ASSERT_EQ(league().sections().size(), 2u);
    EXPECT_EQ(league().sections()[1].league, LeagueId::Silver3);
    EXPECT_EQ(Places(league().users()), "old 2, strong 1, me 3, ");

    group.endTime = InHours(-1);
    Load(league(), group);
    ASSERT_EQ(league().sections().size(), 1u);
    EXPECT_EQ(league().sections()[0].league, LeagueId::Silver2);
    EXPECT_EQ(league().sections()[0].users[0]->data->userId(), "strong");
    EXPECT_EQ(Places(league().users()), "old 1, strong 2, me 3, ");
    // The time left isn't cut at zero: an end one hour ago gives -3,600.
    EXPECT_EQ(league().timeToEnd(), -3'600);
}

TEST_F(LeaguesTest, RookiesHaveFixedGoalsAndNoEnd) {
    // Rookie3 asks for 50 medals, so 30 leave 20, and Rookie1 for 150, so 30 leave 120. In Bronze3
    // the player lacks 70 to the 100 of "b". Who has enough needs 0, as does a league without
    // known rules.
    const std::tuple<LeagueId, int, int> cases[] = {{LeagueId::Rookie3, 30, 20},  {LeagueId::Rookie3, 80, 0},
                                                    {LeagueId::Rookie1, 30, 120}, {LeagueId::Bronze3, 30, 70},
                                                    {LeagueId::Bronze3, 120, 0},  {LeagueId{77}, 30, 0}};
    for (const auto& [id, medals, required] : cases) {
        Load(league(), Group(id, {{"me", medals}, {"b", 100}}));
        EXPECT_EQ(league().requiredMedalsToNextLeague(), required);
        EXPECT_EQ(league().timeToEnd(), id < LeagueId::Bronze3 ? 0 : 7'200);
        EXPECT_EQ(league().endTime() == DateTime::Min, id < LeagueId::Bronze3);
    }
}

TEST_F(LeaguesTest, AGroupWithoutThePlayerIsEmptied) {
    Load(league(), Three());
    Load(league(), Group(LeagueId::Gold1, {{.id = "a", .isOnline = true}}));
    EXPECT_TRUE(league().isLoaded() && league().users().empty() && league().sections().empty());
    // The answer counts as loaded, but the version stays that of the first load, and so does the
    // player's league.
    EXPECT_EQ(league().version(), 1);
    EXPECT_EQ(player().currentLeague(), LeagueId::Bronze2);
    EXPECT_EQ(league().requiredMedalsToNextLeague(), 0);
}

TEST_F(LeaguesTest, NamesakesAreRenamedButNotForThePlayersSake) {
    player().playerName = "Sam";
    Load(league(), Group(LeagueId::Gold1, {{.id = "me", .medals = 4},
                                           {.id = "a", .medals = 3, .name = "Sam"},
                                           {.id = "b", .medals = 2, .name = "Sam"},
                                           {.id = "c", .medals = 1, .name = "sam"}}));
    const auto& users = league().users();
    // "a" may share the player's name, but "b" then clashes with "a" and gets another. "sam"
    // stays, as case makes a difference.
    EXPECT_EQ(users[0]->playerName() + users[1]->playerName() + users[3]->playerName(), "SamSamsam");
    EXPECT_TRUE(users[2]->playerName().ends_with(UserData::Fighter()));
}

TEST_F(LeaguesTest, TheBestLeagueSoFarIsAnAchievement) {
    auto& achievement = *Achievements::instance()->object().FindBelow<Ach_PromotedToLeague>();
    // The second load brings a lower league, which must not lower the count.
    for (const LeagueId id : {LeagueId::Silver3, LeagueId::Bronze1}) Load(league(), Three(id));
    EXPECT_EQ(achievement.count(), 7);

    info().stats.bestLeagueId = 7; // the game board notes it
    achievement.setCount(0);       // a claim does that
    Load(league(), Three(LeagueId::Bronze1));
    EXPECT_EQ(achievement.count(), 7) << "it counts for the next claim, too";
}

// ---- Of all time ----

TEST_F(LeaguesTest, TheBestOfAllTimeGoByAllTheirMedals) {
    player().allTimeMedals = 150;
    LeagueData table = Group(LeagueId::Gold2, {{"a", 10, 0, 1}, {"me", 900}, {"b", 10, 0, 2}, {"c", 1}});
    // The table gives the player 9,000, but his own 150 count, so he comes after the 500 of "c".
    // "a" and "b" tie at 100, and the higher xp puts "b" first.
    table.users[3].allTimeMedals = 500;
    table.users[3].data = Unreadable;
    Load(allTime(), table);
    EXPECT_EQ(Places(allTime().users(), &UserData::allTimeOrder), "c 1, me 2, b 3, a 4, ");
    EXPECT_EQ(allTime().users()[0]->currentLeague(), LeagueId::Gold2);
    EXPECT_EQ(allTime().users()[1], profile().player());

    // An empty answer ends the loaded state but leaves the four old entries listed.
    Load(allTime(), LeagueData());
    EXPECT_FALSE(allTime().isLoaded());
    EXPECT_EQ(allTime().users().size(), 4u);
}
