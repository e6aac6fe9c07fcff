/*
 * Draws the lock-on progress polled from MainPlayerInput: four corners move inwards as it rises,
 * and a closed frame replaces them near its end. The widgets are touched only when the progress
 * differs from the one shown last.
 */
#include "game/hud/controls/TargetUILocker.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/canvas/Image.h"
#include "engine/objects/Object.h"
#include "engine/picture/Display.h"
#include "game/hud/controls/MainPlayerInput.h"

namespace Olvex::Game {

using namespace Engine;

namespace {

constexpr float LeastClosedTime = 0.3f; // seconds
constexpr float WidestSpread = 0.2f;    // the corners' greatest distance, as a share of the screen's shorter side

} // namespace

void TargetUILocker::FrameStep() {
    // While the watch runs, percent_ stays as it is, so a lock begun meanwhile is drawn once the
    // time is over.
    if (errorFixWatch_.isEnabledButNotOver() || playerInput->lockPercent() == percent_) return;
    percent_ = playerInput->lockPercent();
    const bool isLocked = percent_ > 0.99f;
    full->setEnabled(isLocked);
    if (isLocked) errorFixWatch_.Begin(LeastClosedTime);

    // At half progress on 1920 by 1080 pixels this is 0.5 * 1080 * 0.2 = 108.
    const float spread = (1 - percent_) * Math::Min(Display::area().width, Display::area().height) * WidestSpread;
    const std::pair<CanvasRect&, Vector2> corners[] = {{*tl, {-1, 1}}, {*tr, {1, 1}}, {*bl, {-1, -1}}, {*br, {1, -1}}};
    for (const auto& [corner, outwards] : corners) {
        corner.object().setActive(!isLocked);
        corner.setOffsetMin(outwards * spread);
        corner.setOffsetMax(outwards * spread);
    }
}

} // namespace Olvex::Game
