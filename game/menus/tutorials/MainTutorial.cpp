/*
 * Remembers seen tutorials as unlocked ids in the player's profile, where tutorial 3 is kept as
 * 20003.
 */
#include "game/menus/tutorials/MainTutorial.h"

#include "game/state/player/Profile.h"
#include "game/state/saving/SaveGame.h"

namespace Olvex::Game {

void MainTutorial::SetAsViewed(int tutorialId) { SaveGame::profile().Unlock(GetId(tutorialId)); }
bool MainTutorial::IsViewed(int tutorialId) const { return SaveGame::profile().IsUnlocked(GetId(tutorialId)); }

} // namespace Olvex::Game
