// Tests the animator: states, fades, layers and the calls that clips make.
#include "engine/animation/Animator.h"

#include <gtest/gtest.h>

#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/animation/StateHook.h"
#include "engine/storage/Assets.h"
#include "engine/time/Random.h"
#include "tests/Allocations.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Receives the calls of the clips and writes them into the shared trace, in which the tests read
// the order of events.
class Soldier : public Component {
public:
    void Shoot() { trace += "shoot "; }
    void Step(int foot) { trace += "step" + std::to_string(foot) + " "; }
    void Load() { trace += "load "; }
};

// Writes into the same trace when a state is entered (">Aim") and left ("Aim>"), so that calls and
// changes of state can be compared in one sequence.
class Report : public StateHook {
public:
    std::string name;
    // Off by default, because the number of frame reports depends on the frame rate and would
    // spoil the comparison of courses.
    bool frames = false;

    void Entered() override { trace += ">" + name + " "; }
    void Frame(float time) override {
        // The time is written in hundredths of the state's length: 0.4 of "Run" becomes "Run40".
        if (frames) trace += name + std::to_string(static_cast<int>(std::round(time * 100))) + " ";
    }
    void Left() override { trace += name + "> "; }
};

Report& AddReport(AnimatorState& state) {
    Report& report = state.Add<Report>();
    report.name = state.name();
    return report;
}

// The Soldier sits on the same object as the Animator, where the calls of the clips find him.
Animator& MakeAnimated(const Ref<AnimatorController>& controller) {
    Object& object = Object::Make("soldier");
    object.Add<Soldier>();
    return object.Add<Animator>([&](Animator& animator) { animator.setController(controller); });
}

// States to hide, aim, fire bursts and reload.
Ref<AnimatorController> MakeSoldier() {
    // The clip lasts 0.4 seconds and repeats, with shots at 0 and 0.2, so the shots follow each
    // other evenly every 0.2 seconds, also across the end of a round.
    const Ref<Clip> burst = Assets::Create<Clip>(0.4f, true);
    burst->Call(0, &Soldier::Shoot);
    burst->Call(0.2f, &Soldier::Shoot);
    const Ref<Clip> reloading = Assets::Create<Clip>(1.0f);
    // This call lies at the very end of the clip, the same moment at which the state may be left.
    // It must be made nevertheless.
    reloading->Call(1, &Soldier::Load);

    Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddBoolean("Aim");
    controller->AddBoolean("IsFiring");
    controller->AddTrigger("Reload");
    controller->AddTrigger("Dead");
    controller->AddNumber("Speed", 1);
    AnimatorLayer& body = controller->AddLayer("Body");
    AnimatorState& hide = body.Add("Hide", 2, true);
    AnimatorState& aim = body.Add("Aim", 1, true);
    AnimatorState& fire = body.Add("Fire", burst);
    AnimatorState& reload = body.Add("Reload", reloading);
    AnimatorState& dead = body.Add("Dead");
    hide.To(aim).When("Aim").Over(0.25f);
    hide.To(reload).When("Reload").Over(0.125f);
    // Without Over() the change happens at once, without a fade.
    aim.To(fire).When("IsFiring");
    aim.To(hide).Unless("Aim").Over(0.25f);
    // Firing stops at the end of a round of the clip and not in its middle, so a burst is
    // completed.
    fire.To(aim).Unless("IsFiring").After(1);
    reload.To(hide).After(1).Over(0.25f);
    // Applies to whatever state the layer is in, also during a fade.
    body.FromAnywhere(dead).When("Dead").Over(0.25f);
    for (AnimatorState* state : {&hide, &aim, &fire, &reload, &dead}) AddReport(*state);
    return controller;
}

// Runs the same 8 seconds in steps from half a second down to 2 milliseconds. A coarse step
// contains several calls and changes, which must come out in the same order as in fine ones.
TEST(Animator, TheCourseDoesNotDependOnTheFrameRate) {
    const Ref<AnimatorController> controller = MakeSoldier();
    std::vector<std::string> courses;
    for (const int rate : {2, 4, 30, 64, 500}) {
        Animator& animator = MakeAnimated(controller);
        for (int frame = 0; frame < 8 * rate; ++frame) {
            // The inputs come at whole seconds, which are frame borders at all of these rates, and
            // before Advance(), so that the animator sees them at the same time in each course.
            if (frame == 1 * rate) animator.setBoolean("Aim", true);
            if (frame == 2 * rate) animator.setBoolean("IsFiring", true);
            if (frame == 3 * rate) animator.setBoolean("IsFiring", false);
            if (frame == 4 * rate) animator.setBoolean("Aim", false);
            if (frame == 5 * rate) animator.Trigger("Reload");
            animator.Advance(1.0f / static_cast<float>(rate));
        }
        courses.push_back(TakeTrace());
    }
    // Firing lasts from second 2 to 3, but the burst under way is finished: rounds begin at 2.0,
    // 2.4 and 2.8, and the last ends at 3.2. Three rounds of two shots make six, and the shot due
    // at 3.2 belongs to a round that is no longer begun.
    EXPECT_EQ(courses[0],
              ">Hide >Aim Hide> >Fire Aim> shoot shoot shoot shoot shoot shoot >Aim Fire> >Hide Aim> "
              ">Reload Hide> load >Hide Reload> ");
    for (const std::string& course : courses) EXPECT_EQ(course, courses[0]);
}

// The calls are added out of order and lie at both ends of the clip, where the end of one round
// and the start of the next coincide. Both have to be made once per round, in the order of their
// times.
TEST(Animator, NoCallOfAClipIsLostOrDoubled) {
    const Ref<Clip> walk = Assets::Create<Clip>(0.7f, true);
    walk->Call(0.7f, &Soldier::Step, 3);
    walk->Call(0, &Soldier::Step, 1);
    walk->Call(0.31f, &Soldier::Step, 2);
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddLayer("Legs").Add("Walk", walk);
    Animator& animator = MakeAnimated(controller);
    animator.speed = 1.3f;
    // One step in three may be up to 2 seconds long. At speed 1.3 that is 2.6 seconds, more than
    // three rounds of 0.7, so a single step can have to make the calls of several rounds.
    for (int i = 0; i < 2000; ++i) animator.Advance(i % 3 ? Random::Range(0.0f, 0.05f) : Random::Range(0.0f, 2.0f));

    // The time of a state counts in lengths of its clip, so its whole part is the number of
    // finished rounds.
    const auto loops = static_cast<size_t>(animator.state().time);
    ASSERT_GT(loops, 500u);
    std::string expected;
    for (size_t i = 0; i < loops; ++i) expected += "step1 step2 step3 ";
    // Just the beginning is compared, since the round under way may have added further calls.
    EXPECT_EQ(TakeTrace().substr(0, expected.size()), expected);
}

// A half-finished fade from "Hide" to "Aim" is interrupted by "Dead". The target of the broken
// fade then becomes the state from which the next one starts.
TEST(Animator, ANewChangeInterruptsTheOneUnderWay) {
    Animator& animator = MakeAnimated(MakeSoldier());
    animator.setBoolean("Aim", true);
    // Half of the fade of 0.25 seconds: "Hide" is still the present state and "Aim" the next one.
    animator.Advance(0.125f);
    EXPECT_EQ(animator.state().hash, NameHash("Body.Hide"));
    EXPECT_EQ(animator.nextState().hash, NameHash("Body.Aim"));
    animator.setBoolean("Aim", false); // must wait for the present transition
    animator.Trigger("Dead");          // interrupts it
    animator.Advance(0.125f);
    EXPECT_EQ(animator.state().hash, NameHash("Body.Aim"));
    EXPECT_EQ(animator.nextState().hash, NameHash("Body.Dead"));
    EXPECT_FALSE(animator.boolean("Dead")); // the trigger was used up
    // Longer than the fade to "Dead", so no next state is left and its hash is 0.
    animator.Advance(1);
    EXPECT_EQ(animator.nextState().hash, 0);
    animator.CrossFade("Hide", 0.5f, -1, 0.25f); // offset 0.25 in a clip of 2 seconds
    // Half a second is 0.25 of the clip, and together with the offset of 0.25 the time is 0.5.
    animator.Advance(0.5f);
    EXPECT_EQ(animator.nextState().hash, NameHash("Body.Hide"));
    EXPECT_EQ(animator.nextState().time, 0.5f);
    EXPECT_EQ(TakeTrace(), ">Hide >Aim Hide> >Dead Aim> >Hide ");
}

// Portraits need a figure that keeps its pose.
TEST(Animator, AStoppedAnimatorKeepsItsState) {
    Animator& animator = MakeAnimated(MakeSoldier());
    animator.CrossFade("Fire");
    animator.Advance(0.1f);
    // At speed 0 no time passes, so the trigger must neither change the state nor be used up. The
    // time stays at 0.1 / 0.4 = 0.25.
    animator.speed = 0;
    animator.Trigger("Dead");
    animator.Advance(1);
    EXPECT_EQ(animator.state().hash, NameHash("Body.Fire"));
    EXPECT_FLOAT_EQ(animator.state().time, 0.25f);
    animator.speed = 2; // the trigger is still set
    // At double speed this is 0.25 seconds, just the length of the fade to "Dead".
    animator.Advance(0.125f);
    EXPECT_EQ(animator.state().hash, NameHash("Body.Dead"));
}

// One trigger changes the states of all layers, but only once in each.
TEST(Animator, LayersShareATrigger) {
    // Both steps of each layer wait for the same trigger. If the first layer used it up alone, B
    // would stay in "0"; if it outlived the first Advance(), both would end in "2".
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddTrigger("Next");
    for (const char* name : {"A", "B"}) {
        AnimatorLayer& layer = controller->AddLayer(name);
        AnimatorState* states[] = {&layer.Add("0"), &layer.Add("1"), &layer.Add("2")};
        states[0]->To(*states[1]).When("Next");
        states[1]->To(*states[2]).When("Next");
    }
    Animator& animator = MakeAnimated(controller);
    animator.Trigger("Next");
    animator.Advance(1);
    animator.Advance(1);
    EXPECT_EQ(animator.state(0).hash, NameHash("A.1"));
    EXPECT_EQ(animator.state(1).hash, NameHash("B.1"));
}

// Creates an animated object in the middle of a frame, once, as a game does when something appears
// during play.
class Spawner : public Component {
public:
    Ref<AnimatorController> controller;
    Ref<Animator> animator;

    void FrameStep() override {
        if (!animator) animator = &MakeAnimated(controller);
    }
};

// While "Run" is faded in, both states must report their frames, and "Stand" must stop doing so
// once it has been left.
TEST(Animator, BothStatesReportWhileOneFadesIntoTheOther) {
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddBoolean("Run");
    AnimatorLayer& body = controller->AddLayer("Body");
    AnimatorState& stand = body.Add("Stand");
    AnimatorState& run = body.Add("Run", 0.5f, true);
    stand.To(run).When("Run").Over(0.25f);
    AddReport(stand).frames = AddReport(run).frames = true;
    Spawner& spawner = Object::Make().Add<Spawner>();
    spawner.controller = controller;
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), ""); // the other components have not started yet
    RunFrames(1);
    // The animator enters its first state in the frame after the one that created it.
    EXPECT_EQ(TakeTrace(), ">Stand ");
    spawner.animator->setBoolean("Run", true);
    RunFrames(4);
    // "Run" lasts 0.5 seconds, so the steps from 40 to 60 and 80 are a tenth of a second each.
    // "Stand30 Run40" is the frame in which both report.
    EXPECT_EQ(TakeTrace(), "Stand10 >Run Stand30 Run40 Stand> Run60 Run80 ");
}

// A state may set a number of the controller while it plays. Where none does, the number has its
// own value, here 0.5 for "AimW", and fades and layer weights mix the values like poses.
TEST(Animator, StatesDriveNumbers) {
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddNumber("AimW", 0.5f);
    controller->AddNumber("Free", 3);
    AnimatorLayer& body = controller->AddLayer("Body");
    body.Add("Rest").Drive("AimW", 0);
    body.Add("Raise").Drive("AimW", Curve::Linear(0, 0, 1, 1));
    body.Add("Other");
    controller->AddLayer("Hands", 0.5f).Add("Grip").Drive("AimW", 1);
    Animator& animator = MakeAnimated(controller);
    EXPECT_TRUE(animator.driven("AimW"));
    EXPECT_FALSE(animator.driven("Free"));
    // Takes "Grip" out of the sum, so that the first results come from the lower layer alone.
    animator.setLayerWeight(1, 0);
    animator.CrossFade("Raise");
    animator.Advance(0.75f);
    EXPECT_FLOAT_EQ(animator.number("AimW"), 0.75f);
    animator.CrossFade("Rest", 1);
    animator.Advance(0.5f); // halfway through the transition, and "Raise" has ended
    // "Raise" stays at the end of its curve, 1, and "Rest" gives 0: half of each makes 0.5.
    EXPECT_FLOAT_EQ(animator.number("AimW"), 0.5f);
    animator.setLayerWeight(1, 0.5f);
    animator.Advance(1);
    // "Rest" gives 0 and "Grip" gives 1 with weight 0.5: 0 * 0.5 + 1 * 0.5 = 0.5.
    EXPECT_FLOAT_EQ(animator.number("AimW"), 0.5f);
    animator.CrossFade("Other");
    animator.Advance(0);
    // "Other" drives nothing, so the number's own 0.5 is the base: 0.5 * 0.5 + 1 * 0.5 = 0.75.
    EXPECT_FLOAT_EQ(animator.number("AimW"), 0.75f);
    EXPECT_EQ(animator.number("Free"), 3);
}

// The number starts at 1 and approaches 2 for one second in all. With a time of 0.5 the distance
// shrinks to exp(-1 / 0.5) = exp(-2), about 0.135, however many steps are taken.
TEST(Animator, ApproachDoesNotDependOnTheFrameRate) {
    for (const int rate : {10, 60, 500}) {
        Animator& animator = MakeAnimated(MakeSoldier());
        for (int i = 0; i < rate; ++i) animator.Approach("Speed", 2, 0.5f, 1.0f / static_cast<float>(rate));
        EXPECT_NEAR(animator.number("Speed"), 2 - std::exp(-2.0f), 1e-4f);
        // A time of 0 means no delay: the target is reached in one call.
        animator.Approach("Speed", 1, 0, 0.1f);
        EXPECT_EQ(animator.number("Speed"), 1);
    }
}

// Disabling the animator alone keeps its state, whereas deactivating its object resets states and
// numbers to their start. A value that is set while the object is inactive must survive the
// activation.
TEST(Animator, AnObjectThatComesBackBeginsAfresh) {
    Animator& animator = MakeAnimated(MakeSoldier());
    const auto fall = [&] {
        animator.setNumber("Speed", 2);
        animator.Trigger("Dead");
        animator.Advance(1);
    };
    fall();
    animator.setEnabled(false);
    animator.setEnabled(true);
    EXPECT_EQ(animator.state().hash, NameHash("Body.Dead"));
    // Tried with the animator enabled and disabled at the moment its object is deactivated, since
    // the reset must not depend on that.
    for (const bool enabled : {true, false}) { // the animator of a dead body is disabled
        animator.setEnabled(enabled);
        animator.object().setActive(false);
        animator.setBoolean("Aim", true); // must still be set after the object is activated again
        animator.setEnabled(true);
        animator.object().setActive(true);
        EXPECT_EQ(animator.state().hash, NameHash("Body.Hide"));
        EXPECT_EQ(animator.number("Speed"), 1);
        EXPECT_TRUE(animator.boolean("Aim"));
        // Leaves the start state again, so that the second round has something to reset.
        fall();
    }
}

// Replaces the controller during a call from it, as picking up a weapon does.
class Swap : public StateHook {
public:
    Ref<AnimatorController> next;
    // Read after the controller was replaced. Text on the heap makes it noticeable if the hook
    // were destroyed while its own method is still running.
    std::string text = "a text that is long enough for the heap";

    // Goes on using its own members after setController(), so the animator has to keep the old
    // hooks alive until the call returns.
    void Entered() override {
        animator().setController(next);
        trace += text.substr(0, 6) + " ";
    }
};

// The change of controller happens inside the fade to "Reload". State, fade and numbers go on in
// the new controller, which has the same names.
TEST(Animator, AnotherControllerGoesOnWithWhatBothHave) {
    const Ref<AnimatorController> rifle = MakeSoldier();
    const Ref<AnimatorController> pistol = MakeSoldier();
    rifle->layers()[0]->Find("Reload")->Add<Swap>().next = pistol;
    Animator& animator = MakeAnimated(rifle);
    animator.setNumber("Speed", 2);
    animator.Trigger("Reload");
    // Half of the fade of 0.125 seconds, so "Reload" is still the next state.
    animator.Advance(0.0625f);
    EXPECT_EQ(animator.controller(), pistol);
    EXPECT_EQ(animator.nextState().hash, NameHash("Body.Reload"));
    EXPECT_EQ(animator.number("Speed"), 2);
    EXPECT_EQ(TakeTrace(), ">Hide >Reload a text ");
    animator.Advance(1);
    // The pistol's hooks report the rest of the course. "Reload" is not entered a second time, and
    // its call comes once. The fade back to "Hide" has begun but not ended, so there is no
    // "Reload>" yet.
    EXPECT_EQ(TakeTrace(), "Hide> load >Hide ");
}

// Neither way has a condition or a duration, so each change could lead straight to the next within
// one step. The test passes if Advance() returns at all.
TEST(Animator, WaysThatLeadInACircleDoNotHoldUpTheFrame) {
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    AnimatorLayer& layer = controller->AddLayer("Body");
    AnimatorState& here = layer.Add("Here");
    AnimatorState& there = layer.Add("There");
    here.To(there);
    there.To(here);
    MakeAnimated(controller).Advance(1);
}

// Counts the allocations of a busy stretch of frames, with changes of state, triggers, calls,
// movement and reactivation.
TEST(Animator, ASteadyFrameAllocatesNothing) {
    const Ref<AnimatorController> controller = MakeSoldier();
    // Gives the clips something to move, so that writing poses is measured as well. The child with
    // this name is created below.
    for (const auto& state : controller->layers()[0]->states()) {
        if (state->clip()) state->clip()->Turn("Arm", {{0, {0, 0, 0}}, {0.2f, {9, 0, 0}}});
    }
    Animator& animator = MakeAnimated(controller);
    animator.object().MakeChild("Arm");
    animator.setBoolean("IsFiring", true);
    // "Aim" is toggled ten times, an even number, so a round ends with the value it began with and
    // the second round takes the same course.
    const auto changeOften = [&] {
        for (int i = 0; i < 100; ++i) {
            if (i % 10 == 0) animator.setBoolean("Aim", !animator.boolean("Aim"));
            if (i % 25 == 0) animator.Trigger("Reload");
            if (i % 40 == 0) {
                animator.object().setActive(false); // as in a pool
                animator.object().setActive(true);
            }
            RunFrames(1);
        }
        // Empties the text but in practice keeps its memory, so that the trace itself needs none
        // in the second round.
        trace.clear();
    };
    // The first round lets buffers grow to the size they need; the second must then manage without
    // any allocation.
    changeOften();
    const size_t before = allocations();
    changeOften();
    EXPECT_EQ(allocations(), before);
}

// Unloads the clip from within one of that clip's own calls.
class Cleaner : public Component {
public:
    Ref<Clip> clip;

    void Clean() {
        trace += "clean ";
        Assets::Unload(clip);
    }
};

// One step passes both calls. The first unloads the clip, so the animator must not go on reading
// its list of calls, and the second is not made.
TEST(Animator, ACallMayUnloadItsClip) {
    const Ref<Clip> clip = Assets::Create<Clip>(1.0f);
    clip->Call(0.1f, &Cleaner::Clean);
    clip->Call(0.2f, &Cleaner::Clean);
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddLayer("Body").Add("Go", clip);
    Animator& animator = MakeAnimated(controller);
    animator.object().Add<Cleaner>().clip = clip;
    animator.Advance(0.5f);
    EXPECT_EQ(TakeTrace(), "clean ");
    // A reference to an unloaded asset counts as empty, also one that was copied before.
    EXPECT_FALSE(clip);
}

// Clips turn and move children by their path. What a clip does not touch keeps the pose that the
// object had by itself.
TEST(Animator, ClipsMoveChildObjects) {
    const Ref<Clip> bow = Assets::Create<Clip>(1.0f);
    bow->Turn("Hips/Chest", {{0, {0, 0, 0}}, {1, {60, 0, 0}}});
    const Ref<Clip> lean = Assets::Create<Clip>(1.0f);
    lean->Turn("Hips/Chest", {{0, {20, 0, 0}}});
    lean->Move("Hips", {{0, {0, 2, 0}}});
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    AnimatorLayer& body = controller->AddLayer("Body");
    body.Add("Bow", bow);
    body.Add("Lean", lean);
    body.Add("Stand");
    AnimatorLayer& upper = controller->AddLayer("Upper", 0);
    upper.Add("Bow", bow);

    Object& figure = Object::Make();
    Place& hips = figure.MakeChild("Hips").place();
    Place& chest = hips.object().MakeChild("Chest").place();
    hips.setLocalPosition({0, 1, 0});
    Animator& animator = figure.Add<Animator>();
    animator.setController(controller);
    const auto angle = [&] { return Quaternion::Angle(Quaternion::Identity, chest.localRotation()); };

    animator.Advance(0.5f);
    // Half of the way from 0 to 60 degrees. The hips are not part of this clip and stay where they
    // were.
    EXPECT_NEAR(angle(), 30, 0.01f);
    EXPECT_EQ(hips.localPosition(), Vector3(0, 1, 0));
    animator.Advance(1);
    animator.CrossFade("Lean", 1, 0);
    animator.Advance(0.5f);
    // Halfway between the end of "Bow" and "Lean": (60 + 20) / 2 = 40 degrees. "Bow" doesn't move
    // the hips, so their own height of 1 is mixed with 2, which gives 1.5.
    EXPECT_NEAR(angle(), 40, 0.1f);
    EXPECT_EQ(hips.localPosition(), Vector3(0, 1.5f, 0));

    animator.CrossFade("Stand", 1, 0); // interrupts the fade without a jump
    // A step of no time shows the first pose of the new fade, which must equal the last one of the
    // old.
    animator.Advance(0);
    EXPECT_NEAR(angle(), 40, 0.1f);
    EXPECT_EQ(hips.localPosition(), Vector3(0, 1.5f, 0));
    animator.Advance(1);
    // "Stand" has no clip, so both children return to their own pose.
    EXPECT_NEAR(angle(), 0, 0.01f);
    EXPECT_EQ(hips.localPosition(), Vector3(0, 1, 0));

    // The upper layer has kept running at weight 0, and its "Bow" has reached 60 degrees. Half of
    // it over the resting pose gives 30.
    animator.setLayerWeight(1, 0.5f);
    animator.Advance(0);
    EXPECT_NEAR(angle(), 30, 0.1f);
    EXPECT_EQ(hips.localPosition(), Vector3(0, 1, 0));
}

} // namespace
