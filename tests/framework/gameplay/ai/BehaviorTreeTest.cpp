// Tests behaviour trees as a whole: passes, states, resets and errors.
#include "tests/framework/gameplay/ai/Puppet.h"

using namespace Olvex::Framework::AI;

namespace {

using BehaviorTreeTest = TreeTest;

// clang-format off
struct Guard : PuppetTree {
    // In state A, `walk` gets its turn when the `alarm` branch fails. In state B, `sit` lasts at
    // least 2 seconds and GoTo then leads back to A; `never` is there to show that nothing after
    // the change is called.
    States CreateTree() override {
        return {
            State("A").AtLeast(1).Of({
                When("alarm").Then(Act("shout")),
                Act("walk").OnFinish(&My::Finished),
            }),
            State("B").Of({
                Sequence("rest").Of({Act("sit").AtLeast(2).OnFinish(&My::Finished), GoTo("A"), Act("never")}),
            }),
        };
    }
};
// clang-format on

class GuardTest : public TreeTest {
protected:
    // With the alarm off and `walk` running, a pass normally reaches `walk` and leaves it
    // unfinished, which is the starting point of most tests below.
    GuardTest() {
        Use<Guard>();
        puppet.truths["alarm"] = false;
        puppet.answers["walk"] = Running;
    }
};

// Writes changes and passes into one string, so that a test can check their order as well as their
// number.
struct Listener : Engine::Component {
    std::string heard;
    void Changed(BehaviorTree&, const ChangeStateEventArgs& args) {
        heard += std::string(args.previousState) + ">" + std::string(args.nextState) + " ";
    }
    void Updated(IBehaviorTree&) { heard += "pass "; }
};

TEST_F(GuardTest, BetweenPassesOnlyRunningActionsAreCalled) {
    // The recorded calls read as follows: `alarm?` asks a condition, `walk` starts an action,
    // `walk+` calls it again while it runs, and `/reset` and `/finish` mark how it ended.
    EXPECT_EQ(Update(0.01), "alarm? walk");
    // 0.1 seconds after the first pass the next one isn't due, so only the running action is
    // called. Another 0.15 seconds make 0.25, and the condition is asked again.
    EXPECT_EQ(Update(0.1), "walk+");
    EXPECT_EQ(Update(0.15), "alarm?"); // in this update the action has already returned its result
    EXPECT_EQ(Update(), "alarm? walk+");

    puppet.answers["walk"] = Success;
    // The end of an action causes an update, but the action isn't called twice.
    EXPECT_EQ(Update(0.01), "walk+ alarm? walk/finish");
    // Nothing is running any more and no pass is due, so there is nothing to call.
    EXPECT_EQ(Update(0.01), "");
    puppet.answers["walk"] = Running;
    EXPECT_EQ(Update(), "alarm? walk");

    // Without continuous updates a running action is called only in passes. With an interval of 0
    // each update is a pass, even if no time has gone by.
    tree->continuousUpdate = false;
    EXPECT_EQ(Update(0.1), "");
    tree->updateTimeInterval = 0;
    EXPECT_EQ(Update(0), "alarm? walk+");
}

TEST_F(GuardTest, AHigherBranchDisplacesARunningAction) {
    for (const BehaviorResult shouting : {Running, Success}) {
        // Resetting in the second round also resets what the first round left running. TakeCalls
        // discards that call, so both rounds start with an empty record.
        tree->Reset();
        TakeCalls();
        puppet.truths["alarm"] = false;
        EXPECT_EQ(Update(), "alarm? walk");
        puppet.truths["alarm"] = true;
        puppet.answers["shout"] = shouting;
        EXPECT_EQ(Update(), "alarm? shout walk/reset");
        // A running `shout` is called again between passes, whereas one that succeeded at once
        // leaves nothing to call.
        EXPECT_EQ(Update(0.01), shouting == Running ? "shout+" : "");
    }
}

TEST_F(GuardTest, AChangeWaitsForTheMinimumTimeOfTheState) {
    Listener& listener = Engine::Object::Make().Add<Listener>();
    tree->stateChanged.Add(&listener, &Listener::Changed);
    tree->updated().Add(&listener, &Listener::Updated);
    EXPECT_EQ(tree->currentState(), nullptr);
    Update();
    // The running action is reset at the first update after the request, but state A has to last 1
    // second. The updates add up to 0.25, 0.75 and 1 second, and only the last one enters B.
    tree->ChangeState("B");
    tree->ChangeState("A"); // the current state: this doesn't cancel the change
    EXPECT_EQ(Update(0.25), "walk/reset");
    EXPECT_EQ(Update(0.5), "");
    EXPECT_EQ(Update(0.25), "sit");
    // The first change has an empty previous state, hence the leading `>`. The updates spent
    // waiting for the change don't count as passes.
    EXPECT_EQ(listener.heard, ">A pass A>B pass ");
}

TEST_F(GuardTest, AnActionLastsItsMinimumAndAChangeEndsThePass) {
    // Before the first pass there is no state to wait for, so the tree starts in B without
    // touching A.
    tree->ChangeState("B");
    EXPECT_EQ(Update(), "sit");
    // `sit` has returned its result but is kept Running until its 2 seconds are over, and it isn't
    // called again meanwhile. After 1.75 seconds it still lasts; the next update completes it.
    EXPECT_EQ(Update(1.75), "");
    EXPECT_EQ(outcome(), Running);
    EXPECT_EQ(Update(), "sit/finish");
    EXPECT_EQ(outcome(), Success);
    EXPECT_EQ(Update(0), "alarm? walk");
}

TEST_F(GuardTest, AnUnknownStateIsRefusedAndCancelsTheChange) {
    EXPECT_THROW(tree->ChangeState("C"), Engine::ArgumentError);
    EXPECT_EQ(Update(), "alarm? walk"); // the first state
    tree->ChangeState("B");
    EXPECT_THROW(tree->ChangeState("C"), Engine::ArgumentError);
    // `walk+` after 2 seconds shows that the refused request also removed the pending change to B:
    // otherwise `walk` would have been reset and `sit` started.
    EXPECT_EQ(Update(2), "alarm? walk+");
}

TEST_F(GuardTest, AHandlerThatThrowsFailsItsNodeAndIsLogged) {
    // The exception counts as a failed condition, so the pass goes on to `walk`.
    puppet.during["alarm?"] = [] { throw Engine::Error("deaf"); };
    puppet.during["walk"] = [&] { tree->Update(); }; // ignored within an update, and must not hide the exception
    EXPECT_EQ(Update(), "alarm? walk");
    EXPECT_NE(logged().find("deaf"), std::string::npos);

    // This replaces all handlers set before. The failure of `walk` between passes causes a pass at
    // once, in which `walk` isn't tried a second time, so the state as a whole fails.
    puppet.during = {{"walk+", [] { throw Engine::Error("lame"); }}};
    EXPECT_EQ(Update(0.01), "walk+ alarm?");
    EXPECT_EQ(tree->currentState()->result(), Failure);
    EXPECT_NE(logged().find("lame"), std::string::npos);
}

TEST_F(GuardTest, TheNextUnitInheritsNothingFromAPooledTree) {
    Update();
    tree->ChangeState("B");
    // The second Reset adds no call, because `walk` has already been reset. The requested change
    // to B is dropped too, so the next pass begins in A.
    tree->Reset();
    tree->Reset();
    EXPECT_EQ(TakeCalls(), "walk/reset");
    EXPECT_EQ(Update(2), "alarm? walk"); // the change has to wait, so this is still the old state

    tree->ChangeState("B");
    EXPECT_EQ(Update(), "walk/reset sit");
    tree->Reset(); // while `sit` still has to run for its minimum time
    // The new puppet has no answers set, so its `alarm` is true and `shout` is called. The old
    // puppet gets only the reset of `sit`; everything later goes to the new one.
    Puppet& next = Engine::Object::Make().Add<Puppet>();
    tree->controller = &next;
    EXPECT_EQ(Update(), "sit/reset");
    tree->ChangeState("B");
    Update(1);
    EXPECT_EQ(next.calls, "alarm? shout sit");
}

TEST_F(GuardTest, ATreeCanBeResetAfterTheEndOfItsController) {
    Update();
    // `walk` is still running here, so Reset has an action to end but no controller left to call.
    // The frame in between lets the destruction take effect first.
    puppet.object().Destroy();
    Engine::World::Current().RunFrame(0.1);
    tree->Reset();
    EXPECT_EQ(logged(), "");
}

// clang-format off
struct Busy : PuppetTree {
    // The test shares this key with the tree, so it can check from outside whether the tree has
    // given it back.
    std::shared_ptr<AccessKey> key;
    explicit Busy(std::shared_ptr<AccessKey> key) : key(key) {}
    States CreateTree() override {
        return {
            State("A").Of({
                Holding("turn", key).Then(Concurrent("both").Of({
                    Act("run"),
                    Sequence("steps").Of({Test("ready"), Act("first").OnFinish(&My::Finished), Act("second")}),
                    Act("last"),
                })),
            }),
        };
    }
};
// clang-format on

TEST_F(BehaviorTreeTest, AHandlerMayResetOrDropItsTree) {
    // The calls of a complete pass. In the cases below, a reset within a handler ends the pass at
    // that point: no later node is called, and the actions that were already running are reset.
    const std::string whole = "run ready? first first/finish second last";
    const struct {
        std::string during, calls;
    } cases[] = {
        {"ready?", "run ready? run/reset"},
        {"first", "run ready? first run/reset"},
        {"first/finish", "run ready? first first/finish run/reset"},
        {"run+", whole + " run+ run/reset second/reset"}, // in a frame without an update of the tree
    };
    // With a limit of 1, the Lock further down succeeds only if the tree has released the key.
    const auto key = std::make_shared<CounterLimitAccessKey>("key", 1);
    puppet.answers = {{"run", Running}, {"second", Running}};
    for (const auto& each : cases) {
        for (const bool drop : {false, true}) {
            SCOPED_TRACE(each.during + (drop ? " dropped" : ""));
            Use<Busy>(key);
            // The handler runs inside the tree's own Update. Setting `tree` to null there drops
            // the fixture's reference while that call is still under way.
            puppet.during = {{each.during, [&] {
                                  tree->Reset();
                                  if (drop) tree = nullptr;
                              }}};
            tree->Update();
            // The first Update starts `run`, and only the second one calls it as `run+`. No frame
            // lies between them, so no new pass is due.
            if (each.during == "run+") tree->Update();
            EXPECT_EQ(TakeCalls(), each.calls);
            ASSERT_TRUE(key->Lock());
            key->Unlock();
            if (drop) continue;
            // Otherwise the handler would reset the tree again in the following pass, which has to
            // run completely.
            puppet.during.clear();
            EXPECT_EQ(Update(), whole);
        }
    }
    EXPECT_EQ(logged(), "");
}

TEST_F(GuardTest, AHandlerOfResetMayResetTheTreeOrThrow) {
    Update();
    // The inner Reset discards the change that caused the outer reset. `walk/reset` is therefore
    // called once, and the tree starts again in A instead of going to B.
    puppet.during["walk/reset"] = [&] { tree->Reset(); };
    tree->ChangeState("B");
    EXPECT_EQ(Update(1), "walk/reset");
    EXPECT_EQ(Update(), "alarm? walk");

    // An exception while resetting is logged but doesn't hold up the change, so `sit` still starts
    // in the same update.
    puppet.during["walk/reset"] = [] { throw Engine::Error("stuck"); };
    tree->ChangeState("B");
    EXPECT_EQ(Update(), "walk/reset sit");
    EXPECT_NE(logged().find("stuck"), std::string::npos);
}

TEST_F(BehaviorTreeTest, APassExecutesNoMoreLinksThanTheBufferHolds) {
    struct Long : PuppetTree {
        States CreateTree() override {
            auto steps = Sequence("steps").Of({Test("step")});
            // Each Of appends to the same sequence. One Test and 199 repetitions of it make 200
            // steps, too many for the buffer at its initial length, so the pass fails and logs the
            // reason.
            for (int i = 1; i < 200; ++i) steps.Of({Again("step")});
            return {State("A").Of({steps})};
        }
    };
    Use<Long>();
    Update();
    EXPECT_EQ(outcome(), Failure);
    EXPECT_NE(logged().find("ExecutionSequence buffer is low"), std::string::npos);

    // The limit is static and is raised before Use makes the new tree. 201 links are enough for
    // the 200 steps and the sequence around them.
    BehaviorTreeStatus::maxSequenceLength = 201;
    Use<Long>();
    Update();
    EXPECT_EQ(outcome(), Success);
}

TEST_F(GuardTest, LogsTheLastPass) {
    puppet.truths["alarm"] = true;
    puppet.answers["shout"] = Failure;
    Update();
    tree->status().LogExecutionSequence();
    tree->status().LogExecutionSequenceTree();
    // The plain list counts from 1, the tree from 0 with one more tab for each level. `alarm` was
    // true but is listed as a failure, because a decorator takes on the result of its child
    // `shout`.
    EXPECT_EQ(logged(),
              "1 - alarm : Failure\n2 - shout : Failure\n3 - walk : Running\n"
              "0 - \talarm : Failure\n1 - \t\tshout : Failure\n2 - \twalk : Running\n");
}

// ---- Writing a tree ----

TEST_F(BehaviorTreeTest, MistakesInATreeShowWhenItIsMade) {
    struct Faulty : PuppetTree {
        int fault;
        explicit Faulty(int fault) : fault(fault) {}
        States CreateTree() override {
            switch (fault) {
                case 0:
                    return {};
                case 1:
                    return {State("B")};
                case 2:
                    return {State("A"), State("A")};
                case 3:
                    return {State("A").Of({Act("")})};
                case 4:
                    return {State("A").Of({GoTo("B")})};
                case 5:
                    return {State("A").Of({Again("x"), Act("x")})};
                case 6:
                    return {State("A").Of({Act("x"), Test("x"), Again("x")})};
                default:
                    return {State("A").Of({Holding("x", nullptr)})};
            }
        }
    };
    // The number runs in step with the messages below, so a new case needs its message at the same
    // position.
    int fault = 0;
    for (const std::string message :
         {"You must provide at least one valid state", "Invalid state", "Two states are named A",
          "Invalid Behavior name", "PuppetTree has no state B", "PuppetTree has no earlier node x",
          "PuppetTree has several nodes x", "Accesskey is null."}) {
        try {
            // The number goes up before the constructor throws, so the next round tests the next
            // mistake. Reaching the line after this one means that the mistake went unnoticed.
            Use<Faulty>(fault++);
            ADD_FAILURE() << message;
        } catch (const Engine::Error& error) {
            EXPECT_EQ(error.what(), message);
        }
    }
}

// The tree is written against this interface and knows nothing of the component that implements
// it.
struct IWalker {
    virtual ~IWalker() = default;
    virtual bool IsAim(const BehaviorParameterCollection& parameters) const = 0;
    virtual BehaviorResult Wait(bool begin, const BehaviorParameterCollection& parameters) = 0;
    virtual BehaviorResult Settle(Action& sender, bool begin, const BehaviorParameterCollection&) = 0;
};

struct Walker : Engine::Component, IWalker {
    bool aims = false;
    std::vector<float> waits;

    bool IsAim(const BehaviorParameterCollection& parameters) const override {
        // The handler compares its parameter with `aims`, so one method serves both branches:
        // `true` asks for aiming and `false` for resting.
        return parameters.Get<bool>("aim") == aims;
    }
    BehaviorResult Wait(bool, const BehaviorParameterCollection& parameters) override {
        // Recording the duration shows which node's parameters reached the handler.
        waits.push_back(parameters.Get<float>("Duration"));
        return BehaviorResult::Running;
    }
    BehaviorResult Settle(Action& sender, bool, const BehaviorParameterCollection&) override {
        // The minimum is set while the action runs, and it keeps the action going for 0.5 seconds
        // although Success is returned at once.
        sender.minDuration = 0.5f;
        return BehaviorResult::Success;
    }
};

// clang-format off
struct WalkerTree : BehaviorTreeFor<IWalker> {
    // `IsAim` and `Wait` each appear in several places with different parameters. Again refers to
    // an earlier node by its name, while `Watch` is a node of its own with the same handler as
    // `Wait`.
    std::string_view name() const override { return "WalkerTree"; }
    std::string_view defaultState() const override { return "Wait"; }
    States CreateTree() override {
        return {
            State("Wait").Of({
                Sequence("Aiming").Of({
                    Check("IsAim", &My::IsAim).With("aim", true),
                    Do("Settle", &My::Settle),
                    Do("Wait", &My::Wait).With("Duration", 1.0f),
                }),
                Sequence("Resting").Of({
                    Again("IsAim").With("aim", false),
                    Concurrent("Both").Of({
                        Again("Wait").With("Duration", 2.0f),
                        Do("Watch", &My::Wait).With("Duration", 3.0f),
                    }),
                }),
            }),
        };
    }
};
// clang-format on

TEST_F(BehaviorTreeTest, ParametersBelongToThePlaceOfANode) {
    Walker& walker = Engine::Object::Make().Add<Walker>();
    const auto brain = BehaviorTree::Make<WalkerTree>();
    brain->controller = &walker;
    const auto update = [&](double seconds) {
        Engine::World::Current().RunFrame(seconds);
        brain->Update();
        // Returns the recorded durations and empties the list, so each update is checked by
        // itself.
        return std::exchange(walker.waits, {});
    };
    // `aims` is false, so the first sequence fails at `IsAim` with true. The second one passes
    // with false and starts both waits, with 2 and 3 seconds.
    EXPECT_EQ(update(0.25), (std::vector{2.0f, 3.0f}));
    EXPECT_EQ(update(0.01), (std::vector{2.0f, 3.0f})); // also in frames without an update
    // `Settle` starts in the first of these updates and is over 0.5 seconds later, in the third.
    // Only then does `Wait` follow, with the 1 second of this place.
    walker.aims = true;
    EXPECT_TRUE(update(0.25).empty());
    EXPECT_TRUE(update(0.25).empty()); // as long as the handler has asked for
    EXPECT_EQ(update(0.25), std::vector{1.0f});
    EXPECT_EQ(logged(), "");
}

} // namespace
