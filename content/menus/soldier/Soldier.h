// The screens on which the player wins what his soldier can wear, and puts it on.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddSoldiersPage(Home& home);
void AddLootBoxPage(Home& home);

// A mark for each battle on the way to the next free box, above the same in words. About 230 by 96.
void AddLootBoxProgress(Engine::Object& parent, const Widgets::Spot& spot);

// ---- For both pages ----

constexpr float SidePanelWidth = 340;

Engine::Image& AddShowcase(Engine::Object& parent, const Widgets::Spot& spot); // a card for the picture of an item

} // namespace Olvex::Content::Menus
