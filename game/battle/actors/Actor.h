// Whatever can be aimed at, hit or killed in a battle.
#pragma once

#include <cstdint>
#include <vector>

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "framework/core/battle/Controller.h"
#include "framework/core/battle/HitEventArgs.h"
#include "framework/core/values/IDistance.h"

namespace Olvex::Framework::Managers {
class InventoryItem;
}

namespace Olvex::Game {

enum class ActorType : uint8_t {
    None,         // on nobody's side: a crate, a barrel
    Player,       // a commander of the player's side, or his decoy
    Enemy,        // the opposing commander, or his decoy
    PlayerFriend, // a unit of the player's side
    EnemyFriend   // a unit of the other side
};

// Registered with the ActorManager for as long as it is in the battle, dead or alive.
class Actor : public Framework::Controller, public Framework::IDistance {
public:
    // A point to aim at.
    struct ActorTarget {
        Engine::Ref<Engine::Object> target;                    // none: the actor's own transform
        Framework::HitBone bone = Framework::HitBone::AnyBone; // the part of the body that it stands for
        Engine::Ref<Actor> actor;                              // the owner; set when the actor is created

        Engine::Vector3 position() const;
    };

    std::vector<ActorTarget> targets;
    Engine::Event<Actor&, bool> targeted; // a hunter begins (true) or stops (false) aiming at it

    virtual ActorType actorType() const = 0;
    virtual int actorTypeVariation() const { return 0; } // a kind within its type
    virtual float distanceToPlayer() const;              // horizontal; the largest float without a commander
    virtual Engine::Vector3 velocity() const { return {}; }
    bool isDead() const; // as its Health says

    // ---- Being aimed at ----
    const ActorTarget* GetTarget(Framework::HitBone bone) const;      // none without one for that bone
    const ActorTarget* GetTargetOrAny(Framework::HitBone bone) const; // none only when it has no targets
    Engine::Vector3 GetTargetPosition(Framework::HitBone bone) const;
    void TargetOn(Actor& hunter, bool isTargeted) { targeted(hunter, isTargeted); }

    static Actor* FindHitter(const Framework::HitEventArgs* hit);             // the actor who caused the hit, or none
    static Actor* FindHitter(const Framework::Managers::InventoryItem* item); // the actor who carries it, or none

    // ---- Ids: 1 and 2 are the commanders' ----
    static void ResetIdGenerator() { idGenerator_ = 101; }
    static uint16_t GetNewId() { return ++idGenerator_; }

    void Created() override;

protected:
    float HorizontalDistanceTo(const Actor* other) const; // the largest float without an actor

private:
    static inline uint16_t idGenerator_ = 0;
};

} // namespace Olvex::Game
