// A phone without a screen, on which the game's economy runs as fast as it is told to.
#pragma once

#include "engine/time/ManualClock.h"

namespace Olvex::App {

// Its clock is the device's for as long as it lives, and its save lies in the persistent folder. Somebody has to answer
// for the web service: see Servers::Use.
class Phone {
public:
    explicit Phone(const Engine::DateTime& time);
    ~Phone();

    const Engine::DateTime& now() const { return clock_.utc; }

    void OpenGame();  // up to the main menu. Throws when the player can't be loaded
    void CloseGame(); // saves first
    void Pass(double seconds);
    void PassUntil(const Engine::DateTime& time) { Pass((time - now()).totalSeconds()); }

private:
    Engine::ManualClock clock_;
    bool isGameOpen_ = false;
};

} // namespace Olvex::App
