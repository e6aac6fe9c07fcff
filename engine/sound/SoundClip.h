// A sound: from a file, or generated when it is first heard.
#pragma once

#include <cstdint>
#include <functional>
#include <future>
#include <memory>
#include <span>
#include <vector>

#include "engine/storage/Asset.h"

namespace Engine {

// Samples of all channels, interleaved. They never change, so another thread may play them.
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
    // Calls `make` when the samples are first needed, perhaps on another thread. Without a sound device that never
    // happens, and only the length is used.
    SoundClip(double seconds, std::function<Samples()> make);

    double length() const { return length_; } // seconds
    void setLength(double seconds);           // makes it a silent clip

    // Null for a silent clip, and if `make` has failed, which is logged.
    const std::shared_ptr<const Samples>& samples() const;
    void setSamples(Samples samples);
    bool made() const; // whether samples() returns without delay

    // ---- Reading from a file ----
    static constexpr std::string_view fileEndings[] = {".wav", ".flac", ".ogg"};
    void Read(std::span<const uint8_t> bytes);

private:
    friend class ClipMaking;
    using Making = std::shared_future<std::shared_ptr<const Samples>>; // runs in the first thread that waits for it

    double length_ = 0;
    mutable std::shared_ptr<const Samples> samples_;
    mutable Making making_; // invalid once the samples have been taken
};

} // namespace Engine
