// Plays sounds at the position of an object.
#pragma once

#include <limits>
#include <optional>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/objects/Component.h"

namespace Engine {

class SoundClip;

// A clip that is being played. Its times are on the clock of Sound::now().
struct Voice {
    uint32_t number = 0; // changes when playback jumps to another position
    Ref<SoundClip> clip;
    float volume = 1;
    bool loop = false;
    double since = 0; // when playback was `from` seconds into the clip; if in the future, the voice waits until then
    double from = 0;
    double end = std::numeric_limits<double>::infinity();
};

// Plays one clip, and others once at the same time. Playback follows the clock even without a sound device, so a sound
// ends when its clip does. A source that is disabled, or whose object is inactive, is silent. While all sound is
// paused, PlayOnce does nothing: its clip would be heard after the pause.
class SoundSource : public Component {
public:
    float volume = 1;
    float spatialBlend = 0;       // 0: equally loud everywhere; 1: depends on distance and direction
    int priority = 128;           // if too many sounds play, those with the highest numbers are left out
    bool playWhenEnabled = false; // plays `clip` each time

    const Ref<SoundClip>& clip() const { return clip_; }
    void setClip(const Ref<SoundClip>& clip); // changing the clip stops the old one
    bool loop() const { return loop_; }
    void setLoop(bool loop);
    float pitch() const { return pitch_; } // multiplies the speed; at least 0
    void setPitch(float pitch);

    void Play(); // from the start, or from the position that was set
    void PlayAt(double time);
    void EndAt(double time); // ends the clip that Play has begun
    void PlayOnce(const Ref<SoundClip>& clip, float volume = 1);
    void Pause();
    void Resume();
    void Stop(); // also the clips of PlayOnce

    bool playing() const;    // also true while a clip waits for its time, but not while paused
    double position() const; // seconds into the clip
    void setPosition(double seconds);

    std::vector<Voice> voices() const; // the voices that haven't ended; none while paused

    void Enabled() override;
    void Disabled() override;

private:
    struct Playback {
        std::optional<Voice> main;
        std::vector<Voice> once;
        std::optional<double> pausedAt;
        double start = 0; // position at which the clip begins next time
    };

    bool CanPlay() const;
    double now() const;
    double PositionOf(const Voice& voice) const;
    bool IsOver(const Voice& voice) const;
    void Settle(); // removes ended voices, and fixes the position of the others before speed or position change

    Ref<SoundClip> clip_;
    bool loop_ = false;
    float pitch_ = 1;
    Transient<Playback> playback_;
};

} // namespace Engine
