// Boxes and labels.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

// A background that may contain a text or an image.
class Box : public Control {
public:
    Engine::DeveloperContent content;

protected:
    void Render() override;
};

class Label : public Control {
public:
    Engine::DeveloperContent content;
    const std::string& text() const { return content.text; }
    void setText(const std::string& text) { content.text = text; }

protected:
    void Render() override;
};

} // namespace Olvex::Framework::GUI
