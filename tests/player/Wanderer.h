// A scripted player who taps, swipes and presses the back key at random, in the menus and in battles.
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

    bool tells = false;              // whether he writes each deed and its screen to the standard output
    std::function<void()> afterDeed; // also called while he goes home

    void DoAnything();

    // Finds the way to the main page. It may also end in the boot camp, which can't be left, or with the end of the
    // game. If he finds no way, the test fails.
    void GoHome();

    static bool isHome(); // whether he is on the main page, without a dialog above it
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
    std::map<std::string, int> taps_; // how often he has tapped each control
};

} // namespace Olvex::Testing
