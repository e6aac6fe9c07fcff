// Mixes all playing sounds into a stereo signal.
#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace Engine {

struct Samples;

// After each frame the main thread lists the audible voices. The sound thread takes that list over and mixes from it;
// the threads share nothing else. The listener is the main camera.
class SoundMixer {
public:
    explicit SoundMixer(int rate) : rate_(rate) {} // samples a second of the output

    void Listen();                     // called by the main thread
    void Hush();                       // instead of Listen: lists no voices, so that all fade out
    void Mix(std::span<float> stereo); // fills the next block: left, right, left...

private:
    // An audible voice. Its times are on the clock of Sound::now().
    struct Heard {
        uint32_t number;
        std::shared_ptr<const Samples> samples;
        double since, from, end;
        float pitch;
        bool loop;
        int priority;
        float left, right; // volumes
    };
    struct Moment {
        double time = 0;
        bool paused = false;
        bool mono = false;
        std::vector<Heard> voices;
    };
    // A voice that is being mixed.
    struct Playing {
        Heard heard;
        double at; // position of its next sample
        float left, right;
        bool begun = false;
        bool over = false;
        bool heardOf = true; // whether it is in the latest list
        bool fades = false;  // whether it fades out during this block, and then ends
    };

    static std::vector<Heard> VoicesOfTheGame();
    void HandOver(Moment moment);
    void Adopt();
    void Begin(const Heard& heard);
    bool EndsSoon(const Playing& voice) const;
    void Mix(Playing& voice, std::span<float> stereo) const;
    void Silence(Playing& voice, std::span<float> stereo) const; // during a pause
    void Limit(std::span<float> stereo);
    size_t FrameAt(double time, size_t frames) const;

    const int rate_;

    std::mutex handingOver_; // held only while two lists are swapped
    Moment latest_;
    bool isNew_ = false;

    // Only used by the mixing thread.
    Moment moment_;
    std::vector<Playing> playing_;
    double time_ = -1e9;
    float excess_ = 1; // the factor by which the mix is turned down at present
};

} // namespace Engine
