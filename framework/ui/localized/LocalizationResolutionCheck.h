// Updates everything that depends on the language when the screen's size changes.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// There should be one; a second one disables itself.
class LocalizationResolutionCheck : public Engine::Component {
public:
    void Created() override;
    void Started() override { screenSize_.Reset(); }
    void FrameStep() override;

private:
    static inline Engine::Ref<LocalizationResolutionCheck> instance_;

    ScreenSizeChange screenSize_;
};

} // namespace Olvex::Framework
