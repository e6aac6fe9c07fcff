// Tests the local web service: accounts, seasons, squads, friends and hostile calls.
#include <cmath>
#include <filesystem>
#include <random>
#include <thread>

#include "engine/objects/World.h"
#include "engine/outside/Http.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/TextTable.h"
#include "engine/time/DeviceClock.h"
#include "framework/io/Compression.h"
#include "framework/io/SaveUtil.h"
#include "framework/text/persian/Persian.h"
#include "game/app/MyLogger.h"
#include "game/net/AccountCalls.h"
#include "game/net/FriendCalls.h"
#include "game/net/InvasionCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/UserData.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/DBinaryWriter.h"
#include "game/wire/Encoder.h"
#include "game/wire/LeagueDesc.h"
#include "game/wire/StreamObject.h"
#include "game/wire/service/AccountRecords.h"
#include "servers/web/Database.h"
#include "servers/web/Schema.h"
#include "tests/servers/web/FirstStore.h"
#include "tests/servers/web/WebServiceTest.h"

using Engine::DateTime;
using Olvex::Framework::IO::Compress;
using Olvex::Framework::IO::CompressionForm;
using Olvex::Framework::IO::SaveUtil;

namespace {

// The game's own call of this name takes no device. This one does, so a test can pretend to be
// several phones.
struct Activate : ServiceCall<DeviceIdData, ActiveResult> {
    explicit Activate(DeviceIdData data) : ServiceCall("ActivateDevice", std::move(data)) {}
};

} // namespace

TEST_F(WebServiceTest, AFirstStartGetsThrough) {
    EXPECT_TRUE(Result(ConnectServer()));
    EXPECT_NE(Result(GetInfo(1)).find("<MinVersion"), std::string::npos);
    NewPlayer();
    // The id consists of digits alone.
    EXPECT_EQ(id.find_first_not_of("0123456789"), std::string::npos);
    EXPECT_TRUE(Result(ActivateDevice()));

    const PlayerLoadData fresh = Result(GetPlayerData());
    EXPECT_EQ(fresh.state, PlayerState::Normal);
    EXPECT_EQ(fresh.leagueId, LeagueId::Rookie3);
    EXPECT_EQ(fresh.maxChangeNameCounter, 5);
    Olvex::Game::UserData data;
    // What a new player gets must already be a record that the game can read, with all places for
    // units, and not just an empty field.
    SaveUtil::LoadFromBinaryContent(fresh.data, data);
    EXPECT_EQ(data.selectedUnits().size(), Olvex::Game::UserData::UnitSlots);

    data.medals = 12;
    data.allTimeMedals = 30;
    const PlayerSaveData saved{.userId = id,
                               .name = "Sara",
                               .medals = 12,
                               .allTimeMedals = 30,
                               .power = 3'000,
                               .data = SaveUtil::SaveToBinaryContent(data),
                               .info = {3},
                               .winStreak = 4,
                               .absoluteWinStreak = 5};
    // The answer to an upload is a whole player again. In the same season and league it must
    // repeat what was sent.
    const PlayerLoadData answer = Result(SavePlayer(saved));
    EXPECT_EQ(std::tie(answer.name, answer.medals, answer.totalMedals, answer.winStreak, answer.absoluteWinStreak),
              std::tie(saved.name, saved.medals, saved.allTimeMedals, saved.winStreak, saved.absoluteWinStreak));
    // Byte for byte, since the service stores the save and must not write it anew when nothing in
    // it has to change.
    EXPECT_EQ(Result(GetPlayerData()).data, saved.data);
    EXPECT_EQ(Result(GetPlayerInfo()).info, saved.info);

    EXPECT_FALSE(Result(IsBattleStarted()));
    const LeagueData league = Result(LoadPlayerLeague());
    EXPECT_TRUE(league.isEnable);
    EXPECT_GT(Engine::DateTime::FromBinary(league.endTime), clock.utc);
    const auto own =
        std::find_if(league.users.begin(), league.users.end(), [&](const auto& u) { return u.userId == id; });
    ASSERT_NE(own, league.users.end());
    EXPECT_EQ(own->data, saved.data);
    const RewardData rewards = Result(GetRewards());
    // Taken means here that there is nothing to fetch. Otherwise the game would show a reward to
    // somebody who has just begun.
    EXPECT_TRUE(rewards.league.taked && rewards.division.taked && rewards.invite.taked && rewards.invasion.taked &&
                rewards.dieHard.taked);
    EXPECT_EQ(Result(GetLeagueTimes()).times.size(), 19u);
    EXPECT_EQ(Result(GetDivisionTimes()).times.size(), 8u);
    EXPECT_FALSE(Result(GetServerBusyState()));
}

TEST_F(WebServiceTest, OneDevicePlaysAnAccountAtATime) {
    NewPlayer();
    const auto activate = [&](const std::string& device) { return Result(Activate({id, device})); };
    const int32_t first = activate("phone").counter;
    EXPECT_GE(first, 1);
    clock.Advance(80);
    // The same device keeps its number when it reports again, and this renews its hold on the
    // account.
    EXPECT_EQ(activate("phone").counter, first);
    clock.Advance(80);
    // The phone was heard 80 seconds ago, which is still too recent. 11 seconds later it is 91,
    // and the tablet gets the account. So the limit lies between the two, and the refused attempt
    // doesn't extend it.
    const ActiveResult refused = activate("tablet");
    EXPECT_FALSE(refused.ok);
    EXPECT_EQ(refused.counter, 0);
    clock.Advance(11);
    const ActiveResult taken = activate("tablet");
    EXPECT_TRUE(taken.ok);
    // The new number tells the two devices apart.
    EXPECT_NE(taken.counter, first);
}

TEST_F(WebServiceTest, ARookieMovesUpAsSoonAsHeHasTheMedals) {
    using enum LeagueId;
    NewPlayer();
    // 50 medals lift him out of the lowest league, and 49 don't. Falling back to 48 doesn't take
    // him down again. With 150 he goes straight to Bronze3, past the league in between.
    const std::pair<int, LeagueId> steps[] = {
        {49, Rookie3}, {50, Rookie2}, {50, Rookie2}, {48, Rookie2}, {150, Bronze3}};
    for (const auto& [medals, league] : steps) EXPECT_EQ(Save({.medals = medals}).leagueId, league) << medals;
}

// The rookies' season lasts only a day, so he can't win all the medals that he needs in one.
TEST_F(WebServiceTest, ARookieGoesOnCollectingFromDayToDay) {
    NewPlayer();
    PlayerLoadData answer;
    for (int day = 1; day <= 5; ++day) {
        clock.Advance(24 * 3600);
        // Builds on the medals of the last answer, as the game does. If the end of the day reset
        // them, he would upload 30 each time and stay below the 50 of the next league. As it is,
        // he has 150 after five days.
        answer = Save({.medals = answer.medals + 30, .allTimeMedals = 30 * day});
    }
    EXPECT_EQ(answer.leagueId, LeagueId::Bronze3);
}

// With a rookie's medals he would win his first season without a battle.
TEST_F(WebServiceTest, ANewcomerToTheFirstLeagueWithSeasonsBeginsWithoutMedals) {
    NewPlayer();
    // 145 is not enough to rise, though the all-time medals are above 150: the medals of the
    // league decide.
    EXPECT_EQ(Save({.medals = 145, .allTimeMedals = 160}).medals, 145);
    const PlayerLoadData answer = Save({.medals = 155, .allTimeMedals = 170});
    EXPECT_EQ(answer.leagueId, LeagueId::Bronze3);
    EXPECT_EQ(answer.medals, 0);
    EXPECT_EQ(answer.totalMedals, 170);
    // The game still counts from 155, which the service has set to 0, so 185 means 30 new ones.
    EXPECT_EQ(Save({.medals = 185, .allTimeMedals = 200}).medals, 30) << "his game hasn't received the last answer";
    // Now the game has taken over the 30 and won 30 more. If the service subtracted 155 again,
    // nothing would be left.
    EXPECT_EQ(Save({.medals = 60, .allTimeMedals = 230}).medals, 60);
}

TEST_F(WebServiceTest, ASeasonMovesTheBestUpAndRewardsTheFirstOnce) {
    NewPlayer();
    LeaveTheRookies();
    // The save has the medals inside as well, and the service has to change them there too when
    // the season ends.
    const auto data = Olvex::Game::UserData::CreateUserData();
    data->medals = 900;
    Save({.medals = 900, .allTimeMedals = 1'050, .power = 3'000, .data = SaveUtil::SaveToBinaryContent(data)});
    clock.Advance(24 * 3600);

    const RewardData rewards = Result(GetRewards());
    EXPECT_EQ(rewards.league.league, LeagueId::Bronze3);
    EXPECT_EQ(rewards.league.place, 1);
    EXPECT_EQ(rewards.league.reward, LeagueDesc::GetDesc(LeagueId::Bronze3)->firstPlaceCashReward);
    // The first claim succeeds, and the second one finds nothing more to take.
    for (const bool taken : {true, false}) {
        RewardsTaked call;
        call.request.league = true;
        ASSERT_TRUE(Ask(call));
        EXPECT_EQ(call.result(), taken);
    }

    // A game that runs while the season ends still adds its medals to the old ones.
    const PlayerLoadData answer = Save({.medals = 901, .allTimeMedals = 1'051});
    // He had 900 when the season ended, so of the 901 just one belongs to the new season. The
    // answer also says that the league began anew, so that the game drops its old number.
    EXPECT_EQ(answer.leagueId, LeagueId::Bronze2);
    EXPECT_TRUE(answer.resetLeague);
    EXPECT_EQ(answer.medals, 1);
    const std::vector<LeagueUserData> users = Result(LoadPlayerLeague()).users;
    const auto own = std::find_if(users.begin(), users.end(), [&](const auto& user) { return user.userId == id; });
    ASSERT_NE(own, users.end());
    // The table shows each player by his save. So it is not enough that the service's own column
    // is right.
    Olvex::Game::UserData row;
    SaveUtil::LoadFromBinaryContent(own->data, row);
    EXPECT_EQ(row.medals(), 1) << "the game takes its medals from there";

    // The game has been told, so the flag isn't sent again, and its number now counts as it is.
    EXPECT_FALSE(Save({.medals = 5}).resetLeague);
    EXPECT_EQ(Save({.medals = 5}).medals, 5);
}

// The first group of the league has a hundred players, and the second one the others.
TEST_F(WebServiceTest, ManyPlayersOfALeagueCompeteInGroups) {
    NewPlayer();
    // A second connection to the file of the running service, to put in at once what 150 calls
    // would take long for.
    Olvex::Servers::Database store(Engine::Files::persistentFolder() + "/Service.db");
    // The medals rise with the number, from 1001 to 1150. The first hundred fill the first group,
    // the other fifty the second.
    store.Run(
        "WITH RECURSIVE numbers (i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM numbers WHERE i < 150)"
        " INSERT INTO players (id, data, info, league, medals) SELECT i, x'', x'', ?, 1000 + i FROM numbers",
        {LeagueId::Bronze3});
    // The first of the second group must not see the last of the first one.
    id = "101";
    EXPECT_EQ(std::ranges::count(Result(LoadPlayerLeague()).users, "100", &LeagueUserData::userId), 0);
    clock.Advance(24 * Hour);
    // 100 has 1100 medals and rises as the best of his group. 101 has more, 1101, but he is the
    // last in his own and stays. This shows that places are given within a group and not in the
    // whole league.
    const std::pair<const char*, LeagueId> players[] = {
        {"1", LeagueId::Bronze3}, {"100", LeagueId::Bronze2}, {"101", LeagueId::Bronze3}, {"150", LeagueId::Bronze2}};
    for (const auto& [player, league] : players) {
        id = player;
        const LeagueData table = Result(LoadPlayerLeague());
        EXPECT_EQ(table.id, league) << player;
        EXPECT_EQ(std::ranges::count(table.users, id, &LeagueUserData::userId), 1);
    }
}

TEST_F(WebServiceTest, NothingWaitsForATimeThatTheClockHasTakenBack) {
    const auto secondsUntil = [&](const Engine::DateTime& time) { return (time - clock.utc).totalSeconds(); };
    NewPlayer();
    // A year ahead, the device is noted as active and the seasons get their ends. Then the clock
    // goes back, and all these times lie far in the future.
    clock.utc += Engine::TimeSpan::FromDays(365);
    ASSERT_TRUE(Result(ActivateDevice()));
    Result(GetLeagueTimes());
    clock.utc -= Engine::TimeSpan::FromDays(365);
    GetPlayerCurrency refused("a stranger"); // a refused call; the service undoes all changes that it made for it
    EXPECT_FALSE(Ask(refused));

    for (const auto& league : Result(GetLeagueTimes()).times) {
        // The ends must have been set anew for the present, no more than a month ahead. If the old
        // ones stayed, no season would end for a year.
        EXPECT_GT(secondsUntil(league.endTime), 0);
        EXPECT_LE(secondsUntil(league.endTime), 31 * 24 * Hour);
    }
    // The same for the device: its last sign of life lies a year ahead, which must not keep the
    // next one out for that long.
    clock.Advance(180);
    const ActiveResult second = Result(Activate({id, "another device"}));
    EXPECT_TRUE(second.ok) << "the first has been silent for three minutes";
}

// Each of these calls tells the game its medals. After that, the service must not subtract the old season's medals any
// more.
TEST_F(WebServiceTest, MedalsOfTheNewSeasonAreKept) {
    const std::function<void()> waysToHear[] = {
        [] { Result(LoadPlayerLeague()); },
        [] { Result(GetPlayerLeagueData()); },
        [] { Result(GetPlayerData()); },
    };
    for (const auto& hear : waysToHear) {
        // A new player for each way, so that one of them doesn't profit from what another has
        // told.
        NewPlayer();
        Save({.medals = 200});
        clock.Advance(24 * 3600);
        hear();
        // If the service still took the old 200 away, these 12 would vanish.
        EXPECT_EQ(Save({.medals = 12}).medals, 12);
    }
}

TEST_F(WebServiceTest, ASeasonStaysOverWhenNoAnswerReachesTheGame) {
    NewPlayer();
    LeaveTheRookies();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    record->medals = 900;
    record->allTimeMedals = 1'050;
    record->squadPoints = 30;
    // The all-time points live in the record of the info and not in the save, so it has to go
    // along with the upload.
    record->info = Olvex::Game::UserInfo::CreateUserInfo();
    record->info->stats.allTimeSquadPoints = 50;
    // Wins once more and uploads the totals as the game has them. It doesn't take over the answer,
    // so each call behaves like one whose last answer was lost.
    const auto winAndUpload = [&] {
        for (auto* medals : {&record->medals, &record->allTimeMedals}) *medals = (*medals)() + 10;
        for (auto* points : {&record->squadPoints, &record->info->stats.allTimeSquadPoints}) *points = (*points)() + 2;
        return Save({.medals = record->medals(),
                     .allTimeMedals = record->allTimeMedals(),
                     .squadPoints = record->squadPoints(),
                     .info = SaveUtil::SaveToBinaryContent(*record->info)});
    };
    // The last value says whether the service tells the game that the season is over.
    const auto expect = [](const PlayerLoadData& answer, int medals, int points, bool hasEnded) {
        EXPECT_EQ(std::tuple(answer.medals, answer.squadPoints, answer.resetLeague),
                  std::tuple(medals, points, hasEnded));
    };
    expect(winAndUpload(), 910, 32, false);
    clock.Advance(24 * Hour);
    Result(LoadDivision(squad)); // this answer doesn't reach the game, either
    // The game uploads 920 and 34. The old season ended with 910 and 32, so 10 and 2 are new.
    expect(winAndUpload(), 10, 2, true);
    const PlayerLoadData second = winAndUpload(); // uploads again, as if the first answer had been lost
    // 930 and 36 are still counted from the old 910 and 32, and the game is told again that the
    // season has ended, because it shows no sign of having heard it.
    expect(second, 20, 4, true);

    // Now the answer has arrived. From the next upload on, the numbers count as they are: 30 and
    // 6, then 40 and 8, with nothing subtracted.
    record->medals = second.medals;
    record->squadPoints = second.squadPoints;
    expect(winAndUpload(), 30, 6, false);
    expect(winAndUpload(), 40, 8, false);
}

TEST_F(WebServiceTest, AStreakIsRewardedInOneSeason) {
    // Plays one season with this streak and takes the reward if there is one. Returns whether the
    // upload was told of a reset, and the result of the season.
    const auto finish = [&](int streak) {
        const PlayerLoadData answer = Save({.winStreak = streak, .absoluteWinStreak = streak});
        clock.Advance(7 * 24 * 3600);
        const DieHardRewardData reward = Result(GetRewards()).dieHard;
        RewardsTaked taken;
        // Without the claim, the result of this season could still be waiting when the next one is
        // asked for.
        taken.request.dieHard = !reward.taked;
        EXPECT_TRUE(Ask(taken));
        return std::pair(answer.resetWinstreak, reward);
    };
    NewPlayer();
    const auto [told, first] = finish(90);
    EXPECT_FALSE(told);
    // Both tables, that of the current streak and that of the absolute one, pay for the first
    // place.
    EXPECT_EQ(std::tuple(first.place, first.userReward), std::tuple(1, 100));
    EXPECT_EQ(std::tuple(first.absPlace, first.absUserReward), std::tuple(1, 100));

    const auto [toldNow, second] = finish(91); // the service hasn't yet told the game that the streak was reset
    EXPECT_TRUE(toldNow);
    // 91 goes on from the 90 that were already paid. If it counted anew, one long streak would win
    // each season.
    EXPECT_TRUE(second.taked) << "the same streak again";
    EXPECT_TRUE(Save({}).resetWinstreak);
    EXPECT_FALSE(Save({}).resetWinstreak) << "once for a season";

    // The first nine places get a reward.
    const std::string last = NewPlayer();
    // Ten players take part: this one with 200, and nine better ones with 300 to 308.
    Save({.winStreak = 200});
    std::vector<std::string> better;
    for (int i = 0; i < 9; ++i) {
        better.push_back(NewPlayer());
        Save({.winStreak = 300 + i});
    }
    clock.Advance(7 * 24 * 3600);
    id = better.front();
    // The lowest of the better ones is just within the places that pay, and the one with 200 comes
    // tenth and gets nothing.
    EXPECT_EQ(Result(GetRewards()).dieHard.place, 9);
    id = last;
    EXPECT_TRUE(Result(GetRewards()).dieHard.taked);
}

TEST_F(WebServiceTest, ARankedBattleCountsOnce) {
    NewPlayer();
    const OpponentData opponent = Result(FindOpponent());
    EXPECT_NE(opponent.userId, id);
    // What the search gives is the same save that the other call gives for this id, so the game
    // may use either.
    EXPECT_EQ(Result(GetPlayerData(opponent.userId, true)).data, opponent.data);
    Olvex::Game::UserData data;
    SaveUtil::LoadFromBinaryContent(opponent.data, data);
    // The id also has to be right within the save, since the game reads the opponent from there.
    EXPECT_EQ(data.userId(), opponent.userId);

    Result(BattleStarted());
    EXPECT_TRUE(Result(IsBattleStarted()));
    // Once the battle has begun, the next search must offer somebody else.
    EXPECT_NE(Result(FindOpponent()).userId, opponent.userId);
    Result(BattleFinished(1));
    // The answer to the first report may have been lost, so the game sends it once more. The end
    // of a battle that isn't running any more changes nothing.
    Result(BattleFinished(1));
    EXPECT_FALSE(Result(IsBattleStarted()));
    // The victories are kept with the player and not with the squad: the battle was before the
    // squad, and yet it is counted there.
    const std::string own = Result(CreateNewSquad("Counters", 1, 0, false, "")).squadId;
    EXPECT_EQ(Result(GetSquadData(own)).battleWins, 1);
}

// The game may report the beginning of a battle twice.
TEST_F(WebServiceTest, TheNearestTakeTurnsAsOpponents) {
    NewPlayer();
    const std::string equal = "1000061"; // a made-up player
    Olvex::Game::UserData data;
    // The player searches with exactly this one's power, so there is no nearer opponent, and the
    // search must bring him within the six battles.
    SaveUtil::LoadFromBinaryContent(Result(GetPlayerData(equal, true)).data, data);
    std::set<std::string> opponents;
    for (int battle = 0; battle < 6; ++battle) {
        FindOpponent search;
        search.request.power = data.allPower();
        ASSERT_TRUE(Ask(search));
        opponents.insert(search.result().userId);
        Olvex::Game::UserData opponent;
        SaveUtil::LoadFromBinaryContent(search.result().data, opponent);
        // No opponent may be stronger than what was asked for.
        EXPECT_LE(opponent.allPower(), data.allPower());
        Result(BattleStarted());
        Result(BattleStarted());
        Result(BattleFinished(1));
    }
    // Six battles, six opponents: whoever was met goes to the back of the line.
    EXPECT_EQ(opponents.size(), 6u);
    EXPECT_TRUE(opponents.contains(equal)) << "nobody is nearer in power";
}

TEST_F(WebServiceTest, WhoGrowsStrongerMeetsNobodyTwiceInARow) {
    NewPlayer();
    std::string last;
    // 80 battles from 500 to 2475. With each step the nearest opponents change, so the order of
    // turns must hold across different searches.
    for (int power = 500; power < 2'500; power += 25) {
        FindOpponent search;
        search.request.power = power;
        ASSERT_TRUE(Ask(search));
        const std::string opponent = search.result().userId;
        EXPECT_NE(opponent, last) << power;
        last = opponent;
        Result(BattleStarted());
        Result(BattleFinished(1));
    }
}

TEST_F(WebServiceTest, ASquadIsRunByThoseWhoMay) {
    const std::string leader = NewPlayer();
    // This name is in use before any player has founded a squad, and it is compared without regard
    // to capital letters.
    EXPECT_EQ(Result(CreateNewSquad("iron wolves", 1, 0, false, "")).result, CreateSquadResult::NameIsAlreadyTaken);
    // Quotes and semicolons in a name must stay plain text for the database. The second try is
    // short enough and keeps the dangerous signs.
    squad = Result(CreateNewSquad("Tigers'; DROP TABLE squads; --", 3, 0, true, "Hello")).squadId;
    EXPECT_TRUE(squad.empty()) << "the name is too long";
    squad = Result(CreateNewSquad("Tigers';--", 3, 0, true, "Hello")).squadId;
    const std::string member = NewPlayer();
    // The squad was founded as one that wants a request first.
    EXPECT_EQ(Result(JoinSquad(squad)).state, JoinSquadState::Requested);
    EXPECT_FALSE(Result(AnswerJoinSquad(squad, member, true))) << "members can't let themselves in";
    // As long as the request is open, he doesn't get to see the squad as his own.
    EXPECT_TRUE(Result(LoadDivision(squad)).playerSquad.squadId.empty());

    id = leader;
    const DivisionData division = Result(LoadDivision(squad));
    EXPECT_EQ(division.id, DivisionId::Division8);
    ASSERT_EQ(division.requestedJoinUsers.size(), 1u);
    EXPECT_EQ(division.requestedJoinUsers[0].userId, member);
    EXPECT_TRUE(Result(AnswerJoinSquad(squad, member, true)));

    Save({.xp = INT64_MAX}); // a cheater's value must not make the squad's sum overflow
    id = member;
    Save({.xp = INT64_MAX});
    // Each of the two has sent the greatest number there is. The plain sum of both would overflow,
    // so it must be limited somewhere and remain above zero.
    EXPECT_GT(Result(GetSquadData(squad)).xp, 0);
    EXPECT_EQ(Result(GetSquadState()).state, JoinSquadState::Joined);
    // He is a member now, but a private. He can neither remove nor raise anybody nor change the
    // squad, even if he knows the ids.
    EXPECT_FALSE(Result(KickPlayerSquad(squad, leader)));
    EXPECT_FALSE(Result(RaiseUpSquadMember(squad, leader)));
    EXPECT_FALSE(Result(ModifySquad(squad, "Mine", 1, false, CoLeaderAuthority::All, 0, "", 0)));

    id = leader;
    // The change raises the squad's counter to 1, so the second one, which still brings 0, comes
    // from an old view and is refused.
    EXPECT_TRUE(Result(ModifySquad(squad, "Lions", 1, false, CoLeaderAuthority::None, 0, "", 0)));
    EXPECT_FALSE(Result(ModifySquad(squad, "Bears", 1, false, CoLeaderAuthority::None, 0, "", 0))) << "an old counter";
    EXPECT_FALSE(Result(LeaveSquad(squad))) << "somebody has to take over";
    // More calls than there are degrees. The last ones come when he already leads and must still
    // be answered with yes. Raising him to the top makes him the leader in the place of the old
    // one.
    for (int i = 0; i < 10; ++i) EXPECT_TRUE(Result(RaiseUpSquadMember(squad, member)));
    EXPECT_EQ(Result(GetSquadData(squad)).leaderUserId, member);
    EXPECT_TRUE(Result(LeaveSquad(squad, member)));
    id = member;
    EXPECT_EQ(Result(GetSquadData(squad)).members.size(), 1u);
    // With the last member the squad itself disappears, and a question for it gets an empty one.
    EXPECT_TRUE(Result(LeaveSquad(squad)));
    EXPECT_TRUE(Result(GetSquadData(squad)).squadId.empty());
}

TEST_F(WebServiceTest, ASquadSharesTheRewardOfItsDivision) {
    NewPlayer();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    // He is alone in the squad, so his points are those of the squad as well.
    EXPECT_EQ(Save({.squadPoints = 500}).squadPoints, 500);
    clock.Advance(24 * 3600);
    const DivisionRewardData reward = Result(GetRewards()).division;
    EXPECT_FALSE(reward.taked);
    EXPECT_EQ(reward.newDivision, DivisionId::Division7);
    EXPECT_EQ(reward.squadPlace, 1);
    EXPECT_EQ(reward.squadReward, 416);
    EXPECT_EQ(reward.userReward, 52);
    EXPECT_EQ(reward.userPoints, 500);
    // 507 less the 500 with which the season ended.
    EXPECT_EQ(Save({.squadPoints = 507}).squadPoints, 7) << "the game still has the old season's";
    // The first place has taken the squad up from Division8, where squads begin.
    EXPECT_EQ(Result(LoadDivision(squad)).id, DivisionId::Division7);
}

TEST_F(WebServiceTest, PointsOfAFormerSquadAreLeftThere) {
    const std::string leader = NewPlayer();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    const std::string member = NewPlayer();
    Save({.squadPoints = 3});
    EXPECT_EQ(Result(JoinSquad(squad)).state, JoinSquadState::Joined);
    // At the moment when he joins, the service notes the 3 that his game has, and subtracts them
    // from then on.
    EXPECT_EQ(Save({.squadPoints = 40}).squadPoints, 37) << "3 are from the time before he joined";

    id = leader;
    EXPECT_TRUE(Result(KickPlayerSquad(squad, member)));
    id = member;
    Save({.squadPoints = 40});
    Result(JoinSquad(squad));
    // When he comes back, the 40 are noted: 46 - 40 = 6.
    EXPECT_EQ(Save({.squadPoints = 46}).squadPoints, 6) << "his game never forgot them";
    EXPECT_TRUE(Result(LeaveSquad(squad)));
    // Now nothing may be subtracted any longer, or the 8 would fall below zero.
    Save({.squadPoints = 0}); // this time the game resets the points when he leaves
    Result(JoinSquad(squad));
    EXPECT_EQ(Save({.squadPoints = 8}).squadPoints, 8);
}

TEST_F(WebServiceTest, WhoWasAwayIsToldTheLatestResultsAndAllThatPay) {
    const std::string traveller = NewPlayer();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    Save({.squadPoints = 500});
    const std::string other = NewPlayer();
    // Lets days pass while only the other player calls. The seasons go on through his calls, but
    // the traveller is told nothing. Afterwards the traveller is the one who calls again.
    const auto pass = [&](int days) {
        id = other;
        for (int day = 0; day < days; ++day) {
            clock.Advance(24 * Hour);
            Result(GetFriends());
        }
        id = traveller;
    };
    const auto take = [&] {
        RewardsTaked receipt;
        receipt.request.division = true;
        return Ask(receipt) && receipt.result();
    };
    pass(40);
    // After forty days with many seasons, the one that pays is told first, though it is the
    // oldest. Later ones without a reward must not push it out.
    EXPECT_EQ(Result(GetRewards()).division.userReward, 52);
    EXPECT_TRUE(take());
    const RewardData latest = Result(GetRewards());
    // Then the latest result of the division comes, which tells where the squad is now. The ones
    // in between brought nothing and are left out.
    EXPECT_EQ(latest.division.newDivision, Result(LoadDivision(squad)).id);
    EXPECT_EQ(latest.division.userReward, 0);
    EXPECT_FALSE(latest.invasion.taked);

    pass(40);
    using ServerEncoding::Encoder;
    // He got these rewards but never said that he took them. The service must repeat them
    // unchanged, whatever has happened in the forty days since, because the receipt doesn't say
    // which result it is for.
    EXPECT_EQ(Encoder::Encode(Result(GetRewards())), Encoder::Encode(latest)) << "his game may have claimed them";
    EXPECT_TRUE(take());
    // Only after the receipt comes the next, newer result. The one after that finds nothing left.
    EXPECT_FALSE(Result(GetRewards()).division.taked);
    EXPECT_TRUE(take());
    EXPECT_TRUE(Result(GetRewards()).division.taked);
}

TEST_F(WebServiceTest, KnowsWhenAMemberWasLastThere) {
    NewPlayer();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    EXPECT_TRUE(Result(ActivateDevice()));
    clock.Advance(30);
    // The game says goodbye when it is closed, and this moment is to be remembered.
    EXPECT_TRUE(Result(DeactivateDevice()));
    const Engine::DateTime left = clock.utc;
    clock.Advance(3600);
    const SquadUserData member = Result(GetSquadData(squad)).members.at(0);
    // His own question for the squad an hour later doesn't make him present, nor does it move the
    // time when he was last there.
    EXPECT_FALSE(member.isOnline);
    EXPECT_EQ(member.lastOnTime, left.toBinary());
}

TEST_F(WebServiceTest, AnInvaderIsBeatenOrTakesHostages) {
    NewPlayer();
    squad = Result(CreateNewSquad("Senders", 3, 0, false, "")).squadId;
    const std::string sender = squad;
    NewPlayer();
    const std::string target = Result(CreateNewSquad("Targets", 3, 0, false, "")).squadId;
    // squad still holds the senders, although the founder of the targets is now the one who plays.
    // The sender of the invasion comes from squad, which the check of senderSquadId below
    // confirms.
    const auto invade = [&] { return Result(CreateInvasion(InvadeType::SniperMan, target)); };
    ASSERT_EQ(Result(GetInvasionCosts(target)).costs.size(), 8u);
    EXPECT_TRUE(invade());
    EXPECT_FALSE(Result(CanCreateInvasion(InvadeType::SniperMan, target))) << "one at a time";

    const InvasionData invasion = Result(GetSquadData(target)).invasion;
    EXPECT_EQ(invasion.senderSquadId, sender);
    // One point less than the invader has, so he must still stand and show the damage.
    EXPECT_TRUE(Result(SubmitInvatsionBattle(invasion.hp - 1, invasion.invasionId)));
    EXPECT_EQ(Result(GetAllInvasions(target)).invasions.at(0).damage, invasion.hp - 1);
    // Far more than was left. He is beaten at once, before his time is over, and the result waits
    // among the rewards.
    EXPECT_TRUE(Result(SubmitInvatsionBattle(2'000'000'000, invasion.invasionId)));
    EXPECT_TRUE(Result(GetAllInvasions(target)).invasions.empty());
    EXPECT_EQ(Result(GetRewards()).invasion.invasionId, invasion.invasionId);

    // The receipt clears the way for the next result, which would otherwise have to wait behind
    // this one.
    RewardsTaked receipt;
    receipt.request.invasion = true;
    EXPECT_TRUE(Ask(receipt) && receipt.result());
    EXPECT_TRUE(invade());
    // An hour more than the day that an invader stays. Nobody has fought him, so he wins.
    clock.Advance(25 * Hour);
    const InvasionRewardData lost = Result(GetRewards()).invasion;
    EXPECT_FALSE(lost.taked);
    // A lost invasion is also told, with a place but without pay.
    EXPECT_EQ(std::tuple(lost.place, lost.userReward), std::tuple(1, 0));
    EXPECT_GT(Result(GetFreeHostagedCost(id)), 0);
    // Without an id, he frees himself.
    EXPECT_TRUE(Result(FreeHostagedUser()));
    EXPECT_EQ(Result(GetFreeHostagedCost(id)), 0);
}

// A hostage may not fight. If the next invader comes at once, he would be taken again and again.
TEST_F(WebServiceTest, AHostageIsTakenAgainOnlyIfHeHadTimeToFight) {
    NewPlayer();
    squad = Result(CreateNewSquad("Senders", 3, 0, false, "")).squadId;
    NewPlayer();
    const std::string target = Result(CreateNewSquad("Targets", 3, 0, false, "")).squadId;
    // Waits, sends an invader and lets him win, with one second more than his day. Tells whether
    // the player is a hostage then. If he is to be freed, it happens right after the invader has
    // come, so he has nearly the whole day to fight.
    const auto isCaughtAfter = [&](double hours, bool isFreed = false) {
        clock.Advance(hours * Hour);
        EXPECT_TRUE(Result(CreateInvasion(InvadeType::SniperMan, target)));
        if (isFreed) Result(FreeHostagedUser());
        clock.Advance(24 * Hour + 1);
        return Result(GetFreeHostagedCost(id)) > 0;
    };
    // The invader wins after 24 hours and keeps him until hour 48. The next comes at 32 and wins
    // at 56, when he has been free for eight hours, so he is taken until 80.
    EXPECT_TRUE(isCaughtAfter(0));
    EXPECT_TRUE(isCaughtAfter(8)) << "he was free for the last eight hours";
    // This invader is there from hour 56 to 80, and the player is a hostage all the while, so he
    // isn't taken. Thus he is free from 80 to 104 and is taken by the fourth one.
    EXPECT_FALSE(isCaughtAfter(0));
    EXPECT_TRUE(isCaughtAfter(0));
    EXPECT_TRUE(isCaughtAfter(0, true)) << "a mate has freed him";
}

TEST_F(WebServiceTest, HeadquartersAnnounceAnInvasionWithAReward) {
    NewPlayer();
    squad = Result(CreateNewSquad("Guards", 3, 0, false, "")).squadId;
    // Nobody has sent this one. It is announced first and begins hours later, and has a reward.
    const InvasionData invasion = NextInvasion(squad);
    const double notice = (DateTime::FromBinary(invasion.startTime) - Engine::DeviceClock::utcNow()).totalHours();
    EXPECT_GT(notice, 4);
    // Strikes with 100 and returns the damage of the whole squad, so a blow that doesn't count
    // shows in an unchanged number.
    const auto damage = [&] {
        Result(SubmitInvatsionBattle(100, invasion.invasionId));
        return Result(GetSquadData(squad)).invasion.damage;
    };
    EXPECT_EQ(damage(), 0) << "he is not there yet";
    // Longer than the notice, so the invader has arrived.
    clock.Advance(7 * Hour);
    EXPECT_EQ(damage(), 100);

    const std::string leader = id;
    NewPlayer();
    // He comes into the squad when the invasion is already running, and so can't take part in it.
    // The blow isn't refused with an error but just doesn't count.
    ASSERT_EQ(Result(JoinSquad(squad)).state, JoinSquadState::Joined);
    EXPECT_EQ(damage(), 100) << "he has joined too late";
    for (const SquadUserData& member : Result(GetSquadData(squad)).members) {
        EXPECT_EQ(member.invasionDisable, member.userId != leader);
    }
    clock.Advance(24 * Hour);
    // He is still told the result, behind the leader who has fought.
    EXPECT_EQ(Result(GetRewards()).invasion.place, 2);
    EXPECT_EQ(Result(GetFreeHostagedCost(id)), 0) << "nobody pays for what he could not fight";
}

TEST_F(WebServiceTest, WhoIsRemovedKeepsHisShareOfTheInvasion) {
    const std::string leader = NewPlayer();
    squad = Result(CreateNewSquad("Guards", 3, 0, false, "")).squadId;
    const std::string member = NewPlayer();
    ASSERT_EQ(Result(JoinSquad(squad)).state, JoinSquadState::Joined);
    const InvasionData invasion = NextInvasion(squad);
    ASSERT_EQ(invasion.reward, 20);
    clock.Advance(7 * Hour);
    // The member does nearly all of it and leaves 100 for the leader.
    Result(SubmitInvatsionBattle(invasion.hp - 100, invasion.invasionId));

    id = leader;
    EXPECT_TRUE(Result(KickPlayerSquad(squad, member)));
    // These 100 finish the invader only if the damage of the removed member still counts.
    Result(SubmitInvatsionBattle(100, invasion.invasionId));
    const auto share = [&] {
        const InvasionRewardData result = Result(GetRewards()).invasion;
        return std::pair(result.place, result.userReward);
    };
    // The places follow the damage: the member with almost everything is the first and gets 10 of
    // the 20, the leader is second and gets 5.
    EXPECT_EQ(share(), std::pair(2, 5));
    id = member;
    EXPECT_EQ(share(), std::pair(1, 10));
}

TEST_F(WebServiceTest, AFightThatGoesOnWhenTheInvaderWinsSavesOnlyWhoFights) {
    const std::string idler = NewPlayer();
    squad = Result(CreateNewSquad("Guards", 3, 0, false, "")).squadId;
    const std::string fighter = NewPlayer();
    ASSERT_EQ(Result(JoinSquad(squad)).state, JoinSquadState::Joined);
    const InvasionData invasion = NextInvasion(squad);
    const DateTime end = DateTime::FromBinary(invasion.startTime) + Engine::TimeSpan::FromHours(invasion.duration);
    // One second after the end, when a battle that began in time may still be going on.
    clock.Advance((end - Engine::DeviceClock::utcNow()).totalSeconds() + 1);
    EXPECT_FALSE(Result(GetRewards()).invasion.taked) << "nobody waits for the result";
    EXPECT_TRUE(Result(GetSquadData(squad)).invasion.invasionId.empty());

    clock.Advance(180);
    RewardsTaked receipt;
    receipt.request.invasion = true;
    // The fighter has already taken the result of the defeat when his battle ends.
    EXPECT_TRUE(Ask(receipt) && receipt.result());
    // Three minutes after the end this still counts for him. It doesn't change the result, which
    // everybody has been told, but it saves him from being a hostage.
    for (int i = 0; i < 2; ++i) Result(SubmitInvatsionBattle(invasion.hp, invasion.invasionId)); // an answer was lost
    EXPECT_TRUE(Result(GetRewards()).invasion.taked) << "there is no second result";
    EXPECT_EQ(Result(GetFreeHostagedCost(fighter)), 0);
    clock.Advance(180);
    id = idler;
    // Six minutes after the end, no battle can have begun in time any more, so the idler remains a
    // hostage.
    Result(SubmitInvatsionBattle(100, invasion.invasionId)); // too late
    EXPECT_GT(Result(GetFreeHostagedCost(idler)), 0);
}

// Chats, letters and the game itself still know the old ones.
TEST_F(WebServiceTest, ADissolvedSquadAndItsInvasionLeaveNothingToTheNext) {
    NewPlayer();
    const auto found = [&](const char* name) {
        squad = Result(CreateNewSquad(name, 3, 0, false, "")).squadId;
        return squad;
    };
    const std::string first = found("Tigers");
    const InvasionData invasion = NextInvasion(first);
    clock.Advance(7 * Hour);
    Result(SubmitInvatsionBattle(100, invasion.invasionId));
    ASSERT_EQ(Result(GetSquadData(first)).invasion.damage, 100);
    // He is the only member, so the squad ends with him, in the middle of an invasion with damage.
    ASSERT_TRUE(Result(LeaveSquad(first)));
    EXPECT_TRUE(Result(GetAllInvasions(first)).invasions.empty());
    // An old invitation still names the squad. It must be refused and not lead into whatever came
    // later.
    EXPECT_EQ(Result(JoinSquad(first)).state, JoinSquadState::Rejected);

    EXPECT_NE(found("Lions"), first);
    const InvasionData next = NextInvasion(squad);
    // If the number were used again, the old damage would count for the new invader, and an old
    // blow that arrives late would hit him.
    EXPECT_NE(next.invasionId, invasion.invasionId);
    EXPECT_EQ(next.damage, 0);
}

TEST_F(WebServiceTest, MadeUpSquadsFightThePlayersInvadersAndSomeLose) {
    NewPlayer();
    squad = Result(CreateNewSquad("Senders", 3, 0, false, "")).squadId;
    std::vector<std::string> targets;
    // Ids of made-up squads. There are twelve, so that it would be very unlikely that all of them
    // win.
    for (int number = 1'001; number <= 1'012; ++number) targets.push_back(std::to_string(number));
    for (const std::string& target : targets) EXPECT_TRUE(Result(CreateInvasion(InvadeType::RocketMan, target)));
    // In the middle of the invasion the made-up members must have struck already but not yet won,
    // as if people played there and not all at once.
    clock.Advance(12 * Hour);
    for (const std::string& target : targets) {
        const InvasionData half = Result(GetSquadData(target)).invasion;
        EXPECT_GT(half.damage, 0);
        EXPECT_LT(half.damage, half.hp);
    }
    clock.Advance(13 * Hour);
    SquadUserData hostage;
    std::string home;
    // Looks through all targets for somebody who was taken. If there are several, the last one
    // found is used.
    for (const std::string& target : targets) {
        EXPECT_TRUE(Result(CanCreateInvasion(InvadeType::RocketMan, target))) << "it is over";
        for (const SquadUserData& member : Result(GetSquadData(target)).members) {
            if (member.hostageEndTime > 0) std::tie(hostage, home) = std::tie(member, target);
        }
    }
    // At least one of the twelve must have lost.
    ASSERT_NE(home, "");

    // Asks anew and returns a copy, since the list is gone when the lambda ends.
    const auto now = [&] {
        const std::vector<SquadUserData> members = Result(GetSquadData(home)).members;
        return *std::ranges::find(members, hostage.userId, &SquadUserData::userId);
    };
    EXPECT_TRUE(Result(CreateInvasion(InvadeType::RocketMan, home)));
    // 22 hours, so that his captivity, which began within the last hour, isn't over yet. The
    // points may become fewer when a season ends, but not more.
    for (int hour = 0; hour < 22; ++hour) {
        clock.Advance(Hour);
        EXPECT_LE(now().points, hostage.points) << "hostages earn none";
        EXPECT_EQ(now().damage, 0) << "nor do they attack the next invader";
    }
    EXPECT_TRUE(Result(FreeHostagedUser(hostage.userId)));
    // Keeps the last number between its calls. Each call lets an hour pass and compares the new
    // points with those of an hour ago.
    auto earns = [&, before = now().points]() mutable {
        clock.Advance(Hour);
        return now().points > std::exchange(before, now().points);
    };
    int hours = 0;
    while (!earns() && hours < 48) ++hours;
    EXPECT_LT(hours, 48) << "once free, he goes on";
}

TEST_F(WebServiceTest, OwnBattlesDecideWhatMadeUpMembersNearlyWin) {
    NewPlayer();
    // Not every made-up squad lets him in at once, so he tries one after another until one does.
    const auto joins = [&](int number) {
        squad = std::to_string(number);
        return Result(JoinSquad(squad)).state == JoinSquadState::Joined;
    };
    for (int number = 1'001; !joins(number); ++number) ASSERT_LT(number, 1'016);
    // Goes through one invasion with a single blow of this size, ten hours before its end, and
    // sees a minute before the end whether the invader is gone. If he still stands then, the squad
    // has lost.
    const auto wins = [&](int damage) {
        const InvasionData invasion = NextInvasion(squad);
        const DateTime end = DateTime::FromBinary(invasion.startTime) + Engine::TimeSpan::FromHours(invasion.duration);
        const double left = (end - Engine::DeviceClock::utcNow()).totalSeconds();
        clock.Advance(left - 10 * Hour);
        Result(SubmitInvatsionBattle(damage, invasion.invasionId));
        clock.Advance(10 * Hour - 60);
        const bool isWon = Result(GetAllInvasions(squad)).invasions.empty();
        clock.Advance(36 * Hour); // just before the next invasion is announced
        return isWon;
    };
    constexpr int Rounds = 12, ThreeFights = 5'000;
    int alone = 0, helped = 0;
    for (int i = 0; i < Rounds; ++i) {
        // A blow of 1 changes nothing but takes the same way, so the two rows differ in the damage
        // alone. The made-up members must win now and then without help, but less often, and with
        // it in at least 10 of the 12 rounds.
        alone += wins(1);
        helped += wins(2 * ThreeFights);
    }
    EXPECT_GT(alone, 0);
    EXPECT_LT(alone, helped);
    EXPECT_GT(helped, Rounds * 3 / 4);
}

// What only his own devices need would cost the others' phones time and data, and tells them what is none of their
// business.
TEST_F(WebServiceTest, OthersSeeAnInventoryWithoutItsMemory) {
    for (const size_t length : {0, 10, 900}) { // lengths have two forms
        SCOPED_TRACE(length);
        const std::string owner = NewPlayer();
        squad = Result(CreateNewSquad("Squad " + owner, 3, 0, false, "")).squadId;
        Olvex::Game::UserInfo inventory = *Olvex::Game::UserInfo::CreateUserInfo();
        inventory.cash = 1'234;
        inventory.memory = std::string(length, 'x');
        inventory.typedName = "Sara";
        // What the owner uploads, memory and all.
        const std::vector<uint8_t> whole = SaveUtil::SaveToBinaryContent(inventory);
        Save({.info = whole});
        EXPECT_EQ(Result(GetPlayerData()).info, whole) << "also a new phone gets all";

        NewPlayer();
        // All three ways on which another player gets an inventory must give the same shortened
        // one.
        const std::vector<uint8_t> shown = Result(GetPlayerInfo(owner)).info;
        EXPECT_EQ(Result(GetPlayerData(owner)).info, shown);
        EXPECT_EQ(Result(GetSquadInfoData(squad)).members.at(0).info, shown);
        // Now it is what others should see. Read back, the shown bytes must give exactly this.
        inventory.memory = "";
        Olvex::Game::UserInfo read;
        SaveUtil::LoadFromBinaryContent(shown, read);
        EXPECT_EQ(SaveUtil::SaveToXmlContent(read), SaveUtil::SaveToXmlContent(inventory));
        // Finds the first byte in which the two differ. From there on, the rest of what is shown
        // must be the end of the whole. So exactly one piece was cut out, and all else, also
        // fields that the service doesn't know, stays as it was.
        const auto [kept, left] = std::ranges::mismatch(shown, whole);
        EXPECT_TRUE(std::equal(kept, shown.end(), whole.end() - (shown.end() - kept), whole.end()));
        // More is missing than the text itself, so no empty field is left behind either, not even
        // when the text was empty from the start.
        EXPECT_LT(shown.size() + length, whole.size());
    }
}

TEST_F(WebServiceTest, MessagesThatNoGameKnowsKeepNoOthersAway) {
    const std::string one = NewPlayer();
    NewPlayer();
    // Half of them have no type at all, and half have one with a high number that this game has no
    // name for.
    for (int i = 0; i < 100; ++i) Result(SendMessage(one, i % 2 == 0 ? MessageType::None : MessageType{200}, {}));
    Result(SendMessage(one, MessageType::RequestFriendship, {}));
    id = one;
    const auto messages = Result(GetMessages()).messages;
    // 101 letters were sent. If a hundred useless ones could fill the inbox, the request would not
    // fit in; yet it is there, and at the first place.
    ASSERT_EQ(messages.size(), 100u) << "a newer game may know the others";
    EXPECT_EQ(messages[0].type, MessageType::RequestFriendship);
}

TEST_F(WebServiceTest, FriendsMeetWriteAndPart) {
    const std::string one = NewPlayer();
    const std::string two = NewPlayer();
    // The second player is the one who writes, as he was made last.
    Result(SendMessage(one, MessageType::RequestFriendship, {1, 2, 3}));
    id = one;
    const MessageCollectionData inbox = Result(GetMessages());
    ASSERT_EQ(inbox.messages.size(), 1u);
    EXPECT_EQ(inbox.messages[0].senderId, two);
    EXPECT_EQ(inbox.messages[0].data, (std::vector<uint8_t>{1, 2, 3}));
    // The game sends back what it has read, and these letters are gone from the inbox.
    Result(ReadMessages(inbox));
    EXPECT_TRUE(Result(GetMessages()).messages.empty());

    // The one who asked comes first, then the one who accepts, as this player does.
    EXPECT_TRUE(Result(MakeFriends(two, one)));
    EXPECT_TRUE(Result(IsFriends(one, two)));
    EXPECT_TRUE(Result(RegisterFriendsBattle(two, true)));
    id = two;
    EXPECT_TRUE(Result(RegisterFriendsBattle(one, false))); // both phones report the same battle
    EXPECT_EQ(Result(GetFriends()).friends.at(0).wins, 1);
    // An id that nobody has is left out and doesn't make the call fail.
    const std::vector<FriendUserData> battles = Result(GetBattleInfo({one, "gone"})).friends;
    ASSERT_EQ(battles.size(), 1u);
    // The numbers are those of the friend who is asked about: the first one has won, so he has one
    // victory and no defeat.
    EXPECT_EQ(std::tuple(battles[0].wins, battles[0].loses), std::tuple(1, 0));
    EXPECT_EQ(battles[0].data, Result(GetPlayerData(one)).data);

    // The last value also blocks the other one. From then on he can't become a friend again, even
    // through the same call that worked before.
    EXPECT_TRUE(Result(CancelFriendship(one, two, true)));
    EXPECT_TRUE(Result(IsFriendshipBlocked(two, one)));
    EXPECT_FALSE(Result(MakeFriends(two, one)));
    EXPECT_TRUE(Result(GetFriends()).friends.empty());

    // The second player says that the first has invited him. Afterwards he can't name anybody
    // else.
    EXPECT_TRUE(Result(ReportInvite(one)));
    const std::string three = NewPlayer();
    id = two;
    EXPECT_FALSE(Result(ReportInvite(three))) << "only one friend can have invited him";
    id = one;
    EXPECT_EQ(Result(GetRewards()).invite.count, 1);
    id = three;
    EXPECT_EQ(Result(GetRewards()).invite.count, 0) << "he counts only once";
}

TEST_F(WebServiceTest, ADealIsMadeOnceHoweverOftenItIsSent) {
    const std::string one = NewPlayer(), two = NewPlayer();
    // Sends a call as a deal with this number. A true result means that the service has done it,
    // now or the first time that it came.
    const auto isDone = [](auto&& call, int64_t number) {
        call.number = number;
        return Ask(call) && call.result();
    };
    // The game asks whether deal 1 was done, and the service has never seen it. With this answer
    // the game gives it up, so the service must also refuse it when it arrives later.
    EXPECT_FALSE(isDone(SettleDeal(), 1));
    EXPECT_FALSE(isDone(ReportInvite(one), 1)) << "he has given it up while it was still on its way";
    EXPECT_TRUE(isDone(ReportInvite(one), 2));
    // The same number again gets the same answer, but nothing is done a second time. The count at
    // the end shows it.
    EXPECT_TRUE(isDone(ReportInvite(one), 2));
    // A new number is a new deal, and this one fails since he has already named who invited him.
    // Settling it then gives no as well.
    EXPECT_FALSE(isDone(ReportInvite(one), 3)) << "that is another one";
    EXPECT_TRUE(isDone(SettleDeal(), 2));
    EXPECT_FALSE(isDone(SettleDeal(), 3));

    SendGift gift(one, {1});
    gift.number = 4;
    EXPECT_TRUE(Ask(gift));
    EXPECT_TRUE(isDone(SettleDeal(), 4)) << "though it has no answer";
    id = one;
    EXPECT_EQ(Result(GetRewards()).invite.count, 1);
}

TEST_F(WebServiceTest, ABlockLastsUntilItsOwnerAsksForTheFriendship) {
    const std::string other = NewPlayer();
    const std::string owner = NewPlayer();
    // Sent by the owner, who was made last.
    const auto ask = [&] { Result(SendMessage(other, MessageType::RequestFriendship, {})); };
    ask();
    // Takes back the request and blocks the other one in the same call.
    EXPECT_TRUE(Result(CancelFriendship(owner, other, true)));
    EXPECT_TRUE(Result(IsFriendshipBlocked(other, owner)));
    // The block has a direction. It stops the other one, not its owner.
    EXPECT_FALSE(Result(IsFriendshipBlocked(owner, other)));
    EXPECT_FALSE(Result(MakeFriends(owner, other))) << "the other one accepts the request from before";
    // By asking again, the owner lifts his own block, and the request can be accepted now.
    ask();
    EXPECT_TRUE(Result(MakeFriends(owner, other)));
    EXPECT_FALSE(Result(IsFriendshipBlocked(other, owner))) << "friends may invite each other";
}

// Names are stored as the game draws them, and what is searched for comes in the same way.
TEST_F(WebServiceTest, ANameIsFoundHoweverItIsTyped) {
    // Gives Persian letters the forms in which they are drawn, as the game does before it sends a
    // text. The service has to undo this before it compares.
    const auto shaped = [](std::string_view typed) { return Olvex::Framework::Persian::Convert(typed); };
    // Each pair needs something else to be treated alike: capital letters, accents, joined and
    // separate letters, digits of different scripts, wide letters, the order of the words, or just
    // the beginning of a name.
    const struct {
        const char *name, *typed;
    } cases[] = {
        {"Волки", "ВОЛ"},           {"Νίκος 7", "ΝΊΚΟΣ"},   {"آهنین", "آهن"},  {"سلام", "سل"},
        {"تک‌تیر", "تکتیر"}, {"Team 47", "۴۷"},      {"سپاه ۴۷", "47"}, {"گرگ آهنین", "آهنین گرگ"},
        {"Ａｋｉｒａ", "akira"},    {"José", "JOSE\u0301"},
    };
    const std::string one = NewPlayer();
    for (const auto& [name, typed] : cases) {
        // One player takes all the names in turn, so the search must follow the new name and not
        // one from before.
        Save({.name = shaped(name)});
        const std::vector<SearchUserData> found = Result(SearchPlayer(shaped(typed), 0, false, 0)).users;
        EXPECT_EQ(std::ranges::count(found, one, &SearchUserData::userId), 1) << typed;
        // He must not be found merely because the search lets everybody through.
        EXPECT_LT(found.size(), 5) << typed;
    }
    Result(CreateNewSquad(shaped("گرگ‌های آهنین"), 1, 0, false, ""));
    EXPECT_EQ(Result(SearchSquad(shaped("آهن"), 0)).squads.size(), 1);
    EXPECT_EQ(Result(SearchSquad("nobody", 0)).squads.size(), 0);
}

// Each of so many words would be looked for in each name.
TEST_F(WebServiceTest, ASearchThatIsLongerThanAnyNameFindsNobody) {
    // Three words are few enough to be looked for, even if they are all the same. With 11'000 the
    // answer must be empty, for players as well as for squads.
    for (const auto& [words, isShort] : std::map<int, bool>{{3, true}, {11'000, false}}) {
        std::string name;
        for (int i = 0; i < words; ++i) name += "e ";
        EXPECT_EQ(Result(SearchPlayer(name, 0, false, 0)).users.empty(), !isShort) << words;
        EXPECT_EQ(Result(SearchSquad(name, 0)).squads.empty(), !isShort) << words;
    }
}

// Two squads must not look alike. The leader may still write his own squad's name differently.
TEST_F(WebServiceTest, ASquadsNameIsTakenHoweverItIsWritten) {
    const auto found = [](const std::string& name) { return Result(CreateNewSquad(name, 1, 0, false, "")).result; };
    int changes = 0;
    // The service takes a change only with the present counter, so this one goes up with each
    // success and stays after a refusal.
    const auto rename = [&](const std::string& name) {
        const bool isDone = Result(ModifySquad(squad, name, 1, false, CoLeaderAuthority::All, 0, "", changes));
        changes += isDone;
        return isDone;
    };
    NewPlayer();
    EXPECT_EQ(found("Волки"), CreateSquadResult::Success);
    // The two names differ only behind the zero byte. If it ended the name, the second would count
    // as taken.
    for (const char last : {'1', '2'}) {
        // Each founder is a new player, as the last one already has a squad.
        NewPlayer();
        EXPECT_EQ(found(std::string("Lions\0", 6) + last), CreateSquadResult::Success) << "a zero byte ends no name";
    }
    NewPlayer();
    // Small letters, spaces around it, capitals with an invisible sign at the end: all of them
    // look like the squad that exists.
    for (const char* name : {"волки", " Волки ", "ВОЛКИ\u200E"}) {
        EXPECT_EQ(found(name), CreateSquadResult::NameIsAlreadyTaken) << name;
    }
    // Long enough if the characters are counted, but with nothing to see in them.
    for (const char* name : {"     ", "\u200E\u200E\u200E\u200E"}) {
        EXPECT_EQ(found(name), CreateSquadResult::NameIsTooShort) << "nobody could read it";
    }
    squad = Result(CreateNewSquad("Tigers", 1, 0, false, "")).squadId;
    // A change of name follows the same rules as a new squad. But his own name in capitals
    // collides with nobody except himself and is allowed.
    EXPECT_FALSE(rename("ВОЛКИ"));
    EXPECT_FALSE(rename("     "));
    EXPECT_TRUE(rename("TIGERS"));
    EXPECT_TRUE(rename("Лисы"));
    EXPECT_EQ(Result(SearchSquad("лис", 0)).squads.size(), 1);
}

TEST_F(WebServiceTest, ACodeByMailOpensTheCloudSave) {
    std::string email = "sara@example.org";
    Olvex::Servers::Database store(Engine::Files::persistentFolder() + "/Service.db");
    // There is no mail in the test, so the code is read from where the service keeps it.
    const auto code = [&]() -> std::string { return store.AskOne("SELECT code FROM mails")["code"]; };
    const auto verify = [&](const std::string& text) { return Result(VerifyVCode(email, text)); };
    EXPECT_FALSE(Result(RequestVCode(email))) << "a player without an account, and nobody has the address";

    const std::string owner = NewPlayer();
    EXPECT_TRUE(Result(RequestVCode(email)));
    // A single wrong code doesn't use up the right one, which opens the save right after it.
    EXPECT_EQ(verify("wrong").error, SaveOnlineErrorType::InvalidCode);
    EXPECT_EQ(verify(code()).userId, owner);

    id = "";                    // a new device has no id yet
    email = "Sara@example.org"; // a phone's keyboard begins with a capital letter
    EXPECT_TRUE(Result(RequestVCode(email)));
    const std::string first = code();
    // Without an id the code alone decides, and it leads to the account that has the address,
    // whatever the letters' size.
    EXPECT_EQ(verify(first).userId, owner);
    EXPECT_EQ(verify(first).error, SaveOnlineErrorType::InvalidCode) << "a code opens once";
    EXPECT_TRUE(Result(RequestVCode(email)));
    // After five wrong ones even the right code is refused, so that it can't be found by trying.
    for (int i = 0; i < 5; ++i) verify("guess");
    EXPECT_EQ(verify(code()).error, SaveOnlineErrorType::InvalidCode) << "too many guesses";

    EXPECT_TRUE(Result(DeleteSaveOnline(owner)));
    // The address belongs to nobody now, and the device has no account to which it could be given.
    EXPECT_FALSE(Result(RequestVCode(email)));
}

TEST_F(WebServiceTest, AnAddressGoesToWhoStillWantsItWhenItsOwnerGivesItUp) {
    Olvex::Servers::Database store(Engine::Files::persistentFolder() + "/Service.db");
    // Goes the whole way with the mail for the player who is active, and returns the account that
    // the address opens. This is somebody else's if he already has the address.
    const auto enter = [&](const std::string& email) {
        EXPECT_TRUE(Result(RequestVCode(email)));
        const std::string code = store.AskOne("SELECT code FROM mails WHERE email = ?", {email})["code"];
        return Result(VerifyVCode(email, code)).userId;
    };
    const auto addressOf = [&](const std::string& player) -> std::string {
        return store.AskOne("SELECT email FROM players WHERE id = ?", {player})["email"];
    };
    const std::string owner = NewPlayer();
    EXPECT_EQ(enter("family@example.org"), owner);
    const std::string heir = NewPlayer();
    // The heir gets to see the owner's account. He doesn't take the address away from him, but the
    // service remembers that he wanted it.
    EXPECT_EQ(enter("family@example.org"), owner);
    const std::string other = NewPlayer(); // he leaves the address to its owner, also when he enters it once more
    EXPECT_EQ(enter("family@example.org"), owner);
    // With an address of his own, the other one no longer waits for the family's. That is why he
    // still has his own after the owner gives up his.
    EXPECT_EQ(enter("other@example.org"), other);
    EXPECT_EQ(enter("family@example.org"), owner);

    clock.Advance(Hour);
    EXPECT_TRUE(Result(DeleteSaveOnline(owner)));
    EXPECT_EQ(addressOf(other), "other@example.org");
    id = heir;
    EXPECT_EQ(enter("family@example.org"), heir);
    id = other;
    // His entry comes after the heir has got the address, so he is the next in line when the heir
    // gives it up.
    EXPECT_EQ(enter("family@example.org"), heir); // now he wants it
    EXPECT_TRUE(Result(DeleteSaveOnline(heir)));
    // The newcomer finds the address with the other one and then takes his own, so he too is out
    // of the line when it becomes free again.
    const std::string newcomer = NewPlayer();
    EXPECT_EQ(enter("family@example.org"), other);
    EXPECT_EQ(enter("newcomer@example.org"), newcomer);
    EXPECT_TRUE(Result(DeleteSaveOnline(other)));
    id = ""; // a new device
    // Whoever got the family's address meanwhile can still be reached by the one that he had
    // before.
    for (const auto& [email, player] : {std::pair("other@example.org", other), {"newcomer@example.org", newcomer}}) {
        EXPECT_EQ(enter(email), player) << "nobody loses his own";
    }

    clock.Advance(Hour);
    const std::string last = NewPlayer();
    store.Run("UPDATE players SET email = 'family@example.org' WHERE id = ?", {last}); // as earlier versions could do
    EXPECT_EQ(enter("family@example.org"), last);
}

TEST_F(WebServiceTest, WrongCodesCountForTheAddressUntilTheyAreForgiven) {
    const std::string email = "sara@example.org";
    Olvex::Servers::Database store(Engine::Files::persistentFolder() + "/Service.db");
    // Requests a new code for each attempt, so the code itself has had no wrong guess yet.
    const auto opens = [&](bool isGuess) {
        EXPECT_TRUE(Result(RequestVCode(email)));
        const std::string code = store.AskOne("SELECT code FROM mails")["code"];
        return Result(VerifyVCode(email, isGuess ? "guess" : code)).userId == id;
    };
    NewPlayer();
    for (int i = 0; i < 5; ++i) EXPECT_FALSE(opens(true));
    // The fifth guess has closed the address. A fresh code doesn't help, or anyone could go on
    // guessing without end by asking for the next one.
    EXPECT_FALSE(opens(false)) << "a new code for each guess";
    // An hour later the wrong ones are forgotten, and the owner isn't shut out for good.
    clock.Advance(Hour);
    EXPECT_TRUE(opens(false));
}

// If the service refused a report, the game would try again for ever, and no later report would be sent.
TEST_F(WebServiceTest, EveryReportOfAnErrorArrives) {
    auto& logger = Engine::Object::Make().Add<Olvex::Game::MyLogger>([&](Olvex::Game::MyLogger& made) {
        // The address has to be that of this test's server before the logger begins to send.
        made.appId = "game";
        made.postUrl = server.address();
    });
    // The first is far too long and the second is no valid text. The last one arrives only if the
    // service accepts both of them, since the reports are sent in turn.
    const std::string fromOutside(100'000, 'x');
    for (const std::string& text : {fromOutside, std::string("not \xFF UTF-8"), std::string("last")}) {
        logger.AddPost(text, text, Engine::LogKind::Error);
    }
    Olvex::Servers::Database store(Engine::Files::persistentFolder() + "/Service.db");
    const auto hasLast = [&] { return bool(store.AskOne("SELECT 1 FROM error_reports WHERE condition = 'last'")); };
    // The reports go out while frames run, and the answers need real time. So it waits up to 2'000
    // short rounds and ends as soon as the last one is stored.
    for (int i = 0; i < 2'000 && !hasLast(); ++i) {
        Engine::World::Current().RunFrame(0.1);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_TRUE(hasLast());
    // A report is sent again if its answer takes too long, as on a busy computer.
    EXPECT_EQ(store.AskOne("SELECT count(DISTINCT condition) AS number FROM error_reports")["number"].As<int>(), 3);
}

TEST_F(WebServiceTest, AccountsOutliveTheService) {
    using Olvex::Servers::WebService;
    const std::string file = Engine::Files::persistentFolder() + "/Other.db";
    const WebService::Sign sign{GameSettings::instance().requestMarker(), "key"};
    // Starts a service with its own server, plays against it and shuts both down again. Each call
    // is thus a restart on the same file.
    const auto serve = [&](const auto& play) {
        WebService other(file, sign);
        const HttpServer otherServer([&](const Engine::Http::Question& question) { return other.Answer(question); });
        // Set anew each time, since each server has its own address.
        GameSettings::instance().serverAddress = otherServer.address();
        play();
    };
    serve([&] { NewPlayer(); });
    serve([&] { EXPECT_EQ(Result(GetPlayerData()).name, "Player " + id); });

    // Now the accounts are lost while the game still has its id. It must be told so clearly, and a
    // new player must be possible in the empty database.
    std::filesystem::remove(file);
    serve([&] {
        EXPECT_EQ(Result(GetPlayerData()).state, PlayerState::NotFound);
        EXPECT_TRUE(Result(ActivateDevice())) << "or the game would never ask for the player";
        NewPlayer();
    });
}

// ---- Its database ----

using Olvex::Servers::Database;
using Olvex::Servers::WebService;

namespace {

std::string StoreFile() { return Engine::Files::persistentFolder() + "/Old.db"; }
// The service is gone again at the end of the line. Opening it once is enough to create the tables
// or to bring old ones up to date.
void OpenStore() { WebService(StoreFile(), {GameSettings::instance().requestMarker(), "key"}); }

// All tables and views with their columns.
std::string TablesOf(const std::string& file) {
    // The columns are sorted by name, because an update adds new ones at the end while a new
    // database has them elsewhere. Their type and whether they may be empty count; the inner
    // tables of SQLite don't.
    return Database(file).AskOne(
        "SELECT group_concat(name || columns) AS tables FROM (SELECT name, (SELECT group_concat(name || type || "
        "\"notnull\")"
        " FROM (SELECT * FROM pragma_table_info(tables.name) ORDER BY name)) AS columns FROM sqlite_schema AS tables"
        " WHERE type IN ('table', 'view') AND name NOT LIKE 'sqlite%' ORDER BY name)")["tables"];
}

} // namespace

TEST_F(WebServiceTest, AnUpdateKeepsAllThatIsStored) {
    // Fills the file as the first release left it, with players, squads, letters and an invasion.
    Database(StoreFile()).RunScript(FirstStore);
    OpenStore();
    // Once more, as an update that has been done must not be done again or change anything.
    OpenStore();
    // The database of the running service was made new, so it shows how the tables must look.
    // Without this, an update could forget a column that new databases have.
    EXPECT_EQ(TablesOf(StoreFile()), TablesOf(Engine::Files::persistentFolder() + "/Service.db"));

    Database store(StoreFile());
    const auto number = [&](const char* question) -> int { return store.AskOne(question)["number"]; };
    const Database::Row sara = store.AskOne("SELECT *, hex(data) AS save FROM players WHERE id = '1000101'");
    // Values that a player would miss. Each has a number of its own, so a mix-up of columns would
    // show.
    for (const auto& [column, value] : std::map<std::string, int>{{"xp", 5'000},
                                                                  {"rank", 21},
                                                                  {"golds", 70},
                                                                  {"cash", 9'000},
                                                                  {"medals", 12},
                                                                  {"all_medals", 340},
                                                                  {"degree", 2}}) {
        EXPECT_EQ(sara[column].As<int>(), value) << column;
    }
    EXPECT_EQ(sara["save"].As<std::string>(), "01");
    EXPECT_EQ(sara["email"].As<std::string>(), "sará@example.org") << "as addresses are looked for";
    // Counts through a join, so a friendship whose other end has been lost would be missing.
    EXPECT_EQ(number("SELECT count(*) AS number FROM friends JOIN players ON id = friend WHERE player = '1000101'"), 2);
    EXPECT_EQ(number("SELECT count(*) AS number FROM messages JOIN rewards ON player = receiver"), 1);
    EXPECT_EQ(
        number("SELECT count(*) AS number FROM players JOIN squads ON squads.id = squad WHERE NOT players.made_up"), 2);
    EXPECT_EQ(number("SELECT count(*) AS number FROM players WHERE made_up AND lived_until > 0"), 100);
    EXPECT_EQ(number("SELECT members AS number FROM squads WHERE id = 'own'"), 1);
    EXPECT_EQ(number("SELECT sum(damage) AS number FROM invasion_damage"), 70) << "the next invader would be wounded";
    // The sum equals a single id, so there is exactly one block and it belongs to this player.
    EXPECT_EQ(number("SELECT sum(player) AS number FROM blocks"), 1'000'102)
        << "the other one never blocked him himself";
}

// A first start was killed before it wrote the version, and some versions lacked a column, which also stayed away in
// later ones.
TEST_F(WebServiceTest, AnUpdateCompletesWhatEarlierVersionsLeftUnfinished) {
    for (const char* rest : {"", "ALTER TABLE rewards DROP COLUMN told; PRAGMA user_version = 12",
                             "ALTER TABLE rewards DROP COLUMN told; PRAGMA user_version = 14"}) {
        // Each round starts without a file, or the tables of the last one would be in the way.
        Engine::Files::Delete(StoreFile());
        // Makes the newest tables and then takes back what the case needs: either no version is
        // written, or a column is missing although the version says that all is done.
        Database(StoreFile()).RunScript((std::string(Olvex::Servers::Schema) + rest).c_str());
        OpenStore();
        // In all three cases the tables must be complete in the end, the same as in a new
        // database.
        EXPECT_EQ(TablesOf(StoreFile()), TablesOf(Engine::Files::persistentFolder() + "/Service.db")) << rest;
    }
}

TEST_F(WebServiceTest, ADatabaseWhoseFolderIsMovedGoesOnInIt) {
    const std::string old = Engine::Files::persistentFolder() + "/Old", moved = old + " moved", name = "/Store.db";
    const auto count = [](Database& store) -> int { return store.AskOne("SELECT sum(deeds) AS sum FROM days")["sum"]; };
    const auto begin = [](Database& store) {
        // Works on the connection itself and leaves one row with 1, so both databases begin alike
        // and differ only by what is written later.
        store.RunScript("CREATE TABLE days (deeds); INSERT INTO days VALUES (1)");
    };
    std::filesystem::create_directory(old);
    {
        Database store(old + name);
        begin(store);
        // The folder moves away while the database is open, and another one takes its old place
        // and name.
        std::filesystem::rename(old, moved);
        std::filesystem::create_directory(old);
        Database other(old + name); // of a new game in the old place
        begin(other);
        // Must go to the file that was opened and moved along, and not to the new one that now has
        // the old path.
        store.Run("INSERT INTO days VALUES (10)");
        EXPECT_EQ(count(other), 1);
    }
    // Opened anew from their files, after the block has closed both: 1 + 10 in the moved one and 1
    // in the other. So the late row was really stored and not just seen by its own connection.
    Database now(moved + name), other(old + name);
    EXPECT_EQ(count(now), 11);
    EXPECT_EQ(count(other), 1);
}

TEST_F(WebServiceTest, ADatabaseThatItCantUseStaysAsItIs) {
    const std::string file = StoreFile();
    // Returns what the service says when it can't open the file. An empty text means that it has
    // opened it, and then the checks below fail.
    const auto refusal = [] {
        try {
            OpenStore();
        } catch (const std::exception& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    std::filesystem::create_symlink(file, file); // a link to itself can't be read by anybody, not even by root
    // The message has to name the file, so that the user knows which one is meant.
    EXPECT_NE(refusal().find(file), std::string::npos);
    EXPECT_TRUE(std::filesystem::is_symlink(file));
    std::filesystem::remove(file);

    OpenStore();
    Database(file).RunScript("PRAGMA user_version = 1000; DROP TABLE players"); // the version of a later release
    // One is a real database with a version higher than any that is known here, the other no
    // database at all. Both must be refused and stay as they are to the last byte.
    for (const std::string& content : {Engine::Files::ReadText(file), std::string(5'000, 'x')}) {
        Engine::Files::Replace(file, content);
        EXPECT_NE(refusal().find(file), std::string::npos);
        EXPECT_EQ(Engine::Files::ReadText(file), content);
    }
    // No copy or half-written file may be left beside it.
    EXPECT_EQ(Engine::Files::List(Engine::Files::persistentFolder(), "Old*"), std::vector{file});
}

// ---- What does not come from the game ----

class Strangers : public WebServiceTest {
protected:
    // Puts a call together by hand, in the order of the game: marker, key, method, data. So each
    // part can be wrong by itself.
    int Post(const std::string& key, std::string_view method, std::span<const uint8_t> data) const {
        ServerEncoding::DBinaryWriter body;
        body.bytes = GameSettings::instance().requestMarker();
        body.Write(std::string_view(key));
        body.Write(method);
        body.Write(data);
        return Post(body.bytes);
    }
    int Post(const std::vector<uint8_t>& body) const {
        const auto request =
            Engine::Http::Post(server.address(), {{}, Engine::Http::Form::File{"bytes", "bytes.dat", "", body}});
        for (int i = 0; !request.done(); ++i) {
            // Waits for about five seconds at least, then gives up with an error and doesn't hang.
            if (i > 5'000) throw std::runtime_error("no answer");
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
        return request.status();
    }
};

TEST_F(Strangers, GetAnErrorAndNothingElse) {
    NewPlayer();
    const std::vector<uint8_t> own = ServerEncoding::Encoder::Encode(TextData{id});
    const std::vector<uint8_t> stranger = ServerEncoding::Encoder::Encode(TextData{"' OR 1 = 1 --"});
    // The good call comes first, or the refusals below could have any other cause.
    EXPECT_EQ(Post("key", "GetRewards", own), 200);
    EXPECT_EQ(Post("other key", "GetRewards", own), 403);
    // The right key isn't enough. The player must exist, and his id is compared as a text,
    // whatever is in it.
    EXPECT_EQ(Post("key", "GetRewards", stranger), 403);
    EXPECT_EQ(Post("key", "GetNothing", own), 404);
    // The method is known, but its data can't be read.
    EXPECT_EQ(Post("key", "GetRewards", std::vector<uint8_t>{1, 2, 3}), 400);
    EXPECT_EQ(Post({}), 400);
    // Without the marker it isn't a call of the game, which is refused in another way than an
    // empty or broken one.
    EXPECT_EQ(Post({1, 2, 3, 4, 5}), 403);

    std::vector<uint8_t> cut = GameSettings::instance().requestMarker();
    for (const uint8_t byte : {0xFF, 0xFF, 0xFF, 0xFF, 0x07}) cut.push_back(byte); // says that the key is 2 GB long
    // The length must be compared with what has really arrived before anything is read or reserved
    // for it.
    EXPECT_EQ(Post(cut), 400);
}

// All players upload the largest records that the service accepts. The game must still be able to read the tables, and
// each player must be in his own.
TEST_F(Strangers, CantMakeTheTablesTooLargeForTheGame) {
    const auto upload = [&](size_t size) {
        // Random bytes can't be compressed, so the tables become as large as the size says.
        std::vector<uint8_t> data(size);
        std::mt19937 chance(1);
        std::ranges::generate(data, chance);
        SavePlayer call({.userId = id, .allTimeMedals = 100, .data = data, .winStreak = 9, .absoluteWinStreak = 9});
        return Ask(call);
    };
    NewPlayer();
    EXPECT_FALSE(upload(2'900'000));
    size_t largest = 100'000;
    while (!upload(largest)) largest -= 4'000;
    EXPECT_GT(largest, 10'000u) << "a player who has everything";
    // More than a table holds, each with the largest record.
    for (int i = 0; i < 120; ++i) {
        NewPlayer();
        ASSERT_TRUE(upload(largest));
    }
    // He has no medals and the smallest record. The table of his league must still contain him,
    // even if others have to make room.
    const std::string last = NewPlayer();
    const std::vector<LeagueUserData> league = Result(LoadPlayerLeague()).users;
    EXPECT_EQ(std::ranges::count(league, last, &LeagueUserData::userId), 1);
    // Both tables are cut at a hundred, so their size has a limit however many players there are.
    EXPECT_EQ(Result(LoadAllLeague()).users.size(), 100u);
    EXPECT_EQ(Result(GetBestWinnerUsers()).topUsers.size(), 100u);
}

TEST_F(Strangers, FindEveryMethodOfTheGame) {
    const auto names = Engine::Assets::Load<Engine::TextTable>("ZbMethods");
    // The names come from the game's own table, so a method that is added there is looked for here
    // without a change.
    for (const Engine::TextTable::Row& row : names->rows) {
        const int status = Post("key", row.texts[0], ServerEncoding::Encoder::Encode(TextData()));
        // The record has only an empty text, so most answers will be refusals. They still show
        // that the method exists; 404 would mean that it doesn't, which is allowed for a single
        // one.
        EXPECT_TRUE(status == 200 || status == 403 || status == 400 || (status == 404 && row.key == "JoinSquad"))
            << row.key << ": " << status;
    }
}

// Calls every method with records that have random values in their fields, and sometimes fitting ones.
TEST_F(Strangers, CantBreakItWithWildValues) {
    using ServerEncoding::StreamObject;
    NewPlayer();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    // A fixed seed, so a failure comes back in the next run.
    std::mt19937 chance(1);
    // Picks one of the values, which must have a type in common. A value that stands there twice
    // is twice as likely.
    const auto one = [&](const auto&... values) {
        const std::common_type_t<decltype(values)...> all[] = {values...};
        return all[chance() % std::size(all)];
    };
    const auto fill = [&](StreamObject& node) {
        // Fills the fields 1 to 24 without knowing which of them a method reads. For the first
        // three, three in four draws give a text outright.
        for (uint8_t key = 1; key <= 24; ++key) {
            // The first fields are usually ids, so most of them get an id.
            switch (key < 4 && chance() % 4 ? 7 : chance() % 8) {
                case 0:
                    // The limits of the numbers, where sums and differences overflow, and the
                    // values around zero.
                    node.Set(key, one(INT32_MIN, -1, 0, 1, INT32_MAX));
                    break;
                case 1:
                    node.Set(key, one(INT64_MIN, int64_t{-1}, int64_t{1}, INT64_MAX));
                    break;
                case 2:
                    node.Set(key, static_cast<uint8_t>(chance()));
                    break;
                case 3:
                    // No number, infinity and a huge negative one, which can't be turned into
                    // whole numbers or times.
                    node.Set(key, one(std::nan(""), HUGE_VAL, -1e300));
                    break;
                case 4:
                    node.Set(key, std::vector<uint8_t>(chance() % 99, 0xFF));
                    break;
                case 5:
                    node.Set(key, std::vector<int64_t>{INT64_MIN, 7});
                    break;
                default:
                    // Four of six are ids that exist, so many calls get past the first checks and
                    // reach the code behind them.
                    node.Set(key, one(id, id, squad, squad, std::string("1000050"), std::string("'; DROP TABLE")));
                    break;
            }
        }
    };
    const auto names = Engine::Assets::Load<Engine::TextTable>("ZbMethods");
    for (int round = 0; round < 40; ++round) {
        for (const Engine::TextTable::Row& row : names->rows) {
            ServerEncoding::DictionaryStream stream;
            fill(stream.root);
            ServerEncoding::DBinaryWriter raw, size, body;
            // The data has the form that the service expects, compressed and with its original
            // size at the end. Otherwise it would be refused before any wild value is looked at.
            stream.WriteTo(raw);
            size.Write(static_cast<int32_t>(raw.bytes.size()));
            std::vector<uint8_t> data = Compress(raw.bytes, CompressionForm::RawDeflate);
            data.insert(data.end(), size.bytes.begin(), size.bytes.end());
            body.bytes = GameSettings::instance().requestMarker();
            body.Write(std::string_view("key"));
            body.Write(std::string_view(row.texts[0]));
            body.Write(std::span<const uint8_t>(data));
            const Engine::Http::Question question{"/", Engine::Http::Form{{}, {{"bytes", "", "", body.bytes}}}};
            // Asks the service directly and not through the server, so an exception that gets out
            // of it reaches the test. Any status is fine.
            ASSERT_NO_THROW(service.Answer(question)) << row.key;
        }
    }
    // After all this it must still work for the next player, and the squads must still be there.
    NewPlayer();
    EXPECT_FALSE(Result(SearchSquad("", 0)).squads.empty());
}
