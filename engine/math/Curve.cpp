/*
 * Evaluates a curve through keys that are kept sorted by time. at() wraps the time into the keys'
 * range, finds the two keys around it and lets Between blend them with a cubic Bezier curve. The
 * constructor, Add and Move keep the order that this search needs.
 */
#include "engine/math/Curve.h"

#include <algorithm>

#include "engine/base/Errors.h"
#include "engine/math/Math.h"

namespace Engine {

namespace {

// Strict, so keys of equal time count as equivalent and keep the order in which they were given.
bool IsEarlier(const CurveKey& a, const CurveKey& b) { return a.time < b.time; }

float Slope(const CurveKey& from, const CurveKey& to) {
    // Keys of equal time get a slope of 0 instead of a division by zero.
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0.0f;
}

// A cubic Bezier curve from 0 to `last`, with two inner control values.
float Bezier(float first, float second, float last, float t) {
    const float rest = 1 - t;
    return 3 * rest * rest * t * first + 3 * rest * t * t * second + t * t * t * last;
}

// Weighted tangents also bend the time axis. Finds the curve's parameter at which the time is `t`.
float Unbend(const CurveKey& from, const CurveKey& to, float t) {
    float result = 0;
    // Halving steps build up the largest parameter whose time isn't past `t`. This needs a time
    // that never falls along the curve, as with weights in 0..1.
    for (float step = 0.5f; step > 1e-7f; step *= 0.5f) {
        if (Bezier(from.outWeight, 1 - to.inWeight, 1, result + step) <= t) result += step;
    }
    return result;
}

float Between(const CurveKey& from, const CurveKey& to, float time) {
    const float length = to.time - from.time;
    const float rise = to.value - from.value;
    float t = (time - from.time) / length;
    if (from.outWeight != CurveKey::EvenWeight || to.inWeight != CurveKey::EvenWeight) t = Unbend(from, to, t);
    // The inner control values lie on the tangents, a weighted part of the length away from each
    // key. They are relative to the first key's value, which is added at the end.
    return from.value +
           Bezier(from.outTangent * from.outWeight * length, rise - to.inTangent * to.inWeight * length, rise, t);
}

} // namespace

Curve::Curve(std::vector<CurveKey> keys) : keys_(std::move(keys)) {
    std::stable_sort(keys_.begin(), keys_.end(), IsEarlier);
}

Curve Curve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
    if (startTime == endTime) return {{startTime, startValue}};
    return {{startTime, startValue}, {endTime, endValue}};
}

Curve Curve::Linear(float startTime, float startValue, float endTime, float endValue) {
    // Equal times would make the slope a division by zero, so one key with the start value stands
    // for the whole curve.
    if (startTime == endTime) return {{startTime, startValue}};
    const float slope = (endValue - startValue) / (endTime - startTime);
    return {{startTime, startValue, 0, slope}, {endTime, endValue, slope, 0}};
}

float Curve::at(float time) const {
    if (keys_.empty()) return 0;
    time = Wrap(time);
    // Finds the first key later than the time. The key before it is then at or before the time, so
    // Between never gets a length of 0. Of several keys at exactly this time, the last one counts.
    const auto next = std::upper_bound(keys_.begin(), keys_.end(), CurveKey{time}, IsEarlier);
    if (next == keys_.begin()) return next->value;
    if (next == keys_.end()) return keys_.back().value;
    return Between(next[-1], *next, time);
}

float Curve::lastTime() const { return keys_.empty() ? 0.0f : keys_.back().time; }

const CurveKey& Curve::operator[](int index) const {
    Check(index);
    return keys_[static_cast<size_t>(index)];
}

int Curve::Add(const CurveKey& key) {
    // A new key goes behind those of equal time.
    const auto place = keys_.insert(std::upper_bound(keys_.begin(), keys_.end(), key, IsEarlier), key);
    return static_cast<int>(place - keys_.begin());
}

int Curve::Move(int index, const CurveKey& key) {
    // An invalid index throws here, before anything changes. The result may differ from the old
    // index: with keys at 0, 1 and 2, moving the first to 1.5 returns 1.
    Remove(index);
    return Add(key);
}

void Curve::Remove(int index) {
    Check(index);
    keys_.erase(keys_.begin() + index);
}

void Curve::Smooth(int index, float weight) {
    Check(index);
    CurveKey* key = &keys_[static_cast<size_t>(index)];
    const bool isFirst = key == &keys_.front();
    const bool isLast = key == &keys_.back();
    // The first and last keys have a neighbour on one side only and use its slope for both; a
    // single key gets 0.
    float before = isFirst ? 0 : Slope(key[-1], *key);
    const float after = isLast ? before : Slope(*key, key[1]);
    if (isFirst) before = after;
    // A weight of 0 averages both slopes, -1 takes the one before and 1 the one after: slopes 1
    // and 3 give 2, 1 and 3.
    key->inTangent = key->outTangent = Math::Lerp(before, after, 0.5f + weight * 0.5f);
}

float Curve::Wrap(float time) const {
    const float first = keys_.front().time;
    const float length = keys_.back().time - first;
    // The last key's own time stays as it is, so a loop still reaches the last value. Needs at
    // least one key, which at() ensures.
    if (length <= 0 || (time >= first && time <= keys_.back().time)) return time;
    const WrapMode mode = time < first ? before : after;
    // With keys from 1 to 3, time 3.5 becomes 1.5 in a loop and 2.5 in ping-pong. In other modes
    // it stays outside, and at() returns the nearest end's value.
    if (mode == WrapMode::Loop) return first + Math::Repeat(time - first, length);
    if (mode == WrapMode::PingPong) return first + Math::PingPong(time - first, length);
    return time;
}

void Curve::Check(int index) const {
    if (index < 0 || static_cast<size_t>(index) >= keys_.size()) throw IndexError("no such key of the curve");
}

} // namespace Engine
