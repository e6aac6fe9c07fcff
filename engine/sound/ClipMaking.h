// Making the samples of clips before they are heard, without holding up a frame.
#pragma once

#include <future>
#include <thread>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {

class SoundClip;

// Makes them in order, on a thread of its own, for as long as it is kept; a routine can wait for it. While nothing is
// audible it makes none and is done at once.
class [[nodiscard]] ClipMaking {
public:
    explicit ClipMaking(const std::vector<Ref<SoundClip>>& clips);

    bool done() const;

private:
    std::future<void> work_; // none when there is nothing to do
    std::jthread thread_;
};

} // namespace Engine
