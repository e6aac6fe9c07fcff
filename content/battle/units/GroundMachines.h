// The units that drive, stand or walk on the ground as machines; but for the wheely, which is one of the rushers.
#pragma once

namespace Olvex::Content {

void RegisterGroundMachines(); // "Units/Game/…"

} // namespace Olvex::Content
