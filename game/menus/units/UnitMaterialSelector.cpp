/*
 * Steps through the skins of the unit in the menu preview and marks the current one in a row of
 * items. The unit and its number of skins are read afresh from the shared
 * MenuObjectPreview::materials each time. A click writes the new index to the unit and then
 * redraws through UpdateContent, as a change of the previewed object does.
 */
#include "game/menus/units/UnitMaterialSelector.h"

#include "engine/objects/Object.h"
#include "game/database/army/Units.h"
#include "game/menus/shell/MenuObjectPreview.h"
#include "game/presentation/materials/UnitMaterial.h"

namespace Olvex::Game {

using Engine::Ref;

namespace {

// Holds either a unit with at least two skins, or null and 0. Click relies on this pairing.
struct Choice {
    UnitEntity* unit = nullptr;
    int skins = 0; // 0: the unit has no skins to choose from
};

Choice ChoiceInPreview() {
    const std::vector<Ref<UnitMaterial>>& holders = MenuObjectPreview::materials;
    if (holders.empty() || !holders.front() || holders.front()->textures.size() < 2) return {};
    UnitEntity* unit = Units::instance()->GetUnit(holders.front()->unit);
    return {unit, unit ? static_cast<int>(holders.front()->textures.size()) : 0};
}

} // namespace

void UnitMaterialSelector::UpdateContent() {
    const auto [unit, skins] = ChoiceInPreview();
    button->setActive(skins > 0);
    while (std::ssize(items_) < skins) items_.emplace_back(&itemPrefab->Copy(*content).Need<MenuMaterialItem>());
    // Items are reused: after a unit with 5 skins, one with 3 hides the last two.
    for (int index = 0; const Ref<MenuMaterialItem>& item : items_) {
        item->object().setActive(index < skins);
        item->setIsSelected(unit && index == unit->materialIndex());
        ++index;
    }
    if (!unit) return;
    for (const Ref<UnitMaterial>& holder : MenuObjectPreview::materials) holder->Refresh();
}

void UnitMaterialSelector::Click() {
    const auto [unit, skins] = ChoiceInPreview();
    if (!unit) return;
    // With 3 skins the index goes 0, 1, 2 and back to 0.
    unit->setMaterialIndex(unit->materialIndex() < skins - 1 ? unit->materialIndex() + 1 : 0);
    UpdateContent();
}

void UnitMaterialSelector::Created() {
    MenuObjectPreview::objectChanged.Add(this, &UnitMaterialSelector::UpdateContent);
}

} // namespace Olvex::Game
