#include <benchmark/benchmark.h>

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

// At 1280 by 720, with all shadows and one sample, from where a battle begins: everybody is in view.
template <auto Build>
void Draw(benchmark::State& state) {
    Display::SetSize(1280, 720);
    Display::quality().shadows = Quality::Shadows::All;
    const OffScreen device;
    device.painter().smoothsScreen = false;
    Build(MapOf(state));
    Camera& camera = Camera::Main() ? *Camera::Main() : MockBattle::MakeCamera();
    camera.place().Set({0.5f, 2, -14}, Quaternion::Identity);

    std::vector<ByteColor> pixels(1280 * 720);
    GlPainter::Effort most;
    const auto frame = [&](double seconds) {
        World::Current().RunFrame(seconds);
        device.painter().ReadScreen(pixels); // waits until it is drawn
        most.triangles = std::max(most.triangles, device.painter().effort().triangles);
        most.drawCalls = std::max(most.drawCalls, device.painter().effort().drawCalls);
    };
    for (int i = 0; i < 20; ++i) frame(0.1); // shaders are compiled, and the smoke has risen
    for (auto _ : state) frame(1 / 30.0);
    LimitTime(state, 33);
    LimitRealTime(state, 20); // fifty pictures a second
    Report(state, "triangles", static_cast<double>(most.triangles), 100'000);
    state.counters["drawCalls"] = static_cast<double>(most.drawCalls);
    World::Current().End();
}
BENCHMARK(Draw<MockBattle::BuildField>)->Name("DrawScenery")->Apply(EachMap)->Iterations(20);
BENCHMARK(Draw<MockBattle::Build>)->Name("DrawBattle")->Apply(EachMap)->Iterations(100);

} // namespace
