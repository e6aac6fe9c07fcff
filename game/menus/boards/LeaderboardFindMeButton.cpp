/*
 * Looks for a board below the selected tab's object and lets it find the player; without a tab or
 * board, nothing happens.
 */
#include "game/menus/boards/LeaderboardFindMeButton.h"

#include "engine/objects/Object.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/widgets/leagues/StandingsBoard.h"

namespace Olvex::Game {

void LeaderboardFindMeButton::FindMe() {
    const Engine::Object* tab = tabs->selectedTabObject();
    auto* board = tab ? tab->FindBelow<IPlayerBoard>() : nullptr;
    if (board) board->FindPlayer();
}

} // namespace Olvex::Game
