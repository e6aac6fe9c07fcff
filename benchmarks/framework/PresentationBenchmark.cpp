#include <benchmark/benchmark.h>

#include "engine/objects/World.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/effects/BatchRendering.h"
#include "tests/Allocations.h"

using namespace Engine;
using namespace Olvex::Framework;

namespace {

// A frame of 1,000 crates in batches of 30. So many move in each of them.
void ThousandBatchedCrates(benchmark::State& state) {
    const auto box = Assets::Create<Mesh>();
    MeshBuilder shape;
    shape.AddBox(Vector3::One);
    shape.Build(*box);
    const auto wood = Assets::Create<Material>();
    Object::Make("Batches").Add<Dynamics::BatchRenderManager>();
    std::vector<Object*> crates;
    for (int i = 0; i < 1000; ++i) {
        Object& crate = *crates.emplace_back(&Object::Make("Crate"));
        crate.place().setPosition({static_cast<float>(i % 40), 0, static_cast<float>(i / 40)});
        crate.setActive(false);
        auto& renderer = crate.Add<MeshRenderer>();
        renderer.setMesh(box);
        renderer.setMaterial(wood);
        crate.Add<Dynamics::BatchRenderBehavior>();
        crate.setActive(true);
    }
    const auto runFrame = [&] {
        for (int i = 0; i < state.range(); ++i) crates[static_cast<size_t>(i)]->place().Move({0, 0.001f, 0});
        World::Current().RunFrame(1 / 60.0);
    };
    for (int i = 0; i < 10; ++i) runFrame();
    const size_t before = allocations();
    for (auto _ : state) runFrame();
    state.counters["allocations"] = static_cast<double>(allocations() - before);
    World::Current().End();
}
BENCHMARK(ThousandBatchedCrates)->Arg(0)->Arg(30)->Unit(benchmark::kMicrosecond); // at rest: below 30 us

} // namespace
