// Keeps the account active on this device, and notices when another device has taken it over.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Routine.h"
#include "framework/core/SafeTimeWatch.h"

namespace Olvex::Game {

class DeviceIdReporter : public Engine::Component {
public:
    static void Quit() { quit_ = true; } // stops the renewals for the rest of this run

    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Routine Activate();

    static inline std::string reportedFor_; // the account for which the service was told in this run
    static inline bool quit_ = false;
    static inline int activateFailedCount_ = 0;

    Framework::SafeTimeWatch activate_; // over at once when the device wakes: another one may have taken over
    Engine::RoutineId activation_;
};

} // namespace Olvex::Game
