// The dialog that searches for players, to invite them to the squad or to ask for friendship.
#pragma once

#include <vector>

#include "game/menus/profiles/PlayerSearch.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class SearchPlayerDialog : public FadeDialog {
public:
    std::vector<Engine::Ref<PlayerSearchTab>> tabs; // one for each kind of search

    void ShowDialog(InviteMode mode);
};

} // namespace Olvex::Game
