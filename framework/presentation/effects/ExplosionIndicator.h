// The base class of markers on the ground where an explosion is about to happen.
#pragma once

#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/TimeWatch.h"

namespace Olvex::Framework::Effects {

// Manages time and position. Derived classes draw the marker.
class ExplosionIndicator : public DynamicBehaviour {
public:
    float lifeTime = 4; // seconds
    float radius = 5;   // the radius to show
    bool realTime = false;
    bool showOnAwake = false;    // start when the object is created
    bool selfDestroy = false;    // return the object to its pool at the end
    Engine::Vector3 stickOffset; // offset from the followed object

    void Show();
    void StickTo(Engine::Object* followed);                    // follows it until the end; none: stays where it is
    float percent() const { return lifeTimeWatch_.percent(); } // 0 to 1; 0 while it isn't shown

    void Created() override;
    void FrameStep() override;

protected:
    virtual void StartIndicator() = 0;
    virtual void EndIndicator() = 0;
    virtual void UpdateIndicator() = 0; // called in every frame but the last, even while nothing is shown

private:
    TimeWatch lifeTimeWatch_;
    Engine::Ref<Engine::Object> followed_;
};

} // namespace Olvex::Framework::Effects
