// Some real players live on the service for weeks, together and among the made-up ones. Each does what his game offers
// him at the moment, in any order and through the game's calls. After each deed must be true what always is.
#include <cstdlib>
#include <random>

#include "engine/time/TimeSpan.h"
#include "game/menus/inbox/Messages.h"
#include "game/net/FriendCalls.h"
#include "game/net/LeagueCalls.h"
#include "game/net/SavePlayerData.h"
#include "game/net/SquadCalls.h"
#include "game/state/player/UserInfo.h"
#include "game/wire/DivisionDesc.h"
#include "servers/web/Database.h"
#include "servers/web/Players.h"
#include "tests/servers/web/WebServiceTest.h"

using namespace Olvex::Game;
using Engine::TimeSpan;
using Olvex::Framework::Managers::CurrencyType;
using Olvex::Servers::Database;
using Olvex::Servers::Players;
using enum SquadDegree;

namespace {

// The constant stands for both counters at the start, medals and all-time medals. The service
// turns the first of them into 0 with the first upload, since Live expects a new count there,
// while the all-time medals stay 400.
constexpr int FirstMedals = 400; // he is no rookie any more
// Check adds up from these what must still be there. With three people the gold in hands and
// letters is 3'000, plus what came from senders outside the story.
constexpr int FirstCards = 30, FirstGold = 1'000, GiftOfGold = 5;
constexpr int64_t TimeToFight = 5 * TimeSpan::TicksPerHour; // whoever has less of it is no hostage for it

// Medals or squad points, which begin anew with each season and in each squad.
struct Count {
    // For points it also holds the time since when he is in the squad, so that a return to the
    // same squad is a new count.
    std::string name; // of the league or squad
    // When the season of this count ends, as the service had it at the last upload. Follow
    // compares it with the present time to see whether the old value still goes on.
    int64_t until = 0;
    int value = 0;
};

// One player as the test knows him. The record is what his game holds and uploads. The other
// fields are the test's own books, kept from his deeds and the answers that he gets, and Check and
// Upload compare the service with them.
struct Person {
    std::string id;
    std::shared_ptr<UserData> record = UserData::CreateUserData();
    bool hasAsked = false; // to join a squad
    int gold = FirstGold;
    int cards = FirstCards, taken = 0;
    // Zero lets him take his first card at once. TakeCard then moves it four hours ahead.
    int64_t nextCard = 0; // when he may take another one
    // For Check: the latest end of captivity that has been seen, and since when he has been able
    // to fight. Both begin with 0, so his first captivity passes the test of TimeToFight.
    int64_t caughtUntil = 0, freeSince = 0;
    int allMedals = FirstMedals;
    Count medals, points;
    std::set<std::string> invasions; // whose results he has got
};

// Live builds a world from a seed, then lets time pass, draws a person and a deed, runs it and
// calls Check. A deed works through me_, id and record, which Be sets for the one who acts, and
// through division_, which Look fills. The books in people_, made_ and shares_ must be kept by the
// same deed that changes the service, or Check reports a loss that isn't there.
class Together : public WebServiceTest, public testing::WithParamInterface<int> {
protected:
    struct Deed {
        const char* name;
        // A pointer to a method, so that Live can draw a deed by its number and still tell its
        // name in the story.
        void (Together::*run)();
    };
    static const Deed Deeds[];

    void Live(uint32_t seed, int deeds);

private:
    std::string squadId() const override { return record->squadId(); }

    // The count must not be zero. All choices come from the one generator, so a seed tells the
    // same story again; another draw in between changes everything after it.
    int Draw(size_t count) { return static_cast<int>(chance_() % count); }
    template <class T>
    const T* Any(const std::vector<T>& all) {
        // An empty list gives null and uses up no draw. The pointer leads into the list itself, so
        // it holds only as long as that list is neither changed nor replaced.
        return all.empty() ? nullptr : &all[static_cast<size_t>(Draw(all.size()))];
    }
    Person& Other() {
        // The step from his own place is 1 to size - 1, so he never meets himself. With three
        // people, himself at 2 and a remainder of 1, it is (2 + 1 + 1) % 3 = 1. It takes at least
        // two people; Live makes three to five.
        return people_[(static_cast<size_t>(me_ - people_.data()) + 1 + chance_() % (people_.size() - 1)) %
                       people_.size()];
    }
    void Be(Person& person);

    // Takes the changes since the last upload, not the totals. The caller must have added them to
    // the record before, because that is what is sent.
    void Upload(int medals = 0, int points = 0);
    void Follow(Count& count, const char* question, int change);
    const SquadUserData* Look(); // at his squad. Returns his own row, or none if he is no member any more
    const SquadData& Squad() const { return division_.playerSquad; }
    static bool IsCaptive(const SquadUserData& member) {
        // The end may stay in the row after it has passed, so a value other than zero alone
        // doesn't make a hostage.
        return member.hostageEndTime != 0 && member.hostageEnd().ticks() > Players::now();
    }
    void Join(const std::string& wanted);
    void Claim(const InvasionRewardData& result);
    void Read(const MessageData& message);
    void Write(const std::string& receiver, const GameMessage& message) {
        Result(SendMessage(receiver, message.type(), message.GetBinaryData()));
    }

    // ---- Deeds ----

    void FightRanked();
    void StartTheGame();
    void FoundSquad();
    void SeekSquad();
    void LookAtRequest();
    void LeaveSquad();
    void AnswerRequests();
    void CommandMember();
    void ChangeSquad();
    void FightInvader();
    void SendInvader();
    void FreeMate();
    void LendCard();
    void TakeBackCards();
    void TakeCard();
    void ReadInbox();
    void TakeRewards();
    void MeetFriend();
    void GiveGold();
    void InviteToSquad();
    void LookAround();

    void Check();

    std::mt19937 chance_;
    // A connection of the test's own to the file that the service uses. With it Follow and Check
    // read what no call of the game would tell.
    std::unique_ptr<Database> store_;
    std::vector<Person> people_;
    // Points into people_, which therefore must not grow or shrink while a world lives.
    Person* me_ = nullptr;
    DivisionData division_;
    // Letters with gold from senders who aren't among people_ add to this when they are read.
    // Gifts between people_ don't, since the giver has paid for them.
    int64_t made_ = 0; // gold that came into the world
    int squads_ = 0;
    std::map<std::string, int> shares_; // of the rewards for invaders
};

// Each line has the same chance, so a deed that stands here twice is twice as likely: a ranked
// battle comes up in 2 of 23 draws, and so does the lending of a card.
const Together::Deed Together::Deeds[] = {
    {"fights", &Together::FightRanked},
    {"wins or loses again", &Together::FightRanked},
    {"starts the game", &Together::StartTheGame},
    {"founds a squad", &Together::FoundSquad},
    {"seeks a squad", &Together::SeekSquad},
    {"looks at his request", &Together::LookAtRequest},
    {"leaves his squad", &Together::LeaveSquad},
    {"answers requests", &Together::AnswerRequests},
    {"commands a member", &Together::CommandMember},
    {"changes the squad", &Together::ChangeSquad},
    {"fights the invader", &Together::FightInvader},
    {"sends an invader", &Together::SendInvader},
    {"frees a mate", &Together::FreeMate},
    {"lends a card", &Together::LendCard},
    {"lends another card", &Together::LendCard},
    {"takes his cards back", &Together::TakeBackCards},
    {"takes a card", &Together::TakeCard},
    {"reads his inbox", &Together::ReadInbox},
    {"takes rewards", &Together::TakeRewards},
    {"meets a friend", &Together::MeetFriend},
    {"gives gold", &Together::GiveGold},
    {"invites to his squad", &Together::InviteToSquad},
    {"looks around", &Together::LookAround},
};

// ---- What the game does by itself ----

void Together::Be(Person& person) {
    // All people play from this one process. The whole identity has to change together: the calls
    // are made with id, the uploads with record, and the books with me_.
    me_ = &person;
    id = person.id;
    record = person.record;
    ActivateDevice::ForgetAccount();
    EXPECT_TRUE(Result(ActivateDevice()));
}

// Now and then the answer is lost. The service must then still count right, and his game be told with the next one.
void Together::Upload(int medals, int points) {
    // Each upload carries a higher number than the one before, also when the answer to that one
    // was lost.
    record->serverVersion = record->serverVersion() + 1;
    SavePlayerData upload(*record, "");
    // After a lost battle the answer is always heard, and nothing is drawn. Otherwise 0 out of 0
    // to 4 means that it gets lost, so one in five.
    const bool isHeard = medals < 0 || Draw(5) > 0;
    if (!isHeard) id.clear(); // the game ignores answers for others
    ASSERT_TRUE(Ask(upload));
    // Must come back before Follow, which asks the database for this id.
    id = me_->id;
    // The medals don't fall below zero: with 5 left, a defeat of 8 leaves 0, not -3.
    me_->allMedals = std::max(me_->allMedals + medals, 0);
    // Also after a lost answer. The service has received the upload and must have counted it,
    // although the game doesn't know that yet.
    Follow(me_->medals,
           "SELECT CAST(league AS TEXT) AS name, medals AS value, end_time AS until FROM players"
           " JOIN seasons ON kind = 0 AND seasons.id = league WHERE players.id = ?",
           medals);
    Follow(me_->points,
           "SELECT squad || ' ' || squad_since AS name, squad_points AS value, end_time AS until FROM players"
           " JOIN squads ON squads.id = squad JOIN seasons ON kind = 1 AND seasons.id = division WHERE players.id = ?",
           points);
    // The record still has the numbers from before the answer, so there is nothing to compare. The
    // next answer that he hears must bring them up to the books, with both changes in them.
    if (!isHeard) return;
    EXPECT_EQ(record->allTimeMedals(), me_->allMedals);
    EXPECT_EQ(record->medals(), me_->medals.value);
    EXPECT_TRUE(squadId().empty() || record->squadPoints() == me_->points.value);
}

void Together::Follow(Count& count, const char* question, int change) {
    // Expects the columns name, value and until. Without a row, as for the points of somebody
    // without a squad, the count is emptied, and the next one begins with 0.
    const Database::Row row = store_->AskOne(question, {id});
    if (!row) return void(count = {});
    const Count now{row["name"], row["until"], row["value"]};
    // The end is the old one, from the last upload. In the same season 400 and a change of 10 must
    // give 410. After its end, or in another league or squad, it must be 10, and a defeat of 8
    // gives 0. The very first count has no name and so begins with 0.
    const bool goesOn = now.name == count.name && Players::now() < count.until;
    EXPECT_EQ(now.value, std::max((goesOn ? count.value : 0) + change, 0)) << question;
    count = now;
}

// Most deeds in a squad begin with this, since others may have removed him or changed his degree
// meanwhile. The row that it returns lies in division_, so the next call makes it invalid; what is
// needed longer must be copied.
const SquadUserData* Together::Look() {
    if (squadId().empty()) return nullptr;
    division_ = Result(LoadDivision(squadId()));
    // The service gives no squad of his to somebody who is no member any more. That is how his
    // game learns that he was removed.
    if (Squad().squadId != squadId()) {
        record->squadId = "";
        return nullptr;
    }
    const auto own = std::ranges::find(Squad().members, id, &SquadUserData::userId);
    // Live catches this and reports it with the story.
    if (own == Squad().members.end()) throw std::runtime_error("he isn't listed in his squad");
    record->squadPoints = own->points;
    return &*own;
}

void Together::StartTheGame() {
    const PlayerLoadData answer = Result(GetPlayerData());
    EXPECT_EQ(answer.state, PlayerState::Normal);
    // The start of the game replaces all that the record may have missed through lost answers by
    // what the service has.
    record->medals = answer.medals;
    record->squadPoints = answer.squadPoints;
    record->squadId = answer.squadId;
    record->allTimeMedals = answer.totalMedals;
    EXPECT_EQ(answer.totalMedals, me_->allMedals);
}

// At all tables. He must stand in that of his league, with his medals.
void Together::LookAround() {
    const LeagueData league = Result(LoadPlayerLeague());
    const auto own = std::ranges::find(league.users, id, &LeagueUserData::userId);
    if (own == league.users.end()) throw std::runtime_error("he isn't listed in his league");
    // The medals in the table must agree with the other call that tells them, and the all-time
    // ones with the books.
    EXPECT_EQ(std::tuple(own->medals, own->allTimeMedals),
              std::tuple(Result(GetPlayerLeagueData()).medals, me_->allMedals));
    EXPECT_FALSE(Result(LoadAllLeague()).users.empty() || Result(GetBestWinnerUsers()).topUsers.empty());
    // The answer isn't looked at. It is enough that the service has one for him at any time.
    Result(FindOpponent());
    if (!Look()) return;
    Result(GetBestSquadUsers(division_.id));
    EXPECT_EQ(Result(GetSquadInfoData(squadId())).members.size(), Squad().members.size());
    EXPECT_EQ(std::ranges::count(division_.squads, squadId(), &DivisionSquadData::squadId), 1);
}

void Together::FightRanked() {
    const SquadUserData* own = Look();
    // Three of five battles are won. A victory brings 10 medals and, unless he is a hostage, 3
    // squad points; a defeat costs 8 medals and no points.
    const bool wins = Draw(5) > 1;
    const int medals = wins ? 10 : -8;
    const int points = wins && !(own && IsCaptive(*own)) ? 3 : 0;
    Result(BattleStarted());
    clock.Advance(150);
    Result(BattleFinished(wins ? 1 : -1));
    // The record holds totals, and they must contain the battle before Upload sends them. Upload
    // gets the same changes for the books.
    record->medals = record->medals() + medals;
    record->allTimeMedals = record->allTimeMedals() + medals;
    record->squadPoints = record->squadPoints() + points;
    record->info->stats.allTimeSquadPoints = record->info->stats.allTimeSquadPoints() + points;
    Upload(medals, points);
}

// ---- Squads ----

void Together::FoundSquad() {
    if (!squadId().empty() || me_->hasAsked) return;
    // The counter keeps the names apart within a world. So a refusal of the name can't be an
    // accident and is a failure.
    const std::string name = "Squad " + std::to_string(++squads_);
    // The draw decides whether the squad lets people in at once or only on request, so that both
    // ways into a squad are used.
    const CreateSquadOutput squad = Result(CreateNewSquad(name, 3, 0, Draw(2) == 0, ""));
    EXPECT_EQ(squad.result, CreateSquadResult::Success);
    record->squadId = squad.squadId;
}

void Together::SeekSquad() {
    // Whoever waits for an answer doesn't look for another squad by himself. He may still follow
    // an invitation, which Join has to cope with.
    if (!squadId().empty() || me_->hasAsked) return;
    const std::vector<DivisionSquadData> found = Result(SearchSquad("", Draw(2))).squads;
    const DivisionSquadData* squad = Any(found);
    if (squad && squad->minAllTimeMedals <= record->allTimeMedals()) Join(squad->squadId);
}

void Together::Join(const std::string& wanted) {
    const JoinSquadOutput answer = Result(JoinSquad(wanted));
    if (answer.state == JoinSquadState::Joined) record->squadId = answer.squadId;
    if (answer.state == JoinSquadState::Requested) me_->hasAsked = true;
    // Somebody has accepted his request before he looked at it. This is right only if he had one,
    // and LookAtRequest then tells his game which squad it was.
    const bool isElsewhere =
        answer.state == JoinSquadState::AlreadyJoined || answer.state == JoinSquadState::JoinedAnotherSquad;
    EXPECT_TRUE(!isElsewhere || me_->hasAsked) << "nobody has told him";
    if (isElsewhere) LookAtRequest();
}

void Together::LookAtRequest() {
    if (!squadId().empty() || !me_->hasAsked) return;
    const SquadState state = Result(GetSquadState());
    if (state.state == JoinSquadState::Joined) record->squadId = state.squadId;
    // Joined and refused both end the waiting. If he still waits, he withdraws the request in one
    // of two cases.
    me_->hasAsked = state.state == JoinSquadState::Requested;
    if (!me_->hasAsked || Draw(2) > 0) return;
    EXPECT_TRUE(Result(ClearJoinSquadRequest()));
    me_->hasAsked = false;
}

// Whoever leads others names a successor. Whoever has fought the invader stays until he is gone.
void Together::LeaveSquad() {
    const SquadUserData* own = Look();
    if (!own || own->damage > 0) return;
    // His own id stands for no successor, as for a plain member or for a leader who is alone.
    std::string heir = id;
    if (own->degree == Leader && Squad().members.size() > 1) {
        const SquadUserData* chosen = Any(Squad().members);
        if (chosen == own || IsCaptive(*chosen)) return;
        heir = chosen->userId;
        // One call raises by a step, and how many steps it takes depends on the heir's degree. So
        // the service is asked after each one whether he leads already.
        while (Result(GetSquadData(squadId())).leaderUserId != heir) {
            ASSERT_TRUE(Result(RaiseUpSquadMember(squadId(), heir)));
        }
    }
    // Needs the full name, since LeaveSquad alone would mean this method here.
    EXPECT_TRUE(Result(ZubClient::LeaveSquad(squadId(), heir)));
    record->squadId = "";
    // The points belonged to the squad. The upload tells the service at once that the game has
    // reset them, or those of the next squad would be counted from the wrong number.
    record->squadPoints = 0;
    Upload();
}

void Together::AnswerRequests() {
    const SquadUserData* own = Look();
    if (!own || (own->degree != Leader && own->degree != CoLeader)) return;
    // The leader may accept anybody, a co-leader only if the squad's settings allow it to him.
    if (own->degree != Leader && !Has(Squad().coAuthority, CoLeaderAuthority::AcceptNewMembers)) return;
    for (const SquadUserData& other : division_.requestedJoinUsers) {
        const bool isFull = DivisionDesc::IsFull(Squad().xp, static_cast<int>(Squad().members.size()));
        const bool accepts = Draw(3) > 0 && !isFull;
        EXPECT_TRUE(Result(AnswerJoinSquad(squadId(), other.userId, accepts)));
        Look();
    }
}

void Together::CommandMember() {
    const SquadUserData* own = Look();
    const SquadUserData* other = own ? Any(Squad().members) : nullptr;
    if (!other || other == own || own->degree != Leader || IsCaptive(*other)) return;
    // 0 removes, 1 degrades, 2 and 3 raise. The lines below call the service only if the wish is
    // theirs and the member's state allows it: a wish of 1 for a private asks nothing and passes.
    const int wish = Draw(4);
    const std::string member = other->userId;
    EXPECT_TRUE(wish != 0 || other->points >= 850 || Result(KickPlayerSquad(squadId(), member)));
    EXPECT_TRUE(wish != 1 || other->degree == Private || Result(DowngradeSquadMember(squadId(), member)));
    EXPECT_TRUE(wish < 2 || other->degree == CoLeader || Result(RaiseUpSquadMember(squadId(), member)));
}

void Together::ChangeSquad() {
    const SquadUserData* own = Look();
    if (!own || own->degree != Leader) return;
    // The counter comes from the Look just before. The service refuses a change that was made from
    // an older state of the squad.
    EXPECT_TRUE(Result(ModifySquad(squadId(), Squad().name, 1 + Draw(100), Draw(2) == 0, CoLeaderAuthority::All,
                                   100 * Draw(3), "Hello", Squad().changeCounter)));
}

void Together::InviteToSquad() {
    const SquadUserData* own = Look();
    if (!own || own->degree == Private) return;
    // Half of the invitations go to somebody made up, who isn't one of the people here, and half
    // to one of the others, who may accept it in ReadInbox.
    const std::string anybody = store_->AskOne("SELECT id FROM players WHERE made_up ORDER BY random()")["id"];
    Write(Draw(2) == 0 ? anybody : Other().id,
          InvitedToSquadMessage({Squad().icon, squadId(), Squad().name, record->playerName()}));
}

// ---- Invasions ----

void Together::FightInvader() {
    const SquadUserData* own = Look();
    const InvasionData& invasion = Squad().invasion;
    if (!own || invasion.invasionId.empty() || own->invasionDisable || IsCaptive(*own)) return;
    if (Engine::DateTime::FromBinary(invasion.startTime).ticks() > Players::now()) return;
    // A copy, because invasion refers to division_, which the second Look replaces.
    const std::string fought = invasion.invasionId;
    const int before = own->damage;
    EXPECT_TRUE(Result(SubmitInvatsionBattle(100 + Draw(4'000), fought)));
    own = Look();
    // Either his blow was the last one and the invader is gone, or it must show in his own damage.
    EXPECT_TRUE(Squad().invasion.invasionId != fought || own->damage > before);
}

void Together::SendInvader() {
    const std::vector<DivisionSquadData> found = Result(SearchSquad("", 0)).squads;
    const DivisionSquadData* target = Any(found);
    if (!Look() || target->squadId == squadId()) return;
    // The service may say no, for example if the target has an invader already. But once it has
    // said yes, the next call must succeed.
    if (!Result(CanCreateInvasion(InvadeType::SniperMan, target->squadId))) return;
    EXPECT_TRUE(Result(CreateInvasion(InvadeType::SniperMan, target->squadId)));
}

void Together::FreeMate() {
    if (!Look()) return;
    // Frees the first hostage whom he finds, who may also be himself.
    for (const SquadUserData& member : Squad().members) {
        if (!IsCaptive(member)) continue;
        EXPECT_GT(Result(GetFreeHostagedCost(member.userId)), 0);
        EXPECT_TRUE(Result(FreeHostagedUser(member.userId)));
        return;
    }
}

// ---- Cards ----

void Together::LendCard() {
    if (!Look() || me_->cards == 0) return;
    WarcardData lent = Result(GetWarcardData());
    lent.Rearrange();
    const int slot = lent.GetFirstEmptySlot();
    if (slot < 0) return;
    // Any number but 0 would do, as 0 means an empty place.
    lent.donatedCards[static_cast<size_t>(slot)] = 7;
    EXPECT_TRUE(Result(SaveWarcards(lent)));
    // The card has moved from his hand into the pool, so the sum in Check stays the same.
    --me_->cards;
}

void Together::TakeBackCards() {
    if (!Look() || Draw(3) > 0) return;
    WarcardData lent = Result(GetWarcardData());
    // The pool has eight places. If five of them are empty, three cards come back. Those that a
    // mate has taken are not among them; they remain in his reputation.
    me_->cards += 8 - static_cast<int>(std::ranges::count(lent.donatedCards, 0));
    lent.donatedCards = {};
    EXPECT_TRUE(Result(SaveWarcards(lent)));
}

void Together::TakeCard() {
    if (!Look() || me_->nextCard > Players::now()) return;
    for (const SquadUserData& member : Squad().members) {
        WarcardData lent = Result(GetWarcardData(member.userId));
        const auto card = std::ranges::find_if(lent.donatedCards, [](uint8_t each) { return each != 0; });
        if (member.userId == id || card == lent.donatedCards.end()) continue;
        *card = 0;
        // The owner's reputation counts the cards that others took from his pool. If he had 29 in
        // hand and one in the pool, it is 29 + 0 + 1 afterwards, still 30.
        ++lent.reputation;
        EXPECT_TRUE(Result(SaveWarcards(lent)));
        me_->nextCard = Players::now() + 4 * TimeSpan::TicksPerHour;
        // His hand and the number that he took grow together. With 31 cards, one of them taken,
        // his own sum is still 30 + 1.
        ++me_->cards;
        ++me_->taken;
        return;
    }
}

// ---- Letters, friends and rewards ----

void Together::ReadInbox() {
    const MessageCollectionData inbox = Result(GetMessages());
    // All are read before they are marked, and both happen within the deed. In between, a gift
    // would be counted twice, in his hand and in the letter; Check comes only after it.
    for (const MessageData& message : inbox.messages) Read(message);
    Result(ReadMessages(inbox));
}

void Together::Read(const MessageData& message) {
    if (message.type == MessageType::SendCurrency) {
        SendCurrencyMessage gift;
        gift.ReadFromBinary(message.data);
        me_->gold += gift.count;
        const bool isFromPerson = std::ranges::count(people_, message.senderId, &Person::id) > 0;
        // The gold of a person was taken from him when he wrote. Any other gift is new in the
        // world.
        if (!isFromPerson) made_ += gift.count;
    }
    if (message.type == MessageType::RequestFriendship && !Result(IsFriendshipBlocked(message.senderId, id))) {
        // 0 refuses and blocks, 1 refuses, 2 and 3 accept. If he accepts but the friendship can't
        // be made any more, no answer is sent.
        const int answer = Draw(4);
        const bool isAccepted =
            answer > 1 && Result(MakeFriends(message.senderId, id)); // he may have thought better of it
        if (isAccepted || answer < 2) {
            Write(message.senderId, FriendshipRequestAnsweredMessage({id, record->playerName(), isAccepted}));
        }
        if (answer == 0) Write(message.senderId, FriendshipBlockMessage({id, record->playerName()}));
    }
    if (message.type == MessageType::InvitedToSquad && squadId().empty() && Draw(2) == 0) {
        InvitedToSquadMessage invitation;
        invitation.ReadFromBinary(message.data);
        Join(invitation.squadId);
    }
}

void Together::MeetFriend() {
    const std::vector<FriendUserData> friends = Result(GetFriends()).friends;
    Person& other = Other();
    const auto known = std::ranges::find(friends, other.id, &FriendUserData::userId);
    if (known == friends.end()) return Write(other.id, RequestFriendshipMessage({id, record->playerName()}));
    if (Draw(4) == 0) {
        EXPECT_TRUE(Result(CancelFriendship(id, other.id, Draw(2) == 0)));
        return Write(other.id, FriendshipCanceledMessage({id, record->playerName()}));
    }
    // Kept because Be moves me_ to the other one, and he must be himself again afterwards.
    Person& self = *me_;
    clock.Advance(150);
    // Both report the same battle, which the other one has won. It must raise his victories by
    // one, not by two.
    EXPECT_TRUE(Result(RegisterFriendsBattle(other.id, false)));
    Be(other);
    EXPECT_TRUE(Result(RegisterFriendsBattle(self.id, true)));
    Be(self);
    EXPECT_EQ(Result(GetBattleInfo({other.id})).friends.at(0).wins, known->wins + 1);
}

void Together::GiveGold() {
    Person& other = Other();
    if (me_->gold < GiftOfGold || !Result(IsFriends(id, other.id))) return;
    // Paid at once. Until the other one reads the letter, Check finds the gold among the messages.
    me_->gold -= GiftOfGold;
    Write(other.id, SendCurrencyMessage({record->playerName(), CurrencyType::Gold, GiftOfGold}));
}

void Together::TakeRewards() {
    const RewardData rewards = Result(GetRewards());
    RewardsTaked claim;
    // Claims just what the service has offered as not yet taken. The answer must be yes, also when
    // there is nothing at all to claim.
    claim.request.league = !rewards.league.taked;
    claim.request.division = !rewards.division.taked;
    claim.request.invasion = !rewards.invasion.taked;
    claim.request.dieHard = !rewards.dieHard.taked;
    ASSERT_TRUE(Ask(claim));
    EXPECT_TRUE(claim.result());
    if (claim.request.invasion) Claim(rewards.invasion);
}

void Together::Claim(const InvasionRewardData& result) {
    // The same result must not pay twice, however often he asks for his rewards.
    EXPECT_TRUE(me_->invasions.insert(result.invasionId).second) << "he has already got it";
    const Database::Row invasion =
        store_->AskOne("SELECT reward FROM invasions WHERE number = ?", {std::stoll(result.invasionId)});
    // All shares of one invasion, claimed by whomever and whenever, must stay within the reward
    // that was set for it.
    EXPECT_LE(shares_[result.invasionId] += result.userReward, invasion["reward"].As<int>());
}

// ---- What must always be true ----

void Together::Check() {
    // Each question asks for somebody who breaks a rule, so an answer without a row is the good
    // one. They cover the made-up players and squads too: one leader in each squad, points that
    // add up, friendships that go both ways and aren't blocked, and no open invasion without a
    // target or with a beaten invader.
    constexpr const char* Never[] = {
        "SELECT id FROM squads WHERE (SELECT count(*) FROM players WHERE squad = squads.id AND degree = 3) <> 1",
        "SELECT id FROM players WHERE squad <> '' AND squad NOT IN (SELECT id FROM squads)",
        "SELECT id FROM players WHERE squad = '' AND degree <> 0",
        "SELECT id FROM squads WHERE points <> (SELECT sum(squad_points) FROM players WHERE squad = squads.id)",
        "SELECT id FROM players JOIN join_requests ON player = id WHERE players.squad <> ''",
        "SELECT player AS id FROM join_requests WHERE squad NOT IN (SELECT id FROM squads)",
        "SELECT player AS id FROM friends AS one WHERE NOT EXISTS"
        " (SELECT 1 FROM friends WHERE player = one.friend AND friend = one.player)",
        "SELECT player AS id FROM friends NATURAL JOIN (SELECT player, other AS friend FROM blocks)",
        "SELECT target AS id FROM invasions WHERE NOT finished AND (target NOT IN (SELECT id FROM squads)"
        " OR health <= (SELECT ifnull(sum(damage), 0) FROM invasion_damage WHERE invasion = number))",
        "SELECT id FROM players WHERE medals < 0 OR all_medals < 0 OR squad_points < 0",
    };
    for (const char* statement : Never) {
        const Database::Row row = store_->AskOne(statement);
        if (row) ADD_FAILURE() << row["id"].As<std::string>() << ": " << statement;
    }

    // Gifts that are still on their way. Each of them holds the same amount, so counting them is
    // enough.
    int64_t gold = GiftOfGold * store_
                                    ->AskOne(
                                        "SELECT count(*) AS count FROM messages WHERE type = ? AND sender IN"
                                        " (SELECT id FROM players WHERE NOT made_up)",
                                        {MessageType::SendCurrency})["count"]
                                    .As<int64_t>();
    for (Person& person : people_) {
        const Database::Row row = store_->AskOne("SELECT * FROM players WHERE id = ?", {person.id});
        gold += person.gold;
        const Database::Bytes lent = row["donated_cards"];
        const auto inPool = std::ranges::count_if(lent, [](uint8_t card) { return card != 0; });
        EXPECT_EQ(person.cards + inPool + row["reputation"].As<int>(), FirstCards + person.taken)
            << "each card is his, in the pool, or was taken by a mate";

        const int64_t until = row["hostage_until"];
        // The end lies later than any seen before, so he has been caught anew.
        if (until > person.caughtUntil) {
            // Captivity lasts a day, so it began a day before its end.
            const int64_t caught = until - TimeSpan::TicksPerDay;
            EXPECT_GE(caught - person.freeSince, TimeToFight) << "he had no time to fight";
            // Free again from that moment, unless a mate helps him out earlier.
            person.caughtUntil = person.freeSince = until;
        } else if (until == 0) {
            // A mate has freed him, so his time to fight began now and not at the planned end. If
            // he was caught at hour 100 until 124 and freed at 110, he may be taken again from
            // hour 115 on. For those who were free anyway, the earlier time stays.
            person.freeSince = std::min(person.freeSince, Players::now());
        }
    }
    EXPECT_EQ(gold, made_ + FirstGold * static_cast<int64_t>(people_.size()));
}

void Together::Live(uint32_t seed, int deeds) {
    const std::string file = Engine::Files::persistentFolder() + "/" + std::to_string(seed) + ".db";
    Olvex::Servers::WebService world(file, {GameSettings::instance().requestMarker(), "key"});
    // The calls go straight to the service in this process and not over the network, so many weeks
    // take little time.
    Engine::Http::Replace([&](const Engine::Http::Question& question) { return world.Answer(question); });
    store_ = std::make_unique<Database>(file);
    chance_.seed(seed);
    people_.assign(3 + seed % 3, {});
    shares_.clear();
    made_ = squads_ = 0;
    for (Person& person : people_) {
        // All were made as copies of one Person and so share his record. Each needs one of his
        // own, or they would overwrite each other's name and medals.
        person.record = UserData::CreateUserData();
        person.record->info = UserInfo::CreateUserInfo();
        person.record->rank = 10;
        person.record->xp = 50'000;
        // Before Be, which activates the device for this id.
        person.id = Result(RequestNewId());
        person.record->userId = person.id;
        person.record->playerName = "Player " + person.id;
        Be(person);
        record->medals = record->allTimeMedals = FirstMedals;
        Upload();
    }
    // Holds the last 25 deeds, to be told after a failure.
    std::deque<std::string> story;
    for (int i = 0; i < deeds && !HasFailure(); ++i) {
        // Mostly up to an hour, but one time in four up to 30 hours. That is about four hours on
        // average, so 300 deeds take some seven weeks, enough for many seasons and invasions.
        clock.Advance(Draw(4) == 0 ? Draw(30 * 3'600) : Draw(3'600));
        Person& person = people_[static_cast<size_t>(Draw(people_.size()))];
        const Deed& deed = Deeds[Draw(std::size(Deeds))];
        // Written down before it is done, so the deed that fails is the last one in the story.
        story.push_back(person.id + " " + deed.name + " at " + clock.utc.ToText("MM-dd HH:mm"));
        if (story.size() > 25) story.pop_front();
        try {
            Be(person);
            (this->*deed.run)();
            // Also after deeds that did nothing, since the time that has passed may have ended a
            // season or an invasion.
            Check();
        } catch (const std::exception& fault) {
            ADD_FAILURE() << fault.what();
        }
    }
    if (!HasFailure()) return;
    std::string told;
    for (const std::string& line : story) told += "\n  " + line;
    ADD_FAILURE() << "That was seed " << seed << ". The last deeds:" << told;
}

// Four tests share the worlds, so that they can run side by side.
INSTANTIATE_TEST_SUITE_P(Worlds, Together, testing::Range(0, 4));

} // namespace

TEST_P(Together, TheyLiveForWeeksAndNobodyLosesWhatIsHis) {
    // Each test takes every fourth seed from its own number on: with 200 worlds, number 1 lives
    // through 1, 5, 9 and so on up to 197. Without the variable, each has just one.
    const uint32_t worlds = std::getenv("OLVEX_SWEEP") ? 200 : 4;
    for (auto seed = static_cast<uint32_t>(GetParam()); seed < worlds && !HasFailure(); seed += 4) Live(seed, 300);
}
