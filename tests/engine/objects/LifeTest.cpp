// Tests the life of components: creation, frame steps, activation and destruction.
#include <gtest/gtest.h>

#include "engine/base/Log.h"
#include "engine/objects/Scene.h"
#include "tests/engine/objects/Traces.h"

using namespace Engine;

namespace {

// Nothing in a template takes part in the world: the traces begin with the steps of its copies.
// The ids can therefore be set after Add and are copied along.
Object& MakeTree() {
    return Templates::Make([] {
        Object& top = Object::Make("top");
        top.Add<Tracing>().id = "1";
        top.Add<Tracing>().id = "2";
        top.MakeChild("below").Add<Tracing>().id = "3";
    });
}

TEST(Life, StepsOfATreeComeInOrder) {
    Object& top = MakeTree().Copy();
    // Each kind of step runs through the whole tree, parents before children, before the next kind
    // begins. When one component is enabled, all those created with it exist already.
    EXPECT_EQ(TakeTrace(), "1C 2C 3C 1E 2E 3E ");
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "1S 2S 3S 1f 2f 3f 1l 2l 3l ");
    top.Child("below")->setActive(false);
    RunFrames(1);
    // Switching off takes effect at once, so 3D comes before the steps of the frame. Switching on
    // again brings another E, but no second C or S.
    EXPECT_EQ(TakeTrace(), "3D 1f 2f 1l 2l ");
    top.Child("below")->setActive(true);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "3E 1f 2f 3f 1l 2l 3l ");
    top.Destroy();
    RunFrames(1);
    // Everything is disabled before anything is destroyed, and the frame in which the tree goes
    // has no f or l for it.
    EXPECT_EQ(TakeTrace(), "1D 2D 3D 1X 2X 3X ");
}

class Quitter : public Tracing {
public:
    // Inside this class the enumerators Component and Object hide the engine's types of the same
    // names.
    enum How { Component, Object, DestroyObject, DestroyComponent, Throw } how = Component;

    void Created() override {
        Say("C");
        switch (how) {
            case Component:
                return setEnabled(false);
            case Object:
                return object().setActive(false);
            case DestroyObject:
                return object().Destroy();
            case DestroyComponent:
                return Destroy();
            case Throw:
                throw std::runtime_error("bad");
        }
    }
};

TEST(Life, AComponentMayEndItselfWhenCreated) {
    // One that switches itself off in Created is never enabled, so no E follows, and no D when it
    // is destroyed. An exception does not switch it off: the component goes on with all later
    // steps.
    const std::pair<Quitter::How, const char*> cases[] = {{Quitter::Component, "qC "},
                                                          {Quitter::Object, "qC "},
                                                          {Quitter::DestroyObject, "qC qX "},
                                                          {Quitter::DestroyComponent, "qC qX "},
                                                          {Quitter::Throw, "qC qE qS qf ql "}};
    for (const auto& [how, expected] : cases) {
        Object& object = Object::Make();
        // The function passed to Add runs before Created, which already needs to know how. Setting
        // it on the result of Add would be too late. The binding is captured as a new variable,
        // because C++17 does not allow capturing it directly.
        object.Add<Quitter>([how = how](Quitter& quitter) {
            quitter.id = "q";
            quitter.how = how;
        });
        RunFrames(1);
        EXPECT_EQ(TakeTrace(), expected);
        // Some cases leave a living component behind. Ending the world and dropping what that
        // traces keeps it out of the next case.
        World::Current().End();
        TakeTrace();
    }
}

class Spawner : public Tracing {
public:
    Ref<Object> what;

    void FrameStep() override {
        Say("f");
        // The reference is emptied before the copy is made, so the spawner makes one copy only and
        // not one in every frame.
        if (what) std::exchange(what, nullptr)->Copy();
    }
};

TEST(Life, WhatIsMadeInAFrameIsSteppedFromTheNextOn) {
    Object& spawned = Templates::Make([] { Object::Make().Add<Tracing>().id = "t"; });
    Object::Make().Add<Spawner>([&](Spawner& spawner) {
        spawner.id = "s";
        spawner.what = &spawned;
    });
    RunFrames(1);
    // The copy is created and enabled within sf, but gets neither f nor l in this frame, although
    // the spawner's own l is still to come. Its S waits for the next frame, before any f.
    EXPECT_EQ(TakeTrace(), "sC sE sS sf tC tE sl ");
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "tS sf tf sl tl ");
}

class Grower : public Tracing {
public:
    void Created() override {
        Say("C");
        object().Add<Tracing>([](Tracing& added) { added.id = "g"; });
    }
};

TEST(Life, ComponentsAddedWhileCreatingJoinIn) {
    Object& grower = Templates::Make([] { Object::Make().Add<Grower>().id = "G"; });
    grower.Copy();
    RunFrames(1);
    // The added component is created while G is still in its own Created, so gC follows GC. In all
    // later steps g comes before G.
    EXPECT_EQ(TakeTrace(), "GC gC gE GE gS GS gf Gf gl Gl ");
}

TEST(Life, WhatIsSwitchedOnAgainInAFrameIsSteppedFromTheNextOn) {
    Object& object = Object::Make();
    object.Add<Tracing>();
    RunFrames(1);
    object.setActive(false);
    Object::Make().Add<Acting>().Set("f", [&] { object.setActive(true); });
    RunFrames(1);
    // The first five letters are the first frame, D is the switching off, and C E is the new
    // Acting. In the second frame the second E falls between f and l of the Acting, and the object
    // switched on gets no step of its own.
    EXPECT_EQ(TakeTrace(), "C E S f l D C E S p p p p p f E l d ");
}

TEST(Life, WhatEndsItselfWhenSwitchedOnAgainIsNotStepped) {
    Object& object = Object::Make();
    Acting& acting = object.Add<Acting>();
    RunFrames(1);
    object.setActive(false);
    TakeTrace();
    // The action is set while the object is inactive and its trace has been taken. What follows is
    // therefore one E, then D and X, without f or l in between.
    acting.Set("E", [&] { object.Destroy(); });
    object.setActive(true);
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "E D X ");
}

TEST(Life, StepsMayMoveObjectsWhileTheirTreeIsSwitchedOn) {
    for (const char* step : {"C", "E"}) {
        for (const bool leaves : {false, true}) {
            Object& top = Object::Make();
            top.setActive(false);
            Object& mover = top.MakeChild();
            // The mover changes the list of children while the tree is being walked, either by
            // leaving it or by going to its end. In all four cases it must not be visited twice,
            // and its sibling must not be skipped.
            mover.Add<Acting>().Set(step, [&] { leaves ? mover.setParent(nullptr) : mover.MoveLast(); });
            top.MakeChild().Add<Tracing>().id = "2";
            top.setActive(true);
            EXPECT_EQ(TakeTrace(), "C 2C E 2E ");
        }
    }
}

TEST(Life, ASleepingCopyIsCreatedAndWaitsToBeEnabled) {
    Object& copy = MakeTree().CopyAsleep();
    // A sleeping copy gets its C at once. This differs from components added to an object that is
    // already inactive, which are created only when it is switched on.
    EXPECT_EQ(TakeTrace(), "1C 2C 3C ");
    EXPECT_FALSE(copy.active());
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "");
    copy.setActive(true);
    EXPECT_EQ(TakeTrace(), "1E 2E 3E ");
}

TEST(Life, MovingUnderAnInactiveParentSwitchesOff) {
    Object& top = MakeTree().Copy();
    Object& attic = Object::Make("attic");
    attic.setActive(false);
    TakeTrace();
    top.setParent(&attic);
    EXPECT_EQ(TakeTrace(), "1D 2D 3D ");
    top.setParent(nullptr);
    EXPECT_EQ(TakeTrace(), "1E 2E 3E ");
    // A parent cannot go below its own child, since the tree would become a ring.
    EXPECT_THROW(top.setParent(top.Child("below")), InvalidOperation);
}

class Heir : public Tracing {
public:
    Ref<Object> other;

    void Destroyed() override {
        Say("X");
        // The two objects in the next test destroy each other from here, so Destroy must accept an
        // object that is already going without starting over.
        if (other) other->Destroy();
    }
};

TEST(Life, EverythingThatGoesCanBeReachedUntilAllHaveSaidGoodbye) {
    Object& first = Object::Make("first");
    Object& second = Object::Make("second");
    first.Add<Heir>().other = &second;
    second.Add<Heir>().other = &first;
    const Ref<Object> keptFirst = &first;
    const Ref<Object> keptSecond = &second;
    first.Destroy();
    // Destroy only marks the object. References to it hold until the frame has ended it, and then
    // count as empty and throw when used.
    EXPECT_TRUE(keptFirst);
    RunFrames(1);
    EXPECT_FALSE(keptFirst);
    EXPECT_FALSE(keptSecond);
    EXPECT_THROW((void)keptFirst->name, NullReference);
}

TEST(Life, WhatGoesMayDestroyWhatItHolds) {
    Object& pool = Object::Make("pool");
    Object& pooled = pool.MakeChild("pooled");
    pooled.Add<Tracing>().id = "p";
    pool.Add<Heir>().other = &pooled;
    TakeTrace();
    pool.Destroy();
    RunFrames(2);
    // The pooled object goes along as a child and is destroyed once more by its parent's X. Its
    // own D and X must still come once each. The second frame would show a late repetition.
    EXPECT_EQ(TakeTrace(), "D pD X pX ");
}

TEST(Life, WhatLeavesATreeThatGoesLivesOn) {
    const auto leaves = [](Object& child) { child.setParent(nullptr); };
    for (const bool atTheEnd : {false, true}) {
        Object& top = Object::Make();
        Acting& parent = top.Add<Acting>();
        Object& child = top.MakeChild();
        child.Add<Tracing>().id = "1";
        top.MakeChild().Add<Tracing>().id = "2";
        RunFrames(1);
        top.Destroy();
        // The child leaves either before the frame that ends its old parent or in the middle of
        // it, when the parent is being disabled.
        atTheEnd ? parent.Set("D", [&] { leaves(child); }) : leaves(child);
        RunFrames(1);
        // The two cases may differ in the frame of the change, so its trace is dropped. From the
        // next one on, the child must be stepped as usual and its former sibling must be gone.
        TakeTrace();
        RunFrames(1);
        EXPECT_EQ(TakeTrace(), "1f 1l ");
        child.Destroy();
        RunFrames(1);
        EXPECT_EQ(TakeTrace(), "1D 1X ");
    }
}

TEST(Life, WhatGoesMayMoveUnderWhatGoesToo) {
    Object& first = Object::Make();
    Object& second = Object::Make();
    // The first object moves below the second in its very last step, while both are going. It must
    // be ended once and not again as a child of the second.
    first.Add<Acting>().Set("X", [&] { first.setParent(&second); });
    first.Destroy();
    second.Destroy();
    TakeTrace();
    RunFrames(1);
    EXPECT_EQ(TakeTrace(), "D X ");
    // Two new objects follow, of which only one is destroyed. Nothing left over from the move may
    // take the other one along.
    const Ref<Object> one = &Object::Make();
    const Ref<Object> other = &Object::Make();
    one->Destroy();
    RunFrames(1);
    EXPECT_FALSE(one);
    EXPECT_TRUE(other);
}

TEST(Life, NobodyKeepsHoldOfWhatIsBeingDestroyed) {
    // It is static because a local class cannot use the automatic variables of the function around
    // it.
    static Ref<Component> kept;
    class Last : public Component {
    public:
        // The reference is taken while the component is already in its destructor. It has to count
        // as empty afterwards instead of pointing to freed memory.
        ~Last() override { kept = this; }
    };
    Object& object = Object::Make();
    object.Add<Last>();
    object.Destroy();
    RunFrames(1);
    EXPECT_FALSE(kept);
}

TEST(Life, AnExceptionInAStepIsLoggedAndTheOthersGoOn) {
    class Bad : public Component {
    public:
        void FrameStep() override { throw FormatError("bad step"); }
    };
    Log::setEcho(false);
    Object& object = Object::Make();
    object.Add<Bad>();
    object.Add<Tracing>();
    RunFrames(2);
    EXPECT_EQ(TakeTrace(), "C E S f l f l ");
    // There is one message for each of the two frames: a component that throws stays enabled and
    // is stepped again. The other component of the same object misses nothing.
    EXPECT_EQ(Log::recent().size(), 2u);
    EXPECT_EQ(Log::recent()[0].message, "bad step");
}

} // namespace
