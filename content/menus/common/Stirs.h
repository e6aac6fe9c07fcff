// Animations that draw the player's attention to something.
#pragma once

#include <vector>

#include "content/widgets/Widgets.h"
#include "game/widgets/controls/Motions.h"

namespace Olvex::Content::Menus {

// Adds a PoundSmallController to the object. Its trigger makes the returned box, and everything in it, pulse once.
Engine::Object& AddPounding(Engine::Object& object);

Game::ShineSpeedController& AddShine(Engine::Object& parent, const Widgets::Spot& spot); // a sparkle now and then

// Boxes in the same place that are shown in turn. They are the `targets` of the result.
Game::ScheduledSwitch& AddTurns(Engine::Object& parent, const Widgets::Spot& spot, int count = 2);

// Arrows that light up one after the other, in the direction of reading.
void AddSwipeArrows(Engine::Object& parent, const Widgets::Spot& spot, int count = 3);

} // namespace Olvex::Content::Menus
