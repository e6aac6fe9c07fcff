// Runs the world, frame after frame.
#pragma once

#include <optional>

#include "app/CommandLine.h"
#include "engine/time/ManualClock.h"

namespace Olvex::App {

// Opens the scene when it is made and ends the world when it goes.
class MainLoop {
public:
    explicit MainLoop(const CommandLine& line); // ArgumentError when there is no such scene
    MainLoop(const MainLoop&) = delete;
    MainLoop& operator=(const MainLoop&) = delete;
    ~MainLoop();

    void Run(); // until the game, the command line or Stop ends it

    static void Stop(int signal = 0); // after the current frame

private:
    bool GoesOn() const;
    double AwaitFrame(); // returns the seconds since the last one

    CommandLine line_;
    std::optional<Engine::ManualClock> fastClock_;
    double lastFrame_ = 0;
};

} // namespace Olvex::App
