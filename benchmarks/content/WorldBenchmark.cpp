#include <benchmark/benchmark.h>
#include <sched.h>

#include <filesystem>
#include <thread>

#include "benchmarks/Limits.h"
#include "content/models/scenery/Scenery.h"
#include "content/showroom/MockBattle.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/storage/Assets.h"

using namespace Engine;
using namespace Olvex::Content;
using Olvex::Game::BattleScene;
using namespace Olvex::Testing;

namespace {

BattleScene MapOf(benchmark::State& state) {
    state.SetLabel(std::string(Olvex::Game::BattleSceneNames[state.range()]));
    return static_cast<BattleScene>(state.range());
}

void EachMap(benchmark::internal::Benchmark* each) {
    each->DenseRange(static_cast<int>(BattleScene::Village), static_cast<int>(BattleScene::Factory));
    each->Unit(benchmark::kMillisecond);
}

// With its covers, and as for the first time: no mesh is there yet.
void BuildScenery(benchmark::State& state) {
    const BattleScene map = MapOf(state);
    for (auto _ : state) {
        Object& scenery = MockBattle::BuildField(map);
        for (const MeshRenderer* each : scenery.FindAllBelow<MeshRenderer>()) {
            if (each->mesh()) Assets::Unload(each->mesh());
        }
        scenery.Destroy();
        World::Current().RunFrame(0);
    }
    LimitTime(state, 150);
}
BENCHMARK(BuildScenery)->Apply(EachMap);

// For all threads that there are: those that draw last as long as the program.
void UseCores(unsigned count) {
    cpu_set_t cores;
    CPU_ZERO(&cores);
    for (unsigned i = 0; i < count; ++i) CPU_SET(i, &cores);
    for (const auto& thread : std::filesystem::directory_iterator("/proc/self/task")) {
        sched_setaffinity(std::stoi(thread.path().filename()), sizeof(cores), &cores);
    }
}

// At 1280 by 720, at the quality that most have but with one sample, from where a battle begins: everybody is in view.
void Draw(benchmark::State& state, const std::function<void(BattleScene)>& build, double most, double mostRealTime) {
    Display::SetSize(1280, 720);
    Display::SetLevel(2);
    const OffScreen device;
    device.painter().smoothsScreen = false;
    build(MapOf(state));
    Camera& camera = Camera::Main() ? *Camera::Main() : MockBattle::MakeCamera();
    camera.place().Set({0.5f, 2, -14}, Quaternion::Identity);

    std::vector<ByteColor> pixels(1280 * 720);
    GlPainter::Effort largest;
    const auto frame = [&](double seconds) {
        World::Current().RunFrame(seconds);
        device.painter().ReadScreen(pixels); // waits until it is drawn
        const GlPainter::Effort& effort = device.painter().effort();
        largest.triangles = std::max(largest.triangles, effort.triangles);
        largest.shadowTriangles = std::max(largest.shadowTriangles, effort.shadowTriangles);
        largest.drawCalls = std::max(largest.drawCalls, effort.drawCalls);
    };
    for (int i = 0; i < 20; ++i) frame(0.1); // shaders are compiled, and the smoke has risen
    largest = {};                            // the still shadows were drawn in the first frame
    for (auto _ : state) frame(1 / 30.0);
    LimitTime(state, most);
    LimitRealTime(state, mostRealTime);
    Report(state, "triangles", static_cast<double>(largest.triangles), 80'000);
    Report(state, "triangles of shadows", static_cast<double>(largest.shadowTriangles), 14'000);
    state.counters["drawCalls"] = static_cast<double>(largest.drawCalls);
    World::Current().End();
}

void DrawScenery(benchmark::State& state) { Draw(state, &MockBattle::BuildField, 7, 20); }
BENCHMARK(DrawScenery)->Apply(EachMap)->Iterations(20);

// Fifty pictures a second, and thirty on two cores.
void DrawBattle(benchmark::State& state) { Draw(state, &MockBattle::Build, 12, 20); }
BENCHMARK(DrawBattle)->Apply(EachMap)->Iterations(100);

void DrawBattleOnTwoCores(benchmark::State& state) {
    UseCores(2);
    Draw(state, &MockBattle::Build, 14, 33);
    UseCores(std::thread::hardware_concurrency());
}
BENCHMARK(DrawBattleOnTwoCores)->Apply(EachMap)->Iterations(100);

} // namespace
