// The page of the daily rewards, and the offer of daily gold in the store.
#pragma once

#include <vector>

#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class ScrollView;
} // namespace Engine

namespace Olvex::Game {

class TimerText;

// The reward of one day.
class DailyRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Image> backIcon; // the frame if the reward is a warcard
    Engine::Ref<Engine::Object> doubleObject;
    Engine::Ref<Engine::Image> doubleIcon; // the sign of VIP or of Google Play, whose players get the reward twice
    Engine::Ref<Engine::Label> value1, value2, dayText;
    Engine::Ref<Engine::Object> claimedSign; // needs an image, whose colour is used for the background
    Engine::Ref<Engine::Object> activeToClaim, disableClaim;

    int day() const { return day_; } // counts from 1
    void setDay(int day);            // redraws the reward

private:
    void ShowReward() const;
    void ShowState() const;

    int day_ = 0;
};

// Closes by itself when the day's reward was claimed.
class DailyRewardPage : public FadePage {
public:
    Engine::Ref<Engine::Object> itemPrefab; // a template with a DailyRewardItem
    Engine::Ref<Engine::ScrollView> scrollRect;
    Engine::Ref<Engine::Object> content;
    Engine::Ref<Engine::Object> claimButton;
    Engine::Ref<Engine::Object> claimed; // shown when there is nothing to claim
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Label> infoText;

    void RefreshItems();
    void Claim();

    void Created() override;
    void Show(bool wasInStack) override;
    void Disabled() override { isLeaving_ = false; }

private:
    void CreateItems();
    Engine::Routine ScrollToActive();
    Engine::Routine Leave();

    std::vector<Engine::Ref<DailyRewardItem>> items_;
    bool isLeaving_ = false; // the day's reward was claimed; the next one waits for another visit
};

class DailyGoldPackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> hint1, hint2, price, percent;

    void Show(bool wasInStack) override;
};

// An offer that can be bought a limited number of times. Hides its object when the last one has been paid out.
class DailyGoldItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, offPercent, textFill;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Object> active; // shown while the bought gold is being paid out
    Engine::Ref<DailyGoldPackDialog> dialog;

    void Refresh();
    void Buy();

    void Created() override;
    void Enabled() override { Refresh(); }
};

} // namespace Olvex::Game
