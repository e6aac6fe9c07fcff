// Runs the world, frame after frame.
#pragma once

#include <optional>

#include "app/CommandLine.h"
#include "engine/sound/SoundDevice.h"
#include "engine/time/ManualClock.h"

namespace Engine {
class Window;
}

namespace Olvex::App {

// Opens the scene when it is made and ends the world when it goes.
class MainLoop {
public:
    // Without a window nobody sees and hears the game. ArgumentError when there is no such scene.
    explicit MainLoop(const CommandLine& line, Engine::Window* window = nullptr);
    MainLoop(const MainLoop&) = delete;
    MainLoop& operator=(const MainLoop&) = delete;
    ~MainLoop();

    void Run(); // until the game, the command line or Stop ends it
    void RunFrame();

    static void Stop(int signal = 0); // after the current frame

private:
    bool GoesOn() const;
    double AwaitFrame(); // returns the seconds since the last one

    CommandLine line_;
    Engine::Window* window_;
    std::optional<Engine::SoundDevice> sound_;
    std::optional<Engine::ManualClock> fastClock_;
    double lastFrame_ = 0;
};

} // namespace Olvex::App
