// The pool of copies of one template.
#pragma once

#include <vector>

#include "engine/base/Fifo.h"
#include "engine/base/Ref.h"
#include "engine/base/Transient.h"

namespace Engine {
class Object;
}

namespace Olvex::Framework {

class CacheGroup;

// The argument of `EventManager::cached`, which is raised when an object returns to its pool.
struct CacheEventArgs {
    int cacheId = 0;
};

// Holds idle copies, which are used again in the order of their return, and remembers those in use. Copies that other
// code destroys are forgotten.
class CacheObject {
public:
    Engine::Ref<Engine::Object> templateObject;
    int cacheSize = 10;   // the number of copies at first, and of idle copies that Clean leaves; at least 1
    bool growable = true; // if no copy is idle, make one; false: reuse one that is in use

    int cacheId() const { return *cacheId_; } // unique in this run; 0 until the pool is filled

    void Initialize(CacheGroup& group); // fills the pool
    Engine::Object& Next();             // takes a copy out; it is inactive
    void Free(Engine::Object& copy);    // puts a copy back
    void Clean();                       // destroys idle copies beyond `cacheSize`
    void Destroy();

private:
    Engine::Object& MakeCopy(const std::string& tag);
    void SetCacheIdAndGroup(Engine::Object& object) const;
    Engine::Object* TakeIdle();
    Engine::Object* GetFirstInactive();

    Engine::Transient<Engine::Ref<CacheGroup>> group_;
    Engine::Transient<int> cacheId_;
    Engine::Transient<Engine::Fifo<Engine::Ref<Engine::Object>>> idle_;
    Engine::Transient<std::vector<Engine::Ref<Engine::Object>>> objects_; // all copies, in the order of creation
    Engine::Transient<size_t> reuseIndex_;                                // the copy to reuse next when all are in use
};

} // namespace Olvex::Framework
