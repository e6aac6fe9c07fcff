// What a mission asks and pays: before its battle, and after it.
#pragma once

#include "game/state/player/DailyMissionData.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class DailyMissionEnemyUnit : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> level, abLevel; // the second is empty without an ability

    void SetData(uint8_t unitId, int unitLevel, int abilityLevel) const;
};

class DailyMissionRewardItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> active, deactive; // its looks with and without an amount
    Engine::Ref<Engine::Label> count;

    void SetData(int amount) const;
};

class DailyMissionDialog : public FadeDialog {
public:
    using Mission = DailyMissionData::Mission;

    Engine::Ref<Engine::Object> enemyPrefab; // with a DailyMissionEnemyUnit
    Engine::Ref<Engine::Object> enemyContent;
    Engine::Ref<DailyMissionRewardItem> xp, cash, gold, heroic; // the last two share a place
    Engine::Ref<Framework::MenuPage> playWithFriends;

    void ShowDialog(std::shared_ptr<Mission> mission, int number, bool coop);
    void Play(); // alone, or by way of an invitation

    static std::string GetDescription(const Mission& mission); // its goal, in a line

private:
    void ListEnemies() const;

    std::shared_ptr<Mission> mission_;
    bool coop_ = false;
};

// On the result page: how the mission of the last battle has ended.
class DailyMissionResultInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Label> title, result, description;
    Engine::Ref<Engine::Object> completedIcon, failedIcon;
    Engine::Ref<Engine::Object> headSkull2; // the friend's

    void Enabled() override;
};

} // namespace Olvex::Game
