#include "engine/sound/SoundClip.h"

#include "engine/base/Errors.h"
#include "engine/math/Round.h"

namespace Engine {

namespace {

// Walks through the chunks of a WAV file. What goes beyond the file's end throws FormatError.
class WaveReader {
public:
    explicit WaveReader(std::span<const uint8_t> bytes) : bytes_(bytes) {}

    Samples Read() {
        if (Text(0) != "RIFF" || Text(8) != "WAVE") throw FormatError("not a WAV file");
        size_t at = 12;
        while (Text(at) != "data") {
            if (Text(at) == "fmt ") ReadFormat(at + 8);
            at += 8 + Number(at + 4, 4) + Number(at + 4, 4) % 2;
        }
        if (samples_.channels == 0) throw FormatError("the WAV file does not say its format");
        return ReadValues(at + 8, Number(at + 4, 4));
    }

private:
    enum Encoding : uint16_t { Whole = 1, Floating = 3, Extended = 0xFFFE };

    void ReadFormat(size_t at) {
        encoding_ = static_cast<uint16_t>(Number(at, 2));
        if (encoding_ == Extended) encoding_ = static_cast<uint16_t>(Number(at + 24, 2));
        samples_.channels = static_cast<int>(Number(at + 2, 2));
        samples_.rate = static_cast<int>(Number(at + 4, 4));
        width_ = Number(at + 14, 2) / 8;
        const bool known = encoding_ == Floating ? width_ == 4 : encoding_ == Whole && width_ >= 1 && width_ <= 4;
        if (!known || samples_.channels < 1 || samples_.channels > 8 || samples_.rate < 1'000 ||
            samples_.rate > 400'000) {
            throw FormatError("a WAV file in a format that can't be played");
        }
    }

    Samples ReadValues(size_t at, size_t size) {
        size = std::min(size, bytes_.size() - std::min(at, bytes_.size())); // a recorder may not have set it
        const size_t frame = width_ * static_cast<size_t>(samples_.channels);
        samples_.values.reserve(size / width_);
        for (const size_t end = at + size / frame * frame; at < end; at += width_) {
            samples_.values.push_back(Value(at));
        }
        return std::move(samples_);
    }

    int16_t Value(size_t at) const {
        if (encoding_ == Floating) {
            const uint32_t bits = Number(at, 4);
            float value;
            std::memcpy(&value, &bits, sizeof value);
            return Round::HalfAway<int16_t>(value * 32768.0);
        }
        if (width_ == 1) return static_cast<int16_t>((bytes_[at] - 128) * 256);
        return static_cast<int16_t>(Number(at + width_ - 2, 2)); // the upper two bytes
    }

    std::string_view Text(size_t at) const {
        Check(at, 4);
        return {reinterpret_cast<const char*>(bytes_.data()) + at, 4};
    }
    uint32_t Number(size_t at, size_t width) const {
        Check(at, width);
        uint32_t number = 0;
        for (size_t i = 0; i < width; ++i) number |= static_cast<uint32_t>(bytes_[at + i]) << (8 * i);
        return number;
    }
    void Check(size_t at, size_t width) const {
        if (at > bytes_.size() || bytes_.size() - at < width) throw FormatError("the WAV file ends too early");
    }

    std::span<const uint8_t> bytes_;
    Samples samples_{{}, 0, 0};
    size_t width_ = 0; // bytes of a value
    uint16_t encoding_ = 0;
};

} // namespace

void SoundClip::setLength(double seconds) {
    length_ = std::max(seconds, 0.0);
    samples_ = nullptr;
}

void SoundClip::setSamples(Samples samples) {
    length_ = samples.length();
    samples_ = std::make_shared<const Samples>(std::move(samples));
}

void SoundClip::Read(std::span<const uint8_t> bytes) { setSamples(WaveReader(bytes).Read()); }

} // namespace Engine
