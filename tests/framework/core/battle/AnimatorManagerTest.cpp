// Tests how a character's values reach its animator.
#include "framework/core/battle/AnimatorManager.h"

#include <gtest/gtest.h>

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"

using namespace Olvex::Framework;

namespace {

// A manager with one parameter or more of each kind and a group of two states. Its handlers write
// down what they are told, so that the tests can check the order and number of events beside the
// values that reach the animator.
class WalkerAnimator : public AnimatorManager {
public:
    Engine::Ref<BooleanParameter> aim;
    Engine::Ref<IntegerParameter> weapon;
    Engine::Ref<FloatParameter> speed;
    Engine::Ref<FloatParameter> handWeight;
    Engine::Ref<TriggerParameter> dead;
    Engine::Ref<AnimatorStateGroup> busy;
    std::string told;

protected:
    void CreateParameters() override {
        aim = &CreateBooleanParameter("Aim");
        weapon = &CreateIntegerParameter("Weapon");
        speed = &CreateFloatParameter("Speed");
        handWeight = &CreateFloatParameter("HandWeight");
        dead = &CreateTriggerParameter("Dead");
        // Must follow the creation of the parameters, as it goes through those that exist by now.
        for (const auto& parameter : parameters()) parameter->changed.Add(this, &WalkerAnimator::Changed);
    }
    void CreateStates() override {
        // Layer 1 is Arms, as the fixture adds it second. The group takes in Reload and Throw, the
        // latter inside Grenades, which the animator knows as Grenades.Throw.
        busy = &CreateStateGroup("Busy", 1);
        busy->AddState("Reload");
        busy->AddState("Throw", "Grenades");
        busy->becameRelevant.Add(this, &WalkerAnimator::Began);
        busy->stayRelevant.Add(this, &WalkerAnimator::Stayed);
        busy->ceaseRelevant.Add(this, &WalkerAnimator::Ceased);
    }

private:
    void Changed(AnimatorParameter& parameter) { told += parameter.name + " "; }
    void Began(AnimatorStateGroup&) { told += "began "; }
    void Stayed(AnimatorStateGroup&) { told += "stayed "; }
    void Ceased(AnimatorStateGroup&) { told += "ceased "; }
};

// Sets up an animator and its manager. The controller gets its parameters and layers before the
// animator takes it, and the manager is added last, when the names and layers it uses exist.
class AnimatorManagerTest : public testing::Test {
protected:
    AnimatorManagerTest() {
        controller->AddBoolean("Aim");
        controller->AddInteger("Weapon");
        controller->AddNumber("Speed");
        controller->AddNumber("HandWeight", 0.5f);
        controller->AddTrigger("Dead");
        Engine::AnimatorLayer& legs = controller->AddLayer("Legs");
        // Setting Dead leads here from any state of this layer. The state then drives HandWeight
        // to 0.25, away from its default of 0.5.
        legs.FromAnywhere(legs.Add("Fall").Drive("HandWeight", 0.25f)).When("Dead");
        // Has the same name as a state of the other layer, to show that the group looks at its own
        // layer.
        legs.Add("Reload");
        Engine::AnimatorLayer& arms = controller->AddLayer("Arms");
        Engine::AnimatorState& idle = arms.Add("Idle");
        arms.Add("Reload", 0.5f).To(idle).After(1).Over(0.5f);
        arms.Add("Grenades.Throw", 0.5f).To(idle).After(1);
        animator.setController(controller);
        manager = &animator.object().Add<WalkerAnimator>();
    }
    static void Pass(double seconds) { Engine::World::Current().RunFrame(seconds); }
    // Empties the record as it returns it, so each check sees what was told since the one before.
    std::string Told() { return std::exchange(manager->told, ""); }

    const Engine::Ref<Engine::AnimatorController> controller = Engine::Assets::Create<Engine::AnimatorController>();
    Engine::Animator& animator = Engine::Object::Make().Add<Engine::Animator>();
    WalkerAnimator* manager;
};

TEST_F(AnimatorManagerTest, SteadyValuesReachTheAnimatorWhenTheyChange) {
    // The first value is told and sent even though the animator's own is false already. The second
    // true is neither, so Aim is told twice for three calls.
    manager->aim->setValue(false);
    manager->aim->setValue(true);
    manager->aim->setValue(true);
    manager->weapon->setValue(3);
    EXPECT_EQ(Told(), "Aim Aim Weapon ");
    EXPECT_TRUE(animator.boolean("Aim"));
    EXPECT_EQ(animator.integer("Weapon"), 3);

    // Changing the animator directly shows whether a call sends anything: an unchanged true
    // doesn't, so false remains.
    animator.setBoolean("Aim", false);
    manager->aim->setValue(true);
    EXPECT_FALSE(animator.boolean("Aim"));
    // Switching the manager off and on makes it forget what it has sent, so the same true goes out
    // again.
    manager->setEnabled(false);
    manager->setEnabled(true);
    manager->aim->setValue(true);
    EXPECT_TRUE(animator.boolean("Aim")) << "the first time after switching on";
    EXPECT_EQ(Told(), "Aim ");
}

TEST_F(AnimatorManagerTest, NumbersReachItEachTimeAndComeBackFromCurves) {
    manager->speed->setValue(2);
    // Set back behind the manager's back. Unlike a boolean, an unchanged number is sent again, but
    // it is told just once.
    animator.setNumber("Speed", 0);
    manager->speed->setValue(2);
    EXPECT_EQ(animator.number("Speed"), 2);
    EXPECT_EQ(Told(), "Speed ");
    // With damping, the animator moves only part of the way from 2 to 4, while the parameter holds
    // the target at once.
    manager->speed->SetValue(4, 1, 0.5f);
    EXPECT_GT(animator.number("Speed"), 2);
    EXPECT_LT(animator.number("Speed"), 4);
    EXPECT_EQ(manager->speed->value(), 4);
    // Reading back replaces the target with the number the animator has reached.
    manager->speed->UpdateValueFromAnimator(animator);
    EXPECT_EQ(manager->speed->value(), animator.number("Speed"));

    // The test doesn't ask for this value: the manager reads numbers driven by a curve back by
    // itself as frames pass.
    manager->dead->Set();
    Pass(0.1);
    Pass(0.1);
    EXPECT_EQ(manager->handWeight->value(), 0.25f);
}

TEST_F(AnimatorManagerTest, AllValuesCanBeHandedOverAgain) {
    manager->aim->setValue(true);
    manager->weapon->setValue(3);
    manager->speed->setValue(2);
    Pass(0.1);
    animator.object().setActive(false); // this resets the animator
    animator.object().setActive(true);
    // The values are sent after half a second, not at once: Aim is still false after 0.4 seconds
    // and true after 0.1 more. Nothing sets them anew, so they come from what the parameters
    // remember.
    manager->Recommit(0.5f);
    Pass(0.4);
    EXPECT_FALSE(animator.boolean("Aim"));
    Pass(0.1);
    EXPECT_TRUE(animator.boolean("Aim"));
    EXPECT_EQ(animator.integer("Weapon"), 3);
    EXPECT_EQ(animator.number("Speed"), 2);
}

TEST_F(AnimatorManagerTest, TellsWhenALayerIsInOneOfTheStates) {
    Pass(0.1);
    animator.CrossFade("Legs.Reload");
    Pass(0.1);
    EXPECT_EQ(Told(), "") << "it is another layer's";
    animator.CrossFade("Arms.Reload", 0.5f);
    Pass(0.1);
    // The group counts as entered while the fade towards its state is still running, and the first
    // frame tells both words.
    EXPECT_EQ(Told(), "began stayed ") << "already on the way";
    EXPECT_EQ(manager->GetActiveGroupNames(1), "Busy");
    EXPECT_EQ(manager->GetActiveGroupNames(0), "");
    Pass(0.1);
    EXPECT_EQ(Told(), "stayed ");
    for (int i = 0; i < 5; ++i) Pass(0.1);
    // Throws away what was told while Reload ran out, so that the next frame shows the silence
    // after it.
    Told();
    Pass(0.1);
    EXPECT_EQ(Told(), "");
    animator.CrossFade("Arms.Grenades.Throw");
    Pass(0.1);
    // Removing the state the layer is in ends the group's time at the next frame, though the
    // animator plays on. A second removal finds nothing and returns false.
    EXPECT_TRUE(manager->busy->RemoveState("Throw", "Grenades"));
    EXPECT_FALSE(manager->busy->RemoveState("Throw", "Grenades"));
    Pass(0.1);
    EXPECT_EQ(Told(), "began stayed ceased ");
}

TEST_F(AnimatorManagerTest, RefusesNamesThatAreEmptyOrTaken) {
    EXPECT_THROW(manager->CreateBooleanParameter(""), Engine::ArgumentError);
    // Names are shared between kinds: Weapon is an integer, yet it blocks a boolean.
    EXPECT_THROW(manager->CreateBooleanParameter("Weapon"), Engine::ArgumentError);
    // A group's name must be unique across layers, so layer 0 doesn't help. The next call fails
    // because the layers are just 0 and 1.
    EXPECT_THROW(manager->CreateStateGroup("Busy", 0), Engine::ArgumentError);
    EXPECT_THROW(manager->CreateStateGroup("Idle", 2), Engine::IndexError);
    EXPECT_THROW(manager->busy->AddState("Reload"), Engine::ArgumentError);
    // An empty outer name is refused, not taken as a missing one.
    EXPECT_THROW(manager->busy->AddState("Throw", ""), Engine::ArgumentError);
}

TEST_F(AnimatorManagerTest, ADestroyedManagerSendsNothing) {
    // Called directly, so that the object, its animator and the parameters can still be used
    // below.
    manager->Destroyed();
    manager->aim->setValue(true);
    manager->speed->setValue(1);
    manager->dead->Set();
    EXPECT_FALSE(animator.boolean("Aim"));
    EXPECT_EQ(animator.number("Speed"), 0);
    EXPECT_EQ(Told(), "");
}

} // namespace
