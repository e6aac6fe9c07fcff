// A soldier who crosses the field, fires at whom he sees and falls when he has been hit too often.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class Animator;
class NavigationAgent;
} // namespace Engine

namespace Olvex::Content {

class Skirmish;

// He wants; the states of his animator do the work and call him.
class Soldier : public Engine::Component {
public:
    bool blue = false; // or red
    Engine::Ref<Skirmish> skirmish;
    Engine::Ref<Engine::Object> gun;
    Engine::Vector3 home; // where he enters the field
    float restTime = 0;   // seconds until he comes back

    bool stands() const { return health_ > 0; }
    Engine::Vector3 chest() const;
    void TakeHit();

    void Shoot();
    void LoadMagazine();
    void Vault(float share); // of the way over a wall
    void Land();
    void LeaveField();

    void Created() override;
    void Enabled() override;
    void FrameStep() override;

private:
    void LookAround();
    void Aim();
    bool TurnTowards(const Engine::Vector3& point);
    void TurnToFall();

    Engine::Ref<Engine::NavigationAgent> agent_;
    Engine::Ref<Engine::Animator> animator_;
    Engine::Ref<Soldier> enemy_;
    Engine::Vector3 vaultStart_;
    bool vaulting_ = false;
    int health_ = 0;
    int rounds_ = 0;     // in the magazine
    float nextLook_ = 0; // in seconds
};

} // namespace Olvex::Content
