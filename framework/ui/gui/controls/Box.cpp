/*
 * Draws boxes and labels by passing their area, content and style to the matching
 * DeveloperControls function.
 */
#include "framework/ui/gui/controls/Box.h"

#include "engine/developer/DeveloperControls.h"

using Engine::DeveloperControls;

namespace Olvex::Framework::GUI {

void Box::Render() { DeveloperControls::Box(renderArea(), content, style().get()); }

void Label::Render() { DeveloperControls::Label(renderArea(), content, style().get()); }

} // namespace Olvex::Framework::GUI
