/*
 * Converts between sound files and 16-bit samples with libsndfile. Read lets the library fetch
 * bytes from memory through the callbacks of Memory, decodes them block by block as floats and
 * rounds these to 16 bits. Write passes the samples on as 16-bit PCM. Both open their file through
 * one template, which turns a failed open into the exception type that the caller names.
 */
#include "engine/sound/SoundFile.h"

#include <sndfile.h>

#include "engine/base/Errors.h"
#include "engine/math/Round.h"

namespace Engine::SoundFile {

namespace {

using OpenFile = std::unique_ptr<SNDFILE, decltype(&sf_close)>;

constexpr size_t MostValues = size_t{1} << 27; // 25 minutes in stereo; a small compressed file could contain far more

// Lets the library read bytes in memory like a file.
struct Memory {
    std::span<const uint8_t> bytes;
    sf_count_t at = 0;

    static Memory& Of(void* memory) { return *static_cast<Memory*>(memory); }

    static sf_count_t Size(void* memory) { return std::ssize(Of(memory).bytes); }
    static sf_count_t Tell(void* memory) { return Of(memory).at; }

    static sf_count_t Seek(sf_count_t offset, int whence, void* memory) {
        const sf_count_t from = whence == SEEK_SET ? 0 : whence == SEEK_CUR ? Tell(memory) : Size(memory);
        // The position stays between 0 and the size. At byte 90 of 100, a seek by 20 from the
        // current position is cut to 10 and ends at 100.
        return Of(memory).at = from + std::clamp(offset, -from, Size(memory) - from);
    }

    static sf_count_t Read(void* to, sf_count_t wanted, void* memory) {
        // Near the end fewer bytes are copied than wanted, and at the end 0, which tells the
        // library that there are no more.
        const sf_count_t count = std::clamp<sf_count_t>(wanted, 0, Size(memory) - Tell(memory));
        std::copy_n(Of(memory).bytes.begin() + Tell(memory), count, static_cast<uint8_t*>(to));
        Of(memory).at += count;
        return count;
    }
};

// The library keeps the last error in a variable that all threads share, hence the lock.
template <class Failure>
OpenFile Open(const std::string& failed, const std::function<SNDFILE*()>& open) {
    static std::mutex opening;
    const std::lock_guard lock(opening);
    OpenFile file(open(), &sf_close);
    if (!file) throw Failure(failed + ": " + sf_strerror(nullptr));
    return file;
}

} // namespace

Samples Read(std::span<const uint8_t> bytes) {
    // Declared before the file, so that it still exists when the file is closed: locals are
    // destroyed in reverse order.
    Memory memory{bytes};
    SF_VIRTUAL_IO calls{&Memory::Size, &Memory::Seek, &Memory::Read, nullptr, &Memory::Tell};
    SF_INFO info{};
    const OpenFile file =
        Open<FormatError>("not a sound file", [&] { return sf_open_virtual(&calls, SFM_READ, &info, &memory); });
    if (info.channels > 8 || info.samplerate < 1'000 || info.samplerate > 400'000) {
        throw FormatError("a sound file in a format that can't be played");
    }

    Samples samples{{}, info.channels, info.samplerate};
    // The library wants room for whole frames, hence the multiple of the channels: 8192 values in
    // stereo.
    std::vector<float> block(4'096 * static_cast<size_t>(info.channels)); // the file's own length isn't trusted
    while (const sf_count_t count = sf_read_float(file.get(), block.data(), std::ssize(block))) {
        // Checked once a block, so decoding stops at most one block past the limit.
        if (samples.values.size() > MostValues) throw FormatError("the sound file is too long");
        for (const float value : std::span(block).first(static_cast<size_t>(count))) {
            // The library's floats have a full scale of 1, so 0.5 becomes 16384 and -1 becomes
            // -32768. The mixer divides by 32768 again.
            samples.values.push_back(Round::HalfAway<int16_t>(value * 32768.0));
        }
    }
    if (samples.values.empty()) throw FormatError("the sound file holds no sound");
    return samples;
}

void Write(const std::string& file, const Samples& samples) {
    SF_INFO info{.samplerate = samples.rate, .channels = samples.channels, .format = SF_FORMAT_WAV | SF_FORMAT_PCM_16};
    const std::string failed = "can't write " + file;
    const OpenFile open = Open<InputOutputError>(failed, [&] { return sf_open(file.c_str(), SFM_WRITE, &info); });
    const sf_count_t count = std::ssize(samples.values);
    // Both counts are single values, not frames. A smaller result means that not everything could
    // be written.
    if (sf_write_short(open.get(), samples.values.data(), count) != count) {
        throw InputOutputError(failed + ": " + sf_strerror(open.get()));
    }
}

} // namespace Engine::SoundFile
