// The full screens of a menu.
#pragma once

#include "framework/ui/pages/BasePage.h"
#include "framework/ui/pages/InOutDelays.h"

namespace Olvex::Framework {

// A page that is covered can't be used, but stays drawn unless it says otherwise.
class MenuPage : public BasePage {
public:
    bool visibleOnTop = false; // it is switched off while another page covers it; never for a dialog
    bool hideable = true;      // else the next page takes its place in the stack, and going back skips it

    bool isInStack() const;

    void Hide(bool pushToStack, bool byDialog) override;

protected:
    bool StaysDrawnUnder(bool dialog) const { return dialog || !visibleOnTop; }
};

// A page that comes and goes with an animation, unless it stays drawn. An override of Show or Hide runs once, when the
// animation starts.
class InOutPage : public MenuPage, public InOutDelays {
public:
    void Show(bool wasInStack) override;
    void Hide(bool pushToStack, bool byDialog) override;
    bool AllowBack() override { return !isComing() && !isGoing(); }

    void FrameStep() override;

private:
    // Of the last Show and Hide.
    bool wasInStack_ = false;
    bool pushToStack_ = false;
    bool byDialog_ = false;
};

} // namespace Olvex::Framework
