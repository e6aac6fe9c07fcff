// What happens to a machine's crew when the machine dies.
#pragma once

namespace Olvex::Framework {
class Controller;
}

namespace Olvex::Game {

class UnitActor;

namespace Crew {

// Damages a gunner who is still alive by a blast. It counts for whoever hit the carrier last; without a hit, for the
// other side's commander. Does nothing without a gunner.
void DiesWith(UnitActor& carrier, Framework::Controller* gunner, float damage);

} // namespace Crew

} // namespace Olvex::Game
