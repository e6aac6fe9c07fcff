// The pause menu of a battle.
#pragma once

#include "framework/ui/pages/PauseMenu.h"

namespace Olvex::Game {

// Only a running battle can be paused, and a pause doesn't outlast it: the scenes after it would stand still.
class GamePauseMenu : public Framework::PauseMenu {
public:
    Engine::Ref<Framework::Dialog> battleCanceled; // shown once, when the other player has left

    void PauseGame() override;
    void Close(); // the game goes on, even if something in the menu refuses to go

    void FrameStep() override;

protected:
    void HookEvents() override;
    bool UserPressedMenuButton() override;

private:
    bool battleIgnored_ = false;
};

} // namespace Olvex::Game
