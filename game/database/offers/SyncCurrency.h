// Compares the player's money with what the web service has stored.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/core/Singleton.h"

namespace Olvex::Game {

class SyncCurrency : public Engine::Component, public Framework::Singleton<SyncCurrency> {
public:
    // Lowers cash and gold to the service's values, but never raises them. Does nothing unless the last upload
    // succeeded, since otherwise the service's values are outdated.
    static void Sync();

    void Created() override { Claim(*this); }

private:
    Engine::Routine Ask();
};

} // namespace Olvex::Game
