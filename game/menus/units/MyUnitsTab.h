// The list of all units, grouped by tier, and its rows.
#pragma once

#include <vector>

#include "engine/base/Event.h"
#include "framework/ui/localized/FollowsLanguage.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class CurrencyIcon;
class MyUnitItemComplex;
class StarContainer;
class StarContainerWithBar;
class UnitEntity;

class MyUnitsTab : public Engine::Component, public SelectionPanel {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView; // its template for rows needs a MyUnitItemComplex
    Engine::Ref<Engine::Object> headerPrefab;             // a template with a TierGroup

    bool isInitialized() const { return isInitialized_; }
    UnitEntity* selectedUnit() const;

    void Select(const MyUnitItemComplex* row);
    void ScrollToSelected(); // once the list has been laid out
    void Rebuild() { needsRebuild_ = true; }

    // Only for the rows that have been created.
    void Refresh();
    void RefreshSelected();
    void UpdateContent() override { RefreshSelected(); }

    void Created() override;
    void Enabled() override;
    void Started() override;
    void FrameStep() override;

private:
    struct UnitGroup {
        int tier = 0;
    };

    void ApplyRebuild();
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);
    Engine::Routine ScrollToSelectedCoroutine();

    std::vector<Engine::Ref<MyUnitItemComplex>> items_;
    bool isInitialized_ = false;
    bool needsRebuild_ = false;
};

// The heading of a tier.
class TierGroup : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> name;
    Engine::Ref<StarContainer> stars;

    void SetTier(int tier);

private:
    void Follow() override;

    int tier_ = 0;
};

// The row of a unit. Needs a PoundSmallController on the same object, which gets the name of the unit's object.
class MyUnitItemComplex : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Object> blueBack; // shown if the unit is chosen for battles
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Object> notification;
    Engine::Ref<Engine::Label> notificationText;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainerWithBar> stars;
    // For a unit that wasn't bought: the rank that unlocks it, or "buy now" with the currency. The parent of each is
    // hidden if it isn't needed.
    Engine::Ref<Engine::Label> name;
    Engine::Ref<CurrencyIcon> currency;

    Engine::Event<const UnitEntity&> refreshed; // for other parts of the row that show this unit

    UnitEntity* unit() const { return unit_.get(); }
    bool isSelected() const;
    void setIsSelected(bool on);

    void SetData(MyUnitsTab& tab, UnitEntity& unit);
    void Refresh();
    void RefreshSelected(); // also sorts the list anew if the unit was promoted
    void UpdateActionCount();
    void Click();

    const Engine::NameTable* names() const override;

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnUnitChanged();

    Engine::Ref<MyUnitsTab> tab_;
    Engine::Ref<UnitEntity> unit_;
    int tier_ = 0; // the tier under which the unit is listed
};

} // namespace Olvex::Game
