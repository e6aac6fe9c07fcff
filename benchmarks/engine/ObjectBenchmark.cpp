/*
 * Times copying a tree of 20 objects and running frames over 100 such copies. Both benchmarks take
 * the tree from Templates::Make with the same builder, work in World::Current() and end that world
 * after their loop.
 */
#include <benchmark/benchmark.h>

#include "engine/objects/Scene.h"
#include "engine/objects/World.h"

using namespace Engine;

namespace {

class Part : public Component {
public:
    float values[8] = {};
    std::string name = "part";
    Ref<Object> neighbour;

    void FrameStep() override { values[0] += 1; }
};

// 20 objects with 60 components, as a soldier has them.
void BuildSoldier() {
    Object& root = Object::Make("soldier");
    for (int i = 0; i < 20; ++i) {
        // The root counts as the first of the 20, so there are 19 limbs, which are all its direct
        // children.
        Object& object = i == 0 ? root : root.MakeChild("limb");
        for (int j = 0; j < 3; ++j) object.Add<Part>().neighbour = &root;
    }
}

void CopyTemplate(benchmark::State& state) {
    const Object& soldier = Templates::Make(&BuildSoldier);
    std::vector<Object*> copies;
    for (auto _ : state) {
        copies.push_back(&soldier.Copy());
        // Destroying is left out of the timing and done by the hundred, so up to 99 copies may be
        // left at the end.
        if (copies.size() < 100) continue;
        state.PauseTiming();
        for (Object* copy : copies) copy->Destroy();
        World::Current().RunFrame(0.01);
        copies.clear();
        state.ResumeTiming();
    }
    World::Current().End();
}
BENCHMARK(CopyTemplate);

void RunFrame(benchmark::State& state) {
    const Object& soldier = Templates::Make(&BuildSoldier);
    for (int i = 0; i < 100; ++i) soldier.Copy();
    for (auto _ : state) World::Current().RunFrame(0.01);
    // 100 copies of 20 objects with 3 parts each give 6000 steps a frame, so this number has to
    // change with those counts.
    state.SetItemsProcessed(state.iterations() * 6000); // frame steps
    World::Current().End();
}
BENCHMARK(RunFrame);

} // namespace
