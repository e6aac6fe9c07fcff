// Scales the controls of developer screens with the size of the screen.
#pragma once

#include "engine/canvas/layout/Layout.h"
#include "engine/math/Vector2.h"
#include "engine/objects/Component.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Engine {
class DeveloperSkin;
}

namespace Olvex::Framework {

// Sizes are in units of a tenth of the sum of the screen's width and height.
class DynamicSkin : public Engine::Component {
public:
    Engine::Ref<Engine::DeveloperSkin> skin;

    float boxFontSize = 0.1f;
    float buttonFontSize = 0.1f;
    float toggleFontSize = 0.1f;
    float labelFontSize = 0.1f;
    float textFieldFontSize = 0.1f;
    float textAreaFontSize = 0.1f;
    Engine::Vector2 horizontalSliderThumbSize{0.2f, 0.2f};
    Engine::Vector2 verticalSliderThumbSize{0.2f, 0.2f};
    Engine::Vector2 scrollbarSize{0.2f, 0.2f}; // the width of vertical scroll bars, the height of horizontal ones

    // In hundredths of the unit above.
    Engine::Padding horizontalSliderOverflow;
    Engine::Padding verticalSliderOverflow;

    void FrameStep() override;

private:
    ScreenSizeChange screen_;
};

} // namespace Olvex::Framework
