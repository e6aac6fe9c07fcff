// The figures that a commander can be.
#pragma once

namespace Olvex::Content {

// "Soldiers/Game/…", to which the battle's director adds a controller; "Soldiers/Menu/…", which stands and breathes;
// and all that they wear.
void RegisterSoldiers();

} // namespace Olvex::Content
