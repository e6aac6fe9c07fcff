// The bars behind which an invader keeps his hostages.
#pragma once

#include "content/widgets/Basics.h"

namespace Olvex::Content::Menus {

enum class Gate : uint8_t {
    Shut,
    Falls, // each time that it is switched on
    Rises
};

// A cell whose bars hide what is behind it only a little.
Engine::Object& AddJail(Engine::Object& parent, std::string name, const Widgets::Spot& spot, Gate gate = Gate::Shut);

} // namespace Olvex::Content::Menus
