#include "game/menus/friends/PlayWithFriendsPage.h"

namespace Olvex::Game {

void PlayWithFriendsPage::ChallengePlayer(std::shared_ptr<UserData> player) { challengingPlayer_ = std::move(player); }

} // namespace Olvex::Game
