/*
 * Corrects layouts for the screen's proportions, for changes of its size and for space taken by
 * advertisements. The relayout works over several frames through a routine, while the other two
 * components change their CanvasRect at once. Those two compute from a recorded initial layout, so
 * applying them repeatedly doesn't add up.
 */
#include "framework/ui/layout/ScreenShape.h"

#include "engine/canvas/layout/LayoutGroup.h"
#include "engine/objects/Routine.h"
#include "engine/picture/Display.h"
#include "framework/ui/localized/Following.h"

namespace Olvex::Framework {

using Engine::CanvasRect;
using Engine::Vector2;

void ScreenSizeRelayout::Relayout() { Start(SwitchGroupOffAndOn()); }

void ScreenSizeRelayout::FrameStep() {
    if (screenSize_.IsChanged()) Relayout();
}

// The group is off from the end of one frame to the end of the next. It is tested anew after each
// wait, since it may be gone by then.
Engine::Routine ScreenSizeRelayout::SwitchGroupOffAndOn() {
    const Engine::Ref<Engine::LayoutGroup> group = Find<Engine::LayoutGroup>();
    co_await Engine::EndOfFrame();
    if (group) group->setEnabled(false);
    co_await Engine::EndOfFrame();
    if (group) group->setEnabled(true);
}

// ---- WidescreenAspectRatio ----

void WidescreenAspectRatio::Enabled() {
    const Engine::Rect screen = Engine::Display::area();
    const float ratio = screen.width / screen.height;
    if (IsSameAspect(ratio, 16.0f / 9) || IsSameAspect(ratio, 1.6f)) return;
    auto& rect = object().Need<CanvasRect>();
    // Recorded only the first time, because later the rect already contains the adjustment.
    if (!initial_) initial_.emplace().CopyFrom(rect);
    if (useScale) {
        const Engine::Vector3& scale = initial_->localScale;
        return place().setLocalScale({scale.x, scale.y * ratio / aspect, scale.z});
    }
    // A 1024 x 768 screen has 0.75 times the default aspect, so the inset is (768 - 576) / 2 = 96
    // at both ends. On screens wider than the aspect it is negative and the element grows.
    const Vector2 inset(0, (screen.height - ratio / aspect * screen.height) / 2);
    rect.setOffsetMin(initial_->offsetMin + inset);
    rect.setOffsetMax(initial_->offsetMax - inset);
}

// ---- AdOffset ----

void AdOffset::setIsEnable(bool on) {
    // Components that aren't running now catch up through Enabled.
    if (std::exchange(isEnable_, on) != on) ForEachRunning<AdOffset>(&AdOffset::Apply);
}

void AdOffset::Created() { initial_.CopyFrom(object().Need<CanvasRect>()); }

void AdOffset::Apply() {
    auto& rect = object().Need<CanvasRect>();
    // When switched off, the shift is zero, which brings back the initial anchors.
    rect.setAnchorMin(initial_.anchorMin + (isEnable_ && anchorMin ? offset : Vector2::Zero));
    rect.setAnchorMax(initial_.anchorMax + (isEnable_ && anchorMax ? offset : Vector2::Zero));
}

} // namespace Olvex::Framework
