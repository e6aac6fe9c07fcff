// Messages about actors that this device has not spawned yet. They wait for them, but never without bounds.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"
#include "game/wire/relay/BattleMessages.h"
#include "game/wire/relay/InputMessages.h"

namespace Olvex::Game {

class Actor;

// The actor that the other device means, or none. Those with the id 0, as buddies and decoys, are each device's own.
Actor* FindSharedActor(uint16_t controllerId);

// An input is applied at once if it can be. Those that had to wait follow one in each frame, in their order.
class EarlyInputs {
public:
    // Beyond these the oldest go.
    static constexpr size_t MostActors = 64;
    static constexpr size_t MostForAnActor = 200; // what it sends in ten seconds

    void Take(const Zub::MPServer::AnyInputMSG& message);
    void Step(); // once a frame
    void Clear() { queues_.clear(); }

private:
    struct InputMessageQueue {
        uint16_t actorId = 0;
        bool isFound = false;
        Engine::Ref<Actor> actor;
        std::deque<Zub::MPServer::AnyInputMSG> messages;

        void Step();
        bool isFinished() const;
    };

    std::vector<InputMessageQueue> queues_;
};

// Gunners, rope soldiers and shields wait for the unit that carries them.
class EarlySubUnits {
public:
    static constexpr size_t Most = 64;   // beyond it the oldest go
    static constexpr float Patience = 5; // seconds after the last arrival or spawn; then all are dropped

    void Add(const Zub::MPServer::SpawnSubUnitMSG& message);
    void Step(); // once a frame

private:
    std::vector<Zub::MPServer::SpawnSubUnitMSG> waiting_;
    Framework::TimeWatch spawnWatch_;
    Framework::TimeWatch clearWatch_;
};

} // namespace Olvex::Game
