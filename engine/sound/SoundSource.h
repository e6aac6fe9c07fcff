// What an object is heard by.
#pragma once

#include <limits>
#include <optional>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {

class SoundClip;

// A clip that sounds, by the clock of Sound::now().
struct Voice {
    uint32_t number = 0; // a voice that jumps within its clip gets a new one
    Ref<SoundClip> clip;
    float volume = 1;
    bool loop = false;
    double since = 0; // when it stood `from` seconds within the clip; later than now: it waits until then
    double from = 0;
    double end = std::numeric_limits<double>::infinity();
};

// Plays one clip, and others once over it. All of it goes by the clock, whether somebody listens or not: a sound is
// over when its clip is. A source that is switched off, alone or with its object, is silent.
class SoundSource : public Component {
public:
    float volume = 1;
    float spatialBlend = 0;       // from 0, the same everywhere, to 1, near or far, left or right
    int priority = 128;           // when too many sounds play, those with the highest numbers are left out
    bool playWhenEnabled = false; // each time

    const Ref<SoundClip>& clip() const { return clip_; }
    void setClip(const Ref<SoundClip>& clip); // another clip ends the one that plays
    bool loop() const { return loop_; }
    void setLoop(bool loop);
    float pitch() const { return pitch_; } // a factor on the speed, not below 0
    void setPitch(float pitch);

    void Play(); // from the start, or from a position set before
    void PlayAt(double time);
    void EndAt(double time); // of the clip that plays
    void PlayOnce(const Ref<SoundClip>& clip, float volume = 1);
    void Pause();
    void Resume();
    void Stop(); // all of it

    bool playing() const;    // anything, also what waits for its time; not while it is paused
    double position() const; // seconds within the clip
    void setPosition(double seconds);

    std::vector<Voice> voices() const; // what is not over; none while it is paused

    void Enabled() override;
    void Disabled() override;

private:
    struct Playback {
        std::optional<Voice> main;
        std::vector<Voice> once;
        std::optional<double> pausedAt;
        double start = 0; // where the clip begins next time
    };

    bool CanPlay() const;
    double now() const;
    double PositionOf(const Voice& voice) const;
    bool IsOver(const Voice& voice) const;
    void Settle(); // drops what is over; a change to come doesn't touch what has been played

    Ref<SoundClip> clip_;
    bool loop_ = false;
    float pitch_ = 1;
    Transient<Playback> playback_;
};

} // namespace Engine
