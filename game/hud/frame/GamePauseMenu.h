// The pause menu of a battle.
#pragma once

#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Game {

// Only a running battle can be paused. The pause ends with the battle, or time would stand still in the next scenes.
class GamePauseMenu : public Framework::PauseMenu {
public:
    // Why a battle of two devices was called off. One of them is shown, once.
    Engine::Ref<Framework::Dialog> battleCanceled; // the other player has left
    Engine::Ref<Framework::Dialog> lineLost;       // the player has lost his own connection

    void PauseGame() override;
    void Close(); // time goes on even if a page of the menu fails to close

    void FrameStep() override;

protected:
    void HookEvents() override;
    bool UserPressedMenuButton() override;

private:
    bool battleIgnored_ = false;
};

} // namespace Olvex::Game
