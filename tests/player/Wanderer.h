// Somebody who doesn't look: he taps, swipes and presses back, in the menus and in battles.
//
//     Wanderer wanderer(player);
//     for (int deed = 0; deed < 100; ++deed) wanderer.DoAnything();
//     wanderer.GoHome();
#pragma once

#include <functional>
#include <map>
#include <random>
#include <string>

#include "tests/player/Player.h"

namespace Olvex::Testing {

class Wanderer {
public:
    explicit Wanderer(Player& player, uint32_t seed = 1) : player_(player), chance_(seed) {}

    bool tells = false;              // on the standard output, what he does where
    std::function<void()> afterDeed; // also on his way home

    void DoAnything();

    // To the main page. The way may also end in the boot camp, which nobody leaves, or with the end of the game. He is
    // stuck where there is none.
    void GoHome();

    static bool isHome(); // with nothing over the main page
    static std::string screen();

private:
    Engine::Vector2 Anywhere();
    void TapAControl(int offers);
    void LeaveBattle();
    void LeavePage();
    void FillArmy();
    void Tell(const std::string& deed) const;

    Player& player_;
    std::mt19937 chance_;
    std::map<std::string, int> taps_; // of each control
};

} // namespace Olvex::Testing
