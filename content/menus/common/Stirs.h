// What makes something on a screen catch the eye, one call each.
#pragma once

#include <vector>

#include "content/widgets/Widgets.h"
#include "game/widgets/controls/Motions.h"

namespace Olvex::Content::Menus {

// Gives the object a PoundSmallController. Its trigger bumps the box that is returned, with all that is put into it.
Engine::Object& AddPounding(Engine::Object& object);

Game::ShineSpeedController& AddShine(Engine::Object& parent, const Widgets::Spot& spot); // a glint, every few seconds

// Two or more boxes in one spot, `targets`, which fade in and out in turn.
Game::ScheduledSwitch& AddTurns(Engine::Object& parent, const Widgets::Spot& spot, int count = 2);

// A wave of light that runs in the direction of reading.
void AddSwipeArrows(Engine::Object& parent, const Widgets::Spot& spot, int count = 3);

} // namespace Olvex::Content::Menus
