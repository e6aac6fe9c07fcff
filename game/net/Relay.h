// What league tables and battles need of the relay's client.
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

// The client is this: a component that sets itself as the current one when it is created. A battle of two players
// needs one. What is sent reaches the other device or nobody: there is no answer.
class Relay {
public:
    static inline Engine::Ref<Relay> current; // or none

    virtual bool isConnected() const = 0;

    // ---- Who is online ----
    virtual void GetPlayerState(const std::vector<std::string>& userIds) = 0; // asks for it
    // The relay's answer: user ids, and for each whether that player is online.
    static inline Engine::Event<const std::vector<std::string>&, const std::vector<bool>&> playersState;

    // ---- The course of a battle ----
    virtual void BattleSceneLoaded() = 0;
    static inline Engine::Event<> startBattle;    // both devices have said so
    virtual bool opponentLeaveBattle() const = 0; // or has lost his connection
    static bool isPeerThere() { return current && current->isConnected() && !current->opponentLeaveBattle(); }
    virtual void LeaveBattle() = 0;
    virtual void SendFinalHit() = 0; // the host names who dealt it

    // ---- What happens in it ----
    virtual void SendInput(const Zub::MPServer::AnyInputMSG& message) = 0;
    virtual void SpawnUnit(uint8_t unitId, int count) = 0; // the guest asks for them
    virtual void UnitSpawned(uint8_t unitId, uint16_t controllerId, uint16_t spawnerId, const Engine::Vector3& position,
                             const Engine::Quaternion& rotation) = 0;
    virtual void CreateSubUnit(uint16_t unitId, uint8_t subunitType, uint16_t subunitId) = 0;
    virtual void ExecuteWarcard(uint8_t cardId) = 0;                             // the guest asks for it
    virtual void WarcardExecuted(uint8_t cardId, const std::string& userId) = 0; // the host says whose it is
    virtual void SpawnScoreBox() = 0;                                            // the guest has earned one
    virtual void ScoreBoxSpawned(uint16_t spawnerId, uint16_t droneId, uint16_t boxId, uint8_t bonusType,
                                 int32_t bonusValue) = 0;

    // ---- The health of what both devices have ----
    virtual void ShareHealth(Engine::Object& object) = 0; // keeps it alike from now on
    // On the guest, of what the host has reported dead: 1 when the host's own side killed it; 0 before the report.
    virtual uint8_t HitterOf(const Engine::Object& object) const = 0;

protected:
    ~Relay() = default;
};

} // namespace Olvex::Game
