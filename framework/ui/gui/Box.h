// A background, with a text or picture if it has one.
#pragma once

#include "framework/ui/gui/Control.h"

namespace Olvex::Framework::GUI {

class Box : public Control {
public:
    Engine::DeveloperContent content;

protected:
    void Render() override;
};

} // namespace Olvex::Framework::GUI
