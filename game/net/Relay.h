// The interface through which league tables and battles use the relay's client.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Ref.h"
#include "engine/math/Quaternion.h"
#include "game/wire/relay/InputMessages.h"

namespace Engine {
class Object;
}

namespace Olvex::Game {

// ClientManager implements it and sets itself as `current` when it is created. A battle of two players needs one.
// Messages are not confirmed: they reach the other device or are lost.
class Relay {
public:
    static inline Engine::Ref<Relay> current; // or none

    virtual bool isConnected() const = 0;

    // ---- Who is online ----
    virtual void GetPlayerState(const std::vector<std::string>& userIds) = 0; // sends the request; see playersState
    // The relay's answer: user ids, and whether each of them is online.
    static inline Engine::Event<const std::vector<std::string>&, const std::vector<bool>&> playersState;

    // ---- The course of a battle ----
    virtual void BattleSceneLoaded() = 0;
    static inline Engine::Event<> startBattle;    // both devices have loaded the scene
    virtual bool opponentLeaveBattle() const = 0; // true also if he has lost his connection
    virtual bool isInBattle() const = 0; // no longer once the player has lost his connection, even if it is back
    static bool isPeerThere() { return current && current->isInBattle() && !current->opponentLeaveBattle(); }
    virtual void LeaveBattle() = 0;
    virtual void SendFinalHit() = 0; // sent by the host: who dealt the final hit

    // ---- Events of a battle ----
    virtual void SendInput(const Zub::MPServer::AnyInputMSG& message) = 0;
    virtual void SpawnUnit(uint8_t unitId, int count) = 0; // the guest asks the host for units
    virtual void UnitSpawned(uint8_t unitId, uint16_t controllerId, uint16_t spawnerId, const Engine::Vector3& position,
                             const Engine::Quaternion& rotation) = 0;
    virtual void CreateSubUnit(uint16_t unitId, uint8_t subunitType, uint16_t subunitId) = 0;
    virtual void ExecuteWarcard(uint8_t cardId) = 0; // the guest asks the host to play a card
    // The host reports who has played a card.
    virtual void WarcardExecuted(uint8_t cardId, const std::string& userId) = 0;
    virtual void SpawnScoreBox() = 0; // the guest asks for a crate that he has earned
    virtual void ScoreBoxSpawned(uint16_t spawnerId, uint16_t droneId, uint16_t boxId, uint8_t bonusType,
                                 int32_t bonusValue) = 0;

    // ---- Health of actors that both devices have ----
    virtual void ShareHealth(Engine::Object& object) = 0; // keeps the object's health equal on both devices from now on
    // Only on the guest, for actors that the host has reported dead: who has killed it, as one of ClientHealth's
    // values; 0 before the report.
    virtual uint8_t HitterOf(const Engine::Object& object) const = 0;

protected:
    ~Relay() = default;
};

} // namespace Olvex::Game
