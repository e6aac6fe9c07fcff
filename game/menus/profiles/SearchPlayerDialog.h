// Finds players by name, to ask them into the squad or for their friendship.
#pragma once

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

enum class InviteMode : int32_t { InviteToSquad, RequestFriendship };

class SearchPlayerDialog : public FadeDialog {
public:
    void ShowDialog(InviteMode mode);
};

} // namespace Olvex::Game
