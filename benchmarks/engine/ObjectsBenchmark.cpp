/*
 * Measures frames over many components or waiting routines, and copying, destroying and switching
 * a tree of 20 objects. The frame benchmarks fill the world and hand over to MeasureFrame, which
 * warms up, times, reports and ends the world. The tree benchmarks build through Templates::Make
 * and end the world themselves.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "tests/Allocations.h"

using namespace Engine;
using namespace Olvex::Testing;

namespace {

// Steady ones, which allocate nothing.
void MeasureFrame(benchmark::State& state, double microseconds) {
    World& world = World::Current();
    // These frames pass before the counter is read, so what the first ones allocate for their
    // setup isn't counted.
    for (int i = 0; i < 3; ++i) world.RunFrame(0.001);
    const size_t before = allocations();
    for (auto _ : state) world.RunFrame(0.001);
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    LimitTime(state, microseconds);
    world.End();
}

// ---- Steps ----

class Stepped : public Component {
public:
    char body[96] = {};
    // The barrier makes the compiler assume that memory is touched here, so the step isn't simply
    // empty.
    void FrameStep() override { benchmark::ClobberMemory(); }
};

// Has the same body as Stepped but no FrameStep, so the difference between the two results is the
// price of the step.
class Idle : public Component {
public:
    char body[96] = {};
};

template <class T>
void TenThousandComponents(benchmark::State& state) {
    for (int i = 0; i < 10'000; ++i) Object::Make().Add<T>();
    MeasureFrame(state, 50);
}
BENCHMARK(TenThousandComponents<Stepped>)->Unit(benchmark::kMicrosecond);
BENCHMARK(TenThousandComponents<Idle>)->Unit(benchmark::kMicrosecond);

// ---- Copies ----

class Part : public Component {
public:
    std::string name = "gun";
    float values[12] = {};
    std::vector<Ref<Component>> parts;
    Ref<Object> target;
    void FrameStep() override {}
};

// 20 objects with 60 components, as a soldier has them.
void BuildSoldier() {
    Object& soldier = Object::Make("soldier");
    std::vector<Object*> objects{&soldier};
    // The parent is (i - 1) / 3, so each object has up to three children: 1 to 3 hang on the root,
    // 4 to 6 on object 1, and 19 on object 6. That makes four levels.
    for (size_t i = 1; i < 20; ++i) objects.push_back(&objects[(i - 1) / 3]->MakeChild("a limb with a name"));
    for (Object* object : objects) {
        for (int i = 0; i < 3; ++i) {
            Part& part = object->Add<Part>();
            // The references stay inside the tree: to the part itself, to a Part found on the same
            // object, and to the root.
            part.parts = {&part, object->Find<Part>()};
            part.target = &soldier;
        }
    }
}

void CopySoldier(benchmark::State& state) {
    const Object& soldier = Templates::Make(&BuildSoldier);
    std::vector<Object*> copies;
    for (auto _ : state) {
        copies.push_back(&soldier.Copy());
        if (copies.size() < 100) continue;
        // The copies are cleared away untimed after each hundred. After 250 iterations that has
        // happened twice, and 50 copies live until the world ends.
        state.PauseTiming();
        for (Object* copy : copies) copy->Destroy();
        World::Current().RunFrame(0.01);
        copies.clear();
        state.ResumeTiming();
    }
    LimitTime(state, 20);
    World::Current().End();
}
BENCHMARK(CopySoldier)->Unit(benchmark::kMicrosecond);

void DestroyAHundredSoldiers(benchmark::State& state) {
    const Object& soldier = Templates::Make(&BuildSoldier);
    for (auto _ : state) {
        // Making the copies and their first frame stay untimed. The time is that of the 100
        // Destroy calls together with the frame after them.
        state.PauseTiming();
        std::vector<Object*> copies;
        for (int i = 0; i < 100; ++i) copies.push_back(&soldier.Copy());
        World::Current().RunFrame(0.01);
        state.ResumeTiming();
        for (Object* copy : copies) copy->Destroy();
        World::Current().RunFrame(0.01);
    }
    LimitTime(state, 2000);
    World::Current().End();
}
BENCHMARK(DestroyAHundredSoldiers)->Unit(benchmark::kMicrosecond);

void SwitchSoldierOffAndOn(benchmark::State& state) {
    Object& soldier = Templates::Make(&BuildSoldier).Copy();
    World::Current().RunFrame(0.01);
    for (auto _ : state) {
        // One iteration is the pair, which leaves the soldier active for the next one.
        soldier.setActive(false);
        soldier.setActive(true);
    }
    World::Current().End();
}
BENCHMARK(SwitchSoldierOffAndOn)->Unit(benchmark::kMicrosecond);

// ---- Routines ----

class Waiter : public Component {
public:
    bool ready = false;

    // A billion seconds is over thirty years, so the wait outlasts the benchmark's frames of a
    // millisecond.
    Routine WaitForTime() { co_await Seconds(1e9); }
    Routine WaitForCondition() {
        // Nothing sets ready, so the condition has to be asked again and again. The lambda reads
        // it through this, so the waiter must live as long as its routine.
        co_await Until([this] { return ready; });
    }
    Routine WaitForFrames() {
        while (true) co_await NextFrame();
    }
};

// The routine is a template argument, so each kind of wait is a benchmark with its own name. The
// limit is one too, which is why it is a whole number.
template <Routine (Waiter::*wait)(), int microseconds>
void ThousandRoutines(benchmark::State& state) {
    for (int i = 0; i < 1000; ++i) {
        Waiter& waiter = Object::Make().Add<Waiter>();
        waiter.Start((waiter.*wait)());
    }
    MeasureFrame(state, microseconds);
}
BENCHMARK(ThousandRoutines<&Waiter::WaitForTime, 10>)->Unit(benchmark::kMicrosecond);
BENCHMARK(ThousandRoutines<&Waiter::WaitForCondition, 10>)->Unit(benchmark::kMicrosecond);
BENCHMARK(ThousandRoutines<&Waiter::WaitForFrames, 40>)->Unit(benchmark::kMicrosecond);

} // namespace
