/*
 * Measures separately what a soldier's figure costs: putting one together from shared meshes,
 * modelling those meshes, making the clips of a stance, and moving twenty figures at once. The
 * benchmarks share one world, and the library may call each repeatedly, so each clears away the
 * figures, meshes or clips that it makes for itself.
 */
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "content/models/figures/Puppet.h"
#include "content/models/figures/dress/Cast.h"
#include "engine/objects/World.h"
#include "engine/storage/Assets.h"
#include "tests/Allocations.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Testing;

namespace {

constexpr auto Guard = Olvex::Game::UnitNames::DefenderRifleSoldier;

// From shared meshes, and gone again with the frame.
void MakeArmedFigure(benchmark::State& state) {
    // Fetched before the loop, so that a first modelling isn't timed.
    const FigureModel& model = FigureModel::Of(Guard);
    for (auto _ : state) {
        Object& figure = Object::Make();
        Puppet::Make(figure, model);
        figure.Destroy();
        // No time passes, but the destroyed figure is cleared away; otherwise figures would pile
        // up over the iterations.
        World::Current().RunFrame(0);
    }
    LimitTime(state, 0.2);
}
BENCHMARK(MakeArmedFigure)->Unit(benchmark::kMillisecond);

// What the first figure of a kind costs more.
void ModelFigure(benchmark::State& state) {
    for (auto _ : state) {
        Model model;
        AddFigure(model, RoleOf(Guard).outfit);
        // Modelled directly instead of through the shared FigureModel, so the work is done anew
        // each time. Unloading is part of the time.
        Assets::Unload(model.Build(Skeleton::JointCount));
    }
}
BENCHMARK(ModelFigure)->Unit(benchmark::kMillisecond);

void MakeAllClipsOfAStance(benchmark::State& state) {
    // One iteration is the whole set of motions, not a single clip.
    for (auto _ : state) {
        for (size_t motion = 0; motion < MotionCount; ++motion)
            Assets::Unload(ClipOf(static_cast<Motion>(motion), Stance::Rifle));
    }
}
BENCHMARK(MakeAllClipsOfAStance)->Unit(benchmark::kMillisecond);

// A frame without drawing.
void MoveTwentyFigures(benchmark::State& state) {
    std::vector<Ref<Object>> figures;
    for (int i = 0; i < 20; ++i) {
        figures.push_back(&Object::Make());
        // Odd ones run and even ones aim, ten of each.
        Puppet::Make(*figures.back(), FigureModel::Of(Guard)).Play(i % 2 ? Motion::Run : Motion::Aim);
    }
    // Half a second for the figures to get going, unmeasured.
    for (int i = 0; i < 30; ++i) World::Current().RunFrame(1 / 60.0);

    size_t allocated = 0;
    for (auto _ : state) {
        const size_t before = allocations();
        World::Current().RunFrame(1 / 60.0);
        allocated += allocations() - before;
    }
    // The sum over the whole run, not per frame: 3 in 1000 frames shows as 3.
    state.counters["allocations"] = static_cast<double>(allocated);
    for (const Ref<Object>& figure : figures) figure->Destroy();
    World::Current().RunFrame(0);
}
BENCHMARK(MoveTwentyFigures)->Unit(benchmark::kMillisecond);

} // namespace
