// The tabs of the weapons page, with their lists and rows.
#pragma once

#include "framework/ui/localized/FollowsLanguage.h"
#include "framework/ui/tabs/TabPanel.h"
#include "game/database/equipment/WeaponEntity.h"
#include "game/menus/upgrades/TaskPanel.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class CurrencyIcon;
class MyWeaponItem;

// Lists the weapons of one class, grouped by type. The list is created once, and its rows are refreshed later.
class MyWeaponsTab : public Engine::Component, public SelectionPanel {
public:
    WeaponClassType classType = WeaponClassType::Primary;
    Engine::Ref<Framework::DynamicScrollView> scrollView;
    Engine::Ref<Engine::Object> headerPrefab;
    // Marked in the list, and selected on the page whenever this tab is opened.
    Engine::Ref<WeaponEntity> selectedWeapon;

    void Select(const MyWeaponItem* row);
    void Select(WeaponEntity* weapon); // and scrolls to it; does nothing for weapons of other classes
    void UpdateContent() override;

    void Created() override;
    void Enabled() override;
    void Started() override;

private:
    struct WeaponGroup {
        WeaponType type;
        std::vector<Engine::Ref<WeaponEntity>> weapons;
    };

    std::vector<WeaponGroup> MakeGroups() const;
    void InitializeItem(Engine::Object& row, int index, const Framework::RowData& data);
    void Mark(WeaponEntity* weapon);

    Engine::Ref<WeaponClass> class_; // none until the list has been created
    std::vector<Engine::Ref<MyWeaponItem>> items_;
};

class MyWeaponHeader : public Framework::FollowsLanguage {
public:
    Engine::Ref<Engine::Label> header;

    void SetType(WeaponType type);

private:
    void Follow() override;

    WeaponType type_{};
};

// The row of a weapon. Needs a PoundSmallController on the same object.
class MyWeaponItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selectedBorder, lock, equipped, notification;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> title;
    Engine::Ref<Engine::Label> name; // what is needed to get the weapon; the parent is hidden once it is bought
    Engine::Ref<Engine::Label> notificationText;
    Engine::Ref<CurrencyIcon> currency; // the parent is hidden while the weapon is locked

    void SetData(MyWeaponsTab& tab, WeaponEntity& weapon);
    WeaponEntity* weapon() const { return weapon_.get(); }
    bool isSelected() const;
    void setIsSelected(bool on);

    void Click();

    void Refresh();
    void UpdateText();
    void UpdateActionCount();
    void RefreshSelected();

    const Engine::NameTable* names() const override;
    void Created() override;
    void Enabled() override { Refresh(); }

private:
    void OnWeaponChanged();

    Engine::Ref<MyWeaponsTab> tab_;
    Engine::Ref<WeaponEntity> weapon_;
};

// The button of a tab. Its badge counts the finished upgrades and new offers among the weapons of the class.
class MyWeaponTabButton : public Framework::TabButton {
public:
    WeaponClassType classType = WeaponClassType::Primary;
    Engine::Ref<Engine::Object> notification;
    Engine::Ref<Engine::Label> notificationText;

    void UpdateActionCount();

    const Engine::NameTable* names() const override;
    void Enabled() override;
    void Started() override;

private:
    void OnWeaponChanged();

    Engine::Ref<WeaponClass> class_; // set in Started
};

} // namespace Olvex::Game
