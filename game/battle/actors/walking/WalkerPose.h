// Turns a figure's body to its target, and keeps its left hand on its weapon.
#pragma once

#include "engine/base/Ref.h"
#include "framework/core/TimeWatch.h"
#include "framework/core/values/Smoothing.h"

namespace Engine {
class BodyPoser;
class Component;
} // namespace Engine
namespace Olvex::Framework::Weapons {
class WeaponItem;
}

namespace Olvex::Game {

class WalkerAnimatorManager;
class WalkerInventory;
struct BodyState;

// Sets the weights of the figure's BodyPoser, if it has one.
class WalkerPose {
public:
    void FindParts(const Engine::Component& walker);

    void Begin(); // at the beginning of a life
    void End();   // at its death

    void DisableAim(float seconds) { disableAimWatch_.Begin(seconds); }
    void EnableLeftHand(bool enable) { leftHandEnable_ = enable; }
    void DropLeftHand() { leftHandWeight_.Reset(0); }

    void Update(const BodyState& body, float handSmoothing, float aimFactor); // once a frame

private:
    const Framework::Weapons::WeaponItem* itemInHand() const; // or none
    void UpdateLeftHand(const Framework::Weapons::WeaponItem* item, const BodyState& body, float smoothing);
    float GetAimWeight();

    Engine::Ref<Engine::BodyPoser> poser_;
    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    Engine::Ref<WalkerInventory> inventory_;
    Framework::LerpSmoothing leftHandWeight_;
    bool leftHandEnable_ = true;
    Framework::TimeWatch disableAimWatch_;
};

} // namespace Olvex::Game
