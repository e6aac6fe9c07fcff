// Ranked battles: finds opponents, and counts victories and defeats.
#pragma once

#include <string>

#include "game/wire/service/BattleRecords.h"
#include "game/wire/service/FriendRecords.h"
#include "servers/web/Database.h"

namespace Olvex::Servers {

class Methods;
class Players;

// A running battle is the in_battle mark in the player's row. BattleStarted sets it and
// BattleFinished clears it, and each counts only if it changes the mark, so repeated reports do no
// harm.
class Battles {
public:
    Battles(Database& database, Players& players) : database_(database), players_(players) {}

    void Offer(Methods& methods);

private:
    Zub::Service::OpponentData FindOpponent(const Zub::Service::FindOpponentData& request);
    std::string GetRandomUser(const Zub::Service::RandomUserInputData& request);
    void BattleStarted(const std::string& userId);
    bool IsBattleStarted(const std::string& userId);
    void BattleFinished(const Zub::Service::BattleFinishData& request);
    // Only tells the cost: 1 with a win streak, 0 without one or after an error.
    int32_t ReportExitBattle(const Zub::Service::EBData& request);

    Database& database_;
    Players& players_;
};

} // namespace Olvex::Servers
