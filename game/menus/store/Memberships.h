// The widgets of the VIP page, and the subscription in the store.
#pragma once

#include <optional>

#include "engine/time/DateTime.h"
#include "framework/core/TimeWatch.h"
#include "game/database/offers/VIPData.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine

namespace Olvex::Framework {
class MenuPage;
}

namespace Olvex::Game {

class TimerText;

class VIPPackageItem : public Engine::Component {
public:
    size_t index = 0; // the package's index; does nothing if there is no such package
    Engine::Ref<Engine::Label> savePercent, duration, goldsPrice;

    void Rebuild();
    void Buy();

    void Enabled() override { Rebuild(); }

private:
    const VIPData::Package* package() const;
};

class VIPBenefitItem : public Engine::Component {
public:
    size_t index = 0; // the benefit's index
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Label> rank, description;

    void Rebuild();

    void Enabled() override { Rebuild(); }
};

// Refreshes itself when its object is activated, and then at a fixed interval.
class VIPWatcher : public Engine::Component {
public:
    virtual void Refresh() = 0;

    void Enabled() override;
    void FrameStep() override;

protected:
    explicit VIPWatcher(float seconds) : interval_(seconds) {}

private:
    float interval_;
    Framework::TimeWatch watch_;
};

class VIPButton : public VIPWatcher {
public:
    Engine::Ref<Engine::Object> activeSign;
    Engine::Ref<Framework::MenuPage> page;

    VIPButton() : VIPWatcher(0.5f) {}

    void Click();
    void Refresh() override;
};

class VIPExpireTimer : public VIPWatcher {
public:
    Engine::Ref<Engine::Object> ui; // shown only to VIPs
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Label> timer;

    VIPExpireTimer() : VIPWatcher(1) {}

    void Refresh() override;
};

// Shows "become a VIP" or "prolong VIP" in its object's label.
class VIPHeader : public Engine::Component {
public:
    void UpdateText();

    void Enabled() override { UpdateText(); }
    void FrameStep() override;

private:
    bool isVIPEnable_ = false; // the state shown now
};

// Activates its first child when the player has got more VIP time.
class VIPUpgradeAnimation : public Engine::Component {
public:
    void Started() override;
    void FrameStep() override;

private:
    static inline Engine::DateTime preEnd_;
};

class SubscriptionItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> upgradeDesc, winstreaksDesc, dogtagDesc, warcardDesc, priceDesc;
    Engine::Ref<Engine::Label> buyDesc;
    Engine::Ref<TimerText> timer;

    void Refresh();
    void Buy();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    void RefreshIfShown();

    Framework::TimeWatch refreshWatch_;
};

} // namespace Olvex::Game
