// A group of object pools.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/pool/CacheObject.h"

namespace Olvex::Framework {

// The tag of its object names the group. The pools are filled when it is created.
class CacheGroup : public DynamicBehaviour {
public:
    bool makeAsChild = true;  // idle copies are children of the group's object
    float cleanInterval = 60; // seconds between trims; 0: never
    std::vector<CacheObject> caches;

    // One more pool; filled at once when the others are. The caller has made sure that there is none yet.
    void Add(Engine::Object& templateObject, int cacheSize);
    bool Holds(const Engine::Object& templateObject);
    CacheObject* GetCacheObject(int cacheId); // none when the group has no such pool

    void Created() override;
    void FrameStep() override;
    void Destroyed() override;

private:
    template <class Visit>
    void ForEachCache(Visit visit);

    Engine::Transient<std::deque<CacheObject>> runTimeCaches_;
    Engine::Transient<bool> initialized_;
    TimeWatch cleanWatch_;
};

} // namespace Olvex::Framework
