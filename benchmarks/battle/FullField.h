// A battle as full as it gets, for as long as it is measured.
#pragma once

#include "engine/canvas/Canvas.h"
#include "framework/core/battle/Health.h"
#include "game/app/GlobalSettings.h"
#include "game/battle/actors/ActorManager.h"
#include "game/battle/flow/spawning/SceneSpawners.h"
#include "game/battle/flow/spawning/UnitSpawner.h"
#include "tests/player/Player.h"

namespace Olvex::Testing {

// Nobody can die, so that all go on firing.
inline void FrameOfFullField(Player& player) {
    using Game::ActorType;
    // Set anew before each frame, since units may have joined the field after the last one.
    for (const ActorType type :
         {ActorType::Player, ActorType::Enemy, ActorType::PlayerFriend, ActorType::EnemyFriend}) {
        for (const Engine::Ref<Game::Actor>& figure : Game::ActorManager::ActorsOf(type)) {
            figure->health()->invincible = true;
        }
    }
    player.Frame();
    // Nothing need be drawn here, so the pictures are asked for and dropped: what it takes to lay
    // out the canvases thus belongs to the frame.
    for (Engine::Canvas* canvas : Engine::Canvas::all()) canvas->picture();
}

inline void FillField(Player& player, double seconds = 20) {
    using enum Game::UnitNames;
    Game::GlobalSettings::setMyUnitsHB(true);
    for (const Game::UnitNames kind : {DefenderRifleSoldier, ShooterLMGSoldier, RusherShotgun, DefenderDrone}) {
        const auto id = static_cast<uint8_t>(kind);
        for (const bool own : {true, false}) Game::SceneSpawners::instance()->GetSpawner(id, own)->SpawnUnit(id, 3);
    }
    // Counts the game's seconds, not those of a clock on the wall. With 0 the loop runs no frame
    // at all, and the units are merely ordered: the caller's own frames have to bring them in.
    for (double passed = 0; passed < seconds; passed += Player::FrameSeconds) FrameOfFullField(player);
}

} // namespace Olvex::Testing
