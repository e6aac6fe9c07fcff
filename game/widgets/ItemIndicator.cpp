#include "game/widgets/ItemIndicator.h"

#include "engine/canvas/CanvasRect.h"
#include "engine/objects/Object.h"
#include "engine/objects/Routine.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Game {

namespace {

constexpr float ShownFor = 1.2f; // seconds

} // namespace

void ItemIndicator::Show(Engine::CanvasRect* item) {
    if (!isShowing_ && item && indicator) Start(Highlight(item));
}

// For one frame the highlight is a sibling of the row, behind the list, and gets the row's position and size. Then it
// returns to this object, which moves in front of the list. It is hidden after a while, or together with the row.
Engine::Routine ItemIndicator::Highlight(Engine::Ref<Engine::CanvasRect> item) {
    isShowing_ = true;
    indicator->object().setActive(true);
    object().MoveFirst();
    co_await Engine::EndOfFrame();
    if (item && indicator) {
        LayOver(*item);
        co_await Engine::EndOfFrame();
    }
    if (item && indicator) {
        object().MoveLast();
        indicator->object().setParent(&object());
        Framework::TimeWatch shown;
        shown.Begin(ShownFor);
        while (!shown.isOver() && item && item->object().activeInTree()) co_await Engine::NextFrame();
    }
    Finish();
}

void ItemIndicator::LayOver(const Engine::CanvasRect& item) {
    indicator->object().setParent(item.object().parent());
    Framework::RectTransformData layout;
    layout.CopyFrom(item);
    layout.ApplyTo(*indicator);
}

void ItemIndicator::Finish() {
    isShowing_ = false;
    if (!indicator) return;
    indicator->object().setActive(false);
    indicator->object().setParent(&object());
}

// If the page was deactivated, the routine has ended without removing the highlight.
void ItemIndicator::Enabled() {
    if (isShowing_) Finish();
}

} // namespace Olvex::Game
