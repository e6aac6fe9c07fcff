// Shows the two sides before a battle: commanders, units and weapons.
#pragma once

#include "content/widgets/Basics.h"

namespace Olvex::Content::Menus {

Engine::Object& AddVersus(Engine::Object& parent, const Widgets::Spot& spot); // at least 580 high

} // namespace Olvex::Content::Menus
