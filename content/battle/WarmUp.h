// Draws once, behind the loading screen, what appears only now and then in a battle.
#pragma once

#include "engine/objects/Object.h"

namespace Olvex::Content {

// A driver completes a program when it first draws with it. In the middle of a fight that would be a stutter of up to
// a tenth of a second. So the camera's first picture contains one thing, too small to be seen, for each material whose
// program no other thing there uses.
void AddWarmUp(Engine::Object& camera);

} // namespace Olvex::Content
