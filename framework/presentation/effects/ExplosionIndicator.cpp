/*
 * Runs a marker from Show until its lifetime is over, updating it in each frame and ending it
 * once.
 */
#include "framework/presentation/effects/ExplosionIndicator.h"

#include "engine/objects/Object.h"
#include "framework/core/app/Global.h"

namespace Olvex::Framework::Effects {

void ExplosionIndicator::Created() {
    DynamicBehaviour::Created();
    if (showOnAwake) Show();
}

void ExplosionIndicator::Show() {
    lifeTimeWatch_.Begin(lifeTime, realTime);
    StartIndicator();
}

void ExplosionIndicator::StickTo(Engine::Object* followed) { followed_ = followed; }

void ExplosionIndicator::FrameStep() {
    // A lifetime that runs out during a pause is dealt with in the first frame after it.
    if (Global::isGamePaused) return;
    if (!lifeTimeWatch_.isEnabledAndOver()) {
        if (followed_) place().setPosition(followed_->place().position() + stickOffset);
        return UpdateIndicator();
    }
    // Otherwise the end would be repeated in the next frame.
    lifeTimeWatch_.End();
    EndIndicator();
    followed_ = nullptr;
    if (selfDestroy) DestroySelf();
}

} // namespace Olvex::Framework::Effects
