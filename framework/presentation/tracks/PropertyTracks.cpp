/*
 * Changes component properties, looked up by name, as a sequence's time moves. Tracks with keys
 * remember the last time and key index, so Evaluate applies what lies between two calls, in either
 * direction, while Seek finds the key afresh by binary search. Tracks with curves keep no position
 * and calculate the value from the time alone. Both kinds write through SetValue. Keys must be
 * sorted before a track is evaluated.
 */
#include "framework/presentation/tracks/PropertyTracks.h"

#include "engine/base/Log.h"
#include "engine/objects/NameTable.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "framework/core/values/ArrayUtil.h"

namespace Olvex::Framework::Sequence {

using namespace Engine;

namespace {

// Gives a span without length some room: 2 to 2 becomes 2 to 2.1.
MinMax Widened(const MinMax& span) { return {span.min, std::max(span.max, span.min + Track::ShortestSpan)}; }

} // namespace

// ---- The property ----

template <class T>
void PropertyTrack<T>::SetValue(const T& value) {
    if (!component || NameTable::Write(*component, propertyName, value)) return;
    if (object().scene().running()) Log::Warning("Invalid property :" + propertyName, this);
}

template <class T>
std::optional<T> PropertyTrack<T>::GetValue() const {
    if (!component) return {};
    const NamedValue value = NameTable::Read(*component, propertyName);
    // The stored type must be exactly T: an int property read as float gives nothing, not a
    // converted number.
    const T* typed = std::get_if<T>(&value);
    return typed ? std::optional(*typed) : std::nullopt;
}

// ---- With keys ----

template <class T>
auto DiscreteTrack<T>::GetPreviousKey() const -> const Key* {
    return index_ < 1 ? nullptr : &keys.at(static_cast<size_t>(index_ - 1));
}

template <class T>
auto DiscreteTrack<T>::GetNextKey() const -> const Key* {
    return index_ >= keyCount() - 1 ? nullptr : &keys[static_cast<size_t>(index_ + 1)];
}

template <class T>
void DiscreteTrack<T>::Evaluate(float time) {
    // The new time is stored before any key is applied because ColorTrack::Execute reads it.
    const float before = std::exchange(currentTime_, time);
    if (time > before) {
        for (index_ = std::max(index_, 0); index_ < keyCount() && current().time <= time; ++index_) {
            // Includes a key exactly at the old time, such as one at 0 when playback starts there.
            // With keys at 1, 2 and 4, going from 1.5 to 4 skips 1 and applies 2 and 4.
            if (current().time >= before) Execute(current());
        }
        // The loop ends one past the last key reached. The index becomes -1 if there is none.
        --index_;
        return;
    }
    // Without keys this gives -1, which keeps current() from being called below.
    index_ = std::min(index_, keyCount() - 1);
    // With keys at 1, 2 and 4, going back from 4.5 to 2 applies 4 and 2 here and then 1 below, so
    // the property gets the value it had before key 2.
    for (; time < before && index_ >= 0 && current().time >= time; --index_) {
        if (current().time < before) Execute(current());
    }
    if (index_ >= 0 && current().time <= time) Execute(current());
}

template <class T>
void DiscreteTrack<T>::Seek(float time) {
    currentTime_ = time;
    index_ = Track::FindMaxIndexBeforeTime(keys, time);
    if (index_ >= 0) Execute(current());
}

template <class T>
void DiscreteTrack<T>::SortKeys() {
    ArrayUtil::Sort(keys, TrackKeyComparer());
}

template <class T>
MinMax DiscreteTrack<T>::GetTimeBounds() {
    // Not while the scene is running, as a new order could make index_ refer to another key.
    if (!this->object().scene().running()) SortKeys();
    return Widened(keys.empty() ? MinMax() : MinMax{std::min(keys.front().time, 0.0f), keys.back().time});
}

void ColorTrack::Execute(const ColorKey& key) {
    const ColorKey* next = GetNextKey();
    // With keys at 1 and 3, a key applied at 1.5 gives a share of 0.25.
    const float share = next ? Math::InverseLerp(key.time, next->time, currecntTime()) : 0;
    SetValue(next ? Color::Lerp(key.value, next->value, share) : key.value);
}

// ---- With curves ----

template <class T>
MinMax ContinuousTrack<T>::SpanOfCurves(size_t leastKeys) const {
    // Stays empty until a curve qualifies, so that no default range is merged in. `leastKeys` must
    // be at least 1, as front() and back() need a key.
    std::optional<MinMax> span;
    for (int i = 0; i < curveCount(); ++i) {
        const std::vector<CurveKey>& keys = GetCurve(i).keys();
        if (keys.size() < leastKeys) continue;
        const MinMax own{keys.front().time, keys.back().time};
        span = span ? MinMax{std::min(span->min, own.min), std::max(span->max, own.max)} : own;
    }
    return span.value_or(MinMax());
}

template <class T>
bool ContinuousTrack<T>::HasKey() const {
    for (int i = 0; i < curveCount(); ++i) {
        if (!GetCurve(i).keys().empty()) return true;
    }
    return false;
}

template <class T>
void ContinuousTrack<T>::Evaluate(float time) {
    // Curves with a single key don't extend this range, but they still contribute their value
    // within it. HasKey keeps a track without keys from writing 0 at a time that lies in the
    // default range.
    if (HasKey() && SpanOfCurves(2).Compare(time) == 0) this->SetValue(EvaluateCurves(time));
}

template <class T>
float ContinuousTrack<T>::maxTime() const {
    return SpanOfCurves(1).max;
}

template <class T>
MinMax ContinuousTrack<T>::GetTimeBounds() {
    return Widened(SpanOfCurves(1));
}

const Curve& Vector3Track::GetCurve(int index) const { return index == 0 ? curveX : index == 1 ? curveY : curveZ; }

Vector3 Vector3Track::EvaluateCurves(float time) const { return {curveX.at(time), curveY.at(time), curveZ.at(time)}; }

const Curve& Vector4Track::GetCurve(int index) const {
    return index == 0 ? curveX : index == 1 ? curveY : index == 2 ? curveZ : curveW;
}

Vector4 Vector4Track::EvaluateCurves(float time) const {
    return {curveX.at(time), curveY.at(time), curveZ.at(time), curveW.at(time)};
}

const Curve& QuaternionTrack::GetCurve(int index) const { return index == 0 ? curveX : index == 1 ? curveY : curveZ; }

Quaternion QuaternionTrack::EvaluateCurves(float time) const {
    // The angles are interpolated separately, so a curve from 350 to 10 degrees turns back through
    // 180.
    return Quaternion::Euler(curveX.at(time), curveY.at(time), curveZ.at(time));
}

// The templates are defined in this source file, so a track for another type needs its
// instantiations here to link.
template class PropertyTrack<bool>;
template class PropertyTrack<int>;
template class PropertyTrack<Color>;
template class PropertyTrack<float>;
template class PropertyTrack<Vector2>;
template class PropertyTrack<Vector3>;
template class PropertyTrack<Vector4>;
template class PropertyTrack<Quaternion>;
template class DiscreteTrack<bool>;
template class DiscreteTrack<int>;
template class DiscreteTrack<Color>;
template class ContinuousTrack<float>;
template class ContinuousTrack<Vector2>;
template class ContinuousTrack<Vector3>;
template class ContinuousTrack<Vector4>;
template class ContinuousTrack<Quaternion>;

} // namespace Olvex::Framework::Sequence
