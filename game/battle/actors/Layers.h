// The physics layers of a battle. Each side has its own layers for bodies and bullets, so that its shots hit only the
// other side.
#pragma once

#include "engine/objects/LayerMask.h"

// The numbers of the layers.
namespace Olvex::Game::Layer {

inline constexpr int Default = 0;       // barrels, crates, decoys
inline constexpr int TransparentFX = 1; // burning wrecks: nothing meets them, but they hide what lies behind
inline constexpr int Ignore_Raycast = 2;
inline constexpr int Water = 4;
inline constexpr int UI = 5;
inline constexpr int PostProcess = 8;
inline constexpr int Player = 9; // the roots of figures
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
inline constexpr int NavBlock = 20;  // unseen bounds
inline constexpr int FXColider = 21; // the volumes of flames

} // namespace Olvex::Game::Layer

// Masks of several layers. The mask of a single one is `LayerMask::Of(Layer::…)`.
namespace Olvex::Game::Layers {

using Engine::LayerMask;

inline constexpr auto Collision = LayerMask::Of(Layer::Collision);
inline constexpr auto Ground = LayerMask::Of(Layer::Ground);
inline constexpr auto GroundAndCollision = Ground | Collision;
inline constexpr auto Solid = LayerMask::Of(Layer::Default) | GroundAndCollision;

// The layers that a side's blasts hurt, and those that its shots can hit.
inline constexpr auto PlayerExplosion = LayerMask::Of(Layer::OppBodyExplosion, Layer::OppBody);
inline constexpr auto OpponontExplosion = LayerMask::Of(Layer::PlayerBodyExplosion, Layer::PlayerBody);
inline constexpr auto PlayerWeapon = Solid | PlayerExplosion;
inline constexpr auto EnemyWeapon = Solid | OpponontExplosion;

inline constexpr auto AimAsist = PlayerExplosion;

} // namespace Olvex::Game::Layers
