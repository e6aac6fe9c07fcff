/*
 * Opens the dialog for a new rank, fills its list, pays the rank's reward and leads from an
 * unlocked item to its page. Show drives the opening and puts each item both into the content and
 * into the sequence. An item for a unit or weapon carries its entity and the dialog, and
 * ShowDetails uses both to close the dialog and to select the entity on the page for its kind.
 */
#include "game/menus/results/RankUpDialog.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/Mask.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "framework/core/Utility.h"
#include "framework/text/Format.h"
#include "framework/ui/pages/MenuPage.h"
#include "framework/ui/values/Fills.h"
#include "game/app/SceneLoader.h"
#include "game/battle/flow/cards/Warcards.h"
#include "game/database/GameDatabase.h"
#include "game/database/army/PlayerEntity.h"
#include "game/database/army/UnitEntity.h"
#include "game/database/army/Units.h"
#include "game/database/equipment/MultipartEntity.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/database/equipment/Weapons.h"
#include "game/database/goals/tickets/Dogtags.h"
#include "game/menus/results/ResultScreenPage.h"
#include "game/menus/shell/GameMainMenu.h"
#include "game/menus/soldier/MySoldiersPage.h"
#include "game/menus/units/MyUnitsPage.h"
#include "game/menus/weapons/MyWeaponsPage.h"
#include "game/presentation/behaviours/Activation.h"
#include "game/state/BootcampState.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"
#include "game/text/Texts.h"
#include "game/widgets/controls/Motions.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/icons/Icons.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

using namespace Engine;

// A return from the stack only resets the display. The list and the reward belong to a new
// opening, so nothing is paid again when another page has merely covered the dialog.
void RankUpDialog::Show(bool wasInStack) {
    itemSelected = false;
    for (Object* child : panel->children()) child->setActive(false);
    background->setActive(!resultScreen->isInStack());
    Dialog::Show(wasInStack);
    if (wasInStack) return;

    Saved<uint16_t>& congratulated = SaveGame::profile().player()->lastRankReward;
    // The saved rank only rises: with 9 saved, showing rank 7 leaves 9, and showing rank 10 stores
    // 10. The cast gives std::max two arguments of the same type.
    congratulated = std::max(congratulated(), static_cast<uint16_t>(rank));

    Framework::Utility::DestroyChildren(*content);
    // The sequence was filled with the items of the last opening, which have just been destroyed,
    // so it is emptied before new ones are added.
    sequence->Clear();
    ShowRank();
    ListUnlocks();
    if (SaveGame::profile().bootcamp() > BootcampState::Camp3) PayReward();
    // Comes last because the routine asks the sequence for its duration, which has to cover all
    // the items.
    Start(LiftMask());
}

void RankUpDialog::ShowRank() const {
    for (const Ref<RankIcon>& badge : rankIcons) badge->setRank(rank);
    rankText->setText(TextFormat::GetRank(rank));
    for (const auto& bar : {health, warcards}) bar->setValue(PlayerEntity::instance()->healthFillAmount());
}

void RankUpDialog::ListUnlocks() {
    if (const SceneLoader::BattleSceneData* map = SceneLoader::GetUnlockedByRank(rank)) {
        AddItem(rewardLocationItemPrefab).Need<RankupLocationItem>().SetScene(map->scene);
    }
    // The item belongs to this one rank and doesn't appear again at later ones.
    if (rank == Warcards::UnlockAtRank) AddItem(warcardsUnlockItemPrefab);
    for (UnitEntity* unit : Units::instance()->GetUnlockedByRank(rank)) {
        AddUnlocked(*unit, unit->icon, unit->uiName()).extraIcon->setSprite(IconHost::GetUnitTypeIcon(unit->category));
    }
    for (WeaponEntity* weapon : Weapons::instance()->GetUnlockedByRank(rank)) {
        if (weapon->isValuePack()) continue; // only sold in its pack
        AddUnlocked(*weapon, weapon->icon, weapon->uiName()).extraIcon->object().setActive(false);
    }
}

void RankUpDialog::PayReward() const {
    // One number serves both the label and the payment, so the player gets what he is shown.
    const int golds = GameDatabase::GetRewardRankGolds(rank);
    AddItem(rewardDiamondItemPrefab).Need<RankupRewardDiamondItem>().count->setText(Framework::Format::Convert(golds));
    AddItem(rewardDogtagsRefilledPrefab);
    GameDatabase::instance()->AddCurrency(CurrencyType::Gold, golds);
    Dogtags::instance()->RefillAll();
}

Object& RankUpDialog::AddItem(const Ref<Object>& prefab) const {
    Object& item = prefab->Copy(*content);
    sequence->Add(&item);
    return item;
}

RankupRewardItem& RankUpDialog::AddUnlocked(Entity& entity, const Icon& picture, const std::string& name) {
    auto& item = AddItem(rewardItemPrefab).Need<RankupRewardItem>();
    // ShowDetails needs both links: without an entity it ignores the tap, and it compares the
    // dialog with the topmost one.
    item.dialog = this;
    item.entity = &entity;
    item.icon->setSprite(picture.Load());
    item.name1->setText(name);
    item.name2->setText(Texts::Unlocked());
    return item;
}

Routine RankUpDialog::LiftMask() {
    mask->setEnabled(false);
    co_await Seconds(sequence->duration());
    mask->setEnabled(true);
}

// ---- The list ----

void RankupRewardItem::Started() { turns->setEnabled(!name1->text().empty() && !name2->text().empty()); }

void RankupRewardItem::ShowDetails() {
    GameMainMenu& menu = *GameMainMenu::instance();
    // A tap counts only while this dialog is on top, so it does nothing when another dialog lies
    // over it.
    if (!entity || menu.topDialog() != dialog.get()) return;
    dialog->itemSelected = true;
    dialog->Close(Framework::DialogResult::Cancel);
    if (auto* weapon = dynamic_cast<WeaponEntity*>(entity.get())) {
        // The selection is made before the page is shown. GoOnTo waits in a routine of the menu,
        // not of this item, until no dialog is open.
        menu.weapons->Select(weapon);
        ResultScreenPage::GoOnTo(menu.weapons);
    } else if (auto* unit = dynamic_cast<UnitEntity*>(entity.get())) {
        menu.units->Select(unit);
        ResultScreenPage::GoOnTo(menu.units);
    } else if (auto* part = dynamic_cast<MultipartEntity*>(entity.get())) {
        MySoldiersPage& page = *Ref(menu.object().FindBelow<MySoldiersPage>(true));
        page.Select(*part);
        ResultScreenPage::GoOnTo(&page);
    }
}

void RankupLocationItem::SetScene(BattleScene scene) {
    const SceneLoader::BattleSceneData* map = SceneLoader::GetSceneData(scene);
    // An unknown scene leaves the template's icon and name in place.
    if (!map) return;
    icon->setSprite(map->icon.Load());
    name->setText(map->uiName());
}

} // namespace Olvex::Game
