// Stand-ins for the services that the game talks to, for one machine without a network.
#pragma once

namespace Olvex::Servers {

// From now on they answer all questions to the web; an unknown address gets "404 Not Found". They know:
// - /Time/GetTime2.aspx: the time of this device.
void Use();

} // namespace Olvex::Servers
