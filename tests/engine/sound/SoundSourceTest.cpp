// Tests the sources that play clips: loops, pauses and scheduled starts.
#include "engine/sound/SoundSource.h"

#include <gtest/gtest.h>

#include "engine/objects/Object.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"

using namespace Engine;

namespace {

// Checks the timing of sources by their position and state alone, without mixing sound. The clips
// have a length but no given samples, and the clock stands still until a test moves it, so
// positions can be worked out exactly. Scheduled times are given relative to Sound::now(), which
// stands still during a pause of all sound. A new source must get its clip before it is played,
// which MakeSource takes care of.
class SoundSourceTest : public testing::Test {
protected:
    SoundSource& MakeSource(double seconds) {
        SoundSource& source = Object::Make("radio").Add<SoundSource>();
        source.setClip(Assets::Create<SoundClip>(seconds));
        return source;
    }

    ManualClock clock;
};

TEST_F(SoundSourceTest, StopsAtTheEndOfItsClip) {
    SoundSource& source = MakeSource(3);
    source.Play();
    clock.Advance(2);
    EXPECT_TRUE(source.playing());
    EXPECT_DOUBLE_EQ(source.position(), 2);
    // At exactly 3 seconds the clip is over; the end itself no longer counts as playing, and the
    // position returns to 0.
    clock.Advance(1);
    EXPECT_FALSE(source.playing());
    EXPECT_EQ(source.position(), 0);
}

TEST_F(SoundSourceTest, ALoopGoesOnUntilItIsSwitchedOff) {
    SoundSource& source = MakeSource(3);
    source.setLoop(true);
    source.Play();
    // Two full rounds take 6 of the 7 seconds, which leaves position 1.
    clock.Advance(7);
    EXPECT_DOUBLE_EQ(source.position(), 1);
    // The round that has begun is played to its end, for 2 more seconds.
    source.setLoop(false);
    EXPECT_TRUE(source.playing());
    clock.Advance(2);
    EXPECT_FALSE(source.playing());
}

TEST_F(SoundSourceTest, AScheduledOnePlaysFromTheCallOnAndSoundsInItsTime) {
    SoundSource& source = MakeSource(10);
    source.setPosition(4);
    source.PlayAt(Sound::now() + 2);
    EXPECT_TRUE(source.playing());
    clock.Advance(1);
    // The source counts as playing while it waits, but its position stays at 4 until its time has
    // come.
    EXPECT_DOUBLE_EQ(source.position(), 4);
    // One second has passed, so the end is set to second 4. The sound starts at second 2, is at
    // position 5 in second 3 and stops one second later, long before the end of the clip.
    source.EndAt(Sound::now() + 3);
    clock.Advance(2);
    EXPECT_DOUBLE_EQ(source.position(), 5);
    clock.Advance(1);
    EXPECT_FALSE(source.playing());
}

TEST_F(SoundSourceTest, PitchChangesOnlyWhatIsStillToCome) {
    SoundSource& source = MakeSource(10);
    source.Play();
    clock.Advance(2);
    source.setPitch(3);
    EXPECT_DOUBLE_EQ(source.position(), 2);
    clock.Advance(2);
    // Two seconds at triple speed add 6 to the position of 2. The remaining 2 seconds of the clip
    // then pass in less than one.
    EXPECT_DOUBLE_EQ(source.position(), 8);
    clock.Advance(1);
    EXPECT_FALSE(source.playing());
}

TEST_F(SoundSourceTest, APauseHoldsBackAllThatPlaysAndWaits) {
    SoundSource& source = MakeSource(10);
    source.Play();
    clock.Advance(1);
    // The end is due after 2 more seconds of sound, at position 3. Neither the source's own pause
    // nor the pause of all sound may use up this time, so the end has to move along with both.
    source.EndAt(Sound::now() + 2);

    source.Pause();
    EXPECT_FALSE(source.playing());
    clock.Advance(60);
    source.Resume();
    Sound::setPaused(true); // pauses all sources and their clock
    clock.Advance(60);
    Sound::setPaused(false);

    clock.Advance(1);
    EXPECT_TRUE(source.playing());
    EXPECT_DOUBLE_EQ(source.position(), 2);
    clock.Advance(1);
    EXPECT_FALSE(source.playing());
}

TEST_F(SoundSourceTest, OneShotsSoundOverTheClip) {
    SoundSource& source = MakeSource(10);
    const Ref<SoundClip> shot = Assets::Create<SoundClip>(1.0);
    source.Play();
    // One shots get voices of their own, so the clip is neither stopped nor moved: with two of
    // them there are three voices.
    source.PlayOnce(shot, 0.5f);
    source.PlayOnce(shot);
    EXPECT_EQ(source.voices().size(), 3u);
    ASSERT_EQ(Sound::oneShots().size(), 2u);
    EXPECT_EQ(Sound::oneShots()[0].clip, shot);
    EXPECT_EQ(Sound::oneShots()[0].volume, 0.5f);
    // Both shots last one second and are gone now, while the clip plays on.
    clock.Advance(1);
    EXPECT_EQ(source.voices().size(), 1u);
    EXPECT_DOUBLE_EQ(source.position(), 1);
}

TEST_F(SoundSourceTest, AOneShotOfAPauseIsNotHeardAfterIt) {
    SoundSource& source = MakeSource(10);
    Sound::setPaused(true);
    // A one shot asked for during a pause is dropped and not kept for later.
    source.PlayOnce(Assets::Create<SoundClip>(1.0));
    Sound::setPaused(false);
    EXPECT_TRUE(source.voices().empty());
}

TEST_F(SoundSourceTest, IsSilentWhileItsObjectIsSwitchedOff) {
    SoundSource& source = MakeSource(10);
    source.playWhenEnabled = true;
    source.Play();
    source.object().setActive(false);
    EXPECT_FALSE(source.playing());
    // Playing has no effect while the object is switched off. The sound returns with the object
    // because playWhenEnabled is set.
    source.Play();
    EXPECT_FALSE(source.playing());
    source.object().setActive(true);
    EXPECT_TRUE(source.playing());
}

} // namespace
