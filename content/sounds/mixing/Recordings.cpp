/*
 * Loads a recording on first use and keeps it: Read mixes the channels of a FLAC file into one,
 * sets the peak to 1 and cuts off the quiet start, and RecordingOf shares the result with later
 * callers.
 */
#include "content/sounds/mixing/Recordings.h"

#include "engine/base/Errors.h"
#include "engine/sound/SoundFile.h"
#include "engine/storage/Files.h"

using namespace Engine;

namespace Olvex::Content::Mixing {

namespace {

constexpr float Onset = 0.05f; // the sound begins at this share of its peak

Wave Read(std::string_view name) {
    const std::string file = "/usr/share/sonic-pi/samples/" + std::string(name) + ".flac";
    if (!Files::Exists(file)) throw FileNotFound(file + " is missing: it comes with the package sonic-pi-samples");
    const Samples samples = SoundFile::Read(Files::ReadBytes(file));
    if (samples.rate != Rate) throw FormatError(file + " is recorded at another rate");

    Wave wave(samples.frames());
    const auto channels = static_cast<size_t>(samples.channels);
    // The values of the channels alternate: with two channels, values 6 and 7 both go to frame 3.
    for (size_t i = 0; i < wave.size() * channels; ++i) wave[i / channels] += samples.values[i];
    Normalize(wave);
    wave.erase(wave.begin(), std::ranges::find_if(wave, [](float value) { return std::abs(value) > Onset; }));
    return wave;
}

} // namespace

std::shared_ptr<const Wave> RecordingOf(std::string_view name) {
    static std::mutex mutex;
    static std::map<std::string, std::shared_ptr<const Wave>> read;
    const std::lock_guard lock(mutex);
    std::shared_ptr<const Wave>& wave = read[std::string(name)];
    // If Read throws, the entry stays null, so the next call tries again.
    if (!wave) wave = std::make_shared<const Wave>(Read(name));
    return wave;
}

} // namespace Olvex::Content::Mixing
