// Darkens the screen except for one rectangle.
#pragma once

#include <array>

#include "engine/canvas/Image.h"
#include "engine/math/Rect.h"
#include "framework/core/app/ScreenSizeChange.h"

namespace Olvex::Framework {

// Belongs on an object that fills the screen. The four dark areas around the rectangle block touches.
class RectMask : public Engine::Component {
public:
    // Used only once, when the areas are created: when this is first enabled or used.
    Engine::Ref<Engine::Object> rectAreaPrefab; // template for an object inside the rectangle; may be none
    Engine::Ref<Engine::Sprite> maskArea;       // for the dark areas; none: a plain colour

    Engine::Color maskColor{0, 0, 0, 0.5f}; // applied whenever the rectangle is set

    void Mask(Engine::CanvasRect* element);    // follows the element when the screen's size changes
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
