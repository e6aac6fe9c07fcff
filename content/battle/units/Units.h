// The templates of all units that a side can send into battle.
#pragma once

namespace Olvex::Content {

void RegisterUnits(); // as "Units/Game/…" and "Units/Menu/…", with the names of the catalogue

} // namespace Olvex::Content
