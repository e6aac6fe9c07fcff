// Tests the components that play sounds.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/canvas/controls/Button.h"
#include "engine/canvas/controls/Toggle.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "framework/core/EventManager.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/core/battle/Health.h"
#include "framework/presentation/audio/AudioController.h"
#include "framework/presentation/audio/DistanceSound.h"
#include "framework/presentation/audio/DynamicSoundVolume.h"
#include "framework/presentation/audio/MusicPlayer.h"
#include "framework/presentation/audio/PainSound.h"
#include "framework/presentation/audio/PitchController.h"
#include "framework/presentation/audio/PitchListener.h"
#include "framework/presentation/audio/SoundManager.h"
#include "framework/presentation/audio/SoundManagerClip.h"
#include "framework/presentation/audio/SoundVolume.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace {

// Gives the tests clips of a set length and a way to let time pass. Most sounds are checked
// through Sound::oneShots(), whose count tells whether something was played and whose last entry
// tells what.
class SoundComponentsTest : public testing::Test {
protected:
    static Ref<SoundClip> Clip(double seconds = 10) { return Assets::Create<SoundClip>(seconds); }

    // Moves the clock and the world by the same step, the clock first, so that both agree on the
    // time within a frame. It runs whole frames for as long as time is left, so a rest is rounded
    // up: 0.3 s become three frames of 0.125 s.
    void Run(double seconds, double frameTime = 0.125) {
        for (; seconds > 0; seconds -= frameTime) {
            clock.Advance(frameTime);
            World::Current().RunFrame(frameTime);
        }
    }

    ManualClock clock;
};

// RandomSound plays as soon as it is added, so no frame is run here. The function given to Add
// fills in the list before that happens. A list that holds nothing but a null clip gets a warning
// too, and the last case shows that a complete setup adds a sound but no warning.
TEST_F(SoundComponentsTest, RandomSoundWarnsOfWhatIsMissing) {
    Object& object = Object::Make("door");
    object.Add<RandomSound>();
    EXPECT_EQ(Log::recent().size(), 1u); // there is no source
    object.Add<SoundSource>();
    object.Add<RandomSound>([](RandomSound& sound) { sound.sounds = {nullptr}; });
    EXPECT_EQ(Log::recent().size(), 2u); // there is no clip
    object.Add<RandomSound>([](RandomSound& sound) { sound.sounds = {Clip()}; });
    EXPECT_EQ(Sound::oneShots().size(), 1u);
    EXPECT_EQ(Log::recent().size(), 2u);
}

TEST_F(SoundComponentsTest, DistanceSoundTakesTheFirstRangeThatFits) {
    Object& camera = Object::Make("camera");
    camera.setTag(Camera::MainTag);
    camera.Add<Camera>();
    // The height must not count: measured straight, each object would be more than 100 from the
    // camera and so beyond both ranges.
    camera.place().setPosition({0, 100, 0});
    const Ref<SoundClip> near = Clip(), far = Clip();
    const struct {
        float distance;
        Ref<SoundClip> heard;
    } cases[] = {{5, near}, {15, far}, {40, nullptr}};
    // At 5 both ranges fit and the first one wins, at 15 just the second fits, and at 40 none
    // does, so nothing is played.
    for (const auto& each : cases) {
        // The count is compared because back() would otherwise return the sound of an earlier
        // case.
        const size_t before = Sound::oneShots().size();
        Object& object = Object::Make();
        object.place().setPosition({each.distance, 0, 0});
        object.Add<SoundSource>().playWhenEnabled = true;
        object.Add<DistanceSound>([&](DistanceSound& sound) { sound.ranges = {{10, {near}}, {30, {far}}}; });
        const bool sounds = Sound::oneShots().size() > before;
        EXPECT_EQ(sounds ? Sound::oneShots().back().clip : nullptr, each.heard) << each.distance;
    }
}

TEST_F(SoundComponentsTest, MusicFadesFromClipToClip) {
    Object& object = Object::Make();
    SoundSource& source = object.Add<SoundSource>();
    source.volume = 0;
    MusicPlayer& player = object.Add<MusicPlayer>();
    // At 60 s the clips outlast the whole test, so a source that stops was stopped by the player.
    const Ref<SoundClip> first = Clip(60), second = Clip(60);
    player.Play(first, 0.8f, 2, 1);
    Run(3.5);
    EXPECT_EQ(source.clip(), first);
    EXPECT_FLOAT_EQ(source.volume, 0.8f);

    player.Play(first, 0.4f, 1, 1); // the same clip, so it isn't restarted
    Run(0.5);
    EXPECT_FLOAT_EQ(source.volume, 0.4f);
    Run(2);
    EXPECT_FLOAT_EQ(source.volume, 0.4f);
    // By now 3.5 + 0.5 + 2 = 6 s have been played. Had the second Play restarted the clip, the
    // position could be 2.5 at most.
    EXPECT_GT(source.position(), 5);

    player.Play(second, 1, 0, 1);
    Run(2);
    EXPECT_EQ(source.clip(), second);
    EXPECT_EQ(source.volume, 1);

    // Fading to silence also stops the source. That is why the next Play has to start the clip
    // again, although the source still holds it.
    player.FadeTo(0, 1);
    Run(2);
    EXPECT_FALSE(source.playing());
    player.Play(second, 1, 0, 0); // the same clip, but it has ended
    Run(1);
    EXPECT_TRUE(source.playing());
}

// The source sits on a child of the listener's object, so the listener has to look below itself.
// The first check, at 2 s, falls within the 3 s given to Change; the second, at 5 s, leaves 2 s
// for the way back to 1, which is plenty at a smoothing time of 0.1 s.
TEST_F(SoundComponentsTest, ListenersFollowThePitchThereAndBack) {
    PitchController& controller = Object::Make("pitch").Add<PitchController>();
    Object& radio = Object::Make("radio");
    SoundSource& source = radio.MakeChild().Add<SoundSource>();
    radio.Add<PitchListener>();
    controller.pitchSmoothing.smoothTime = 0.1f;
    controller.Change(0.5f, 3, true);
    Run(2);
    EXPECT_NEAR(source.pitch(), 0.5f, 0.01f);
    Run(3);
    EXPECT_NEAR(source.pitch(), 1, 0.01f);
}

TEST_F(SoundComponentsTest, TheWorseThePainTheSoonerTheCry) {
    Object& body = Object::Make("soldier");
    EventManager& events = body.Add<EventManager>();
    body.Add<SoundSource>();
    body.Add<Health>();
    const Ref<SoundClip> small = Clip(), huge = Clip(), death = Clip();
    body.Add<PainSound>([&](PainSound& sound) {
        sound.small = {small};
        sound.huge = {huge};
        sound.die = {death};
        // The two ends of the range are the waits after a cry: the worst pain may be heard again
        // after 0.5 s, while slight pain has to wait far longer than this test lasts.
        sound.interval = {0.5f, 1000};
    });
    // Raises one hit and returns the clip it caused, or null if no sound was added. The damage of
    // 1 leaves the body alive, so that the degree of pain decides.
    const auto hit = [&](PainDegree pain, float damage = 1) {
        const size_t before = Sound::oneShots().size();
        HitEventArgs args(nullptr, nullptr, HitType::Bullet, HitSource::Enemy, nullptr);
        args.pain = pain;
        args.setDamage(damage);
        events.RaiseHit(nullptr, args);
        return Sound::oneShots().size() > before ? Sound::oneShots().back().clip : nullptr;
    };
    EXPECT_EQ(hit(PainDegree::None), nullptr);
    EXPECT_EQ(hit(PainDegree::Large), small); // the next lower degree for which there is a sound
    Run(0.25);
    // Just 0.25 s have passed since the last cry, less than even the worst pain has to wait.
    EXPECT_EQ(hit(PainDegree::Huge), nullptr);
    Run(0.375);
    EXPECT_EQ(hit(PainDegree::Small), nullptr);
    // It is 0.625 s since the cry that was heard, but 0.375 s since the huge pain that was
    // refused. That this one sounds shows that a refused cry doesn't start the wait anew.
    EXPECT_EQ(hit(PainDegree::Huge), huge);
    EXPECT_EQ(hit(PainDegree::Small, 1000), death); // played at once
}

// ---- The user's volumes ----

TEST_F(SoundComponentsTest, TheSoundManagerPlaysAtTheVolumeOfEffects) {
    const Ref<SoundClip> click = Clip();
    Object& object = Object::Make();
    object.Add<SoundSource>();
    object.Add<SoundManager>([&](SoundManager& manager) {
        // Two clips share a name to show that the first one is taken. The entry without a clip
        // must be passed over in silence.
        manager.clips = {{"Click", click}, {"Click", Clip()}, {"Empty", nullptr}};
        manager.volumeScale = 0.8f;
    });
    SoundManager::Play("Click");
    // There is no Global yet, so the manager's own scale is the whole volume.
    EXPECT_EQ(Sound::oneShots().back().volume, 0.8f);

    Settings& settings = Object::Make().Add<Global>().settings();
    settings.fxVolume = 0.5f;
    SoundManager::Play("Click");
    EXPECT_EQ(Sound::oneShots().back().clip, click);
    // The user's volume and the manager's scale are multiplied: 0.5 * 0.8 = 0.4.
    EXPECT_FLOAT_EQ(Sound::oneShots().back().volume, 0.4f);

    // None of these may play or log anything: names are case-sensitive, "Empty" has no clip, and
    // with three clips the valid indices are 0 to 2. Muted, even a valid index adds no sound, so
    // the count stays at the two from above.
    for (const char* name : {"click", "Empty"}) SoundManager::Play(name);
    for (const int index : {-1, 3}) SoundManager::Play(index);
    settings.mute = true;
    SoundManager::Play(0);
    EXPECT_EQ(Sound::oneShots().size(), 2u);
    EXPECT_TRUE(Log::recent().empty());
}

TEST_F(SoundComponentsTest, ButtonsAndTogglesSound) {
    Object& manager = Object::Make();
    manager.Add<SoundSource>();
    manager.Add<SoundManager>().clips = {{"Click", Clip()}};
    Button& button = Object::Make().Add<Button>();
    button.object().Add<ButtonSound>();
    Toggle& toggle = Object::Make().Add<Toggle>();
    // The flag is set after the component has already come on, so the toggle's first appearance is
    // silent. It counts when the object is switched off and on again below.
    toggle.object().Add<ButtonSound>().playOnAwake = true;
    Run(0.125);
    button.clicked();
    EXPECT_EQ(Sound::oneShots().size(), 1u);
    // A toggle sounds for both directions, which adds two to the one sound of the button.
    for (const bool on : {true, false}) toggle.setOn(on);
    EXPECT_EQ(Sound::oneShots().size(), 3u);
    toggle.object().setActive(false);
    toggle.object().setActive(true);
    EXPECT_EQ(Sound::oneShots().size(), 4u);
}

TEST_F(SoundComponentsTest, SourcesAndMusicFollowTheSettings) {
    Settings& settings = Object::Make().Add<Global>().settings();
    settings.musicVolume = 0.5f;
    Object& radio = Object::Make();
    SoundSource& source = radio.Add<SoundSource>();
    DynamicSoundVolume& volume = radio.Add<DynamicSoundVolume>();
    volume.category = SoundCategory::Music;
    // The source stays silent until the first frame sets its volume; then it takes the user's
    // volume at once, without a fade.
    EXPECT_EQ(source.volume, 0);
    Run(0.125);
    EXPECT_EQ(source.volume, 0.5f);

    volume.fadingEnable = true;
    volume.fading.smoothTime = 0.5f;
    // The factor scales the user's volume, so the target is now 0.5 * 0 = 0. With fading on, the
    // source is still heard after 0.25 s and comes close to 0 in the next 5 s.
    volume.volumeFactor = 0;
    Run(0.25);
    EXPECT_GT(source.volume, 0);
    Run(5);
    EXPECT_NEAR(source.volume, 0, 0.001);

    radio.Add<SoundVolume>().category = SoundCategory::Music; // too late: it has set the volume of effects
    EXPECT_EQ(source.volume, 1);

    Object& music = Object::Make();
    AudioController& controller = music.Add<AudioController>();
    music.Add<DynamicSoundVolume>().category = SoundCategory::Music;
    Run(0.125);
    // Where there is an AudioController, the volume is handed to it as a factor. This object has
    // no source of its own.
    EXPECT_EQ(controller.volumeFactor, 0.5f);
}

} // namespace
