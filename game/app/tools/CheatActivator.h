// Opens a hidden panel for developers when its buttons are pressed in the right order.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

// The panel is hidden again whenever this component is enabled.
class CheatActivator : public Engine::Component {
public:
    std::vector<int> patternt; // the values of the buttons in the right order, at least one
    Engine::Ref<Engine::Object> cheatObject;
    Engine::Ref<Engine::Object> empty;         // shown while the panel is hidden; may be none
    Engine::Ref<Engine::Object> commandObject; // its components get the command when the panel opens; may be none
    std::string command;

    void Click(int value); // a wrong value resets the order and doesn't count as its first

    void Created() override { Hide(); }
    void Enabled() override { Hide(); }

private:
    void Hide() const { Show(false); }
    void Show(bool panel) const;

    size_t patternIndex_ = 0; // how many values in a row have been right
};

} // namespace Olvex::Game
