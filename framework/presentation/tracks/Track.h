// The base of what a sequence plays.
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
    virtual float fireTime() const = 0; // seconds into the sequence
    virtual void setFireTime(float time) = 0;

protected:
    ~ITrackKey() = default;
};

// Whether the first key comes before the second.
struct TrackKeyComparer {
    bool operator()(const ITrackKey& a, const ITrackKey& b) const { return a.fireTime() < b.fireTime(); }
};

// Stands on the object of a Matinee or below it, and holds keys on its axis of time.
class Track : public StaticBehaviour {
public:
    static constexpr float ShortestSpan = 0.1f; // seconds

    // For tools that show it.
    Engine::Color color{1, 1, 1, 0.1f};
    bool isEditingCurves = false;

    virtual TrackType trackType() const = 0;

    virtual void Evaluate(float time) = 0; // goes there, and fires or applies what lies on the way
    virtual void Seek(float time) = 0;     // goes there without firing
    virtual void SortKeys() = 0;
    virtual void Pause() {}
    virtual void Resume() {}
    virtual void Stop() = 0;
    virtual void Rollback() {} // back to its default value

    virtual float maxTime() const = 0;  // where its content ends
    virtual MinMax GetTimeBounds() = 0; // what a tool has to show; at least the shortest span

    // Of keys in order, the last one that is not later than the time; -1 when there is none.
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

// Keeps tracks together for whoever looks at the scene; the sequence takes no notice of it.
class TrackGroup : public StaticBehaviour {
public:
    bool isOpen = true;
};

} // namespace Olvex::Framework::Sequence
