// The templates of the catalogue's weapons, which commanders use.
#pragma once

namespace Olvex::Content {

// For each row of Weapons.tsv: "Weapons/Game/NAME", and "Weapons/Menu/NAME" with the model alone.
void RegisterCommanderWeapons();

} // namespace Olvex::Content
