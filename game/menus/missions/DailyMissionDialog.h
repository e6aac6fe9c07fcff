// The dialog about a mission before its battle, and the panel about its result after it.
#pragma once

#include "game/state/player/DailyMissionData.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class DailyMissionEnemyUnit : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> level, abLevel; // abLevel is empty if the unit has no ability

    void SetData(uint8_t unitId, int unitLevel, int abilityLevel) const;
};

class DailyMissionRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> active, deactive; // `active` is shown with an amount, `deactive` without
    Engine::Ref<Engine::Label> count;

    void SetData(int amount) const;
};

class DailyMissionDialog : public FadeDialog {
public:
    using Mission = DailyMissionData::Mission;

    Engine::Ref<Engine::Object> enemyPrefab; // a template with a DailyMissionEnemyUnit
    Engine::Ref<Engine::Object> enemyContent;
    Engine::Ref<DailyMissionRewardItem> xp, cash, gold, heroic; // gold and heroic use the same place
    Engine::Ref<Framework::MenuPage> playWithFriends;

    void ShowDialog(std::shared_ptr<Mission> mission, int number, bool coop);
    void Play(); // starts a mission alone, or opens the friends page to invite a partner
    bool isStarting() const { return isStarting_; } // the battle is being loaded

    static std::string GetDescription(const Mission& mission); // the goal in one line

private:
    void ListEnemies() const;

    std::shared_ptr<Mission> mission_;
    bool coop_ = false;
    bool isStarting_ = false;
};

// Shows on the result page how the mission of the last battle has ended.
class DailyMissionResultInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, result, description;
    Engine::Ref<Engine::Object> completedIcon, failedIcon;
    Engine::Ref<Engine::Object> headSkull2; // shown for missions with a friend

    void Enabled() override;
};

} // namespace Olvex::Game
