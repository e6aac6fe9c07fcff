// The soldiers who fight from covers: shooters, defenders and those with explosives, and their veterans and invaders.
#pragma once

namespace Olvex::Content {

void RegisterCoverSoldiers();

} // namespace Olvex::Content
