// Tests the tracks of a cut-scene with sounds and subtitles.
#include "framework/presentation/tracks/SoundTrack.h"

#include "engine/developer/DeveloperScreen.h"
#include "engine/picture/Display.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "framework/core/app/Global.h"
#include "framework/core/app/Settings.h"
#include "framework/presentation/audio/AudioSubtitle.h"
#include "framework/presentation/audio/SubtitleRenderer.h"
#include "framework/presentation/tracks/Matinee.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Sequence;
using namespace Rehearsal;

namespace {

// Drives a SoundTrack and an AudioSubtitle by hand and checks what reaches the speaker and the
// screen. The track plays its keys' clips through one SoundSource; AudioSubtitle looks up a clip's
// titles in dictionaries and passes them, when due, to a SubtitleRenderer. Notes stands in for
// that renderer and records text, duration and alignment. Each call here makes a new clip of 4
// seconds, so clips can be told apart by identity and looked up separately.
Ref<SoundClip> Silence() { return Assets::Create<SoundClip>(4.0); }

// ---- The track ----

class SoundTrackTest : public testing::Test {
protected:
    SoundTrackTest() {
        track.source = &speaker;
        track.At(1, SoundKey(first, 0.5f));
        track.At(2, SoundKey(second));
    }

    // Members are built in this order: the clock comes before the speaker, and the speaker before
    // the track that is added to its object.
    ManualClock clock;
    Ref<SoundClip> first = Silence(), second = Silence();
    SoundSource& speaker = Object::Make().Add<SoundSource>();
    SoundTrack& track = speaker.object().Add<SoundTrack>();
};

TEST_F(SoundTrackTest, EachSoundTakesThePlaceOfTheOneBefore) {
    Settings& settings = Object::Make().Add<Global>().settings();
    // The key's own volume is multiplied by this one: 0.5 x 0.8 = 0.4.
    settings.cinematicVolume = 0.8f;
    // The key at 1 now lies behind, and the one at 2 isn't reached by 1.75.
    track.Seek(1.5f);
    track.Evaluate(1.75f);
    EXPECT_FALSE(speaker.playing()) << "a seek fires nothing";
    track.Seek(0);
    track.Evaluate(1);
    EXPECT_EQ(speaker.clip(), first);
    EXPECT_FLOAT_EQ(speaker.volume, 0.4f);
    track.Evaluate(2);
    ASSERT_EQ(speaker.voices().size(), 1u);
    EXPECT_EQ(speaker.voices()[0].clip, second);
    track.Stop();
    EXPECT_FALSE(speaker.playing());
    EXPECT_FALSE(speaker.clip());
    // The last key is at 2 and its clip lasts 4 s, so the track ends at 6.
    EXPECT_EQ(track.maxTime(), 6);
}

TEST_F(SoundTrackTest, OrAllSoundTogether) {
    track.playOneShot = true;
    // One step passes both keys. As one-shots they sound together, where the normal mode would
    // leave only the second.
    track.Evaluate(2);
    ASSERT_EQ(speaker.voices().size(), 2u);
    EXPECT_EQ(speaker.voices()[0].volume, 0.5f);
}

TEST_F(SoundTrackTest, OnlyWhatItHasPausedGoesOn) {
    track.Evaluate(1);
    track.Pause();
    EXPECT_FALSE(speaker.playing());
    // Longer than the clip's 4 s: a paused clip doesn't run out, so it can still go on.
    clock.Advance(9);
    track.Resume();
    EXPECT_TRUE(speaker.playing());

    // The stop also makes the track forget its pause. Otherwise the Resume() below would start a
    // sound that other code has paused.
    track.Pause();
    track.Stop();
    speaker.setClip(first);
    speaker.Play();
    speaker.Pause(); // paused by other code
    track.Pause();
    track.Resume();
    EXPECT_FALSE(speaker.playing());

    speaker.object().Destroy();
    track.source = nullptr;
    track.Evaluate(2);
    track.Pause();
    track.Stop();
}

// ---- Subtitles ----

// Records the visible subtitles, in the common style and with their times.
class Notes : public SubtitleRenderer {
public:
    std::string text;
    Alignment side{};

    using SubtitleRenderer::ShowTitle;
    // Overriding one overload hides the others of that name in C++, hence the using line above.
    // The alignment is kept because it tells the common style from a title's own.
    void ShowTitle(const std::string& title, float duration, const Color&, FontStyle, Alignment alignment) override {
        text += title + std::to_string(static_cast<int>(duration)) + " ";
        side = alignment;
    }
};

class AudioSubtitleTest : public testing::Test {
protected:
    AudioSubtitleTest() {
        texts->SetKeys({{"A", "a", ""}, {"B", "b", ""}, {"C", "c", ""}});
        // The titles are listed out of order on purpose. "Nowhere" has no text in the dictionary,
        // so it must show nothing.
        texts->SetSubtitles(
            {{speech, {{4, 1, "C"}, {0, 1, "A"}, {.time = 2, .duration = 3, .titleKey = "B", .overrideStyle = true}}},
             {cry, {{0, 1, "Nowhere"}, {1, 2, "A"}}}});
        // The empty entries must be skipped. The dictionary without keys comes before the real
        // one, which matters for the order of the search.
        subtitles.dictionaries = {nullptr, Assets::Create<Dictionary>(), texts};
        subtitles.translations = {nullptr, texts};
    }

    std::string Shown(double seconds) {
        Pass(seconds);
        return std::exchange(notes.text, "");
    }

    Ref<SoundClip> speech = Silence(), cry = Silence();
    Ref<Dictionary> texts = Assets::Create<Dictionary>();
    Notes& notes = Object::Make().Add<Notes>();
    AudioSubtitle& subtitles = notes.object().Add<AudioSubtitle>();
};

TEST_F(AudioSubtitleTest, TitlesComeWithTheirTimes) {
    auto& speaker = Object::Make().Add<SoundSource>();
    auto& track = speaker.object().Add<SoundTrack>();
    track.source = &speaker;
    track.At(0, SoundKey(speech));
    track.Evaluate(0.5f);
    EXPECT_EQ(Shown(1), "a1 ");
    EXPECT_EQ(notes.side, Alignment::LowerCenter);
    Global::isGamePaused = true;
    // Titles wait during a pause of the game, but their time runs on. After 1 + 2 s the title due
    // at 2 is late, so it appears in the next 0.25 s.
    EXPECT_EQ(Shown(2), "");
    Global::isGamePaused = false;
    EXPECT_EQ(Shown(0.25), "b3 ");
    EXPECT_EQ(notes.side, Alignment{}) << "in a style of its own";
    // No clip means no change: the last title of the speech still comes, at 4.25 s.
    subtitles.Show(nullptr);
    EXPECT_EQ(Shown(1), "c1 ");
}

TEST_F(AudioSubtitleTest, AnotherClipDropsWhatIsToCome) {
    subtitles.Show(speech);
    EXPECT_EQ(Shown(0.5), "a1 ");
    subtitles.Show(cry);
    // Only the second title of this clip has a text. The titles of the speech at 2 and 4 are gone.
    EXPECT_EQ(Shown(9), "a2 ");
    subtitles.Show(speech);
    // A clip without subtitles clears the list too. No frame has run since the speech was given,
    // so not even its title at 0 is shown.
    subtitles.Show(Silence());
    EXPECT_EQ(Shown(9), "");
}

TEST_F(AudioSubtitleTest, TheFirstDictionaryDecides) {
    EXPECT_EQ(subtitles.GetText("A"), "a");
    subtitles.translations.clear();
    // Texts come from the first dictionary that isn't null, and the search stops there even if it
    // lacks the key. Subtitles are searched for further: the clip below is found in the dictionary
    // after it.
    EXPECT_EQ(subtitles.GetText("A"), "") << "the first one that is there lacks it";
    Dictionary* owner = nullptr;
    EXPECT_EQ(subtitles.GetSubtitle(cry, &owner)->titles.size(), 2u);
    EXPECT_EQ(owner, texts.get());
}

TEST_F(AudioSubtitleTest, ASceneHasOne) {
    Object& late = Object::Make();
    late.Add<AudioSubtitle>();
    Frame();
    EXPECT_EQ(AudioSubtitle::instance(), &subtitles);
    // The late one neither replaces the first nor takes over when it goes, so the scene is left
    // without an instance.
    subtitles.object().Destroy();
    Frame();
    EXPECT_EQ(AudioSubtitle::instance(), nullptr);
}

TEST(SubRendererOnGUI, WritesAlongTheBottomInLettersThatGoWithTheScreen) {
    Display::SetSize(1920, 1080, false);
    auto& renderer = Object::Make().Add<SubRendererOnGUI>();
    // The borders are left, right, top and bottom. From 1920 x 1080 they leave 1920 - 10 - 30 =
    // 1880 by 1080 - 80 = 1000, starting at (10, 0).
    renderer.screenBorder = {10, 30, 0, 80};
    renderer.ShowTitle("Go!", 1);
    Frame(0.5);
    ASSERT_EQ(DeveloperScreen::shapes().size(), 1u);
    const DeveloperShape& shape = DeveloperScreen::shapes()[0];
    EXPECT_EQ(shape.text, "Go!");
    EXPECT_EQ(shape.place, Rect(10, 0, 1880, 1000));
    EXPECT_EQ(shape.alignment, Alignment::LowerCenter);
    EXPECT_EQ(shape.fontSize, 72);
    EXPECT_EQ(shape.depth, 15);
    // An empty title draws no shape, although it has 9 s to run. The first title's single second
    // is over by the check as well, after 0.5 + 0.75 s.
    renderer.ShowTitle("", 9);
    Frame(0.75);
    EXPECT_TRUE(DeveloperScreen::shapes().empty());
}

} // namespace
