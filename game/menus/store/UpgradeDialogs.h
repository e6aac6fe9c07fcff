// The dialogs about a running upgrade: when the player wants to begin another one, and when a video can shorten it.
#pragma once

#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"
#include "game/database/IUIEntity.h"
#include "game/database/UpgradeTaskKind.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Framework {
class FadingCanvas;
}

namespace Olvex::Game {

class TimerText;

// Only asks: Deliver answers Yes, Activate OK, and Wait Cancel.
class UpgradeInProgressDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Object> waitButton, deliverButton, activateButton;
    Engine::Ref<Engine::Label> delivery; // tells when the running upgrade will be over
    Engine::Ref<Engine::Label> price;    // for delivering it now

    // `duration`: the seconds left of the running upgrade.
    void ShowDialogUpgrade(const IUIEntity& toUpgrade, const IUIEntity& upgrading, float duration, Response response);
    void ShowDialogPurchase(const IUIEntity& toUpgrade, const IUIEntity& upgrading, float duration, Response response);

    void FrameStep() override;

private:
    void Ask(const std::string& verb, const IUIEntity& toUpgrade, const IUIEntity& upgrading, float duration,
             Response response);
    void ShowTimeLeft();

    std::string doing_; // for example "upgrading Hornet"
    Engine::DateTime end_;
    Framework::TimeWatch update_;
};

class TimeBoosterDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> timeValue, xValue;

    void ShowDialog(int minutes, int xCount);
};

// Offers to shorten an upgrade by watching a video, once every four hours.
class UpgradeReduceMovieButton : public Engine::Component {
public:
    Engine::Ref<Framework::FadingCanvas> panel;
    Engine::Ref<Engine::Label> title, upTo, minimum;
    Engine::Ref<Engine::Object> openButton; // only while the upgrade takes longer than a video
    Engine::Ref<Engine::Object> watchButton;
    Engine::Ref<Engine::Object> nextInfo; // shown instead of the button, with the timer
    Engine::Ref<TimerText> nextTimer;
    Engine::Ref<TimeBoosterDialog> timeBoosterDialog;

    void SetData(const std::shared_ptr<UpgradeTask>& task, UpgradeModeName upgradeMode);
    void Open();
    void Close();
    void Show(); // shows a video if the time for the next one has come
    void Refresh();
    void Reduce(); // called after the video

    void Enabled() override { Close(); }
    void FrameStep() override;

private:
    Engine::Routine CloseCoroutine();

    std::weak_ptr<UpgradeTask> task_;
    UpgradeModeName upgradeMode_ = UpgradeModeName::Upgrade;
    Framework::TimeWatch updateWatch_;
};

} // namespace Olvex::Game
