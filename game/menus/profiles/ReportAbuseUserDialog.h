// A complaint about a player.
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

// It stays open until the complaint has been sent.
class ReportAbuseUserDialog : public FadeDialog {
public:
    Engine::Ref<SoldierIconLoader> userIcon;
    Engine::Ref<Engine::Label> name;
    Engine::Ref<Engine::DropDown> reasons;
    Engine::Ref<Engine::InputField> input; // what has happened
    Engine::Ref<Engine::Object> loading;

    using FadeDialog::Show;
    void Show(std::shared_ptr<UserData> user); // nothing while it is open
    void Send();

    void Show(bool wasInStack) override;
    bool AllowBack() override { return !isSending_ && FadeDialog::AllowBack(); }

private:
    Engine::Routine SendReport();

    std::shared_ptr<UserData> userData_;
    bool isSending_ = false;
};

} // namespace Olvex::Game
