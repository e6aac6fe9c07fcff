/*
 * Turns the view by drags and, once the watch started by a drag has run out, by Circle. OnDrag
 * resets both smoothings, so that circling later starts from rest and without any lag.
 */
#include "game/battle/actors/cameras/MenuCamera.h"

#include "engine/picture/Display.h"
#include "framework/gameplay/input/InputManager.h"

namespace Olvex::Game {

using namespace Framework::IO;

void MenuCamera::Started() {
    OrbitCamera::Started();
    drag_ = InputManager::Add<DragGestureDetector>();
    (*drag_)->drag.Add(this, &MenuCamera::OnDrag);
    laggingAngle_.Reset(aroundAngle());
}

void MenuCamera::OnDrag(GestureDetector&, const DragGestureEventArgs& drag) {
    Rotate(drag.deltaTranslation.x, -drag.deltaTranslation.y);
    autoRotateWatch_.Begin(autoRotateDelay);
    autoRotateSpeed_.Reset(0);
    laggingAngle_.Reset(aroundAngle());
}

void MenuCamera::FrameStep() {
    if (autoRotateWatch_.isOver()) Circle();
    // The frame is in units of the screen, so it is worked out anew when the size changes: a width
    // of 0.5 on a screen 2000 wide gives 1000.
    if (!screenSizeChange_.IsChanged()) return;
    const Engine::Vector2 screen = Engine::Display::area().size();
    (*drag_)->boundaryFrame = {rect.x * screen.x, rect.y * screen.y, rect.width * screen.x, rect.height * screen.y};
}

void MenuCamera::Circle() {
    autoRotateSpeed_.target = autoSpeed;
    laggingAngle_.target = aroundAngle();
    const float speed = autoRotateSpeed_.Update({.smoothTime = 2});
    // The smoothed angle trails the growing one, so the lag is negative and lowers the camera.
    const float lag = laggingAngle_.Update({.smoothTime = resetDuration}) - aroundAngle();
    Rotate(speed * Engine::Time::frameTime(), lag);
}

void MenuCamera::Destroyed() {
    InputManager::Remove(*drag_);
    OrbitCamera::Destroyed();
}

} // namespace Olvex::Game
