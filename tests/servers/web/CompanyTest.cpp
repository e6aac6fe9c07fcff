// Tests the made-up players, as a player sees them when he plays now and then.
#include <algorithm>

#include "framework/io/SaveUtil.h"
#include "game/menus/inbox/Messages.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/DivisionDesc.h"
#include "game/wire/LeagueDesc.h"
#include "servers/web/Database.h"
#include "tests/servers/web/WebServiceTest.h"

using namespace Olvex::Game;
using Olvex::Framework::IO::SaveUtil;
using Olvex::Framework::Managers::CurrencyType;

namespace {

constexpr double Day = 24 * Hour;
constexpr double Minute = 60;

class CompanyTest : public WebServiceTest {
protected:
    // Makes a player whose rank is high enough for the made-up players to react to him.
    std::string NewVeteran() {
        NewPlayer();
        record->rank = 10;
        // The 400 medals matter to the tests that join squads, since a squad may ask for a
        // minimum.
        Save({.medals = 20, .allTimeMedals = 400, .power = 3'000, .data = SaveUtil::SaveToBinaryContent(*record)});
        return id;
    }
    // The player comes for a moment every three hours.
    void Play(int hours) {
        // The hours are rounded up to full steps of three: Play(12) makes four visits, and
        // Play(10) would too.
        for (int hour = 0; hour < hours; hour += 3) {
            clock.Advance(3 * Hour);
            LookIn();
        }
    }
    void LookIn() {
        Result(ActivateDevice());
        Result(GetMessages());
    }
    // Reads the current player's messages and unpacks those of one type. Letter needs a default
    // constructor, because an empty one tells the type to look for.
    template <class Letter>
    std::vector<Letter> Letters() {
        std::vector<Letter> letters;
        for (const MessageData& message : Result(GetMessages()).messages) {
            if (message.type != Letter().type()) continue;
            EXPECT_EQ(message.recieverId, id);
            letters.emplace_back().ReadFromBinary(message.data);
        }
        return letters;
    }
    void Write(const std::string& receiver, const GameMessage& message) {
        Result(SendMessage(receiver, message.type(), message.GetBinaryData()));
    }
    // Collects the result pages, counted from 0, until an empty one comes.
    std::vector<DivisionSquadData> Squads() {
        std::vector<DivisionSquadData> all;
        for (int page = 0;; ++page) {
            const std::vector<DivisionSquadData> squads = Result(SearchSquad("", page)).squads;
            if (squads.empty()) return all;
            all.insert(all.end(), squads.begin(), squads.end());
        }
    }

    // A second connection to the service's own database file. Tests use it to set or read what the
    // game's calls don't offer, such as a player's league.
    Olvex::Servers::Database store{Engine::Files::persistentFolder() + "/Service.db"};
};

bool IsFull(const DivisionSquadData& squad) { return DivisionDesc::IsFull(squad.xp, squad.members); }

} // namespace

TEST_F(CompanyTest, NobodyComesToEmptyTables) {
    NewPlayer();
    const BestWinnerUserDataCollection winners = Result(GetBestWinnerUsers());
    EXPECT_GE(winners.users.size(), 50u);
    EXPECT_GE(winners.absoluteUsers.size(), 50u);
    EXPECT_GE(winners.topUsers.size(), 50u);
    EXPECT_GT(winners.users.front().bestWinStreaks, 3);

    std::set<DivisionId> divisions;
    int full = 0, picky = 0, asking = 0;
    for (const DivisionSquadData& squad : Squads()) {
        divisions.insert(squad.division);
        full += IsFull(squad);
        picky += squad.minAllTimeMedals > 0;
        asking += squad.memberNeedAccepted;
        // The search result lacks the icon, message and members that are checked here, so each
        // squad is asked for separately.
        const SquadData seen = Result(GetSquadData(squad.squadId));
        EXPECT_GE(seen.icon, 1);
        EXPECT_LE(seen.icon, 147);
        EXPECT_FALSE(seen.message.empty());
        EXPECT_GT(seen.points, 0);
        std::set<SquadDegree> degrees;
        for (const SquadUserData& member : seen.members) {
            degrees.insert(member.degree);
            EXPECT_FALSE(member.isOnline);
        }
        EXPECT_GE(degrees.size(), 4u);
        EXPECT_EQ(std::ranges::count(seen.members, SquadDegree::Leader, &SquadUserData::degree), 1);
    }
    EXPECT_EQ(divisions.size(), 8u);
    // The smallest of the three counts is at least 1, so each kind of squad occurs. One squad may
    // count for several kinds.
    EXPECT_GE(std::min({full, picky, asking}), 1);
}

TEST_F(CompanyTest, HaveTheStatisticsOfTheirBattles) {
    NewPlayer();
    const std::string other = Squads().back().squadId;
    for (const auto& member : Result(GetSquadInfoData(other)).members) {
        UserInfo info;
        SaveUtil::LoadFromBinaryContent(member.info, info);
        const Statistics& stats = info.stats;
        // Strictly more battles than losses, so each member has won at least once. For the league
        // below, equality is allowed, because a member may have fought no league battle.
        EXPECT_GT(stats.totalBattles(), stats.totalLoses());
        EXPECT_GT(std::min({stats.kills(), stats.accuracy(), stats.unitDeployed(), stats.bestMedals()}), 0);
        EXPECT_GE(stats.leagueBattles(), stats.leagueLoses());
    }
}

// Three victories a day must be enough to rise from every league. Without any, a player must fall if the league has a
// lower one.
TEST_F(CompanyTest, AFewWinsADayTakeAPlayerUp) {
    constexpr int MedalsADay = 30;
    clock.Advance(14 * Day); // to a season that begins after the made-up players were made
    const std::string active = NewPlayer();
    const std::string idle = NewPlayer();
    // Champion is left out because the active player must rise by one in each round.
    for (int number = static_cast<int>(LeagueId::Bronze3); number < static_cast<int>(LeagueId::Champion); ++number) {
        SCOPED_TRACE(number);
        const auto league = static_cast<LeagueId>(number);
        for (const auto& player : {active, idle}) {
            // Puts both players into the league with no medals, so that nothing from the round
            // before counts.
            store.Run("UPDATE players SET league = ?, medals = 0, old_medals = 0 WHERE id = ?", {league, player});
        }
        const LeagueTimeCollection ends = Result(GetLeagueTimes());
        const auto own = std::ranges::find(ends.times, league, &LeagueTime::id);
        // Stops one minute before this league ends. Both players save then, and the two minutes
        // below lead to one minute after the end.
        clock.Advance((own->endTime - clock.utc).totalSeconds() - Minute);
        id = active;
        // The medals of the whole season are saved at once: a league of 7 days would give 7 * 30 =
        // 210.
        Save({.medals = MedalsADay * LeagueDesc::GetDesc(league)->durationDays});
        id = idle;
        Save({});
        clock.Advance(2 * Minute);
        // Players in leagues up to number 4 stay where they are, while one in number 5 falls to 4.
        EXPECT_EQ(static_cast<int>(Result(GetPlayerLeagueData()).leagueId), number > 4 ? number - 1 : number);
        id = active;
        EXPECT_EQ(static_cast<int>(Result(GetPlayerLeagueData()).leagueId), number + 1);
    }
}

TEST_F(CompanyTest, TheirMedalsGrowThroughASeasonAndBeginAgain) {
    NewPlayer();
    store.Run("UPDATE players SET league = ? WHERE id = ?", {LeagueId::Gold1, id});
    // Adds up the medals of everyone in the player's league, so single players may do better or
    // worse.
    const auto medals = [&] {
        int sum = 0;
        for (const LeagueUserData& user : Result(LoadPlayerLeague()).users) sum += user.medals;
        return sum;
    };
    clock.Advance(7 * Day);
    const int atFirst = medals();
    clock.Advance(6 * Day);
    const int atLast = medals();
    // The added 100 keeps a nearly empty table from passing: if the first sum is 0, the last must
    // still exceed 100.
    EXPECT_GT(atLast, 3 * atFirst + 100);
    clock.Advance(Day);
    // One day later, 14 days after the start, a new season has begun. If the sum was 900 before,
    // it must now be below 300.
    EXPECT_LT(medals(), atLast / 3);
}

// Their results must not depend on how often somebody has asked for them.
TEST_F(CompanyTest, LiveTheSameLifeEveryTime) {
    // Each run has its own clock with the same start date, its own database file and its own HTTP
    // line, so the runs differ only in how often the table is asked for.
    const auto tellAfter = [&](const std::string& file, int looks) {
        Engine::ManualClock now(Engine::DateTime(2030, 1, 1));
        Olvex::Servers::WebService other(Engine::Files::persistentFolder() + file,
                                         {GameSettings::instance().requestMarker(), "key"});
        const HttpServer line([&](const Engine::Http::Question& question) { return other.Answer(question); });
        GameSettings::instance().serverAddress = line.address();
        NewPlayer();
        for (int i = 0; i < looks; ++i) {
            // Both runs cover 30 days, in one step or in a hundred steps of 7.2 hours.
            now.Advance(30 * Day / looks);
            Result(LoadAllLeague());
        }
        // The order of the players is compared too, together with their medals and data.
        std::vector<std::tuple<std::string, int, std::vector<uint8_t>>> table;
        for (const LeagueUserData& user : Result(LoadAllLeague()).users) {
            table.emplace_back(user.userId, user.medals, user.data);
        }
        return table;
    };
    EXPECT_EQ(tellAfter("/One.db", 1), tellAfter("/Two.db", 100));
}

TEST_F(CompanyTest, AnswerWithinAMinute) {
    const std::string player = NewVeteran();
    const std::vector<DivisionSquadData> squads = Squads();
    // The squad must answer requests itself, accept the veteran's 400 medals and have room.
    // Otherwise he would join at once or be turned away for another reason.
    const auto asking = std::ranges::find_if(squads, [](const DivisionSquadData& squad) {
        return squad.memberNeedAccepted && squad.minAllTimeMedals <= 400 && !IsFull(squad);
    });
    ASSERT_NE(asking, squads.end());
    EXPECT_EQ(Result(JoinSquad(asking->squadId)).state, JoinSquadState::Requested);
    // Nobody may answer before time has passed, so the state is still Requested here.
    EXPECT_EQ(Result(GetSquadState()).state, JoinSquadState::Requested);
    clock.Advance(Minute);
    EXPECT_EQ(Result(GetSquadState()).state, JoinSquadState::Joined);
    const auto answers = Letters<JoinRequestAnsweredMessage>();
    ASSERT_EQ(answers.size(), 1u);
    EXPECT_EQ(std::tie(answers[0].squadName, answers[0].result), std::tuple(asking->name, JoinSquadState::Joined));

    int friends = 0;
    for (int number = 1'000'001; number <= 1'000'010; ++number) {
        Write(std::to_string(number), RequestFriendshipMessage({id, "Player"}));
    }
    clock.Advance(Minute);
    const auto decisions = Letters<FriendshipRequestAnsweredMessage>();
    EXPECT_EQ(decisions.size(), 10u);
    for (const auto& decision : decisions) {
        // The letter and the stored friendship have to agree, also for those who declined.
        EXPECT_EQ(Result(IsFriends(player, decision.userId)), decision.accepted);
        friends += decision.accepted;
    }
    EXPECT_GE(friends, 7);

    // At least one of the ten must have accepted, or there is no friend to name here.
    const std::string friendId =
        std::ranges::find_if(decisions, [](const auto& each) { return each.accepted; })->userId;
    Write(friendId, FriendshipBlockMessage({id, "Player"}));
    clock.Advance(Minute);
    EXPECT_TRUE(Result(IsFriendshipBlocked(friendId, player)));
    // The block is in place now, yet a new request by the same player makes them friends again a
    // minute later.
    Write(friendId, RequestFriendshipMessage({id, "Player"}));
    clock.Advance(Minute);
    EXPECT_TRUE(Result(IsFriends(player, friendId))) << "who has blocked somebody can still ask him";
}

TEST_F(CompanyTest, JoinThePlayersOwnSquad) {
    NewVeteran();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    Play(12);
    // The founder is one of the four, so at least three made-up players have come in four visits.
    EXPECT_GE(Result(GetSquadData(squad)).members.size(), 4u);

    // If the squad accepts only on request, new players wait for an answer.
    EXPECT_TRUE(Result(ModifySquad(squad, "Tigers", 3, true, CoLeaderAuthority::All, 0, "", 0)));
    Play(12);
    const std::vector<SquadUserData> asking = Result(LoadDivision(squad)).requestedJoinUsers;
    // Exactly one waits after four visits, because further players don't ask while a request is
    // open.
    ASSERT_EQ(asking.size(), 1u);
    EXPECT_TRUE(Result(AnswerJoinSquad(squad, asking[0].userId, true)));
    EXPECT_TRUE(Result(ModifySquad(squad, "Tigers", 3, false, CoLeaderAuthority::All, 0, "", 1)));

    // There is always a player without a squad who can be invited.
    Play(5 * 24);
    const size_t before = Result(GetSquadData(squad)).members.size();
    // Taken straight from the database, since the test needs the id of somebody who is free right
    // now.
    const std::string free = store.AskOne("SELECT id FROM players WHERE made_up AND squad = ''")["id"];
    Write(free, InvitedToSquadMessage({3, squad, "Tigers", "Player"}));
    clock.Advance(Minute);
    const std::vector<SquadUserData> members = Result(GetSquadData(squad)).members;
    EXPECT_EQ(members.size(), before + 1);

    const auto donates = [](const SquadUserData& member) { return member.warcards.HasDonatedCard(); };
    EXPECT_TRUE(std::ranges::any_of(members, donates));
}

// A leader may refuse whomever he likes. It must not leave his squad or those of others alone, nor may they press him.
TEST_F(CompanyTest, AskWhoHasRefusedThemOnlyNowAndThen) {
    // Makes a new veteran with a squad that accepts only on request, and returns his id with the
    // squad's. The new leader stays the current player.
    const auto found = [&](const char* name) {
        NewVeteran();
        return std::pair(id, Result(CreateNewSquad(name, 3, 0, true, "")).squadId);
    };
    std::vector<std::pair<std::string, std::string>> leaders{found("Tigers")};
    // Visits every three hours, eight times a day, and gives the same answer to all requests. It
    // returns how many there were, over all leaders together.
    const auto answer = [&](double days, bool accepts) {
        size_t requests = 0;
        for (int visit = 0; visit < 8 * days; ++visit) {
            // Time advances once for each visit and not for each leader, so all leaders live
            // through the same days.
            clock.Advance(3 * Hour);
            for (const auto& [leader, led] : leaders) {
                // Calls are made in the name of the current id, so it has to change before the
                // leader looks in and answers.
                id = leader;
                LookIn();
                for (const SquadUserData& other : Result(LoadDivision(led)).requestedJoinUsers) {
                    ++requests;
                    EXPECT_TRUE(Result(AnswerJoinSquad(led, other.userId, accepts)));
                }
            }
        }
        return requests;
    };
    EXPECT_GE(answer(3, false), 12u);
    const auto tigers = leaders.front();
    leaders = {found("Lions")};
    // Two visits are enough for a request to the new leader, although the first one has just
    // refused at least twelve.
    EXPECT_GE(answer(0.25, false), 1u);
    answer(1, true);
    EXPECT_GE(Result(GetSquadData(leaders.front().second)).members.size(), 4u) << "he has nothing against the others";

    leaders = {tigers, found("Bears")};
    // Over 224 visits the two leaders together may get at most 16 requests.
    EXPECT_LE(answer(28, false), 8 * leaders.size()) << "they want none but their friends";
    leaders = {tigers};
    // The same leader now accepts. That his squad reaches eight members shows that refusals don't
    // keep the made-up players away for good.
    answer(14, true);
    EXPECT_GE(Result(GetSquadData(tigers.second)).members.size(), 8u);
}

// Nobody else's squad may be left alone for it, nor the one that he comes back to some day.
TEST_F(CompanyTest, FollowEachFounderAlsoToHisNextSquad) {
    // Founds an open squad for the current player, lets him play, and returns the last member of
    // the list, who can become his heir.
    const auto found = [&](const char* name, int days) {
        squad = Result(CreateNewSquad(name, 3, 0, false, "")).squadId;
        Play(days * 24);
        const std::vector<SquadUserData> members = Result(GetSquadData(squad)).members;
        EXPECT_GE(members.size(), 8u) << name;
        return members.back().userId;
    };
    std::string heir;
    // After the loop, the current player, squad and heir all belong to the Bears. The other two
    // squads stay behind without visits from their founders.
    for (const char* name : {"Tigers", "Lions", "Bears"}) {
        NewVeteran();
        heir = found(name, 3);
    }
    while (Result(GetSquadData(squad)).leaderUserId != heir) Result(RaiseUpSquadMember(squad, heir));
    // The founder hands the Bears over before he leaves, so his next squad competes with the one
    // he left.
    ASSERT_TRUE(Result(LeaveSquad(squad, heir)));
    found("Wolves", 12);
    const std::vector<DivisionSquadData> squads = Squads();
    EXPECT_EQ(std::ranges::count(squads, "Bears", &DivisionSquadData::name), 1);
    // Checks every squad in the game, so the Wolves can't have been filled by emptying another
    // one.
    for (const DivisionSquadData& each : squads) EXPECT_GE(each.members, 4) << each.name;
}

TEST_F(CompanyTest, TakeThePlayersSquadUp) {
    constexpr int PointsADay = 6;
    NewVeteran();
    squad = Result(CreateNewSquad("Tigers", 3, 0, false, "")).squadId;
    record->info = Olvex::Game::UserInfo::CreateUserInfo();
    for (int day = 1; day <= 7; ++day) {
        Play(24);
        // The statistics hold the running total, while the save below gives the day's gain: 6
        // points on each of 7 days lead to 42.
        record->info->stats.allTimeSquadPoints = day * PointsADay;
        Save({.squadPoints = PointsADay,
              .data = SaveUtil::SaveToBinaryContent(*record),
              .info = SaveUtil::SaveToBinaryContent(*record->info)});
    }
    EXPECT_GT(Result(GetSquadData(squad)).division, DivisionId::Division7);
}

TEST_F(CompanyTest, ComeByThemselvesNowAndThen) {
    NewVeteran();
    Play(4 * 24);
    // The invitation isn't answered for four days, and in 32 visits no second one may follow.
    const auto invitations = Letters<InvitedToSquadMessage>();
    ASSERT_EQ(invitations.size(), 1u) << "one at a time";
    EXPECT_NE(Result(JoinSquad(invitations[0].squadId)).state, JoinSquadState::SquadIsFull);
    const auto requests = Letters<RequestFriendshipMessage>();
    ASSERT_EQ(requests.size(), 1u);
    EXPECT_TRUE(Result(MakeFriends(requests[0].userId, id)));

    clock.Advance(Minute);
    // A squad may accept at once or only after a request, so the state is checked a minute later.
    ASSERT_EQ(Result(GetSquadState()).state, JoinSquadState::Joined);
    WarcardData cards{.userId = id};
    cards.donatedCards = {7, 8, 9};
    EXPECT_TRUE(Result(SaveWarcards(cards)));
    Play(4 * 24);
    // Three cards were offered and 0 marks an empty place, so fewer than three left means that the
    // others in the squad have taken some.
    EXPECT_LT(std::ranges::count_if(Result(GetWarcardData()).donatedCards, [](uint8_t card) { return card > 0; }), 3);
    const auto gifts = Letters<SendCurrencyMessage>();
    ASSERT_EQ(gifts.size(), 1u);
    EXPECT_GE(gifts[0].count, 1);
    EXPECT_LE(gifts[0].count, 5);

    clock.Advance(365 * Day);
    Play(24);
    // The year passes without a visit. The day of visits afterwards must not bring all that could
    // have been written in between.
    EXPECT_LE(Result(GetMessages()).messages.size(), 5u) << "a year's letters would bury him";
}

TEST_F(CompanyTest, GiveGoldAlsoWhileAFriendsSubscriptionCardWaits) {
    // The second veteran is the current player at the end of this line, so the id is switched back
    // to send the first one's letter.
    const std::string friendly = NewVeteran(), busy = NewVeteran();
    id = friendly;
    Write(busy, SendCurrencyMessage({"Sara", CurrencyType::Loyalty, 30}));
    id = busy;
    Result(CreateNewSquad("Tigers", 3, 0, false, ""));
    Play(6 * 24);
    // One is the Loyalty letter from above, which still waits. The other must have come during the
    // six days, so a waiting letter of this kind doesn't hold back a gift.
    EXPECT_EQ(Letters<SendCurrencyMessage>().size(), 2u);
}
