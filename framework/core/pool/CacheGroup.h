// A group of object pools that share a tag.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/Transient.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/pool/CacheObject.h"

namespace Olvex::Framework {

// The tag of the group's object is the group's name. The pools are filled when the group is created.
class CacheGroup : public DynamicBehaviour {
public:
    bool makeAsChild = true;  // idle copies become children of the group's object
    float cleanInterval = 60; // seconds between removals of surplus idle copies; 0: never
    std::vector<CacheObject> caches;

    // Adds a pool, which is filled at once if the group has been created. The template must not have a pool here yet.
    void Add(Engine::Object& templateObject, int cacheSize);
    bool Holds(const Engine::Object& templateObject);
    CacheObject* GetCacheObject(int cacheId); // none if the group has no such pool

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
