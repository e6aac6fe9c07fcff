/*
 * At its start, gives a weapon whose source is the player another bullet template in its first
 * slot; other weapons stay unchanged.
 */
#include "game/battle/actors/weapons/PlayerBullet.h"

#include "engine/objects/Object.h"
#include "game/battle/actors/weapons/GameWeapon.h"

namespace Olvex::Game {

void PlayerBullet::Started() {
    auto* weapon = Find<GameWeapon>();
    if (weapon && weapon->source == Framework::HitSource::Player) weapon->projectiles.at(0).bulletPrefab = bullet;
}

} // namespace Olvex::Game
