// A menu has all its pages from the start, and most of the time nothing moves in it.
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "content/Content.h"
#include "content/menus/common/Chrome.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "tests/Allocations.h"
#include "tests/player/sample/SampleCareer.h"
#include "tests/player/sample/SampleMenu.h"

using namespace Engine;
using namespace Olvex::Content;
using namespace Olvex::Content::Menus;
using namespace Olvex::Content::Widgets;
using namespace Olvex::Testing;

namespace {

// Counts how often the picture of its canvas is made.
struct Witness : Graphic {
    static inline int drawn = 0;
    void Draw(CanvasPen&) const override { ++drawn; }
};

void BuildLargeMenu() {
    auto& menu = MakeMenu("Menu");
    AddMenuBackground(menu.object());
    AddBox(menu.object(), "Witness").Add<Witness>();
    for (int pages = 0; pages < 60; ++pages) {
        auto [page, body] = AddMenuPage(menu, "Page");
        menu.startPage = &page;
        AddHead(page, Key{"Army"});
        for (int i = 0; i < 8; ++i) { // with the head, a little over 100 objects
            Object& row = AddRow(body, "Row", {{}, Share(i, 8)});
            AddText(row, {Start(Gap, 300)}, Key{"Health"});
            AddPrice(row, {Middle(200)}, Pictures::Icon("Currency/Gold"), 250);
            AddTextButton(row, "Buy", {End(Gap, 200)}, Tone::Buy, Key{"Buy"});
        }
    }
}

void Prepare() {
    [[maybe_unused]] static const bool registered = (Register(), Scenes::Register("Large menu", &BuildLargeMenu), true);
    Display::SetSize(1280, 720);
}

void RunFrames(int count) {
    while (count-- > 0) {
        World::Current().RunFrame(1.0 / 60);
        for (Canvas* canvas : Canvas::all()) benchmark::DoNotOptimize(&canvas->picture());
    }
}

void Build(benchmark::State& state) {
    Prepare();
    for (auto _ : state) {
        Scenes::Load("Large menu");
        state.PauseTiming();
        state.counters["objects"] = double(Canvas::all().at(0)->object().FindAllBelow<CanvasRect>(true).size());
        World::Current().End();
        state.ResumeTiming();
    }
    LimitTime(state, 50);
}
BENCHMARK(Build)->Unit(benchmark::kMillisecond);

// The game's own, up to its first frame, as after a battle: its models have been made before.
void BuildTheMainMenu(benchmark::State& state) {
    Prepare();
    Olvex::Testing::BeginSampleCareer();
    Scenes::Load("MainMenu");
    for (auto _ : state) {
        Scenes::Load("MainMenu");
        RunFrames(1);
    }
    LimitTime(state, 200);
    if (!World::Current().Find<Olvex::Framework::MainMenu>()) state.SkipWithError("there is no menu");
    World::Current().End();
}
BENCHMARK(BuildTheMainMenu)->Unit(benchmark::kMillisecond);

void FrameAtRest(benchmark::State& state) {
    Prepare();
    Scenes::Load("Large menu");
    RunFrames(120);
    if (!World::Current().Find<Olvex::Framework::MenuPage>() || Witness::drawn == 0)
        state.SkipWithError("no page is shown");
    Witness::drawn = 0;
    size_t allocated = 0;
    for (auto _ : state) {
        const size_t before = allocations();
        RunFrames(1);
        allocated += allocations() - before;
    }
    LimitTime(state, 100);
    Report(state, "allocations", double(allocated), 0);
    Report(state, "pictures", Witness::drawn, 0);
    World::Current().End();
}
BENCHMARK(FrameAtRest)->Unit(benchmark::kMicrosecond);

// From the first row to the last, two thirds of a row in each frame: all rows are made on the way.
void FrameOfScrolling(benchmark::State& state) {
    Prepare();
    auto& menu = Olvex::Testing::SampleMenu::Load();
    RunFrames(120);
    auto& page = menu.object().FindNamed("Ranking page")->Need<Olvex::Framework::MenuPage>();
    menu.ShowPage(page);
    RunFrames(60);
    ScrollView& list = *page.object().FindBelow<ScrollView>();
    float position = 1;
    for (auto _ : state) {
        list.SetScrollPosition(Axis::Vertical, position -= 1.0f / 1500);
        RunFrames(1);
    }
    LimitTime(state, 500);
    World::Current().End();
}
BENCHMARK(FrameOfScrolling)->Unit(benchmark::kMicrosecond)->Iterations(1500);

} // namespace
