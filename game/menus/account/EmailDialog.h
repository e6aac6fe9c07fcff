// The base of the dialogs in which a player proves that an e-mail address is his own.
#pragma once

#include "engine/objects/Routine.h"
#include "framework/ui/pages/StepsBack.h"
#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class InputField;
} // namespace Engine
namespace Zub::Service {
enum class SaveOnlineErrorType : uint8_t;
}

namespace Olvex::Game {

// The panel has two steps: the player enters the address, and then the code that the service has sent to it. The dialog
// can't be used or closed while it waits for the service.
class EmailDialog : public FadeDialog, public Framework::StepsBack {
public:
    Engine::Ref<Engine::Object> loading;
    Engine::Ref<Engine::Object> emailOptions; // the panel with both steps
    Engine::Ref<Engine::Object> requestOptions;
    Engine::Ref<Engine::Object> verifyOptions;
    Engine::Ref<Engine::InputField> email;
    Engine::Ref<Engine::InputField> code;
    Engine::Ref<Engine::Label> codeTitle;
    std::vector<Engine::Ref<Engine::Button>> dialogButtons;

    // ---- Called by buttons ----
    void TryEnableByEmail();
    void CancelEmail();
    void RequestVCode();
    void CheckVCode();

    bool isInProgress() const { return isInProgress_; }

    void Show(bool wasInStack) override;
    bool StepBack() override; // closes the panel if it is open
    bool AllowBack() override { return !isInProgress_ && FadeDialog::AllowBack(); }

protected:
    void BeginProgress() { SetProgress(true); }
    void EndProgress() { SetProgress(false); }
    static const std::string& TextOf(Zub::Service::SaveOnlineErrorType error);

    virtual bool AcceptsAddress(const std::string& address); // if not, tells the player why and returns false
    virtual const std::string& refusalText() const = 0;      // shown if the service sends no code
    virtual Engine::Routine Verify(std::string address, std::string code) = 0;
    virtual void ShowError(const std::string& text) = 0;

private:
    void SetProgress(bool on);
    void ShowSteps(bool request, bool verify);
    Engine::Routine Request();

    std::string address_;
    bool isInProgress_ = false;
};

} // namespace Olvex::Game
