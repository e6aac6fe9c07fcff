// The units that a side can send into a battle.
#pragma once

namespace Olvex::Content {

void RegisterUnits(); // "Units/Game/…" and "Units/Menu/…", named as the catalogue's rows

} // namespace Olvex::Content
