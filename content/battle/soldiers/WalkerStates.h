// The animator controllers of figures on foot.
#pragma once

#include <functional>

#include "content/models/figures/Clips.h"
#include "engine/animation/AnimatorController.h"

namespace Olvex::Content {

// All have the same states, so a figure that changes its weapon goes on where it is. Their clips call the figure's
// steps and let grenade and arrow go. Made when it is first asked for, and then shared.
Engine::Ref<Engine::AnimatorController> WalkerStatesOf(Stance stance);

// One of its own for a unit whose controller wants to hear of more: it may add calls to each clip.
Engine::Ref<Engine::AnimatorController> MakeWalkerStates(Stance stance,
                                                         const std::function<void(Motion, Engine::Clip&)>& addCalls);

} // namespace Olvex::Content
