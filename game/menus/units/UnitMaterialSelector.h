// Lets the player go through the skins of the unit in the preview.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class MenuMaterialItem;

class UnitMaterialSelector : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // a template with a MenuMaterialItem
    Engine::Ref<Engine::Object> content;    // the parent of the items, one for each skin
    Engine::Ref<Engine::Object> button;     // hidden if there is nothing to choose

    void UpdateContent();
    void Click(); // takes the next skin

    void Created() override;

private:
    std::vector<Engine::Ref<MenuMaterialItem>> items_;
};

} // namespace Olvex::Game
