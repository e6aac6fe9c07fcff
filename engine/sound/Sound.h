// What all sounds share: their clock, their volume, their pause.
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

// What the device plays through. The game is mixed for two sides; what has more loudspeakers spreads these itself.
enum class Speakers : int32_t { Raw, Mono, Stereo, Quad, Surround, Surround51, Surround71, ProLogic };

// A clip that a source has played once, over whatever else it played.
struct OneShot {
    Ref<SoundSource> source;
    Ref<SoundClip> clip;
    float volume = 1; // without that of the source
};

// All operations are static.
class Sound {
public:
    // Seconds on the clock by which sounds are scheduled. It is the device's, but stands still while sound is paused.
    static double now();

    static bool paused();
    static void setPaused(bool paused);

    static float volume(); // 0..1, a factor on every sound
    static void setVolume(float volume);

    static int outputRate(); // samples a second for which a sound device is opened
    static void setOutputRate(int rate);
    static Speakers speakers();
    static void setSpeakers(Speakers speakers);

    static bool audible(); // a sound device is open
    static void setAudible(bool audible);

    static std::vector<Ref<SoundSource>> playing();

    // What a film on the whole screen sounds like, from now on: neither the volume nor the ears matter to it. None ends
    // it.
    struct Apart {
        Ref<SoundClip> clip;
        double since = 0;
    };
    static void PlayApart(std::shared_ptr<const std::vector<uint8_t>> movie);
    static const std::optional<Apart>& apart();

    static std::span<const OneShot> oneShots(); // the last 100, oldest first; good until the next one

private:
    friend class SoundSource;
    static void Join(SoundSource& source); // it has begun to play
    static void Note(const OneShot& oneShot);
};

} // namespace Engine
