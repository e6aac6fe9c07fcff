// The physics layers of a battlefield.
#pragma once

#include "game/battle/actors/Layers.h"

namespace Olvex::Content::Layer {

// Their numbers.
using Game::Layer::Default, Game::Layer::Player, Game::Layer::Opponent, Game::Layer::Collision, Game::Layer::Ground,
    Game::Layer::PlayerBodyExplosion, Game::Layer::PlayerBody, Game::Layer::PlayerBullet, Game::Layer::Weapons,
    Game::Layer::OppBodyExplosion, Game::Layer::OppBody, Game::Layer::OppBullet, Game::Layer::NavBlock,
    Game::Layer::FXColider;

inline constexpr int ScreenPlane = 31; // seen by the quality camera alone

inline constexpr auto Scenery = Game::Layers::GroundAndCollision;
inline constexpr auto Solid = Game::Layers::Solid;               // rays also hit triggers: put none on these
inline constexpr auto Players = Game::Layers::OpponontExplosion; // their bodies
inline constexpr auto Opponents = Game::Layers::PlayerExplosion;

// Sets which of all layers touch each other. It holds beyond the scene, so each scene with physics begins with it.
void Arrange();
void LetMeet(int layer, Engine::LayerMask others); // on top of that

} // namespace Olvex::Content::Layer
