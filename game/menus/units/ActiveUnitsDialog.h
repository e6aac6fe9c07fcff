// The dialog in which the player chooses the units for his battles. Each tap changes his record at once.
#pragma once

#include <span>

#include "game/database/army/UnitCategory.h"
#include "game/widgets/FadePage.h"

namespace Olvex::Game {

class ActiveUnitsDialog;
class StarContainer;
class UnitEntity;

// A slot with a unit, or an empty one. The object gets the name of the unit's object.
class ActiveUnitItem : public Engine::Component {
public:
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainer> stars;
    Engine::Ref<Engine::Object> selected, lock;
    Engine::Ref<Engine::Object> hightlight; // must deactivate itself

    UnitEntity* unit() const { return unit_.get(); }

    void SetData(ActiveUnitsDialog& dialog, UnitEntity& unit);
    void Refresh();
    void Click();

private:
    Engine::Ref<ActiveUnitsDialog> dialog_;
    Engine::Ref<UnitEntity> unit_;
};

// Shows in its object's label how many slots of a category are filled.
class ActiveUnitCounText : public Engine::Component {
public:
    UnitCategory category = UnitCategory::Shooter;

    void Refresh();
};

// The text of a rule, and whether it is fulfilled.
class ActiveUnitRulUI : public Engine::Component {
public:
    Engine::Ref<Engine::Image> checkSign, uncheckSign;
    Engine::Ref<Engine::Label> text;
    Engine::Ref<Engine::Object> highlight; // must deactivate itself

    bool isOk() const { return isOk_; }
    void setIsOk(bool on);

private:
    bool isOk_ = false;
};

// Can't be closed while one of its rules is broken.
class ActiveUnitsDialog : public FadeDialog {
public:
    using Items = std::vector<Engine::Ref<ActiveUnitItem>>;

    Items shooters, defenders, rushers, explosions; // each needs as many as the largest category has units
    std::vector<Engine::Ref<ActiveUnitCounText>> counters;
    Engine::Ref<ActiveUnitRulUI> rul1; // all slots must be filled, as far as the player has units
    Engine::Ref<ActiveUnitRulUI> rul2; // there must not be too many mechanical units

    Engine::Event<> changed;

    Items& ItemsOf(UnitCategory category);
    static bool IsAllEquipped(UnitCategory category);

    // Adds or removes the unit; if its category is full, highlights the chosen units instead.
    void Select(UnitEntity& unit);
    void Refresh();
    void CheckRuls();
    static void Highlight(const Items& items); // highlights the chosen units

    void Show(bool wasInStack) override;
    bool AllowBack() override;

    void Started() override;

private:
    bool initialized_ = false;
};

// A slot for an additional unit. A player of high rank can use it when all other slots are filled. Belongs below the
// dialog.
class CovertSlot : public Engine::Component {
public:
    Engine::Ref<Engine::Object> locked, unlocked;
    Engine::Ref<Engine::Label> unlockInfo;
    Engine::Ref<Engine::Image> icon;

    static bool IsAllSelected();

    void Next(); // takes the next unit that the player has and has not chosen
    void UpdateIcon();

    void Created() override;
    void Enabled() override;

private:
    uint8_t lastSelectedUnit_ = 0; // chosen again when the other slots are filled again
};

} // namespace Olvex::Game
