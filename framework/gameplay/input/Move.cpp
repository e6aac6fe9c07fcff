/*
 * Gives each button its own bit, so that simultaneous presses combine by OR.
 */
#include "framework/gameplay/input/Move.h"

#include "engine/input/Input.h"

namespace Olvex::Framework::IO {

namespace {

int TakeBit() {
    static int taken = 0;
    if (taken == 32) throw Engine::InvalidOperation("Can not create more than 32 buttons");
    // The first buttons get 1, 2, 4; unsigned, since the 32nd reaches the sign bit.
    return static_cast<int>(1u << taken++);
}

} // namespace

InputButton::InputButton(std::string name, std::vector<Engine::KeyCode> keys)
    : name(std::move(name)), keys(std::move(keys)), value_(TakeBit()) {}

bool InputButton::isPressed() const { return std::ranges::any_of(keys, Engine::Input::WentDown); }

} // namespace Olvex::Framework::IO
