// Makes the samples of clips in advance, without delaying a frame.
#pragma once

#include <future>
#include <thread>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {

class SoundClip;

// Makes the clips' samples in order, on a thread of its own. Routines can wait for a ClipMaking; destroying it cancels
// the rest. Without a sound device it makes nothing and is done at once.
class [[nodiscard]] ClipMaking {
public:
    explicit ClipMaking(const std::vector<Ref<SoundClip>>& clips);

    bool done() const;

private:
    std::future<void> work_; // invalid if there is nothing to do
    std::jthread thread_;
};

} // namespace Engine
