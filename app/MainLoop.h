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

    void Run(); // returns when the game, the command line or Stop ends it
    void RunFrame();

    static void Stop(int signal = 0); // ends the loop after the current frame; also handles signals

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
