#include "framework/ui/gui/Box.h"

#include "engine/developer/DeveloperControls.h"

namespace Olvex::Framework::GUI {

void Box::Render() { Engine::DeveloperControls::Box(renderArea(), content, style().get()); }

} // namespace Olvex::Framework::GUI
