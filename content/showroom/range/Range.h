// A developer's scene: a shooting range to try every kind of weapon, camera, gesture and trigger.
#pragma once

#include "content/arsenal/Layers.h"
#include "engine/math/Box.h"

namespace Olvex::Content::Range {

void Build();

// Seen from the start, the weapons lie on both sides and the targets ahead. The path is on the left, the turrets are on
// the right.
inline constexpr Engine::Vector3 StartPlace{0, 0, -4};
inline constexpr Engine::Box Yard = Engine::Box::FromCorners({-23, 0, -11}, {25, 12, 56});
inline constexpr float PathX = -17;

inline constexpr int ZoneLayer = 22; // for trigger volumes that only the soldier touches
inline constexpr Engine::LayerMask Shootable = Layer::Solid | Layer::Opponents;

} // namespace Olvex::Content::Range
