/*
 * Answers the game's requests about squads: founding, changing, finding and showing them, joining
 * and leaving, degrees and warcards. Offer ties the request names to the methods. Those that
 * change a squad or its members load the acting player from the database and check his membership
 * and degree there, instead of believing the request. A player's membership is the squad column of
 * his row, empty for none, and it is written here only by PutInto, which also resets his points
 * and removes his request to join. Squads rely on having one leader, so he can leave only as the
 * last member, and then the squad is dissolved.
 */
#include "servers/web/Squads.h"

#include <algorithm>
#include <cmath>

#include "engine/text/Text.h"
#include "framework/text/persian/PlainLetters.h"
#include "game/wire/DivisionDesc.h"
#include "servers/web/Invasions.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Seasons.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using enum SquadDegree;

namespace {

constexpr int PageLength = 20;
constexpr int BestMembers = 50;
constexpr int MostRequests = 50;   // requests to join in one answer; the others follow when these are answered
constexpr size_t ShortestName = 3; // characters
constexpr size_t LongestName = 20;

// Sorted from the lowest to the highest.
constexpr std::array Degrees = {Private, Corporal, Sergeant, SergeantMajor, Lieutenant, Captain,
                                Major,   Colonel,  General,  CoLeader,      Leader};

// Gives 0 for Private up to 10 for Leader, so that degrees can be compared and stepped through.
// The enum's own values aren't used for this. Each degree must be in Degrees: one that isn't would
// get 11 and rank above the leader.
size_t PlaceOf(SquadDegree degree) {
    return static_cast<size_t>(std::find(Degrees.begin(), Degrees.end(), degree) - Degrees.begin());
}

SquadDegree DegreeOf(const Database::Row& player) { return player["degree"]; }

// An empty id never matches. Players without a squad have an empty one too, and would otherwise
// count as members of it.
bool IsIn(const Database::Row& player, const std::string& squadId) {
    const std::string squad = player["squad"];
    return !squadId.empty() && squad == squadId;
}

// The limit is no fixed number: it depends on the squad's xp as well as on its members.
bool IsFull(const Database::Row& squad) {
    const int64_t xp = squad["xp"];
    return DivisionDesc::IsFull(xp, squad["members"]);
}

// The short form for lists. The points are those of the squad's row; LoadDivision replaces them by
// the score in the table.
DivisionSquadData Summarize(const Database::Row& squad) {
    return {
        .squadId = squad["id"],
        .name = squad["name"],
        .members = squad["members"],
        .points = squad["points"],
        .icon = squad["icon"],
        .longitude = squad["longitude"],
        .latitude = squad["latitude"],
        .medals = squad["medals"],
        .totalMedals = squad["all_medals"],
        .xp = squad["xp"],
        .minAllTimeMedals = squad["min_medals"],
        .memberNeedAccepted = squad["asks_first"],
        .division = squad["division"],
    };
}

WarcardData WarcardsOf(const Database::Row& player) {
    WarcardData warcards{player["id"], player["reputation"], player["donated_buddy"]};
    const Bytes cards = player["donated_cards"];
    // Cards are taken over only if the stored bytes have exactly the expected length. With any
    // other length, the card list keeps its initial values and nothing is written past its end.
    if (cards.size() == warcards.donatedCards.size()) {
        std::copy(cards.begin(), cards.end(), warcards.donatedCards.begin());
    }
    return warcards;
}

// Leaves out what only makes sense within a squad's own list: GetSquadData adds the order, the
// damage and the part in an invasion. LoadDivision also uses this for players who ask to join.
SquadUserData Describe(const Database::Row& player) {
    return {
        .userId = player["id"],
        .points = player["squad_points"],
        .leagueId = player["league"],
        .degree = player["degree"],
        .isOnline = Players::IsOnline(player),
        .data = Players::RecordOf(player),
        .hostageEndTime = Players::DateOf(player["hostage_until"]),
        .lastOnTime = Players::DateOf(Players::LastOnline(player)),
        .warcards = WarcardsOf(player),
    };
}

} // namespace

// Requests arrive under these names, so a string must stay the same even if the method behind it
// gets another name.
void Squads::Offer(Methods& methods) {
    methods.Add("CreateNewSquad", *this, &Squads::CreateNewSquad);
    methods.Add("ModifySquad", *this, &Squads::ModifySquad);
    methods.Add("SearchSquad", *this, &Squads::SearchSquad);
    methods.Add("GetSquadData", *this, &Squads::GetSquadData);
    methods.Add("GetSquadInfoData", *this, &Squads::GetSquadInfoData);
    methods.Add("LoadDivision", *this, &Squads::LoadDivision);
    methods.Add("GetBestSquadUsers", *this, &Squads::GetBestSquadUsers);
    methods.Add("JoinSquad", *this, &Squads::JoinSquad);
    methods.Add("GetSquadState", *this, &Squads::GetSquadState);
    methods.Add("ClearJoinSquadRequest", *this, &Squads::ClearJoinSquadRequest);
    methods.Add("AnswerJoinSquad", *this, &Squads::AnswerJoinSquad);
    methods.Add("LeaveSquad", *this, &Squads::LeaveSquad);
    methods.Add("RaiseUpSquadMember", *this, &Squads::RaiseUpSquadMember);
    methods.Add("DowngradeSquadMember", *this, &Squads::DowngradeSquadMember);
    methods.Add("SaveWarcards", *this, &Squads::SaveWarcards);
    methods.Add("GetWarcardData", *this, &Squads::GetWarcardData);
}

// ---- Squads ----

CreateSquadOutput Squads::CreateNewSquad(const NewSquadInput& request) {
    // Somebody who is already in a squad can't found one. PutInto would simply overwrite his
    // membership, and a leader would leave his old squad without one.
    const std::string squad = players_.Require(request.leaderUserId)["squad"];
    if (!squad.empty()) return {CreateSquadResult::Failed};
    const CreateSquadResult verdict = CheckName(request.name);
    if (verdict != CreateSquadResult::Success) return {verdict};
    // No later squad may get the same id: the relay's chats and players' letters still name those that are gone.
    const std::string id = database_.AskOne(
        "INSERT INTO squads (id, name, icon, message, longitude, latitude, min_medals, asks_first)"
        " SELECT (ifnull(max(number), 0) + 1001) || '-' || ?, ?, ?, ?, ?, ?, ?, ? FROM squads RETURNING id",
        {Players::now(), request.name, request.icon, request.message,
         std::isfinite(request.longitude) ? request.longitude : 0,
         std::isfinite(request.latitude) ? request.latitude : 0, request.minAllTimeMedals,
         request.memberNeedAccepted})["id"];
    // The squad has no members until this line. Its id is the highest number plus 1001, a dash and
    // the time, so after number 41 it starts with 1042-, and in an empty table with 1001-. The
    // time is needed because the highest number falls again when the newest squad is dissolved.
    PutInto(request.leaderUserId, id, Leader);
    return {CreateSquadResult::Success, id};
}

// Names are compared as readers do. Blanks don't make a name longer.
CreateSquadResult Squads::CheckName(const std::string& name, const std::string& ownId) {
    // The shorter of both counts must reach 3, while only the name as written is held to at most
    // 20. Ten characters of which just two remain as plain letters are too short, and a plain form
    // longer than the name doesn't help either.
    const size_t length = Engine::CountCharacters(name);
    const size_t letters = Engine::CountCharacters(Framework::PlainLetters(name));
    if (std::min(length, letters) < ShortestName) return CreateSquadResult::NameIsTooShort;
    if (length > LongestName) return CreateSquadResult::NameIsTooLong;
    // Leaving out the squad's own id lets a leader change the way his name is written even if its
    // plain form stays the same. Without that, the squad would be in its own way.
    const bool isTaken =
        bool(database_.AskOne("SELECT 1 FROM squads WHERE plain_name = plain(?) AND id <> ?", {name, ownId}));
    return isTaken ? CreateSquadResult::NameIsAlreadyTaken : CreateSquadResult::Success;
}

// Only the leader may change the squad, and only if his game knows the latest change (see change_counter).
bool Squads::ModifySquad(const ModifySquadInput& request) {
    const Database::Row player = players_.Require(request.leaderUserId);
    if (!IsIn(player, request.squadId) || DegreeOf(player) != Leader) return false;
    // A name that stays as it is isn't checked again, so the other settings can be changed
    // whatever CheckName would say about it now.
    const bool isRenamed = request.name != Find(request.squadId)["name"].As<std::string>();
    if (isRenamed && CheckName(request.name, request.squadId) != CreateSquadResult::Success) return false;
    // Check and change are one statement. If two requests both know counter 7, the first makes it
    // 8 and the second matches no row and gets false. After 255 the counter goes on with 0.
    return database_.Run(
               "UPDATE squads SET name = ?, icon = ?, min_medals = ?, asks_first = ?, message = ?,"
               " authority = ?, change_counter = (change_counter + 1) % 256 WHERE id = ? AND change_counter = ?",
               {request.name, request.icon, request.minAllTimeMedals, request.memberNeedAccepted, request.message,
                request.coAuthority, request.squadId, request.changeCounter}) > 0;
}

// Searches by name, or for the squads nearest to a position, or for the best ones.
SquadSearchResult Squads::SearchSquad(const SquadSearchInput& request) {
    // A name takes precedence over a position. Coordinates of -1000 or less stand for no position,
    // and then the points alone decide the order.
    const bool near = request.name.empty() && request.longitude > -1000 && request.latitude > -1000;
    // The squared distance is enough for sorting, so no root is needed. Numbered parameters let ?2
    // and ?3 be passed even when the statement doesn't use them.
    const std::string distance = "(longitude - ?2) * (longitude - ?2) + (latitude - ?3) * (latitude - ?3), ";
    const std::string search = "SELECT * FROM squads WHERE has_words(plain_name, ?1) ORDER BY " +
                               (near ? distance : "") + "points DESC, number LIMIT ?4 OFFSET ?5";
    SquadSearchResult answer;
    // Pages count from 0, so page 2 skips 40 squads, and a negative page is treated as the first.
    // The product is made in 64 bits because a huge page number would overflow an int.
    for (const Database::Row& squad :
         database_.Ask(search.c_str(), {Framework::PlainLetters(request.name), request.longitude, request.latitude,
                                        PageLength, int64_t{PageLength} * std::max(request.page, 0)})) {
        answer.squads.push_back(Summarize(squad));
    }
    return answer;
}

// The answer has no id if the squad doesn't exist.
SquadData Squads::GetSquadData(const std::string& squadId) {
    const Database::Row squad = Find(squadId);
    if (!squad) return {};
    // The best points and medals in the row are updated only when a division season ends, so the
    // current ones are compared with them: with a best of 500 and 620 now, the answer says 620.
    // The global position is one more than the number of squads with more points, so two squads
    // with equal points share a place and the one after them is two places lower.
    SquadData answer{
        .squadId = squadId,
        .points = squad["points"],
        .wins = squad["won_seasons"],
        .battleWins = squad["wins"],
        .battleLosses = squad["losses"],
        .name = squad["name"],
        .bestPoints = std::max<int32_t>(squad["best_points"], squad["points"]),
        .division = squad["division"],
        .power = squad["power"],
        .medals = squad["medals"],
        .bestMedals = std::max<int32_t>(squad["best_medals"], squad["medals"]),
        .totalMedals = squad["all_medals"],
        .icon = squad["icon"],
        .globalPosition = database_.AskOne("SELECT count(*) + 1 AS place FROM squads WHERE points > ?",
                                           {squad["points"].As<int64_t>()})["place"],
        .longitude = squad["longitude"],
        .latitude = squad["latitude"],
        .xp = squad["xp"],
        .minAllTimeMedals = squad["min_medals"],
        .memberNeedAccepted = squad["asks_first"],
        .message = squad["message"],
        .coAuthority = squad["authority"],
        .changeCounter = squad["change_counter"],
        .maxChangeNameCounter = HighestChangePrice,
        .invasion = invasions_.Against(squadId),
    };
    // MembersOf returns the best first, and the order, which starts at 1, and the best user below
    // both rely on it. Damage and part refer to the invasion that was put into the answer above.
    for (const Database::Row& player : MembersOf(squadId)) {
        SquadUserData member = Describe(player);
        member.order = static_cast<int32_t>(answer.members.size()) + 1;
        member.damage = invasions_.DamageBy(member.userId, answer.invasion.invasionId);
        member.invasionDisable = !Invasions::HasPart(player, answer.invasion);
        if (member.degree == Leader) answer.leaderUserId = member.userId;
        answer.members.push_back(std::move(member));
    }
    // Taking the front of an empty list would be undefined, so a squad without members gets no
    // best user.
    if (!answer.members.empty()) {
        answer.bestUser = answer.members.front().userId;
        answer.bestUserPoints = answer.members.front().points;
    }
    return answer;
}

// An unknown or empty id is no error: the answer then has just that id and no members.
SquadInfoData Squads::GetSquadInfoData(const std::string& squadId) {
    SquadInfoData answer{squadId};
    for (const Database::Row& player : MembersOf(squadId))
        answer.members.push_back({player["id"], Players::InventoryOf(player)});
    return answer;
}

// A player who is no longer a member gets an answer without a squad.
DivisionData Squads::LoadDivision(const LoadDivisionInput& request) {
    if (!IsIn(players_.Require(request.userId), request.squadId)) return {};
    DivisionData answer{.playerSquad = GetSquadData(request.squadId), .isEnabled = true};
    // The division comes from the squad's row and not from the request. It selects both the end
    // time and the table.
    answer.id = answer.playerSquad.division;
    answer.endTime = Players::DateOf(seasons_.EndOf(SeasonKind::Division, static_cast<int>(answer.id)));
    // Only the squad's own group is shown, together with the made-up squads, just as EndDivision
    // will rank it.
    for (const Seasons::Standing& squad : seasons_.SquadsIn(answer.id, Find(request.squadId)["division_group"])) {
        answer.squads.push_back(Summarize(squad.row));
        // The score is what the table is sorted by, so showing the points of the row could make
        // the order look wrong.
        answer.squads.back().points = squad.score;
        answer.squads.back().division = answer.id; // also for squads of other divisions that only fill the table
    }
    // Rejected requests stay in the table but aren't listed. The order is that of the players'
    // numbers, not of the time when they asked. The squad column needs its table's name, since
    // players have one too.
    for (const Database::Row& player :
         database_.Ask("SELECT players.* FROM players JOIN join_requests ON player = id"
                       " WHERE join_requests.squad = ? AND NOT rejected ORDER BY players.number LIMIT ?",
                       {request.squadId, MostRequests})) {
        answer.requestedJoinUsers.push_back(Describe(player));
    }
    return answer;
}

BestSquadUserDataCollection Squads::GetBestSquadUsers(const RequestBestSquadUserData& request) {
    players_.Require(request.userId);
    BestSquadUserDataCollection answer;
    // In SQLite, CROSS JOIN keeps the tables in the written order, so players form the outer loop.
    // With an index on their points they can be read best first until the limit is reached.
    for (const Database::Row& player : // sorted by points
         database_.Ask("SELECT players.*, squads.name AS squad_name, squads.icon AS squad_icon, points"
                       " FROM players CROSS JOIN squads ON squads.id = squad"
                       " WHERE division = ? AND squad_points > 0 ORDER BY squad_points DESC, players.number LIMIT ?",
                       {request.division, BestMembers})) {
        // The order starts at 0 here, unlike that of the members in GetSquadData, which starts at
        // 1.
        answer.users.push_back({
            .bestUserId = player["id"],
            .bestUserPoints = player["squad_points"],
            .bestUserDegree = player["degree"],
            .squadId = player["squad"],
            .squadPoints = player["points"],
            .squadName = player["squad_name"],
            .squadIcon = player["squad_icon"],
            .isOnline = Players::IsOnline(player),
            .userData = Players::RecordOf(player),
            .order = static_cast<int32_t>(answer.users.size()),
        });
    }
    return answer;
}

// ---- Coming and going ----

JoinSquadOutput Squads::JoinSquad(const LeaveJoinSquadInput& request) {
    using enum JoinSquadState;
    const Database::Row player = players_.Require(request.userId);
    const Database::Row squad = Find(request.squadId);
    if (!squad) return {Rejected, request.squadId, ""}; // it was dissolved, but an invitation still names it
    const auto answer = [&](JoinSquadState state) { return JoinSquadOutput{state, request.squadId, squad["name"]}; };

    const std::string current = player["squad"];
    // Comes before the other checks, so that somebody who sends his request twice learns that he
    // has already joined, and not that the squad is full.
    if (!current.empty()) return answer(current == request.squadId ? AlreadyJoined : JoinedAnotherSquad);
    if (IsFull(squad)) return answer(SquadIsFull);
    if (player["all_medals"].As<int>() < squad["min_medals"].As<int>()) return answer(NotEnoughMedals);
    // Room and medals were checked before, so a request that couldn't be accepted now isn't
    // stored. REPLACE deletes the row it clashes with, so the new one doesn't inherit an old
    // rejection.
    if (squad["asks_first"]) {
        database_.Run("INSERT OR REPLACE INTO join_requests (player, squad, asked) VALUES (?, ?, ?)",
                      {request.userId, request.squadId, Players::now()});
        return answer(Requested);
    }
    PutInto(request.userId, request.squadId, Private);
    return answer(Joined);
}

SquadState Squads::GetSquadState(const std::string& userId) {
    using enum JoinSquadState;
    const std::string current = players_.Require(userId)["squad"];
    // Membership goes first; requests matter only to players without a squad.
    if (!current.empty()) return {current, Joined, Find(current)["name"]};
    // The join with squads also hides a request whose squad no longer exists.
    const Database::Row request = database_.AskOne(
        "SELECT squad, rejected, name FROM join_requests JOIN squads ON id = squad WHERE player = ?", {userId});
    if (!request) return {};
    return {request["squad"], request["rejected"] ? Rejected : Requested, request["name"]};
}

// Removes a request whether it is open or rejected, so a player can also put a rejection behind
// him. Having none is a success too.
bool Squads::ClearJoinSquadRequest(const std::string& userId) {
    players_.Require(userId);
    database_.Run("DELETE FROM join_requests WHERE player = ?", {userId});
    return true;
}

bool Squads::AnswerJoinSquad(const AnswerJoinSquadInput& request) {
    const Database::Row leader = players_.Require(request.leaderUserId);
    if (!MayCommand(leader, request.squadId, CoLeaderAuthority::AcceptNewMembers)) return false;
    // Only somebody who asked this very squad can be let in. Without this check a leader could
    // name any player, and PutInto would take him out of his present squad.
    if (!database_.AskOne("SELECT 1 FROM join_requests WHERE player = ? AND squad = ? AND NOT rejected",
                          {request.requestedUserId, request.squadId})) {
        return false;
    }
    if (!request.accepted) {
        // Marked and not deleted, so that GetSquadState can tell the player about the rejection.
        database_.Run("UPDATE join_requests SET rejected = 1 WHERE player = ?", {request.requestedUserId});
        return true;
    }
    // Checked again, since the squad may have filled up after the request was made. The request
    // stays open and can be accepted once there is room.
    if (IsFull(Find(request.squadId))) return false;
    PutInto(request.requestedUserId, request.squadId, Private);
    return true;
}

// Members leave by themselves, or somebody with the right to do so removes them. A leader must first make somebody else
// leader. Nobody can remove him, since anybody could send such a request.
bool Squads::LeaveSquad(const LeaveJoinSquadInput& request) {
    const Database::Row player = players_.Require(request.userId);
    if (!IsIn(player, request.squadId)) return false;
    // Counted while the player is still a member, so 1 means that he is the last one.
    const bool alone = MembersOf(request.squadId).size() == 1;
    // A missing leader id, or the player's own, means that he leaves by himself and needs no right
    // for it.
    const bool byOther = !request.leaderId.empty() && request.leaderId != request.userId;
    // Stands before the case of a removal by others, so the right to remove members never reaches
    // a leader.
    if (DegreeOf(player) == Leader) {
        if (!alone) return false;
    } else if (byOther) {
        const Database::Row commander = players_.Require(request.leaderId);
        if (!MayCommand(commander, request.squadId, CoLeaderAuthority::KickMembers)) return false;
        // The commander must stand strictly higher: a co-leader, at 9, can remove a general, at 8,
        // but not another co-leader.
        if (PlaceOf(DegreeOf(commander)) <= PlaceOf(DegreeOf(player))) return false;
    }
    invasions_.FreeHostagedUser(request.userId);
    PutInto(request.userId, "", Private);
    // The last member takes the squad with him. The squads it has invaded get their next_invasion
    // set to 0, also for invasions that are already finished, since the query doesn't tell them
    // apart.
    if (alone) {
        database_.Run("UPDATE squads SET next_invasion = 0 WHERE id IN (SELECT target FROM invasions WHERE sender = ?)",
                      {request.squadId});
        database_.Run("DELETE FROM squads WHERE id = ?", {request.squadId});
        // PutInto removed only the leaving player's own request. Those of others who asked this
        // squad would remain.
        database_.Run("DELETE FROM join_requests WHERE squad = ?", {request.squadId});
        // Not deleted, since the next invasion would get the same number, and with it the damage done in this one.
        database_.Run("UPDATE invasions SET finished = 1, end_time = start_time WHERE sender = ?1 OR target = ?1",
                      {request.squadId});
    }
    return true;
}

// ---- Ranks ----

// Nobody can give a degree as high as his own, except the leader: by raising a co-leader he makes him the new leader.
bool Squads::ChangeDegree(const LeaveJoinSquadInput& request, int steps) {
    const Database::Row commander = players_.Require(request.leaderId);
    const Database::Row member = players_.Require(request.userId);
    // The right to raise members covers lowering them as well.
    if (!MayCommand(commander, request.squadId, CoLeaderAuthority::RaiseMembers)) return false;
    if (!IsIn(member, request.squadId) || request.userId == request.leaderId) return false;
    const size_t own = PlaceOf(DegreeOf(commander));
    const size_t old = PlaceOf(DegreeOf(member));
    // Equal degrees are refused too, so co-leaders can't change each other. As the member stands
    // below the commander, he is at 9 at most, and one step up stays within the array; the second
    // condition guards its lower end.
    if (old >= own || (old == 0 && steps < 0)) return false;

    // A negative step becomes a huge unsigned number, but the sum wraps around to the right place:
    // 4 and -1 give 3.
    const SquadDegree degree = Degrees[old + static_cast<size_t>(steps)];
    // A co-leader can't raise a general from 8 to 9, though the general is below him. Only the
    // leader makes co-leaders.
    if (degree == CoLeader && DegreeOf(commander) != Leader) return false;
    database_.Run("UPDATE players SET degree = ? WHERE id = ?", {degree, request.userId});
    // Raising a co-leader from 9 to 10 hands over the lead. The old leader becomes a co-leader,
    // else the squad would have two leaders.
    if (degree == Leader) database_.Run("UPDATE players SET degree = ? WHERE id = ?", {CoLeader, request.leaderId});
    return true;
}

// ---- Warcards ----

bool Squads::SaveWarcards(const WarcardData& request) {
    players_.Require(request.userId);
    // Stored as plain bytes in the list's full length, which WarcardsOf demands when it reads them
    // back. The new cards replace the old ones as a whole.
    const Bytes cards(request.donatedCards.begin(), request.donatedCards.end());
    database_.Run("UPDATE players SET reputation = ?, donated_buddy = ?, donated_cards = ? WHERE id = ?",
                  {request.reputation, request.donatedBuddy, cards, request.userId});
    return true;
}

WarcardData Squads::GetWarcardData(const std::string& userId) { return WarcardsOf(players_.Require(userId)); }

// ---- Helpers ----

Database::Row Squads::Find(const std::string& squadId) {
    // The row is empty if there is no such squad, so callers who can't be sure test it before they
    // use it.
    return database_.AskOne("SELECT * FROM squads WHERE id = ?", {squadId});
}

// The empty id is caught first, because it would match all players without a squad. GetSquadData
// relies on the order, the most points first, to name the best member.
std::vector<Database::Row> Squads::MembersOf(const std::string& squadId) {
    if (squadId.empty()) return {};
    return database_.Ask("SELECT * FROM players WHERE squad = ? ORDER BY squad_points DESC, power DESC, number",
                         {squadId});
}

// Membership is checked first, since a degree counts only within the player's own squad. The
// leader may do everything, and a co-leader what the squad's authority setting allows, which
// ModifySquad can change. All others are refused.
bool Squads::MayCommand(const Database::Row& player, const std::string& squadId, CoLeaderAuthority right) {
    if (!IsIn(player, squadId)) return false;
    if (DegreeOf(player) == Leader) return true;
    return DegreeOf(player) == CoLeader && Has(Find(squadId)["authority"], right);
}

// An empty squad id: the player leaves his squad. In either case he begins anew with his points.
void Squads::PutInto(const std::string& userId, const std::string& squadId, SquadDegree degree) {
    // The assignments see the row as it was before, so 300 old and 40 current points become 340
    // and 0. The current points must start at 0 because Seasons::PointsOf counts them for the
    // squad the player is in now.
    database_.Run(
        "UPDATE players SET squad = ?, squad_since = ?, degree = ?,"
        " old_squad_points = old_squad_points + squad_points, squad_points = 0 WHERE id = ?",
        {squadId, Players::now(), degree, userId});
    // Deleted by player, whichever squad he had asked. A request left behind could later be
    // accepted and move him out of the squad he has joined.
    database_.Run("DELETE FROM join_requests WHERE player = ?", {userId});
}

} // namespace Olvex::Servers
