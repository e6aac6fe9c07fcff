// The base class of touch controls on the screen.
#pragma once

#include <string_view>
#include <vector>

#include "engine/math/Rect.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Canvas;
class CanvasRect;
} // namespace Engine

namespace Olvex::Framework::IO {

// Takes the area that reacts to touches from a canvas element, but draws nothing itself. The scene needs an
// InputManager. Controls don't change while the game is paused or a cut-scene plays.
class JoyElement : public DynamicBehaviour {
public:
    Engine::Ref<Engine::CanvasRect> transform; // the canvas element for `position`; none: the one on the same object
    Engine::Rect position{400, 400, 40, 40};   // pixels from the bottom left
    std::vector<Engine::Rect> excludes;        // parts of it that ignore touches
    float minSize = 16;                        // the least size for JoyElementResizer, in pixels; without `transform`
    float minRelativeSize = 0.1f;              // the least size with `transform`, as a part of the parent
    bool visualize = true;

    void UpdatePosition();
    float GetRadius() const { return std::min(position.width, position.height) / 2; }

    void FrameStep() override;
    void ValuesEdited() override;

protected:
    JoyElement() = default;

    static bool holdsStill();

private:
    Engine::Ref<Engine::Canvas> canvas_;
};

// Logs a warning if the scene has no InputManager; `kind` names the component for it. Returns whether there is one.
bool NeedInputManager(Engine::Component& component, std::string_view kind);

} // namespace Olvex::Framework::IO
