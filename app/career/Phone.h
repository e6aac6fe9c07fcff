// Runs the game's economy without a screen, as fast as the caller wants.
#pragma once

#include "engine/time/ManualClock.h"

namespace Olvex::App {

// A simulated phone that runs the game, with a web service. While a Phone exists, its clock replaces this machine's.
// The player's save is in Files::persistentFolder().
class Phone {
public:
    explicit Phone(const Engine::DateTime& time);
    ~Phone();

    const Engine::DateTime& now() const { return clock_.utc; }

    void OpenGame();  // starts the game as far as the main menu; throws if the player can't be loaded
    void CloseGame(); // saves the player, and ends the game
    void Pass(double seconds);
    void PassUntil(const Engine::DateTime& time) { Pass((time - now()).totalSeconds()); }

private:
    Engine::ManualClock clock_;
    bool isGameOpen_ = false;
};

} // namespace Olvex::App
