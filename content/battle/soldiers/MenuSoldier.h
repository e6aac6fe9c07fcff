// What a soldier needs to stand in the menus.
#pragma once

#include "content/models/figures/FigureModel.h"

namespace Olvex::Content {

// Makes an object into the armed figure, with his idle actions, his remarks and the framing of his portraits.
void MakeMenuSoldier(Engine::Object& figure, Game::SoldierNames id, bool invader);

} // namespace Olvex::Content
