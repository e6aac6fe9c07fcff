// Lets a figure go limp, and get up again.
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

// Either the animator moves the bones of a figure, or physics does: then their bodies are free and the joints hold them
// together. On the way back the figure stands up where it lies, out of the pose in which it lies.
class AnimatorRagdoller : public Engine::Component {
public:
    Engine::Ref<Engine::Object> rootBone;
    Engine::Ref<Engine::Object> head;
    Engine::Ref<Engine::Body> rootChildBody; // of the hips, whose forward is the belly's
    Engine::Ref<Engine::Object> leftToes;
    Engine::Ref<Engine::Object> rightToes;
    float ragdollToAnimationBlendTime = 0.5f; // seconds
    float getUpRotationOffset = 0;            // degrees
    std::string getUpFromBellyState = "GetUpFromBelly";
    std::string getUpFromBackState = "GetUpFromBack";
    std::vector<Engine::Ref<Engine::MeshCollider>> extraMeshColliders; // there only while it is limp

    Engine::Event<> stateChanged; // limp, or getting up

    bool isRagdolled() const { return state_ != RagdollState::Animated; } // also while it gets up
    void setIsRagdolled(bool ragdolled);                                  // nothing happens while it gets up
    void Toggle() { setIsRagdolled(!isRagdolled()); }
    void Stop(); // takes all speed from the bodies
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
        Engine::Ref<Engine::Collider> collider; // while it is limp; always without a mesh
        Engine::Ref<Engine::MeshCollider> mesh; // while it is not
    };

    struct BodyPart {
        Engine::Ref<Engine::Object> bone;
        Engine::Quaternion storedRotation; // in the world, when it began to get up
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
    bool isPlaced_ = false;             // since it began to get up
    Engine::Vector3 ragdolledPosition_; // of the hips, as they lay
    float ragdolledHeading_ = 0;        // from the feet to the head
};

} // namespace Olvex::Framework
