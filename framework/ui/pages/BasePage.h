// The base class of pages and dialogs.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class CanvasGroup;
class CanvasRect;
} // namespace Engine

namespace Olvex::Framework {

class MenuManager;

// One screen of a menu. Needs a CanvasGroup on its object. To show it, call the menu, which then calls Show and Hide.
// Screens override these to fill themselves, and must call the base version.
class BasePage : public DynamicBehaviour {
public:
    Engine::Ref<MenuManager> menu; // default: the nearest one above; set it if the object starts inactive

    virtual void Back(); // closes it if it is on top; for back buttons

    bool isVisible() const { return isVisible_; } // from the beginning of Show to the end of Hide
    void SetVisible() { isVisible_ = true; }
    float lastShowTime() const { return lastShowTime_; } // real time at which it was last completely shown

    // Available once the page is created.
    Engine::CanvasRect& rect() const { return *rect_; }
    Engine::CanvasGroup& group() const { return *group_; }

    // Raised at the end of a Show or Hide, with the same arguments.
    Engine::Event<BasePage&, bool> onShow;
    Engine::Event<BasePage&, bool, bool> onHide;

    // ---- Called by the menu ----

    virtual void Show(bool wasInStack);                 // wasInStack: it was covered and is now on top again
    virtual void Hide(bool pushToStack, bool byDialog); // pushToStack: it is only covered and will come back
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
