// The base of the controls that are drawn on the screen and worked by a finger.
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

// Keeps the area in which it takes touches in step with a rectangle of a canvas. It draws nothing itself. Its scene
// needs an InputManager. While the game is paused or a cut-scene plays, a control stays as it is.
class JoyElement : public DynamicBehaviour {
public:
    Engine::Ref<Engine::CanvasRect> transform; // that `position` follows; unless set, its object's own, if it has one
    Engine::Rect position{400, 400, 40, 40};   // pixels from the bottom left
    std::vector<Engine::Rect> excludes;        // areas in it that take no touch
    float minSize = 16;                        // for the JoyElementResizer: pixels, without a transform
    float minRelativeSize = 0.1f;              // with one: of its parent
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

// Tells the builder of a scene what the named kind of component misses. True when there is an input manager.
bool NeedInputManager(Engine::Component& component, std::string_view kind);

} // namespace Olvex::Framework::IO
