// The flame trooper.
#pragma once

#include "game/battle/ai/Variants.h"
#include "game/battle/ai/rushers/WalkingRusher.h"

namespace Olvex::Framework::Dynamics {
class ExplosionParams;
}

namespace Olvex::Game {

// The flame trooper's flame reaches only a few metres, so he also attacks units that come near, and follows a target
// that moves away. He fires only while he stands. His ability is to explode when he dies, by the ExplosionParams of his
// object.
class RusherFlamer : public WalkingRusher {
public:
    float targetDistance = 6;                   // metres; he can burn whoever is nearer
    float targetInterval = 10;                  // seconds for which he keeps a living target
    Framework::MinMax explosionRadius{3, 5};    // metres; at level 0 of the ability, and at any higher level
    Framework::MinMax explosionDamage{50, 500}; // at level 0 of the ability, and at any higher level
    Engine::Ref<Engine::Object> explosionPrefab;
    Engine::Ref<Engine::Object> explosionPos;

    RusherFlamer();

    UnitNames unitId() const override { return UnitNames::RusherFlamer; }
    bool coverFight() const override { return false; }

    // Chooses between the nearest commander and the nearest unit, by their `distance`. Either may be none.
    Actor* PickBestTarget(Actor* commander, Actor* unit) const;
    using WalkingRusher::PickBestTarget;

    // ---- For his tree ----

    Result SelectCover() override;
    virtual bool CheckIfTargetMoved() const; // whether his target has moved since he chose his cover
    Result LockAtTarget(Framework::AI::Action& sender, bool begin) override { return LockSilently(sender, begin); }
    Result Fire(bool begin) override; // he gives his battle cry only here

    void FrameStep() override;

protected:
    Tree TakeTree() override;
    void ChooseTarget() override;
    void OnSlowedDown() override { ChooseTarget(); }
    bool isOutOfPlace() const override;
    void Steer() override;

    void GetReferences() override;
    void Reboot() override;
    void HandleDie(Framework::EventManager::Sender sender) override;

private:
    void PrepareBlast();
    void EnableRagdoll(bool enable);
    Engine::Routine Vanish();

    Engine::Ref<Framework::Dynamics::ExplosionParams> explosionParams_;
    Framework::TimeWatch targetWatch_;
    Engine::Vector3 lastTargetPosition_;
};

using VeteranFlamable = VeteranOf<RusherFlamer, UnitNames::VeteranFlamable>;

} // namespace Olvex::Game
