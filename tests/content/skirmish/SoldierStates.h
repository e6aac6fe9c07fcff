// What soldiers can do, as the states of their animators.
#pragma once

namespace Engine {
class AnimatorController;
}

namespace Olvex::Content {

// For an animator beside a Soldier, whose body is the child "Figure" with its "Gun".
void BuildSoldierStates(Engine::AnimatorController& controller);

} // namespace Olvex::Content
