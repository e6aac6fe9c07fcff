// Shakes a canvas element and restores its layout afterwards.
#pragma once

#include <optional>
#include <vector>

#include "engine/math/Curve.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"
#include "framework/ui/RectTransformData.h"

namespace Olvex::Framework {

class RectTransformShake : public DynamicBehaviour {
public:
    // A cycle moves to one side, to the other and back to the centre. Each cycle uses the next entry of each list.
    struct ShakeParams {
        int priority = 0;                        // replaces a running shake of the same or a lower priority
        float duration = 1;                      // seconds, at least 0.1
        float frequency = 0.1f;                  // seconds of game time for one cycle, from 0.02 to `duration`
        float roll = 0.5f;                       // degrees; 0: no rotation
        Engine::Curve intensity{{0, 1}, {1, 0}}; // over the whole duration
        std::vector<Engine::Vector2> deltaOffsets{Engine::Vector2::Zero};
        std::vector<Engine::Vector3> deltaScales{Engine::Vector3::Zero};
        std::vector<Engine::Vector2> deltaAnchors{Engine::Vector2::Zero};

        void Validate();
    };

    bool realTime = true; // use real time for the duration and the movement

    virtual void Shake(const ShakeParams& params);
    void ForceStop();

    void FrameStep() override;

private:
    void SaveState();
    void RestoreState();
    void Tick();
    void UpdateState();

    std::optional<ShakeParams> params_; // of the present shake
    TimeWatch shake_;
    TimeWatch phaseTime_;
    size_t phases_ = 0; // the number of phases that have started

    struct Displacement {
        Lerp2 offset;
        Lerp2 anchor;
        Lerp3 scale;
        Lerp roll;
    };
    Displacement displacement_;

    RectTransformData restLayout_;
    Engine::Quaternion restRotation_;
};

// Starts a certain shake. Can be called by a button or an event.
class RectTransformShaker : public Engine::Component {
public:
    Engine::Ref<RectTransformShake> rectShake;
    RectTransformShake::ShakeParams params;
    bool shakeOnAwake = false; // shake whenever the component is enabled

    void Shake();

    void Enabled() override;
};

} // namespace Olvex::Framework
