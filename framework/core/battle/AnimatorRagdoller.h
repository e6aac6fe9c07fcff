// Turns a figure into a ragdoll, and lets it get up again.
#pragma once

#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/math/Quaternion.h"
#include "framework/core/EventManager.h"
#include "framework/core/TimeWatch.h"

namespace Engine {
class Animator;
class Collider;
class MeshCollider;
} // namespace Engine

namespace Olvex::Framework {

namespace Modules {
class FreezeTransform;
}

// Either the animator moves the figure's bones, or physics does, with joints holding the bodies together. When it gets
// up, the figure blends from the pose in which it lies into the animation.
class AnimatorRagdoller : public Engine::Component {
public:
    Engine::Ref<Engine::Object> rootBone;
    Engine::Ref<Engine::Object> head;
    Engine::Ref<Engine::Body> rootChildBody; // the body of the hips; its forward axis points out of the belly
    Engine::Ref<Engine::Object> leftToes;
    Engine::Ref<Engine::Object> rightToes;
    float ragdollToAnimationBlendTime = 0.5f; // seconds
    float getUpRotationOffset = 0;            // degrees
    std::string getUpFromBellyState = "GetUpFromBelly";
    std::string getUpFromBackState = "GetUpFromBack";
    std::vector<Engine::Ref<Engine::MeshCollider>> extraMeshColliders; // only active while the figure is a ragdoll

    Engine::Event<> stateChanged; // raised on becoming a ragdoll and on beginning to get up

    bool isRagdolled() const { return state_ != RagdollState::Animated; } // also true while it gets up
    void setIsRagdolled(bool ragdolled);                                  // has no effect while it gets up
    void Toggle() { setIsRagdolled(!isRagdolled()); }
    void Stop(); // sets the velocities of all bodies to 0
    std::vector<Engine::Body*> GetRigidbodies() const;

    void Created() override;
    void Enabled() override;
    void Started() override;
    void LateStep() override;

protected:
    virtual void OnStateChanged();

private:
    enum class RagdollState : uint8_t { Animated, Ragdolled, BlendToAnim };

    struct RagdollRigidbody {
        Engine::Ref<Engine::Body> body;
        Engine::Ref<Engine::Collider> collider; // active in a ragdoll; always if there is no mesh collider
        Engine::Ref<Engine::MeshCollider> mesh; // active while the animator moves the bones
    };

    struct BodyPart {
        Engine::Ref<Engine::Object> bone;
        Engine::Quaternion storedRotation; // in world space, when the figure began to get up
    };

    void AddBody(Engine::Body* body);
    void GoLimp();
    void GetUp();
    void StandWhereItLies();
    void HandleCached(EventManager::Sender sender, const CacheEventArgs& args);
    void Stiffen();
    void SetFreezes(bool on);
    void UpdateColliders();

    RagdollState state_ = RagdollState::Animated;
    Engine::Ref<Engine::Animator> animator_;
    std::vector<RagdollRigidbody> bodies_;
    std::vector<BodyPart> bodyParts_;
    std::vector<Engine::Ref<Modules::FreezeTransform>> freezes_; // on bones without a body

    TimeWatch blendWatch_;
    bool isPlaced_ = false;             // whether the figure already stands where it lay
    Engine::Vector3 ragdolledPosition_; // of the hips, when the figure began to get up
    float ragdolledHeading_ = 0;        // the direction from the feet to the head, in degrees
};

} // namespace Olvex::Framework
