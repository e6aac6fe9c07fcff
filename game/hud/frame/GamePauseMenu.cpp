#include "game/hud/frame/GamePauseMenu.h"

#include "framework/ui/pages/Dialog.h"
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
        if (top() == before) UnPauseGame();
    }
}

bool GamePauseMenu::UserPressedMenuButton() {
    return BattleManager::battleEnable && PauseMenu::UserPressedMenuButton();
}

void GamePauseMenu::FrameStep() {
    PauseMenu::FrameStep();
    if (battleIgnored_ || !BattleManager::isMultiplayer()) return;
    if (!Relay::current || !Relay::current->opponentLeaveBattle()) return;
    battleIgnored_ = true;
    Close(); // must come first: closing the page later would also close the dialog
    battleCanceled->ShowDialog();
}

} // namespace Olvex::Game
