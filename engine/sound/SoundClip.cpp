/*
 * Keeps a clip's length apart from its samples, so the length is known before anything is
 * generated. A deferred future stands for samples that aren't made yet. The first call of
 * samples() runs it and moves the result into samples_, which later calls return directly.
 */
#include "engine/sound/SoundClip.h"

#include "engine/base/Log.h"
#include "engine/sound/SoundFile.h"

namespace Engine {

SoundClip::SoundClip(double seconds, std::function<Samples()> make) {
    setLength(seconds);
    making_ =
        std::async(std::launch::deferred, [make = std::move(make)] { return std::make_shared<const Samples>(make()); });
}

void SoundClip::setLength(double seconds) {
    length_ = std::max(seconds, 0.0);
    samples_ = nullptr;
    making_ = {};
}

const std::shared_ptr<const Samples>& SoundClip::samples() const {
    if (!making_.valid()) return samples_;
    try {
        // The future is emptied before get() runs, so a generator that throws isn't tried again
        // and the clip stays silent.
        samples_ = std::exchange(making_, {}).get();
    } catch (const std::exception& error) {
        Log::Error("the sound " + name + " can't be made: " + error.what());
    }
    return samples_;
}

void SoundClip::setSamples(Samples samples) {
    setLength(samples.length());
    samples_ = std::make_shared<const Samples>(std::move(samples));
}

bool SoundClip::made() const {
    // A generator that hasn't begun reports deferred, not ready, so it counts as not made.
    return !making_.valid() || making_.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
}

void SoundClip::Read(std::span<const uint8_t> bytes) { setSamples(SoundFile::Read(bytes)); }

} // namespace Engine
