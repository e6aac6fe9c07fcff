/*
 * Waits for the clips' unfinished makings one after another on a thread, which holds copies of
 * them, while `done` looks without blocking.
 */
#include "engine/sound/ClipMaking.h"

#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"

namespace Engine {

ClipMaking::ClipMaking(const std::vector<Ref<SoundClip>>& clips) {
    if (!Sound::audible()) return;
    std::vector<SoundClip::Making> makings;
    for (const Ref<SoundClip>& clip : clips) {
        if (!clip->made()) makings.push_back(clip->making_);
    }
    if (makings.empty()) return;

    std::packaged_task<void(std::stop_token)> task([makings = std::move(makings)](const std::stop_token& stop) {
        for (const SoundClip::Making& making : makings) {
            // A stop skips the makings not yet reached; the current one is still waited for, also
            // by the thread's destructor.
            if (!stop.stop_requested()) making.wait();
        }
    });
    // The future must be taken before the task moves into the thread.
    work_ = task.get_future();
    thread_ = std::jthread(std::move(task));
}

bool ClipMaking::done() const {
    return !work_.valid() || work_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

} // namespace Engine
