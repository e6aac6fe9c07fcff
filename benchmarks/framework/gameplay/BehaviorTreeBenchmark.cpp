/*
 * Times a behaviour tree of 40 nodes in two ways: a forced pass through all of it, and a plain
 * Update while an action is still running. Measure builds the tree, gives it a Unit to control,
 * updates it once and calls the chosen method in the loop. The Unit's methods only count their
 * calls and give fixed answers, so the time is that of the tree itself.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/World.h"
#include "framework/gameplay/ai/BehaviorTreeFor.h"
#include "tests/Allocations.h"

using namespace Olvex::Framework::AI;
using namespace Olvex::Testing;

namespace {

struct Unit : Engine::Component {
    int calls = 0;

    // The count is at least 1 after the increment, so Yes is true, No is false, Step succeeds and
    // Wait goes on running.
    bool Yes() { return ++calls != 0; }
    bool No() { return ++calls == 0; }
    BehaviorResult Step() { return ++calls ? BehaviorResult::Success : BehaviorResult::Failure; }
    BehaviorResult Wait() { return ++calls ? BehaviorResult::Running : BehaviorResult::Failure; }
};

// 40 nodes below its state, of which a pass executes every one.
struct Brain : BehaviorTreeFor<Unit> {
    std::string_view name() const override { return "Brain"; }
    std::string_view defaultState() const override { return "Fight"; }

    // clang-format off
    Line<SequenceSelector> FruitlessTry() {
        // Only the last check fails, so all the steps before it run first and the next try then
        // gets its turn. In Choose the failed Hurt leads on to Turn.
        return Sequence("Try").Of({
            Check("Near", &My::Yes),
            If("Loaded", &My::Yes).NeverFails().Then(Do("Aim", &My::Step)),
            Priority("Choose").Of({Check("Hurt", &My::No), Do("Turn", &My::Step)}),
            Do("Fire", &My::Step),
            Check("Hit", &My::No),
        });
    }
    // Each try has 9 nodes, and Meanwhile has 4 with itself, so 4 * 9 + 4 = 40.
    States CreateTree() override {
        return {
            State("Fight").Of({
                FruitlessTry(), FruitlessTry(), FruitlessTry(), FruitlessTry(),
                Concurrent("Meanwhile").Of({
                    Loop("Look").Of({Do("Peek", &My::Step)}),
                    Do("Wait", &My::Wait),
                }),
            }),
        };
    }
    // clang-format on
};

void Measure(benchmark::State& state, void (BehaviorTree::*update)(), double nanoseconds) {
    LimitTime(state, nanoseconds);
    const auto tree = BehaviorTree::Make<Brain>();
    // Has to be set before the first Update, as the checks and actions are called on it.
    tree->controller = &Engine::Object::Make().Add<Unit>();
    // Leaves Wait running, which is the state that BetweenPasses measures.
    tree->Update();
    const size_t before = allocations();
    for (auto _ : state) (*tree.*update)();
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    state.counters["nodes"] = static_cast<double>(tree->status().sequenceCount());
    Engine::World::Current().End();
}

void Pass(benchmark::State& state) { Measure(state, &BehaviorTree::ForceUpdate, 1000); }
BENCHMARK(Pass);

// Time stands still, so only the running action is called.
void BetweenPasses(benchmark::State& state) { Measure(state, &BehaviorTree::Update, 50); }
BENCHMARK(BetweenPasses);

} // namespace
