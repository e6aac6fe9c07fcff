// The bars in front of the portrait of an invader's hostage.
#pragma once

#include "content/widgets/Basics.h"

namespace Olvex::Content::Menus {

enum class Gate : uint8_t {
    Shut,
    Falls, // closes each time that it is activated
    Rises
};

// Adds the bars. They are so thin that the portrait behind them stays visible.
Engine::Object& AddJail(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Gate gate = Gate::Shut);

} // namespace Olvex::Content::Menus
