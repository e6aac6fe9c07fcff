// Pictures are painted once, so each page is measured once: run the program again for another sample.
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/Content.h"
#include "content/pictures/Pictures.h"
#include "content/showroom/Kit.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/NewPictures.h"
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
        Display::SetSize(1280, 720);
        const auto* made = new OffScreen;
        made->painter().smoothsScreen = false;
        Content::Register();
        Content::Pictures::Of(Game::UnitNames::ShooterPredator)->Paint();
        const Ref<Sprite> picture = Content::Pictures::Of(Game::UnitNames::RusherShotgun);
        picture->Paint();
        made->painter().DrawAlone(*picture->texture);
        return made;
    }();
    return device->painter();
}

// Painting, photographing with the making of the models, and the letters.
void PicturesOfASheet(benchmark::State& state, const char* sheet) {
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
    Report(state, "draw calls", static_cast<double>(painter.effort().drawCalls), 20);
    World::Current().End();
}

// As the game does it, over several frames.
void PicturesOfAPage(benchmark::State& state, const char* sheet) {
    WarmPainter().drawsScreen = false;
    NewPictures::Spread(Content::Pictures::Icon("Sign/Loading"));
    Content::Kit::Choose(sheet);
    Scenes::Load("Kit");
    double longest = 0;
    for (auto _ : state) {
        for (int frame = 0; frame < 60; ++frame) {
            World::Current().RunFrame(0.02);
            const double start = Milliseconds();
            for (Canvas* canvas : Canvas::all()) canvas->picture();
            longest = std::max(longest, Milliseconds() - start);
        }
    }
    Report(state, "longest frame, ms", longest, 16);
    World::Current().End();
}

void Once(benchmark::internal::Benchmark* benchmark) { benchmark->Iterations(1)->Unit(benchmark::kMillisecond); }

BENCHMARK_CAPTURE(PicturesOfAPage, Army, "ArmyPage")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, League, "LeaguePage")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfAPage, Widgets, "Widgets")->Apply(Once);

// Several times as many as any page shows.
BENCHMARK_CAPTURE(PicturesOfASheet, AllWarcards, "Warcards")->Apply(Once);
BENCHMARK_CAPTURE(PicturesOfASheet, AllWeapons, "WeaponPhotographs")->Apply(Once);

} // namespace
