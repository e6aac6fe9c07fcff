#include "framework/presentation/modules/InternetChecker.h"

#include "engine/objects/Routine.h"
#include "engine/outside/Http.h"

namespace Olvex::Framework::Modules {

// Starts anew, since a request that was waiting when the object was deactivated never gets its answer.
void InternetChecker::Enabled() {
    StopRoutines();
    intervalWatch_.Begin(0.1f);
}

void InternetChecker::FrameStep() {
    if (!intervalWatch_.isEnabledAndOver()) return;
    intervalWatch_.End();
    Start(Probe());
}

Engine::Routine InternetChecker::Probe() {
    const Engine::Http::Request request = Engine::Http::Get(url);
    co_await Answered(request);
    isConnected_ = request.error().empty() && !request.bytes().empty();
    failCount_ = isConnected_ ? 0 : failCount_ + 1;
    if (isConnected_ && checkUntilConnect) {
        setEnabled(false);
    } else {
        intervalWatch_.Begin(checkInterval);
    }
}

} // namespace Olvex::Framework::Modules
