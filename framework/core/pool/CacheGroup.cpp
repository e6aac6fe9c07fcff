/*
 * Fills its pools when it is created, trims them at intervals and destroys them with itself. Pools
 * set up beforehand and pools added while running are kept in separate lists, which ForEachCache
 * visits as one.
 */
#include "framework/core/pool/CacheGroup.h"

#include "engine/objects/Object.h"

namespace Olvex::Framework {

template <class Visit>
void CacheGroup::ForEachCache(Visit visit) {
    for (CacheObject& cache : caches) visit(cache);
    for (size_t i = 0; i < runTimeCaches_->size(); ++i) visit((*runTimeCaches_)[i]); // by index: filling may add pools
}

void CacheGroup::Created() {
    DynamicBehaviour::Created();
    if (cleanInterval <= 0) setEnabled(false);
    // Set before the filling, because filling can call Add, which must then initialize the new
    // pool itself. The loop reaches that pool later and skips it, since it already has an id.
    initialized_ = true;
    ForEachCache([this](CacheObject& cache) {
        if (cache.templateObject && !cache.cacheId()) cache.Initialize(*this);
    });
}

void CacheGroup::Add(Engine::Object& templateObject, int cacheSize) {
    // The list is a deque, so references to its existing pools stay valid when one is added, even
    // while one of them is being filled.
    CacheObject& cache = runTimeCaches_->emplace_back();
    cache.templateObject = &templateObject;
    cache.cacheSize = cacheSize;
    if (*initialized_) cache.Initialize(*this);
}

bool CacheGroup::Holds(const Engine::Object& templateObject) {
    bool held = false;
    ForEachCache([&](const CacheObject& cache) { held |= cache.templateObject.get() == &templateObject; });
    return held;
}

CacheObject* CacheGroup::GetCacheObject(int cacheId) {
    CacheObject* found = nullptr;
    ForEachCache([&](CacheObject& cache) {
        if (!found && cache.cacheId() == cacheId) found = &cache;
    });
    return found;
}

void CacheGroup::FrameStep() {
    // The watch starts in one frame, and after a cleaning it is restarted in the next.
    if (!cleanWatch_.isEnabled()) {
        cleanWatch_.Begin(cleanInterval);
    } else if (cleanWatch_.isOver()) {
        ForEachCache([](CacheObject& cache) { cache.Clean(); });
        cleanWatch_.End();
    }
}

void CacheGroup::Destroyed() {
    ForEachCache([](CacheObject& cache) {
        // A pool without an id was never initialized and has no group to unregister from.
        if (cache.cacheId()) cache.Destroy();
    });
    DynamicBehaviour::Destroyed();
}

} // namespace Olvex::Framework
