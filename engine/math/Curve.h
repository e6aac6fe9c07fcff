// A value that changes over time or another parameter: a smooth line through keys.
#pragma once

#include <initializer_list>
#include <vector>

namespace Engine {

// What a curve, a path or a clip does beyond its ends. The numbers are stored, so they must not change.
enum class WrapMode { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 };

struct CurveKey {
    static constexpr float EvenWeight = 1 / 3.0f;

    float time = 0;
    float value = 0;
    float inTangent = 0;         // slope of the line before the key
    float outTangent = 0;        // slope of the line after it
    float inWeight = EvenWeight; // how far the slope reaches towards the neighbouring key, 0..1
    float outWeight = EvenWeight;
};

class Curve {
public:
    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : Curve(std::vector<CurveKey>(keys)) {}
    explicit Curve(std::vector<CurveKey> keys);
    // Through two points. If both have the same time, only the first counts.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);
    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    float at(float time) const; // 0 without keys
    float lastTime() const;     // 0 without keys

    // Keys are sorted by time. Of two with the same time, the one that was added last counts from there on.
    const std::vector<CurveKey>& keys() const { return keys_; }
    const CurveKey& operator[](int index) const;
    int Add(const CurveKey& key);             // returns its index
    int Move(int index, const CurveKey& key); // replaces a key; returns the new index
    void Remove(int index);
    // Gives both tangents of a key the same slope: the mean of the slopes to its neighbours. A weight of -1 takes only
    // the slope to the key before, 1 only that to the key after.
    void Smooth(int index, float weight);

    // For times before the first and after the last key. All modes but Loop and PingPong keep the outermost value.
    WrapMode before = WrapMode::ClampForever;
    WrapMode after = WrapMode::ClampForever;

private:
    float Wrap(float time) const;
    void Check(int index) const;

    std::vector<CurveKey> keys_;
};

} // namespace Engine
