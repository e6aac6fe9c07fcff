// The longest frame of a fight, on a device that has never run the game: whatever takes long to make must be there
// before the fight begins.
#include <benchmark/benchmark.h>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/Content.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "game/battle/flow/BattleManager.h"
#include "tests/player/FirstHour.h"

using namespace Engine;
using namespace Olvex::Testing;
using Olvex::Game::BattleManager;

namespace {

void LongestFrame(benchmark::State& state) {
    // Only each sixth frame of the fight is drawn, to save time. What is seen for less, like a muzzle flash, comes
    // often.
    constexpr int Drawn = 6;
    setenv("MESA_SHADER_CACHE_DISABLE", "true", true); // else the driver takes compiled programs from earlier runs
    const OwnFolder folder;
    Olvex::Content::Register();
    Display::SetSize(1280, 720);
    Player player;
    TestGame game{player};
    FirstHour hour{game, player};
    Display::SetLevel(2);
    const OffScreen device;
    device.painter().smoothsScreen = false;

    double longest = 0, before = 0;
    int frames = 0;
    player.afterFrame = [&] {
        const double now = Milliseconds();
        if (BattleManager::battleEnable) longest = std::max(longest, now - before);
        device.painter().drawsScreen = !BattleManager::battleEnable || ++frames % Drawn == 0;
        before = Milliseconds();
    };
    for (auto _ : state) {
        game.Prepare({.rank = 60, .hasArmy = true});
        game.OpenMenu();
        hour.GoHome();
        hour.GoToBattle();
        hour.Fight();
    }
    Report(state, "ms of the longest frame", longest, 60);
    World::Current().End();
}
BENCHMARK(LongestFrame)->Iterations(1)->Unit(benchmark::kSecond);

} // namespace
