// Tests the events of colliders and triggers.
#include <gtest/gtest.h>

#include "engine/objects/World.h"
#include "engine/physics/Body.h"
#include "engine/physics/BoxCollider.h"
#include "engine/physics/Contact.h"
#include "engine/physics/Physics.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace {

// Shared log of all the events. The tests compare it as one text, so the order and the number of
// events count as well as their content.
std::string told;
// Hands over the text and leaves the log empty, so each expectation sees only what happened since
// the previous call.
std::string Take() { return std::exchange(told, ""); }

// Runs a frame a thousandth longer than a physics step, so that rounding can't leave it just short
// of one. The surplus stays small: 50 calls exceed 50 steps by a twentieth of a step.
void Step() { World::Current().RunFrame(Time::physicsStep() * 1.001); }

class Ears : public Component {
public:
    // Runs within the stay event, after it was logged, so a test can change the world while events
    // are still being delivered.
    std::function<void()> onStay;

    void PhysicsStep() override { Say("step"); }
    void ContactBegan(const Contact& contact) override {
        last = contact;
        Say("touches " + contact.other->object().name);
    }
    void TriggerEntered(Collider& other) override { Say("enter " + other.object().name); }
    void TriggerStayed(Collider& other) override {
        Say("stay " + other.object().name);
        if (onStay) onStay();
    }
    void TriggerLeft(Collider& other) override { Say("leave " + other.object().name); }

    // Static, so all listeners share it: it holds the contact of whichever side was told last.
    static inline Contact last;

private:
    void Say(const std::string& what) { told += object().name + ": " + what + "\n"; }
};

// The box measures 1 m by default, so it reaches 0.5 m from its position to each side.
Collider& MakeBox(const std::string& name, const Vector3& position) {
    Object& object = Object::Make(name);
    object.place().setPosition(position);
    return object.Add<BoxCollider>();
}

// A trigger that reports events, and a walker with a collider on a child object.
struct Scenery {
    // Members are initialised in the order of their declaration, so the walker has to stand before
    // the head that is made as its child.
    Collider& zone = MakeBox("zone", {0, 0, 0});
    Object& walker = Object::Make("walker");
    Collider& head = walker.MakeChild("head").Add<BoxCollider>();

    Scenery() {
        zone.setTrigger(true);
        zone.object().Add<Ears>();
        // At x = 5 the head spans 4.5 to 5.5, well clear of the zone, which ends at 0.5.
        walker.place().setPosition({5, 0, 0});
        // The body sits on the parent and the collider on the child. Events therefore reach the
        // components of the walker, while the zone is told the name of the head. Being kinematic,
        // the walker doesn't fall.
        walker.Add<Body>().setKinematic(true);
    }
};

TEST(PhysicsReport, TriggersTellWhoEntersStaysAndLeaves) {
    Scenery scenery;
    scenery.walker.Add<Ears>().setEnabled(false); // disabled components get these events, too
    Step();
    // The walker's disabled component gets no PhysicsStep, so its line is missing although events
    // will reach it.
    EXPECT_EQ(Take(), "zone: step\n");
    scenery.walker.place().setPosition({0.5f, 0, 0});
    Step();
    // The head now spans 0 to 1 and overlaps the zone. Entering and staying are told in the same
    // step, after PhysicsStep, and both sides hear of the entry before either hears of the stay.
    EXPECT_EQ(Take(),
              "zone: step\n"
              "zone: enter head\nwalker: enter zone\n"
              "zone: stay head\nwalker: stay zone\n");
    Step();
    EXPECT_EQ(Take(), "zone: step\nzone: stay head\nwalker: stay zone\n");
    scenery.walker.place().setPosition({5, 0, 0});
    Step();
    EXPECT_EQ(Take(), "zone: step\nzone: leave head\nwalker: leave zone\n");
}

TEST(PhysicsReport, WhatIsSwitchedOffLeavesSilentlyAndEntersAnew) {
    Scenery scenery;
    scenery.walker.place().setPosition({0.5f, 0, 0});
    Step();
    Take();
    scenery.head.setEnabled(false);
    Step();
    // Switching a collider off ends the overlap without a leave event.
    EXPECT_EQ(Take(), "zone: step\n");
    scenery.head.setEnabled(true);
    Step();
    EXPECT_EQ(Take(), "zone: step\nzone: enter head\nzone: stay head\n");
    scenery.zone.setEnabled(false); // disabled and enabled again between two steps
    scenery.zone.setEnabled(true);
    Step();
    // The overlap is the same before and after, yet it counts as new because the collider was off
    // in between.
    EXPECT_EQ(Take(), "zone: step\nzone: enter head\nzone: stay head\n");
    scenery.walker.Destroy();
    Step();
    Step();
    // Destroy takes effect only after the physics step of the next frame. The first step still
    // tells of a stay, the second of nothing, and no leave event follows.
    EXPECT_EQ(Take(), "zone: step\nzone: stay head\nzone: step\n");
}

TEST(PhysicsReport, AReportMaySwitchCollidersOff) {
    Scenery scenery;
    scenery.walker.place().setPosition({0.5f, 0, 0});
    Collider& second = scenery.walker.MakeChild("hand").Add<BoxCollider>();
    // The first stay event switches off the whole walker, including the hand whose own stay event
    // is still due.
    scenery.zone.Find<Ears>()->onStay = [&] { scenery.walker.setActive(false); };
    Step();
    // Both entries come before the first stay. The stay of the hand is dropped, since its collider
    // is off by the time its turn comes.
    EXPECT_EQ(Take(), "zone: step\nzone: enter head\nzone: enter hand\nzone: stay head\n");
    Step();
    EXPECT_EQ(Take(), "zone: step\n");
    // A collider that is switched off no longer belongs to a body.
    EXPECT_EQ(second.body(), nullptr);
}

TEST(PhysicsReport, AContactIsToldOnceToBothSides) {
    Collider& ground = MakeBox("ground", {0, 0, 0});
    ground.object().Add<Ears>();
    // The crate starts 0.05 m above the ground's top, so it has to fall before it touches.
    Object& crate = MakeBox("crate", {0.2f, 1.05f, 0}).object();
    crate.Add<Body>();
    crate.Add<Ears>();
    for (int i = 0; i < 50; ++i) Step();
    std::string heard = Take();
    // Removes the lines of each step, 13 characters for the ground and 12 for the crate. What
    // remains shows that 50 steps of resting contact are told just once to each side.
    for (size_t at; (at = heard.find("ground: step\ncrate: step\n")) != std::string::npos;) heard.erase(at, 25);
    EXPECT_EQ(heard, "ground: touches crate\ncrate: touches ground\n");
    // The crate is told second, so the contact is from its view: the other side is the ground, and
    // the normal points up towards the crate.
    EXPECT_EQ(Ears::last.other, &ground);
    EXPECT_NEAR(Ears::last.point.y, 0.5f, 0.01f);
    EXPECT_NEAR(Ears::last.normal.y, 1, 1e-3f);
}

TEST(PhysicsReport, EachColliderOfAMovingBodyCountsOnItsOwn) {
    Collider& shelf = MakeBox("shelf", {0, 0, 0});
    Collider& zone = MakeBox("zone", {2, 0, 0});
    zone.setTrigger(true);
    Object& crate = Object::Make("crate");
    crate.place().setPosition({0, 1.2f, 0});
    Collider& left = crate.MakeChild("left").Add<BoxCollider>();
    // With the crate at y = 1.2 this box is centred at (2, 0.7) and reaches down to 0.2, into the
    // zone, whose top is at 0.5. The left box hangs 0.2 m above the shelf.
    Collider& right = crate.MakeChild("right").Add<BoxCollider>([](BoxCollider& box) { box.setCenter({2, -0.5f, 0}); });
    Body& body = crate.Add<Body>();
    // Without this the right box, which hangs beyond the edge of the shelf, would tip the crate
    // over.
    body.setFrozen(Freeze::Turns);
    crate.Add<Ears>();
    for (int i = 0; i < 30; ++i) Step();
    const std::string heard = Take();
    EXPECT_NE(heard.find("crate: enter zone"), std::string::npos);
    // The contact names the collider that touched, not just the body it belongs to.
    EXPECT_EQ(Ears::last.own, &left);
    // At rest the right box ends at y = 1, and the sphere reaches down to 0.9. The zone ends at
    // 0.5 and the left box at x = 0.5, so neither is found.
    EXPECT_EQ(Physics::FindInSphere({2, 1.1f, 0}, 0.2f), std::vector{&right});
    EXPECT_NEAR(crate.place().position().y, 1, 0.02f);

    // The layers no longer collide, so the crate falls.
    Physics::SetLayersMeet(0, 9, false);
    // Only the left box changes its layer, but it is the only one that the shelf carries.
    left.object().setLayer(9);
    for (int i = 0; i < 30; ++i) Step();
    EXPECT_LT(crate.place().position().y, 0.5f);
    EXPECT_EQ(shelf.body(), nullptr);
}

TEST(PhysicsReport, LayersAndIgnoredPairsDontMeet) {
    Scenery scenery;
    scenery.walker.place().setPosition({0.5f, 0, 0});
    // Takes one step and tells whether the head was in the zone during it. Taking the text each
    // time keeps an earlier stay from counting again.
    const auto inside = [] {
        Step();
        return Take().find("stay head") != std::string::npos;
    };
    EXPECT_TRUE(inside());
    Physics::SetLayersMeet(0, 9, false);
    scenery.head.object().setLayer(9);
    EXPECT_FALSE(inside());
    // The order of the layers doesn't matter: (9, 0) undoes what (0, 9) has set. The same goes for
    // the two colliders of Ignore below.
    Physics::SetLayersMeet(9, 0, true);
    EXPECT_THROW(Physics::layersMeet(0, 32), OutOfRange);
    EXPECT_TRUE(inside());

    Physics::Ignore(scenery.zone, scenery.head);
    EXPECT_FALSE(inside());
    Physics::Ignore(scenery.head, scenery.zone, false);
    EXPECT_TRUE(inside());
    Physics::Ignore(scenery.zone, scenery.head);
    scenery.walker.setActive(false); // as if it had returned to its pool and left it again
    scenery.walker.setActive(true);
    // An ignored pair is forgotten once one of its colliders has been switched off.
    EXPECT_TRUE(inside());
}

} // namespace

namespace {

// Records its position when it enters a trigger.
class Dart : public Component {
public:
    std::string stopsAt;

    void TriggerEntered(Collider& other) override {
        // The position is read during the event, when the trigger stands where it met the other
        // box. Rounding hides the small distance by which that place may be off.
        told += "enter " + other.object().name + " at " + std::to_string(std::lround(place().position().x)) + "; ";
        if (other.object().name == stopsAt) Find<Collider>()->setEnabled(false);
    }
    void TriggerLeft(Collider& other) override { told += "leave " + other.object().name + "; "; }
};

// A trigger of 1 m at the origin. The boxes in its way were created in another order than it meets them.
Dart& MakeDart(Detection detection) {
    MakeBox("last", {20, 0, 0});
    MakeBox("first", {5, 0, 0});
    // Spans 1 to 2 in height, while the trigger ends at 0.5 and passes below it.
    MakeBox("beside", {8, 1.5f, 0});
    MakeBox("second", {10, 0, 0});
    // Lies in the way, but on a layer that doesn't meet that of the trigger.
    MakeBox("ghost", {12, 0, 0}).object().setLayer(3);
    Physics::SetLayersMeet(0, 3, false);
    Collider& trigger = MakeBox("dart", {0, 0, 0});
    trigger.setTrigger(true);
    Body& body = trigger.object().Add<Body>();
    body.setKinematic(true);
    body.setDetection(detection);
    return trigger.object().Add<Dart>();
}

} // namespace

TEST(PhysicsReport, ASweptTriggerEntersWhatItHasPassedOnceAndNearestFirst) {
    Dart& dart = MakeDart(Detection::Speculative);
    dart.place().setPosition({20, 0, 0}); // before the first physics step
    Step();
    // Two boxes of 1 m touch when their centres are 1 m apart, so the one at 5 is entered at 4.
    // The order follows the way, although "last" was created first.
    EXPECT_EQ(Take(), "enter first at 4; enter second at 9; enter last at 19; ");
    // After the events the trigger stands at its goal, not at the last meeting.
    EXPECT_EQ(dart.place().position().x, 20);
    Step();
    // What was passed is left one step later. The box at 20 still surrounds the trigger, so it is
    // left only after the next move.
    EXPECT_EQ(Take(), "leave first; leave second; ");
    dart.place().setPosition({30, 0, 0});
    Step();
    EXPECT_EQ(Take(), "leave last; ");
}

TEST(PhysicsReport, ASweptTriggerStaysWhereItIsSwitchedOffAndSetsOffAnewWhereItComesBack) {
    Dart& dart = MakeDart(Detection::Continuous);
    dart.stopsAt = "second";
    dart.place().setPosition({30, 0, 0});
    Step();
    EXPECT_EQ(Take(), "enter first at 4; enter second at 9; ");
    // Switching itself off ends the sweep: the trigger stays at the second box, and neither "last"
    // nor its goal at 30 is reached.
    EXPECT_NEAR(dart.place().position().x, 9, 0.05);

    dart.place().setPosition({0, 0, 0});
    dart.Find<Collider>()->setEnabled(true);
    Step();
    // The sweep begins anew at the origin. Had the way back from 9 counted, the first box would
    // have been entered.
    EXPECT_EQ(Take(), "");
}

TEST(PhysicsReport, ADiscreteTriggerMeetsOnlyWhatAStepFindsItIn) {
    // The step passes over the boxes at 5 and 10, as only the overlap at its end counts.
    MakeDart(Detection::Discrete).place().setPosition({20, 0.1f, 0});
    Step();
    EXPECT_EQ(Take(), "enter last at 20; ");
}
