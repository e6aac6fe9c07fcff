// The base class of a sequence's tracks.
#pragma once

#include <algorithm>

#include "engine/math/Color.h"
#include "framework/core/StaticBehaviour.h"
#include "framework/core/values/MinMax.h"

namespace Olvex::Framework::Sequence {

enum class TrackType : int32_t {
    Event,
    Bool,
    Float,
    Integer,
    Color,
    Vector2,
    Vector3,
    Vector4,
    Quaternion,
    Sound,
    Animator,
    Animation
};

class ITrackKey {
public:
    virtual float fireTime() const = 0; // seconds from the start of the sequence
    virtual void setFireTime(float time) = 0;

protected:
    ~ITrackKey() = default;
};

// Sorts keys by time.
struct TrackKeyComparer {
    bool operator()(const ITrackKey& a, const ITrackKey& b) const { return a.fireTime() < b.fireTime(); }
};

// Belongs on the object of a Matinee or below it. A track contains keys at certain times of the sequence.
class Track : public StaticBehaviour {
public:
    static constexpr float ShortestSpan = 0.1f; // seconds

    // Only used by tools.
    Engine::Color color{1, 1, 1, 0.1f};
    bool isEditingCurves = false;

    virtual TrackType trackType() const = 0;

    virtual void Evaluate(float time) = 0; // moves to this time and fires or applies keys on the way
    virtual void Seek(float time) = 0;     // moves to this time without firing keys
    virtual void SortKeys() = 0;
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void Stop() = 0;
    virtual void Rollback() {} // restores the default value

    virtual float maxTime() const = 0;  // the time at which its content ends
    virtual MinMax GetTimeBounds() = 0; // the range that tools show, at least ShortestSpan

    // The index of the last key that isn't later than `time`; -1 if there is none. Keys must be sorted.
    template <class Keys>
    static int FindMaxIndexBeforeTime(const Keys& keys, float time) {
        const auto isPast = [time](const ITrackKey& key) { return key.fireTime() <= time; };
        return static_cast<int>(std::partition_point(keys.begin(), keys.end(), isPast) - keys.begin()) - 1;
    }

    void Created() override {
        StaticBehaviour::Created();
        SortKeys();
    }
};

// Groups tracks for a better overview. Has no effect on the sequence.
class TrackGroup : public StaticBehaviour {
public:
    bool isOpen = true;
};

} // namespace Olvex::Framework::Sequence
