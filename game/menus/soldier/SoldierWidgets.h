// What stands on the soldiers page beside its lists, and follows its selection.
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

// Calls the named operation "UpdateContent" on its object when one of the selections is set.
class MySoldiersPageListener : public Engine::Component {
public:
    bool soldier = true, helmat = true, accessory = true, glasses = true; // to which it listens

    void Created() override;

private:
    void Tell();
};

// Stands beside a listener. It is also brought up to date when it is switched on.
class SoldierContent : public Engine::Component {
public:
    Engine::Ref<Framework::TabPanel> tabs;

    virtual void UpdateContent() = 0;

    const Engine::NameTable* names() const override;
    void Enabled() override { UpdateContent(); }

protected:
    MultipartEntity* selection() const; // of the open tab, or none
};

// The button that equips the selected item, or the sign that it is worn. Both have an InOutTransform, and its own
// object an InOutSchedule.
class MySoldierEquipState : public SoldierContent {
public:
    Engine::Ref<Engine::Object> equipState, equipedState;
    Engine::Ref<Engine::Label> text; // of the button

    void Equip(); // or goes to the store, for what is sold there
    void UpdateContent() override;

private:
    Engine::Ref<MultipartEntity> entity_;
};

// How much is missing of an item that comes in parts.
class MySoldierPartState : public SoldierContent {
public:
    Engine::Ref<Engine::Object> panel;
    Engine::Ref<Engine::Image> icon;
    Engine::Ref<Engine::Label> text;

    void UpdateContent() override;
};

class MySoldierName : public SoldierContent { // on a label
public:
    void UpdateContent() override;
};

// Shows a notice in place of the choice when the figure has no model of the selected item.
class MySoldierDetails : public SoldierContent {
public:
    Engine::Ref<Engine::Object> incompatible, selectOption;

    void UpdateContent() override;
};

// The colours of the hair; each click takes the next. It is seen while the figure shows hair that can be dyed.
class HairMaterialSelector : public SoldierContent {
public:
    Engine::Ref<Engine::Object> content;
    Engine::Ref<Engine::Object> swatches;   // in it: the parent of the items
    Engine::Ref<Engine::Object> itemPrefab; // a MenuMaterialItem; its first image takes the colour

    void Click();
    void UpdateContent() override;

    void Created() override;

private:
    void OnObjectChanged();

    std::vector<Engine::Ref<MenuMaterialItem>> items_;
};

} // namespace Olvex::Game
