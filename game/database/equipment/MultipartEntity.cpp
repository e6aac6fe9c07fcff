/*
 * Holds what all collectable items share: the way to their container, their saved state and their
 * order in lists.
 */
#include "game/database/equipment/MultipartEntity.h"

#include <tuple>

#include "engine/objects/Object.h"
#include "game/database/equipment/MultipartEntityContainer.h"

namespace Olvex::Game {

MultipartEntityContainer& MultipartEntity::container() const {
    // Looked up on first use and then kept, since parts and isLocked come through here each time.
    if (!container_) container_ = object().FindAbove<MultipartEntityContainer>();
    return *container_;
}

int MultipartEntity::parts() const { return container().GetParts(type); }

LootState MultipartEntity::GetState() const {
    LootState state;
    state.id = localId;
    state.unlockedParts = CappedByte(count());
    return state;
}

int MultipartEntityComparer::Compare(const MultipartEntity& x, const MultipartEntity& y) {
    const auto placeOf = [](const MultipartEntity& item) {
        const bool isUntouched = item.isLocked() && item.count() == 0;
        // Tuples compare from left to right, and false comes before true. An untouched Level1 item
        // therefore stands behind a Level5 item with one part, because the type decides only
        // between items that are equal in the rest.
        return std::tuple(item.localId != 0, item.isValuePack(), isUntouched, item.type);
    };
    return placeOf(x) < placeOf(y) ? -1 : placeOf(y) < placeOf(x) ? 1 : 0;
}

} // namespace Olvex::Game
