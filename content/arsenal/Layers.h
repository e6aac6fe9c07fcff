// Which of a battlefield's physics layers touch each other, and common sets of layers.
#pragma once

#include "game/battle/actors/Layers.h"

namespace Olvex::Content::Layer {

// The numbers of the layers.
using Game::Layer::Default, Game::Layer::Player, Game::Layer::Opponent, Game::Layer::Collision, Game::Layer::Ground,
    Game::Layer::PlayerBodyExplosion, Game::Layer::PlayerBody, Game::Layer::PlayerBullet, Game::Layer::Weapons,
    Game::Layer::OppBodyExplosion, Game::Layer::OppBody, Game::Layer::OppBullet, Game::Layer::NavBlock,
    Game::Layer::FXColider;

inline constexpr int ScreenPlane = 31; // only seen by the camera of QualityCamera.h

inline constexpr auto Scenery = Game::Layers::GroundAndCollision;
inline constexpr auto Solid = Game::Layers::Solid;               // bullets also hit triggers here: put none on these
inline constexpr auto Players = Game::Layers::OpponontExplosion; // the bodies of the player's side
inline constexpr auto Opponents = Game::Layers::PlayerExplosion;

// Sets for all layers which of them touch each other. The physics world outlives scenes, so each scene with physics
// must call this first.
void Arrange();
void LetMeet(int layer, Engine::LayerMask others); // allows further contacts after Arrange

} // namespace Olvex::Content::Layer
