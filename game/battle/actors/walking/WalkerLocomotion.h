// Moves a figure on foot from cover to cover, and makes it aim, fire and reload there.
#pragma once

#include "game/battle/actors/walking/CoverWalker.h"
#include "game/battle/actors/walking/WalkerCombat.h"
#include "game/battle/actors/walking/WalkerPose.h"

namespace Olvex::Game {

struct DeadAnimation;

// Its WalkerBTree turns the orders of the WalkerInput into what is to be done next, and waits until the animator's
// states report that the body has followed: a figure fires only once its body aims.
class WalkerLocomotion : public CoverWalker {
public:
    float aimSmoothing = 5;       // of the left hand's hold on the weapon
    float animationAimFactor = 1; // of the weight with which the body aims
    bool autoReload = true;       // as soon as the clip is empty

    WalkerInventory* inventory() const { return inventory_.get(); } // of the same object, or none

    // ---- The body ----
    DeadAnimation GetDeadType() const; // how it would fall now
    void DisableAim(float seconds) { pose_.DisableAim(seconds); }
    void EnableLeftHand(bool enable) { pose_.EnableLeftHand(enable); }

    // ---- The weapon: see WalkerCombat ----
    GameWeapon* weapon() const { return combat_.weapon(); }
    bool HasClipAmmo(int count) const { return combat_.HasClipAmmo(count); }
    bool isClipFull() const { return combat_.isClipFull(); }
    void AimInput() { combat_.AimInput(); }
    void AimUp() { combat_.AimUp(); }
    void AimDown() { combat_.AimDown(); }
    void EnableLaser(bool enable) { combat_.EnableLaser(enable); }
    void EnableCurve(bool enable) { combat_.EnableCurve(enable); }
    void StartFire(); // does nothing unless the body aims or stands in the open, like FireEvent
    void FireEvent();
    void StopFire() { combat_.StopFire(); }
    void Reload() { combat_.Reload(); }
    void BeginReload() { combat_.BeginReload(); }
    void BeginWpReloadAnim() { combat_.BeginWpReloadAnim(); }
    void CancelReload() { combat_.CancelReload(); }
    void IgnoreNextReload() { combat_.IgnoreNextReload(); }
    bool ignoresNextReload() const { return combat_.ignoresNextReload(); }

    // For trees.
    bool CoverChange() const { return changeCoverRequest(); }
    bool FireInMove() const;

    void Enabled() override;
    void FrameStep() override;
    void Destroyed() override;

protected:
    void GetReferences() override;
    void HandleDie(Framework::EventManager::Sender sender) override;
    void HandleCached(Framework::EventManager::Sender sender, const Framework::CacheEventArgs& args) override;

private:
    bool mayFire() const;
    void Fall();

    Engine::Ref<WalkerInventory> inventory_;
    WalkerPose pose_;
    WalkerCombat combat_;
};

} // namespace Olvex::Game
