// The units that fly: drones, helicopters and the jet trooper.
#pragma once

namespace Olvex::Content {

void RegisterFlyers();

} // namespace Olvex::Content
