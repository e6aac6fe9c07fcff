// Tests cut-scenes as a whole: playing, seeking, looping and skipping.
#include "framework/presentation/tracks/Matinee.h"

#include "engine/input/Input.h"
#include "engine/text/NumberText.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/core/sequences/CheckPoint.h"
#include "framework/presentation/tracks/EventOrientedTrack.h"
#include "framework/presentation/tracks/MatineeBreak.h"
#include "framework/presentation/tracks/keys/ObjectKeys.h"
#include "framework/ui/FadeScreen.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Sequence;
using namespace Rehearsal;

namespace {

// Records calls and events as text, so that one string comparison checks both what happened and in
// which order. Witness writes down what a Matinee asks of its tracks, and Cue what an EventTrack
// asks of its keys; both append to this shared string. Heard() returns the text and empties it, so
// each expectation covers only what came since the last reading. The tests of the sequence drive
// it with frames, while most tests of tracks call Evaluate() and Seek() themselves.
std::string heard;

std::string Heard() { return std::exchange(heard, ""); }

class Witness : public EventTrack {
public:
    void Evaluate(float time) override { heard += NumberText::Format("{0} ", time); }
    void Seek(float time) override { heard += NumberText::Format("seek{0} ", time); }
    void Pause() override { heard += "pause "; }
    void Resume() override { heard += "resume "; }
    void Stop() override { heard += "stop "; }
    void Rollback() override { heard += "back "; }
    void HandleChange(Matinee& matinee) {
        // Paused is asked first, so that a paused sequence is recorded as such whatever
        // isPlaying() says.
        heard += matinee.isPaused() ? "[paused] " : matinee.isPlaying() ? "[on] " : "[off] ";
    }
};

class MatineeTest : public testing::Test {
protected:
    MatineeTest() {
        Open([&] {
            matinee = &Object::Make().Add<Matinee>();
            matinee->endTime = 1;
            Witness& track = matinee->object().MakeChild().Add<Witness>();
            matinee->playbackChanged.Wire(&track, &Witness::HandleChange);
            // This second track is inactive and must be passed over. If it were played too, each
            // call would appear twice in the text.
            matinee->object().MakeChild().Add<Witness>().object().setActive(false);
        });
    }

    Matinee* matinee = nullptr;
};

TEST_F(MatineeTest, StopsInTheStepAfterItsEnd) {
    Frame(1);
    matinee->Play();
    EXPECT_TRUE(Global::cutSceneEnable);
    // The step that passes the end at 1 is still evaluated, at 1.125. The fourth step stops the
    // sequence and the fifth does nothing.
    Frames(5, 0.375);
    EXPECT_EQ(Heard(), "[on] 0.375 0.75 1.125 stop [off] ");
    EXPECT_FALSE(Global::cutSceneEnable);
    // The step that stopped it had moved the time on as well, from 1.125 to 1.5. The first new
    // step therefore evaluates 1.5 + 0.5 = 2, and the next one stops it again.
    matinee->Play();
    Frames(3, 0.5);
    EXPECT_EQ(Heard(), "[on] 2 stop [off] ") << "it plays on from where it is";

    // Seeks are clamped to the range from 0 to endTime: 9 becomes 1 and -1 becomes 0. Playing
    // backwards from 0 then mirrors the end: one step beyond it, then the stop.
    matinee->Seek(9);
    matinee->Seek(-1);
    matinee->speed = -1;
    matinee->Play();
    Frames(3, 0.5);
    EXPECT_EQ(Heard(), "seek1 seek0 [on] -0.5 stop [off] ");
}

TEST_F(MatineeTest, ALoopSeeksWhereItWraps) {
    matinee->loop = true;
    matinee->Play();
    // The second step reaches 1.5, which wraps to 0.5. The tracks are told to seek there before
    // they are evaluated, so they don't take the jump for a way played backwards.
    Frames(2, 0.75);
    matinee->speed = -1;
    // Backwards, 0.5 - 0.75 = -0.25 wraps to 0.75.
    Frame(0.75);
    EXPECT_EQ(Heard(), "[on] 0.75 seek0.5 0.5 seek0.75 0.75 ");
}

TEST_F(MatineeTest, OnlyChangesAreTold) {
    // Nothing is playing yet, so neither call may reach the tracks or the listener.
    matinee->Stop(true);
    matinee->Pause();
    for (int i = 0; i < 2; ++i) matinee->Play();
    Frame(0.25);
    // The second call changes nothing and stays silent, and the frame after it isn't evaluated.
    // The next Play() is a resume, so the time goes on from 0.25 to 0.5.
    for (int i = 0; i < 2; ++i) matinee->Pause();
    Frame(0.25);
    matinee->Play();
    Frame(0.25);
    // With true, the tracks are rolled back before they are stopped. A sequence that runs out is
    // only stopped.
    matinee->Stop(true);
    EXPECT_EQ(Heard(), "[on] 0.25 pause [paused] resume [on] 0.5 back stop [off] ");
}

TEST_F(MatineeTest, InRealTimeOnlyAPauseOfTheGameHoldsIt) {
    matinee->realTime = true;
    Time::setScale(0);
    // These 5 s pass before the start and must not be counted: the first step after Play() is at
    // 0.25, even with a time scale of 0.
    Frame(5);
    matinee->Play();
    Frame(0.25);
    Global::isGamePaused = true;
    // The 10 s of the pause are neither played nor caught up on afterwards: 0.25 is followed by
    // 0.5.
    Frames(2, 5);
    Global::isGamePaused = false;
    Frame(0.25);
    EXPECT_EQ(Heard(), "[on] 0.25 0.5 ");

    // Opening an empty scene destroys the sequence while it plays. The global flag must not stay
    // set, and the fixture's pointer must not be used after this.
    Open([] {});
    EXPECT_FALSE(Global::cutSceneEnable) << "it has gone with its scene";
}

TEST_F(MatineeTest, AHeldKeySkipsItOnceBehindACoveredScreen) {
    Object& gate = Object::Make();
    FadeScreen& screen = Object::Make().Add<FadeScreen>([](FadeScreen& made) { made.startValue = 0; });
    matinee->object().Add<CheckPoint>().deactivates = {&gate};
    MatineeBreak& skip = matinee->object().Add<MatineeBreak>();
    skip.keyHoldTime = skip.delay = 1;
    skip.pauseOnBreak = true;
    // Far longer than the test, so that only the break can end the sequence.
    matinee->endTime = 60;
    matinee->Play();
    // The first press begins before the delay of 1 s has passed and doesn't count, however long it
    // lasts. The second is shorter than the hold time of 1 s. Each pass first checks that the
    // press before it had no effect.
    for (const double seconds : {2.75, 0.75, 1.125}) { // seconds: too early, too short, long enough
        EXPECT_FALSE(matinee->isPaused());
        Input::Press(KeyCode::Escape);
        Pass(seconds);
        Input::Release(KeyCode::Escape);
        Frame();
    }
    EXPECT_TRUE(matinee->isPaused());
    // By now the screen is covered, but the check point hasn't acted yet. The gate goes only
    // behind the covered screen, which has cleared again 3 s later.
    Pass(0.75);
    EXPECT_EQ(screen.alpha(), 1);
    EXPECT_TRUE(gate.active());
    Pass(3);
    EXPECT_FALSE(matinee->isPlaying());
    EXPECT_FALSE(gate.active());
    EXPECT_EQ(screen.alpha(), 0);

    matinee->Play();
    Input::Press(KeyCode::Escape);
    Pass(3);
    EXPECT_TRUE(matinee->isPlaying() && !matinee->isPaused());
}

TEST_F(MatineeTest, ABreakNeedsASequenceAndACheckPoint) {
    // This one is reported at once, without a frame. The missing check point below is reported
    // only after some time has passed.
    Object::Make().Add<MatineeBreak>();
    EXPECT_TRUE(LoggedOnce("MatineeBreak needs a Matinee component"));
    matinee->object().Add<MatineeBreak>();
    Pass(0.125);
    EXPECT_TRUE(LoggedOnce("MatineeBreak needs a CheckPoint component"));
}

// ---- Keys ----

class Cue : public EventOrientedKey {
public:
    // Without seconds the cue is a single event. With seconds, even 0, it is a key with a start,
    // updates and a finish, so 0 and none are different cases.
    explicit Cue(std::string name, std::optional<float> seconds = {}) : name_(std::move(name)), seconds_(seconds) {}

    std::function<void()> then = [] {};

    bool isSingleExecution() const override { return !seconds_; }
    float length() const override { return seconds_.value_or(0); }
    void FireEvent() override {
        heard += name_;
        then();
    }
    void StartEvent() override { heard += name_ + "("; }
    void UpdateEvent(float) override { heard += "~"; }
    void FinishEvent() override { heard += ")" + name_; }

private:
    std::string name_;
    std::optional<float> seconds_;
};

class EventTrackTest : public testing::Test {
protected:
    // The events of each step, separated by bars.
    std::string Play(std::initializer_list<float> times) {
        for (const float time : times) {
            track.Evaluate(time);
            heard += "|";
        }
        return Heard();
    }

    EventTrack& track = Object::Make().Add<EventTrack>();
};

TEST_F(EventTrackTest, AKeyFiresOnceEachTimeItIsPassedForwards) {
    // Added out of order: the track sorts keys by time, and those with equal times keep the order
    // in which they were added.
    track.At(1, Cue("b"));
    track.At(1, Cue("c"));
    track.At(0, Cue("a"));
    EXPECT_EQ(Play({0.5f, 1, 1, 1.5f}), "a|bc|||");
    // The track stands at 1.5, so the first step goes backwards and fires nothing. The way
    // forwards then passes both keys again.
    EXPECT_EQ(Play({0.5f, 2}), "|bc|");
    const struct {
        float sought;
        const char* fired;
    } seeks[] = {{1, "c|"}, {1.2f, "|"}, {0.5f, "bc|"}, {-1, "abc|"}};
    for (const auto& each : seeks) {
        track.Seek(each.sought);
        EXPECT_EQ(Play({2}), each.fired);
    }
    track.Seek(1); // as when a loop starts again
    EXPECT_EQ(Play({1, 2}), "|bc|");
}

TEST_F(EventTrackTest, AKeyWithALengthIsStartedUpdatedAndFinished) {
    // This key runs from 1 to 3. Evaluated exactly at 1 it only starts; evaluated at 1.25 further
    // down, it starts and is updated in the same step.
    track.At(1, Cue("a", 2));
    // With a length of 0 it starts and finishes within the step that passes it.
    track.At(1.5f, Cue("b", 0));
    EXPECT_EQ(Play({1, 2, 1.75f, 2.5f, 3, 4}), "a(|b(~)b||~|)a||");
    track.Seek(0);
    EXPECT_EQ(Play({1.25f}), "a(~|");
    track.Seek(2);
    EXPECT_EQ(Play({4}), "|") << "a seek drops it";
}

TEST_F(EventTrackTest, AKeyMaySeek) {
    track.At(0, Cue("a"));
    // The step ends with the seek: the key at 1.25 isn't fired although 1.5 lies beyond it. From 0
    // the first key is passed again.
    track.At(1, Cue("b")).then = [&] { track.Seek(0); };
    track.At(1.25f, Cue("c"));
    EXPECT_EQ(Play({1.5f, 0.5f}), "ab|a|");
}

class PromptingTrack : public EventOrientedTrack {
public:
    TrackType trackType() const override { return TrackType::Animator; }

protected:
    void InitializeEvent(EventOrientedKey&) override { heard += "!"; }
};

TEST(EventOrientedTrack, PreparesEachKeyJustBeforeItBeginsAlsoInABuilder) {
    Templates::Make([] {
        auto& track = Object::Make().Add<PromptingTrack>();
        track.At(1, Cue("a"));
        track.At(2, Cue("b", 5));
        track.At(4, Cue("c"));
        // The key at 4 isn't due, so it isn't prepared either. Unlike the plain EventTrack in the
        // test below, this track also runs its keys in a builder.
        track.Evaluate(3);
    });
    EXPECT_EQ(Heard(), "!a!b(~");
}

TEST(EventTrack, ABuilderMeasuresItsSequenceAndEachCopyHasKeysOfItsOwn) {
    Object& original = Templates::Make([] {
        Object& scene = Object::Make();
        Matinee& matinee = scene.Add<Matinee>();
        EXPECT_EQ(matinee.GetTimeBounds().max, 1);
        EventTrack& track = scene.Add<EventTrack>();
        track.At(0.5f, ToggleObject({&scene.MakeChild("door")}, false));
        scene.MakeChild().Add<EventTrack>().At(2, Cue("a", 3));
        // The end is the time of the last key, 2, found on a child's track. The time bounds
        // include that key's length: 2 + 3 = 5.
        matinee.CalEndTime();
        EXPECT_EQ(matinee.endTime, 2);
        EXPECT_EQ(matinee.GetTimeBounds().max, 5);
        track.Evaluate(1); // no events are sent here
        track.Seek(0);
    });
    Object& copy = original.Copy();
    // Playing past 0.5 must switch off the copy's door. If the copied key still pointed to the
    // template's door, that one would go off instead.
    copy.Need<Matinee>().Play();
    Pass(1);
    EXPECT_FALSE(copy.Child("door")->active());
    EXPECT_TRUE(original.Child("door")->active());
}

} // namespace
