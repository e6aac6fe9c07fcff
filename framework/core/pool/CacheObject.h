// The pool of one template.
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

// Raised with `EventManager::cached`.
struct CacheEventArgs {
    int cacheId = 0;
};

// Holds the copies of one template: idle ones, which are reused in the order in which they came back, and those in use.
// What other code destroys is forgotten.
class CacheObject {
public:
    Engine::Ref<Engine::Object> templateObject;
    int cacheSize = 10;   // copies made at first, and idle copies kept when trimming; at least 1
    bool growable = true; // make a new copy when none is idle, else take one away from its user

    int cacheId() const { return *cacheId_; } // unique in the run; 0 before it is filled

    void Initialize(CacheGroup& group); // fills it
    Engine::Object& Next();             // takes a copy, inactive
    void Free(Engine::Object& copy);    // puts it back
    void Clean();                       // trims the idle ones
    void Destroy();

private:
    Engine::Object& MakeCopy(const std::string& tag);
    void SetCacheIdAndGroup(Engine::Object& object) const;
    Engine::Object* TakeIdle();
    Engine::Object* GetFirstInactive();

    Engine::Transient<Engine::Ref<CacheGroup>> group_;
    Engine::Transient<int> cacheId_;
    Engine::Transient<Engine::Fifo<Engine::Ref<Engine::Object>>> idle_;
    Engine::Transient<std::vector<Engine::Ref<Engine::Object>>> objects_; // all copies, in the order of making
    Engine::Transient<size_t> reuseIndex_;                                // whose turn it is when all are in use
};

} // namespace Olvex::Framework
