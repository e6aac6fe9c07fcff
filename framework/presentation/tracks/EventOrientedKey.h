// The bases of what happens at a point of a sequence.
#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "framework/presentation/tracks/Track.h"

namespace Olvex::Framework::Sequence {

// It fires once, or else it is started, updated in each frame of its length, and finished. It belongs to its track and
// is copied with it: like a component, it holds values and Refs.
class EventOrientedKey : public Engine::Tracked, public ITrackKey {
public:
    ~EventOrientedKey() override { Engine::Slots::Release(slot()); }

    float fireTime() const override { return fireTime_; }
    void setFireTime(float time) override { fireTime_ = time; }
    virtual const std::string& comment() const { return comment_; } // its author's
    virtual void setComment(const std::string& comment) { comment_ = comment; }

    virtual bool isSingleExecution() const = 0;
    virtual void FireEvent() {}

    virtual float length() const { return 0; } // seconds
    virtual void StartEvent() {}
    virtual void UpdateEvent(float /*time*/) {} // of the sequence
    virtual void FinishEvent() {}

protected:
    EventOrientedKey() : Tracked(Engine::Slots::Take(this)) {}
    EventOrientedKey(const EventOrientedKey& other)
        : Tracked(Engine::Slots::Take(this)), fireTime_(other.fireTime_), comment_(other.comment_) {}

private:
    float fireTime_ = 0;
    std::string comment_;
};

// A key that fires once. One that lacks what it needs does nothing, as a rule with a warning.
class EventKey : public EventOrientedKey {
public:
    bool isSingleExecution() const override { return true; }

protected:
    static bool Require(bool isThere, const char* warning); // warns when it isn't
};

} // namespace Olvex::Framework::Sequence
