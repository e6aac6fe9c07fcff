// Triggers that change a camera's settings when the player enters them.
#pragma once

#include <vector>

#include "engine/math/Vector3.h"
#include "framework/gameplay/triggers/Trigger.h"

namespace Olvex::Framework {

class IsoCamera;
class IsometricCamera;
class IsometricCameraMotion;
class LimitPlane;

// Gives its planes to the scene's CameraLimitPlane.
class CameraLimitPlaneTrigger : public Trigger {
public:
    std::vector<Engine::Ref<LimitPlane>> limits;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

// The fields of the following triggers are copied to the camera. If no camera is set, Created takes the main camera, or
// else any. Entering the trigger that was applied last in its class has no effect.

class IsoCameraTrigger : public Trigger {
public:
    Engine::Ref<IsoCamera> camera;
    float damping = 2;
    float fov = 60;
    float aroundAngle = 0;
    float lookAngle = 0;
    float preview = 0;
    float zoomIn = 8;
    float zoomOut = 16;
    Engine::Vector3 customOffset;
    float maxOffset = 6;

    virtual void Apply();

    void Created() override;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

class IsometricCameraTrigger : public Trigger {
public:
    Engine::Ref<IsometricCamera> camera;
    float damping = 2;
    float offsetDamping = 1;
    float zoomDamping = 3;
    float maxOffset = 6;
    bool fastTarget = false;

    virtual void Apply();

    void Created() override;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

class IsometricCameraMotionTrigger : public Trigger {
public:
    Engine::Ref<IsometricCameraMotion> motion;
    float fov = 60;
    float aroundAngle = 0;
    float lookAngle = 0;
    float preview = 2;
    float zoomIn = 8;
    float zoomOut = 16;
    Engine::Vector3 customOffset;
    float motionTime = 0.5f; // seconds

    virtual void Apply(bool fast); // fast: at once, otherwise gradually

    void Created() override;

protected:
    bool OnEnter(Engine::Collider& other) override;
};

} // namespace Olvex::Framework
