// What a figure on foot does with its weapon.
#pragma once

#include "engine/base/Ref.h"

namespace Engine {
class Component;
class Object;
} // namespace Engine

namespace Olvex::Game {

class GameWeapon;
class WalkerAnimatorManager;
class WalkerInput;
class WalkerInventory;

// The body acts first, and the weapon follows it: the animator's states and clips call the operations that say so.
class WalkerCombat {
public:
    void FindParts(const Engine::Component& walker);
    void Reset() { isFiring_ = false; } // at the beginning of a life

    GameWeapon* weapon() const;        // in hand, or none
    bool HasClipAmmo(int count) const; // both are true without a weapon
    bool isClipFull() const;

    // ---- Aiming ----
    void AimInput(); // when the weapon is ready
    void AimUp();
    void AimDown();
    void EnableLaser(bool enable);
    void EnableCurve(bool enable); // the arc of a throw, on the player's side only

    // ---- Firing ----
    void StartFire();
    void FireEvent(); // for clips that throw a grenade or let an arrow fly, at that moment
    void StopFire();

    // ---- Reloading ----
    void Reload();
    void BeginReload();       // the body has begun to reload, and now the weapon does
    void BeginWpReloadAnim(); // for a clip of the body: starts the one that moves the weapon's parts
    void CancelReload();
    void IgnoreNextReload() { ignoreNextReload_ = true; } // it will take no time
    bool ignoresNextReload() const { return ignoreNextReload_; }

private:
    bool IsHiddenByScope() const;
    void SetFireSpeed();

    Engine::Ref<Engine::Object> figure_;
    Engine::Ref<WalkerInput> input_;
    Engine::Ref<WalkerInventory> inventory_; // may be none
    Engine::Ref<WalkerAnimatorManager> animatorManager_;
    bool isFiring_ = false; // it has pulled the trigger
    bool ignoreNextReload_ = false;
};

} // namespace Olvex::Game
