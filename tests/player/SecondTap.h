// Finds out what it costs to tap once too often.
#pragma once

#include <string>

namespace Olvex::Testing {

class Player;
class TestGame;

// Taps each control on the screen once, and then twice, each time in a copy of the game that ends afterwards. Fails the
// test for each second tap that has cost something. Leaves out what was tried before, except for the control of this
// name.
void TapAllTwice(TestGame& game, Player& player, const std::string& name);

} // namespace Olvex::Testing
