// The machines that drive, walk or stand on the ground. Only the wheely is in Rushers.h.
#pragma once

namespace Olvex::Content {

void RegisterGroundMachines(); // as "Units/Game/…"

} // namespace Olvex::Content
