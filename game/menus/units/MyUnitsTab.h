// The list of all units, tier by tier, and its rows.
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
    Engine::Ref<Framework::DynamicScrollView> scrollView; // its own rows have a MyUnitItemComplex
    Engine::Ref<Engine::Object> headerPrefab;             // with a TierGroup

    bool isInitialized() const { return isInitialized_; }
    UnitEntity* selectedUnit() const;

    void Select(const MyUnitItemComplex* row);
    void ScrollToSelected(); // as soon as the list is laid out
    void Rebuild() { needsRebuild_ = true; }

    // Of the rows that have been made.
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

// A unit's row. Its object has a PoundSmallController, and takes the name of the unit's.
class MyUnitItemComplex : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectedBorder;
    Engine::Ref<Engine::Object> blueBack; // it goes into battle
    Engine::Ref<Engine::Object> lock;
    Engine::Ref<Engine::Object> notification;
    Engine::Ref<Engine::Label> notificationText;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<StarContainerWithBar> stars;
    // How one that isn't bought can be had. Each is hidden with its parent.
    Engine::Ref<Engine::Label> name;
    Engine::Ref<CurrencyIcon> currency;

    Engine::Event<const UnitEntity&> refreshed; // for what else the row shows of it

    UnitEntity* unit() const { return unit_.get(); }
    bool isSelected() const;
    void setIsSelected(bool on);

    void SetData(MyUnitsTab& tab, UnitEntity& unit);
    void Refresh();
    void RefreshSelected(); // and has the list sorted anew if the unit was promoted
    void UpdateActionCount();
    void Click();

    const Engine::NameTable* names() const override;

    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnUnitChanged();

    Engine::Ref<MyUnitsTab> tab_;
    Engine::Ref<UnitEntity> unit_;
    int tier_ = 0; // under which it stands
};

} // namespace Olvex::Game
