// Settings that all sounds share, and their common clock.
#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "engine/base/Ref.h"

namespace Engine {

class SoundClip;
class SoundSource;

// The device's loudspeakers. The game is mixed for two channels; a device with more spreads these itself.
enum class Speakers : int32_t { Raw, Mono, Stereo, Quad, Surround, Surround51, Surround71, ProLogic };

// A clip that was played with SoundSource::PlayOnce.
struct OneShot {
    Ref<SoundSource> source;
    Ref<SoundClip> clip;
    float volume = 1; // not including the source's volume
};

// All operations are static.
class Sound {
public:
    // Seconds on the clock by which sounds are scheduled. It follows the device's clock, but stops while sound is
    // paused.
    static double now();

    static bool paused();
    static void setPaused(bool paused);

    static float volume(); // 0..1, multiplies every sound
    static void setVolume(float volume);

    static int outputRate(); // samples a second for which a sound device is opened
    static void setOutputRate(int rate);
    static Speakers speakers();
    static void setSpeakers(Speakers speakers);

    static bool audible(); // whether a sound device is open
    static void setAudible(bool audible);

    static std::vector<Ref<SoundSource>> playing();

    // Plays the sound of a film that fills the screen, regardless of volume and listener. Meanwhile nothing else is
    // heard. Null ends it.
    struct Apart {
        Ref<SoundClip> clip;
        double since = 0;
    };
    static void PlayApart(std::shared_ptr<const std::vector<uint8_t>> movie);
    static const std::optional<Apart>& apart();

    static std::span<const OneShot> oneShots(); // the last 100, oldest first; valid until the next one

private:
    friend class SoundSource;
    static void Join(SoundSource& source); // called when it begins to play
    static void Note(const OneShot& oneShot);
};

} // namespace Engine
