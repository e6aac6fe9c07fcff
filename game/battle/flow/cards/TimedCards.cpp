/*
 * Runs card effects that last for some seconds on one side of the battle. DoTheJob starts the
 * affected side's timer and turns the card on; FrameStep then watches both timers, and calls OnEnd
 * for a side whose time is over. Subclasses supply the timers and the hooks, which raise events or
 * change the commander's health. BulletSponge keeps no timer, but a waiting routine for each side.
 */
#include "game/battle/flow/cards/TimedCards.h"

#include "engine/base/Log.h"
#include "engine/objects/Routine.h"
#include "framework/text/Format.h"
#include "game/battle/actors/ActorHealth.h"
#include "game/battle/actors/GameActorManager.h"
#include "game/battle/actors/commanders/HumanControllerBase.h"
#include "game/battle/flow/GameEvents.h"

namespace Olvex::Game {

using namespace Framework;

std::string TimedCard::GetDescription() const { return Describe(Format::TimeSeconds(duration.Lerp(playerPower()))); }

void TimedCard::DoTheJob(bool player, float power) {
    // A hostile card turns the side round: played by the player (true != true) it affects the
    // opponent, false.
    const bool side = player != isHostile();
    const auto seconds = static_cast<float>(duration.Lerp(power));
    TimerOf(side).Begin(seconds);
    setEnabled(true);
    OnBegin(side);
    ShowSign(GameActorManager::CommanderOf(side), seconds);
}

void TimedCard::Created() {
    WarcardEntity::Created();
    GameEvents::prepareBattle.Add(this, &TimedCard::EndTimers);
}

// Ends the timers without OnEnd, since a new battle has nothing to undo.
void TimedCard::EndTimers() {
    for (const bool player : {true, false}) TimerOf(player).End();
}

void TimedCard::FrameStep() {
    for (const bool player : {true, false}) {
        if (!TimerOf(player).isEnabledAndOver()) continue;
        // Ended before OnEnd, so that the next frame, or another card that shares this timer,
        // doesn't end the effect again.
        TimerOf(player).End();
        OnEnd(player);
    }
    setEnabled(TimerOf(true).isEnabled() || TimerOf(false).isEnabled());
}

void Freeze::OnBegin(bool player) { GameEvents::RaiseFreeze(player); }
void Freeze::OnEnd(bool player) { GameEvents::RaiseDefreeze(player); }

void Disarmed::OnBegin(bool player) { GameEvents::RaiseDisarm(player); }
void Disarmed::OnEnd(bool player) { GameEvents::RaiseRearm(player); }

std::string HeadshotInsurance::GetDescription() const {
    return Describe(Format::Convert(duration.Lerp(playerPower())));
}

void SwiftImmortality::OnBegin(bool player) {
    if (Actor* commander = GameActorManager::CommanderOf(player)) commander->health()->invincible = true;
}

// A commander who is alive at the end of the battle stays invincible.
void SwiftImmortality::OnEnd(bool player) {
    Actor* commander = GameActorManager::CommanderOf(player);
    if (commander && BattleManager::battleEnable) commander->health()->invincible = false;
}

// Stops an earlier effect on this side, so that only one routine at a time sets the commander's chance.
void BulletSponge::DoTheJob(bool player, float power) {
    // Without this, a card played 40 seconds into an earlier one would lose its chance after 20
    // seconds, when the first routine sets it to 0.
    Stop(routines_[player]);
    routines_[player] = Start(Absorb(GameActorManager::CommanderOf(player), spongeChance.Lerp(power)));
}

Engine::Routine BulletSponge::Absorb(Engine::Ref<Actor> commander, float chance) {
    const Engine::Ref<HumanHealth> health = commander ? commander->Find<HumanHealth>() : nullptr;
    if (!health) {
        Engine::Log::Error("invalid actor, Can not find HumanHealth component");
        co_return;
    }
    health->spongeChance = chance;
    ShowSign(commander.get());
    co_await Engine::Seconds(Duration);
    // Tested again, since the component may be gone after the wait.
    if (health) health->spongeChance = 0;
}

} // namespace Olvex::Game
