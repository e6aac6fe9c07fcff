/*
 * Compares the screen size in each frame and has Localization update the scene after a change;
 * later instances switch themselves off.
 */
#include "framework/ui/localized/LocalizationResolutionCheck.h"

#include "framework/text/Localization.h"

namespace Olvex::Framework {

void LocalizationResolutionCheck::Created() {
    if (instance_) return setEnabled(false);
    instance_ = this;
}

void LocalizationResolutionCheck::FrameStep() {
    if (screenSize_.IsChanged()) Localization::UpdateScene();
}

} // namespace Olvex::Framework
