// Tests the tracks of a cut-scene that play animations.
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/storage/Assets.h"
#include "engine/text/NumberText.h"
#include "framework/presentation/tracks/AnimationTrack.h"
#include "framework/presentation/tracks/AnimatorTrack.h"
#include "framework/presentation/tracks/Matinee.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Sequence;
using namespace Rehearsal;

namespace {

// The length of one frame, a power of two, so that sums of it are exact.
constexpr float Step = 1.0f / 64;

// ---- Clips ----

// A figure with one limb that rises by a metre a second. The start height tells which clip is playing.
class AnimationTrackTest : public testing::Test {
protected:
    AnimationTrackTest() {
        Open([this] {
            Object& figure = Object::Make();
            figure.MakeChild("Limb");
            player = &figure.Add<ClipPlayer>();
            for (const auto& [name, height] : {std::pair("Idle", 100.0f), {"Walk", 0.0f}, {"Run", 40.0f}}) {
                const Ref<Clip> clip = Assets::Create<Clip>(10.0f);
                clip->Move("Limb", {{0, {0, height, 0}}, {5, {0, height + 5, 0}}, {10, {0, height + 10, 0}}});
                player->Add(name, clip);
            }
            track = &figure.Add<AnimationTrack>();
            track->animation = player;
            // The later key is added first on purpose: the track has to order its keys by time.
            track->At(2, CrossFadeAnimationKey("Run")).fadeLenght = 0.5f;
            track->At(0.25f, CrossFadeAnimationKey("Walk"));
            matinee = &figure.Add<Matinee>();
        });
    }

    // Shows the mixture that is really visible: halfway from Walk to Run it lies 20 above the pure
    // walk, apart from the clips' own rise.
    float height() const { return player->object().Child("Limb")->place().localPosition().y; }

    ClipPlayer* player = nullptr;
    AnimationTrack* track = nullptr;
    Matinee* matinee = nullptr;
};

TEST_F(AnimationTrackTest, ASeekShowsTheFadeThatIsUnderWay) {
    struct Case {
        float time;
        float walkWeight, walkTime, runWeight, runTime;
    };
    // Run starts at 2 and fades in over 0.5 s, and Walk has been running since 0.25. At 2.25 the
    // fade is half over, with Walk at 2 s and Run at 0.25 s. At 2.125 a quarter is done. The times
    // jump to and fro and the first comes again at the end, because a seek must not depend on
    // where the track was before.
    const Case cases[] = {{2.25f, 0.5f, 2, 0.5f, 0.25f},
                          {3, 0, 0, 1, 1},
                          {2.125f, 0.75f, 1.875f, 0.25f, 0.125f},
                          {1, 1, 0.75f, 0, 0},
                          {2.25f, 0.5f, 2, 0.5f, 0.25f}};
    for (const Case& each : cases) {
        matinee->Seek(each.time);
        const PlayedClip &walk = *player->clip("Walk"), &run = *player->clip("Run");
        EXPECT_FLOAT_EQ(walk.weight, each.walkWeight) << each.time;
        EXPECT_FLOAT_EQ(static_cast<float>(walk.time), each.walkTime) << each.time;
        EXPECT_FLOAT_EQ(run.weight, each.runWeight) << each.time;
        EXPECT_FLOAT_EQ(static_cast<float>(run.time), each.runTime) << each.time;
    }
    // Before the first key the figure is back in its Idle clip, which is the only one near a
    // height of 100.
    matinee->Seek(0.125f);
    EXPECT_EQ(player->clip("Idle")->weight, 1);
    EXPECT_GT(height(), 99);
}

TEST_F(AnimationTrackTest, SoughtItLooksAsItDoesWhenPlayed) {
    const float times[] = {0.5f, 1.5f, 2.125f, 2.375f, 3.5f};
    std::vector<float> played;
    Frame();
    matinee->Play();
    for (const float time : times) {
        // Passes just the time that is missing, so that the small excess of one step doesn't add
        // up over the list.
        Pass(time - matinee->playbackTime());
        played.push_back(height());
    }
    matinee->Pause();
    // During the fade the height changes by 40 within 0.5 s, that is by 80 a second. One frame of
    // 1/64 s is therefore worth 1.25, and this much difference is allowed.
    const float way = 40 * 2 * Step; // the clip player is one frame ahead, so the fades are, too
    // Goes backwards, so each seek has to undo what came later. The index is lowered after the
    // comparison, so the body sees the last element down to 0 and the unsigned value is never used
    // below zero.
    for (size_t i = std::size(times); i-- > 0;) {
        matinee->Seek(times[i]);
        EXPECT_NEAR(height(), played[i], way) << times[i];
    }
    matinee->Seek(2.125f);
    matinee->Play();
    // From 2.125 this leads to 2.375, the fourth of the played times, which lies within the same
    // fade.
    Pass(0.25);
    EXPECT_NEAR(height(), played[3], way) << "a fade goes on from there";
}

TEST_F(AnimationTrackTest, ItEndsWithItsLastClip) {
    // Run begins at 2 and its clip lasts 10 s. Once a later key names a clip that doesn't exist,
    // the track ends at that key, since there is no length to add.
    EXPECT_EQ(track->maxTime(), 12);
    track->At(4, CrossFadeAnimationKey("Fly"));
    EXPECT_EQ(track->maxTime(), 4);
    matinee->Seek(5);
    EXPECT_EQ(player->clip("Run")->weight, 1) << "there is no such clip to go over into";
    // A player that is switched off is left alone: at 1 s Walk would be due, yet Run keeps its
    // weight.
    player->setEnabled(false);
    matinee->Seek(1);
    EXPECT_EQ(player->clip("Run")->weight, 1);
}

// ---- An animator ----

class AnimatorTrackTest : public testing::Test {
protected:
    // The body goes from Idle to Run by the trigger Jump, while nothing in the controller uses up
    // Wave, so that it can still be seen as set. The track lists its parameters with defaults that
    // differ from the controller's, which shows when they are applied.
    AnimatorTrackTest() {
        controller->AddNumber("Speed");
        controller->AddInteger("Mood");
        controller->AddBoolean("Armed");
        controller->AddTrigger("Wave");
        controller->AddTrigger("Jump");
        AnimatorLayer& body = controller->AddLayer("Body");
        AnimatorState& idle = body.Add("Idle", 8);
        idle.To(body.Add("Run", 8)).When("Jump");
        controller->AddLayer("Arms", 0).Add("Rest");
        animator.setController(controller);
        track.animator = &animator;
        track.parameters = {{.name = "Speed"},
                            {.name = "Mood", .parameterType = ParameterKind::Integer, .defaultInt = 7},
                            {.name = "Armed", .parameterType = ParameterKind::Boolean, .defaultBool = true},
                            {.name = "Wave", .parameterType = ParameterKind::Trigger}};
    }

    Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    Animator& animator = Object::Make().Add<Animator>();
    AnimatorTrack& track = animator.object().Add<AnimatorTrack>();
};

TEST_F(AnimatorTrackTest, KeysSetWhatTheySay) {
    track.At(1, FloatAnimatorKey("Speed", 1, 2));
    track.At(1, IntengerAnimatorKey("Mood", 3));
    track.At(1, BooleanAnimatorKey("Armed", false));
    track.At(1, LayerWeightAnimatorKey(1, 1, 2));
    track.At(3, TriggerAnimatorKey("Wave"));
    track.At(3.5f, CrossFadeAnimatorKey("Run"));

    // Puts the whole state into one line: speed, mood, armed, wave, weight of the second layer,
    // and the clip. The next state counts as running too, because a cross-fade may still be under
    // way.
    const auto look = [&] {
        return NumberText::Format("{0} {1} {2} {3} {4} ", animator.number("Speed"), animator.integer("Mood"),
                                  int{animator.boolean("Armed")}, int{animator.boolean("Wave")},
                                  animator.layerWeight(1)) +
               (animator.state().hash == "Body.Run" || animator.nextState().hash == "Body.Run" ? "runs" : "idles");
    };
    // Playing doesn't touch the defaults, so mood and armed begin at 0. Speed and layer weight
    // take 2 s from their key at 1 and are therefore at 0.5 at time 2.
    const std::pair<float, const char*> played[] = {
        {0.5f, "0 0 0 0 0 idles"}, {1, "0 3 0 0 0 idles"}, {2, "0.5 3 0 0 0.5 idles"}, {4, "1 3 0 1 1 runs"}};
    for (const auto& [time, expected] : played) {
        track.Evaluate(time);
        EXPECT_EQ(look(), expected) << "played to " << time;
    }
    // A seek starts from the track's defaults and applies the keys up to its time. Back at 0.5 no
    // key has been reached, so mood is 7, armed is true and the wave is taken back.
    const std::pair<float, const char*> sought[] = {{2, "0.5 3 0 0 1 idles"}, // this layer has no clip to return to
                                                    {4, "1 3 0 1 1 runs"},
                                                    {0.5f, "0 7 1 0 1 idles"}};
    for (const auto& [time, expected] : sought) {
        track.Seek(time);
        EXPECT_EQ(look(), expected) << "sought to " << time;
    }
}

TEST_F(AnimatorTrackTest, ASeekPlaysWhatLiesBetweenTheKeys) {
    track.At(1, IntengerAnimatorKey("Mood", 1));
    track.At(2, TriggerAnimatorKey("Jump"));
    // The animator has to be moved on from key to key: it idles until Jump at 2 and then runs, so
    // at 3 the run is 1 s old. Setting the trigger at the end would show a run that has just
    // begun. State times are fractions of the 8 s length, hence the factor below.
    for (const auto& [time, name, age] :
         {std::tuple(3.0f, "Body.Run", 1.0f), {1.5f, "Body.Idle", 1.5f}, {4.0f, "Body.Run", 2.0f}}) {
        track.Seek(time);
        EXPECT_EQ(animator.state().hash, name) << time;
        EXPECT_FLOAT_EQ(animator.state().time * 8, age) << time;
    }
}

TEST_F(AnimatorTrackTest, GoalsOfTheBodyLieInTheWorld) {
    BodyPoser& poser = animator.object().Add<BodyPoser>();
    BodyPoser::Limb& hand = poser.limb(LimbName::LeftHand);
    // The goal hangs on an object that is itself turned by 90 degrees. A key's values are meant in
    // the world, so the goal has to be detached from it, and whatever the key doesn't set must be
    // kept.
    hand.target.object = &MakeAt({1, 2, 3}, {0, 90, 0});
    BodyPoser::Target& otherGoal = poser.limb(LimbName::RightHand).target;
    otherGoal.object = hand.target.object;
    track.At(1, IkRotationAnimatorKey(LimbName::LeftHand, {0, 180, 0}, 0.5f));
    track.At(2, IkPositionAnimatorKey(LimbName::LeftHand, {4, 5, 6}, 0.25f));
    track.At(2, IkPositionAnimatorKey(LimbName::RightHand, {4, 5, 6}, 1));
    LookAtAnimatorKey look({7, 8, 9}, 0.75f);
    look.headWeight = 1;
    track.At(2, look);

    track.Seek(1);
    EXPECT_EQ(hand.target.position, Vector3(1, 2, 3)) << "it keeps the place that it had";
    // The 180 degrees stand for themselves. Added to the object's 90, the hand would point to the
    // side.
    EXPECT_TRUE(Near(hand.target.rotation * Vector3::Forward, Vector3::Back));
    track.Seek(2);
    EXPECT_EQ(hand.target.position, Vector3(4, 5, 6));
    EXPECT_EQ(hand.positionWeight, 0.25f);
    EXPECT_EQ(otherGoal.object, nullptr) << "it would still be where that object is";
    // The later key for the position leaves the weight of the rotation as the earlier key set it.
    EXPECT_EQ(hand.rotationWeight, 0.5f);
    EXPECT_EQ(poser.look.target.position, Vector3(7, 8, 9));
    EXPECT_EQ(poser.look.weight, 0.75f);
    EXPECT_EQ(poser.look.bodyWeight, 0);
}

TEST(AnimatorKeys, ALayerWithoutAnAnimatorComesFromTheOtherEnd) {
    FloatAnimatorKey key("Speed", 1, 0);
    // A length of 0 is raised to a thousandth of a second, so progress can be divided by it.
    EXPECT_FLOAT_EQ(key.duration(), 0.001f);
    key.FireEvent(); // no effect without a target

    auto& animator = Object::Make().Add<Animator>();
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    controller->AddLayer("Body").Add("Idle");
    animator.setController(controller);
    for (const auto& [weight, expected] : {std::pair(1.0f, 0.25f), {0.0f, 0.75f}}) {
        LayerWeightAnimatorKey layer(0, weight, 4);
        // The event starts before it has an animator, so there is no weight to start from, and the
        // opposite of the goal is taken. Towards 1 it begins at 0 and reaches 0.25 after one of
        // four seconds; towards 0 it begins at 1 and is at 0.75.
        layer.StartEvent();
        layer.animator = &animator;
        layer.UpdateEvent(1);
        EXPECT_FLOAT_EQ(animator.layerWeight(0), expected);
    }
}

} // namespace
