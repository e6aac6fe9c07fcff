// Sets the caller of the web service as long as this object exists.
#pragma once

#include "game/net/Caller.h"
#include "game/state/player/UserData.h"

// Answers who is calling from values that a test can see and change. The user, the squad and the
// record come from public fields, so a test can alter them between two calls, while league, power,
// market and version are constants.
class KnownCaller : public ZubClient::Caller {
public:
    KnownCaller() { Use(this); }
    // Null is passed rather than an earlier caller, so two of these objects must not overlap.
    virtual ~KnownCaller() { Use(nullptr); }

    std::string userId() const override { return ownId; }
    std::shared_ptr<Olvex::Game::UserData> player() const override { return ownRecord; }
    std::string squadId() const override { return ownSquad; }
    Zub::Service::LeagueId leagueId() const override { return Zub::Service::LeagueId{7}; }
    int32_t power() const override { return 900; }
    Zub::Service::MarketType market() const override { return Zub::Service::MarketType{2}; }
    std::string marketId() const override { return "store account"; }
    int32_t version() const override { return 31; }

    std::string ownId = "me";
    std::string ownSquad = "my squad";
    std::shared_ptr<Olvex::Game::UserData> ownRecord = Olvex::Game::UserData::CreateUserData();
};
