// The dialog in which the player buys a hostage free.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
}

namespace Olvex::Game {

class SoldierIconLoader;
class UserData;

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

    void Show(bool wasInStack) override;
    bool AllowBack() override { return !isFreeing_ && FadeDialog::AllowBack(); }

private:
    Engine::Routine LoadCost();
    Engine::Routine Release();

    std::shared_ptr<UserData> user_;
    int cost_ = -1;          // gold; negative while it is unknown
    bool isFreeing_ = false; // from the call to the end of the animation
};

} // namespace Olvex::Game
