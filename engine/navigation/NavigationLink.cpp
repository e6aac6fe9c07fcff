/*
 * Has the link entered in the current Ground for as long as it runs.
 */
#include "engine/navigation/NavigationLink.h"

#include "engine/navigation/Ground.h"

namespace Engine {

void NavigationLink::Enabled() { Ground::Current().Enter(*this); }
void NavigationLink::Disabled() { Ground::Current().Leave(*this); }

} // namespace Engine
