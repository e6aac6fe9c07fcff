// A returning player's way into a battle, drawn: how long he waits for the device, and what memory the game takes.
#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <fstream>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "benchmarks/battle/FullField.h"
#include "content/Content.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "engine/storage/Preferences.h"
#include "game/battle/flow/BattleManager.h"
#include "game/menus/welcome/StartUpDialogs.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex::Testing;
using Olvex::Game::BattleManager;
using Olvex::Game::StartUpDialogs;

namespace {

using Clock = std::chrono::steady_clock;
const Clock::time_point programStart = Clock::now();

double SecondsSince(Clock::time_point start) { return std::chrono::duration<double>(Clock::now() - start).count(); }

// The game's clock doesn't run on while the device works. What a frame takes beyond its own time is what the player
// waits for; splash, count-down and the like, which the game itself asks for, don't count.
class DrawnGame {
public:
    DrawnGame() { device_.painter().smoothsScreen = !device_.painter().inSoftware(); } // as in a window

    Player player;
    TestGame game{player};
    double late = SecondsSince(programStart); // seconds
    double worked = 0;                        // the processor, on this thread, for the frames that came late

    void Frame(void (*run)(Player&) = [](Player& player) { player.Frame(); }) {
        const Clock::time_point start = Clock::now();
        const double before = Milliseconds();
        run(player);
        device_.painter().ReadScreen(pixels_); // waits until it is drawn
        late += std::max(0.0, SecondsSince(start) - Player::FrameSeconds);
        worked += std::max(0.0, (Milliseconds() - before) / 1e3 - Player::FrameSeconds);
    }

    void PlayUntil(const std::function<bool()>& holds) {
        constexpr int Patience = 6000; // frames
        for (int frames = 0; !holds(); ++frames) {
            if (frames == Patience) throw Stuck("The game doesn't get there");
            Frame();
        }
    }

private:
    OffScreen device_;
    std::vector<ByteColor> pixels_ = std::vector<ByteColor>(static_cast<size_t>(Display::width() * Display::height()));
};
DrawnGame* drawn = nullptr;

bool IsInMenu() { return Scenes::active().name() == "MainMenu"; }

void StartToMainPage(benchmark::State& state) {
    for (auto _ : state) {
        drawn->game.Open();
        StartUpDialogs::firstTime = false; // his gifts would cover the page
        StartUpDialogs::blackMarketDialogShowed = true;
        drawn->PlayUntil([] { return IsInMenu() && drawn->player.CanTap("Main page/Battle"); });
    }
    Report(state, "seconds", drawn->late, 2);
    state.counters["of the processor"] = drawn->worked;
}
BENCHMARK(StartToMainPage)->Iterations(1)->Unit(benchmark::kSecond);

void SearchToBattle(benchmark::State& state) {
    for (auto _ : state) {
        drawn->game.TapBattle();
        drawn->PlayUntil([] {
            if (IsInMenu())
                drawn->late = drawn->worked = 0; // the last frame of the count-down is the first that counts
            return !IsInMenu() && BattleManager::instance();
        });
        drawn->Frame();
    }
    Report(state, "seconds", drawn->late, 2);
    state.counters["of the processor"] = drawn->worked;
}
BENCHMARK(SearchToBattle)->Iterations(1)->Unit(benchmark::kSecond);

double ResidentMegabytes() {
    size_t whole = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> whole >> resident;
    return static_cast<double>(resident) * static_cast<double>(sysconf(_SC_PAGESIZE)) / 1e6;
}

void FullestBattle(benchmark::State& state) {
    drawn->PlayUntil([] { return BattleManager::battleEnable; });
    FillField(drawn->player, 0);
    double most = 0;
    for (auto _ : state) {
        drawn->Frame(&FrameOfFullField);
        most = std::max(most, ResidentMegabytes());
    }
    Report(state, "MB", most, 400);
}
BENCHMARK(FullestBattle)->Iterations(300)->Unit(benchmark::kMillisecond);

// In a process of its own, so that this one knows nothing of it.
void PlayOnTheDayBefore() {
    if (const pid_t child = fork(); child != 0) {
        waitpid(child, nullptr, 0);
        return Preferences::Reload();
    }
    Player player;
    TestGame game(player);
    game.Prepare({.rank = 30, .cash = 100'000, .gold = 500, .hasArmy = true});
    game.OpenMenu();
    Preferences::Flush();
    _exit(0);
}

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const OwnFolder folder;
    Display::SetSize(1280, 720);
    Olvex::Content::Register();
    const Clock::time_point lastEvening = Clock::now();
    PlayOnTheDayBefore();
    const double slept = SecondsSince(lastEvening);

    DrawnGame game;
    game.late -= slept;
    game.player.clock.Advance(24 * 3600);
    drawn = &game;
    benchmark::RunSpecifiedBenchmarks();
    World::Current().End();
}
