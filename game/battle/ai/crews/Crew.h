// What machines do with those who ride on them.
#pragma once

namespace Olvex::Framework {
class Controller;
}

namespace Olvex::Game {

class UnitActor;

namespace Crew {

// A blast for a gunner who is still alive, put down to whoever hit the carrier last; without a hit, to the other
// side's commander. Nothing happens to none.
void DiesWith(UnitActor& carrier, Framework::Controller* gunner, float damage);

} // namespace Crew

} // namespace Olvex::Game
