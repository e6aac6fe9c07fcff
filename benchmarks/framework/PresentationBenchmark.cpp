/*
 * Times whole frames of two scenes, a field of 1,000 crates and a piece of water. The argument of
 * each benchmark says how much happens in a frame: how many crates move, or how many splashes are
 * made. Each builds its scene in the current world, runs it untimed first, and ends the world
 * after its results are taken.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "engine/objects/World.h"
#include "engine/picture/Camera.h"
#include "engine/picture/MeshBuilder.h"
#include "engine/storage/Assets.h"
#include "framework/presentation/effects/BatchRendering.h"
#include "framework/presentation/effects/water/Water2D.h"
#include "framework/presentation/effects/water/Water2DRenderer.h"
#include "tests/Allocations.h"

using namespace Engine;
using namespace Olvex::Framework;
using namespace Olvex::Testing;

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
        // The crates stand in rows of 40, by whole division: crate 85 is at x 5 and z 2, and 1,000
        // of them fill 25 rows.
        crate.place().setPosition({static_cast<float>(i % 40), 0, static_cast<float>(i / 40)});
        // The crate is off until it has its mesh, its material and its batch behaviour, so nothing
        // that starts with it meets it half built.
        crate.setActive(false);
        auto& renderer = crate.Add<MeshRenderer>();
        renderer.setMesh(box);
        renderer.setMaterial(wood);
        crate.Add<Dynamics::BatchRenderBehavior>();
        crate.setActive(true);
    }
    const auto runFrame = [&] {
        // The same first crates move each time. The argument must not exceed the number of crates,
        // as the index isn't checked.
        for (int i = 0; i < state.range(); ++i) crates[static_cast<size_t>(i)]->place().Move({0, 0.001f, 0});
        World::Current().RunFrame(1 / 60.0);
    };
    for (int i = 0; i < 10; ++i) runFrame();
    const size_t before = allocations();
    for (auto _ : state) runFrame();
    Report(state, "allocations", static_cast<double>(allocations() - before), 0);
    // Only the scene at rest has a time limit, while allocations are reported for both arguments.
    if (state.range() == 0) LimitTime(state, 30);
    World::Current().End();
}
BENCHMARK(ThousandBatchedCrates)->Arg(0)->Arg(30)->Unit(benchmark::kMicrosecond);

// A frame of water with so many splashes, as it is while a camera sees it.
void Water(benchmark::State& state) {
    Object& eye = Object::Make("Camera");
    eye.place().setPosition({0, 1, -20});
    eye.Add<Camera>();
    Object& object = Object::Make("Water");
    auto& water = object.Add<Effects::Water2D>();
    object.Add<Effects::Water2DRenderer>().water = &water;
    World::Current().RunFrame(1 / 60.0);
    for (auto _ : state) {
        // Three splashes land at x -12, 0 and 12, and an argument of 0 makes none.
        for (int i = 0; i < state.range(); ++i) water.MakeSplash(12.0f * static_cast<float>(i - 1), 0.01f);
        World::Current().RunFrame(1 / 59.0);
    }
    LimitTime(state, 100);
    state.counters["splashes"] = static_cast<double>(water.splashes().size());
    World::Current().End();
}
BENCHMARK(Water)->Arg(0)->Arg(3)->Unit(benchmark::kMicrosecond);

} // namespace
