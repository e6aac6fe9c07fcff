// What soldiers need to be shown in the menus.
#pragma once

#include "content/models/figures/FigureModel.h"

namespace Olvex::Content {

inline constexpr float MiddleOfPreview = 0.9f; // metres above the turntable

// Turns an object into the armed figure, with its idle movements and its position in the preview.
void MakeMenuFigure(Engine::Object& figure, const FigureModel& model);

// Does the same for a commander, and adds his remarks and the framing of his portraits.
void MakeMenuSoldier(Engine::Object& figure, Game::SoldierNames id, bool invader);

} // namespace Olvex::Content
