// Widgets of the game that none of its own screens shows.
#pragma once

#include "content/menus/common/Displays.h"

namespace Olvex::Testing {

using Content::Widgets::Spot;

Framework::ImageFillLinearValue& AddPercentGauge(Engine::Object& parent, const Spot& spot);

// For a text that has "{0}" in place of the colour of its highlights.
void AddHighlightedText(Engine::Object& parent, const Spot& spot, const std::string& key);

void AddMaxCharTitle(Engine::Object& parent, const Spot& spot, Engine::InputField& field); // "(max. 100 characters)"

// What is put into this box is seen only while the player's season runs.
Engine::Object& AddWhileInALeague(Engine::Object& parent, const Spot& spot);
// From bronze to master, each with badge, name and the cash for a battle; 150 high.
void AddLeagueLadder(Engine::Object& parent, const Spot& spot);

} // namespace Olvex::Testing
