// The pages for the soldier's clothes: opening loot boxes to win them, and putting them on.
#pragma once

#include "content/menus/shell/Home.h"

namespace Olvex::Content::Menus {

void AddSoldiersPage(Home& home);
void AddLootBoxPage(Home& home);

// Shows how many battles are missing until the next free loot box, with marks and as a text. It needs about 230 by 96.
void AddLootBoxProgress(Engine::Object& parent, const Widgets::Spot& spot);

// ---- Helpers for both pages ----

constexpr float SidePanelWidth = 340;

Engine::Image& AddShowcase(Engine::Object& parent, const Widgets::Spot& spot); // a frame for an item's picture

} // namespace Olvex::Content::Menus
