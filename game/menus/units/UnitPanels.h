// The panels that describe the selected unit. Without a selection they keep their texts, except for the name.
#pragma once

#include "game/menus/upgrades/TaskPanel.h"
#include "game/widgets/controls/InfoButton.h"

namespace Olvex::Game {

class StarContainer;
class UnitAbilityEntity;
class UnitEntity;

// Some abilities have seconds in place of a percentage, which become fewer with each level. Of these it is the pace, as
// a percentage of the one at the last level.
int ShownPercent(const UnitAbilityEntity& ability, int percent);
std::string DescriptionOf(const UnitAbilityEntity& ability); // contains the present and the highest percentage

// Writes the unit's name into the label of its object.
class MyUnitName : public Engine::Component, public SelectionPanel {
public:
    void UpdateContent() override;

    void Enabled() override { UpdateContent(); }
};

class MyUnitsTypeDescription : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title, desc;

    void UpdateContent() override;
};

class MyUnitPowerState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Engine::Label> max, value, plus;
    Engine::Ref<Engine::Object> upgrading;

    void UpdateContent() override;
};

// Shows a unit's level and the highest level of its tier.
class UnitPowerLevelInfo : public Engine::Component {
public:
    Engine::Ref<Engine::Label> level;
    Engine::Ref<StarContainer> tierStar;
    Engine::Ref<Engine::Image> fill;

    void Refresh(const UnitEntity& unit);
};

// Shows one of a unit's values in relation to its maximum.
class MyUnitStateBar : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title;

    Engine::Ref<Engine::Object> unlock; // the parent of the next five
    Engine::Ref<Engine::Label> value, max, plus;
    Engine::Ref<Engine::Image> fill;
    Engine::Ref<Engine::Object> upgrading;

    Engine::Ref<Engine::Object> lock; // the parent of the next two, shown if the ability is locked
    Engine::Ref<StarContainer> lockTierStars;
    Engine::Ref<Engine::Label> lockText;

    void SetData(const std::string& caption, int current, int highest, int gain, float percent, bool isUpgrading);
    void SetLockData(const std::string& caption, int unlockTier);

private:
    void ShowHead(const std::string& caption, bool isLocked);
};

class MyUnitState : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<UnitPowerLevelInfo> level;
    Engine::Ref<MyUnitStateBar> attack, health, ability;

    void UpdateContent() override;
};

class AbilityInfoPopup : public InfoPopup, public SelectionPanel {
public:
    Engine::Ref<Engine::Image> icon;

    void UpdateContent() override;
    void SetText(const InfoButton&) override { UpdateContent(); }

    void Enabled() override { UpdateContent(); } // the listener doesn't reach it while it is closed
};

} // namespace Olvex::Game
