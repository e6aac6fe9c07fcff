// An arrow, which sticks in what it hits.
#pragma once

#include "framework/gameplay/bullets/AutoTargetBullet.h"

namespace Olvex::Game {

// Homes in on its target, and stays for two seconds where its flight has ended. If it has hit an object, it moves with
// that object.
class ArrowBullet : public Framework::Weapons::AutoTargetBullet {
public:
    void StartJourney() override;
    void DestroySelf() override;

    void FrameStep() override;

protected:
    void OnDie(Engine::Collider* struck) override;

private:
    void StickIn(Engine::Collider* struck);

    bool isAttached_ = false;
    Engine::Ref<Engine::Object> attachedObject_;
    Engine::Vector3 attachedPosition_; // both in that object's space
    Engine::Vector3 attachedForward_;
};

} // namespace Olvex::Game
