/*
 * Starts a watch whenever the object is enabled and gives the object back through CacheManager
 * when the time is over. Pooled copies are enabled anew on each use, so each use gets the full
 * time.
 */
#include "framework/core/pool/CacheLifeTime.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/Renderer.h"
#include "framework/core/pool/CacheManager.h"

namespace Olvex::Framework {

void CacheLifeTime::GetReferences() {
    DynamicBehaviour::GetReferences();
    renderer_ = object().FindBelow<Engine::Renderer>(true);
}

void CacheLifeTime::Enabled() {
    DynamicBehaviour::Enabled();
    lifeTimeWatch_.Begin(lifeTime);
}

void CacheLifeTime::FrameStep() {
    if (!lifeTimeWatch_.isEnabledAndOver()) return;
    if (cacheInvisible && renderer_ && renderer_->visible()) {
        // Still in view: look again in half a second.
        lifeTimeWatch_.Begin(0.5f);
    } else {
        CacheManager::DestroyCache(&object());
    }
}

} // namespace Olvex::Framework
