/*
 * Measures what it costs to draw one particle effect at a chosen age. DrawEffect sets up an open
 * field, steps the effect's systems to that age and pauses them, so that each iteration draws the
 * same moment. It ends the world when done, because the library may call it repeatedly with more
 * iterations.
 */
#include <benchmark/benchmark.h>

#include "content/models/effects/Effects.h"
#include "content/showroom/sheets/OpenField.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/ParticleSystem.h"

using namespace Engine;
using namespace Olvex::Content;

namespace {

// Without this the library would count just the thread that runs the loop, and miss drawing done
// on others.
void OfAllThreads(benchmark::internal::Benchmark* run) { run->Unit(benchmark::kMillisecond)->MeasureProcessCPUTime(); }

// A frame with an effect at its height, 15 m from the camera. The muzzle flash shows what a frame costs without one.
void DrawEffect(benchmark::State& state, Effect id, float seconds) {
    Display::SetSize(1280, 720);
    const OffScreen device;
    MakeOpenField({0, 2, -15}, {0, 2, 0}, 45);
    const Object& effect = Effects::Add(Object::Make(), id);
    for (ParticleSystem* system : effect.FindAll<ParticleSystem>()) {
        // Small steps up to the age asked for: 0.02 takes one, 0.46 about 23.
        for (float gone = 0; gone < seconds; gone += 0.02f) system->Advance(0.02f);
        system->paused = true;
    }
    // Takes the work of a first frame out of the timing.
    World::Current().RunFrame(0.01);
    for (auto _ : state) World::Current().RunFrame(0.01);
    state.counters["draw calls"] = static_cast<double>(device.painter().effort().drawCalls);
    state.counters["triangles"] = static_cast<double>(device.painter().effort().triangles);
    World::Current().End();
}
BENCHMARK_CAPTURE(DrawEffect, MuzzleFlash, Effect::MuzzleFlash, 0.02f)->Apply(OfAllThreads);
BENCHMARK_CAPTURE(DrawEffect, LargeBlast, Effect::LargeBlast, 0.46f)->Apply(OfAllThreads);
BENCHMARK_CAPTURE(DrawEffect, Flame, Effect::Flame, 1)->Apply(OfAllThreads);
BENCHMARK_CAPTURE(DrawEffect, Rain, Effect::Rain, 1)->Apply(OfAllThreads);

} // namespace
