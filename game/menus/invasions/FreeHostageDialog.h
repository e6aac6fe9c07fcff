// The dialog in which the player buys a hostage free.
#pragma once

#include <memory>

#include "engine/objects/RoutineId.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class SoldierIconLoader;
class UserData;

// Closes by itself when his time is over.
class FreeHostageDialog : public FadeDialog {
public:
    Engine::Ref<SoldierIconLoader> userIcon;
    Engine::Ref<Engine::Label> cost;
    Engine::Ref<Engine::Button> freeButton;
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> jailUp; // activating it plays the animations that open the jail

    using FadeDialog::Show;
    void Show(std::shared_ptr<UserData> hostage);
    void Free(); // called by the button

    void Created() override;
    void Show(bool wasInStack) override;
    bool AllowBack() override { return !isFreeing_ && FadeDialog::AllowBack(); }

private:
    void LookAgain();
    void AskForCost();
    Engine::Routine LoadCost();
    Engine::Routine AskOnce();
    void ShowCost();
    Engine::Routine Release();
    void Leave(Framework::DialogResult result);

    std::shared_ptr<UserData> user_;
    int cost_ = -1; // gold; negative while it is unknown, 0 if he is free again
    Engine::RoutineId loading_;
    bool isFreeing_ = false; // from the call to the end of the animation
};

} // namespace Olvex::Game
