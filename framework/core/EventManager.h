// The events of one object: hit, dead, back in its pool.
#pragma once

#include "engine/base/Event.h"
#include "framework/core/StaticBehaviour.h"

namespace Olvex::Framework {

struct CacheEventArgs;
class HitEventArgs;

// Whatever strikes an object raises `hit` here; health turns hits into damage and raises `die`; the object pool raises
// `cached`. The other components of the object subscribe.
class EventManager : public StaticBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    Engine::Event<Sender, HitEventArgs&> hit;
    Engine::Event<Sender> die;
    Engine::Event<Sender, const CacheEventArgs&> cached; // the object has returned to its pool

    void RaiseHit(Sender sender, HitEventArgs& args) { hit(sender, args); }
    void RaiseDie(Sender sender) { die(sender); }
    void RaiseCached(Sender sender, const CacheEventArgs& args) { cached(sender, args); }
};

} // namespace Olvex::Framework
