// Finds players, to ask them into the squad or for their friendship.
#pragma once

#include <vector>

#include "game/menus/profiles/PlayerSearch.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class SearchPlayerDialog : public FadeDialog {
public:
    std::vector<Engine::Ref<PlayerSearchTab>> tabs; // one for each way to find them

    void ShowDialog(InviteMode mode);
};

} // namespace Olvex::Game
