// A crate that hangs from a drone. Its bonus goes to the side that shoots it down.
#pragma once

#include "framework/core/battle/Health.h"
#include "game/battle/actors/Actor.h"
#include "game/battle/actors/props/Bonus.h"

namespace Olvex::Game {

class ScoreBoxDrone;

// The tag says for whom it was meant. It opens when it has fallen on the ground or on a wall. On the guest's device it
// gives nothing unless the host has reported its fall.
class ScoreBox : public Actor {
public:
    static constexpr int Variation = 2;

    Engine::Ref<Engine::Object> explosion; // a template: it is seen where the crate lands

    bool isPlayer() const;
    ActorType Getter() const; // whose it is, after it was shot down: Player, PlayerFriend or Enemy
    ScoreBoxDrone* drone() const { return drone_.get(); } // the drone that has brought it, or none
    void setDrone(ScoreBoxDrone* drone);

    ActorType actorType() const override { return ActorType::None; }
    int actorTypeVariation() const override { return Variation; }
    float distanceToPlayer() const override;
    Engine::Vector3 velocity() const override;

    void ContactBegan(const Engine::Contact& contact) override;

protected:
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    void setFalling(bool falling);
    bool isReported() const; // always on the host

    Engine::Ref<ScoreBoxDrone> drone_;
    Bonus bonus_; // copied when it falls, since the drone may be gone when it lands
    bool isFalling_ = false;
};

// In a battle of two devices the crate has the same health on both. The guest's device adds only the hits of the guest
// himself. All others count where they strike on the host's, so that it knows who wins the crate.
class ScoreBoxHealth : public Framework::Health {
protected:
    void GetReferences() override;
    void OnDamage(const Engine::Vector3& point, float amount, Framework::HitEventArgs& hit) override;
};

} // namespace Olvex::Game
