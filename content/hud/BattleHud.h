// What the player sees of a battle over its picture, and fights it with. All maps have the same.
#pragma once

namespace Olvex::Content {

struct BuiltMap;

void RegisterHud(); // its templates

// Into the scene that is being built, after the map: the director has to start first, for he settles who the opponent
// is.
void BuildHud(const BuiltMap& map);

} // namespace Olvex::Content
