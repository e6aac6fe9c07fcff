// Tests the program's main loop: its speed, its end and its command line.
#include "app/MainLoop.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <csignal>

#include "engine/base/Errors.h"
#include "engine/drawing/OffScreen.h"
#include "engine/drawing/Window.h"
#include "engine/objects/Scene.h"
#include "engine/objects/World.h"
#include "engine/picture/MovieScreen.h"
#include "engine/sound/SoundClip.h"
#include "engine/sound/SoundSource.h"
#include "engine/storage/Assets.h"
#include "engine/storage/Files.h"
#include "engine/storage/Preferences.h"
#include "engine/time/Time.h"
#include "tests/engine/picture/MovieFile.h"

using namespace Engine;
using Olvex::App::CommandLine;
using Olvex::App::MainLoop;

namespace {

// Counts in the preferences rather than in a field, because the tests look at the numbers after
// the main loop and its world are gone.
class Visitor : public Component {
public:
    void FrameStep() override {
        Preferences::SetInt("frames", Preferences::GetInt("frames") + 1);
        if (Time::frame() == 200) World::Current().Quit();
    }
    void PauseChanged(bool paused) override { hasSaved_ = paused; }
    // The flag counts as 1 or 0, so a goodbye is counted only if the pause came before the
    // quitting.
    void Quitting() override { Preferences::SetInt("goodbyes", Preferences::GetInt("goodbyes") + hasSaved_); }

private:
    bool hasSaved_ = false; // a game saves when it is paused, since a phone may end it then
};

// The loop is a temporary object and is gone before the preferences are reloaded. The tests
// therefore see what a run has stored, not what was left in memory.
void Play(std::vector<const char*> arguments) {
    Scenes::Register("Visit", [] { Object::Make().Add<Visitor>(); });
    MainLoop(CommandLine::Parse(arguments)).Run();
    Preferences::Reload();
}

TEST(MainLoop, RunsAsLongAsItIsAskedTo) {
    Play({"--scene", "Visit", "--fast", "--frames", "90"});
    EXPECT_EQ(Preferences::GetInt("frames"), 90);
    EXPECT_EQ(Preferences::GetInt("goodbyes"), 1);
    // With --fast a frame lasts a fixed 1/60 s, however quickly it is worked out: 90 / 60 = 1.5.
    EXPECT_FLOAT_EQ(Time::now(), 1.5f);
}

TEST(MainLoop, EndsWhenTheGameQuits) {
    Play({"--scene", "Visit", "--fast"});
    EXPECT_EQ(Preferences::GetInt("frames"), 200);
}

TEST(MainLoop, EndsByItselfWhenItsTerminalIsClosed) {
    Scenes::Register("Start", [] {});
    const char* arguments[] = {"--fast", "--frames", "9"};
    MainLoop loop(CommandLine::Parse(arguments));
    MainLoop::HearSignals();
    // By default this signal would end the process at once. Here the loop must still run the next
    // frame.
    std::raise(SIGPIPE); // whoever reads the output may have ended before
    loop.RunFrame();
    std::raise(SIGHUP);
    loop.Run();
    // Nine frames were asked for, but the second signal ends the run before another frame begins.
    EXPECT_EQ(Time::frame(), 1);
}

TEST(MainLoop, StandsStillWhileAMovieIsShown) {
    const std::string file = Files::persistentFolder() + "/advert.mp4";
    Files::Write(file, MovieFile());
    const char* arguments[] = {"--fast", "--frames", "3"};
    Scenes::Register("Start", [] {});
    MainLoop loop(CommandLine::Parse(arguments));
    const double start = DeviceClock::running();
    MovieScreen::Show(file, false);
    loop.Run();
    // The device's clock moves on by the 90 seconds of the movie, while the game gets just its
    // three frames, 3 / 60 = 0.05 s, which stays below the limit of 0.1.
    EXPECT_NEAR(DeviceClock::running() - start, 90, 0.1);
    EXPECT_LT(Time::realNow(), 0.1f);
}

// A radio that never stops, and a sound card that writes all that it plays into a file.
TEST(MainLoop, IsSilentWhileItsWindowIsHidden) {
    const std::string file = Files::persistentFolder() + "/heard";
    OffScreen(); // keeps the driver loaded, as in the window's own tests
    // SDL reads these variables when it starts its drivers, so they must be set before the window
    // is made.
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    setenv("SDL_AUDIODRIVER", "disk", 1);
    setenv("SDL_DISKAUDIOFILE", file.c_str(), 1);
    Scenes::Register("Start", [] {
        auto& radio = Object::Make().Add<SoundSource>();
        // A constant sample of 10000 has no zero byte, so a single byte other than zero in the
        // output tells that the radio is heard.
        radio.setClip(Assets::Create<SoundClip>(Samples{std::vector<int16_t>(44100, 10000)}));
        radio.setLoop(true);
        radio.playWhenEnabled = true;
    });
    Window window("test");
    MainLoop loop(CommandLine::Parse({}), &window);
    // Silence needs 8000 zero bytes in a row at the end of the file, so sound played earlier has
    // to be left behind first. A file that is still shorter counts as neither silent nor audible.
    const auto becomes = [&](bool audible) {
        for (int frame = 0; frame < 600; ++frame) {
            loop.RunFrame();
            const std::vector<uint8_t> latest = Files::ReadEnd(file, 8000);
            if (latest.size() == 8000 && std::ranges::any_of(latest, std::identity()) == audible) return true;
        }
        return false;
    };
    const auto happen = [](Uint8 what) {
        SDL_Event event{};
        event.type = SDL_WINDOWEVENT;
        event.window.event = what;
        SDL_PushEvent(&event);
    };
    EXPECT_TRUE(becomes(true));
    happen(SDL_WINDOWEVENT_MINIMIZED);
    EXPECT_TRUE(becomes(false));
    happen(SDL_WINDOWEVENT_RESTORED);
    EXPECT_TRUE(becomes(true));
}

TEST(MainLoop, KeepsToTheClock) {
    Play({"--scene", "Visit", "--seconds", "0.1"});
    EXPECT_GE(Time::realNow(), 0.1f);
    // At 60 frames a second, 0.1 s has room for 6 frames. A slow computer may manage fewer, but
    // more would mean that the loop runs ahead of the clock.
    EXPECT_LE(Preferences::GetInt("frames"), 6);
}

TEST(CommandLine, RefusesWhatItCannotUnderstand) {
    // "nan" is a number to the usual parsers, and comparisons with it are false, so a simple range
    // check can let it through. "0x9" is a width of zero here, not a hexadecimal number.
    const std::vector<std::vector<const char*>> wrong = {
        {"--frames"},         {"--frames", "-1"},      {"--frames", "1.5"},
        {"--seconds", "nan"}, {"--seconds", "soon"},   {"--size", "0x9"},
        {"--size", "640"},    {"--size", "100000x9"},  {"Visit"},
        {"--scene", "Port"},  {"--scene", "MainMenu"}, {"--scene", "Loading"},
    };
    for (const auto& arguments : wrong) {
        EXPECT_THROW(CommandLine::Parse(arguments), ArgumentError) << arguments.back();
    }
    EXPECT_THROW(Play({"--scene", "Nowhere"}), ArgumentError);
}

} // namespace
