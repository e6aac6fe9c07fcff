// A weapon shoots wider for a while when something shakes the scene.
#pragma once

#include "engine/base/Event.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Weapons {

class Weapon;

struct WeaponSpreadShakeParams {
    int priority = 0;          // a running shake gives way to one of the same or a higher priority
    Engine::Vector2 intensity; // the most that is added to the spread
    float fadeIn = 0;          // seconds
    float duration = 0;
    float fadeOut = 0;
    float range = 0;         // from the source, at which nothing is left of it
    bool byDistance = false; // else it is as strong everywhere
    bool smoothFading = false;

    float totalTime() const { return fadeIn + duration + fadeOut; }
};

struct WeaponSpreadShakeEventArgs {
    WeaponSpreadShakeParams shake;
    Engine::Vector3 source;
};

// Stands beside the weapon and widens whichever slot is selected. It works only while it shakes.
class WeaponSpreadShake : public DynamicBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    static Engine::Event<Sender, const WeaponSpreadShakeEventArgs&>& shakeAll();
    static void RaiseShakeAll(Sender sender, const WeaponSpreadShakeParams& shake, const Engine::Vector3& source) {
        shakeAll()(sender, {shake, source});
    }

    bool realTime = true;

    virtual void Shake(const WeaponSpreadShakeParams& shake, const Engine::Vector3& source);
    void Stop(); // the spread is as it was before the first of the shakes that have overlapped

    void Created() override;
    void FrameStep() override;

protected:
    void HookEvents() override;
    void UnhookEvents() override;

private:
    void HandleShakeAll(Sender, const WeaponSpreadShakeEventArgs& args) { Shake(args.shake, args.source); }
    float weight() const; // 0 to 1, as it fades
    void TakeSelectedSlot();
    void RestoreSlot();

    Engine::Ref<Weapon> weapon_;
    WeaponSpreadShakeParams shake_;
    TimeWatch shakeWatch_;
    int slot_ = 0; // that is widened
    Engine::Vector2 baseSpread_;
};

// Shakes all weapons whenever it is switched on: a blast has one.
class WeaponShakeOnEnable : public StaticBehaviour {
public:
    WeaponSpreadShakeParams shake;

    void Enabled() override;
};

} // namespace Olvex::Framework::Weapons
