// Invasions: a squad sends a strong commander against another one, whose members fight him together. If he isn't beaten
// in time, each member who did him no damage is taken hostage.
#pragma once

#include <string>

#include "engine/time/TimeSpan.h"
#include "game/wire/service/InvasionRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;
class Rewards;

// Every few days headquarters or a made-up squad invades each squad that has a real player. The made-up members of the
// invaded squad fight too, but only do about enough damage to win, so that the real players decide it.
class Invasions {
public:
    static constexpr int64_t HostageTime = 24 * Engine::TimeSpan::TicksPerHour;

    Invasions(Database& database, Players& players, Rewards& rewards)
        : database_(database), players_(players), rewards_(rewards) {}

    void Offer(Methods& methods);
    void CatchUp(); // starts, fights and ends the invasions that were due since the last request

    Zub::Service::InvasionData Against(const std::string& squadId); // the running one; without an id if there is none
    int32_t DamageBy(const std::string& userId, const std::string& invasionId);
    // Members who joined the squad after the invasion began may not fight.
    static bool HasPart(const Database::Row& player, const Zub::Service::InvasionData& invasion);

    bool FreeHostagedUser(const std::string& userId); // whether he was a hostage

private:
    bool CanCreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool CreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool SubmitInvasionBattle(const Zub::Service::InvasionBattleData& request);
    Zub::Service::InvasionCollection GetAllInvasions(const std::string& squadId);
    Zub::Service::InvasionCostData GetInvasionCosts(const Zub::Service::InvasionCostData& request);
    int32_t GetFreeHostagedCost(const std::string& userId);

    // ---- The made-up world ----

    struct Blow {
        int64_t time;
        std::string player;
        int32_t damage;
    };
    void Announce(const Database::Row& squad); // creates the squad's next invasion, if it is time
    std::string FindSender(int64_t target, int64_t start);
    std::vector<Blow> PlanBlows(const Database::Row& invasion); // for the whole invasion, sorted by time
    void Fight(const Database::Row& invasion);
    bool WasHostage(const std::string& madeUpPlayer, int64_t time);

    // ---- The course of an invasion ----

    void Send(const std::string& sender, const std::string& target, Zub::Service::InvadeType type, int64_t start);
    bool Hit(const Database::Row& invasion, const std::string& userId, int32_t damage); // whether he is beaten
    void End(const Database::Row& invasion, int64_t time, bool isWon);
    void TakeHostages(const Database::Row& invasion, int64_t time);
    void GiveResults(const Database::Row& invasion, bool isWon);

    Database& database_;
    Players& players_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
