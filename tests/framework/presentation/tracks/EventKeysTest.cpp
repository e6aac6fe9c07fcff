// Tests the events on a cut-scene's tracks.
#include "engine/animation/Clip.h"
#include "engine/objects/NameTable.h"
#include "engine/physics/BoxCollider.h"
#include "engine/storage/Assets.h"
#include "engine/time/ManualClock.h"
#include "engine/time/Time.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/presentation/tracks/keys/AudioKeys.h"
#include "framework/presentation/tracks/keys/ObjectKeys.h"
#include "framework/presentation/tracks/keys/ParticleKeys.h"
#include "framework/presentation/tracks/keys/PhysicsKeys.h"
#include "framework/presentation/tracks/keys/SignalKeys.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework::Sequence;
using namespace Rehearsal;
using Olvex::Framework::AudioController;

namespace {

// Fires keys of cut-scene tracks directly through FireEvent(), with no track or sequence around
// them, then checks the objects they act on. The first test builds keys that lack an object or a
// value and compares what they log. The others check forces, parents, places, particles, sounds,
// triggers, messages, camera shake and time scale, some at once and some only after a frame or a
// step of the manual clock. Inbox is the receiver for messages: its name table leads to one Take()
// per type, which keeps the value for comparison.
class Inbox : public Component {
public:
    NamedValue last;

    template <class Value>
    void Take(Value value) {
        last = value;
    }
    const NameTable* names() const override {
        static const NameTable table = NameTable(nullptr)
                                           .Operation("Float", &Inbox::Take<float>)
                                           .Operation("Int", &Inbox::Take<int>)
                                           .Operation("Bool", &Inbox::Take<bool>)
                                           .Operation("Object", &Inbox::Take<Ref<Tracked>>)
                                           .Operation("Text", &Inbox::Take<std::string>);
        return &table;
    }
};

// A crate that is turned to the right and moves.
Body& MakeCrate() {
    // The quarter turn makes local and world directions differ: local (0, 0, 1) points along world
    // (1, 0, 0). That tells a relative push from one in world space.
    Object& crate = MakeAt({}, {0, 90, 0});
    // PushBodies puts four crates in the same spot. As triggers they don't push each other apart,
    // and without gravity the velocities come from the keys alone.
    crate.Add<BoxCollider>().setTrigger(true);
    Body& body = crate.Add<Body>();
    body.setGravity(false);
    return body;
}

TEST(EventKeys, OneThatLacksWhatItNeedsWarnsOrKeepsQuiet) {
    Object& object = Object::Make();
    auto& sparks = object.Add<ParticleSystem>();
    auto& speaker = object.Add<SoundSource>();
    // Fires a copy of the key and returns the first line it logged, or "" if it logged none.
    // Further lines are dropped.
    const auto warning = [](auto key) {
        key.FireEvent();
        const Lines lines = Logged();
        return lines.empty() ? "" : lines[0];
    };
    // A braced list is evaluated from left to right, so each key fires and has its log read before
    // the next one is built. All of them have fired before the loop below compares anything.
    const std::pair<std::string, const char*> cases[] = {
        {warning(AddExplosionForce(nullptr, &object, 1, 1)), "Body"},
        {warning(AddExplosionForce(&MakeCrate(), nullptr, 1, 1)), "Position"},
        {warning(AddForce(nullptr, {})), "Body"},
        {warning(AddTorque(nullptr, {})), "Body"},
        {warning(AttachToParent(nullptr, &object)), "You must specify Child object for AttachToParent event"},
        {warning(AudioControllerTriggerEvent(nullptr)), "Invalid AudioController"},
        {warning(EmitSingle(nullptr, &object, 1, 1, {})), "particle emitter"},
        {warning(EmitSingle(&sparks, nullptr, 1, 1, {})), "You must set a valid Position for EmitSingle event"},
        {warning(LogMessage("Action!")), "Action!"},
        {warning(PauseOrResumeAudio(nullptr, true)), "Source"},
        {warning(PlayAnimationEvent(nullptr)), "Invalid PlayAnimationEvent data"},
        {warning(PlayAudio(&speaker, nullptr)), "Clip"},
        {warning(SendMessage(&object, "Nobody")), "Nobody"},
        {warning(SpawnPrefab(&object, nullptr)), "You must specify a valid Prefab and Position for SpawnPrefab event"},
        {warning(StopAudio(nullptr)), "Source"},
        {warning(WarpToObject(&object, nullptr)), "You must specify WrappingObject and ObjectToWarpTo"},
    };
    for (const auto& [logged, expected] : cases) EXPECT_NE(logged.find(expected), std::string::npos) << expected;

    // The same message to the same object warned above; only requireReceiver makes the difference
    // here. The texts are joined, so a warning from any of these keys makes the sum non-empty.
    SendMessage toAnybody(&object, "Nobody");
    toAnybody.message.requireReceiver = false;
    EXPECT_EQ(warning(toAnybody) + warning(Emit(nullptr, 3)) + warning(StartStopEmitter({nullptr})) +
                  warning(ToggleObject({nullptr}, true)) + warning(LogMessage("")),
              "");
}

TEST(EventKeys, PushBodies) {
    Body *pushed = &MakeCrate(), *own = &MakeCrate(), *aside = &MakeCrate(), *blown = &MakeCrate();
    // The direction is in world space until relative is set, so the crate's turn doesn't matter.
    // In this mode the velocity equals the force: (0, 0, 2).
    AddForce push(pushed, {0, 0, 2}, ForceMode::VelocityChange);
    push.FireEvent();
    push.body = aside;
    // A force at a point beside the centre also turns the body: (1, 0, 0) x (0, 0, 2) = (0, -2,
    // 0), hence the negative y below.
    push.position = &MakeAt({1, 0, 0});
    push.FireEvent();
    push.body = own;
    // The position is still set from the push before. That own gets no spin shows that a relative
    // push leaves it out; its velocity is (0, 0, 2) turned by 90 degrees, which is (2, 0, 0).
    push.relative = true;
    push.FireEvent();
    // The blast comes from 3 below, so it pushes straight up. With a radius of 0 the distance
    // takes nothing away: all 4 arrive.
    AddExplosionForce(blown, &MakeAt({0, -3, 0}), 4, 0, ForceMode::VelocityChange).FireEvent();
    // Relative to the turned crate, the local z axis is world x. The result is normalized before
    // the comparison, so only the axis of the spin is checked, not its speed.
    AddTorque spin(blown, {0, 0, 1}, ForceMode::VelocityChange);
    spin.relative = true;
    spin.FireEvent();
    Frame(0.03);
    EXPECT_TRUE(Near(pushed->velocity(), {0, 0, 2}));
    EXPECT_TRUE(Near(own->velocity(), {2, 0, 0}));
    EXPECT_TRUE(Near(own->angularVelocity(), {}));
    EXPECT_LT(aside->angularVelocity().y, 0);
    EXPECT_TRUE(Near(blown->velocity(), {0, 4, 0}));
    EXPECT_TRUE(Near(blown->angularVelocity().normalized(), {1, 0, 0}));
}

TEST(EventKeys, MoveMakeAndAnimateObjects) {
    Object& hero = MakeAt({1, 0, 0});
    Object& truck = MakeAt({0, 0, 5}, {0, 90, 0});
    // The world position must survive the change of parent, though the truck is moved and turned.
    AttachToParent(&hero, &truck).FireEvent();
    EXPECT_EQ(hero.parent(), &truck);
    EXPECT_TRUE(Near(hero.place().position(), {1, 0, 0}));
    // Without a parent the key detaches the child to the scene's root, whereas a missing child is
    // an error.
    AttachToParent(&hero, nullptr).FireEvent();
    EXPECT_TRUE(hero.atSceneRoot());
    // Position plus forward checks place and direction in one vector: (0, 0, 5) + (0, 0, 1)
    // unturned, (0, 0, 5) + (1, 0, 0) turned. The unturned case must go first, since the other
    // leaves the hero with the truck's rotation.
    for (const bool turned : {false, true}) {
        WarpToObject(&hero, &truck, turned).FireEvent();
        EXPECT_TRUE(
            Near(hero.place().position() + hero.place().forward(), turned ? Vector3(1, 0, 5) : Vector3(0, 0, 6)));
    }

    // A point one unit ahead of the copy lies at (1, 0, 5) only if the copy took both the truck's
    // position and its rotation.
    SpawnPrefab(&Templates::Make([] { Object::Make().Add<Inbox>(); }), &truck).FireEvent();
    EXPECT_TRUE(Near(World::Current().Find<Inbox>()->place().PointToWorld(Vector3::Forward), {1, 0, 5}));

    ClipPlayer& player = hero.Add<ClipPlayer>();
    player.Add("Idle", Assets::Create<Clip>(1.0f, true));
    PlayAnimationEvent(&player).FireEvent();
    // The clip is blended in rather than switched on: 0.15 s after the event it has half its
    // weight.
    Frames(2, 0.075);
    EXPECT_NEAR(player.clip("Idle")->weight, 0.5, 0.01);
}

TEST(EventKeys, MakeParticles) {
    auto& sparks = Object::Make().Add<ParticleSystem>();
    Emit(&sparks, 3).FireEvent();
    // The last argument clears the system first: the 3 particles go, 2 come, and the single one
    // below makes 3. Without the clearing there would be 6.
    Emit(&sparks, 2, true).FireEvent();
    // The colour is clamped and stored in bytes: 0.5 becomes 128 / 255, 1.2 becomes 1 and -1
    // becomes 0.
    EmitSingle single(&sparks, &MakeAt({1, 2, 3}), 0.5f, 4, {0.5f, 1.2f, -1, 1});
    single.rotation = 30;
    single.FireEvent();
    ASSERT_EQ(sparks.particles().size(), 3u);
    const Particle& made = sparks.particles().back();
    EXPECT_EQ(made.position, Vector3(1, 2, 3));
    EXPECT_EQ(made.color, Color(128 / 255.0f, 1, 0));
    EXPECT_EQ(made.lifeTime, 4);
    EXPECT_EQ(made.rotation, 0);

    StartStopEmitter({&sparks}, false).FireEvent();
    // The single particle lives for 4 s, so it is still there after one. An unchanged count means
    // that nothing was added and nothing has expired.
    Pass(1);
    EXPECT_EQ(sparks.particles().size(), 3u);
}

TEST(EventKeys, APausedSoundGoesOnWhereItWas) {
    ManualClock clock;
    auto& speaker = Object::Make().Add<SoundSource>();
    // The clip lasts 10 s and loops, so after 13 s it stands at 3.
    PlayAudio(&speaker, Assets::Create<SoundClip>(10.0), true).FireEvent();
    clock.Advance(13);
    PauseOrResumeAudio(&speaker, true).FireEvent();
    // These 5 s don't count, as the sound is paused. One more second after the resume gives 3 + 1
    // = 4.
    clock.Advance(5);
    PauseOrResumeAudio(&speaker, false).FireEvent();
    clock.Advance(1);
    EXPECT_NEAR(speaker.position(), 4, 0.001);
    StopAudio(&speaker).FireEvent();
    EXPECT_FALSE(speaker.playing());
    // After a stop there is no place to go on from, so the resume plays from the start and stands
    // at 1 a second later.
    PauseOrResumeAudio(&speaker, false).FireEvent();
    clock.Advance(1);
    EXPECT_NEAR(speaker.position(), 1, 0.001);
}

TEST(EventKeys, SetAndResetTheMusicsTriggers) {
    auto& music = Object::Make().Add<AudioController>([](AudioController& made) { made.triggers = {"Ambient"}; });
    // Discards what was logged so far, because the last check compares the whole log.
    Logged();
    // The order matters: the trigger is set first, so that the second pass really resets
    // something.
    for (const bool set : {true, false}) {
        AudioControllerTriggerEvent(&music, "Ambient", set).FireEvent();
        EXPECT_EQ(music.trigger("Ambient")->isActive(), set);
    }
    AudioControllerTriggerEvent(&music, "").FireEvent();
    AudioControllerTriggerEvent(&music, "Battle").FireEvent();
    EXPECT_EQ(Logged(), Lines({"invalid trigger name", "trigger not found"}));
}

TEST(EventKeys, SendEachKindOfParameter) {
    Inbox& inbox = Object::Make().Add<Inbox>();
    // The name selects the Take() of the matching type. If a message didn't arrive, last would
    // still hold the value of the previous call and the comparison would fail.
    const auto received = [&](const char* name, const Olvex::Framework::Message::Parameter& parameter) {
        SendMessage(&inbox.object(), name, parameter).FireEvent();
        return inbox.last;
    };
    EXPECT_TRUE(received("Float", 1.5f) == NamedValue(1.5f));
    EXPECT_TRUE(received("Int", 2) == NamedValue(2));
    EXPECT_TRUE(received("Bool", true) == NamedValue(true));
    EXPECT_TRUE(received("Object", Ref<Tracked>(&inbox)) == NamedValue(Ref<Tracked>(&inbox)));
    EXPECT_TRUE(received("Text", "go") == NamedValue(std::string("go")));
}

TEST(EventKeys, ShakeTheCamerasAndSlowTheTime) {
    // The qualified CameraShake is the component on the camera; the unqualified ones below are
    // keys from the Sequence namespace.
    auto& shake = MakeMainCamera({80, 0, 0}).object().Add<Olvex::Framework::CameraShake>();
    Object::Make().Add<Olvex::Framework::SlowMotionController>();
    Frame();
    CameraShake(nullptr).FireEvent();
    EXPECT_FALSE(shake.isShaking());
    // This point is 10 units from the camera, while the origin is 80 away. A key without a point
    // shakes nothing.
    CameraShake(&MakeAt({70, 0, 0})).FireEvent();
    EXPECT_TRUE(shake.isShaking());
    CameraSlowMotion({.timeScale = 0.5f}).FireEvent();
    Frame(0.1);
    EXPECT_EQ(Time::scale(), 0.5f);
}

} // namespace
