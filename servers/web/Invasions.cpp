/*
 * Plays invasions out from database rows. CatchUp first lets Announce create those that are due,
 * then lets Fight deal the made-up members' blows up to the present, while real players' battles
 * arrive through SubmitInvasionBattle. Both kinds of damage pass through Hit, and a beaten invader
 * or a passed end time leads to End, which takes hostages and hands out the results. The object
 * itself keeps no state: times are stored as ticks, and made-up events are worked out again from
 * seeded draws, so changing a seed changes invasions that are already running.
 */
#include "servers/web/Invasions.h"

#include <algorithm>
#include <array>

#include "engine/text/NumberText.h"
#include "engine/time/DateTime.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"
#include "servers/web/madeup/Chance.h"
#include "servers/web/madeup/Habits.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using Engine::DateTime;
using Engine::TimeSpan;

namespace {

constexpr int64_t Hour = TimeSpan::TicksPerHour;

constexpr int Hours = 24;              // that an invasion lasts
constexpr int HealthPerMember = 5'000; // the invader's health for each member of the invaded squad: about three fights
constexpr int RewardPerMember = 10;    // gold for each member; the best gets half of all, the next half of the rest
constexpr int Scenes = 4;
constexpr int64_t LongestFight = 5 * TimeSpan::TicksPerMinute; // from the attack until its report
constexpr int64_t TimeToFight = 6 * Hour; // a hostage who gets free later than that before the end isn't taken again

struct Invader {
    int cost;       // gold
    uint8_t weapon; // an id in the catalogue
};
// Indexed by InvadeType, so the order must follow that enumeration. Describe looks up the weapon
// by it, GetInvasionCosts sends the prices in this order, and Announce draws an index below the
// array's size.
constexpr std::array<Invader, 8> Invaders = {{
    {50, 1},   // ShooterRifle
    {60, 51},  // Grenadier
    {80, 21},  // MachinGunner
    {90, 31},  // SniperMan
    {70, 41},  // Shotguner
    {120, 71}, // RocketMan
    {110, 61}, // GrenadeLauncherMan
    {40, 91},  // HandGunner
}};

// Ends inside the WHERE clause, so that callers can append further conditions with AND. The left
// join keeps invasions by headquarters, whose empty sender matches no squad. Announced invasions
// that haven't begun are included, since only `finished` is tested.
constexpr const char* Running =
    "SELECT invasions.*, (SELECT ifnull(sum(damage), 0) FROM invasion_damage WHERE invasion = invasions.number)"
    " AS damage, squads.name, squads.icon FROM invasions LEFT JOIN squads ON squads.id = sender WHERE finished = 0";

// Needs a row from Running, because damage, name and icon aren't columns of the invasions table.
// The scene follows from the number, so it stays the same for the whole invasion: number 6 gives 1
// + 6 % 4 = 3.
InvasionData Describe(const Database::Row& invasion) {
    const auto type = invasion["type"].As<InvadeType>();
    const auto number = invasion["number"].As<int64_t>();
    return {
        .invasionId = std::to_string(number),
        .senderSquadId = invasion["sender"],
        .senderSquadName = invasion["name"],
        .senderSquadIcon = invasion["icon"],
        .targetSquadId = invasion["target"],
        .invadeType = type,
        .weaponType = Invaders[static_cast<size_t>(type)].weapon,
        .scene = static_cast<uint8_t>(1 + number % Scenes),
        .startTime = Players::DateOf(invasion["start_time"]),
        .duration = Hours,
        .hp = invasion["health"],
        .damage = invasion["damage"],
        .reward = invasion["reward"],
        .isFinished = invasion["finished"],
        .smartFactor = 0.5F,
    };
}

// Text that isn't a number, such as the empty id that stands for no invasion, becomes 0 instead of
// an error.
int64_t NumberOf(const std::string& invasionId) {
    return Engine::NumberText::TryParse<int64_t>(invasionId).value_or(0);
}

} // namespace

void Invasions::Offer(Methods& methods) {
    methods.Add("CanCreateInvasion", *this, &Invasions::CanCreateInvasion);
    methods.Add("CreateInvasion", *this, &Invasions::CreateInvasion);
    methods.Add("SubmitInvasionBattle", *this, &Invasions::SubmitInvasionBattle);
    methods.Add("GetAllInvasions", *this, &Invasions::GetAllInvasions);
    methods.Add("GetInvasionCosts", *this, &Invasions::GetInvasionCosts);
    methods.Add("GetFreeHostagedCost", *this, &Invasions::GetFreeHostagedCost);
    methods.Add("FreeHostagedUser", *this, &Invasions::FreeHostagedUser);
}

// Callers recognise "none" by the empty invasionId. There is at most one unfinished invasion per
// target, because CanCreateInvasion and Announce both check for one before they call Send.
InvasionData Invasions::Against(const std::string& squadId) {
    const Database::Row invasion = database_.AskOne((std::string(Running) + " AND target = ?").c_str(), {squadId});
    return invasion ? Describe(invasion) : InvasionData();
}

int32_t Invasions::DamageBy(const std::string& userId, const std::string& invasionId) {
    const Database::Row row = database_.AskOne("SELECT damage FROM invasion_damage WHERE player = ? AND invasion = ?",
                                               {userId, NumberOf(invasionId)});
    return row ? row["damage"].As<int32_t>() : 0;
}

// Without an invasion there is nothing to be excluded from, so the answer is true. Joining at the
// very tick of the start still counts, as it does in PlanBlows and TakeHostages; the three
// conditions must stay alike.
bool Invasions::HasPart(const Database::Row& player, const InvasionData& invasion) {
    return invasion.invasionId.empty() ||
           player["squad_since"].As<int64_t>() <= DateTime::FromBinary(invasion.startTime).ticks();
}

// ---- What the game asks ----

// A squad can be invaded by only one commander at a time.
bool Invasions::CanCreateInvasion(const CreateInvasionData& request) {
    // The cast would turn a negative type into a huge number, so this one comparison guards both
    // ends of the Invaders table.
    if (request.senderSquadId == request.targetSquadId || static_cast<size_t>(request.type) >= Invaders.size()) {
        return false;
    }
    // Two rows mean that both squads exist. This relies on the ids being different, which was
    // checked above: the same id twice would count as one.
    const int found = database_.AskOne("SELECT count(*) AS count FROM squads WHERE id IN (?, ?)",
                                       {request.senderSquadId, request.targetSquadId})["count"];
    return found == 2 && Against(request.targetSquadId).invasionId.empty();
}

bool Invasions::CreateInvasion(const CreateInvasionData& request) {
    // Checked again here, since another commander may have been sent against the squad after the
    // game last asked.
    if (!CanCreateInvasion(request)) return false;
    Send(request.senderSquadId, request.targetSquadId, request.type, Players::now());
    return true;
}

// The answer is true even if the battle doesn't count, because it was too late or the player may not fight. After a
// false one the game would submit it again and again. Whoever was fighting when the invader won is no hostage.
bool Invasions::SubmitInvasionBattle(const InvasionBattleData& request) {
    const Database::Row player = players_.Require(request.playerId);
    // Read before he may be set free below, and not updated afterwards. So the battle of a player
    // who is freed here still doesn't count.
    const int64_t captivity = player["hostage_until"].As<int64_t>() - Players::now(); // what is left of it
    // With 24 hours of captivity and five minutes for a fight, someone with 23:57 left was taken
    // three minutes ago, so he may have been fighting at the time and is let go. With 20:00 left
    // he stays a hostage.
    if (captivity > HostageTime - LongestFight && request.damage > 0) FreeHostagedUser(request.playerId);
    // The squad is taken from the player's row and not from the request, so he can only hit an
    // invader of his own squad, and not before the announced start.
    const Database::Row invasion = database_.AskOne(
        (std::string(Running) + " AND invasions.number = ? AND target = ? AND start_time <= ?").c_str(),
        {NumberOf(request.invasionId), player["squad"].As<std::string>(), Players::now()});
    // The missing row must be tested first, since Describe reads its columns. A battle without
    // damage leaves no row in invasion_damage, so TakeHostages still treats the player as one who
    // didn't fight.
    if (!invasion || captivity > 0 || !HasPart(player, Describe(invasion)) || request.damage <= 0) return true;
    if (Hit(invasion, request.playerId, request.damage)) End(invasion, Players::now(), true);
    return true;
}

InvasionCollection Invasions::GetAllInvasions(const std::string& squadId) {
    const InvasionData invasion = Against(squadId);
    if (invasion.invasionId.empty()) return {};
    return {{invasion}};
}

InvasionCostData Invasions::GetInvasionCosts(const InvasionCostData& request) {
    InvasionCostData answer{request.targetSquadId, {}};
    for (const Invader& invader : Invaders) answer.costs.push_back(invader.cost);
    return answer;
}

// One gold for each hour that is left.
int32_t Invasions::GetFreeHostagedCost(const std::string& userId) {
    const int64_t left = players_.Require(userId)["hostage_until"].As<int64_t>() - Players::now();
    // A started hour costs as much as a full one: with 2:30 left the price is 1 + 2 = 3, with ten
    // minutes left it is 1.
    return left <= 0 ? 0 : static_cast<int32_t>(1 + left / TimeSpan::TicksPerHour);
}

bool Invasions::FreeHostagedUser(const std::string& userId) {
    players_.Require(userId);
    // The captivity is cut short but not deleted: WasHostage still needs its span for blows in the
    // past, and TakeHostages measures from its end how long the player was free. The second update
    // tells whether he was a hostage, so freeing him twice returns false.
    database_.Run("UPDATE captivities SET until = ?1 WHERE player = ?2 AND until > ?1", {Players::now(), userId});
    return database_.Run("UPDATE players SET hostage_until = 0 WHERE id = ? AND hostage_until > ?",
                         {userId, Players::now()}) > 0;
}

// ---- The made-up world ----

void Invasions::CatchUp() {
    // `+number` keeps SQLite from using the index of that column, which would go through all squads. So it uses that of
    // the dates.
    for (const Database::Row& squad :
         database_.Ask("SELECT number, id,"
                       " (SELECT min(squad_since) FROM players WHERE squad = squads.id AND NOT made_up) AS since"
                       " FROM squads WHERE people > 0 AND next_invasion <= ? ORDER BY +number",
                       {Players::now()})) {
        Announce(squad);
    }
    // Comes after the announcements, so that an invasion whose start is already past is fought,
    // and perhaps ended, in the same call.
    for (const Database::Row& invasion : database_.Ask(
             (std::string(Running) + " AND next_turn <= ? ORDER BY +invasions.number").c_str(), {Players::now()})) {
        Fight(invasion);
    }
}

// If several invasions were due since the last request, only the latest takes place. An invasion that is blocked, since
// another one is still running, is looked at again when that one has ended.
void Invasions::Announce(const Database::Row& squad) {
    const int64_t number = squad["number"];
    // Gives the squad its own fixed offset within the interval, so that squads aren't all invaded
    // at once.
    const auto phase = static_cast<int64_t>(ChanceOf({number}) * Habits::InvasionInterval);
    const int64_t latest = Players::now() + Habits::InvasionNotice;
    // The last moment of the squad's rhythm that isn't after `latest`. With an interval of 100, a
    // notice of 10, a phase of 30 and now at 255, latest is 265 and start is 265 - 235 % 100 =
    // 230. The squad is then looked at again at 230 + 100 - 10 = 320, when the start at 330 comes
    // into notice.
    const int64_t start = latest - (latest - phase) % Habits::InvasionInterval;
    // Stored before the returns below, so that a squad without an invasion this time isn't looked
    // at on every request.
    database_.Run("UPDATE squads SET next_invasion = ? WHERE number = ?",
                  {start + Habits::InvasionInterval - Habits::InvasionNotice, number});
    // The squad's first real player must have been there when the notice was due; otherwise this
    // round is left out.
    if (squad["since"].As<int64_t>() > start - Habits::InvasionNotice) return;
    const std::string id = squad["id"];
    // End leaves end_time as planned even after an early victory. Therefore this also finds a
    // finished invasion with the same start, which would otherwise be sent a second time once End
    // has reset next_invasion.
    if (database_.AskOne("SELECT 1 FROM invasions WHERE target = ? AND (NOT finished OR end_time > ?)", {id, start})) {
        return;
    }
    const auto type = static_cast<InvadeType>(DrawOf({number, start}, Invaders.size()));
    Send(FindSender(number, start), id, type, start);
}

// A made-up squad, or none for headquarters.
std::string Invasions::FindSender(int64_t target, int64_t start) {
    // One draw serves twice. Below SquadsShare it is stretched to the whole list: with a share of
    // 0.5, a draw of 0.2 and 16 squads, the index is 0.2 / 0.5 * 16 = 6.4, so 6. Being below the
    // share keeps the index inside the list.
    const double draw = ChanceOf({start, target});
    if (draw >= Habits::SquadsShare) return "";
    const std::vector<Database::Row> squads = database_.Ask(
        "SELECT id FROM squads WHERE made_up = 1 AND people = 0 AND number <> ? ORDER BY number", {target});
    if (squads.empty()) return "";
    return squads[static_cast<size_t>(draw / Habits::SquadsShare * static_cast<double>(squads.size()))]["id"];
}

// Fight calls this anew on each turn and skips the blows already dealt, so the same invasion must
// give the same plan. That is why the draws are seeded with stored numbers and the members are
// sorted.
std::vector<Invasions::Blow> Invasions::PlanBlows(const Database::Row& invasion) {
    const int64_t number = invasion["number"];
    const int64_t start = invasion["start_time"];
    const std::vector<Database::Row> members =
        database_.Ask("SELECT number, id FROM players WHERE squad = ? AND made_up AND squad_since <= ? ORDER BY number",
                      {invasion["target"].As<std::string>(), start});
    const auto zealOf = [&](const Database::Row& member) {
        const double draw = ChanceOf({number, member["number"]});
        return draw < Habits::IdlersShare ? 0 : draw;
    };
    double zeal = 0;
    for (const Database::Row& member : members) zeal += zealOf(member);
    const double effort = Habits::LeastEffort + (Habits::MostEffort - Habits::LeastEffort) * ChanceOf({number});
    // The damage of one round, in which every member who isn't idle strikes once. For six made-up
    // members, an effort of 1 and three blows each, it is 5'000 * 6 / 3 = 10'000; someone with 0.8
    // of a total zeal of 2 then does 4'000 with each blow.
    const double damage = effort * HealthPerMember * static_cast<double>(members.size()) / Habits::BlowsEach;

    std::vector<Blow> blows;
    for (const Database::Row& member : members) {
        // Also keeps the division below from being by zero, since `zeal` is 0 only if all members
        // are idle.
        if (zealOf(member) == 0) continue;
        for (int i = 0; i < Habits::BlowsEach; ++i) {
            const double moment = ChanceOf({number, member["number"], i}) * Hours * Hour;
            const int64_t time = start + static_cast<int64_t>(moment);
            // Asks about the time of the blow and not about now, because the blow may be dealt
            // long after its moment. What a hostage misses isn't passed on to the others.
            if (WasHostage(member["id"], time)) continue;
            blows.push_back({time, member["id"], static_cast<int32_t>(damage * zealOf(member) / zeal)});
        }
    }
    // Fight stops at the first blow that lies in the future, so it depends on this order.
    std::ranges::sort(blows, {}, &Blow::time);
    return blows;
}

void Invasions::Fight(const Database::Row& invasion) {
    const int64_t number = invasion["number"];
    const int64_t end = invasion["end_time"];
    const int64_t until = std::min(Players::now(), end);
    // If no blow is left, the next turn is the end itself, where the invasion is lost.
    int64_t next = end;
    for (const Blow& blow : PlanBlows(invasion)) {
        if (blow.time <= invasion["fought_until"].As<int64_t>()) continue;
        if (blow.time > until) {
            next = blow.time;
            break;
        }
        if (Hit(invasion, blow.player, blow.damage)) return End(invasion, blow.time, true);
    }
    // Uses the planned end and not the present, so that captivity runs from there even if the next
    // request comes hours later.
    if (end <= Players::now()) return End(invasion, end, false);
    database_.Run("UPDATE invasions SET fought_until = ?, next_turn = ? WHERE number = ?", {until, next, number});
}

bool Invasions::WasHostage(const std::string& madeUpPlayer, int64_t time) {
    return static_cast<bool>(database_.AskOne(
        "SELECT 1 FROM captivities WHERE player = ?1 AND since <= ?2 AND until > ?2", {madeUpPlayer, time}));
}

// ---- The course of an invasion ----

// An invader sent by a squad was paid for by it and brings no reward. Only one sent by headquarters does.
void Invasions::Send(const std::string& sender, const std::string& target, InvadeType type, int64_t start) {
    // Health and reward are fixed now from the squad's size and don't follow later changes: six
    // members give 30'000 health and, from headquarters, 60 gold. If the target doesn't exist, the
    // SELECT yields nothing and no invasion is created.
    database_.Run(
        "INSERT INTO invasions (sender, target, type, start_time, next_turn, end_time, health, reward)"
        " SELECT ?1, id, ?2, ?3, ?3, ?4, members * ?5, members * ?6 FROM squads WHERE id = ?7",
        {sender, type, start, start + Hours * Hour, HealthPerMember, sender.empty() ? RewardPerMember : 0, target});
}

// Counts no more damage than the invader has health left.
bool Invasions::Hit(const Database::Row& invasion, const std::string& userId, int32_t damage) {
    const int64_t number = invasion["number"];
    // Summed afresh instead of taken from the row's own damage, because Fight passes the same row
    // for several blows and that value is from before the first.
    const int32_t dealt = database_.AskOne(
        "SELECT ifnull(sum(damage), 0) AS damage FROM invasion_damage WHERE invasion = ?", {number})["damage"];
    const int32_t left = invasion["health"].As<int32_t>() - dealt;
    // With 300 health left, a blow of 500 is stored as 300 and beats him. Further blows by the
    // same player are added to his one row.
    database_.Run(
        "INSERT INTO invasion_damage (invasion, player, damage) VALUES (?, ?, ?)"
        " ON CONFLICT DO UPDATE SET damage = damage + excluded.damage",
        {number, userId, std::min(damage, left)});
    return damage >= left;
}

void Invasions::End(const Database::Row& invasion, int64_t time, bool isWon) {
    database_.Run("UPDATE invasions SET finished = 1 WHERE number = ?", {invasion["number"].As<int64_t>()});
    // A blocked Announce has already moved this date on by an interval. Setting it to 0 makes the
    // next CatchUp look at the squad again.
    database_.Run("UPDATE squads SET next_invasion = 0 WHERE id = ?", {invasion["target"].As<std::string>()});
    if (!isWon) TakeHostages(invasion, time);
    GiveResults(invasion, isWon);
}

void Invasions::TakeHostages(const Database::Row& invasion, int64_t time) {
    const std::string squad = invasion["target"];
    // Takes members from before the start who have no damage row. If the invasion ends at 20:00,
    // someone freed at 15:00 had too little time and is spared, while someone freed at 13:00 is
    // taken. Those still captive are left as they are.
    database_.Run(
        "UPDATE players SET hostage_until = ? WHERE squad = ? AND squad_since <= ?"
        " AND id NOT IN (SELECT player FROM invasion_damage WHERE invasion = ?)"
        " AND id NOT IN (SELECT player FROM captivities WHERE until > ?)",
        {time + HostageTime, squad, invasion["start_time"].As<int64_t>(), invasion["number"].As<int64_t>(),
         time - TimeToFight});
    // Must follow the update, since it recognises the new hostages by the exact end time just
    // written. The values go in by position, so the table's columns must stay in the order player,
    // since, until.
    database_.Run("INSERT INTO captivities SELECT id, ?1, ?2 FROM players WHERE squad = ?3 AND hostage_until = ?2",
                  {time, time + HostageTime, squad});
}

// Every member is told his place, even if he gets no gold. So are those who fought and then had to leave the squad.
void Invasions::GiveResults(const Database::Row& row, bool isWon) {
    const InvasionData invasion = Describe(row);
    int32_t rest = isWon ? invasion.reward : 0;
    int32_t place = 0;
    for (const Database::Row& member :
         database_.Ask("SELECT id, made_up, ifnull(damage, 0) AS damage FROM players LEFT JOIN invasion_damage"
                       " ON player = id AND invasion = ?1 WHERE squad = ?2"
                       " OR id IN (SELECT player FROM invasion_damage WHERE invasion = ?1)"
                       " ORDER BY 3 DESC, players.number",
                       {NumberOf(invasion.invasionId), invasion.targetSquadId})) {
        ++place;
        // Rounding up uses up the whole reward: 60 gold is shared as 30, 15, 8, 4, 2 and 1. After
        // a defeat `rest` is 0 and so is every share.
        const int32_t reward = member["damage"].As<int32_t>() > 0 ? (rest + 1) / 2 : 0;
        rest -= reward;
        // Skipped only after the place and the gold were counted, so a made-up player who did more
        // damage still pushes real ones down.
        if (member["made_up"]) continue; // nobody would collect a made-up player's reward
        rewards_.Give(member["id"], RewardKind::Invasion,
                      InvasionRewardData{.place = place,
                                         .userReward = reward,
                                         .senderSquadId = invasion.senderSquadId,
                                         .senderSquadName = invasion.senderSquadName,
                                         .senderSquadIcon = invasion.senderSquadIcon,
                                         .invadeType = invasion.invadeType,
                                         .invasionId = invasion.invasionId});
    }
}

} // namespace Olvex::Servers
