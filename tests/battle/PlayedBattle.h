// The game on a replaced clock, with the local service, playing Practice.
#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/time/ManualClock.h"
#include "tests/battle/Referee.h"
#include "tests/battle/ScriptedCommander.h"

// One for each process: game time and the voices' cool-downs outlive a scene. The same seed plays the same battles.
class PlayedBattle {
public:
    static constexpr double FrameSeconds = 1.0 / 60;

    enum class Armies { Riflemen, MadeUp }; // only the latter come with cards

    PlayedBattle(uint32_t seed, int rank, Armies armies = Armies::Riflemen); // its save lies in the persistent folder
    PlayedBattle(const PlayedBattle&) = delete;
    ~PlayedBattle();

    ScriptedCommander commander;
    Referee referee;
    bool isPlaying = true;            // else the commander only finishes the strokes that he is given
    std::function<void()> afterFrame; // may be none

    void Frame();
    void Wait(double seconds);
    bool WaitUntil(const std::function<bool()>& done, double seconds); // false when the time ran out
    bool WaitForStart();                                               // the end of the intro
    std::optional<std::string> Finish(); // until it is paid and saved: its result, or none when it never ends

private:
    Engine::ManualClock clock_{Engine::DateTime(2030, 5, 6, 12, 0, 0)};
    std::optional<std::string> result_;
};
