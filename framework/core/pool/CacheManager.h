// Spawns objects from pools and returns them.
#pragma once

#include <string>

#include "engine/math/Quaternion.h"
#include "engine/math/Vector3.h"

namespace Engine {
class Object;
}

namespace Olvex::Framework {

class CacheBehavior;
class CacheObject;

// A tag names a group of pools. An empty tag means "Untagged".
class CacheManager {
public:
    // Returns a copy of the template: from its pool under the tag, or a new one if it has no pool. None without a
    // template. With `active` false, a copy from a pool stays inactive.
    static Engine::Object* Spawn(Engine::Object* templateObject, const Engine::Vector3& position,
                                 const Engine::Quaternion& rotation, const std::string& tag = "", bool active = true);

    // Returns the object to its pool, or destroys it if it has none. Does nothing for a null pointer.
    static void DestroyCache(Engine::Object* object);

    // The pool of a template under a tag, or none.
    static CacheObject* GetCacheObject(Engine::Object& templateObject, const std::string& tag);
    static CacheObject* GetCacheObject(Engine::Object& templateObject, const CacheBehavior* marker,
                                       const std::string& tag);
    static CacheObject* GetCacheObjectOfInstanceObject(Engine::Object& object);
};

} // namespace Olvex::Framework
