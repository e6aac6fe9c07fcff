/*
 * Copies a pack's bought flag between the player's record, where packIndex selects it, and the
 * entity's count.
 */
#include "game/database/offers/CollectionPackEntity.h"

#include "game/state/player/UserInfo.h"

namespace Olvex::Game {

void CollectionPackEntity::LoadState(const UserInfo& info) {
    // A record too short to hold the flag leaves the count unchanged.
    if (packIndex < 0 || packIndex >= std::ssize(info.packs())) return;
    setCount(info.packs()[static_cast<size_t>(packIndex)] ? 1 : 0);
}

void CollectionPackEntity::SaveState(UserInfo& info) const {
    if (packIndex < 0 || !isBought()) return;
    info.MakePackSize(packIndex);
    const auto index = static_cast<size_t>(packIndex);
    if (!info.packs()[index]) info.packs.Edit()[index] = true;
}

} // namespace Olvex::Game
