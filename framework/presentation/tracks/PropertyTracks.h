// Tracks that change a property of a component over time.
//
//     auto& smoke = stage.Add<BooleanTrack>();
//     smoke.component = &chimney;
//     smoke.propertyName = "Emitting";
//     smoke.keys = {{1.5f, true}, {4, false}};
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/math/Curve.h"
#include "engine/math/Quaternion.h"
#include "engine/math/Vector4.h"
#include "framework/presentation/tracks/Track.h"

namespace Olvex::Framework::Sequence {

// The component's class must list the property in its NameTable, with exactly the type T.
template <class T>
class PropertyTrack : public Track {
public:
    Engine::Ref<Engine::Component> component;
    std::string propertyName;
    T defaultValue{}; // set by Rollback

    virtual void SetValue(const T& value); // logs a warning if there is no such property
    virtual std::optional<T> GetValue() const;

    void Stop() override {} // the property keeps its value
    void Rollback() override { SetValue(defaultValue); }
};

// ---- With keys ----

template <class T>
class PropertyKey final : public ITrackKey {
public:
    PropertyKey(float time, const T& value) : time(time), value(value) {}

    float time; // seconds into the sequence
    T value;

    float fireTime() const override { return time; }
    void setFireTime(float newTime) override { time = newTime; }
};
using BooleanKey = PropertyKey<bool>;
using IntegerKey = PropertyKey<int>;
using ColorKey = PropertyKey<Engine::Color>;

// Applies each key when its time is reached; the value doesn't change in between. When playing backwards, it applies
// the last key before the present time.
template <class T>
class DiscreteTrack : public PropertyTrack<T> {
public:
    using Key = PropertyKey<T>;

    std::vector<Key> keys;

    float currecntTime() const { return currentTime_; }
    const Key* GetPreviousKey() const; // the one before the last applied key, or none
    const Key* GetNextKey() const;     // the one after the last applied key, or none

    void Evaluate(float time) override;
    void Seek(float time) override;
    void SortKeys() override;
    float maxTime() const override { return keys.empty() ? 0 : keys.back().time; }
    MinMax GetTimeBounds() override;

protected:
    virtual void Execute(const Key& key) { this->SetValue(key.value); }

private:
    int keyCount() const { return static_cast<int>(keys.size()); }
    const Key& current() const { return keys[static_cast<size_t>(index_)]; }

    float currentTime_ = 0;
    int index_ = 0;
};

class BooleanTrack : public DiscreteTrack<bool> {
public:
    TrackType trackType() const override { return TrackType::Bool; }
};

class IntegerTrack : public DiscreteTrack<int> {
public:
    TrackType trackType() const override { return TrackType::Integer; }
};

// The colour lies between the applied key and the next one, depending on the time at which the key is applied.
class ColorTrack : public DiscreteTrack<Engine::Color> {
public:
    TrackType trackType() const override { return TrackType::Color; }

protected:
    void Execute(const ColorKey& key) override;
};

// ---- With curves ----

// Applies its curves from the time of their first key to that of their last. The property isn't changed before and
// after. A curve without keys gives 0.
template <class T>
class ContinuousTrack : public PropertyTrack<T> {
public:
    virtual int curveCount() const = 0;
    virtual const Engine::Curve& GetCurve(int index) const = 0; // indices beyond the last curve return the last
    virtual T EvaluateCurves(float time) const = 0;
    bool HasKey() const;

    void Evaluate(float time) override;
    void Seek(float time) override { Evaluate(time); }
    void SortKeys() override {} // curves are always sorted
    float maxTime() const override;
    MinMax GetTimeBounds() override;

private:
    MinMax SpanOfCurves(size_t leastKeys) const; // of the curves with at least so many keys
};

class FloatTrack : public ContinuousTrack<float> {
public:
    Engine::Curve curve;

    TrackType trackType() const override { return TrackType::Float; }
    int curveCount() const override { return 1; }
    const Engine::Curve& GetCurve(int) const override { return curve; }
    float EvaluateCurves(float time) const override { return curve.at(time); }
};

class Vector2Track : public ContinuousTrack<Engine::Vector2> {
public:
    Engine::Curve curveX, curveY;

    TrackType trackType() const override { return TrackType::Vector2; }
    int curveCount() const override { return 2; }
    const Engine::Curve& GetCurve(int index) const override { return index == 0 ? curveX : curveY; }
    Engine::Vector2 EvaluateCurves(float time) const override { return {curveX.at(time), curveY.at(time)}; }
};

class Vector3Track : public ContinuousTrack<Engine::Vector3> {
public:
    Engine::Curve curveX, curveY, curveZ;

    TrackType trackType() const override { return TrackType::Vector3; }
    int curveCount() const override { return 3; }
    const Engine::Curve& GetCurve(int index) const override;
    Engine::Vector3 EvaluateCurves(float time) const override;
};

class Vector4Track : public ContinuousTrack<Engine::Vector4> {
public:
    Engine::Curve curveX, curveY, curveZ, curveW;

    TrackType trackType() const override { return TrackType::Vector4; }
    int curveCount() const override { return 4; }
    const Engine::Curve& GetCurve(int index) const override;
    Engine::Vector4 EvaluateCurves(float time) const override;
};

class QuaternionTrack : public ContinuousTrack<Engine::Quaternion> {
public:
    Engine::Curve curveX, curveY, curveZ; // angles in degrees

    TrackType trackType() const override { return TrackType::Quaternion; }
    int curveCount() const override { return 3; }
    const Engine::Curve& GetCurve(int index) const override;
    Engine::Quaternion EvaluateCurves(float time) const override;
};

} // namespace Olvex::Framework::Sequence
