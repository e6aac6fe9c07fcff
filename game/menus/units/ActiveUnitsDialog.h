// Where the player chooses the units that go into battle. Each tap changes his record at once.
#pragma once

#include <span>

#include "game/database/army/UnitCategory.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class ActiveUnitsDialog;
class StarContainer;
class UnitEntity;

// A unit, or an empty place. Its object takes the name of the unit's.
class ActiveUnitItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;
    Engine::Ref<Engine::Object> selected, lock;
    Engine::Ref<Engine::Object> hightlight; // switches itself off

    UnitEntity* unit() const { return unit_.get(); }

    void SetData(ActiveUnitsDialog& dialog, UnitEntity& unit);
    void Refresh();
    void Click();

private:
    Engine::Ref<ActiveUnitsDialog> dialog_;
    Engine::Ref<UnitEntity> unit_;
};

// On its label: how many slots of a category are filled.
class ActiveUnitCounText : public Engine::Component {
public:
    UnitCategory category = UnitCategory::Shooter;

    void Refresh();
};

// A rule, and whether it is met.
class ActiveUnitRulUI : public Engine::Component {
public:
    Engine::Ref<Engine::Image> checkSign, uncheckSign;
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> highlight; // switches itself off

    bool isOk() const { return isOk_; }
    void setIsOk(bool on);

private:
    bool isOk_ = false;
};

// It can't be left while one of its rules is broken.
class ActiveUnitsDialog : public FadeDialog {
public:
    using Items = std::vector<Engine::Ref<ActiveUnitItem>>;

    Items shooters, defenders, rushers, explosions; // each has enough for the largest category
    std::vector<Engine::Ref<ActiveUnitCounText>> counters;
    Engine::Ref<ActiveUnitRulUI> rul1; // all slots are filled, as far as he has units
    Engine::Ref<ActiveUnitRulUI> rul2; // and not with too many machines

    Engine::Event<> changed;

    Items& ItemsOf(UnitCategory category);
    static bool IsAllEquipped(UnitCategory category);

    void Select(UnitEntity& unit); // takes it in or out; a full category is pointed out instead
    void Refresh();
    void CheckRuls();
    static void Highlight(const Items& items); // the chosen ones

    void Show(bool wasInStack) override;
    bool AllowBack() override;

    void Started() override;

private:
    bool initialized_ = false;
    size_t maxUnit_ = 0; // of one category
};

// One more unit for a player of high rank whose other slots are all filled. It stands below the dialog.
class CovertSlot : public Engine::Component {
public:
    Engine::Ref<Engine::Object> locked, unlocked;
    Engine::Ref<Engine::Label> unlockInfo;
    Engine::Ref<Engine::Image> icon;

    static bool IsAllSelected();

    void Next(); // of the units that he has and has not chosen
    void UpdateIcon();

    void Created() override;
    void Enabled() override;

private:
    uint8_t lastSelectedUnit_ = 0; // comes back when the other slots are filled again
};

} // namespace Olvex::Game
