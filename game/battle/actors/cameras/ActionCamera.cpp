/*
 * Tracks in each frame whether the commander runs without vaulting, and fades a weight in or out
 * when that changes. Apply scales the roll and height curves by this weight.
 */
#include "game/battle/actors/cameras/ActionCamera.h"

#include "engine/objects/Object.h"
#include "engine/time/Time.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/PlayerController.h"
#include "game/battle/actors/walking/WalkerLocomotion.h"

namespace Olvex::Game {

void ActionCamera::Created() {
    weight_.smoothStep = true;
    // The timer grows past the last key during a long run; PingPong then plays the curves back and
    // forth.
    for (Engine::Curve* curve : {&inRun.roll, &inRun.y}) curve->before = curve->after = Engine::WrapMode::PingPong;
}

void ActionCamera::FrameStep() {
    const PlayerController* player = GameActorManager::player();
    const bool runs = player && player->walker().bodyState().isRun && !player->walker().bodyState().isVault;
    if (std::exchange(isRunning_, runs) == runs) return;
    weight_.Begin(runs ? 1.0f : 0.0f, smoothing);
    // Not reset when the run ends, so the rocking fades out from where it is instead of jumping to
    // the curves' start.
    if (runs) timer_ = 0;
}

void ActionCamera::Apply() {
    const float weight = weight_.value();
    if (weight <= 0) return;
    timer_ += Engine::Time::frameTime() * inRun.speed;
    place().Turn({0, 0, inRun.roll.at(timer_) * weight});
    place().Move({0, inRun.y.at(timer_) * weight, 0});
}

} // namespace Olvex::Game
