/*
 * Runs one timer for both directions, so that starting either animation replaces the other's
 * delay, and reports its end once through TakeDue.
 */
#include "framework/ui/pages/InOutDelays.h"

namespace Olvex::Framework {

void InOutDelays::BeginIn() {
    isComing_ = true;
    timer_.Begin(inDelay, realTime);
    OnIn();
}

void InOutDelays::BeginOut() {
    isComing_ = false;
    timer_.Begin(outDelay, realTime);
    OnOut();
}

InOutDelays::Due InOutDelays::TakeDue() {
    if (!timer_.isEnabledAndOver()) return Due::Nothing;
    timer_.End();
    return isComing_ ? Due::Show : Due::Hide;
}

} // namespace Olvex::Framework
