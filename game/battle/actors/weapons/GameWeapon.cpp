#include "game/battle/actors/weapons/GameWeapon.h"

#include "framework/core/battle/HitEventArgs.h"
#include "game/database/equipment/WeaponEntity.h"

namespace Olvex::Game {

WeaponEntity* GameWeapon::EntityOf(const Framework::HitEventArgs& hit) {
    const GameWeapon* weapon = hit.shooter ? hit.shooter->Find<GameWeapon>() : nullptr;
    return weapon ? weapon->entity.get() : nullptr;
}

} // namespace Olvex::Game
