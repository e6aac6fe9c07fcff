// One of the leagues in which players compete.
#pragma once

#include "game/database/Economy.h"
#include "game/database/Icon.h"
#include "game/wire/LeagueDesc.h"

namespace Olvex::Game {

using Zub::Service::LeagueAdvancement;
using Zub::Service::LeagueId;

// The league's rules are shared with the web service: see LeagueDesc.
class League : public Entity {
public:
    LeagueId name = LeagueId::None;
    Icon icon;

    LeagueAdvancement advancement() const { return desc_.advancement; }
    int advanceValue() const { return desc_.advanceValue; }
    int demotePercent() const { return desc_.demotePercent; }
    bool canDemote() const { return demotePercent() > 0; }

    int battleCashReward() const { return desc_.battleCashReward; }
    int squadPointReward() const { return desc_.squadPointReward; }
    int firstPlaceCashReward() const { return desc_.firstPlaceCashReward; }

    void Created() override;

private:
    Zub::Service::LeagueDesc desc_;
};

} // namespace Olvex::Game
