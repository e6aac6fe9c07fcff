// Combinations of keys that are pressed one after the other.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/input/KeyCode.h"

namespace Olvex::Framework::IO {

// Any of some keys, as one bit. A process has 32 of them, and none is given out twice.
class InputButton {
public:
    InputButton(std::string name, std::vector<Engine::KeyCode> keys);

    std::string name;
    std::vector<Engine::KeyCode> keys;
    bool isDirection = false; // never counts as pressed together with what came just before

    int value() const { return value_; }
    operator int() const { return value_; }
    bool isPressed() const; // one of its keys went down in this frame

private:
    int value_;
};

struct Move {
    std::string name;
    std::vector<int> sequence; // oldest first; each entry has the bits of the buttons that are pressed together
    bool isSubMove = false;    // its presses may go on to make a longer move

    Engine::Event<Move&> perform;
};

} // namespace Olvex::Framework::IO
