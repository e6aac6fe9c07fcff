// The dialog in which the player reports another player.
#pragma once

#include <memory>

#include "game/widgets/FadePage.h"

namespace Engine {
class DropDown;
class InputField;
class Label;
} // namespace Engine

namespace Olvex::Game {

class SoldierIconLoader;
class UserData;

// Stays open until the report has been sent.
class ReportAbuseUserDialog : public FadeDialog {
public:
    Engine::Ref<SoldierIconLoader> userIcon;
    Engine::Ref<Engine::Label> name;
    Engine::Ref<Engine::DropDown> reasons;
    Engine::Ref<Engine::InputField> input; // the player's description
    Engine::Ref<Engine::Object> loading;

    using FadeDialog::Show;
    void Show(std::shared_ptr<UserData> user); // does nothing if the dialog is already open
    void Send();

    void Show(bool wasInStack) override;
    bool AllowBack() override { return !isSending_ && FadeDialog::AllowBack(); }

private:
    Engine::Routine SendReport();

    std::shared_ptr<UserData> userData_;
    bool isSending_ = false;
};

} // namespace Olvex::Game
