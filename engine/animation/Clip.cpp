/*
 * Holds the calls and movements of a clip and works out a movement's value at any time. Both lists
 * of times are put in order when they are filled, and reading relies on that. Values between two
 * keys follow a cubic curve whose slopes at the keys come from the neighbouring sections.
 */
#include "engine/animation/Clip.h"

#include "engine/base/Errors.h"

namespace Engine {

namespace {

Vector3 Slope(const ClipKey& from, const ClipKey& to) {
    // Two keys at the same time make a jump, which gets a slope of zero instead of a division by
    // zero.
    return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : Vector3::Zero;
}

// A slope that passes a key smoothly, but never so steep that the curve would go beyond the key's value.
Vector3 Pass(const Vector3& before, const Vector3& after) {
    // The harmonic mean: slopes of 1 and 3 give 1.5. Slopes of opposite signs, or a flat one, give
    // 0, so the curve rests at a turning point.
    const auto pass = [](float a, float b) { return a * b > 0 ? 2 * a * b / (a + b) : 0; };
    return {pass(before.x, after.x), pass(before.y, after.y), pass(before.z, after.z)};
}

} // namespace

Clip::Clip(float length, bool loops) : loops(loops), length_(length) {
    if (!(length > 0)) throw OutOfRange("a clip needs a length");
}

void Clip::Call(float time, std::function<void(Component&)> call) {
    if (!(time >= 0 && time <= length_)) throw OutOfRange("a call lies outside of its clip");
    const double share = static_cast<double>(time) / length_;
    // Finds the place after all events with the same share, so calls at the same time keep the
    // order in which they were added. Inserting can move the stored events, so a pointer such as
    // the one in Due holds only until then.
    const auto place = std::upper_bound(events_.begin(), events_.end(), share,
                                        [](double share, const Event& event) { return share < event.share; });
    events_.insert(place, {share, std::move(call)});
}

void Clip::Add(const std::string& path, Track::Kind kind, const std::vector<ClipKey>& keys) {
    if (keys.empty()) throw ArgumentError("the track of \"" + path + "\" needs a key");
    tracks_.push_back({path, kind, keys});
    std::vector<ClipKey>& own = tracks_.back().keys;
    // Stable, so that for keys at the same time the value jumps from the first given to the last
    // given.
    std::stable_sort(own.begin(), own.end(), [](const ClipKey& a, const ClipKey& b) { return a.time < b.time; });
}

Vector3 Clip::Track::at(float time, bool loops) const {
    size_t next = 0;
    while (next < keys.size() && keys[next].time <= time) ++next;
    // Before the first key and from the last one on, the value is held. Past these two lines there
    // are at least two keys, and the time lies between `from` and `to`, so `length` below is above
    // zero.
    if (next == 0) return keys.front().value;
    if (next == keys.size()) return keys.back().value;

    const ClipKey& from = keys[next - 1];
    const ClipKey& to = keys[next];
    const size_t last = keys.size() - 1;
    const Vector3 slope = Slope(from, to);
    Vector3 before = Vector3::Zero;
    Vector3 after = Vector3::Zero;
    // In a loop, the first section takes its missing neighbour from the end of the track and the
    // last one from the start, so the movement passes the seam smoothly. Otherwise the slope stays
    // zero and the movement stops there.
    if (next > 1 || loops) before = next > 1 ? Slope(keys[next - 2], from) : Slope(keys[last - 1], keys[last]);
    if (next < last || loops) after = next < last ? Slope(to, keys[next + 1]) : Slope(keys[0], keys[1]);

    const float length = to.time - from.time;
    const float t = (time - from.time) / length;
    const float rest = 1 - t;
    // The weights of the two values add up to 1: at t = 0.25 they are 0.84375 and 0.15625. The
    // slope terms vanish at both keys, so the curve meets these exactly.
    return from.value * (rest * rest * (1 + 2 * t)) + to.value * (t * t * (1 + 2 * rest)) +
           (Pass(before, slope) * rest - Pass(slope, after) * t) * (t * rest * length);
}

} // namespace Engine
