// Widgets that the game has, but that none of its own screens shows.
#pragma once

#include "content/menus/common/Displays.h"

namespace Olvex::Testing {

using Content::Widgets::Spot;

Framework::ImageFillLinearValue& AddPercentGauge(Engine::Object& parent, const Spot& spot);

// The key's text has "{0}" where the colour of the highlighted words belongs.
void AddHighlightedText(Engine::Object& parent, const Spot& spot, const std::string& key);

// For example "(max. 100 characters)".
void AddMaxCharTitle(Engine::Object& parent, const Spot& spot, Engine::InputField& field);

// The content of this box is visible only while the player's season runs.
Engine::Object& AddWhileInALeague(Engine::Object& parent, const Spot& spot);
// All leagues from bronze to master, each with its badge, its name and the cash for a battle. The ladder is 150 high.
void AddLeagueLadder(Engine::Object& parent, const Spot& spot);

} // namespace Olvex::Testing
