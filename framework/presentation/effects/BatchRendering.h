// Combines many copies of a mesh into one mesh, so that they are drawn at once.
#pragma once

#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/base/Transient.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "framework/core/DynamicBehaviour.h"

namespace Olvex::Framework::Dynamics {

class BatchRenderer;

// Hides the MeshRenderer on its object and adds the mesh to a batch. Has no effect if the scene has no manager.
class BatchRenderBehavior : public StaticBehaviour {
public:
    // Settings for a new batch. Ignored if the object joins an existing one.
    int maxInstance = 30; // the largest number of copies in the batch
    bool normals = true;
    bool tangents = true;
    bool colors = true;

    virtual float distance() const { return distance_; } // not used here; for other code
    virtual void setDistance(float distance) { distance_ = distance; }

    Engine::Ref<Engine::Mesh> sharedMesh() const { return renderer_ ? renderer_->mesh() : nullptr; }
    Engine::Ref<Engine::Material> material() const { return renderer_ ? renderer_->material() : nullptr; }
    Engine::MeshRenderer* meshRenderer() const { return renderer_.get(); }

    void Register();   // joins a batch if it isn't in one yet
    void UnRegister(); // leaves the batch; the object stays hidden

    void Enabled() override;
    void Started() override { Register(); } // the manager may not have existed in Enabled
    void Disabled() override { UnRegister(); }
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    float distance_ = 0;
    Engine::Ref<Engine::MeshRenderer> renderer_;
    Engine::Transient<Engine::Ref<BatchRenderer>> batch_;
};

// One batch. Its combined mesh is only updated after a member has moved, joined or left.
class BatchRenderer : public DynamicBehaviour {
public:
    void Initialize(const BatchRenderBehavior& first);
    bool CanAccept(const BatchRenderBehavior& member) const; // whether mesh and material are the same and there is room
    void Add(BatchRenderBehavior& member);
    void Remove(const BatchRenderBehavior& member);

    bool IsChanged(); // whether a member has moved since the last call

    void LateStep() override; // after all movement of the frame; also runs during a pause
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    template <class Value>
    std::vector<Value> Repeat(const std::vector<Value>& values) const; // repeats the values for each possible member
    void SetTriangles();
    void Rewrite();

    size_t maxInstance_ = 0;
    Engine::Ref<Engine::Mesh> sharedMesh_;
    std::vector<Engine::Ref<BatchRenderBehavior>> members_;
    bool regrouped_ = false; // members have joined or left since the last update

    std::shared_ptr<const Engine::Mesh> instance_; // the mesh as it was when the batch was created
    Engine::Ref<Engine::Mesh> mesh_;
    Engine::Ref<Engine::MeshRenderer> renderer_;
    // The data of the combined mesh that changes, with room for all possible members.
    std::vector<Engine::Vector3> vertices_;
    std::vector<Engine::Vector3> normals_;
    std::vector<Engine::Vector4> tangents_;
    std::vector<std::vector<uint32_t>> triangles_; // one list for each part of the mesh
};

// Owns the batches of a scene as children of its object. The object is kept at the origin without rotation, so that the
// batches' vertices are in world space.
class BatchRenderManager : public Engine::Component {
public:
    static BatchRenderer* GetRendere(const BatchRenderBehavior& member); // creates one if needed; needs the manager

    void Created() override;

private:
    std::vector<Engine::Ref<BatchRenderer>> renderers_;
};

} // namespace Olvex::Framework::Dynamics
