// Keeps messages for actors that this device hasn't spawned yet. The number of waiting messages is limited.
#pragma once

#include <deque>
#include <vector>

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"
#include "game/wire/relay/BattleMessages.h"
#include "game/wire/relay/InputMessages.h"

namespace Olvex::Game {

class Actor;

// Finds the actor to which a message from the other device belongs, or none. Actors with the id 0, such as buddies and
// decoys, exist on one device only.
Actor* FindSharedActor(uint16_t controllerId);

// Applies inputs at once if their actor exists. Inputs that had to wait are applied later in their order, one in each
// frame.
class EarlyInputs {
public:
    // Above these limits the oldest are dropped.
    static constexpr size_t MostActors = 64;
    static constexpr size_t MostForAnActor = 200; // the inputs sent in ten seconds

    void Take(const Zub::MPServer::AnyInputMSG& message);
    void Step(); // call it once a frame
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

// Kills units that have fallen on the other device. A unit that was reported in the same frame can't die before the
// next.
class EarlyDeaths {
public:
    static constexpr size_t Most = 64; // above this limit the oldest are dropped
    // Seconds. No longer, since the next gunner of a helicopter has the id of the last one.
    static constexpr float Patience = 0.5f;

    void Take(const Zub::MPServer::UnitKilledMSG& death);
    void Step(); // call it once a frame

private:
    struct Report {
        Zub::MPServer::UnitKilledMSG death;
        Framework::TimeWatch patience;
    };

    std::vector<Report> waiting_;
};

// Keeps the spawn messages of gunners, rope soldiers and shields until the unit that carries them exists.
class EarlySubUnits {
public:
    static constexpr size_t Most = 64;   // above this limit the oldest are dropped
    static constexpr float Patience = 5; // seconds after the last message or spawn until all waiting ones are dropped

    void Add(const Zub::MPServer::SpawnSubUnitMSG& message);
    void Step(); // call it once a frame

private:
    std::vector<Zub::MPServer::SpawnSubUnitMSG> waiting_;
    Framework::TimeWatch spawnWatch_;
    Framework::TimeWatch clearWatch_;
};

} // namespace Olvex::Game
