// Tests the player of single animation clips.
#include "engine/animation/ClipPlayer.h"

#include <gtest/gtest.h>

#include "engine/storage/Assets.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Clips call this component, which sits on the same object as the player. Each call adds one word
// to the trace, so the trace shows how often a clip's call fired.
class Door : public Component {
public:
    void Creak() { trace += "creak "; }
};

// Three clips that move the lid along x within a second, from 0 to 1, 10 or 100.
class ClipPlayerTest : public testing::Test {
protected:
    ClipPlayerTest() {
        object.Add<Door>();
        for (const auto& [name, way] : {std::pair{"A", 1.0f}, {"B", 10.0f}, {"C", 100.0f}}) {
            // The three clips differ in reach by factors of ten, so a mixed position reveals which
            // clips took part and with what weight.
            const Ref<Clip> clip = Assets::Create<Clip>(1.0f);
            clip->Move("Lid", {{0, {0, 0, 0}}, {0.5f, {way / 2, 0, 0}}, {1, {way, 0, 0}}});
            clip->Call(0.3f, &Door::Creak);
            player.Add(name, clip);
        }
        RunFrames(1);
    }

    float lidPosition() const { return lid.localPosition().x; }

    Object& object = Object::Make();
    Place& lid = object.MakeChild("Lid").place();
    ClipPlayer& player = object.Add<ClipPlayer>();
};

TEST_F(ClipPlayerTest, AClipThatPlaysOnceLeavesAllAsItIsThen) {
    EXPECT_FALSE(player.Play("Z"));
    EXPECT_TRUE(player.Play("A"));
    RunFrames(5);
    // Five default frames of 0.1 s bring A to the middle of its way.
    EXPECT_FLOAT_EQ(lidPosition(), 0.5f);
    RunFrames(10);
    EXPECT_FALSE(player.playing());
    EXPECT_EQ(lidPosition(), 1);
    lid.setLocalPosition({7, 0, 0}); // other code can move it now
    RunFrames(1);
    EXPECT_EQ(lidPosition(), 7);
    // Sixteen frames have run, yet the call at 0.3 s came once, and the end of the clip did not
    // repeat it.
    EXPECT_EQ(TakeTrace(), "creak ");
}

TEST_F(ClipPlayerTest, WrapModes) {
    const struct {
        WrapMode mode;
        float position; // after 1.5 seconds
        bool playing;
        // Loop passes 0.3 s at 0.3, 1.3 and 2.3 s, which makes three calls. PingPong runs
        // backwards from 1 to 2 s and makes no call on that way, so two remain.
        int creaks; // after 2.5 seconds
    } cases[] = {{WrapMode::Default, 1, false, 1},
                 {WrapMode::Once, 1, false, 1},
                 {WrapMode::Loop, 0.5f, true, 3},
                 {WrapMode::PingPong, 0.5f, true, 2},
                 {WrapMode::ClampForever, 1, true, 1}};
    for (const auto& each : cases) {
        player.clip("A")->wrapMode = each.mode;
        player.Play("A");
        // A step of 0.125 is exact in binary: 12 frames are 1.5 s, and the 8 below bring the sum
        // to 2.5 s.
        RunFrames(12, 0.125);
        EXPECT_FLOAT_EQ(lidPosition(), each.position);
        EXPECT_EQ(player.playing(), each.playing);
        RunFrames(8, 0.125);
        // One "creak " has six characters, so the length divided by six is the number of calls.
        EXPECT_EQ(TakeTrace().size() / 6, each.creaks);
        player.Stop();
    }
}

TEST_F(ClipPlayerTest, ClipsFadeAndCoverEachOther) {
    player.clip("A")->wrapMode = WrapMode::ClampForever;
    player.clip("B")->wrapMode = WrapMode::ClampForever;
    player.Play("A");
    RunFrames(10);
    player.CrossFade("B", 1);
    RunFrames(5);
    // A is held at 1, and B has reached 5 after half a second. Halfway through the fade both weigh
    // one half, which gives 3.
    EXPECT_FLOAT_EQ(lidPosition(), (1 + 5) / 2.0f);
    RunFrames(10);
    EXPECT_EQ(player.clip("A")->weight, 0);
    EXPECT_EQ(lidPosition(), 10);

    PlayedClip& top = *player.clip("C");
    top.layer = 1;
    top.wrapMode = WrapMode::ClampForever;
    player.Play("C");
    RunFrames(5);
    EXPECT_FLOAT_EQ(lidPosition(), 50); // replaces the layer below
    top.blendMode = BlendMode::Additive;
    RunFrames(5);
    // C has now reached its end at 100, and B below it is held at 10.
    EXPECT_FLOAT_EQ(lidPosition(), 110); // added to the layer below
    // StopAll also reaches clips in other layers: A lies in layer 0, but C in layer 1 loses its
    // weight too.
    player.CrossFade("A", 0, PlayMode::StopAll);
    RunFrames(1);
    EXPECT_EQ(top.weight, 0);
}

TEST_F(ClipPlayerTest, ALoopKeepsItsPaceForDays) {
    player.clip("A")->wrapMode = WrapMode::Loop;
    player.Play("A");
    RunFrames(1);
    // A float near a million has steps of 1/16, so adding 0.01 to it would change nothing. The
    // time needs a finer type for the 50 frames to add up to half a second.
    player.clip("A")->time = 1e6;
    RunFrames(50, 0.01);
    EXPECT_NEAR(lidPosition(), 0.5f, 0.001f);
}

// Sequences use this to show the middle of a fade at once.
TEST_F(ClipPlayerTest, AnyMomentCanBeShownAtOnce) {
    player.clip("A")->weight = 0.25f;
    player.clip("A")->time = 1;
    player.CrossFade("B", 0);
    player.clip("B")->weight = 0.75f;
    player.clip("B")->time = 0.5f;
    // No frame runs here: the pose follows directly from the times and weights set above, 0.25 +
    // 3.75 = 4.
    player.ShowPose();
    EXPECT_FLOAT_EQ(lidPosition(), 0.25f * 1 + 0.75f * 5);
}

} // namespace
