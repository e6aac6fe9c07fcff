// A panel for developers that only those find who know in which order to press its buttons.
#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

// It hides the panel again whenever it is switched on.
class CheatActivator : public Engine::Component {
public:
    std::vector<int> patternt; // the values of the buttons, at least one
    Engine::Ref<Engine::Object> cheatObject;
    Engine::Ref<Engine::Object> empty;         // seen while the panel is hidden; may be none
    Engine::Ref<Engine::Object> commandObject; // all its components get the command when the panel opens; may be none
    std::string command;

    void Click(int value); // a wrong one is not tried as the first of the next round

    void Created() override { Hide(); }
    void Enabled() override { Hide(); }

private:
    void Hide() const { Show(false); }
    void Show(bool panel) const;

    size_t patternIndex_ = 0; // how many have been right
};

} // namespace Olvex::Game
