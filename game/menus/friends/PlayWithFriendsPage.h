// The player's friends and last opponents: talking with them, and fighting against or beside them.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class UserData;

class PlayWithFriendsPage : public FadePage {
public:
    void ChallengePlayer(std::shared_ptr<UserData> player); // invites him after its next refresh

private:
    std::shared_ptr<UserData> challengingPlayer_;
};

} // namespace Olvex::Game
