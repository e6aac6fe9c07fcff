// The two sides of the coming battle: commanders, units and weapons.
#pragma once

#include "content/widgets/Basics.h"

namespace Olvex::Content::Menus {

Engine::Object& AddVersus(Engine::Object& parent, const Widgets::Spot& spot); // 580 high or more

} // namespace Olvex::Content::Menus
