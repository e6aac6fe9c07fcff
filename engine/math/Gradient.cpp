#include "engine/math/Gradient.h"

#include <algorithm>

namespace Engine {

namespace {

// Interpolates between the keys on both sides. Beyond the ends the outermost key counts.
template <class Key, class Value>
Value Blend(const std::vector<Key>& keys, Value Key::* value, float time, const Value& none) {
    if (keys.empty()) return none;
    const auto next = std::find_if(keys.begin(), keys.end(), [time](const Key& key) { return key.time > time; });
    if (next == keys.begin()) return *next.*value;
    const Key& last = next[-1];
    if (next == keys.end()) return last.*value;
    return last.*value + (*next.*value - last.*value) * ((time - last.time) / (next->time - last.time));
}

} // namespace

Color Gradient::at(float time) const {
    return Blend(colors, &ColorKey::color, time, Color::White).withAlpha(Blend(alphas, &AlphaKey::alpha, time, 1.0f));
}

} // namespace Engine
