// Tells the calls to the web service who the player is.
#pragma once

#include "engine/objects/Component.h"
#include "game/net/Caller.h"

namespace Olvex::Game {

// Answers with the player of the active save and with this build's data. It is in use from its creation to its end.
class GameCaller : public Engine::Component, public ZubClient::Caller {
public:
    std::string userId() const override;
    std::shared_ptr<UserData> player() const override;
    std::string squadId() const override;
    Zub::Service::LeagueId leagueId() const override; // of the league table that was loaded last
    int32_t power() const override;

    Zub::Service::MarketType market() const override;
    std::string marketId() const override { return ""; } // this build signs in to no store's games service
    int32_t version() const override;

    void Created() override { Use(this); }
    void Destroyed() override { Withdraw(*this); }
};

} // namespace Olvex::Game
