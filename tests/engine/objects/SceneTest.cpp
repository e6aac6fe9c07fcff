// Tests how scenes are loaded and replaced.
#include "engine/objects/Scene.h"

#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/time/Time.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Registers small scene builders and checks through the shared trace when their components get
// their steps as scenes are loaded, replaced, added and unloaded. A builder sets the id after
// adding the component, and "mC " still carries it, so the first steps must come after the builder
// has run. A load requested during a frame takes effect after the late steps, while one requested
// between frames happens at once. The fixture ends the world after each test, so that surviving
// objects don't reach the next one.
void BuildMenu() {
    Object::Make("menu").Add<Tracing>().id = "m";
    Object::Make("hidden").setActive(false);
}

void BuildBattle() { Object::Make("battle").Add<Tracing>().id = "b"; }

void BuildBroken() {
    Object::Make("half").Add<Tracing>().id = "h";
    throw std::runtime_error("broken scene");
}

class SceneTest : public testing::Test {
protected:
    SceneTest() {
        Scenes::Register("Menu", &BuildMenu);
        Scenes::Register("Battle", &BuildBattle);
        Scenes::Register("Broken", &BuildBroken);
    }
    ~SceneTest() override { World::Current().End(); }
};

class Loader : public Component {
public:
    std::string scene;
    // Here the load is requested in the middle of a frame, so the other components must still get
    // their late steps before the scene goes.
    void FrameStep() override {
        trace += "load ";
        Scenes::Load(scene);
    }
};

TEST_F(SceneTest, ReplacingKeepsOnlyTheSurvivors) {
    Scenes::Load("Menu");
    Object& survivor = Object::Make("survivor");
    survivor.SurviveSceneChanges();
    // The child is marked too, but must stay with its parent instead of becoming a separate
    // survivor; the count of children below checks this.
    survivor.MakeChild("child").SurviveSceneChanges();
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "mC mE mS mf ml ");

    survivor.Add<Loader>().scene = "Battle";
    RunFrames(1);
    // The old scene ends completely before the new one begins. "bS " is missing because Started
    // only comes with the next frame.
    EXPECT_EQ(TakeTrace(), "mf load ml mD mX bC bE ");
    EXPECT_EQ(Scenes::active().name(), "Battle");
    EXPECT_EQ(survivor.children().size(), 1u);
    EXPECT_EQ(World::Current().FindAll<Tracing>().size(), 1u);
}

TEST_F(SceneTest, AnyStepMayLoadAnotherScene) {
    for (const char* step : {"C", "E", "S", "p", "f", "l", "d", "P", "D", "X"}) {
        SCOPED_TRACE(step);
        Scenes::Load("Menu");
        Object& loader = Object::Make();
        loader.MakeChild().Add<Tracing>();
        // The function passed to Add has to run before Created, otherwise the action for "C" would
        // be set too late to happen.
        loader.Add<Acting>([&](Acting& acting) { acting.Set(step, [] { Scenes::Load("Battle"); }); });
        World::Current().NotifyPause(true);
        RunFrames(1);
        if (Scenes::active().name() == "Menu") Scenes::Load("Menu"); // the components get their last steps now
        RunFrames(1);
        EXPECT_EQ(Scenes::active().name(), "Battle");
        EXPECT_EQ(Scenes::count(), 1u);
    }
}

TEST_F(SceneTest, TheFirstStretchOfARoutineMayLoadAnotherScene) {
    class Changer : public Component {
    public:
        Routine Change() {
            Scenes::Load("Battle");
            co_await NextFrame();
        }
    };
    Changer& changer = Object::Make().Add<Changer>();
    // The first stretch runs inside Start and replaces the scene that holds the changer, so the
    // reference isn't used after this.
    changer.Start(changer.Change());
    RunFrames(1);
    EXPECT_EQ(Scenes::active().name(), "Battle");
}

TEST_F(SceneTest, ASlowLoadRestsUntilItMayActivate) {
    Scenes::Load("Menu");
    TakeTrace();
    const std::shared_ptr<SceneLoad> load = Scenes::LoadSlowly("Battle", SceneLoadMode::Beside);
    // Must be set before the first frame, as the load could otherwise finish there. Progress then
    // stops at 0.9 until this is true again.
    load->activationAllowed = false;
    EXPECT_EQ(load->progress(), 0);
    RunFrames(5);
    EXPECT_EQ(load->progress(), 0.9f);
    EXPECT_FALSE(load->done());
    load->activationAllowed = true;
    TakeTrace();
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "mf ml bC bE ");
    EXPECT_TRUE(load->done());
    // A scene loaded beside another doesn't become the active one.
    EXPECT_EQ(Scenes::active().name(), "Menu");
    EXPECT_EQ(Scenes::count(), 2u);
    Scenes::Unload("Battle");
    EXPECT_EQ(TakeTrace(), "bD bX ");
}

TEST_F(SceneTest, ABrokenBuilderIsLoggedAndWhatItMadeLives) {
    Log::setEcho(false);
    Scenes::Load("Broken");
    EXPECT_EQ(Log::recent().size(), 1u);
    // The error is thrown after the object was made, so its component still gets its first steps,
    // and Load itself doesn't throw.
    EXPECT_EQ(TakeTrace(), "hC hE ");
    EXPECT_THROW(Scenes::Load("Nowhere"), ArgumentError);
}

TEST_F(SceneTest, InactiveObjectsAreFoundOnDemand) {
    Scenes::Load("Menu");
    Object& hidden = Object::Make("box");
    hidden.Add<Tracing>();
    hidden.setActive(false);
    EXPECT_EQ(World::Current().FindAll<Tracing>().size(), 1u);
    EXPECT_EQ(World::Current().FindAll<Tracing>(true).size(), 2u);
}

TEST_F(SceneTest, PhysicsStepsFollowGameTime) {
    class Stepper : public Component {
    public:
        int steps = 0;
        void PhysicsStep() override {
            ++steps;
            EXPECT_EQ(Time::frameTime(), Time::physicsStep());
        }
    };
    Stepper& stepper = Object::Make().Add<Stepper>();
    const auto stepsIn = [&](double seconds) {
        const int before = stepper.steps;
        World::Current().RunFrame(seconds);
        return stepper.steps - before;
    };
    EXPECT_EQ(stepsIn(0.1), 5);
    Time::setScale(0.1f);
    EXPECT_EQ(stepsIn(0.1), 0);
    // The previous call left 0.1 * 0.1 = 0.01 seconds over; with 0.15 * 0.1 = 0.015 more there are
    // 0.025, enough for one step of 0.02.
    EXPECT_EQ(stepsIn(0.15), 1);
    Time::setScale(0);
    EXPECT_EQ(stepsIn(1), 0);
    Time::setScale(1);
    Time::setPhysicsStep(0);
    // A step length of zero must mean no steps rather than an endless loop. This second isn't made
    // up for later: the last call gives 5 steps, not 55.
    EXPECT_EQ(stepsIn(1), 0);
    Time::setPhysicsStep(0.02f);
    EXPECT_EQ(stepsIn(0.1), 5);
}

} // namespace
