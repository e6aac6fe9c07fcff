// A leaderboard of a hundred players: what a frame costs without drawing while it scrolls, and who gets a portrait.
#include <benchmark/benchmark.h>

#include <numeric>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "content/Content.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/controls/ScrollView.h"
#include "engine/objects/Object.h"
#include "engine/objects/World.h"
#include "framework/ui/lists/DynamicScrollView.h"
#include "game/database/leagues/LeagueManager.h"
#include "game/database/leagues/PlayerLeagueLoader.h"
#include "game/menus/boards/ScoreBoards.h"
#include "game/state/player/UserData.h"
#include "game/widgets/icons/SoldierIconLoader.h"
#include "game/wire/Encoder.h"
#include "tests/player/Crowd.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex::Game;
using namespace Olvex::Testing;

namespace {

double Portraits() {
    return static_cast<double>(std::ranges::count_if(
        LeagueManager::player()->users(), [](const auto& user) { return user->GetIcon(0) && !user->isPlayer(); }));
}

// The open board that all measure.
struct Board {
    Player player;
    TestGame game{player};

    Board() {
        game.Prepare({.rank = 24, .hasArmy = true});
        game.beforeCall = [this](const std::string& call) {
            if (call != "LoadPlayerLeague") return;
            const auto table = Crowd{.own = 0}.WeeklyLeague(LeagueId::Gold2);
            game.AnswerOnce(call, ServerEncoding::Encoder::Encode(table));
        };
        game.OpenMenu();
        player.Tap("Leaderboards");
        player.Wait(5);
    }
    ~Board() { World::Current().End(); }
};
Board* board = nullptr;

ScrollView& List() { return *World::Current().Find<PlayerLeagueScoreboard>()->scrollView->scrollView(); }

// At the top, with the portraits of those who are seen there.
void BeginAnew() {
    IconMaker::instance()->setEnabled(true);
    for (const auto& user : LeagueManager::player()->users()) {
        if (!user->isPlayer()) user->DestroyIcons();
    }
    List().SetScrollPosition(Axis::Vertical, 1);
    board->player.Wait(5);
}

void RunFrame() {
    World::Current().RunFrame(Player::FrameSeconds);
    for (Canvas* canvas : Canvas::all()) benchmark::DoNotOptimize(&canvas->picture());
}

// From the first row to the last: all of them are made on the way. To take a portrait is to draw, so there is one run
// without.
template <bool withPortraits>
void FrameOfScrolling(benchmark::State& state) {
    BeginAnew();
    IconMaker::instance()->setEnabled(withPortraits);
    RunFrame(); // makes the pictures of all that stands still

    std::vector<double> frames;
    float position = 1;
    for (auto _ : state) {
        List().SetScrollPosition(Axis::Vertical, position -= 1.0f / static_cast<float>(state.max_iterations));
        const double began = Milliseconds();
        RunFrame();
        frames.push_back(Milliseconds() - began);
    }
    std::ranges::sort(frames);
    state.counters["mean, ms"] = std::reduce(frames.begin(), frames.end()) / static_cast<double>(frames.size());
    Report(state, "99 of 100, ms", frames[frames.size() * 99 / 100], 2);
    state.counters["worst, ms"] = frames.back();
}
BENCHMARK(FrameOfScrolling<false>)->Iterations(1500)->Unit(benchmark::kMillisecond);
BENCHMARK(FrameOfScrolling<true>)->Iterations(1500)->Unit(benchmark::kMillisecond);

// Rows that were only passed need none.
void PortraitsAfterALeap(benchmark::State& state) {
    BeginAnew();
    const double before = Portraits();
    for (auto _ : state) {
        for (int frame = 0; frame <= 25; ++frame) {
            List().SetScrollPosition(Axis::Vertical, static_cast<float>(frame) / 25);
            board->player.Frame();
        }
        board->player.Wait(10);
    }
    state.counters["before"] = before;
    state.counters["more"] = Portraits() - before;
}
BENCHMARK(PortraitsAfterALeap)->Iterations(1)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    const OwnFolder folder;
    Olvex::Content::Register();
    Board open;
    board = &open;
    benchmark::RunSpecifiedBenchmarks();
}
