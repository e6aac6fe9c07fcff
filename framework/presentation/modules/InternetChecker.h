// Checks regularly whether the internet can be reached.
#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Modules {

class InternetChecker : public Engine::Component {
public:
    std::string url = "https://www.wikipedia.org/"; // any page that isn't empty
    float checkInterval = 5;                        // seconds of game time from an answer to the next request
    bool checkUntilConnect = false;                 // disable the component after the first success

    bool isConnected() const { return isConnected_; } // according to the last answer
    int failCount() const { return failCount_; }      // since the last success

    void Enabled() override;
    void FrameStep() override;

private:
    Engine::Routine Probe();

    bool isConnected_ = false;
    int failCount_ = 0;
    TimeWatch intervalWatch_;
};

} // namespace Olvex::Framework::Modules
