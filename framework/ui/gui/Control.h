// The base classes of controls without children.
#pragma once

#include "engine/developer/DeveloperStyle.h"
#include "framework/ui/gui/BaseControl.h"

namespace Olvex::Framework::GUI {

// A style may be shared by several controls, and changing it affects all of them.
using Style = std::shared_ptr<Engine::DeveloperStyle>;

class Control : public BaseControl {
public:
    ControlType controlType() const override { return ControlType::Control; }

    const Style& style() const { return style_; } // none: the skin's default style
    virtual void setStyle(const Style& style) { style_ = style; }

private:
    Style style_;
};

// The interface of controls that can have the keyboard focus. The frame manages which one has it.
class IFocusable {
public:
    static IFocusable* Of(BaseControl& control); // none if the control can't have the focus at present

    int tabIndex = 0;
    Engine::Event<BaseControl&> gotFocus, lostFocus;

    bool isFocusable() const { return isFocusable_; }
    void EnableFocusable() { isFocusable_ = true; }
    void DisableFocusable() { isFocusable_ = false; }
    void Focus(); // asks its frame for the focus
    bool isFocused() const { return isFocused_; }
    void setFocused(bool focused);                             // called by its frame
    virtual bool isExtendedFocusable() const { return false; } // handles commands, but not the screen's keyboard input

    BaseControl& control();

protected:
    IFocusable() = default;
    virtual ~IFocusable() = default;

    virtual void OnGotFocus() { gotFocus(control()); }
    virtual void OnLostFocus() { lostFocus(control()); }

private:
    bool isFocusable_ = true;
    bool isFocused_ = false;
};

// Needs a name, since the developer screen manages the focus by names. Overrides of Render must call NameNext first.
class FocusableControl : public Control, public IFocusable {
public:
    bool wantsKeyEvents = false; // raise key events while it has the focus
    Engine::Event<BaseControl&, KeyEventArgs&> keyDown, keyUp;

    void HandleEvent(Engine::DeveloperEvent& event) override;
    static KeyEventArgs KeyArgs(const Engine::DeveloperEvent& event);

protected:
    void NameNext() const; // gives its name to the next thing drawn on the developer screen
    void EndRender() override;
    void OnGotFocus() override;
    void OnLostFocus() override;
    virtual void OnKeyDown(KeyEventArgs& args) { keyDown(*this, args); }
    virtual void OnKeyUp(KeyEventArgs& args) { keyUp(*this, args); }

private:
    bool requestsFocus_ = false; // requests the developer screen's focus after the next drawing
};

} // namespace Olvex::Framework::GUI
