// The animator controllers of figures on foot.
#pragma once

#include <functional>

#include "content/models/figures/Clips.h"
#include "engine/animation/AnimatorController.h"

namespace Olvex::Content {

// One controller for each stance. All have the same states, so a figure that changes its weapon continues in the same
// state. The clips also trigger steps, and release grenades and arrows. Made at the first call, and then shared.
Engine::Ref<Engine::AnimatorController> WalkerStatesOf(Stance stance);

// Makes a separate controller for a unit, which may add calls to the clips.
Engine::Ref<Engine::AnimatorController> MakeWalkerStates(Stance stance,
                                                         const std::function<void(Motion, Engine::Clip&)>& addCalls);

} // namespace Olvex::Content
