/*
 * Has the surface entered in the current Ground for as long as it runs.
 */
#include "engine/navigation/NavigationSurface.h"

#include "engine/navigation/Ground.h"

namespace Engine {

void NavigationSurface::Enabled() { Ground::Current().Enter(*this); }
void NavigationSurface::Disabled() { Ground::Current().Leave(*this); }

} // namespace Engine
