// What the HUD and the weather add to a frame of the fullest battle.
#include <benchmark/benchmark.h>

#include <ctime>

#include "benchmarks/Limits.h"
#include "benchmarks/WholeGame.h"
#include "benchmarks/battle/FullField.h"
#include "content/Content.h"
#include "content/arsenal/Weather.h"
#include "engine/canvas/Canvas.h"
#include "engine/drawing/GlPainter.h"
#include "engine/drawing/OffScreen.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/Display.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/BattleTimer.h"
#include "game/battle/flow/GameEvents.h"
#include "game/battle/flow/results/AccoladParameter.h"
#include "game/hud/health/DamageHud.h"
#include "tests/player/TestGame.h"

using namespace Engine;
using namespace Olvex;
using namespace Olvex::Game;
using Olvex::Framework::Effects::RainController;
using namespace Olvex::Testing;

namespace {

// Milliseconds divides by this, so whatever it times must run exactly this many frames.
constexpr int FramesATurn = 50;

// Goes over a copy of the roots, so that switching objects can't disturb the loop. Roots with
// other names stay as they are.
void ShowHud(bool on) {
    for (Object* root : std::vector(Scenes::active().roots())) {
        if (root->name.starts_with("Hud") || root->name == "Floating bar" || root->name == "Pause menu") {
            root->setActive(on);
        }
    }
}

// The battle that all measure.
struct FullBattle {
    Testing::Player player;
    // The comma has the content registered before the game is made. The player stands above
    // because the game is given him, and members are made in the order of their declaration.
    Testing::TestGame game{(Content::Register(), player)};

    FullBattle() {
        game.Prepare({.rank = 30, .hasArmy = true});
        game.OpenBattle(BattleScene::SnowField);
        player.patience = 20;
        player.WaitUntil([] { return BattleManager::battleEnable; }, "the fight begins");
        Testing::FillField(player);
    }
    // Runs before the members are destroyed, so the world ends while game and player still live.
    ~FullBattle() { World::Current().End(); }
};
// Set in main before the benchmarks run; they use it without asking.
FullBattle* battle = nullptr;

// The processor's time for the whole process, its threads added up, unlike the Milliseconds of
// WholeGame.h, which counts one thread. Half a second over a turn of 50 frames gives 10.
double Milliseconds(std::clock_t since) {
    return 1000.0 * static_cast<double>(std::clock() - since) / CLOCKS_PER_SEC / FramesATurn;
}

// Milliseconds of the processor for a frame. The first ones lay out all that has been switched on, and don't count.
double Turn(Testing::Player& player, bool withHud) {
    ShowHud(withHud);
    // One battle has to last through all the turns, here 40 iterations of 2 turns with 55 frames
    // each, or 4400 frames; so its timer starts over with each turn.
    BattleTimer::instance()->ResetTime();
    for (int i = 0; i < 5; ++i) Testing::FrameOfFullField(player);
    if (withHud) { // so that something moves on every canvas
        GameEvents::RaiseAccolad(true, AccoladParameter::Runner);
        UI::DamageHud::OnDamage(Vector3::Zero, Framework::HitType::Bullet);
    }
    // Starts after the events are raised: raising them is not counted, but the frames that show
    // them are.
    const std::clock_t start = std::clock();
    for (int i = 0; i < FramesATurn; ++i) Testing::FrameOfFullField(player);
    return Milliseconds(start);
}

// In turns within one battle, so that both see the same fighting.
void FrameWithAndWithoutHud(benchmark::State& state) {
    Testing::Player& player = battle->player;
    double with = 0, without = 0;
    for (auto _ : state) {
        with += Turn(player, true);
        without += Turn(player, false);
    }
    // The last turn has switched the HUD off, and the benchmarks that follow share this battle.
    ShowHud(true);
    state.counters["canvases"] = static_cast<double>(Canvas::all().size());
    state.counters["units"] = ActorManager::playerFriendAliveCount() + ActorManager::enemyFriendAliveCount();
    // The library divides the sum by the iterations: 400 ms over 40 turns are shown as 10.
    state.counters["ms without"] = {without, benchmark::Counter::kAvgIterations};
    Report(state, "ms more with it", {with - without, benchmark::Counter::kAvgIterations}, 0.3);
}
BENCHMARK(FrameWithAndWithoutHud)->Iterations(40)->Unit(benchmark::kMillisecond);

// As in a window at the quality that most have, with the HUD: fifty pictures a second.
void DrawnFrame(benchmark::State& state) {
    Display::SetSize(1280, 720);
    Display::SetLevel(2);
    const OffScreen device;
    device.painter().smoothsScreen = false;
    // One colour for each pixel of the size set above.
    std::vector<ByteColor> pixels(1280 * 720);
    const auto frame = [&] {
        Testing::FrameOfFullField(battle->player);
        device.painter().ReadScreen(pixels); // waits until it is drawn
    };
    BattleTimer::instance()->ResetTime();
    // What the first pictures have to prepare is done before the timing.
    for (int i = 0; i < 10; ++i) frame();
    for (auto _ : state) frame();
    // 1000 ms over 50 pictures are 20. Real time is what counts, as waiting for the device takes
    // hardly any of the thread's own.
    LimitRealTime(state, 20);
    state.counters["triangles"] = static_cast<double>(device.painter().effort().triangles);
}
BENCHMARK(DrawnFrame)->Iterations(200)->Unit(benchmark::kMillisecond);

// ---- Weather ----

enum class Weather { Clear, Snow, Rain };

// With drawing, once the weather has set in.
double Turn(Testing::Player& player, Weather weather, OffScreen& device) {
    // Turns in clear weather and in rain leave this object switched off, and it must be found all
    // the same. Snow and rain are both set in each turn, so nothing is carried over from the
    // weather before.
    auto& snow = *World::Current().Find<SnowController>(true);
    snow.object().setActive(weather == Weather::Snow);
    snow.setWeight(weather == Weather::Snow ? 1 : 0);
    auto& rain = *RainController::instance();
    weather == Weather::Rain ? rain.StartRain() : rain.StopRain();
    BattleTimer::instance()->ResetTime();
    // The weather sets in over 200 frames without the cost of drawing them. Two drawn ones follow
    // before the clock starts, so that the return to drawing isn't measured.
    device.painter().drawsScreen = false;
    for (int i = 0; i < 4 * FramesATurn; ++i) Testing::FrameOfFullField(player);
    device.painter().drawsScreen = true;
    for (int i = 0; i < 2; ++i) Testing::FrameOfFullField(player);
    const std::clock_t start = std::clock();
    for (int i = 0; i < FramesATurn; ++i) Testing::FrameOfFullField(player);
    return Milliseconds(start);
}

void DrawnFrameInSnowAndRain(benchmark::State& state) {
    OffScreen device;
    // Comes before the first turn, which takes the rain's controller for granted.
    Content::Arsenal::MakeRain(*Ref(Environment::Current()), false);
    double clear = 0, snow = 0, rain = 0;
    // Each iteration takes the three weathers one after another, so that a change in the fighting
    // touches them about equally. The differences below are against the clear turns of the same
    // iterations.
    for (auto _ : state) {
        clear += Turn(battle->player, Weather::Clear, device);
        snow += Turn(battle->player, Weather::Snow, device);
        rain += Turn(battle->player, Weather::Rain, device);
    }
    state.counters["ms clear"] = {clear, benchmark::Counter::kAvgIterations};
    state.counters["ms more in snow"] = {snow - clear, benchmark::Counter::kAvgIterations};
    state.counters["ms more in rain"] = {rain - clear, benchmark::Counter::kAvgIterations};
}
BENCHMARK(DrawnFrameInSnowAndRain)->Iterations(6)->Unit(benchmark::kMillisecond);

} // namespace

int main(int count, char** arguments) {
    benchmark::Initialize(&count, arguments);
    // Comes before the battle, which thus finds its data here, and outlives it: locals are
    // destroyed in reverse order.
    const Olvex::Testing::OwnFolder folder;
    FullBattle full;
    battle = &full;
    benchmark::RunSpecifiedBenchmarks();
}
