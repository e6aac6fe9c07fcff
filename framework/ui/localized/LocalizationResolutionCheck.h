// Refreshes all that follows the language when the screen changes its size.
#pragma once

#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// One is enough: a second switches itself off.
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
