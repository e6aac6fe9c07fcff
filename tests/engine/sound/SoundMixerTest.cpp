// Tests the mixer: volume, position, pitch and exact times.
#include "engine/sound/SoundMixer.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"

using namespace Engine;

namespace {

// Mixes short stretches of sound under a clock moved by hand and compares the levels with exact
// numbers. With 1000 frames per second, one frame is one millisecond, and times in the tests
// translate directly into indices. MakeSource gives a source a clip of constant level, and Hear
// lets the mixer look at the sources, mixes a stretch and then moves the clock on by its length.
// The result alternates between left and right, so frame i starts at index 2 * i, front() is the
// left ear and back() the right one.
constexpr int Rate = 1000;

class SoundMixerTest : public testing::Test {
protected:
    // A clip with a constant level, so that the mixed level shows which sources are heard.
    SoundSource& MakeSource(float level, double seconds) {
        // The level must stay below 1: 0.5 gives 16384, but 1 would give 32768, which does not fit
        // into 16 bits.
        Samples samples;
        samples.rate = Rate;
        samples.values.assign(static_cast<size_t>(seconds * Rate), static_cast<int16_t>(level * 32768));
        SoundSource& source = Object::Make("radio").Add<SoundSource>();
        source.setClip(Assets::Create<SoundClip>(std::move(samples)));
        return source;
    }

    // The samples for both ears in the next part of the time, frame by frame.
    std::vector<float> Hear(double seconds) {
        // The clock moves last, so that the stretch begins at the time at which the sources were
        // set up, and the next one follows without a gap.
        mixer.Listen();
        std::vector<float> stereo(static_cast<size_t>(seconds * Rate) * 2);
        mixer.Mix(stereo);
        clock.Advance(seconds);
        return stereo;
    }

    // Declared before the mixer, so the clock exists before it and is destroyed after it.
    ManualClock clock;
    SoundMixer mixer{Rate};
};

TEST_F(SoundMixerTest, AScheduledHandOverHasNoGapAndNoOverlap) {
    SoundSource& first = MakeSource(0.5f, 10);
    SoundSource& second = MakeSource(0.25f, 10);
    first.Play();
    // 42.3 milliseconds fall between two frames. Both times must be rounded alike to frame 42, or
    // a frame would be silent or hold the sum 0.75.
    first.EndAt(Sound::now() + 0.0423);
    second.PlayAt(Sound::now() + 0.0423);
    std::vector<float> heard;
    for (int stretch = 0; stretch < 5; ++stretch) {
        for (const float value : Hear(0.02)) heard.push_back(value);
        // The game's clock jumps ahead of what has been mixed. The hand-over must still come at
        // frame 42 of the output.
        if (stretch == 0) clock.Advance(0.03); // the output is later than the game
    }
    for (size_t i = 0; i < heard.size(); ++i) EXPECT_EQ(heard[i], i < 2 * 42 ? 0.5f : 0.25f) << i / 2;
}

TEST_F(SoundMixerTest, OneLoudspeakerPlaysWhatBothSidesWould) {
    Samples samples{.channels = 2, .rate = Rate};
    for (int i = 0; i < Rate; ++i) samples.values.insert(samples.values.end(), {16'384, 0}); // only on the left channel
    SoundSource& source = Object::Make("radio").Add<SoundSource>();
    source.setClip(Assets::Create<SoundClip>(std::move(samples)));
    source.Play();
    EXPECT_EQ(Hear(0.1).back(), 0);
    Sound::setSpeakers(Speakers::Mono);
    // One loudspeaker gets the mean of both sides: (0.5 + 0) / 2 = 0.25.
    EXPECT_EQ(Hear(0.1).back(), 0.25f);
}

TEST_F(SoundMixerTest, TheGameIsSilentDuringAFilmAndFadesInAfterIt) {
    SoundSource& engine = MakeSource(0.5f, 10);
    engine.Play();
    EXPECT_EQ(Hear(0.1).back(), 0.5f);
    Sound::PlayApart(std::make_shared<const std::vector<uint8_t>>()); // a film without sound
    // This stretch is not checked, since the game may still be fading out in it.
    Hear(0.1);
    EXPECT_EQ(Hear(0.1), std::vector<float>(200, 0.0f));
    Sound::PlayApart(nullptr);
    // A change of pitch must not cut the fade short; the first value has to be 0 still.
    engine.setPitch(1); // as vehicles do in every frame
    EXPECT_EQ(Hear(0.1).front(), 0);
    EXPECT_EQ(Hear(0.1).back(), 0.5f);
}

TEST_F(SoundMixerTest, AClipMayGoBeforeItsTimeHasCome) {
    SoundSource& source = MakeSource(0.5f, 10);
    source.PlayAt(Sound::now() + 0.01);
    // The source still waits for its start when the clip goes; it must then stay silent and end.
    Assets::Unload(source.clip());
    EXPECT_EQ(Hear(0.02), std::vector<float>(40, 0.0f));
    EXPECT_FALSE(source.playing());
}

TEST_F(SoundMixerTest, WhatIsTooLoudIsTurnedDownWithItsShapeAndComesBack) {
    MakeSource(0.5f, 10).Play();
    MakeSource(0.75f, 0.1).Play();
    MakeSource(0.75f, 0.05).Play();
    // Together the levels are 2 for 50 frames, then 1.25 up to frame 100, then 0.5. The first sum
    // is turned down to 0.9, a factor of 0.45. At frame 50 this factor still holds and gives 1.25
    // × 0.45 = 0.5625. At the end it is back at 1.
    const std::vector<float> heard = Hear(0.5);
    EXPECT_NEAR(*std::ranges::max_element(heard), 0.9, 0.001); // below the maximum
    EXPECT_NEAR(heard[2 * 50], 0.9 * 1.25 / 2, 0.01);          // a clipped signal would still be at 0.9
    EXPECT_EQ(heard.back(), 0.5f);
}

TEST_F(SoundMixerTest, AClipIsMadeOnlyWhenItIsHeard) {
    int made = 0;
    SoundSource& source = MakeSource(0, 1);
    source.setClip(Assets::Create<SoundClip>(1.0, [&] {
        ++made;
        return Samples{std::vector<int16_t>(Rate, 0x4000), 1, Rate};
    }));
    source.volume = 0;
    source.Play();
    // The source goes on in time while it is silent, but its clip is not made for that.
    Hear(0.1);
    EXPECT_TRUE(source.playing());
    EXPECT_EQ(made, 0);

    source.volume = 1;
    // Not checked, because the clip is made from now on and the sound may set in late.
    Hear(0.1);
    EXPECT_EQ(Hear(0.1).back(), 0.5f);
    EXPECT_EQ(made, 1);
}

TEST_F(SoundMixerTest, VolumesMultiplyAndSpreadOutWhenTheyChange) {
    SoundSource& source = MakeSource(0.5f, 10);
    source.volume = 0.5f;
    Sound::setVolume(0.5f);
    source.Play();
    // Level, source volume and overall volume multiply: 0.5 × 0.5 × 0.5 = 0.125.
    EXPECT_FLOAT_EQ(Hear(0.01).back(), 0.125f);

    source.Stop();
    const std::vector<float> fading = Hear(0.1);
    // Compares with two values before, which is the same ear one frame earlier.
    for (size_t i = 2; i < fading.size(); ++i) EXPECT_LE(fading[i], fading[i - 2]);
    EXPECT_LT(fading.back(), 0.01f);
    EXPECT_EQ(Hear(0.01).front(), 0);
}

TEST_F(SoundMixerTest, SpatialSoundsFadeWithDistanceAndHaveASide) {
    Object& camera = Object::Make("camera");
    camera.setTag(Camera::MainTag);
    camera.Add<Camera>();
    SoundSource& source = MakeSource(0.5f, 10);
    source.place().setPosition({-40, 0, 0});
    source.Play();
    EXPECT_EQ(Hear(0.01), std::vector<float>(20, 0.5f)); // the same level at any distance

    source.spatialBlend = 1;
    // Lets the change of level spread out before the next stretch is measured.
    Hear(0.01);
    // The source is 40 to the left of the main camera, so the left ear hears it weakened and the
    // right one not at all.
    const std::vector<float> left = Hear(0.01);
    EXPECT_GT(left[0], 0.05f);
    EXPECT_LT(left[0], 0.3f);
    EXPECT_EQ(left[1], 0);
}

TEST_F(SoundMixerTest, PitchAndLoopAreHeard) {
    Samples ramp;
    ramp.rate = Rate;
    // Sample i has the level i / 32. At double pitch the loop of eight yields the samples 0, 2, 4,
    // 6 and then 0 and 2 again.
    for (int i = 0; i < 8; ++i) ramp.values.push_back(static_cast<int16_t>(i * 1024));
    SoundSource& source = MakeSource(0, 1);
    source.setClip(Assets::Create<SoundClip>(std::move(ramp)));
    source.setLoop(true);
    source.setPitch(2);
    source.Play();
    const std::vector<float> heard = Hear(0.006);
    for (size_t i = 0; i < 6; ++i) EXPECT_FLOAT_EQ(heard[2 * i], static_cast<float>(i * 2 % 8) / 32) << i;
}

TEST_F(SoundMixerTest, APauseFadesOutAndInAndLosesNothing) {
    Samples ramp{.rate = Rate};
    // Sample i has the level i / 2048, so a level tells the position in the clip. The highest
    // value, 999 × 16 = 15984, fits into 16 bits.
    for (int i = 0; i < Rate; ++i) ramp.values.push_back(static_cast<int16_t>(i * 16));
    SoundSource& source = MakeSource(0, 1);
    source.setClip(Assets::Create<SoundClip>(std::move(ramp)));
    source.Play();
    Hear(0.5);
    Sound::setPaused(true);
    MakeSource(0.5f, 10).Play(); // waits for the end of the pause
    const std::vector<float> fading = Hear(0.05);
    // The fade out starts at full level with frame 500, as if nothing had happened.
    EXPECT_FLOAT_EQ(fading.front(), 500.0f / 2048);
    EXPECT_LT(fading.back(), 0.01f);
    for (int stretch = 0; stretch < 3; ++stretch) EXPECT_EQ(Hear(1), std::vector<float>(2 * Rate, 0.0f));
    Sound::setPaused(false);
    // The waiting source sets in at full level, while the ramp fades in from 0 and adds nothing to
    // this first frame.
    EXPECT_EQ(Hear(0.05).front(), 0.5f);
    // 50 frames after the pause the ramp is at 550. It went on from 500, so the frames that
    // sounded during the fade out are played again.
    EXPECT_FLOAT_EQ(Hear(0.05).front(), 0.5f + 550.0f / 2048);
}

} // namespace
