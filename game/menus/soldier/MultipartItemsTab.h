// The lists of soldiers, helmets, glasses and accessories on the soldiers page.
#pragma once

#include "game/menus/soldier/MySoldiersPage.h"
#include "game/menus/soldier/SoldierWidgets.h"

namespace Olvex::Framework {
class DynamicScrollView;
class RowData;
} // namespace Olvex::Framework

namespace Olvex::Game {

class MultipartItemsTab;

// An item in a list. Needs a PoundSmallController on the same object.
class MultipartItem : public Engine::Component {
public:
    Engine::Ref<Engine::Object> selected, equipped, lock; // signs for the item's state
    Engine::Ref<Engine::Object> nameObject;               // the name with its background image
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> name, parts;

    MultipartEntity* entity() const { return entity_.get(); }
    void SetData(MultipartItemsTab& tab, MultipartEntity& entity);
    void Refresh();
    void RefreshMarks();
    void Click();

    void Enabled() override { Refresh(); }

private:
    Engine::Ref<MultipartItemsTab> tab_;
    Engine::Ref<MultipartEntity> entity_;
};

// The base of the lists. Whenever a list opens or closes, the equipped item is selected again.
class MultipartItemsTab : public SoldierContent {
public:
    Engine::Ref<Framework::DynamicScrollView> scrollView;

    MultipartEntity* GetSelectedEntity() const { return MySoldiersPage::SelectionOf(index()); }
    void Select(const MultipartItem& item);
    void UpdateContent() override;

    void Started() override;
    void Enabled() override { SelectEquipped(); }
    void Disabled() override;

protected:
    virtual MySoldiersPage::Tab index() const = 0;
    virtual const MultipartEntityContainer& GetContainer() const = 0;
    virtual MultipartEntity* GetEquipped() const = 0;
    virtual void SetSelectedEntity(MultipartEntity* entity, bool byUser);

private:
    void SelectEquipped() { SetSelectedEntity(GetEquipped(), false); }
    void InitializeItem(Engine::Object& row, int, const Framework::RowData& data);

    std::vector<Engine::Ref<MultipartItem>> items_;
};

class MySoldiersTab : public MultipartItemsTab {
public:
    void Disabled() override;

protected:
    MySoldiersPage::Tab index() const override { return MySoldiersPage::SoldiersTab; }
    const MultipartEntityContainer& GetContainer() const override;
    MultipartEntity* GetEquipped() const override;
};

class MyHelmetsTab : public MultipartItemsTab {
protected:
    MySoldiersPage::Tab index() const override { return MySoldiersPage::HelmetsTab; }
    const MultipartEntityContainer& GetContainer() const override;
    MultipartEntity* GetEquipped() const override;
};

class MyGlassesTab : public MultipartItemsTab {
protected:
    MySoldiersPage::Tab index() const override { return MySoldiersPage::GlassesTab; }
    const MultipartEntityContainer& GetContainer() const override;
    MultipartEntity* GetEquipped() const override;
};

// A second tap takes off an accessory that was only tried on.
class MyAccessoriesTab : public MultipartItemsTab {
protected:
    MySoldiersPage::Tab index() const override { return MySoldiersPage::AccessoriesTab; }
    const MultipartEntityContainer& GetContainer() const override;
    MultipartEntity* GetEquipped() const override;
    void SetSelectedEntity(MultipartEntity* entity, bool byUser) override;
};

} // namespace Olvex::Game
