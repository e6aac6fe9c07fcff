/*
 * Keeps the control's screen rectangle in step with its canvas transform, recomputing it when the
 * transform has moved or values were edited. It also holds the checks that controls share: whether
 * the game stands still and whether an InputManager exists.
 */
#include "framework/gameplay/input/controls/JoyElement.h"

#include "engine/base/Log.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "framework/core/app/Global.h"
#include "framework/core/values/MathHelper.h"
#include "framework/gameplay/input/InputManager.h"

namespace Olvex::Framework::IO {

void JoyElement::FrameStep() {
    if (transform && transform->place().moved()) UpdatePosition();
}

void JoyElement::ValuesEdited() {
    if (!transform) transform = Engine::CanvasRect::Of(object());
    UpdatePosition();
}

void JoyElement::UpdatePosition() {
    if (!transform) return;
    if (!canvas_) canvas_ = Engine::Canvas::Of(*this);
    if (!canvas_) return;
    position = MathHelper::GetScreenRect(*transform, *canvas_);
    // Touches count y from the bottom, so the rectangle is turned over: with a height of 1080 and
    // a yMax of 300, y becomes 780.
    position.y = Engine::Display::area().height - position.yMax();
    transform->place().ClearMoved();
}

bool JoyElement::holdsStill() { return Global::isGamePaused || Global::cutSceneEnable; }

bool NeedInputManager(Engine::Component& component, std::string_view kind) {
    if (InputManager::instance()) return true;
    Engine::Log::Warning(
        "You must place an instance of InputManager in scene to make " + std::string(kind) + " works correctly",
        &component);
    return false;
}

} // namespace Olvex::Framework::IO
