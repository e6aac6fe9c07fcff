// Tests the nodes of behaviour trees one by one.
#include "tests/framework/gameplay/ai/Puppet.h"

using namespace Olvex::Framework::AI;

namespace {

using NodesTest = TreeTest;

// ---- Conditions and decorators ----

TEST_F(NodesTest, AReversedConditionSucceedsOnFalse) {
    struct Tree : PuppetTree {
        // Conditions are true unless a test says otherwise. `near` is true at first, so its
        // reversal fails and `else` gets its turn; once it is false the reversal succeeds and ends
        // the pass.
        States CreateTree() override { return {State("A").Of({Test("near").Reversed(), Act("else")})}; }
    };
    Use<Tree>();
    EXPECT_EQ(Update(), "near? else");
    puppet.truths["near"] = false;
    EXPECT_EQ(Update(), "near?");
}

TEST_F(NodesTest, ADecoratorIsNotAskedWhileItsChildRuns) {
    struct Tree : PuppetTree {
        States CreateTree() override { return {State("A").Of({When("near").NeverFails().Then(Act("hit"))})}; }
    };
    Use<Tree>();
    puppet.answers["hit"] = Running;
    EXPECT_EQ(Update(), "near? hit");
    EXPECT_EQ(outcome(), Running);
    // The condition is now false, yet the running `hit` goes on without a new question. Its
    // failure is turned into Success, and so is the failure of the condition in the pass after it.
    puppet.truths["near"] = false;
    puppet.answers["hit"] = Failure;
    EXPECT_EQ(Update(), "hit+");
    EXPECT_EQ(outcome(), Success);
    EXPECT_EQ(Update(), "near?");
    EXPECT_EQ(outcome(), Success);
}

TEST_F(NodesTest, TheFirstChangeOfAPassCounts) {
    struct Tree : PuppetTree {
        States CreateTree() override {
            return {State("A").Of({Sequence("s").Of({GoTo("A"), Act("on"), When("late").Then(GoTo("B"))})}),
                    State("B").Of({Act("b")}), State("C").Of({Act("c")})};
        }
    };
    Use<Tree>();
    // The handler asks for C before the decorated GoTo asks for B in the same pass. The earlier
    // request wins, and the next update starts C even with no time passed.
    puppet.during["late?"] = [&] { tree->ChangeState("C"); };
    EXPECT_EQ(Update(), "on late?"); // changing to the current state has no effect
    EXPECT_EQ(outcome(), Success);
    EXPECT_EQ(Update(0), "c");
}

struct Turret : PuppetTree {
    std::shared_ptr<AccessKey> key;
    explicit Turret(std::shared_ptr<AccessKey> key) : key(key) {}
    States CreateTree() override {
        // `jammed` is true by default, so its reversal fails and the turret tries to fire. Setting
        // it to false makes the first node succeed, which interrupts a running `fire`.
        return {State("A").Of({Test("jammed").Reversed(), Holding("turn", key).Then(Act("fire"))})};
    }
};

TEST_F(NodesTest, TreesTakeTurnsWithACounterKey) {
    const auto key = std::make_shared<CounterLimitAccessKey>("key", 2);
    puppet.answers["fire"] = Running;
    std::vector<std::shared_ptr<PuppetTree>> trees;
    for (int i = 0; i < 6; ++i) {
        Use<Turret>(key);
        trees.push_back(tree);
    }
    // Selects a tree and tells whether it has just started to fire. A tree that was already firing
    // records `fire+`, which doesn't count.
    const auto fires = [&](size_t index) {
        tree = trees[index];
        return Update().ends_with("fire");
    };
    // The key admits two holders, so trees 0 and 1 get it and tree 2 has to wait.
    EXPECT_TRUE(fires(0));
    EXPECT_TRUE(fires(1));
    EXPECT_FALSE(fires(2));

    // `tree` points to tree 2 since the last call, so this drops the last reference held here to
    // tree 0. Its place at the key becomes free, and tree 2 takes it.
    trees[0] = nullptr; // as if it had been destroyed
    EXPECT_TRUE(fires(2));
    EXPECT_FALSE(fires(3));

    puppet.truths["jammed"] = false; // interrupted by another node
    // Tree 1 is interrupted and gives up its place, which goes to tree 3. Trees 2 and 3 now hold
    // the key, so tree 4 is refused.
    fires(1);
    puppet.truths.clear();
    EXPECT_TRUE(fires(3));
    EXPECT_FALSE(fires(4));

    puppet.answers["fire"] = Success; // the node has finished
    // `fire` of tree 2 ends with Success and frees its place for tree 4. Trees 3 and 4 hold the
    // key after that, and tree 5 is refused.
    fires(2);
    puppet.answers["fire"] = Running;
    EXPECT_TRUE(fires(4));
    EXPECT_FALSE(fires(5));
}

TEST_F(NodesTest, ATimeKeyPausesAfterItsMakingAndEachUse) {
    TimeLimitAccessKey key("key", 0.05f); // counts as 0.1 seconds
    for (int round = 0; round < 2; ++round) {
        // 0.07 seconds are less than the pause of 0.1, and another 0.04 make 0.11, which is
        // enough.
        Engine::World::Current().RunFrame(0.07);
        EXPECT_FALSE(key.Lock());
        Engine::World::Current().RunFrame(0.04);
        EXPECT_TRUE(key.Lock());
        // While the key is held, waiting doesn't help. The pause starts with Unlock, not with
        // Lock: the second round is refused after 0.07 seconds although the last Lock is more than
        // a second old.
        Engine::World::Current().RunFrame(1);
        EXPECT_FALSE(key.Lock());
        key.Unlock();
    }
    // A limit of 0 doesn't shut everyone out: the first Lock still succeeds.
    EXPECT_TRUE(CounterLimitAccessKey("key", 0).Lock());
    EXPECT_THROW(CounterLimitAccessKey("", 1), Engine::ArgumentError);
}

// ---- Selectors ----

TEST_F(NodesTest, APrioritySelectorMayResumeItsRunningChild) {
    struct Tree : PuppetTree {
        States CreateTree() override {
            return {State("A").Of({Priority("p").ResumesRunningChild().Of({Test("near"), Act("walk"), Act("else")})})};
        }
    };
    Use<Tree>();
    puppet.truths["near"] = false;
    puppet.answers["walk"] = Running;
    EXPECT_EQ(Update(), "near? walk");
    // The pass takes up the running `walk` directly and skips `near`. When `walk` fails, the
    // selector goes on to `else`; with nothing running any more, the next pass begins at `near`
    // again.
    puppet.answers["walk"] = Failure;
    EXPECT_EQ(Update(), "walk+ else");
    EXPECT_EQ(Update(), "near? walk else");
}

TEST_F(NodesTest, ASequenceAsksItsStartConditionBeforeEachRunButTheFirst) {
    struct Tree : PuppetTree {
        States CreateTree() override {
            return {State("A").Of({Sequence("s").StartsIf(&My::MayStart).Of({Act("a"), Act("b"), Act("c")})})};
        }
    };
    Use<Tree>();
    // The first run doesn't ask the start condition, the second one does.
    EXPECT_EQ(Update(), "a b c");
    puppet.answers["b"] = Running;
    EXPECT_EQ(Update(), "start? a b");
    // The condition has become false, but the sequence is in the middle of a run and goes on with
    // `b`. Only the next run asks, and then fails without calling a child.
    puppet.truths["start"] = false;
    puppet.answers["b"] = Failure;
    EXPECT_EQ(Update(), "b+");
    EXPECT_EQ(outcome(), Failure);
    EXPECT_EQ(Update(), "start?");
    EXPECT_EQ(outcome(), Failure);
}

TEST_F(NodesTest, ALoopMakesOneCycleInAPassAndForgetsThemWhenItEnds) {
    struct Tree : PuppetTree {
        States CreateTree() override {
            return {State("A").Of({Test("calm").Reversed(), Loop("l").Times(3).Of({Act("a"), Act("b")})})};
        }
    };
    Use<Tree>();
    // Counts the passes until the loop succeeds. The bound of 9 ends the count for a loop that
    // never does.
    const auto cyclesToSuccess = [&] {
        int cycles = 0;
        do {
            EXPECT_EQ(Update(), "calm? a b");
        } while (++cycles < 9 && tree->currentState()->result() == Running);
        return cycles;
    };
    EXPECT_EQ(cyclesToSuccess(), 3);

    // One cycle is done when `a` fails and ends the loop. The count starts afresh: 3 cycles are
    // needed again, not 2.
    Update();
    puppet.answers["a"] = Failure;
    EXPECT_EQ(Update(), "calm? a");
    puppet.answers.clear();
    EXPECT_EQ(cyclesToSuccess(), 3);

    Update();
    // The reversed condition now succeeds and displaces the loop, which loses its finished cycle
    // as well.
    puppet.truths["calm"] = false; // interrupted by another node
    Update();
    puppet.truths.clear();
    EXPECT_EQ(cyclesToSuccess(), 3);

    // Index 1 is the loop, after the condition at index 0. With a count of 0 it has no end and is
    // still Running after 9 passes.
    dynamic_cast<LoopSelector&>((*tree->currentState())[1].behavior()).loopCount = 0;
    EXPECT_EQ(cyclesToSuccess(), 9);
}

TEST_F(NodesTest, ARandomSelectorDrawsByWeightAndKeepsWhatRuns) {
    // Returns a fixed share of the upper bound, which makes each draw predictable.
    struct Dice : IRandomService {
        float share = 0;
        float Range(float, float max) override { return max * share; }
    };
    struct Tree : PuppetTree {
        States CreateTree() override {
            return {State("A").Of({Random("r").Of({Act("a"), Act("b").Weight(3), Act("c").Weight(4)})})};
        }
    };
    const auto dice = std::make_shared<Dice>();
    RandomSelector::setRandomService(dice);
    Use<Tree>();
    // A draw with this share would pick `c`, so getting `a` shows that the first pass doesn't
    // draw.
    dice->share = 0.9f;
    EXPECT_EQ(Update(), "a"); // without a new random number
    // The weights 1, 3 and 4 add up to 8. A share of 0.12 gives 0.96, which is within `a`; 0.13
    // gives 1.04 and 0.49 gives 3.92, both within `b`; 0.5 gives 4, where `c` begins. 1.0 gives 8,
    // past the last child, and falls back to the first.
    for (const auto& [share, drawn] : {std::pair(0.12f, "a"), {0.13f, "b"}, {0.49f, "b"}, {0.5f, "c"}, {1.0f, "a"}}) {
        dice->share = share;
        EXPECT_EQ(Update(), drawn) << share;
    }

    auto& random = dynamic_cast<RandomSelector&>((*tree->currentState())[0].behavior());
    EXPECT_TRUE(random.IsInSequenceChild(random[0].behavior(), random[2].behavior()));
    EXPECT_FALSE(random.IsInSequenceChild(random[2].behavior(), random[0].behavior()));
    // Without `c` the weights add up to 4, and 0.9 of that is 3.6, which picks `b`. While `b` is
    // running, a share of 0 would draw `a`, but the selector keeps to `b`.
    EXPECT_TRUE(random.Remove(&random[2].behavior()));
    dice->share = 0.9f;
    puppet.answers["b"] = Running;
    EXPECT_EQ(Update(), "b");
    dice->share = 0;
    EXPECT_EQ(Update(), "b+");

    // A selector without children fails.
    random.RemoveAll();
    Update();
    EXPECT_EQ(outcome(), Failure);
}

struct Policy {
    bool failsOnOne = false, succeedsOnOne = false, breaks = false;
};

struct Both : PuppetTree {
    Policy policy;
    explicit Both(Policy policy) : policy(policy) {}
    States CreateTree() override {
        auto all = Concurrent("all").Of({Test("ok"), Act("a"), Act("b")});
        if (policy.failsOnOne) all.FailsOnOne();
        if (policy.succeedsOnOne) all.SucceedsOnOne();
        if (policy.breaks) all.BreaksOnCondition();
        return {State("A").Of({all})};
    }
};

TEST_F(NodesTest, AConcurrentSelectorEndsByItsPolicies) {
    // Without a policy the selector succeeds or fails only when its children agree; mixed results
    // leave it Running. A policy for one result ends the pass at the first child that returns it,
    // so `b` isn't called. Breaking on a condition stops at a false `ok` but ignores a failed
    // action.
    const struct {
        Policy policy;
        bool ok;
        BehaviorResult a, b, outcome;
        std::string calls;
    } cases[] = {
        {{}, true, Success, Success, Success, "ok? a b"},
        {{}, true, Failure, Success, Running, "ok? a b"},
        {{}, false, Failure, Failure, Failure, "ok? a b"},
        {{.failsOnOne = true}, true, Failure, Success, Failure, "ok? a"},
        {{.failsOnOne = true}, true, Running, Success, Running, "ok? a b"},
        {{.succeedsOnOne = true}, false, Success, Running, Success, "ok? a"},
        {{.breaks = true}, false, Success, Success, Failure, "ok?"},
        {{.breaks = true}, true, Failure, Success, Running, "ok? a b"},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(&each - cases);
        Use<Both>(each.policy);
        puppet.truths["ok"] = each.ok;
        puppet.answers = {{"a", each.a}, {"b", each.b}};
        EXPECT_EQ(Update(), each.calls);
        EXPECT_EQ(outcome(), each.outcome);

        auto& all = dynamic_cast<ConcurrentSelector&>((*tree->currentState())[0].behavior());
        if (each.policy.breaks) {
            // This asks the conditions alone, so neither `a` nor `b` is called.
            EXPECT_EQ(all.CheckConditions(tree->status()), each.ok ? Success : Failure);
            EXPECT_EQ(TakeCalls(), "ok?");
        }
    }
}

TEST_F(NodesTest, AConcurrentChildThatIsDoneRestsUntilTheNextRun) {
    struct Tree : PuppetTree {
        States CreateTree() override {
            // `aim` is done as soon as it succeeds and `fire` only when it fails. A child that is
            // done isn't called again in the same run.
            return {State("A").Of({Test("calm").Reversed(),
                                   Concurrent("all").Of({Act("aim").UntilSuccess(), Act("fire").UntilFailure()})})};
        }
    };
    Use<Tree>();
    puppet.answers["fire"] = Running;
    EXPECT_EQ(Update(), "calm? aim fire");
    puppet.answers["fire"] = Success;
    EXPECT_EQ(Update(), "calm? fire+");
    EXPECT_EQ(tree->currentState()->result(), Success); // the first node's result still counts

    // The last pass ended the run with Success, so both children are called anew. Now `aim`
    // succeeds and `fire` fails: both are done with different results, the selector stays Running,
    // and the next pass calls neither.
    puppet.answers["fire"] = Failure;
    EXPECT_EQ(Update(), "calm? aim fire");
    EXPECT_EQ(Update(), "calm?");
    // The interruption ends the run, so the children that were resting are called again
    // afterwards.
    puppet.truths["calm"] = false; // interrupted by another node
    Update();
    puppet.truths.clear();
    EXPECT_EQ(Update(), "calm? aim fire");
}

} // namespace
