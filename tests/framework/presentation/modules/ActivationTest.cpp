// Tests modules that enable and disable objects and components, and the check of the internet connection.
#include "framework/presentation/modules/Activation.h"

#include "engine/outside/Http.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/picture/renderers/LineRenderer.h"
#include "engine/time/Time.h"
#include "framework/presentation/modules/Delays.h"
#include "framework/presentation/modules/InternetChecker.h"
#include "framework/presentation/modules/ObjectActiveState.h"
#include "tests/framework/Rehearsal.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Framework::Modules;
using namespace Rehearsal;

namespace {

// Checks components that switch objects, colliders and events on or off after a delay, with their
// owner, when seen or from a saved state. Most are set up in a function given to Add, then time
// passes or the owner is switched, and the tests read what became of the targets.
// InternetCheckerTest at the end puts its own answers in place of the network and counts the
// questions asked.
TEST(ActiveDelay, SwitchesObjectsOverAndBackEachTimeOrOnce) {
    for (const bool everyTime : {true, false}) {
        Object& lamp = Object::Make();
        lamp.setActive(false);
        Object& owner = Object::Make();
        owner.Add<ActiveDelay>([&](ActiveDelay& made) {
            // The empty entry stands for an object that is not there, and must be passed over.
            made.objects = {&lamp, nullptr};
            made.active = false;
            made.everyTime = everyTime;
        });
        // Until the delay is over the objects have the opposite of the wanted state, so the lamp
        // goes on although it was off before.
        EXPECT_TRUE(lamp.active());
        Pass(0.5);
        EXPECT_TRUE(lamp.active());
        Pass(0.75);
        EXPECT_FALSE(lamp.active());
        owner.setActive(false);
        owner.setActive(true);
        // Enabling the owner again starts over only with everyTime: the lamp is lit for another
        // delay. Otherwise it stays off.
        EXPECT_EQ(lamp.active(), everyTime);
    }
}

TEST(DelayCollider, WaitsForTheGameAndFindsTheColliderBelow) {
    Object& mine = Object::Make();
    auto& collider = mine.MakeChild().Add<BoxCollider>();
    mine.Add<DelayCollider>();
    Time::setScale(0);
    // Ten frames of 0.02 seconds are more than the four that suffice below, so only the stopped
    // game time can hold the collider back.
    Frames(10, 0.02);
    EXPECT_FALSE(collider.enabled());
    Time::setScale(1);
    Frames(4, 0.02);
    EXPECT_TRUE(collider.enabled());
}

class Bell : public Component {
public:
    int rings = 0;
    void Ring() { ++rings; }
};

TEST(StartupDelay, RingsOnce) {
    Object& door = Object::Make();
    auto& bell = door.Add<Bell>();
    door.Add<StartupDelay>([&](StartupDelay& made) { made.events.Add(&bell, &Bell::Ring); });
    Pass(0.9);
    EXPECT_EQ(bell.rings, 0);
    // After 2.9 seconds in all the count is still 1, so the delay does not repeat.
    Pass(2);
    EXPECT_EQ(bell.rings, 1);
}

TEST(LinkActivation, LinksFollowOrOppose) {
    Object& with = Object::Make();
    Object& against = Object::Make();
    Object& owner = Object::Make();
    owner.Add<LinkActivation>([&](LinkActivation& made) { made.links = {&with}; });
    owner.Add<LinkActivation>([&](LinkActivation& made) {
        made.links = {&against};
        made.inverse = true;
    });
    // The second true shows that the links also come back after they were switched over.
    for (const bool on : {true, false, true}) {
        owner.setActive(on);
        EXPECT_EQ(with.active(), on);
        EXPECT_NE(against.active(), on);
    }
    EXPECT_FALSE(Object::Make().Add<EditorObject>().object().active());
}

TEST(ActiveOnVisible, LetsATreeRestWhileNobodySeesIt) {
    Object& crate = MakeAt({0, 0, -10}); // behind the camera
    auto& body = crate.Add<Body>();
    body.setKinematic(false);
    auto& collider = crate.Add<BoxCollider>();
    auto& behaviour = crate.MakeChild().Add<StaticBehaviour>();
    auto& line = crate.Add<LineRenderer>();
    line.setPoints(std::vector{Vector3::Zero, Vector3::Up});
    // The root names the tree that is put to rest; it reaches the crate's body and collider and
    // the behaviour on its child.
    auto& resting = crate.Add<ActiveOnVisible>([&](ActiveOnVisible& made) { made.root = &collider; });
    // Checks that all parts agree before it answers for them: asleep means collider and behaviour
    // off, no gravity and a kinematic body.
    const auto isAwake = [&] {
        EXPECT_EQ(collider.enabled(), behaviour.enabled());
        EXPECT_EQ(collider.enabled(), body.gravity());
        EXPECT_NE(collider.enabled(), body.kinematic());
        return collider.enabled();
    };
    Camera& camera = MakeMainCamera();
    Frame();
    EXPECT_FALSE(isAwake());
    camera.place().setEulerAngles({0, 180, 0});
    Frame();
    EXPECT_TRUE(isAwake());
    camera.place().setEulerAngles({});
    Frame();
    EXPECT_FALSE(isAwake());
    // From now on leaving the view no longer puts the tree to rest, so it is awake at both angles.
    resting.deactive = false;
    for (const float angle : {180.0f, 0.0f}) {
        camera.place().setEulerAngles({0, angle, 0});
        Frame();
        EXPECT_TRUE(isAwake());
    }
}

TEST(ActiveOnVisible, LeavesItsOwnBodyAloneWithoutATree) {
    Object& crate = MakeAt({0, 0, 10});
    auto& body = crate.Add<Body>();
    body.setKinematic(true);
    crate.Add<LineRenderer>().setPoints(std::vector{Vector3::Zero, Vector3::Up});
    crate.Add<ActiveOnVisible>();
    MakeMainCamera();
    Frame();
    // The crate is in view, and waking a tree makes its body non-kinematic, as the test above
    // shows. Without a root the body must keep what it was given.
    EXPECT_TRUE(body.kinematic());
    EXPECT_TRUE(body.gravity());
}

TEST(ObjectActiveState, BringsALookBackByNames) {
    Object& widget = Object::Make("Widget");
    Object& open = widget.MakeChild("Open");
    Object& lamp = open.MakeChild("Lamp");
    Object& locked = widget.MakeChild("Locked");
    locked.setActive(false);
    // The component sits outside the widget, so switching parts of the widget cannot switch it off
    // too.
    auto& state = Object::Make("Elsewhere").Add<ObjectActiveState>();
    state.root = &widget;
    lamp.setActive(false);
    state.Restore();
    EXPECT_FALSE(lamp.active()) << "nothing was saved";
    lamp.setActive(true);
    state.Save();

    lamp.setActive(false);
    open.setActive(false);
    locked.setActive(true);
    Object& added = widget.MakeChild("Added");
    added.setActive(false);
    // The saved states are found by name, so the renamed object is not recognised and keeps its
    // present state, active. The object added after Save stays inactive for the same reason.
    locked.name = "Renamed";
    state.Restore();
    // This needs both Open and Lamp to be restored, since an inactive parent would hide the lamp.
    EXPECT_TRUE(lamp.activeInTree());
    EXPECT_TRUE(locked.active());
    EXPECT_FALSE(added.active());
}

// Answers every question with the answer field, which a test changes before it lets time pass. The
// checker is made before the constructor's body runs, and gets its address there before the first
// frame.
class InternetCheckerTest : public testing::Test {
protected:
    InternetCheckerTest() {
        Http::Replace([this](const Http::Question& question) {
            EXPECT_EQ(question.address, "http://localhost/hello");
            ++questions;
            return answer;
        });
        checker.url = "http://localhost/hello";
    }
    // The replacement holds a pointer to this fixture, so it must be gone before the fixture is.
    ~InternetCheckerTest() override { Http::Replace(nullptr); }

    Http::Answer answer{.content = "hello"};
    int questions = 0;
    InternetChecker& checker = Object::Make().Add<InternetChecker>();
};

TEST_F(InternetCheckerTest, CountsFailuresUntilAPageHasSomethingOnIt) {
    // Each fails in its own way: an error status despite content, a good answer without content,
    // and no connection at all.
    const Http::Answer failures[] = {{.status = 500, .content = "broken"}, {.content = ""}, {.error = "no line"}};
    for (const Http::Answer& each : failures) {
        answer = each;
        // Five seconds hold one question, so three rounds give exactly three.
        Pass(5);
        EXPECT_FALSE(checker.isConnected());
    }
    EXPECT_EQ(checker.failCount(), 3);
    EXPECT_EQ(questions, 3);
    answer = {.content = "hello"};
    Pass(5);
    EXPECT_TRUE(checker.isConnected());
    EXPECT_EQ(checker.failCount(), 0);
}

TEST_F(InternetCheckerTest, GoesOnAfterItWasSwitchedOffDuringAQuestion) {
    bool ready = false;
    // The first question stays open until ready is true, so the checker is switched off while it
    // waits.
    answer.ready = [&] { return ready; };
    Pass(1);
    checker.object().setActive(false);
    Pass(1);
    checker.object().setActive(true);
    checker.checkUntilConnect = ready = true;
    Pass(20);
    EXPECT_TRUE(checker.isConnected());
    EXPECT_FALSE(checker.enabled());
    // The question that was cut off is given up and a second one is asked. Since checkUntilConnect
    // disables the checker after a success, the remaining seconds bring no third.
    EXPECT_EQ(questions, 2);
}

} // namespace
