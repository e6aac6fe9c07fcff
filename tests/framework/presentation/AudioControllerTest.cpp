// Tests the controller that chooses the music by triggers.
#include "framework/presentation/audio/AudioController.h"

#include <gtest/gtest.h>

#include "engine/developer/DeveloperScreen.h"
#include "engine/input/Input.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/sound/Sound.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "framework/presentation/audio/TestAudioController.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace {

constexpr double FrameTime = 1.0 / 16; // a binary fraction, so that the times add up exactly

// Drives one controller with a clock moved by hand, frame by frame, so that times and volumes can
// be compared exactly.
class AudioControllerTest : public testing::Test {
protected:
    static AudioState State(const std::string& name, float begin, float end) {
        AudioState state;
        state.name = name;
        // The clip is longer than any section the tests use, so a state stops because of its end
        // and not because the sound runs out.
        state.clip = Assets::Create<SoundClip>(40.0);
        state.begin = begin;
        state.end = end;
        return state;
    }

    // A transition whose trigger has the name of the destination.
    static AudioTransition To(const std::string& destination, float fadeOut = 0) {
        AudioTransition transition;
        transition.destination = transition.trigger = destination;
        transition.fadeOut = fadeOut;
        // The cut comes right after the fade, unless a test asks for a break point.
        transition.waitForBreakPoint = false;
        return transition;
    }

    // Starts with the first state, which is heard at once.
    void Begin(const std::vector<AudioState>& states) {
        // The states and triggers are filled in while the controller is being added, so that they
        // are there before its first frame. The object belongs to the world; music just points to
        // the latest one.
        music = &Object::Make("music").Add<AudioController>([&](AudioController& controller) {
            controller.states = states;
            for (const AudioState& state : states) controller.triggers.push_back(state.name);
            // A trigger without a state of that name, for transitions that lead nowhere.
            controller.triggers.push_back("Nowhere");
            controller.defaultState = states[0].name;
        });
        // The first state is scheduled one second ahead, so after this frame and one second the
        // sound stands exactly at the beginning of its section.
        World::Current().RunFrame(FrameTime);
        Run(1);
    }

    void Run(double seconds) {
        for (; seconds > 0; seconds -= FrameTime) {
            // The clock moves before the frame, so the frame works with the new time.
            clock.Advance(FrameTime);
            World::Current().RunFrame(FrameTime);
        }
    }

    // The positions in the clips that are heard now, and their volumes.
    using Heard = std::vector<std::pair<double, float>>;
    // Asks just the sources on the current controller's object, so one left by an earlier Begin in
    // the same test is not heard.
    Heard Listen() const {
        Heard heard;
        for (const SoundSource* source : music->object().FindAll<SoundSource>()) {
            for (const Voice& voice : source->voices()) {
                // A voice that is scheduled but has not begun is left out.
                if (voice.since <= Sound::now()) heard.emplace_back(source->position(), source->volume);
            }
        }
        return heard;
    }

    ManualClock clock;
    AudioController* music = nullptr;
};

TEST_F(AudioControllerTest, ALoopTakesTurnsWithItsTwinWithoutAGap) {
    AudioState calm = State("Calm", 2, 10);
    calm.loop = true;
    // A next state that doesn't exist must not disturb the loop.
    calm.nextState = "Nowhere";
    Begin({calm});
    // A round lasts the 8 seconds from 2 to 10. After 6 seconds two are left and nothing is
    // prepared; after 7 the twin is scheduled to start at the very moment the present one ends.
    // The two then change roles, which is why the name alternates.
    for (int round = 0; round < 4; ++round) {
        EXPECT_EQ(music->currentState()->name, round % 2 ? "Calm_LOOP" : "Calm");
        EXPECT_EQ(Listen(), (Heard{{2, 1}}));
        Run(6);
        EXPECT_FALSE(music->nextState()) << "not before the buffer time";
        Run(1);
        ASSERT_TRUE(music->nextState());
        EXPECT_DOUBLE_EQ(music->nextState()->startDspTime(), Sound::now() + 1);
        EXPECT_DOUBLE_EQ(music->currentState()->endDspTime(), Sound::now() + 1);
        Run(1);
    }
}

TEST_F(AudioControllerTest, ATransitionCrossFades) {
    AudioState calm = State("Calm", 0, 30);
    calm.transitions = {To("Battle", 4)};
    calm.transitions[0].crossFade = true;
    calm.transitions[0].fadeIn = 2;
    Begin({calm, State("Battle", 5, 30)});
    // One frame short of 10, so that the frame after Set begins the transition at exactly 10.
    Run(10 - FrameTime);
    music->trigger("Battle")->Set();
    Run(FrameTime); // the transition lasts from 10 to 14

    Run(1);
    // One of the 4 seconds of fading out has passed, so the volume is 1 - 1/4.
    EXPECT_EQ(Listen(), (Heard{{11, 0.75f}}));
    Run(2);
    // Battle fades in during the last two seconds, from 12 to 14. At 13 it has played one second
    // from its beginning at 5 and is at half volume.
    EXPECT_EQ(Listen(), (Heard{{13, 0.25f}, {6, 0.5f}}));
    EXPECT_EQ(music->currentState()->name, "Calm");
    // The trigger stays set until the transition has ended, and is then cleared.
    EXPECT_TRUE(music->trigger("Battle")->isActive());
    Run(1);
    EXPECT_EQ(Listen(), (Heard{{7, 1}}));
    EXPECT_EQ(music->currentState()->name, "Battle");
    EXPECT_FALSE(music->trigger("Battle")->isActive());
}

TEST_F(AudioControllerTest, BreakPointsAndSyncDecideWhereToCut) {
    const struct {
        const char* about;
        double at;
        float fadeOut;
        bool wait, sync, crossFade;
        double cut, begin; // times within the clips
    } cases[] = {
        {"the first break point after the fade", 3.5, 1, true, false, false, 8, 1},
        {"the end, when no break point is left", 7.5, 1, true, false, false, 9, 1},
        {"after the fade, when it need not wait", 5, 2, false, false, false, 7, 1},
        {"no later than the end", 8, 2, false, false, false, 9, 1},
        {"the same place in the clip", 5, 1, false, true, false, 6, 6},
        {"the same place, begun earlier", 5, 2, false, true, true, 7, 6},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.about);
        AudioState calm = State("Calm", 0, 9);
        // Given in descending order, so the choice must go by time and not by place in the list.
        calm.breakPoints = {8, 4};
        calm.transitions = {To("Battle", each.fadeOut)};
        calm.transitions[0].waitForBreakPoint = each.wait;
        calm.transitions[0].sync = each.sync;
        calm.transitions[0].crossFade = each.crossFade;
        calm.transitions[0].fadeIn = each.crossFade ? 1 : 0;
        Begin({calm, State("Battle", 1, 30)});
        Run(each.at - FrameTime);
        music->trigger("Battle")->Set();
        Run(FrameTime);
        EXPECT_DOUBLE_EQ(music->currentState()->endDspTime() - Sound::now(), each.cut - each.at);
        ASSERT_TRUE(music->nextState());
        EXPECT_DOUBLE_EQ(music->nextState()->audioStartTime(), each.begin);
        // With a cross-fade the next state starts earlier than the cut by its fade-in of one
        // second.
        EXPECT_DOUBLE_EQ(music->nextState()->startDspTime() - Sound::now(),
                         each.cut - each.at - (each.crossFade ? 1 : 0));
    }
}

TEST_F(AudioControllerTest, TheFirstTransitionThatLeadsSomewhereIsTaken) {
    AudioState calm = State("Calm", 0, 30);
    // The order of this list decides, not the order in which the triggers are set below. Nowhere
    // has no state and is passed over, Battle is taken, and Menu stays set because it was not
    // used.
    calm.transitions = {To("Nowhere"), To("Battle"), To("Menu")};
    AudioState battle = State("Battle", 0, 30);
    Begin({calm, battle, State("Menu", 0, 30)});
    for (const char* name : {"Menu", "Battle", "Nowhere"}) music->trigger(name)->Set();
    Run(1);
    EXPECT_EQ(music->currentState()->name, "Battle");
    EXPECT_TRUE(music->trigger("Menu")->isActive());
    EXPECT_FALSE(music->trigger("Unknown"));
}

TEST_F(AudioControllerTest, StopLeavesItReadyForTheNextTrigger) {
    AudioState calm = State("Calm", 0, 30);
    calm.transitions = {To("Battle", 5)};
    // Battle could also follow by itself at the end of Calm, so Stop has to call off both the
    // transition and this follower.
    calm.nextState = "Battle";
    Begin({calm, State("Battle", 0, 30)});
    music->trigger("Battle")->Set();
    Run(1); // in the middle of the transition
    music->Stop();
    // Longer than the 30 seconds of either state, so anything still scheduled would have been
    // heard or become current.
    Run(40);
    EXPECT_EQ(Listen(), Heard());
    EXPECT_EQ(music->currentState()->name, "Calm");

    music->trigger("Battle")->Set();
    // Nothing sounds after Stop, so the new state does not wait for the fade of 5 seconds.
    Run(1);
    EXPECT_EQ(music->currentState()->name, "Battle");
    EXPECT_EQ(Listen().size(), 1u);
}

TEST_F(AudioControllerTest, AStallDoesNotCutTheFollowersShort) {
    AudioState intro = State("Intro", 0, 10);
    intro.nextState = "Calm";
    AudioState calm = State("Calm", 0, 10);
    calm.nextState = "Menu";
    Begin({intro, calm, State("Menu", 0, 10)});
    Run(5);
    // The time jumps by a minute without a frame, far past the end of Intro and the whole length
    // of Calm. Calm must still come next and keep its full 10 seconds: what is left of it matches
    // its position in the clip, so Menu is not brought forward.
    clock.Advance(60);
    Run(1);
    EXPECT_EQ(music->currentState()->name, "Calm");
    EXPECT_DOUBLE_EQ(music->currentState()->endDspTime() - Sound::now(), 10 - music->currentState()->audioTime());
}

TEST_F(AudioControllerTest, ATestPanelSetsTriggersAndShowsTheStates) {
    Display::SetSize(800, 300);
    AudioState calm = State("Calm", 0, 30);
    calm.transitions = {To("Battle", 4)};
    Begin({calm, State("Battle", 5, 30)});
    music->object().Add<TestAudioController>();
    Run(1);
    const auto alphaOf = [](std::string_view text) { // 0: the text isn't shown
        const std::vector<DeveloperShape>& shapes = DeveloperScreen::shapes();
        const auto found = std::ranges::find(shapes, text, &DeveloperShape::text);
        return found == shapes.end() ? 0 : found->color.a;
    };
    // One second passed in Begin and one in the run after it.
    EXPECT_EQ(alphaOf("Dsp: 2.000"), 1);
    // The mouse is measured from the bottom, so this is 50 below the top edge.
    Input::MoveMouse({80, 300 - 50}); // the second button
    Input::Press(KeyCode::MouseLeft);
    Run(FrameTime);
    // The click needs a press and a release in different frames, so a frame runs in between.
    Input::Release(KeyCode::MouseLeft);
    Run(1);
    EXPECT_TRUE(music->trigger("Battle")->isActive());
    EXPECT_EQ(alphaOf("Battle"), 0.5f); // half transparent until the transition has ended
    // The time is now 3.0625 and Calm began at 1, so it stands at 2.0625. The transition began at
    // 2.1875, two frames after the one with the press, and lasts 4 seconds: it ends at 6.1875,
    // which is 5.1875 in the clip.
    EXPECT_EQ(alphaOf("Calm: 2.063\nStart: 0.000\n End: 5.188\nStartDsp: 1.000\n EndDsp: 6.188\nisplay: True"), 1);
    // Battle is scheduled for the moment Calm ends and still waits at its beginning. Its section
    // from 5 to 30 lasts 25 seconds, so it ends at 31.1875.
    EXPECT_EQ(alphaOf("Battle: 5.000\nStart: 5.000\n End: 30.000\nStartDsp: 6.188\n EndDsp: 31.188\nisplay: True"), 1);
}

} // namespace
