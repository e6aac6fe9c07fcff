// The bases of the controls that hold no others.
#pragma once

#include "engine/developer/DeveloperStyle.h"
#include "framework/ui/gui/BaseControl.h"

namespace Olvex::Framework::GUI {

// Styles are shared: whoever changes one changes all that have it.
using Style = std::shared_ptr<Engine::DeveloperStyle>;

class Control : public BaseControl {
public:
    ControlType controlType() const override { return ControlType::Control; }

    const Style& style() const { return style_; } // none: as the skin has it
    virtual void setStyle(const Style& style) { style_ = style; }

private:
    Style style_;
};

// What can have the keyboard's focus, beside being a control. Its frame says which one has it.
class IFocusable {
public:
    static IFocusable* Of(BaseControl& control); // none unless it can have the focus now

    int tabIndex = 0;
    Engine::Event<BaseControl&> gotFocus, lostFocus;

    bool isFocusable() const { return isFocusable_; }
    void EnableFocusable() { isFocusable_ = true; }
    void DisableFocusable() { isFocusable_ = false; }
    void Focus(); // asks its frame
    bool isFocused() const { return isFocused_; }
    void setFocused(bool focused);                             // by its frame
    virtual bool isExtendedFocusable() const { return false; } // it takes commands, and no keys of the screen's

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

// It needs a name, by which the screen's own controls get the focus. Its Render begins with NameNext.
class FocusableControl : public Control, public IFocusable {
public:
    bool wantsKeyEvents = false; // while it has the focus
    Engine::Event<BaseControl&, KeyEventArgs&> keyDown, keyUp;

    void HandleEvent(Engine::DeveloperEvent& event) override;
    static KeyEventArgs KeyArgs(const Engine::DeveloperEvent& event);

protected:
    void NameNext() const; // what is drawn next on the screen has its name
    void EndRender() override;
    void OnGotFocus() override;
    void OnLostFocus() override;
    virtual void OnKeyDown(KeyEventArgs& args) { keyDown(*this, args); }
    virtual void OnKeyUp(KeyEventArgs& args) { keyUp(*this, args); }

private:
    bool requestsFocus_ = false; // the screen's, when it has been drawn
};

} // namespace Olvex::Framework::GUI
