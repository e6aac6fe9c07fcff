// Binds the player's record to an e-mail address, by which another device finds it; and the buttons that lead there.
#pragma once

#include "framework/core/TimeWatch.h"
#include "game/menus/account/EmailDialog.h"

namespace Olvex::Game {

// It closes by itself, with a notice, once the cloud save is enabled.
class CloudSaveDialog : public EmailDialog {
public:
    // When the address belongs to another record. Yes: the game starts again on that one. No: that one is deleted. Any
    // other answer changes nothing.
    Engine::Ref<Framework::Dialog> question;

    bool isDeleting() const { return deleting_; }
    void DeleteOnlineSaveGame(std::string userId, std::string tokenOrEmail); // which then is this player's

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

// Bears a sign, and opens nothing, once the cloud save is enabled.
class CloudSaveButton : public Engine::Component {
public:
    Engine::Ref<Framework::Dialog> dialog;
    Engine::Ref<Engine::Object> enabledSign;

    void TryEnable();

    void Enabled() override { ShowSign(); }
    void FrameStep() override { ShowSign(); } // it stays in sight behind the dialog

private:
    void ShowSign();
};

// Is gone once the cloud save is enabled.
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
