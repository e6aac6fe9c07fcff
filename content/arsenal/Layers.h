// The physics layers of a battlefield.
#pragma once

#include "engine/objects/LayerMask.h"

namespace Olvex::Content::Layer {

// Rays also hit triggers: put none on the three layers of `Solid`.
inline constexpr int Default = 0; // barrels, crates, decoys
inline constexpr int Player = 9;  // the roots of figures
inline constexpr int Opponent = 10;
inline constexpr int Collision = 11; // walls and houses
inline constexpr int Ground = 12;
inline constexpr int PlayerBodyExplosion = 13; // hulls of machines, shields
inline constexpr int PlayerBody = 14;          // hit zones of soldiers
inline constexpr int PlayerBullet = 15;
inline constexpr int Weapons = 16; // and debris
inline constexpr int OppBodyExplosion = 17;
inline constexpr int OppBody = 18;
inline constexpr int OppBullet = 19;
inline constexpr int NavBlock = 20;    // unseen bounds
inline constexpr int FXColider = 21;   // the volumes of flames
inline constexpr int ScreenPlane = 31; // seen by the quality camera alone

inline constexpr auto Scenery = Engine::LayerMask::Of(Collision, Ground);
inline constexpr auto Solid = Scenery | Engine::LayerMask::Of(Default);
inline constexpr auto Players = Engine::LayerMask::Of(PlayerBodyExplosion, PlayerBody);
inline constexpr auto Opponents = Engine::LayerMask::Of(OppBodyExplosion, OppBody);

// Sets which of all layers touch each other. It holds beyond the scene, so each scene with physics begins with it.
void Arrange();
void LetMeet(int layer, Engine::LayerMask others); // on top of that

} // namespace Olvex::Content::Layer
