// Runs the game with a replaced clock and the local web service, and plays battles of Practice.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/time/ManualClock.h"
#include "tests/battle/Referee.h"
#include "tests/battle/ScriptedCommander.h"

// Only one for each process, because game time and the pauses of voices are kept between scenes. The same seed plays
// the same battles.
class PlayedBattle {
public:
    static constexpr double FrameSeconds = 1.0 / 60;

    enum class Armies { Riflemen, MadeUp }; // only MadeUp armies include cards

    PlayedBattle(uint32_t seed, int rank, Armies armies = Armies::Riflemen); // saves into the persistent folder
    PlayedBattle(const PlayedBattle&) = delete;
    ~PlayedBattle();

    ScriptedCommander commander;
    Referee referee;
    bool isPlaying = true;            // false: the commander only finishes the swipes that the test gives him
    std::function<void()> afterFrame; // may be none

    void Frame();
    void Wait(double seconds);
    bool WaitUntil(const std::function<bool()>& done, double seconds); // false if the time has run out
    bool WaitForStart();                                               // until the intro has ended
    // Plays until the battle is paid and saved; returns its result, or none if it doesn't end.
    std::optional<std::string> Finish();

private:
    Engine::ManualClock clock_{Engine::DateTime(2030, 5, 6, 12, 0, 0)};
    std::optional<std::string> result_;
};
