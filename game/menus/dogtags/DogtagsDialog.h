// When the next dogtag comes, and the ways to get it sooner.
#pragma once

#include <string_view>

#include "framework/managers/Price.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class DogtagCounter;
class TimerText;

// What the screens of both kinds of dogtag show and do.
class DogtagRefill {
public:
    Engine::Ref<Engine::Label> timer; // until the next tag
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Object> inProgress; // shown while tags are missing
    Engine::Ref<Engine::Object> full;       // and this while none is

    virtual void RefreshUI();
    void UpdateText();
    void GoEnd(); // for developers: the next tag comes in ten seconds

protected:
    ~DogtagRefill() = default;

    virtual DogtagCounter& counter() const = 0;
    virtual std::string TimerTextOf(const std::string& timeLeft) const = 0;
    virtual void ShowCount() = 0;

    void KeepUp();                                                                // each frame
    bool BuyAll(const Framework::Managers::Price& price, std::string_view place); // false: nothing was bought

private:
    Framework::TimeWatch update_;
    int preCount_ = 0;
};

class DogtagsDialog : public FadeDialog, public DogtagRefill {
public:
    Engine::Ref<Engine::Object> freeVideoButton;
    Engine::Ref<TimerText> freeTimer; // until that button is back

    void RefillAll();  // for gold
    void FreeDogtag(); // for a video
    void AddFree();    // it has been watched to its end

    void RefreshUI() override;
    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    DogtagCounter& counter() const override;
    std::string TimerTextOf(const std::string& timeLeft) const override;
    void ShowCount() override;
    void RefreshTimer();

    bool checkForTimer_ = false;
};

// The dialog's `full`.
class FullDogtagsPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Label> fullMessage;
    Engine::Ref<Engine::Label> vipMessage;

    void Enabled() override;
};

class InvasionDogtagsPanel : public Engine::Component, public DogtagRefill {
public:
    Engine::Ref<Engine::Label> count;

    void RefillAll();  // for gold
    void FreeDogtag(); // for a video

    void Enabled() override { RefreshUI(); }
    void FrameStep() override { KeepUp(); }

private:
    DogtagCounter& counter() const override;
    std::string TimerTextOf(const std::string& timeLeft) const override;
    void ShowCount() override;
    void AddFree();
};

} // namespace Olvex::Game
