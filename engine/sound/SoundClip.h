// A sound, recorded or made when it is first heard.
#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <span>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// The samples of all channels in turn. They never change, so that another thread may play them.
struct Samples {
    std::vector<int16_t> values;
    int channels = 1;
    int rate = 44100; // a second

    size_t frames() const { return values.size() / static_cast<size_t>(channels); }
    double length() const { return static_cast<double>(frames()) / rate; }
};

class SoundClip : public Asset {
public:
    SoundClip() = default;
    explicit SoundClip(double seconds) { setLength(seconds); }
    explicit SoundClip(Samples samples) { setSamples(std::move(samples)); }
    // Its samples are made when they are first asked for, perhaps on another thread. So long as only the game's clock
    // plays it, they never are.
    SoundClip(double seconds, std::function<Samples()> make);

    double length() const { return length_; } // seconds
    void setLength(double seconds);           // of silence

    // None in a silent clip, and in one whose making has failed, which is logged.
    const std::shared_ptr<const Samples>& samples() const;
    void setSamples(Samples samples);
    bool made() const; // asking for its samples takes no time

    // Assets from files.
    static constexpr std::string_view fileEndings[] = {".wav", ".flac", ".ogg"};
    void Read(std::span<const uint8_t> bytes);

private:
    friend class ClipMaking;
    using Making = std::shared_future<std::shared_ptr<const Samples>>; // done by the first who waits for it

    double length_ = 0;
    mutable std::shared_ptr<const Samples> samples_;
    mutable Making making_; // until the samples have been taken from it
};

} // namespace Engine
