// Notices when the web service is busy because a season ends.
#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"
#include "game/state/saving/ServiceState.h"

namespace Olvex::Game {

// Asks once a second around the ends of all leagues and divisions, and as long as the service is busy.
class ServerState : public Engine::Component {
public:
    static bool isServerBusy() { return ServiceState::isServerBusy; }
    static bool isSilent() { return patience_.isOver(); } // whether a busy service has not answered for a while

    void Created() override;
    void Started() override { Start(LoadEndTimes()); }
    void FrameStep() override;

private:
    Engine::Routine LoadEndTimes();
    Engine::Routine Ask();
    bool isNearAnEnd() const;

    static inline Framework::TimeWatch patience_;
    std::vector<Engine::DateTime> endTimes_;
    Framework::TimeWatch checkServerState_;
    bool isCheckingServer_ = false;
};

} // namespace Olvex::Game
