// All about any squad.
#pragma once

#include <string>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

// Who has no squad can join this one: the dialog then closes with Yes, and its caller sees to it.
class SquadInfoDialog : public FadeDialog {
public:
    void ShowDialog(std::string squadId, Response response = {});
    void CloseSendInvasion(); // the panel for it, which has done its work or was left

private:
    std::string squadId_;
};

} // namespace Olvex::Game
