// What a soldier needs to stand in the menus.
#pragma once

#include "content/models/figures/FigureModel.h"

namespace Olvex::Content {

inline constexpr float MiddleOfPreview = 0.95f; // metres above the turntable

// Makes an object into the armed figure, with his idle actions and what the preview asks of him.
void MakeMenuFigure(Engine::Object& figure, const FigureModel& model);

// A commander also has his remarks, and the framing of his portraits.
void MakeMenuSoldier(Engine::Object& figure, Game::SoldierNames id, bool invader);

} // namespace Olvex::Content
