/*
 * Lets the made-up players deal with the real ones. CatchUp first answers the messages and join
 * requests that are due, then visits the real players whose turn has come. A visit converts the
 * time since the player's last turn into a number of deeds, such as joining his squad or sending
 * him gold. Joining, leaving and letters go through Squads and Inbox, whose refusals Try swallows.
 * The rows given to a deed are copies from the query at the start, so a deed asks the database
 * again for what may have changed since.
 */
#include "servers/web/madeup/Company.h"

#include <algorithm>

#include "game/menus/inbox/Messages.h"
#include "game/wire/DivisionDesc.h"
#include "servers/web/Friends.h"
#include "servers/web/Inbox.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Squads.h"
#include "servers/web/madeup/Chance.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

using namespace Game;
using namespace Habits;
using namespace Zub::Service;

namespace {

constexpr size_t Suitable = 8; // how many squads or friends to choose from: those nearest to the player in strength

int64_t NumberOf(const Database::Row& player) { return player["number"]; }

// Picks one of the rows, another one each hour.
Database::Row AnyOf(std::vector<Database::Row> rows, const Database::Row& player) {
    // The empty row counts as false, which is how callers notice that there was nobody to choose.
    if (rows.empty()) return {};
    const int64_t hour = Players::now() / TimeSpan::TicksPerHour;
    // Within an hour the same player gets the same draw, so the choice only changes if the rows
    // do. A draw of 0.6 among 8 rows gives index 4.
    return std::move(rows[static_cast<size_t>(DrawOf({NumberOf(player), hour}, rows.size()))]);
}

// Runs a deed and ignores it if the service refuses it, as it would refuse the same request of a real player.
template <class Deed>
void Try(const Deed& deed) {
    // Only a Refusal is swallowed. Other errors, such as those of the database, end the whole
    // CatchUp.
    try {
        deed();
    } catch (const Refusal&) {
    }
}

} // namespace

void Company::CatchUp() {
    AnswerMessages();
    AnswerJoinRequests();
    const int64_t now = Players::now();
    // The plus before made_up changes no value, but keeps SQLite from using an index for this
    // condition.
    for (const Database::Row& player : database_.Ask(
             "SELECT * FROM players WHERE active_until > ?1 AND next_turn <= ?1 AND rank >= ?2 AND +made_up = 0"
             " ORDER BY next_turn, number",
             {now, LowestRank})) {
        Try([&] { Visit(player, {player["next_turn"], now}); });
        // Also done after a refused visit, so a player is visited at most once per Glance.
        database_.Run("UPDATE players SET next_turn = ? WHERE number = ?", {now + Glance, NumberOf(player)});
    }
}

// ---- Answers ----

void Company::AnswerMessages() {
    // A message is due once `answered` is above 0 and not in the future. The squad is read from
    // the sender's own row, so it is the one he is in now.
    for (const Database::Row& message :
         database_.Ask("SELECT messages.*, receivers.number AS receiver_number, receivers.name AS receiver_name,"
                       " senders.number AS sender_number, senders.squad AS sender_squad"
                       " FROM messages JOIN players AS receivers ON receivers.id = receiver AND receivers.made_up"
                       " JOIN players AS senders ON senders.id = sender"
                       " WHERE answered > 0 AND answered <= ? ORDER BY messages.number",
                       {Players::now()})) {
        Try([&] { Answer(message); });
        // Deleted whether the answer succeeded, was refused or wasn't needed. Otherwise the
        // message would come up again at each CatchUp.
        database_.Run("DELETE FROM messages WHERE number = ?", {message["number"].As<int64_t>()});
    }
}

void Company::Answer(const Database::Row& message) {
    const std::string sender = message["sender"];
    const std::string receiver = message["receiver"];
    switch (message["type"].As<MessageType>()) {
        case MessageType::RequestFriendship: {
            // The draw depends on the two players and not on the time, so asking the same one
            // again doesn't change his mind.
            const bool likes = ChanceOf({message["receiver_number"], message["sender_number"]}) < Willing;
            // MakeFriends only runs if he is willing. If it fails, the sender gets the same letter
            // as after a no.
            const bool accepted = likes && friends_.MakeFriends({sender, receiver});
            return Send(receiver, sender,
                        FriendshipRequestAnsweredMessage({receiver, message["receiver_name"], accepted}));
        }
        case MessageType::InvitedToSquad: {
            const std::string squad = message["sender_squad"];
            // The input takes the squad first, then the one who joins. The invitation gets no
            // letter in return.
            if (!squad.empty()) squads_.JoinSquad({squad, receiver});
            return;
        }
        default:
            return; // other messages need no answer
    }
}

void Company::AnswerJoinRequests() {
    // Each squad has a fixed delay, from FastestAnswer to one second less than SlowestAnswer. If
    // these were 20 and 60, squad number 130 would answer after 20 + 130 % 40 = 30 seconds.
    // SlowestAnswer must be the greater one, since a remainder by 0 is NULL in SQLite and would
    // select nothing.
    for (const Database::Row& request :
         database_.Ask("SELECT join_requests.*, leaders.id AS leader, squads.name, squads.icon FROM players AS leaders"
                       " JOIN squads ON squads.id = leaders.squad JOIN join_requests ON join_requests.squad = squads.id"
                       " WHERE leaders.made_up = 1 AND leaders.degree = ?1 AND NOT rejected"
                       " AND asked + (?2 + squads.number % (?3 - ?2)) * ?4 <= ?5 ORDER BY join_requests.rowid",
                       {SquadDegree::Leader, FastestAnswer, SlowestAnswer, TimeSpan::TicksPerSecond, Players::now()})) {
        // Nothing is deleted here, unlike with messages. A request comes up again as long as its
        // row exists and isn't marked as rejected.
        Try([&] { AnswerJoinRequest(request); });
    }
}

void Company::AnswerJoinRequest(const Database::Row& request) {
    AnswerJoinSquadInput answer{request["leader"], request["squad"], request["player"], true};
    if (!squads_.AnswerJoinSquad(answer)) { // the squad is full
        answer.accepted = false;
        squads_.AnswerJoinSquad(answer);
    }
    // Tells the final decision, since `accepted` has become false if the first call failed. If
    // either call throws, no letter is sent.
    Send(answer.leaderUserId, answer.requestedUserId,
         JoinRequestAnsweredMessage(
             {request["icon"], request["name"], answer.accepted ? JoinSquadState::Joined : JoinSquadState::Rejected}));
}

// ---- Visits ----

void Company::Visit(const Database::Row& player, Span since) {
    // The deeds are done in this order. `most` limits what a long absence brings at once, and what
    // exceeds it is dropped.
    constexpr struct {
        int hours;
        int most; // at once
        void (Company::*Do)(const Database::Row&);
    } Deeds[] = {
        {HoursToJoin, 3, &Company::JoinSquadOf},          {HoursToInvite, 1, &Company::InviteToSquad},
        {HoursToBefriend, 1, &Company::AskForFriendship}, {HoursToGiveGold, 1, &Company::GiveGold},
        {HoursToTakeCard, 1, &Company::TakeCard},
    };
    for (const auto& deed : Deeds) {
        const int64_t rhythm = deed.hours * TimeSpan::TicksPerHour;
        const auto phase = static_cast<int64_t>(ChanceOf({NumberOf(player), deed.hours}) * static_cast<double>(rhythm));
        // Counts the ends of periods that lie in the span. With a rhythm of 24 hours and a phase
        // of 5, a span from hour 40 to hour 70 gives 75 / 24 - 45 / 24 = 3 - 1 = 2. Two spans that
        // adjoin give the same sum as one long span, so frequent visits neither lose nor gain
        // deeds. The phase depends on the player, which spreads the deeds of different players
        // over time.
        const int64_t due = (since.to + phase) / rhythm - (since.from + phase) / rhythm;
        for (int64_t i = 0; i < std::min<int64_t>(due, deed.most); ++i) (this->*deed.Do)(player);
    }
}

// Who has refused many is asked for some days only by those whom nobody has refused yet. So who wants no strangers in
// his squad has few requests to answer, and who wants some after all still gets them.
void Company::JoinSquadOf(const Database::Row& player) {
    const std::string id = player["squad"];
    const Database::Row squad = squads_.Find(id);
    if (!squad || squad["made_up"] || squad["members"].As<int>() >= EnoughMates) return;
    // One open request at a time. It also ends the repetitions within a visit: if the first joiner
    // has to wait for an answer, the next call stops here.
    if (database_.AskOne("SELECT 1 FROM join_requests WHERE squad = ? AND NOT rejected", {id})) return;
    const int64_t lately = Players::now() - Rest;
    // No open request can exist at this point, so all rows counted here are rejected ones.
    const bool refuses = static_cast<bool>(database_.AskOne(
        "SELECT 1 FROM join_requests WHERE squad = ? GROUP BY squad HAVING count(*) >= ? AND max(asked) > ?",
        {id, ManyRefusals, lately}));
    // The join finds a candidate's request to whichever squad, so one who still waits for an
    // answer elsewhere is left out. SQLite sorts NULL first: those who have never asked come
    // before those who have, then the one whose request is oldest, and equal ones by how near they
    // are in power.
    const std::vector<Database::Row> free = database_.Ask(
        "SELECT id FROM players LEFT JOIN join_requests ON player = id WHERE made_up = 1 AND +players.squad = ''"
        " AND squad_since <= ? AND all_medals >= ? AND (player IS NULL OR (rejected AND NOT ?))"
        " ORDER BY asked, abs(power - ?), number",
        {lately, squad["min_medals"].As<int>(), refuses, player["power"].As<int>()});
    // Requiring more than FewestFree keeps some players without a squad. It also means that
    // front() exists.
    if (free.size() > FewestFree) return void(squads_.JoinSquad({id, free.front()["id"]}));
    // Those whom he has refused or removed have no squad. So who does that isn't sent others in their place.
    const int idle =
        database_.AskOne("SELECT count(*) AS count FROM players WHERE made_up = 1 AND squad = ''")["count"];
    // `idle` also counts those who rest or were refused, unlike `free`. If FewestFree were 5, with
    // 3 free and 9 idle nobody would come, while with 4 idle one would leave a lonely squad.
    if (idle <= FewestFree) JoinFromLonelySquad(squad, player);
}

// One comes from a squad without any real player. Enough stay there, also for a founder who comes back.
void Company::JoinFromLonelySquad(const Database::Row& squad, const Database::Row& player) {
    // `people = 0` selects squads without a real player, those founded by made-up ones first. As
    // members must exceed FewestMates, at least that many are left after one goes, and the leader
    // is never taken.
    const Database::Row mate = database_.AskOne(
        "SELECT players.id, squad FROM players JOIN squads ON squads.id = squad WHERE players.made_up = 1"
        " AND people = 0 AND members > ? AND degree <> ? AND squad_since <= ? AND players.all_medals >= ?"
        " ORDER BY squads.made_up DESC, abs(players.power - ?), players.number",
        {FewestMates, SquadDegree::Leader, Players::now() - Rest, squad["min_medals"].As<int>(),
         player["power"].As<int>()});
    // He must have left his old squad before he can join the new one, so a failed departure ends
    // the attempt.
    if (mate && squads_.LeaveSquad({mate["squad"], mate["id"]})) squads_.JoinSquad({squad["id"], mate["id"]});
}

void Company::InviteToSquad(const Database::Row& player) {
    // A waiting invitation blocks further ones, whoever sent it, since HasLetter compares only the
    // type. The empty message is built just to name that type.
    if (!player["squad"].As<std::string>().empty() || HasLetter(player, InvitedToSquadMessage())) return;
    std::vector<Database::Row> squads = database_.Ask(
        "SELECT squads.*, players.id AS leader, players.name AS leader_name FROM players"
        " JOIN squads ON squads.id = squad WHERE players.made_up = 1 AND degree = ? AND min_medals <= ?"
        " ORDER BY abs(squads.power / members - ?), squads.number",
        {SquadDegree::Leader, player["all_medals"].As<int>(), player["power"].As<int>()});
    // Must happen before the list is cut, or full squads would take places among the nearest ones.
    std::erase_if(squads, [](const Database::Row& squad) {
        return DivisionDesc::IsFull(squad["xp"].As<int64_t>(), squad["members"].As<int>());
    });
    if (squads.size() > Suitable) squads.resize(Suitable);
    const Database::Row squad = AnyOf(std::move(squads), player);
    if (!squad) return;
    Send(squad["leader"], player["id"],
         InvitedToSquadMessage({squad["icon"], squad["id"], squad["name"], squad["leader_name"]}));
}

void Company::AskForFriendship(const Database::Row& player) {
    const std::string id = player["id"];
    const int friends = database_.AskOne("SELECT count(*) AS count FROM friends WHERE player = ?", {id})["count"];
    // Enough friends or a request still in the inbox, from whomever, means that nobody asks.
    if (friends >= EnoughFriends || HasLetter(player, RequestFriendshipMessage())) return;
    const Database::Row other =
        AnyOf(database_.Ask("SELECT id, name FROM players WHERE made_up = 1"
                            " AND NOT EXISTS (SELECT 1 FROM friends WHERE friends.player = ?1 AND friend = id)"
                            " AND NOT EXISTS (SELECT 1 FROM blocks WHERE blocks.player = ?1 AND other = id)"
                            " ORDER BY abs(power - ?2), number LIMIT ?3",
                            {id, player["power"].As<int>(), Suitable}),
              player);
    if (other) Send(other["id"], id, RequestFriendshipMessage({other["id"], other["name"]}));
}

// One gift at a time. Those of real players don't count: a subscription card may wait in the inbox for weeks.
void Company::GiveGold(const Database::Row& player) {
    const Database::Row mate = AnyMate(player);
    const Database::Row last = database_.AskOne(
        "SELECT 1 FROM messages JOIN players ON players.id = sender WHERE receiver = ? AND type = ? AND made_up",
        {player["id"].As<std::string>(), MessageType::SendCurrency});
    if (!mate || last) return;
    // DrawOf gives 0 to MostGold - 1, so the gift is 1 to MostGold. If MostGold were 5, a draw of
    // 0.5 would give 1 + 2 = 3.
    const int32_t golds = 1 + DrawOf({NumberOf(player), Players::now()}, MostGold);
    Send(mate["id"], player["id"], SendCurrencyMessage({mate["name"], Framework::Managers::CurrencyType::Gold, golds}));
}

void Company::TakeCard(const Database::Row& player) {
    Bytes cards = player["donated_cards"];
    // A 0 marks an empty place, so the first card that isn't 0 is taken and its place stays: 0, 7,
    // 3 becomes 0, 0, 3.
    const auto card = std::ranges::find_if(cards, [](uint8_t id) { return id != 0; });
    if (card == cards.end() || !AnyMate(player)) return;
    *card = 0;
    // The row in `player` keeps the old cards. Visit must therefore not do this deed more than
    // once per visit, or the same card would earn reputation twice.
    database_.Run("UPDATE players SET donated_cards = ?, reputation = reputation + 1 WHERE number = ?",
                  {cards, NumberOf(player)});
}

// ---- Helpers ----

Database::Row Company::AnyMate(const Database::Row& player) {
    const std::string squad = player["squad"];
    // Needed because players without a squad have an empty one in their row. The query would take
    // all made-up players without a squad for mates.
    if (squad.empty()) return {};
    return AnyOf(database_.Ask("SELECT id, name FROM players WHERE made_up = 1 AND squad = ? ORDER BY number", {squad}),
                 player);
}

bool Company::HasLetter(const Database::Row& player, const GameMessage& like) {
    return static_cast<bool>(database_.AskOne("SELECT 1 FROM messages WHERE receiver = ? AND type = ?",
                                              {player["id"].As<std::string>(), like.type()}));
}

void Company::Send(const std::string& from, const std::string& to, const GameMessage& message) {
    // Type and data come from the same message object, so they can't contradict each other.
    inbox_.SendMessage({.senderId = from, .recieverId = to, .type = message.type(), .data = message.GetBinaryData()});
}

} // namespace Olvex::Servers
