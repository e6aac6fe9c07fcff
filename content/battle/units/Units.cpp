#include "content/battle/units/Units.h"

#include "content/battle/units/CoverSoldiers.h"
#include "content/battle/units/Crews.h"

namespace Olvex::Content {

void RegisterUnits() {
    RegisterCoverSoldiers();
    Crews::Register();
}

} // namespace Olvex::Content
