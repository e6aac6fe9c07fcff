// Adds up all that sounds into what two ears hear.
#pragma once

#include <memory>
#include <mutex>
#include <span>
#include <vector>

namespace Engine {

struct Samples;

// The main thread writes down after each frame what is heard, another one reads that and mixes ahead of the game; they
// share nothing else. The ears are at the main camera.
class SoundMixer {
public:
    explicit SoundMixer(int rate) : rate_(rate) {} // of what it mixes, a second

    void Listen();                     // main thread
    void Mix(std::span<float> stereo); // the next stretch: left, right, left...

private:
    // A voice as it is heard, by the clock of Sound::now().
    struct Heard {
        uint32_t number;
        std::shared_ptr<const Samples> samples;
        double since, from, end;
        float pitch;
        bool loop;
        int priority;
        float left, right; // how loud
    };
    struct Moment {
        double time = 0;
        bool paused = false;
        bool mono = false;
        std::vector<Heard> voices;
    };
    // A voice as far as it has been mixed.
    struct Playing {
        Heard heard;
        double at; // the next of its samples
        float left, right;
        bool begun = false;
        bool over = false;
        bool heardOf = true; // by the latest moment
        bool fades = false;  // and is gone after this stretch
    };

    void Adopt();
    void Begin(const Heard& heard);
    bool EndsSoon(const Playing& voice) const;
    void Mix(Playing& voice, std::span<float> stereo) const;
    void Limit(std::span<float> stereo);
    size_t FrameAt(double time, size_t frames) const;

    const int rate_;

    std::mutex handingOver_; // held for the exchange of two pointers only
    Moment latest_;
    bool isNew_ = false;

    // The mixing thread's own.
    Moment moment_;
    std::vector<Playing> playing_;
    double time_ = -1e9;
    float excess_ = 1; // by which all of it is too loud
};

} // namespace Engine
