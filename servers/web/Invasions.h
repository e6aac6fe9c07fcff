// Squads send invaders into each other's camps. Whoever does nothing against one that is not beaten in time is taken
// hostage.
#pragma once

#include <string>

#include "engine/time/TimeSpan.h"
#include "game/wire/service/InvasionRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;
class Rewards;

// Every few days headquarters, or a made-up squad, invades a squad that has a real player. Made-up members fight too:
// they nearly win or nearly lose, so that the others decide it.
class Invasions {
public:
    static constexpr int64_t HostageTime = 24 * Engine::TimeSpan::TicksPerHour;

    Invasions(Database& database, Players& players, Rewards& rewards)
        : database_(database), players_(players), rewards_(rewards) {}

    void Offer(Methods& methods);
    void CatchUp(); // with what has happened since the last request

    Zub::Service::InvasionData Against(const std::string& squadId); // without an id when there is none
    int32_t DamageBy(const std::string& userId, const std::string& invasionId);
    // Whoever has joined the squad after the start may not fight.
    static bool HasPart(const Database::Row& player, const Zub::Service::InvasionData& invasion);

private:
    bool CanCreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool CreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool SubmitInvasionBattle(const Zub::Service::InvasionBattleData& request);
    Zub::Service::InvasionCollection GetAllInvasions(const std::string& squadId);
    Zub::Service::InvasionCostData GetInvasionCosts(const Zub::Service::InvasionCostData& request);
    int32_t GetFreeHostagedCost(const std::string& userId);
    bool FreeHostagedUser(const std::string& userId);

    // ---- The made-up world ----

    struct Blow {
        int64_t time;
        std::string player;
        int32_t damage;
    };
    void Announce(const Database::Row& squad); // the next invasion of it, if it is time
    std::string FindSender(int64_t target, int64_t start);
    std::vector<Blow> PlanBlows(const Database::Row& invasion); // of all its time, in order
    void Fight(const Database::Row& invasion);

    // ---- Its course ----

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
