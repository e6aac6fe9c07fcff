/*
 * Times a world frame with 40 animated soldiers and counts the allocations made in those frames.
 * All soldiers share one controller, whose clips find their targets by name: bones are the
 * children "0" to "14" of each soldier, so both sides must use the same numbering. The clips also
 * call a method of Weapon, which is why every soldier carries one.
 */
#include <benchmark/benchmark.h>

#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/animation/Clip.h"
#include "engine/animation/StateHook.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"

using namespace Engine;

namespace {

constexpr int Bones = 15;

class Weapon : public Component {
public:
    int shots = 0;
    void Shoot() { ++shots; }
};

// Gives every state a hook to call in a frame; using the time keeps the body from being empty.
class Report : public StateHook {
public:
    void Frame(float time) override { benchmark::DoNotOptimize(time); }
};

// Three layers of 20 states.
Ref<AnimatorController> MakeController(bool moves) {
    const Ref<AnimatorController> controller = Assets::Create<AnimatorController>();
    // The names "0" to "19" are also those of the states they lead to, and "27" is the condition
    // from anywhere. Nothing here sets any of them.
    for (int i = 0; i < 28; ++i) controller->AddBoolean(std::to_string(i));
    controller->AddNumber("Weight");
    for (const char* name : {"Body", "Arms", "Head"}) {
        AnimatorLayer& layer = controller->AddLayer(name);
        for (int i = 0; i < 20; ++i) {
            const Ref<Clip> clip = Assets::Create<Clip>(0.5f, true);
            clip->Call(0.1f, &Weapon::Shoot);
            // Without motion this loop ends at once, and a clip holds only its call.
            for (int bone = 0; moves && bone < Bones; ++bone) {
                clip->Turn(std::to_string(bone), {{0, {0, 0, 0}}, {0.2f, {10, 5, 0}}, {0.5f, {0, 0, 0}}});
            }
            AnimatorState& state = layer.Add(std::to_string(i), clip);
            state.Add<Report>();
            state.Drive("Weight", 0.5f);
        }
        for (int i = 0; i < 20; ++i) {
            for (int way = 1; way < 4; ++way) {
                // Wraps round at the end: state 19 leads to 0, 1 and 2. With three ways from each
                // state, a layer has 60 such transitions.
                const int next = (i + way) % 20;
                layer.states()[i]->To(*layer.states()[next]).When(std::to_string(next)).Over(0.2f);
            }
        }
        layer.FromAnywhere(*layer.states()[0]).When("27");
    }
    return controller;
}

// A frame of 40 soldiers: 0 without motion, 1 with 15 bones in each layer.
void SteadyFrame(benchmark::State& state) {
    const Ref<AnimatorController> controller = MakeController(state.range(0) == 1);
    std::vector<Object*> soldiers;
    for (int i = 0; i < 40; ++i) {
        Object& soldier = *soldiers.emplace_back(&Object::Make());
        for (int bone = 0; bone < Bones; ++bone) soldier.MakeChild(std::to_string(bone));
        soldier.Add<Weapon>();
        soldier.Add<Animator>().setController(controller);
    }
    const auto runFrame = [] { World::Current().RunFrame(1 / 60.0); };
    // Lets the first frames do their one-time work before allocations are counted.
    for (int i = 0; i < 100; ++i) runFrame();
    const size_t before = allocations();
    for (auto _ : state) runFrame();
    state.counters["allocations"] = static_cast<double>(allocations() - before);
    for (Object* soldier : soldiers) soldier->Destroy();
    // Lets the world run once after the soldiers are destroyed; the counter is already read, so
    // this adds nothing to it.
    runFrame();
}
BENCHMARK(SteadyFrame)->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);

} // namespace
