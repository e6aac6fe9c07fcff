// A soldier who crosses the field, fires at enemies that he sees, and falls after a few hits.
#pragma once

#include "engine/math/Vector3.h"
#include "engine/objects/Component.h"

namespace Engine {
class Animator;
class NavigationAgent;
} // namespace Engine

namespace Olvex::Content {

class Skirmish;

// Makes the decisions. The states of his animator carry them out and call his operations.
class Soldier : public Engine::Component {
public:
    bool blue = false; // false: red
    Engine::Ref<Skirmish> skirmish;
    Engine::Ref<Engine::Object> gun;
    Engine::Vector3 home; // where he enters the field
    float restTime = 0;   // seconds until he returns

    bool stands() const { return health_ > 0; }
    Engine::Vector3 chest() const;
    void TakeHit();

    void Shoot();
    void LoadMagazine();
    void Vault(float share); // `share`: how much of the way over the wall is done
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
    int rounds_ = 0;     // rounds left in the magazine
    float nextLook_ = 0; // the time of his next look for enemies
};

} // namespace Olvex::Content
