// A recorded sound.
#pragma once

#include <cstdint>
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

    double length() const { return length_; } // seconds
    void setLength(double seconds);           // of silence

    const std::shared_ptr<const Samples>& samples() const { return samples_; } // none in a silent clip
    void setSamples(Samples samples);

    // Assets from files.
    static constexpr std::string_view fileEndings[] = {".wav"};
    void Read(std::span<const uint8_t> bytes);

private:
    double length_ = 0;
    std::shared_ptr<const Samples> samples_;
};

} // namespace Engine
