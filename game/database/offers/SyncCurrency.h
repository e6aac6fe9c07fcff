// The web service's word on the player's money.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::Game {

class SyncCurrency : public Engine::Component, public Framework::Singleton<SyncCurrency> {
public:
    // Lowers cash and gold to what the service has; it never raises them. Does nothing unless the last upload went
    // through: else the service can't know.
    static void Sync();

    void Created() override { Claim(*this); }

private:
    Engine::Routine Ask();
};

} // namespace Olvex::Game
