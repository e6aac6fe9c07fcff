// The codes by which players bring their friends into the game.
#pragma once

#include "engine/objects/Routine.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class InputField;
} // namespace Engine

namespace Olvex::Game {

// The player enters the code of whoever invited him, and gets gold for it. The service takes one code of a player.
class GetInvitationCodeDialog : public FadeDialog {
public:
    Engine::Ref<Engine::InputField> input;
    Engine::Ref<Engine::Label> error;
    Engine::Ref<Engine::Object> loading;
    std::vector<Engine::Ref<Engine::Button>> btns;

    void Register(); // for its button

    void Show(bool wasInStack) override;
    bool AllowBack() override { return backResult != Framework::DialogResult::None && FadeDialog::AllowBack(); }

private:
    void EnableButtons(bool enable);
    Engine::Routine Report(std::string code);
    void Refuse(bool wasAnswered, const std::string& reason);
};

// Shows the player's own code, and passes it on with the way to the game.
class InviteFriendsDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> code;
    Engine::Ref<Engine::Object> loading;

    void Share(); // for its button; nothing without a code

    void Show(bool wasInStack) override;

private:
    Engine::Routine GetCode();

    std::string code_; // once the service has told it
};

} // namespace Olvex::Game
