// The animator's states of the skirmish's soldiers.
#pragma once

namespace Engine {
class AnimatorController;
}

namespace Olvex::Content {

// For an animator on the object of a Soldier. It needs a child "Figure" with a "Gun".
void BuildSoldierStates(Engine::AnimatorController& controller);

} // namespace Olvex::Content
