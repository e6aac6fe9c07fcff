#include "servers/web/Invasions.h"

#include <algorithm>
#include <array>

#include "engine/text/NumberText.h"
#include "engine/time/TimeSpan.h"
#include "game/wire/service/RewardRecords.h"
#include "servers/web/Methods.h"
#include "servers/web/Players.h"
#include "servers/web/Rewards.h"

namespace Olvex::Servers {

using namespace Zub::Service;
using Engine::TimeSpan;

namespace {

constexpr int Hours = 24;
constexpr int64_t HostageTime = 24 * TimeSpan::TicksPerHour;
constexpr int HealthPerMember = 5'000; // of the invaded squad: about three fights
constexpr int RewardPerMember = 10;    // gold; the first gets half of all, the second half of the rest, and so on
constexpr int Scenes = 4;

struct Invader {
    int cost;       // gold
    uint8_t weapon; // an id of the catalogue
};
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

constexpr const char* Columns =
    "SELECT invasions.*, (SELECT ifnull(sum(damage), 0) FROM invasion_damage WHERE invasion = invasions.number)"
    " AS damage, squads.name, squads.icon FROM invasions LEFT JOIN squads ON squads.id = sender";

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

void Invasions::EndThoseOver() {
    const int64_t now = Players::now();
    database_.Run(
        "UPDATE players SET hostage_until = ?1 WHERE squad IN (SELECT target FROM invasions WHERE NOT finished AND"
        " end_time <= ?2) AND NOT EXISTS (SELECT 1 FROM invasion_damage JOIN invasions ON number = invasion"
        " WHERE target = squad AND NOT finished AND player = id)",
        {now + HostageTime, now});
    database_.Run("UPDATE invasions SET finished = 1 WHERE NOT finished AND end_time <= ?", {now});
}

InvasionData Invasions::Against(const std::string& squadId) {
    const Database::Row invasion =
        database_.AskOne((std::string(Columns) + " WHERE target = ? AND NOT finished").c_str(), {squadId});
    return invasion ? Describe(invasion) : InvasionData();
}

int32_t Invasions::DamageBy(const std::string& userId, const std::string& invasionId) {
    const Database::Row row = database_.AskOne("SELECT damage FROM invasion_damage WHERE player = ? AND invasion = ?",
                                               {userId, NumberOf(invasionId)});
    return row ? row["damage"].As<int32_t>() : 0;
}

// A squad has one invader in its camp at most.
bool Invasions::CanCreateInvasion(const CreateInvasionData& request) {
    if (request.senderSquadId == request.targetSquadId || static_cast<size_t>(request.type) >= Invaders.size()) {
        return false;
    }
    const int found = database_.AskOne("SELECT count(*) AS count FROM squads WHERE id IN (?, ?)",
                                       {request.senderSquadId, request.targetSquadId})["count"];
    return found == 2 && Against(request.targetSquadId).invasionId.empty();
}

bool Invasions::CreateInvasion(const CreateInvasionData& request) {
    if (!CanCreateInvasion(request)) return false;
    const int64_t now = Players::now();
    database_.Run(
        "INSERT INTO invasions (sender, target, type, start_time, end_time, health, reward)"
        " SELECT ?, id, ?, ?, ?, members * ?, members * ? FROM full_squads WHERE id = ?",
        {request.senderSquadId, request.type, now, now + Hours * TimeSpan::TicksPerHour, HealthPerMember,
         RewardPerMember, request.targetSquadId});
    return true;
}

// Only members who are free can fight, and no blow counts for more than the invader has left.
bool Invasions::SubmitInvasionBattle(const InvasionBattleData& request) {
    const Database::Row player = players_.Require(request.playerId);
    InvasionData invasion = Against(player["squad"]);
    if (invasion.invasionId.empty() || invasion.invasionId != request.invasionId || request.damage <= 0 ||
        player["hostage_until"].As<int64_t>() > Players::now()) {
        return false;
    }
    const int64_t number = NumberOf(invasion.invasionId);
    const int32_t damage = std::min(request.damage, invasion.hp - invasion.damage);
    database_.Run(
        "INSERT INTO invasion_damage (invasion, player, damage) VALUES (?, ?, ?)"
        " ON CONFLICT DO UPDATE SET damage = damage + excluded.damage",
        {number, request.playerId, damage});
    if (invasion.damage + damage < invasion.hp) return true;
    database_.Run("UPDATE invasions SET finished = 1 WHERE number = ?", {number});
    GiveRewards(invasion);
    return true;
}

void Invasions::GiveRewards(const InvasionData& invasion) {
    int32_t rest = invasion.reward;
    int32_t place = 0;
    for (const Database::Row& row :
         database_.Ask("SELECT player FROM invasion_damage WHERE invasion = ? ORDER BY damage DESC, player",
                       {NumberOf(invasion.invasionId)})) {
        const int32_t reward = (rest + 1) / 2;
        rest -= reward;
        if (reward == 0) return;
        rewards_.Give(row["player"], RewardKind::Invasion,
                      InvasionRewardData{.place = ++place,
                                         .userReward = reward,
                                         .senderSquadId = invasion.senderSquadId,
                                         .senderSquadName = invasion.senderSquadName,
                                         .senderSquadIcon = invasion.senderSquadIcon,
                                         .invadeType = invasion.invadeType,
                                         .invasionId = invasion.invasionId});
    }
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

// A gold for each hour that is left.
int32_t Invasions::GetFreeHostagedCost(const std::string& userId) {
    const int64_t left = players_.Require(userId)["hostage_until"].As<int64_t>() - Players::now();
    return left <= 0 ? 0 : static_cast<int32_t>(1 + left / TimeSpan::TicksPerHour);
}

bool Invasions::FreeHostagedUser(const std::string& userId) {
    players_.Require(userId);
    return database_.Run("UPDATE players SET hostage_until = 0 WHERE id = ? AND hostage_until > ?",
                         {userId, Players::now()}) > 0;
}

} // namespace Olvex::Servers
