// Shows when the player gets the next dogtag, and offers ways to get it sooner.
#pragma once

#include <string_view>

#include "framework/managers/Price.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class DogtagCounter;
class TimerText;

// The part that the screens of both kinds of dogtags share.
class DogtagRefill {
public:
    Engine::Ref<Engine::Label> timer; // the time until the next dogtag
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Object> inProgress; // shown while dogtags are missing
    Engine::Ref<Engine::Object> full;       // shown while none is missing

    virtual void RefreshUI();
    void UpdateText();
    void GoEnd(); // for developers: the next dogtag comes in ten seconds

protected:
    ~DogtagRefill() = default;

    virtual DogtagCounter& counter() const = 0;
    virtual std::string TimerTextOf(const std::string& timeLeft) const = 0;
    virtual void ShowCount() = 0;

    void KeepUp();                                                                // has to be called in each frame
    bool BuyAll(const Framework::Managers::Price& price, std::string_view place); // false if nothing was bought

private:
    Framework::TimeWatch update_;
    int preCount_ = 0;
};

class DogtagsDialog : public FadeDialog, public DogtagRefill {
public:
    Engine::Ref<Engine::Object> freeVideoButton;
    Engine::Ref<TimerText> freeTimer; // the time until the button is shown again

    void RefillAll();  // costs gold
    void FreeDogtag(); // for watching a video
    void AddFree();    // called after the video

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

// The panel that DogtagsDialog shows as `full`.
class FullDogtagsPanel : public Engine::Component {
public:
    Engine::Ref<Engine::Label> fullMessage;
    Engine::Ref<Engine::Label> vipMessage;

    void Enabled() override;
};

class InvasionDogtagsPanel : public Engine::Component, public DogtagRefill {
public:
    Engine::Ref<Engine::Label> count;

    void RefillAll();  // costs gold
    void FreeDogtag(); // for watching a video

    void Enabled() override { RefreshUI(); }
    void FrameStep() override { KeepUp(); }

private:
    DogtagCounter& counter() const override;
    std::string TimerTextOf(const std::string& timeLeft) const override;
    void ShowCount() override;
    void AddFree();
};

} // namespace Olvex::Game
