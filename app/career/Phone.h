// Runs the game's economy without a screen, as fast as the caller wants.
#pragma once

#include "engine/time/ManualClock.h"

namespace Olvex::App {

// While it exists, its clock replaces the device's. The save is in the persistent folder. The web service must be
// running (see Servers::Use).
class Phone {
public:
    explicit Phone(const Engine::DateTime& time);
    ~Phone();

    const Engine::DateTime& now() const { return clock_.utc; }

    void OpenGame();  // up to the main menu; throws if the player can't be loaded
    void CloseGame(); // saves first
    void Pass(double seconds);
    void PassUntil(const Engine::DateTime& time) { Pass((time - now()).totalSeconds()); }

private:
    Engine::ManualClock clock_;
    bool isGameOpen_ = false;
};

} // namespace Olvex::App
