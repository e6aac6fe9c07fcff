#include "game/database/equipment/MultipartEntity.h"

#include "engine/objects/Object.h"
#include "game/database/equipment/MultipartEntityContainer.h"

namespace Olvex::Game {

MultipartEntityContainer& MultipartEntity::container() const {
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
    if (x.localId == 0) return -1;
    if (y.localId == 0) return 1;
    if (x.isValuePack()) return 1;
    if (y.isValuePack()) return -1;
    if ((x.isLocked() || y.isLocked()) && (x.count() == 0) != (y.count() == 0)) return x.count() == 0 ? 1 : -1;
    return static_cast<int>(x.type) - static_cast<int>(y.type);
}

} // namespace Olvex::Game
