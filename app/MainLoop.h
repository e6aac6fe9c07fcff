// Runs the game's frames, one after the other.
#pragma once

#include <optional>

#include "app/CommandLine.h"
#include "engine/sound/SoundDevice.h"
#include "engine/time/ManualClock.h"

namespace Engine {
class Window;
}

namespace Olvex::App {

// The constructor opens the scene, and the destructor ends the world.
class MainLoop {
public:
    // Without a window there is no picture and no sound. Throws ArgumentError if the scene doesn't exist.
    explicit MainLoop(const CommandLine& line, Engine::Window* window = nullptr);
    MainLoop(const MainLoop&) = delete;
    MainLoop& operator=(const MainLoop&) = delete;
    ~MainLoop();

    void Run(); // returns when the game, the command line or a signal ends it
    void RunFrame();

    // From now on Ctrl+C, `kill` and a closed terminal end the loop after the current frame, so that the game is saved.
    static void HearSignals();

private:
    bool GoesOn() const;
    double rest() const; // seconds until the next frame; negative if it is late
    double AwaitFrame(); // waits for the next frame, and returns the seconds since the last one

    CommandLine line_;
    Engine::Window* window_;
    std::optional<Engine::SoundDevice> sound_;
    std::optional<Engine::ManualClock> fastClock_;
    double lastFrame_ = 0;
};

} // namespace Olvex::App
