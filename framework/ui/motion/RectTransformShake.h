// Shakes an element of a canvas, and puts it back as it was.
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
    // A cycle swings from rest to one side, to the other and back. Each takes the next entry of each list.
    struct ShakeParams {
        int priority = 0;                        // it takes the place of a shake whose own is not higher
        float duration = 1;                      // seconds, at least 0.1
        float frequency = 0.1f;                  // seconds of game time that a cycle takes, from 0.02 to the duration
        float roll = 0.5f;                       // degrees; 0 leaves the rotation alone
        Engine::Curve intensity{{0, 1}, {1, 0}}; // stretched over the duration
        std::vector<Engine::Vector2> deltaOffsets{Engine::Vector2::Zero};
        std::vector<Engine::Vector3> deltaScales{Engine::Vector3::Zero};
        std::vector<Engine::Vector2> deltaAnchors{Engine::Vector2::Zero};

        void Validate();
    };

    bool realTime = true; // of the duration and the swings

    virtual void Shake(const ShakeParams& params);
    void ForceStop();

    void FrameStep() override;

private:
    void SaveState();
    void RestoreState();
    void Tick();
    void UpdateState();

    std::optional<ShakeParams> params_; // of the shake under way
    TimeWatch shake_;
    TimeWatch phaseTime_;
    size_t phases_ = 0; // begun so far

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

// Starts one kind of shake, for a button or an event.
class RectTransformShaker : public Engine::Component {
public:
    Engine::Ref<RectTransformShake> rectShake;
    RectTransformShake::ShakeParams params;
    bool shakeOnAwake = false; // whenever it is switched on

    void Shake();

    void Enabled() override;
};

} // namespace Olvex::Framework
