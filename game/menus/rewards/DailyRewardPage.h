// What the player gets for coming back each day: the cycle of rewards, and the store's daily gold.
#pragma once

#include <vector>

#include "game/widgets/FadePage.h"

namespace Engine {
class Button;
class ScrollView;
} // namespace Engine

namespace Olvex::Game {

class TimerText;

// The tile of one day.
class DailyRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> background;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Image> backIcon; // the frame of a warcard
    Engine::Ref<Engine::Object> doubleObject;
    Engine::Ref<Engine::Image> doubleIcon; // of who gets it twice
    Engine::Ref<Engine::Label> value1, value2, dayText;
    Engine::Ref<Engine::Object> claimedSign; // with an image, whose colour the background takes
    Engine::Ref<Engine::Object> activeToClaim, disableClaim;

    int day() const { return day_; } // from 1
    void setDay(int day);            // draws it

private:
    void ShowReward() const;
    void ShowState() const;

    int day_ = 0;
};

// It leaves by itself once the day's reward is claimed.
class DailyRewardPage : public FadePage {
public:
    Engine::Ref<Engine::Object> itemPrefab; // with a DailyRewardItem
    Engine::Ref<Engine::ScrollView> scrollRect;
    Engine::Ref<Engine::Object> content;
    Engine::Ref<Engine::Object> claimButton;
    Engine::Ref<Engine::Object> claimed; // seen in its place
    Engine::Ref<TimerText> timer;
    Engine::Ref<Engine::Label> infoText;

    void RefreshItems();
    void Claim();

    void Show(bool wasInStack) override;
    void FrameStep() override;

private:
    void CreateItems();
    Engine::Routine ScrollToActive();
    Engine::Routine Leave();

    std::vector<Engine::Ref<DailyRewardItem>> items_;
};

class DailyGoldPackDialog : public FadeDialog {
public:
    Engine::Ref<Engine::Label> hint1, hint2, price, percent;

    void Show(bool wasInStack) override;
};

// It hides its object when all runs have been bought.
class DailyGoldItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, offPercent, textFill;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Object> active; // seen during a run
    Engine::Ref<DailyGoldPackDialog> dialog;

    void Refresh();
    void Buy();

    void Created() override;
    void Enabled() override { Refresh(); }
};

} // namespace Olvex::Game
