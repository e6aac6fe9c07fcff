// The page of the daily missions, and the button that opens it.
#pragma once

#include "engine/math/Rect.h"
#include "framework/core/TimeWatch.h"
#include "framework/ui/localized/FollowsLanguage.h"
#include "game/state/player/DailyMissionData.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class DailyMission;
class DailyMissionDialog;
class TimerText;

// Has three lists: missions to play alone, missions with a friend, and the heroic chain. In each list a won mission
// unlocks the next one. Won missions are paid on this page, and the player can't leave it until that is done.
class DailyMissionsPage : public FadePage {
public:
    using Rows = std::vector<Engine::Ref<DailyMission>>;

    static DailyMissionsPage* instance(); // none outside the menu's scene

    Engine::Ref<Engine::Object> panel, heroicPanel;    // one of them is shown
    Rows solo, coop, heroic;                           // 3, 3 and 5 rows
    std::vector<Engine::Ref<Engine::Object>> contents; // hidden on the player's first day
    Engine::Ref<TimerText> remainTime;                 // counts down to the next missions
    Engine::Ref<DailyMissionDialog> dailyDialog;

    // ---- The reward for all solo missions ----

    Engine::Ref<Engine::Label> soloDescription;
    Engine::Ref<Engine::Label> soloReward;
    Engine::Ref<Engine::Image> soloRewardIcon;
    Engine::Ref<Engine::Object> unknownCard;    // on the icon, which is an empty frame if the reward is cards
    Engine::Ref<Engine::Object> soloRewardSign; // shown instead of soloReward and its icon once the reward is taken

    Engine::Routine GetSoloRewardCoroutine();

    // ---- The heroic chain ----

    Engine::Ref<Engine::Object> heroicLock, heroicPlay;
    Engine::Ref<Engine::Image> heroicFill;
    Engine::Ref<Engine::Label> heroicPoint;
    std::vector<Engine::Ref<Engine::Object>> heroicRewardPass; // the ticks at the rewards; they appear in turn

    void EnterHeroicMissions(); // possible once all heroic points are collected
    Engine::Routine GetHeroicRewardCoroutine();

    // ---- A heroic point that flies to the counter ----

    Engine::Ref<Engine::CanvasRect> floatingSkull; // needs an InOutTransform, and a parent that fills the screen
    Engine::Ref<Engine::CanvasRect> destSkull;
    Engine::Ref<Engine::Object> destSkullScale; // pulses when it is activated

    Engine::Routine SendSkullCoroutine(Engine::Rect from, Engine::Rect to); // positions in pixels from the top left
    void AddSkull();

    // ---- Showing ----

    bool skipNextShow = false; // the next Show doesn't refresh the page
    // The player can't leave for a moment after the next return to the page.
    void DelayStartUp() { delayStartUp_ = true; }

    void RefreshUI();
    void RefreshMissions(); // creates new missions when the day is over
    void RefreshHeroicInfo() const;

    // ---- Called by the rows ----

    void PlayMission(const DailyMission& row) const;
    void FinishMission(const DailyMission& row); // after the last one, pays the reward for all solo or heroic missions
    void SendSkull(const DailyMission& row) const;
    void UnlockNext(const DailyMission& row) const; // also pays the mission, but only once

    static void UnlockNextMissionUI(const DailyMission& row, const Rows& rows);
    static bool IsInPlayedState(const DailyMissionData::Missions& missions);

    void Show(bool wasInStack) override;
    bool AllowBack() override;
    bool AllowHideBy(const BasePage& howerPage) override;
    void FrameStep() override;

private:
    static bool isRenewalDue();
    bool isPaying() const;
    void Fill(const Rows& rows, const DailyMissionData::Missions& missions);
    void ShowSoloReward(bool isTaken) const;
    void GrantHeroicReward() const;

    bool delayStartUp_ = false;
    Framework::TimeWatch delayBack_;
    bool rewarding_ = false;
};

// The display of one reward of the heroic chain.
class HeroicRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> value;
    Engine::Ref<Engine::Object> pass;
};

// The button on the main page that opens the daily missions.
class DailyMissionsButton : public Framework::FollowsLanguage {
public:
    Engine::Ref<DailyMissionsPage> page;
    Engine::Ref<Engine::Object> lock, button; // `lock` is shown below the rank of the missions, `button` from it on
    Engine::Ref<Engine::Label> lockTitle;

    void Click();

private:
    void Follow() override;
};

} // namespace Olvex::Game
