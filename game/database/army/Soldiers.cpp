/*
 * Finds the player's chosen figure and the invaders among the soldiers of the catalogue.
 */
#include "game/database/army/Soldiers.h"

#include "game/state/player/Profile.h"
#include "game/state/player/UserData.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

MultipartEntity& Soldiers::equippedCharacter() const {
    Saved<uint8_t>& selected = SaveGame::profile().player()->selectedCharacter;
    if (MultipartEntity* soldier = GetItem(selected())) return *soldier;
    // The catalogue must hold at least one soldier, because the first one replaces an unknown
    // choice.
    MultipartEntity& first = *GetFirst();
    selected = first.localId;
    return first;
}

SoldierEntity* Soldiers::GetInvader(Zub::Service::InvadeType invadeType) const {
    // Type 3 is looked up as id 53. The cast passes on null when there is no such id.
    return dynamic_cast<SoldierEntity*>(GetItem(SoldierEntity::FirstInvaderId + static_cast<int>(invadeType)));
}

int Soldiers::GetParts(MultipartType partsType) const {
    const bool isLevel = partsType >= MultipartType::Level1 && partsType <= MultipartType::Level5;
    return isLevel ? 4 * static_cast<int>(partsType) : 0;
}

} // namespace Olvex::Game
