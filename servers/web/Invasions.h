// Squads send invaders into each other's camps. Whoever does nothing against one that is not beaten in time is taken
// hostage.
#pragma once

#include <string>

#include "game/wire/service/InvasionRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;
class Rewards;

class Invasions {
public:
    Invasions(Database& database, Players& players, Rewards& rewards)
        : database_(database), players_(players), rewards_(rewards) {}

    void Offer(Methods& methods);
    void EndThoseOver();

    Zub::Service::InvasionData Against(const std::string& squadId); // without an id when there is none
    int32_t DamageBy(const std::string& userId, const std::string& invasionId);

private:
    bool CanCreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool CreateInvasion(const Zub::Service::CreateInvasionData& request);
    bool SubmitInvasionBattle(const Zub::Service::InvasionBattleData& request);
    Zub::Service::InvasionCollection GetAllInvasions(const std::string& squadId);
    Zub::Service::InvasionCostData GetInvasionCosts(const Zub::Service::InvasionCostData& request);
    int32_t GetFreeHostagedCost(const std::string& userId);
    bool FreeHostagedUser(const std::string& userId);

    void GiveRewards(const Zub::Service::InvasionData& invasion);

    Database& database_;
    Players& players_;
    Rewards& rewards_;
};

} // namespace Olvex::Servers
