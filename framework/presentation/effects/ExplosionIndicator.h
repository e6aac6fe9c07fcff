// The base of what marks the ground where a blast is to come.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Effects {

// Keeps the time and the place; what is seen is up to the derived class.
class ExplosionIndicator : public DynamicBehaviour {
public:
    float lifeTime = 4; // seconds
    float radius = 5;   // of what is to be shown
    bool realTime = false;
    bool showOnAwake = false;    // when it is created
    bool selfDestroy = false;    // at the end it goes back to its pool
    Engine::Vector3 stickOffset; // from what it follows

    void Show();
    void StickTo(Engine::Object* followed);                    // until the end; none: it stays where it is
    float percent() const { return lifeTimeWatch_.percent(); } // 0 to 1; 0 while it is not shown

    void Created() override;
    void FrameStep() override;

protected:
    virtual void StartIndicator() = 0;
    virtual void EndIndicator() = 0;
    virtual void UpdateIndicator() = 0; // in every frame but that of the end, also while it is not shown

private:
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Object> followed_;
};

} // namespace Olvex::Framework::Effects
