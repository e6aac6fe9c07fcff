/*
 * Switches a light on with its object, as long as fewer than MaxLit are counted in the shared
 * counter.
 */
#include "framework/gameplay/weapons/effects/MuzzleLight.h"

#include "engine/objects/Object.h"
#include "engine/picture/Light.h"
#include "framework/core/app/Global.h"
#include "framework/gameplay/weapons/effects/MuzzleFlash.h"

namespace Olvex::Framework::Weapons {

using Engine::Light;

void MuzzleLight::Enabled() {
    DynamicBehaviour::Enabled();
    if (!light_ && MuzzleFlash::gunLight) {
        light_ = &object().Add<Light>([](Light& light) {
            light.range = 5;
            light.color = {0.97f, 0.97f, 0.84f};
            light.intensity = 3;
            // Starts dark, since the limit may forbid lighting it. Disabled also takes an enabled
            // light as one that was counted, and gives back its place.
            light.setEnabled(false);
        });
    }
    if (!light_ || Global::maxActiveLight >= MaxLit) return;
    ++Global::maxActiveLight;
    light_->setEnabled(true);
}

void MuzzleLight::Disabled() {
    if (!light_ || !light_->enabled()) return;
    Global::maxActiveLight = std::max(Global::maxActiveLight - 1, 0);
    light_->setEnabled(false);
}

} // namespace Olvex::Framework::Weapons
