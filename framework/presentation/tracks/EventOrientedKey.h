// The base classes of keys, which make something happen at a certain time of a sequence.
#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "framework/presentation/tracks/Track.h"

namespace Olvex::Framework::Sequence {

// A key either fires once, or is started, then updated in each frame of its length, and finished. Keys belong to their
// track and are copied with it, so they may only contain values and Refs.
class EventOrientedKey : public Engine::Tracked, public ITrackKey {
public:
    ~EventOrientedKey() override { Engine::Slots::Release(slot()); }

    float fireTime() const override { return fireTime_; }
    void setFireTime(float time) override { fireTime_ = time; }
    virtual const std::string& comment() const { return comment_; } // written by the key's author
    virtual void setComment(const std::string& comment) { comment_ = comment; }

    virtual bool isSingleExecution() const = 0;
    virtual void FireEvent() {}

    virtual float length() const { return 0; } // in seconds
    virtual void StartEvent() {}
    virtual void UpdateEvent(float /*time*/) {} // the time of the sequence
    virtual void FinishEvent() {}

protected:
    EventOrientedKey() : Tracked(Engine::Slots::Take(this)) {}
    EventOrientedKey(const EventOrientedKey& other)
        : Tracked(Engine::Slots::Take(this)), fireTime_(other.fireTime_), comment_(other.comment_) {}

private:
    float fireTime_ = 0;
    std::string comment_;
};

// A key that fires once. If an object that it needs is missing, it does nothing and usually logs a warning.
class EventKey : public EventOrientedKey {
public:
    bool isSingleExecution() const override { return true; }

protected:
    static bool Require(bool isThere, const char* warning); // logs the warning if `isThere` is false
};

} // namespace Olvex::Framework::Sequence
