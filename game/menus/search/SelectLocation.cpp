/*
 * Lists the maps, stores the player's choice in his profile and shows it on a button. Dialog and
 * button share nothing but the profile: Select writes the map there, and the button compares it in
 * each frame with the one it shows.
 */
#include "game/menus/search/SelectLocation.h"

#include "engine/canvas/Image.h"
#include "engine/canvas/text/Label.h"
#include "engine/objects/Object.h"
#include "game/database/GameDatabase.h"
#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"
#include "game/widgets/icons/IconHost.h"
#include "game/widgets/texts/TextFormat.h"

namespace Olvex::Game {

void SelectLocationDialog::Show(bool wasInStack) {
    FadeDialog::Show(wasInStack);
    // Items are kept between visits. Copies are made only for maps beyond the existing items,
    // while each visit fills them anew, since rank and choice may have changed.
    for (size_t i = 0; const SceneLoader::BattleSceneData& map : SceneLoader::myInstance()->scenes) {
        if (i == items_.size()) items_.emplace_back(&prefab->object().Copy(*content).Need<SceneItem>());
        items_[i++]->SetData(*this, map);
    }
}

void SelectLocationDialog::Select(BattleScene scene) {
    Profile& profile = SaveGame::profile();
    if (scene != profile.preferedBattleScene()) profile.preferedBattleScene = scene;
    Back();
}

// ---- SceneItem ----

void SceneItem::SetData(SelectLocationDialog& dialog, const SceneLoader::BattleSceneData& data) {
    dialog_ = &dialog;
    scene_ = data.scene;
    // The unlocking rank itself is enough: with unlockRank 6, rank 5 is locked and rank 6 is not.
    isLocked_ = GameDatabase::instance()->rank() < data.unlockRank;

    object().name = data.name;
    selectedBorder->setActive(scene_ == SaveGame::profile().preferedBattleScene());
    lock->setActive(isLocked_);
    icon->setSprite(data.icon.Load());
    name->setText(isLocked_ ? TextFormat::GetRank(data.unlockRank) : data.uiName());
}

void SceneItem::Click() {
    if (!isLocked_) dialog_->Select(scene_);
}

// ---- SelectLocationButton ----

void SelectLocationButton::Click() { dialog->ShowDialog(); }

void SelectLocationButton::FrameStep() {
    const BattleScene chosen = SaveGame::profile().preferedBattleScene();
    // The new value is remembered even if the map has no data, so the lookup isn't repeated in
    // each frame. Follow sets Max to force a refresh.
    if (std::exchange(battleScene_, chosen) == chosen) return;
    const SceneLoader::BattleSceneData* map = SceneLoader::GetSceneData(chosen);
    if (!map) return;
    icon->setSprite(chosen == BattleScene::Random ? IconHost::instance()->transparent : map->icon.Load());
    location->setText(map->uiName());
}

} // namespace Olvex::Game
