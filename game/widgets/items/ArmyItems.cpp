/*
 * Fills the widget of an opponent's unit from its state: the id finds the unit's name and picture,
 * while level and tier come from the state itself and are shown even if the id isn't found.
 */
#include "game/widgets/items/ArmyItems.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "game/database/army/Units.h"
#include "game/state/player/InventoryStates.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/items/Stars.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

void EnemyUnitItem::SetData(const UnitState& state) {
    if (const UnitEntity* unit = Units::instance() ? Units::instance()->GetUnit(state.id()) : nullptr) {
        name->setText(unit->uiName());
        icon->setSprite(IconHost::GetEnemyIcon(*unit));
    }
    level->setText(TextFormat::GetLevel(state.level()));
    stars->SetCount(state.tier());
}

} // namespace Olvex::Game
