/*
 * Schedules the end of the bullet's life as soon as it starts.
 */
#include "game/battle/actors/weapons/bullets/ExplosionBullet.h"

namespace Olvex::Game {

void ExplosionBullet::StartJourney() {
    Bullet::StartJourney();
    RescheduleLifeTime(lifeTime);
}

} // namespace Olvex::Game
