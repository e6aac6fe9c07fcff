// Tests triggers and the actions that they start.
#include "engine/objects/NameTable.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/time/Time.h"
#include "framework/gameplay/cameras/CameraLimitPlane.h"
#include "framework/gameplay/cameras/CameraShake.h"
#include "framework/gameplay/cameras/IsoCamera.h"
#include "framework/gameplay/cameras/IsometricCamera.h"
#include "framework/gameplay/cameras/IsometricCameraMotion.h"
#include "framework/gameplay/cameras/LimitPlane.h"
#include "framework/gameplay/triggers/CameraTriggers.h"
#include "framework/gameplay/triggers/DelayedTriggers.h"
#include "framework/gameplay/triggers/SignalTriggers.h"
#include "framework/presentation/tracks/Matinee.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Rehearsal;

namespace {

// Writes down what a trigger reports as a string of signs, so that a whole visit can be compared
// at once.
class Doorway : public Trigger {
public:
    std::string heard; // >: entered, =: stayed, <: left

protected:
    bool OnEnter(Collider&) override { return Hear('>'); }
    void OnStay(Collider&) override { Hear('='); }
    void OnExit(Collider&) override { Hear('<'); }

private:
    bool Hear(char report) {
        // Staying is reported again and again for as long as the visit lasts, so a run of it is
        // kept as one sign: entering, staying three times and leaving gives ">=<".
        if (report != '=' || !heard.ends_with('=')) heard += report;
        return true;
    }
};

class Bell : public Component {
public:
    int rung = 0;

    void Ring(int times) { rung += times; }
    const NameTable* names() const override {
        // Lets a message find the method by its name as text. The table is built once and shared
        // by the bells.
        static const NameTable table = NameTable(nullptr).Operation("Ring", &Bell::Ring);
        return &table;
    }
};

template <class T>
T& MakeTrigger(float x = 0, const std::function<void(T&)>& configure = nullptr) {
    // The distance along x keeps triggers apart, so that someone who walks through one does not
    // touch another.
    Object& object = MakeAt({x, 0, 0});
    object.Add<BoxCollider>().setTrigger(true);
    return object.Add<T>(configure);
}

// Takes an eighth of a second.
void WalkThrough(const Trigger& trigger, const char* tag = "Player") {
    Object& walker = MakeAt(trigger.place().position());
    walker.setTag(tag);
    walker.Add<BoxCollider>();
    walker.Add<Body>().setKinematic(true);
    Pass(0.0625);
    // Moves out of reach before being destroyed, so that the trigger sees the walker leave in the
    // second half of the time.
    walker.place().Move({0, 50, 0});
    Pass(0.0625);
    walker.Destroy();
}

TEST(Trigger, HearsThoseWhomItIsMeantForUntilItsCountIsUsedUp) {
    const struct {
        std::vector<std::string> tags;
        int count;
        bool unlimite;
        const char* heard; // the reaction to an opponent and then to two players
    } cases[] = {
        {{"Player"}, 1, false, ">="},    {{"Player"}, 0, false, ">="},
        {{"Player"}, 1, true, ">=<>=<"}, {{"Player", "Opponent"}, 2, false, ">=<>="},
        {{}, 1, false, ">=<>=<>=<"},
    };
    for (const auto& each : cases) {
        Doorway& doorway = MakeTrigger<Doorway>(0, [&](Doorway& trigger) {
            trigger.tags = each.tags;
            trigger.triggerCount = each.count;
            trigger.unlimite = each.unlimite;
        });
        // The opponent goes first, so a trigger for players that listened to anybody would spend
        // its count too early.
        for (const char* tag : {"Opponent", "Player", "Player"}) WalkThrough(doorway, tag);
        EXPECT_EQ(doorway.heard, each.heard);

        doorway.heard.clear();
        WalkThrough(doorway);
        EXPECT_NE(doorway.heard.find('='), std::string::npos) << "who stays is heard whatever the count";
        doorway.heard.clear();
        doorway.setEnabled(false);
        WalkThrough(doorway);
        EXPECT_EQ(doorway.heard, "");
    }
}

TEST(Trigger, ADelayBeginsAnewWithEachWhoEntersAndSwitchesOnce) {
    Object& door = Object::Make();
    auto& trigger = MakeTrigger<ActivateTrigger>();
    trigger.tags.clear();
    // The empty entry must be passed over without keeping the door from being switched.
    trigger.objects = {nullptr, &door};
    trigger.active = false;
    trigger.delay = 2;
    WalkThrough(trigger);
    Pass(0.875);
    WalkThrough(trigger);
    // The first visit alone would have switched the door at 2 seconds. The second begins at 1 and
    // moves this to 3, so the door is still active at 2.875 and no longer at 3.125.
    Pass(1.75);
    EXPECT_TRUE(door.active());
    Pass(0.25);
    EXPECT_FALSE(door.active());
    // Switched back by hand, to show that no second switch is left over from the first visit.
    door.setActive(true);
    Pass(3);
    EXPECT_TRUE(door.active());
}

TEST(Trigger, SwitchesComponentsAndPlaysSequences) {
    auto& matinee = Object::Make().Add<Sequence::Matinee>();
    auto& player = MakeTrigger<PlayMatineeTrigger>(0);
    player.matinee = &matinee;
    player.seek = true;
    player.seekTime = 3;
    WalkThrough(player);
    EXPECT_TRUE(matinee.isPlaying());
    // The walk takes 0.125 seconds, so a sequence that started at 3 while it went on stands a
    // little above that.
    EXPECT_NEAR(matinee.playbackTime(), 3.1, 0.05);

    auto& breaker = MakeTrigger<EnableTrigger>(10);
    breaker.behaviours = {nullptr, &player};
    breaker.enable = false;
    WalkThrough(breaker);
    EXPECT_FALSE(player.enabled());
}

TEST(Trigger, ShakesSlowsAndSendsMessages) {
    // The camera is 100 units from the first trigger and 10 from the second, which is near enough
    // to shake it.
    CameraShake& shake = MakeMainCamera({100, 0, 0}).object().Add<CameraShake>();
    Object::Make().Add<SlowMotionController>();
    WalkThrough(MakeTrigger<CameraShakeTrigger>(0));
    EXPECT_FALSE(shake.isShaking()) << "too far away";
    WalkThrough(MakeTrigger<CameraShakeTrigger>(90));
    EXPECT_TRUE(shake.isShaking());

    auto& sender = MakeTrigger<SendMessageTrigger>(10);
    // The two visits that end in a warning and the first ring use up the three. A fourth visit
    // that still counted would bring the bell to 6.
    sender.triggerCount = 3;
    WalkThrough(sender);
    EXPECT_TRUE(LoggedOnce("You must specify a valid Receiver for SendMessage event"));
    Bell& bell = Object::Make().Add<Bell>();
    sender.message.receiver = &bell.object();
    WalkThrough(sender);
    EXPECT_TRUE(LoggedOnce("You must specify a valid FunctionName for SendMessage event"));
    sender.message = {&bell.object(), "Ring", 3};
    WalkThrough(sender);
    WalkThrough(sender);
    EXPECT_EQ(bell.rung, 3) << "those that warned have counted";

    auto& idle = MakeTrigger<SlowMotionTrigger>(20);
    // A motion without duration leaves the time scale at 1, yet the visit is counted.
    idle.motion.duration = 0;
    WalkThrough(idle);
    EXPECT_EQ(idle.triggerCount, 0);
    EXPECT_EQ(Time::scale(), 1);
    WalkThrough(MakeTrigger<SlowMotionTrigger>(30));
    EXPECT_EQ(Time::scale(), 0.2f);
}

TEST(CameraTrigger, DoesNotCountWithoutACamera) {
    auto& planes = MakeTrigger<CameraLimitPlaneTrigger>(0);
    planes.limits = {&Object::Make().Add<LimitPlane>()};
    // There is no camera to limit yet. The visit must not be counted, or the same trigger could
    // not set the limits on the next one.
    WalkThrough(planes);
    const auto& limit = Object::Make().Add<CameraLimitPlane>();
    WalkThrough(planes);
    EXPECT_EQ(limit.limits, planes.limits);

    auto& trigger = MakeTrigger<IsometricCameraTrigger>(10);
    // Ends in a warning and leaves the count as it was, so the visit after the camera is set still
    // takes effect.
    WalkThrough(trigger);
    EXPECT_TRUE(LoggedOnce("Miisin reference to IsometricCameraMotion"));
    trigger.camera = &MakeMainCamera().object().Add<IsometricCamera>();
    trigger.zoomDamping = 7;
    WalkThrough(trigger);
    EXPECT_EQ(trigger.camera->zoomDamping, 7);
}

TEST(CameraTrigger, FindsTheMainCameraOfItsSceneAndIsNotAppliedTwiceInARow) {
    IsoCameraTrigger *a = nullptr, *b = nullptr;
    IsoCamera* camera = nullptr;
    Open([&] {
        a = &MakeTrigger<IsoCameraTrigger>(0);
        b = &MakeTrigger<IsoCameraTrigger>(10);
        // A decoy that is not the main camera. A search that took the first IsoCamera it met would
        // change this one.
        Object::Make().Add<Camera>().object().Add<IsoCamera>();
        camera = &MakeMainCamera().object().Add<IsoCamera>();
    });
    // Without a limit on the count, a visit with no effect can be explained just by the
    // repetition.
    a->unlimite = true;
    a->aroundAngle = 30;
    b->aroundAngle = 60;
    // The second visit to a changes nothing, so the mark of -1 remains. Once b has been applied in
    // between, a works again.
    for (const auto& [trigger, around] : {std::pair{a, 30.0f}, {a, -1.0f}, {b, 60.0f}, {a, 30.0f}}) {
        camera->around = -1;
        WalkThrough(*trigger);
        EXPECT_EQ(camera->around, around);
    }
}

TEST(CameraTrigger, MovesTheCameraGentlyOrCuts) {
    Object& object = Object::Make().Add<Camera>().object();
    auto& camera = object.Add<IsometricCamera>();
    camera.target = &MakeAt({0, 0, 5});
    object.Add<IsometricCameraMotion>();
    auto& trigger = MakeTrigger<IsometricCameraMotionTrigger>();
    trigger.lookAngle = 85;
    WalkThrough(trigger);
    // After the eighth of a second that the walk takes the camera is still on its way, and half a
    // second later it stands exactly at 85.
    EXPECT_NEAR(camera.lookAngle, 54, 2);
    Pass(0.5);
    EXPECT_EQ(camera.lookAngle, 85);

    trigger.lookAngle = trigger.preview = 0;
    trigger.aroundAngle = 90;
    trigger.zoomIn = 3;
    // Nothing passes between this call and the check, so the camera must jump. Turned by 90
    // degrees it looks along x, and 3 units back from the target at (0, 0, 5) is (-3, 0, 5).
    trigger.Apply(true);
    EXPECT_TRUE(Near(object.place().position(), {-3, 0, 5}));
}

} // namespace
