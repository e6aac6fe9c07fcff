#include "app/MainLoop.h"

#include <chrono>
#include <csignal>
#include <thread>

#include "engine/developer/MarkerOverlay.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/outside/Relay.h"
#include "engine/picture/Display.h"
#include "engine/picture/MovieScreen.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"

using namespace Engine;

namespace Olvex::App {

namespace {

constexpr double FastFrame = 1.0 / 60;
constexpr double LongestFrame = 1.0 / 3; // of game time; a longer pause is cut, so that the game goes on where it was

volatile std::sig_atomic_t stopped = 0;

} // namespace

MainLoop::MainLoop(const CommandLine& line, Window* window) : line_(line), window_(window) {
    if (window) sound_.emplace();
    if (line.fast) {
        const DateTime now = DeviceClock::utcNow();
        const TimeSpan offset = DeviceClock::offsetAt(now);
        fastClock_.emplace(now).offset = offset;
    } else {
        Random::SeedFromDevice();
    }
    Scenes::Load(line.scene);
    if (line.markers) MarkerOverlay::Make();
    lastFrame_ = DeviceClock::running();
}

// The game saves when it is paused, as a phone does before it ends a program. Otherwise what the player has done just
// before he closes the window would be lost.
MainLoop::~MainLoop() {
    World::Current().NotifyPause(true);
    World::Current().End();
    RelayClient::SayGoodbye();
    Preferences::Flush();
}

void MainLoop::Run() {
    while (GoesOn()) RunFrame();
}

void MainLoop::RunFrame() {
    const double seconds = AwaitFrame();
    if (window_) window_->TakeEvents();
    // While the window is hidden or a film is showing, the game is paused. Its relay must still run, since another game
    // on this machine may be using it.
    const bool isHidden = window_ && window_->hidden();
    if (isHidden || MovieScreen::showing()) RelayServer::ServeAll();
    if (isHidden) {
        if (sound_) sound_->Hush();
        return;
    }
    if (MovieScreen::showing()) {
        MovieScreen::Draw();
    } else {
        World::Current().RunFrame(seconds, std::min(seconds, LongestFrame));
    }
    if (window_) window_->Show(std::max(rest(), 0.0));
    if (sound_) sound_->Update();
}

void MainLoop::HearSignals() {
    const auto stop = [](int) { stopped = 1; };
    std::signal(SIGINT, stop);
    std::signal(SIGTERM, stop);
    if (std::signal(SIGHUP, stop) == SIG_IGN) std::signal(SIGHUP, SIG_IGN); // nohup has started the game
    // Who reads the output may end first. A browser that the game opens would inherit SIG_IGN.
    std::signal(SIGPIPE, [](int) {});
}

bool MainLoop::GoesOn() const {
    return !stopped && !World::Current().quitting() && Time::frame() < line_.frames &&
           Time::exactRealNow() < line_.seconds;
}

double MainLoop::rest() const {
    const int rate = Display::frameRate() > 0 ? Display::frameRate() : Display::refreshRate();
    // With vertical sync the window itself waits for the screen. So the sleep ends a little earlier: sleeping for the
    // whole time would sometimes miss a refresh.
    const double left = window_ && Display::quality().verticalSync > 0 ? 0.002 : 0;
    return lastFrame_ + 1.0 / rate - left - DeviceClock::running();
}

double MainLoop::AwaitFrame() {
    if (fastClock_) {
        fastClock_->Advance(FastFrame);
        return FastFrame;
    }
    std::this_thread::sleep_for(std::chrono::duration<double>(rest()));
    const double now = DeviceClock::running();
    return now - std::exchange(lastFrame_, now);
}

} // namespace Olvex::App
