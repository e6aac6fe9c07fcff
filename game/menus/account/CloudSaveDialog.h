// The dialog that links the player's record to an e-mail address, so that another device can find it, and the buttons
// that open it.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/menus/account/EmailDialog.h"

namespace Olvex::Game {

// Closes with a notice once cloud save is enabled.
class CloudSaveDialog : public EmailDialog {
public:
    // Asked if the address belongs to another record. Yes: the game restarts with that record. No: that record is
    // deleted. Any other answer changes nothing.
    Engine::Ref<Framework::Dialog> question;

    bool isDeleting() const { return deleting_; }
    // Deletes the record of `userId` from the service. Afterwards `tokenOrEmail` belongs to this player.
    void DeleteOnlineSaveGame(std::string userId, std::string tokenOrEmail);

    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    bool AcceptsAddress(const std::string& address) override;
    const std::string& refusalText() const override;
    Engine::Routine Verify(std::string address, std::string code) override;
    void ShowError(const std::string& text) override;

    void ShowFailure();
    void Take(const std::string& address, const std::string& ownerId);
    Engine::Routine Delete(std::string userId, std::string tokenOrEmail);

    Framework::TimeWatch checkWatch_;
    bool deleting_ = false;
};

// Opens the dialog. Once cloud save is enabled, it shows a sign and opens nothing.
class CloudSaveButton : public Engine::Component {
public:
    Engine::Ref<Framework::Dialog> dialog;
    Engine::Ref<Engine::Object> enabledSign;

    void TryEnable();

    void Enabled() override { ShowSign(); }
    void FrameStep() override { ShowSign(); } // in each frame, since the button stays visible behind the dialog

private:
    void ShowSign();
};

// Opens the dialog. Disappears once cloud save is enabled.
class GooglePlayButton : public Engine::Component {
public:
    Engine::Ref<Framework::Dialog> dialog;

    void Click();

    void Enabled() override { HideIfDone(); }
    void FrameStep() override { HideIfDone(); }

private:
    void HideIfDone();
};

} // namespace Olvex::Game
