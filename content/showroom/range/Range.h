// A developer's scene: a shooting range on which every kind of weapon, camera, gesture and trigger can be tried.
#pragma once

#include "content/arsenal/Layers.h"
#include "engine/math/Box.h"

namespace Olvex::Content::Range {

void Build();

// Seen from the start, the weapons lie to both sides and the targets ahead, the path to the left, the turrets to the
// right.
inline constexpr Engine::Vector3 StartPlace{0, 0, -4};
inline constexpr Engine::Box Yard = Engine::Box::FromCorners({-23, 0, -11}, {25, 12, 56});
inline constexpr float PathX = -17;

inline constexpr int ZoneLayer = 22; // of volumes that only the soldier meets
inline constexpr Engine::LayerMask Shootable = Layer::Solid | Layer::Opponents;

} // namespace Olvex::Content::Range
