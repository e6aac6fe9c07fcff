// What pages and dialogs have in common.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class CanvasGroup;
class CanvasRect;
} // namespace Engine

namespace Olvex::Framework {

class MenuManager;

// One screen of a menu, on an object with a CanvasGroup. It never shows itself: its menu is asked to, and calls Show
// and Hide. A screen overrides those to fill itself, and calls the base version.
class BasePage : public DynamicBehaviour {
public:
    Engine::Ref<MenuManager> menu; // the nearest above it unless set; one that starts inactive must be told

    virtual void Back(); // leaves, if it is on top; for a back button

    bool isVisible() const { return isVisible_; } // from the start of a show to the end of a hide
    void SetVisible() { isVisible_ = true; }
    float lastShowTime() const { return lastShowTime_; } // real time at which a show was last complete

    // From its creation on.
    Engine::CanvasRect& rect() const { return *rect_; }
    Engine::CanvasGroup& group() const { return *group_; }

    // Raised when a show or a hide is complete, with the arguments that it had.
    Engine::Event<BasePage&, bool> onShow;
    Engine::Event<BasePage&, bool, bool> onHide;

    // ---- Called by the menu ----

    virtual void Show(bool wasInStack);                 // `wasInStack`: what covered it has gone
    virtual void Hide(bool pushToStack, bool byDialog); // `pushToStack`: it is covered and will come back
    virtual bool AllowBack() { return true; }
    virtual bool AllowHideBy(const BasePage& /*howerPage*/) { return true; }

protected:
    BasePage() = default;

    void GetReferences() override;

private:
    Engine::Ref<Engine::CanvasRect> rect_;
    Engine::Ref<Engine::CanvasGroup> group_;
    float lastShowTime_ = 0;
    bool isVisible_ = false;
};

} // namespace Olvex::Framework
