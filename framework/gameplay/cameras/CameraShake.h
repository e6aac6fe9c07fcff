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

// Stands on the camera's object, which it moves only while the camera draws: whoever steers the camera never sees the
// shake. Anybody shakes all cameras with `RaiseShakeAll`. It works only while it shakes.
class CameraShake : public DynamicBehaviour {
public:
    using Sender = Engine::Tracked*; // may be none

    static Engine::Event<Sender, const CameraShakeEventArgs&>& shakeAll();
    static void RaiseShakeAll(Sender sender, const CameraShakeParams& info, const Engine::Vector3& source) {
        shakeAll()(sender, {info, source});
    }

    Engine::Ref<Engine::Object> relativeTo; // from where the distance to a source counts; none: the camera
    bool realTime = true;
    bool disable = false; // takes no part when all are shaken

    Engine::Event<const Engine::Vector3&, float> shaked; // offset and roll, for each picture

    // A shake that is out of range silences the running one. An ArgumentError without directions.
    virtual void Shake(const CameraShakeParams& shakeInfo, const Engine::Vector3& sourceOfShake);
    void ForceStop();
    bool isShaking() const { return shakeWatch_.isEnabled(); }

    void Started() override;
    void FrameStep() override;
    void BeforeDrawing(Engine::Camera& camera) override;
    void AfterDrawing(Engine::Camera&) override { RestorePose(); }
    void Disabled() override { RestorePose(); }

protected:
    void UnhookEvents() override;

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

    size_t swings_ = 0; // that are over
    size_t stroke_ = 0; // the next one of this swing
    TimeWatch strokeWatch_;
    Lerp3 deltaPosition_;
    Lerp deltaRoll_;

    std::optional<Pose> savedPose_; // local, while the camera draws
};

} // namespace Olvex::Framework
