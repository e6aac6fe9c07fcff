// Tests the animations of positions, colours and other values.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/World.h"
#include "engine/picture/materials/Material.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"
#include "framework/core/sequences/CheckPoint.h"
#include "framework/core/sequences/ShaderColorAnimation.h"
#include "framework/core/sequences/TransformAnimation.h"
#include "framework/ui/ColorAnimationBase.h"

using namespace Olvex::Framework;
using Engine::Object;
using Engine::Vector3;

namespace {

// Steps the world frame by frame and compares what the animations have written into values, places
// and materials. A small test animation exposes the value that its base class reads from the
// curve, which makes the timing visible without any drawing. The other tests use curves with a
// single key, which are constant, so a result appears as soon as the component is added. The
// checkpoint test builds several points and applies them by index.
void RunFrames(int frames, double seconds = 0.25) {
    for (int i = 0; i < frames; ++i) Engine::World::Current().RunFrame(seconds);
}

// Shows the value as a shade of grey.
class Glow : public ColorAnimationBase {
public:
    // Lies outside the curve's range of 0 to 1, so a value that was never evaluated can't pass for
    // a result.
    float value = -1;

    // Over this curve the value equals the seconds played, so two frames of 0.25 give 0.5.
    Glow() { curve = Engine::Curve::Linear(0, 0, 1, 1); }
    void SetTarget(Object&) override {}
    Engine::Color currentColor() const override { return {value, value, value}; }

protected:
    void EvaluateValue(float next) override { value = next; }
};

TEST(ComponentAnimation, PlaysForwardsAndBackwardsToTheEnd) {
    Glow& glow = Object::Make().Add<Glow>();
    RunFrames(2);
    EXPECT_EQ(glow.value, 0.5f);
    // Five frames make 1.25 seconds, past the curve's end at 1: the value stays at the end and the
    // animation stops.
    RunFrames(3);
    EXPECT_EQ(glow.value, 1);
    EXPECT_FALSE(glow.isPlaying);

    // The curve is 1 second long, so a start at 2.5 wraps round to 0.5, and the value is there
    // before any frame runs.
    glow.Replay(2.5f);
    EXPECT_EQ(glow.value, 0.5f) << "it begins again at the curve's end";
    glow.Reverse(0.5f);
    RunFrames(1);
    EXPECT_EQ(glow.value, 0.25f);
    // Only 0.25 seconds remained, so the second frame would go below 0; the value is held at the
    // start and playing ends.
    RunFrames(2);
    EXPECT_EQ(glow.value, 0);
    EXPECT_FALSE(glow.isPlaying);

    // With a loop before its first key, the curve has no end when played backwards. Six frames are
    // 1.5 seconds, one and a half lengths, which lands in the middle.
    glow.curve.before = Engine::WrapMode::Loop;
    glow.Reverse();
    RunFrames(6);
    EXPECT_EQ(glow.value, 0.5f);
    EXPECT_TRUE(glow.isPlaying);
}

TEST(ComponentAnimation, PlaysOnceOrWheneverItIsSwitchedOn) {
    Glow& glow = Object::Make().Add<Glow>();
    for (const bool everyTime : {true, false}) {
        // Four frames are a full second and bring the value to 1. In the second pass they replay
        // from 0, where the switch in the first pass left it.
        RunFrames(4);
        glow.everyTime = everyTime;
        glow.setEnabled(false);
        glow.setEnabled(true);
        EXPECT_EQ(glow.value, everyTime ? 0 : 1);
    }
}

TEST(ComponentAnimation, KnowsHowLongItTakes) {
    Glow& glow = Object::Make().Add<Glow>();
    glow.curve = Engine::Curve::Linear(0, 0, 3, 1);
    glow.speed = -2;
    // The length of 3 divided by the speed without its sign: 3 / 2 = 1.5.
    EXPECT_EQ(glow.duration(), 1.5f);
    glow.speed = 0.005f;
    // So close to zero the speed is left out of the division, which would otherwise give 600
    // seconds.
    EXPECT_EQ(glow.duration(), 3);
    // A single key makes a curve of length 0, into which no start time can be wrapped; the time
    // stays 0 and the key's value applies.
    glow.curve = {{0, 5}};
    glow.Replay(1);
    EXPECT_EQ(glow.currentTime(), 0);
    EXPECT_EQ(glow.value, 5);
}

TEST(TransformAnimation, DrivesAPartOfThePlace) {
    using Part = TransformAnimation::TransformAnimationComponent;
    // Each case names the part to drive, how to read the place back and what to expect. Axes the
    // part doesn't name must keep their earlier values: PositionZ sets z to 7, while x stays 10 +
    // 1 = 11 from parent and child.
    const struct {
        Part part;
        Vector3 (*read)(const Engine::Place&);
        Vector3 expected;
    } cases[] = {
        {Part::Scale, [](const Engine::Place& place) { return place.localScale(); }, {7, 7, 7}},
        {Part::ScaleYZ, [](const Engine::Place& place) { return place.localScale(); }, {1, 7, 7}},
        {Part::LocalPositionX, [](const Engine::Place& place) { return place.localPosition(); }, {7, 2, 3}},
        {Part::PositionZ, [](const Engine::Place& place) { return place.position(); }, {11, 2, 7}},
        {Part::LocalRotationY, [](const Engine::Place& place) { return place.localEulerAngles(); }, {20, 7, 0}},
        {Part::RotationY, [](const Engine::Place& place) { return place.eulerAngles(); }, {20, 7, 0}},
    };
    for (const auto& [part, read, expected] : cases) {
        Object& parent = Object::Make();
        parent.place().setPosition({10, 0, 0});
        // The parent turns only for RotationY, where the world angle of 90 + 30 = 120 must become
        // 7 rather than the local one. In the PositionZ case a turned parent would also move the
        // child and spoil the expected x.
        parent.place().setEulerAngles({0, part == Part::RotationY ? 90.0f : 0.0f, 0});
        Object& object = parent.MakeChild();
        object.place().setLocalPosition({1, 2, 3});
        object.place().setLocalEulerAngles({20, 30, 0});
        object.Add<TransformAnimation>([&](TransformAnimation& animation) {
            animation.component = part;
            animation.curve = {{0, 7}};
        });
        // Angles go through floating-point conversions, so the comparison allows a small distance.
        EXPECT_LT(Vector3::Distance(read(object.place()), expected), 1e-4f) << static_cast<int>(part);
    }
}

TEST(TransformAnimation, EndsWithItsTarget) {
    Object& target = Object::Make();
    TransformAnimation& animation = Object::Make().Add<TransformAnimation>([&](TransformAnimation& made) {
        made.target = &target;
        made.curve = {{0, 7}};
    });
    EXPECT_EQ(target.place().localScale(), Vector3(7, 7, 7));
    target.Destroy();
    RunFrames(1);
    // With its target gone, the animation must not fall back on its own object, whose scale
    // therefore stays at one.
    animation.Replay();
    EXPECT_EQ(animation.place().localScale(), Vector3::One);
}

TEST(ShaderColorAnimation, ColorsOnlyItsOwnRenderer) {
    const auto material = Engine::Assets::Create<Engine::Material>();
    Object& object = Object::Make();
    auto& renderer = object.Add<Engine::MeshRenderer>();
    // The same material fills both slots, so a colour written into the shared material itself
    // would show up in the last check.
    renderer.setMaterials({material, material});
    // Supplies the colour: after two frames its value is 0.5, a medium grey.
    object.Add<Glow>();
    object.Add<ShaderColorAnimation>([](ShaderColorAnimation& animation) {
        animation.materialIndex = 1;
        animation.property = "_TintColor";
    });
    RunFrames(2);
    EXPECT_EQ(renderer.material(1)->color("_TintColor"), Engine::Color(0.5f, 0.5f, 0.5f));
    EXPECT_FALSE(material->Has("_TintColor"));
}

TEST(CheckPoint, RestoresItsState) {
    Engine::Log::setEcho(false);
    Object& tank = Object::Make("tank");
    Object& harbour = Object::Make("harbour");
    harbour.place().Set({5, 0, 5}, Engine::Quaternion::Euler({0, 90, 0}));
    Object& gate = Object::Make("gate");
    for (const int index : {1, 2}) {
        Object::Make().Add<CheckPoint>([&](CheckPoint& point) {
            point.index = index;
            // The third field says whether the rotation is taken over too, which is so for point 2
            // alone. The null destination, like the null object below, must be passed over without
            // harm to the other entries.
            point.moves = {{&tank, &harbour, index == 2}, {&tank, nullptr}};
            point.deactivates = {&gate, nullptr};
        });
    }
    // No point has this index, so nothing changes and the message is logged.
    CheckPoint::Apply(7);
    EXPECT_TRUE(gate.active());
    ASSERT_EQ(Engine::Log::recent().size(), 1u);
    EXPECT_EQ(Engine::Log::recent()[0].message, "Could not find CheckPoint with index of 7 to apply");

    CheckPoint::Apply(1);
    EXPECT_FALSE(gate.active());
    EXPECT_EQ(tank.place().position(), Vector3(5, 0, 5));
    // Point 1 moves the tank but leaves its rotation alone; point 2 then turns it like the
    // harbour.
    EXPECT_EQ(tank.place().rotation(), Engine::Quaternion::Identity);
    CheckPoint::Apply(2);
    EXPECT_EQ(tank.place().rotation(), harbour.place().rotation());
}

} // namespace
