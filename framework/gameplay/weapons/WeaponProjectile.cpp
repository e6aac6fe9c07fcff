/*
 * Keeps a slot's ammunition within its limits, with the clip and the spare limited separately.
 */
#include "framework/gameplay/weapons/WeaponProjectile.h"

#include "engine/math/Round.h"

namespace Olvex::Framework::Weapons {

void WeaponProjectile::setClipAmmo(int count) { clipAmmo_ = std::max(std::min(count, clipSize), 0); }

// The limit depends on the clip, so set that first: with maxAmmo 270 and 30 in the clip, the spare
// gets at most 240.
void WeaponProjectile::setAmmo(int count) { ammo_ = std::max(std::min(count, maxAmmo - clipAmmo_), 0); }

float WeaponProjectile::normalizedClipAmmo() const {
    return clipSize > 0 ? static_cast<float>(clipAmmo_) / static_cast<float>(clipSize) : 0;
}

void WeaponProjectile::setNormalizedClipAmmo(float share) {
    setClipAmmo(Engine::Round::Down(Engine::Math::Clamp01(share) * static_cast<float>(clipSize)));
}

WeaponProjectile WeaponProjectile::Clone() const {
    WeaponProjectile clone = *this;
    clone.accuracy = WeaponProjectile().accuracy;
    return clone;
}

} // namespace Olvex::Framework::Weapons
