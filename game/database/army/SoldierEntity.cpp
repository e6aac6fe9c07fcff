/*
 * Builds a soldier's text keys and template paths from the name of its object, and compares or
 * stores its localId as the player's choice.
 */
#include "game/database/army/SoldierEntity.h"

#include "engine/objects/Object.h"
#include "framework/text/Localization.h"
#include "game/database/army/Soldiers.h"
#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

using Framework::Localization;

std::string SoldierEntity::uiName() const {
    // For a localId of 12, below FirstInvaderId, no text is looked up; 50 already counts as an
    // invader.
    return localId < FirstInvaderId ? "" : Localization::GetText("SD_" + object().name, Localization::ItemTexts);
}

std::string SoldierEntity::uiTitle() const {
    if (localId < FirstInvaderId) return "";
    return Localization::GetText("SD_" + object().name + "_TITLE", Localization::ItemTexts);
}

std::string SoldierEntity::gamePath() const { return "Soldiers/Game/" + object().name; }
std::string SoldierEntity::menuPath() const { return "Soldiers/Menu/" + object().name; }

// Asking can change the record: equippedCharacter stores the first soldier there when the selected
// id is unknown.
bool SoldierEntity::isEquipped() const { return Soldiers::instance()->equippedCharacter().localId == localId; }

void SoldierEntity::Equip() { SaveGame::profile().player()->selectedCharacter = localId; }

} // namespace Olvex::Game
