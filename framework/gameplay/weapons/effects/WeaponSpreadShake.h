// Increases a weapon's spread for a while when something shakes the scene, such as an explosion.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {

class Weapon;

struct WeaponSpreadShakeParams {
    int priority = 0;          // replaces a running shake of the same or a lower priority
    Engine::Vector2 intensity; // the largest addition to the spread
    float fadeIn = 0;          // seconds
    float duration = 0;
    float fadeOut = 0;
    float range = 0;         // metres from the source at which the effect has faded to 0
    bool byDistance = false; // false: equally strong everywhere
    bool smoothFading = false;

    float totalTime() const { return fadeIn + duration + fadeOut; }
};

struct WeaponSpreadShakeEventArgs {
    WeaponSpreadShakeParams shake;
    Engine::Vector3 source;
};

// Belongs beside the weapon and affects the selected slot. Enabled only during a shake.
class WeaponSpreadShake : public DynamicBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    static Engine::Event<Sender, const WeaponSpreadShakeEventArgs&>& shakeAll();
    static void RaiseShakeAll(Sender sender, const WeaponSpreadShakeParams& shake, const Engine::Vector3& source) {
        shakeAll()(sender, {shake, source});
    }

    bool realTime = true;

    virtual void Shake(const WeaponSpreadShakeParams& shake, const Engine::Vector3& source);
    void Stop(); // restores the spread from before the first of several overlapping shakes

    void Created() override;
    void FrameStep() override;

protected:
    void HookEvents() override;

private:
    void HandleShakeAll(Sender, const WeaponSpreadShakeEventArgs& args) { Shake(args.shake, args.source); }
    float weight() const; // the strength between 0 and 1 while fading in and out
    void TakeSelectedSlot();
    void RestoreSlot();

    Engine::Ref<Weapon> weapon_;
    WeaponSpreadShakeParams shake_;
    TimeWatch shakeWatch_;
    int slot_ = 0; // the slot whose spread is increased
    Engine::Vector2 baseSpread_;
};

// Shakes all weapons whenever it is enabled. Explosions have one.
class WeaponShakeOnEnable : public StaticBehaviour {
public:
    WeaponSpreadShakeParams shake;

    void Enabled() override;
};

} // namespace Olvex::Framework::Weapons
