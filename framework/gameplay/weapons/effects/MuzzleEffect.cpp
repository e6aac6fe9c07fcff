#include "framework/gameplay/weapons/effects/MuzzleEffect.h"

#include "engine/objects/Object.h"
#include "framework/core/pool/CacheManager.h"
#include "framework/gameplay/weapons/Weapon.h"

namespace Olvex::Framework::Weapons {

void MuzzleEffect::Created() {
    DynamicBehaviour::Created();
    Show(false);
}

void MuzzleEffect::Enabled() {
    DynamicBehaviour::Enabled();
    if (!weapon) return;
    const auto slot = static_cast<size_t>(weapon->selectedProjectileIndex());
    if (slot < particle.size() && particle[slot]) {
        CacheManager::Spawn(particle[slot].get(), place().position(), place().rotation());
    }
}

// Hides the flash: otherwise a weapon that is put away during a shot would flash when it is taken out again.
void MuzzleEffect::Disabled() {
    if (!object().activeInTree()) Show(false);
}

void MuzzleEffect::Show(bool shown) { object().setActive(shown); }

} // namespace Olvex::Framework::Weapons
