// Pictures are painted once, so each page is measured once: run the program again for another sample.
#include <benchmark/benchmark.h>
#include <malloc.h>

#include "benchmarks/Limits.h"
#include "content/Content.h"
#include "content/pictures/Pictures.h"
#include "content/showroom/Kit.h"
#include "engine/canvas/Canvas.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Testing;

namespace {

// With its programs compiled, as they are after the first screen.
GlPainter& WarmPainter() {
    static const OffScreen* device = [] {
        mallopt(M_MMAP_THRESHOLD, 32 << 20); // as the program does
        mallopt(M_TRIM_THRESHOLD, 256 << 20);
        Display::SetSize(1280, 720);
        const auto* made = new OffScreen;
        made->painter().smoothsScreen = false;
        Content::Register();
        Content::Pictures::Of(Game::UnitNames::ShooterPredator)->Paint();
        Content::Pictures::Of(Game::UnitNames::RusherShotgun)->Paint();
        return made;
    }();
    return device->painter();
}

// Painting, photographing with the making of the models, and the letters.
void PicturesOfAPage(benchmark::State& state, const char* sheet) {
    GlPainter& painter = WarmPainter();
    painter.drawsScreen = false;
    Content::Kit::Choose(sheet);
    Scenes::Load("Kit");
    for (int frame = 0; frame < 20; ++frame) World::Current().RunFrame(0.05); // until all has come in
    for (auto _ : state) {
        for (Canvas* canvas : Canvas::all()) canvas->picture();
    }
    painter.drawsScreen = true;
    for (int frame = 0; frame < 2; ++frame) World::Current().RunFrame(0.02); // the first counts the photographs too
    LimitTime(state, 50);
    Report(state, "draw calls", static_cast<double>(painter.effort().drawCalls), 20);
    World::Current().End();
}

void Once(benchmark::internal::Benchmark* benchmark) { benchmark->Iterations(1)->Unit(benchmark::kMillisecond); }

BENCHMARK_CAPTURE(PicturesOfAPage, Army, "ArmyPage")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, League, "LeaguePage")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, Widgets, "Widgets")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, AllWarcards, "Warcards")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, AllWeapons, "WeaponPhotographs")->Apply(Once);

} // namespace
