// Lets the player go through the skins of the unit in the preview.
#pragma once

#include <vector>

#include "engine/objects/Component.h"

namespace Olvex::Game {

class MenuMaterialItem;

class UnitMaterialSelector : public Engine::Component {
public:
    Engine::Ref<Engine::Object> itemPrefab; // with a MenuMaterialItem
    Engine::Ref<Engine::Object> content;    // has a copy of it for each skin
    Engine::Ref<Engine::Object> button;     // seen while there is a choice

    void UpdateContent();
    void Click(); // the next skin

    void Created() override;

private:
    std::vector<Engine::Ref<MenuMaterialItem>> items_;
};

} // namespace Olvex::Game
