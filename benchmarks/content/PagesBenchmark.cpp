// A veteran's rounds through the pages of the main menu: what their frames cost without drawing, and what stays.
#include <benchmark/benchmark.h>

#include <numeric>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/Content.h"
#include "content/pictures/Pictures.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/NewPictures.h"
#include "engine/objects/Object.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex::Testing;

namespace {

// Each name is both what the player looks for to tap and the start of that page's two report
// names.
const std::string Ways[] = {"Units",    "Weapons", "Soldiers", "Warcards", "Store",
                            "Missions", "Profile", "Settings", "VIP"};

// The count begins at 1 for the object itself, so an object with two childless children gives 3.
double ObjectsBelow(const Object& object) {
    double count = 1;
    for (const auto& child : object.children()) count += ObjectsBelow(*child);
    return count;
}

// Counts from the roots of the active scene downwards, so the objects of any other scene are left
// out.
double Objects() {
    double count = 0;
    for (const Object* root : Scenes::active().roots()) count += ObjectsBelow(*root);
    return count;
}

void RoundsThroughThePages(benchmark::State& state) {
    constexpr int FramesAtRest = 25;
    Player player;
    TestGame game(player);
    game.Prepare({.rank = 40, .cash = 100'000, .gold = 500, .hasArmy = true});
    game.OpenMenu();
    NewPictures::Spread(Olvex::Content::Pictures::Icon("Sign/Loading"));

    std::vector<double> frames;
    double frameBegan = 0;
    // The making of the pictures is part of each time. The clock starts again only after the time
    // is stored, so growth of the vector is not counted.
    player.afterFrame = [&] {
        for (Canvas* canvas : Canvas::all()) benchmark::DoNotOptimize(&canvas->picture());
        frames.push_back(Milliseconds() - frameBegan);
        frameBegan = Milliseconds();
    };

    player.Frame(); // with the pictures of the main page

    std::vector<double> objects, megabytes;
    for (auto _ : state) {
        for (const std::string& way : Ways) {
            player.WaitUntil([&] { return player.CanTap(way); }, way + " can be tapped");
            const Vector2 button = player.Find(way).value();
            // Waiting for the button has run frames of its own through afterFrame. Their times are
            // dropped here, so the tap and the two seconds after it stand alone.
            frames.clear();
            frameBegan = Milliseconds();
            player.TapAt(button);
            player.Wait(2);
            // Still empty during the whole first round, because the first count is added at its
            // end. The times are therefore those of each page's first opening.
            if (objects.empty()) {
                Report(state, way + ": opening, ms", std::ranges::max(frames), 16);
                // The mean of the last 25 frames. The wait above must have given at least that
                // many, or the range would begin before the vector.
                Report(state, way + ": at rest, ms",
                       std::reduce(frames.end() - FramesAtRest, frames.end()) / FramesAtRest, 1);
            }
            player.PressBack();
            player.Wait(1);
        }
        objects.push_back(Objects());
        megabytes.push_back(MegabytesInUse());
    }
    // Index 1 is the second round, so what the first round creates and keeps is not taken for
    // growth. This needs at least two iterations.
    state.counters["objects after the second"] = objects[1];
    Report(state, "objects more at the end", objects.back() - objects[1], 0);
    state.counters["MB more at the end"] = megabytes.back() - megabytes[1];
    World::Current().End();
}
BENCHMARK(RoundsThroughThePages)->Iterations(100)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const Olvex::Testing::OwnFolder folder;
    Olvex::Content::Register();
    benchmark::RunSpecifiedBenchmarks();
}
