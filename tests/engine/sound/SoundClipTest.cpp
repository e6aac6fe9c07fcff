// Tests sound files and clips that are made while the game runs.
#include "engine/sound/SoundClip.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/sound/ClipMaking.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundFile.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"

using namespace Engine;

namespace {

// Builds WAV files byte by byte and checks how clips are read, written and made on demand. Put
// appends the lowest bytes of a number, the lowest first as WAV demands, and Wave uses it to lay
// out header and samples, so that a test can choose odd formats or cut the file anywhere. The
// later tests give clips a function in place of a file, which is run when samples are needed,
// directly or through ClipMaking on other threads.
void Put(std::string& bytes, uint32_t number, int width) {
    for (int i = 0; i < width; ++i) bytes += static_cast<char>(number >> (8 * i));
}

// A WAV file with an unknown chunk before the samples.
std::vector<uint8_t> Wave(int encoding, int bits, int channels, const std::vector<uint32_t>& values) {
    const int width = bits / 8;
    std::string bytes = "RIFF";
    // The length of the whole file stays 0 here, and the clips are expected to be read all the
    // same.
    Put(bytes, 0, 4);
    bytes += "WAVE";
    bytes += "fmt ";
    Put(bytes, 16, 4);
    Put(bytes, static_cast<uint32_t>(encoding), 2);
    Put(bytes, static_cast<uint32_t>(channels), 2);
    Put(bytes, 8000, 4);
    Put(bytes, static_cast<uint32_t>(8000 * width * channels), 4);
    Put(bytes, static_cast<uint32_t>(width * channels), 2);
    Put(bytes, static_cast<uint32_t>(bits), 2);
    bytes += "LIST";
    Put(bytes, 3, 4);
    // The count of 4 takes the closing null of the literal along, while the length written above
    // says 3.
    bytes += std::string("abc", 4); // with a padding byte, because the length is odd
    bytes += "data";
    Put(bytes, static_cast<uint32_t>(values.size()) * static_cast<uint32_t>(width), 4);
    for (const uint32_t value : values) Put(bytes, value, width);
    return {bytes.begin(), bytes.end()};
}

TEST(SoundClip, ReadsTheUsualWaveFormats) {
    // All four rows mean 0, half, lowest and 0. Samples of 8 bits are unsigned around 128: 192
    // becomes (192 - 128) × 256 = 0x4000, and 0 becomes -0x8000. The NaN must come out as silence.
    const struct {
        int encoding, bits;
        std::vector<uint32_t> values;
    } cases[] = {
        {1, 8, {128, 192, 0, 128}},
        {1, 16, {0, 0x4000, 0x8000, 0}},
        {1, 24, {0, 0x400000, 0x800000, 0}},
        {3, 32, {0, 0x3F000000, 0xBF800000, 0x7FC00000}}, // 0, 0.5, -1, NaN
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.bits);
        SoundClip clip;
        clip.Read(Wave(each.encoding, each.bits, 2, each.values));
        ASSERT_TRUE(clip.samples());
        // Four values in two channels are two frames.
        EXPECT_EQ(clip.length(), 2.0 / 8000);
        const std::vector<int16_t>& read = clip.samples()->values;
        ASSERT_EQ(read.size(), 4u);
        const int expected[] = {0, 0x4000, -0x8000, 0};
        for (size_t i = 0; i < 4; ++i) EXPECT_NEAR(read[i], expected[i], 1) << i;
    }
}

TEST(SoundClip, ABrokenFileIsLoggedAndLeavesAnEmptyClip) {
    const std::vector<uint8_t> whole = Wave(1, 16, 1, {1, 2, 3});
    // The three samples take the last 6 bytes. The longest cut thus lacks the last byte of the
    // length of the data, and none of the cut files has a complete header.
    const size_t values = whole.size() - 6;
    Assets::setFolder(Files::persistentFolder());
    for (size_t size = 0; size < values; ++size) {
        const std::string name = "cut" + std::to_string(size);
        Files::Write(Assets::folder() + "/" + name + ".wav", std::span(whole).first(size));
        // Cleared in each round, so that the count below belongs to this file alone.
        Log::Forget();
        const Ref<SoundClip> clip = Assets::Load<SoundClip>(name);
        ASSERT_TRUE(clip) << size;
        EXPECT_EQ(clip->length(), 0) << size;
        EXPECT_EQ(Log::recent().size(), 1u) << size;
    }
    SoundClip strange;
    // Reading directly throws, whereas loading through Assets logs the error.
    EXPECT_THROW(strange.Read(Wave(1, 16, 0, {})), FormatError);
    EXPECT_THROW(strange.Read(Wave(85, 16, 1, {})), FormatError);
}

TEST(SoundClip, WhatIsWrittenIsReadBack) {
    // Holds both ends of the 16 bit range, as three frames of two channels.
    const Samples written{{0, 1, -1, 32767, -32768, 1234}, 2, 22'050};
    const std::string file = Files::persistentFolder() + "/two.wav";
    SoundFile::Write(file, written);
    const Samples read = SoundFile::Read(Files::ReadBytes(file));
    EXPECT_EQ(std::tie(read.values, read.channels, read.rate),
              std::tie(written.values, written.channels, written.rate));
    EXPECT_THROW(SoundFile::Write("no folder/two.wav", written), InputOutputError);
}

TEST(SoundClip, OneThatCantBeMadeIsLoggedOnceAndKeepsItsLength) {
    // The length comes from the constructor, so it is known although no samples can be made. The
    // second request must not log the error again.
    SoundClip clip(2, []() -> Samples { throw FileNotFound("no drum"); });
    EXPECT_FALSE(clip.samples());
    EXPECT_FALSE(clip.samples());
    EXPECT_EQ(Log::recent().size(), 1u);
    EXPECT_EQ(clip.length(), 2);
}

TEST(ClipMaking, WorksBesideTheGameAndOnlyWhileSomebodyListens) {
    std::promise<void> go;
    std::atomic<int> made = 0;
    // The gate holds the makers back until the test opens it, so that the checks before do not
    // depend on the speed of threads. It is a shared future because the function is copied into
    // two clips, and a plain future can't be copied.
    const auto make = [&, gate = go.get_future().share()] {
        gate.wait();
        ++made;
        return Samples{{1, 2}};
    };
    const std::vector clips{Assets::Create<SoundClip>(1.0, make), Assets::Create<SoundClip>(1.0, make)};
    // Nothing is audible yet, so there is nothing to make and the work counts as done at once.
    EXPECT_TRUE(ClipMaking(clips).done());

    Sound::setAudible(true);
    const ClipMaking making(clips);
    EXPECT_FALSE(making.done());
    // The clip goes while its maker still waits at the gate. Its function is nevertheless run, as
    // the count of 2 at the end shows.
    Assets::Unload(clips[0]);
    // The gate must open before the samples are asked for, or the next line would wait forever.
    go.set_value();
    EXPECT_TRUE(clips[1]->samples()); // either of the two threads may be first
    while (!making.done()) std::this_thread::yield();
    EXPECT_EQ(made, 2);
}

} // namespace
