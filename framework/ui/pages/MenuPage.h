// The pages of a menu.
#pragma once

#include "framework/ui/pages/BasePage.h"
#include "framework/ui/pages/InOutDelays.h"

namespace Olvex::Framework {

// A covered page can't be used, but stays visible unless `visibleOnTop` is set.
class MenuPage : public BasePage {
public:
    bool visibleOnTop = false; // hide it while another page covers it; dialogs never hide it
    bool hideable = true;      // false: the next page replaces it in the stack, so that going back skips it

    bool isInStack() const;

    void Hide(bool pushToStack, bool byDialog) override;

protected:
    bool StaysDrawnUnder(bool dialog) const { return dialog || !visibleOnTop; }
};

// A page that opens and closes with an animation, but not when another page covers it and it stays visible. Overridden
// versions of Show and Hide are called once, when the animation starts.
class InOutPage : public MenuPage, public InOutDelays {
public:
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isComing() && !isGoing(); }

    void FrameStep() override;

private:
    // The arguments of the last Show and Hide.
    bool wasInStack_ = false;
    bool pushToStack_ = false;
    bool byDialog_ = false;
};

} // namespace Olvex::Framework
