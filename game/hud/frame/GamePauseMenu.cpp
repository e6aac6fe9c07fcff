/*
 * Lets a pause begin only while battleEnable is set, and closes the menu when battleEnded is
 * raised. In multiplayer, FrameStep also watches for a battle that was called off, closes the menu
 * and shows one dialog. The flag battleIgnored_ keeps this from happening twice.
 */
#include "game/hud/frame/GamePauseMenu.h"

#include "framework/ui/pages/Dialog.h"
#include "game/battle/flow/GameBoard.h"
#include "game/battle/flow/GameEvents.h"
#include "game/net/Relay.h"

namespace Olvex::Game {

void GamePauseMenu::HookEvents() {
    PauseMenu::HookEvents();
    GameEvents::battleEnded.Add(this, &GamePauseMenu::Close);
}

void GamePauseMenu::PauseGame() {
    if (BattleManager::battleEnable) PauseMenu::PauseGame();
}

void GamePauseMenu::Close() {
    const auto top = [this] { return std::pair(topPage(), topDialog()); };
    while (isVisible()) {
        const auto before = top();
        Back();
        // If Back changed neither the top page nor the top dialog, repeating it would get no
        // further, so the pause itself is ended.
        if (top() == before) UnPauseGame();
    }
}

bool GamePauseMenu::UserPressedMenuButton() {
    return BattleManager::battleEnable && PauseMenu::UserPressedMenuButton();
}

void GamePauseMenu::FrameStep() {
    PauseMenu::FrameStep();
    if (battleIgnored_ || !BattleManager::isMultiplayer()) return;
    // If both causes hold in the same frame, the opponent's leaving decides which dialog appears.
    const bool hasOpponentLeft = Relay::current && Relay::current->opponentLeaveBattle();
    if (!hasOpponentLeft && GameBoard::instance()->battleStatus != BattleStatus::Rejected) return;
    battleIgnored_ = true;
    Close(); // must come first: closing the page later would also close the dialog
    (hasOpponentLeft ? battleCanceled : lineLost)->ShowDialog();
}

} // namespace Olvex::Game
