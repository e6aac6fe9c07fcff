// The weapons of the catalogue, as templates.
#pragma once

namespace Olvex::Content {

// "Weapons/Game/NAME" and, the model alone, "Weapons/Menu/NAME" for each row of Weapons.tsv.
void RegisterCommanderWeapons();

} // namespace Olvex::Content
