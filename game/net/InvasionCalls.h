// Calls to the web service about invasions of squads and their hostages.
#pragma once

#include "game/net/DealCall.h"
#include "game/wire/service/InvasionRecords.h"

namespace ZubClient {

// Whether the player's squad may send this type of invader.
struct CanCreateInvasion : ServiceCall<Service::CreateInvasionData, bool> {
    CanCreateInvasion(Service::InvadeType type, std::string targetSquadId)
        : ServiceCall("CanCreateInvasion", {Caller::current().squadId(), std::move(targetSquadId), type}) {}
};

struct CreateInvasion : DealCall<Service::CreateInvasionData, bool> {
    CreateInvasion(Service::InvadeType type, std::string targetSquadId)
        : DealCall("CreateInvasion", {Caller::current().squadId(), std::move(targetSquadId), type}) {}
};

// Reports the damage that the player has done to the invader in a battle.
struct SubmitInvatsionBattle : DealCall<Service::InvasionBattleData, bool> {
    SubmitInvatsionBattle(int32_t damage, std::string invasionId)
        : DealCall("SubmitInvatsionBattle", {std::move(invasionId), OwnId(), damage}, "SubmitInvasionBattle") {}
};

struct GetAllInvasions : ServiceCall<TextData, Service::InvasionCollection> {
    explicit GetAllInvasions(std::string squadId) : ServiceCall("GetAllInvasions", {std::move(squadId)}) {}
};

// Returns the price of each type of invader.
struct GetInvasionCosts : ServiceCall<Service::InvasionCostData, Service::InvasionCostData> {
    explicit GetInvasionCosts(std::string targetSquadId)
        : ServiceCall("GetInvasionCosts", {std::move(targetSquadId)}) {}
};

struct GetFreeHostagedCost : ServiceCall<TextData, int32_t> {
    explicit GetFreeHostagedCost(std::string userId) : ServiceCall("GetFreeHostagedCost", {std::move(userId)}) {}
};

struct FreeHostagedUser : DealCall<TextData, bool> {
    explicit FreeHostagedUser(std::string userId = OwnId()) : DealCall("FreeHostagedUser", {std::move(userId)}) {}
};

} // namespace ZubClient
