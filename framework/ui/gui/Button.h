// A button that is clicked.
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

} // namespace Olvex::Framework::GUI
