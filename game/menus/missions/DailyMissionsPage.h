// The missions of the day, and the way to them.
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

// Three lists, in each of which a mission opens the next: to play alone, with a friend, and the heroic chain. A mission
// that has been won is paid here, by the completion of its row; until then the player can't leave.
class DailyMissionsPage : public FadePage {
public:
    using Rows = std::vector<Engine::Ref<DailyMission>>;

    static DailyMissionsPage* instance(); // none outside the menu's scene

    Engine::Ref<Engine::Object> panel, heroicPanel;    // one at a time
    Rows solo, coop, heroic;                           // 3, 3 and 5
    std::vector<Engine::Ref<Engine::Object>> contents; // shown from the player's second day on
    Engine::Ref<TimerText> remainTime;                 // until the missions are renewed
    Engine::Ref<DailyMissionDialog> dailyDialog;

    // ---- The reward for all solo missions ----

    Engine::Ref<Engine::Label> soloDescription;
    Engine::Ref<Engine::Label> soloReward;
    Engine::Ref<Engine::Image> soloRewardIcon;
    Engine::Ref<Engine::Object> soloRewardSign; // in their place, once it is taken

    Engine::Routine GetSoloRewardCoroutine();

    // ---- The heroic chain ----

    Engine::Ref<Engine::Object> heroicLock, heroicPlay;
    Engine::Ref<Engine::Image> heroicFill;
    Engine::Ref<Engine::Label> heroicPoint;
    std::vector<Engine::Ref<Engine::Object>> heroicRewardPass; // switched on one by one as its reward is paid

    void EnterHeroicMissions(); // with all heroic points
    Engine::Routine GetHeroicRewardCoroutine();

    // ---- The flight of a heroic point ----

    Engine::Ref<Engine::CanvasRect> floatingSkull; // with an InOutTransform; its parent fills the screen
    Engine::Ref<Engine::CanvasRect> destSkull;
    Engine::Ref<Engine::Object> destSkullScale; // pulses when it is switched on

    Engine::Routine SendSkullCoroutine(Engine::Rect from, Engine::Rect to); // in pixels from the top left
    void AddSkull();

    // ---- Showing ----

    bool skipNextShow = false;                    // it leaves the page as it is
    void DelayStartUp() { delayStartUp_ = true; } // the next return to it holds the player for a moment

    void RefreshUI();
    void RefreshMissions(); // renews them when their day is over
    void RefreshHeroicInfo() const;

    // ---- For its rows ----

    void PlayMission(const DailyMission& row) const;
    void FinishMission(const DailyMission& row); // pays the reward of a list, if it is the last
    void SendSkull(const DailyMission& row) const;
    void UnlockNext(const DailyMission& row) const; // and pays the mission, once

    static void UnlockNextMissionUI(const DailyMission& row, const Rows& rows);
    static bool IsInPlayedState(const DailyMissionData::Missions& missions);

    void Show(bool wasInStack) override;
    bool AllowBack() override;
    bool AllowHideBy(const BasePage& howerPage) override;

private:
    bool isPaying() const;
    void Fill(const Rows& rows, const DailyMissionData::Missions& missions);
    void ShowSoloReward(bool isTaken) const;
    void GrantHeroicReward() const;

    bool delayStartUp_ = false;
    Framework::TimeWatch delayBack_;
    bool rewarding_ = false;
};

// One of the rewards of the heroic chain.
class HeroicRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Label> value;
    Engine::Ref<Engine::Object> pass;
};

// On the main page.
class DailyMissionsButton : public Framework::FollowsLanguage {
public:
    Engine::Ref<DailyMissionsPage> page;
    Engine::Ref<Engine::Object> lock, button; // its looks below the rank of the missions, and from it on
    Engine::Ref<Engine::Label> lockTitle;

    void Click();

private:
    void Follow() override;
};

} // namespace Olvex::Game
