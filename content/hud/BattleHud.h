// The battle's HUD: everything that the player sees over the picture of the battle, and the controls. It is the same on
// all maps.
#pragma once

namespace Olvex::Content {

struct BuiltMap;

void RegisterHud(); // registers its templates

// Builds the HUD in the current scene. The map must be built before, since its BattleManager has to start first and
// choose the opponent.
void BuildHud(const BuiltMap& map);

} // namespace Olvex::Content
