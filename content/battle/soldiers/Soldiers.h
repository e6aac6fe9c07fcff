// The templates of all figures that a commander can be.
#pragma once

namespace Olvex::Content {

// Registers "Soldiers/Game/…" for battles (the BattleManager adds the controller), "Soldiers/Menu/…" for the menus, and
// everything that soldiers can wear.
void RegisterSoldiers();

} // namespace Olvex::Content
