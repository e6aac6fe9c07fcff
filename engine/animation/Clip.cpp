#include "engine/animation/Clip.h"

#include "engine/base/Errors.h"

namespace Engine {

Clip::Clip(float length, bool loops) : loops(loops), length_(length) {
    if (!(length > 0)) throw OutOfRange("a clip needs a length");
}

void Clip::Call(float time, std::function<void(Component&)> call) {
    if (!(time >= 0 && time <= length_)) throw OutOfRange("a call lies outside of its clip");
    const double share = static_cast<double>(time) / length_;
    const auto place = std::upper_bound(events_.begin(), events_.end(), share,
                                        [](double share, const Event& event) { return share < event.share; });
    events_.insert(place, {share, std::move(call)});
}

} // namespace Engine
