// A spotlight: the screen is dark but for one rectangle.
#pragma once

#include <array>

#include "engine/canvas/Image.h"
#include "engine/math/Rect.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// Its object fills the screen. The four dark pieces around the hole catch touches.
class RectMask : public Engine::Component {
public:
    // Read once, when the pieces are made: as it is first switched on or used.
    Engine::Ref<Engine::Object> rectAreaPrefab; // template of what lies in the hole; none: nothing
    Engine::Ref<Engine::Sprite> maskArea;       // of the pieces; none: plain

    Engine::Color maskColor{0, 0, 0, 0.5f}; // the pieces take it whenever the hole is placed

    void Mask(Engine::CanvasRect* element);    // and stays on it when the screen changes its size
    void Mask(const Engine::Rect& screenRect); // in pixels from the bottom left
    void Unmask();
    const Engine::Rect& maskedRect() const { return maskedRect_; }

    void Enabled() override { Initialize(); }
    void FrameStep() override;

private:
    void Initialize();

    std::array<Engine::Ref<Engine::CanvasRect>, 4> pieces_;
    Engine::Ref<Engine::CanvasRect> hole_;
    Engine::Ref<Engine::CanvasRect> element_;
    Engine::Rect maskedRect_;
    ScreenSizeChange screenSize_;
};

} // namespace Olvex::Framework
