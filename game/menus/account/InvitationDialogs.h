// The dialogs for invitation codes, by which players bring friends into the game.
#pragma once

#include "engine/objects/Routine.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class InputField;
} // namespace Engine

namespace Olvex::Game {

// The player enters the code of the friend who invited him, and gets gold for it. The service accepts only one code
// from each player.
class GetInvitationCodeDialog : public FadeDialog {
public:
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Engine::Label> error;
    Engine::Ref<Engine::Object> loading;
    std::vector<Engine::Ref<Engine::Button>> btns;

    void Register(); // called by the button

    void Show(bool wasInStack) override;
    bool AllowBack() override { return backResult != Framework::DialogResult::None && FadeDialog::AllowBack(); }

private:
    void EnableButtons(bool enable);
    Engine::Routine Report(std::string code);
    void Refuse(bool wasAnswered, const std::string& reason);
};

// Shows the player's own code and shares it together with the game's address.
class InviteFriendsDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> code;
    Engine::Ref<Engine::Object> loading;

    void Share(); // called by the button; does nothing while the code is unknown

    void Show(bool wasInStack) override;

private:
    Engine::Routine GetCode();

    std::string code_; // empty until the service has sent it
};

} // namespace Olvex::Game
