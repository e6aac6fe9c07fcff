// Shakes a camera.
#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "framework/core/DynamicBehaviour.h"
#include "framework/core/values/Lerp.h"
#include "framework/gameplay/cameras/CameraShakeParams.h"

namespace Olvex::Framework {

struct CameraShakeEventArgs {
    const CameraShakeParams& shake;
    Engine::Vector3 source;
};

// Belongs on the camera's object. It moves the camera just before each picture and back afterwards, so that the code
// that controls the camera doesn't notice. `RaiseShakeAll` shakes all cameras. Enabled only during a shake.
class CameraShake : public DynamicBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    static Engine::Event<Sender, const CameraShakeEventArgs&>& shakeAll();
    static void RaiseShakeAll(Sender sender, const CameraShakeParams& info, const Engine::Vector3& source) {
        shakeAll()(sender, {info, source});
    }

    Engine::Ref<Engine::Object> relativeTo; // distances to a source are measured from here; none: from the camera
    bool realTime = true;
    bool disable = false; // ignore RaiseShakeAll

    Engine::Event<const Engine::Vector3&, float> shaked; // for each picture: the offset, and the roll in degrees

    // A shake whose source is out of range also ends the effect of the present one. Throws ArgumentError without
    // directions.
    virtual void Shake(const CameraShakeParams& shakeInfo, const Engine::Vector3& sourceOfShake);
    void ForceStop();
    bool isShaking() const { return shakeWatch_.isEnabled(); }

    void Started() override;
    void FrameStep() override;
    void BeforeDrawing(Engine::Camera& camera) override;
    void AfterDrawing(Engine::Camera&) override { RestorePose(); }
    void Disabled() override { RestorePose(); }

protected:
    virtual void OnShaked(const Engine::Vector3& deltaPosition, float rollAngle) { shaked(deltaPosition, rollAngle); }

private:
    struct Pose {
        Engine::Vector3 position;
        Engine::Quaternion rotation;
    };

    void HandleShakeAll(Sender sender, const CameraShakeEventArgs& args);
    float StrengthAt(const Engine::Vector3& source) const;
    void Swing();
    void End();
    void RestorePose();

    CameraShakeParams params_; // of the last shake
    float distanceFactor_ = 0;
    TimeWatch shakeWatch_;

    size_t swings_ = 0; // completed swings
    size_t stroke_ = 0; // the next stroke of the present swing
    TimeWatch strokeWatch_;
    Lerp3 deltaPosition_;
    Lerp deltaRoll_;

    std::optional<Pose> savedPose_; // the local pose to restore after drawing
};

} // namespace Olvex::Framework
