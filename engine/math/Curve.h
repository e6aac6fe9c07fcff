// A value that changes along an axis, as a rule over time: a smooth line through keys.
#pragma once

#include <initializer_list>
#include <vector>

namespace Engine {

// How a curve, a path or a clip goes on beyond its ends. The numbers are stored.
enum class WrapMode { Default = 0, Once = 1, Loop = 2, PingPong = 4, ClampForever = 8 };

struct CurveKey {
    static constexpr float EvenWeight = 1 / 3.0f;

    float time = 0;
    float value = 0;
    float inTangent = 0;         // the slope that the line arrives with
    float outTangent = 0;        // and leaves with
    float inWeight = EvenWeight; // how far a tangent reaches towards the neighbour, 0..1
    float outWeight = EvenWeight;
};

class Curve {
public:
    Curve() = default;
    Curve(std::initializer_list<CurveKey> keys) : Curve(std::vector<CurveKey>(keys)) {}
    explicit Curve(std::vector<CurveKey> keys);
    // Through two points; only the first where both lie at the same time.
    static Curve EaseInOut(float startTime, float startValue, float endTime, float endValue);
    static Curve Linear(float startTime, float startValue, float endTime, float endValue);

    float at(float time) const; // 0 without keys
    float lastTime() const;     // 0 without keys

    // Keys stay in order of time; of those with equal times, the later one holds from there on.
    const std::vector<CurveKey>& keys() const { return keys_; }
    const CurveKey& operator[](int index) const;
    int Add(const CurveKey& key);             // returns its index
    int Move(int index, const CurveKey& key); // puts the key in the place of another; returns its new index
    void Remove(int index);
    // Gives both tangents one slope: the mean of those to the neighbours. A weight of -1 or 1 takes that to the key
    // before or after.
    void Smooth(int index, float weight);

    // Beyond the first and the last key. All but Loop and PingPong hold the outermost value.
    WrapMode before = WrapMode::ClampForever;
    WrapMode after = WrapMode::ClampForever;

private:
    float Wrap(float time) const;
    void Check(int index) const;

    std::vector<CurveKey> keys_;
};

} // namespace Engine
