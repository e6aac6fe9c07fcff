#include "content/battle/units/Units.h"

#include "content/Templates.h"
#include "content/battle/units/Crews.h"
#include "content/battle/units/SoldierUnit.h"
#include "game/battle/ai/soldiers/DefenderRifleSoldier.h"

namespace Olvex::Content {

using Game::UnitNames;

void RegisterUnits() {
    Crews::Register();
    RegisterTemplate("Units/Game/DefenderRifleSoldier", [](Engine::Object& figure) {
        SoldierUnit::Make<Game::DefenderRifleSoldier>(figure, UnitNames::DefenderRifleSoldier);
    });
}

} // namespace Olvex::Content
