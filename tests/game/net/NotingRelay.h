// A relay client that records its calls.
#pragma once

#include "engine/objects/Component.h"
#include "engine/text/Text.h"
#include "game/net/Relay.h"

// Answers the game's questions from public fields and keeps what it is told instead of sending it.
// Reports about a battle pass through Note into one string, requests for online states go into
// another, inputs are kept whole, and shared healths are only counted. A test sets the fields,
// lets the game act and then compares the texts, in which the order of the calls is preserved.
class NotingRelay : public Engine::Component, public Olvex::Game::Relay {
public:
    // Serves as the answer of both isConnected and isInBattle, so a test can't set the two apart.
    bool connected = true;
    bool peerLeft = false;
    std::string asked; // requests for online states, such as "a b; c; "
    std::string told;  // messages about a battle, such as "BattleSceneLoaded; SpawnUnit 9 1; "
    std::vector<Zub::MPServer::AnyInputMSG> inputs;
    int sharedHealths = 0;
    uint8_t hitter = 0; // the answer for all objects

    bool isConnected() const override { return connected; }
    void GetPlayerState(const std::vector<std::string>& userIds) override {
        asked += Engine::Join(userIds, " ") + "; ";
    }

    void BattleSceneLoaded() override { Note("BattleSceneLoaded"); }
    bool opponentLeaveBattle() const override { return peerLeft; }
    bool isInBattle() const override { return connected; }
    void LeaveBattle() override { Note("LeaveBattle"); }
    void SendFinalHit() override { Note("SendFinalHit"); }

    void SendInput(const Zub::MPServer::AnyInputMSG& message) override { inputs.push_back(message); }
    void SpawnUnit(uint8_t unitId, int count) override { Note("SpawnUnit", {unitId, count}); }
    // Position and rotation are left out of the note, so a test can't check them here.
    void UnitSpawned(uint8_t unitId, uint16_t controllerId, uint16_t spawnerId, const Engine::Vector3&,
                     const Engine::Quaternion&) override {
        Note("UnitSpawned", {unitId, controllerId, spawnerId});
    }
    void CreateSubUnit(uint16_t unitId, uint8_t subunitType, uint16_t subunitId) override {
        Note("CreateSubUnit", {unitId, subunitType, subunitId});
    }
    void ExecuteWarcard(uint8_t cardId) override { Note("ExecuteWarcard", {cardId}); }
    void WarcardExecuted(uint8_t cardId, const std::string& userId) override {
        // The user becomes part of the text before the number, as in "WarcardExecuted by me 3; ".
        Note("WarcardExecuted by " + userId, {cardId});
    }
    void SpawnScoreBox() override { Note("SpawnScoreBox"); }
    void ScoreBoxSpawned(uint16_t spawnerId, uint16_t droneId, uint16_t boxId, uint8_t type, int32_t value) override {
        Note("ScoreBoxSpawned", {spawnerId, droneId, boxId, type, value});
    }

    void ShareHealth(Engine::Object&) override { ++sharedHealths; }
    uint8_t HitterOf(const Engine::Object&) const override { return hitter; }

    void Created() override { current = this; }

private:
    // The values arrive as int, so a uint8_t is written as a number and not as a character.
    void Note(const std::string& what, std::initializer_list<int> values = {}) {
        told += what;
        for (const int value : values) told += " " + std::to_string(value);
        told += "; ";
    }
};
