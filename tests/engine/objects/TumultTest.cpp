// Components that do random things to each other: each must still get its steps in the right order, and nothing may be
// left over.
#include <gtest/gtest.h>

#include <random>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace {

// Lets a crowd of components play random tricks on each other from within their own steps,
// routines and event calls, and checks that each still passes through its states in order. Steps
// lead to Play, which may run a trick, which may cause further steps, so calls nest up to a fixed
// depth. The seed of the dice determines the rolls of a round. Each round ends the world and then
// expects no living component and no routine.
std::mt19937 dice;
size_t Roll(size_t sides) { return dice() % sides; }

constexpr size_t Crowd = 150;
constexpr int DeepestTrick = 6; // how deeply the actions can be nested
int living = 0;
int depth = 0;
int tricksLeft = 0;
// The refs become null when their objects are destroyed; the test removes such entries after each
// frame, and Play copes with them until then.
std::vector<Ref<Object>> everybody;
Event<> bell;

// Does something to itself or another component in each of its steps.
class Rascal : public Component {
public:
    Rascal() { ++living; }
    // Only the base is copied: state_, started_ and work keep their initial values, so a copy has
    // to go through all its steps itself.
    Rascal(const Rascal& other) : Component(other) { ++living; }
    ~Rascal() override {
        --living;
        // A component may go without ever having been created, as in a sleeping copy, but once
        // created it must have got Destroyed first.
        EXPECT_TRUE(state_ == Made || state_ == Ended);
    }

    void Created() override { Enter(Made, Off); }
    void Enabled() override { Enter(Off, On); }
    void Started() override {
        EXPECT_FALSE(std::exchange(started_, true));
        Step();
    }
    void PhysicsStep() override { Step(); }
    void FrameStep() override { Step(); }
    void LateStep() override { Step(); }
    void FrameDrawn() override { Step(); }
    void Disabled() override { Enter(On, Off); }
    void Destroyed() override { Enter(Off, Ended); }
    void PauseChanged(bool) override { Play(); }
    void Ring() { Play(); }
    Routine Work(size_t kind);

    RoutineId work;

private:
    enum State { Made, Off, On, Ended };

    void Enter(State from, State to) {
        EXPECT_EQ(state_, from);
        // The state must change before Play, because a trick can bring the next step of this same
        // component while this call is still running.
        state_ = to;
        Play();
    }
    void Step() {
        EXPECT_TRUE(state_ == On && started_ && running() && object().activeInTree() && !doomed());
        Play();
    }
    void Play();

    State state_ = Made;
    bool started_ = false;
};

void Grow(Object& object, size_t levels) {
    for (size_t i = Roll(3) + 1; i > 0; --i) object.Add<Rascal>();
    // At level 0 no children are made, which also keeps the unsigned levels - 1 from wrapping
    // around.
    for (size_t i = levels ? Roll(3) : 0; i > 0; --i) Grow(object.MakeChild(), levels - 1);
    everybody.push_back(&object);
}

void Welcome(Object& copy) { everybody.push_back(&copy); }

using Trick = void (*)(Rascal& self, Rascal& other);
constexpr Trick Tricks[] = {
    [](Rascal& self, Rascal&) { self.object().setActive(!self.object().active()); },
    [](Rascal&, Rascal& other) { other.object().setActive(!other.object().active()); },
    [](Rascal&, Rascal& other) { other.setEnabled(!other.enabled()); },
    [](Rascal& self, Rascal& other) { self.object().setParent(&other.object()); },
    [](Rascal& self, Rascal& other) { other.object().setParent(&self.object()); },
    [](Rascal& self, Rascal&) { self.object().setParent(nullptr); },
    [](Rascal& self, Rascal&) { self.object().MoveLast(); },
    [](Rascal& self, Rascal&) { self.object().SurviveSceneChanges(); },
    [](Rascal& self, Rascal&) { self.object().Destroy(); },
    [](Rascal&, Rascal& other) { other.object().Destroy(); },
    [](Rascal&, Rascal& other) { other.Destroy(); },
    [](Rascal& self, Rascal&) { self.object().Add<Rascal>(); },
    [](Rascal& self, Rascal&) { Welcome(self.object().Copy()); },
    [](Rascal& self, Rascal& other) { Welcome(self.object().Copy(other.object())); },
    [](Rascal& self, Rascal&) { Welcome(self.object().CopyAsleep()); },
    [](Rascal& self, Rascal&) { self.work = self.Start(self.Work(Roll(5))); },
    [](Rascal& self, Rascal& other) { self.Stop(other.work); },
    [](Rascal&, Rascal& other) { other.StopRoutines(); },
    [](Rascal& self, Rascal&) { bell.Add(&self, &Rascal::Ring); },
    [](Rascal& self, Rascal&) { bell.Remove(&self, &Rascal::Ring); },
    [](Rascal&, Rascal&) { bell(); },
    [](Rascal&, Rascal&) { Scenes::Load("Yard", Roll(2) ? SceneLoadMode::Replace : SceneLoadMode::Beside); },
    [](Rascal&, Rascal&) { Scenes::Unload("Yard"); },
};

void Rascal::Play() {
    // One call in eight goes on, and only within the limits for depth, number of tricks and crowd;
    // without these, copies and nested calls could grow without end.
    if (Roll(8) || depth == DeepestTrick || tricksLeft == 0 || everybody.size() > Crowd) return;
    --tricksLeft;
    ++depth;
    // This reference is read only before the trick, since a trick may add to everybody and so move
    // its elements.
    const Ref<Object>& someone = everybody[Roll(everybody.size())];
    Rascal* other = someone ? someone->Find<Rascal>() : nullptr;
    try {
        Tricks[Roll(std::size(Tricks))](*this, other ? *other : *this);
    } catch (const InvalidOperation&) { // for example if an object should become the child of its own child
    }
    --depth;
}

Routine Rascal::Work(size_t kind) {
    struct Tidy {
        Ref<Rascal> who;
        // Runs at the end of the routine and also when it is stopped, so tricks happen even while
        // its local variables are being destroyed. The component must still exist then.
        ~Tidy() { who->Play(); }
    };
    const Tidy tidy{this};
    for (int i = 0; i < 3; ++i) {
        if (kind == 0) co_await NextFrame();
        if (kind == 1) co_await EndOfFrame();
        if (kind == 2) co_await NextPhysicsStep();
        if (kind == 3) co_await Until([this] { return Play(), Roll(3) == 0; });
        // Roll(4) gives 0 to 3, so the inner routine can't be of kind 4 and the nesting stops
        // after one level.
        if (kind == 4) co_await Work(Roll(4));
        Play();
    }
}

TEST(Tumult, LeavesEverythingInOrder) {
    Log::setEcho(false);
    Scenes::Register("Yard", [] {
        Grow(Object::Make(), 3);
        Grow(Object::Make(), 2);
    });
    // Stops at the first seed that fails, which the scoped trace then names.
    for (unsigned seed = 0; seed < 200 && !HasFailure(); ++seed) {
        SCOPED_TRACE(seed);
        dice.seed(seed);
        tricksLeft = 3000;
        Scenes::Load("Yard");
        for (int frame = 0; frame < 60; ++frame) {
            World::Current().RunFrame(0.02);
            std::erase_if(everybody, [](const Ref<Object>& each) { return !each; });
            if (frame % 20 == 0) World::Current().NotifyPause(true);
            if (everybody.size() < 5) Scenes::Load("Yard");
        }
        World::Current().End();
        EXPECT_EQ(living, 0);
        EXPECT_EQ(World::Current().routines().count(), 0u);
        // Cleared only after End, because components still play during their last steps and pick
        // from this list; Roll(0) would divide by zero.
        everybody.clear();
        bell.Clear();
    }
}

} // namespace
