// Widgets beside the lists of the soldiers page, which follow the selection.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Label;
} // namespace Engine
namespace Olvex::Framework {
class TabPanel;
}

namespace Olvex::Game {

class MenuMaterialItem;
class MultipartEntity;

// Calls the operation "UpdateContent" on its object whenever one of the selections is set.
class MySoldiersPageListener : public Engine::Component {
public:
    bool soldier = true, helmat = true, accessory = true, glasses = true; // which selections to listen to

    void Created() override;

private:
    void Tell();
};

// The base of the widgets. Needs a MySoldiersPageListener on the same object, and is also refreshed when its object is
// activated.
class SoldierContent : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> tabs;

    virtual void UpdateContent() = 0;

    const Engine::NameTable* names() const override;
    void Enabled() override { UpdateContent(); }

protected:
    MultipartEntity* selection() const; // of the open tab, or none
};

// Shows the button that equips the selected item, or a sign that it is already equipped. Both need an InOutTransform,
// and the component's own object an InOutSchedule.
class MySoldierEquipState : public SoldierContent {
public:
    Engine::Ref<Engine::Object> equipState, equipedState;
    Engine::Ref<Engine::Label> text; // the button's text

    void Equip(); // opens the store instead if the item is sold there
    void UpdateContent() override;

private:
    Engine::Ref<MultipartEntity> entity_;
};

// Shows how many parts of the selected item the player has, until it is complete.
class MySoldierPartState : public SoldierContent {
public:
    Engine::Ref<Engine::Object> panel;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> text;

    void UpdateContent() override;
};

class MySoldierName : public SoldierContent { // writes the selected soldier's name into its object's label
public:
    void UpdateContent() override;
};

// Shows a notice if the selected item doesn't fit the figure.
class MySoldierDetails : public SoldierContent {
public:
    Engine::Ref<Engine::Object> incompatible, selectOption;

    void UpdateContent() override;
};

// Changes the colour of the hair: each click takes the next one. Hidden unless the figure shows hair that can be dyed.
class HairMaterialSelector : public SoldierContent {
public:
    Engine::Ref<Engine::Object> content;
    Engine::Ref<Engine::Object> swatches;   // the parent of the colours; must be inside `content`
    Engine::Ref<Engine::Object> itemPrefab; // a template with a MenuMaterialItem; its first image gets the colour

    void Click();
    void UpdateContent() override;

    void Created() override;

private:
    void OnObjectChanged();

    std::vector<Engine::Ref<MenuMaterialItem>> items_;
};

} // namespace Olvex::Game
