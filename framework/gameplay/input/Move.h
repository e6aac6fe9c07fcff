// Buttons, and combinations of buttons that are pressed one after another.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/input/KeyCode.h"

namespace Olvex::Framework::IO {

// A button that any of several keys presses, represented by one bit. There are 32 bits, and none is used again.
class InputButton {
public:
    InputButton(std::string name, std::vector<Engine::KeyCode> keys);

    std::string name;
    std::vector<Engine::KeyCode> keys;
    bool isDirection = false; // always starts a new entry instead of joining the press before it

    int value() const { return value_; }
    operator int() const { return value_; }
    bool isPressed() const; // whether one of its keys went down in this frame

private:
    int value_;
};

struct Move {
    std::string name;
    std::vector<int> sequence; // oldest first; each entry has the bits of all buttons that are pressed together
    bool isSubMove = false;    // its presses may also be the beginning of a longer combination

    Engine::Event<Move&> perform;
};

} // namespace Olvex::Framework::IO
