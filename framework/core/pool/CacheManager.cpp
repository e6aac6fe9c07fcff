/*
 * Finds the pool for an object through its CacheBehavior: the tag gives the group and the pool id,
 * and the group gives the pool. Spawn records the tag on the copy, and DestroyCache uses that tag
 * to find the way back. Objects without a pool are simply copied and destroyed.
 */
#include "framework/core/pool/CacheManager.h"

#include "engine/base/Log.h"
#include "engine/objects/Object.h"
#include "framework/core/EventManager.h"
#include "framework/core/pool/CacheBehavior.h"
#include "framework/core/pool/CacheGroup.h"

namespace Olvex::Framework {

using Engine::Object;

Object* CacheManager::Spawn(Object* templateObject, const Engine::Vector3& position, const Engine::Quaternion& rotation,
                            const std::string& tag, bool active) {
    if (!templateObject) {
        Engine::Log::Error("There is no object to spawn");
        return nullptr;
    }
    Object* copy;
    if (CacheObject* pool = GetCacheObject(*templateObject, tag)) {
        copy = &pool->Next();
        CacheBehavior& marker = copy->Need<CacheBehavior>();
        // Without this, DestroyCache would take the copy for one already returned and would never
        // put it back among the idle ones.
        marker.isCached = false;
        marker.instanceTag = tag;
        // Placed before it is activated, so that code which runs on activation sees the new
        // position.
        copy->place().Set(position, rotation);
    } else {
        copy = &templateObject->Copy(position, rotation);
    }
    if (active) copy->setActive(true);
    return copy;
}

void CacheManager::DestroyCache(Object* object) {
    if (!object) return;
    CacheObject* pool = GetCacheObjectOfInstanceObject(*object);
    if (!pool) {
        object->setParent(nullptr);
        object->Destroy();
        return;
    }
    CacheBehavior& marker = object->Need<CacheBehavior>();
    // Already returned. Freeing it again would list it as idle twice, and two callers could then
    // get the same copy.
    if (*marker.isCached) {
        object->setActive(false);
        return;
    }
    // Marked before Free deactivates the object, so that a nested call for the same object ends at
    // the check above.
    marker.isCached = true;
    pool->Free(*object);
    if (auto* events = object->Find<EventManager>()) events->RaiseCached(nullptr, {pool->cacheId()});
}

CacheObject* CacheManager::GetCacheObject(Object& templateObject, const std::string& tag) {
    return GetCacheObject(templateObject, templateObject.Find<CacheBehavior>(), tag);
}

CacheObject* CacheManager::GetCacheObject(Object& templateObject, const CacheBehavior* marker, const std::string& tag) {
    if (!marker) return nullptr;
    CacheGroup* group = marker->GetGroup(tag);
    if (!group) {
        Engine::Log::Warning("Object '" + templateObject.name +
                                 "' threathed as CacheBehavior but there is not a valid CacheGroup in scene",
                             &templateObject);
        return nullptr;
    }
    // With a record only for "Red", the tag "Blue" gives the group of "Red" but the id -1. The
    // result is no pool, and Spawn makes an ordinary copy without a warning.
    return group->GetCacheObject(marker->GetCacheId(tag));
}

CacheObject* CacheManager::GetCacheObjectOfInstanceObject(Object& object) {
    const auto* marker = object.Find<CacheBehavior>();
    // The object's own marker is used here, not the template's; MakeCopy gave it the same group
    // and id.
    return marker ? GetCacheObject(object, marker, *marker->instanceTag) : nullptr;
}

} // namespace Olvex::Framework
