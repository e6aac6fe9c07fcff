// Buttons that are clicked or held.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

class Button : public FocusableControl {
public:
    Engine::DeveloperContent content;
    Engine::Event<BaseControl&> click;

    const std::string& text() const { return content.text; }
    void setText(const std::string& text) { content.text = text; }
    bool HandleCommand(const UICommand& command) override;

protected:
    void Render() override;
    virtual void OnClick() { click(*this); }
};

// A button that raises events as long as it is held.
class RepeatButton : public FocusableControl {
public:
    Engine::DeveloperContent content;
    Engine::Event<BaseControl&> down, repeat, up; // down and up: once; repeat: in each pass

    bool HandleCommand(const UICommand& command) override;

protected:
    void Render() override;
    virtual void OnDown() { down(*this); }
    virtual void OnRepeat() { repeat(*this); }
    virtual void OnUp() { up(*this); }

private:
    void SetHeld(bool held);

    bool isDown_ = false;
};

} // namespace Olvex::Framework::GUI
