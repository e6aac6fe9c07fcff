/*
 * Gathers the registration of all the unit groups in a single call, so a new group of units needs
 * its own line here.
 */
#include "content/battle/units/Units.h"

#include "content/battle/units/CoverSoldiers.h"
#include "content/battle/units/Crews.h"
#include "content/battle/units/Flyers.h"
#include "content/battle/units/GroundMachines.h"
#include "content/battle/units/MenuUnits.h"
#include "content/battle/units/Rushers.h"

namespace Olvex::Content {

void RegisterUnits() {
    RegisterCoverSoldiers();
    RegisterRushers();
    RegisterCrews();
    RegisterFlyers();
    RegisterGroundMachines();
    RegisterMenuUnits();
}

} // namespace Olvex::Content
