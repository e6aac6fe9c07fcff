// Takes objects from their pools and hands them back.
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

// Tags name groups of pools; "" means "Untagged".
class CacheManager {
public:
    // A copy of the template, from the pool that holds it under the tag, else a plain new one. None without a template.
    // With `active` false a pooled copy stays inactive until it is switched on.
    static Engine::Object* Spawn(Engine::Object* templateObject, const Engine::Vector3& position,
                                 const Engine::Quaternion& rotation, const std::string& tag = "", bool active = true);

    // Back to its pool; destroyed when it belongs to none. Nothing happens to none.
    static void DestroyCache(Engine::Object* object);

    // The pool of a template under a tag, or none.
    static CacheObject* GetCacheObject(Engine::Object& templateObject, const std::string& tag);
    static CacheObject* GetCacheObject(Engine::Object& templateObject, const CacheBehavior* marker,
                                       const std::string& tag);
    static CacheObject* GetCacheObjectOfInstanceObject(Engine::Object& object);
};

} // namespace Olvex::Framework
