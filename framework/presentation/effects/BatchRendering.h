// Draws many copies of one mesh at once.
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

// Hides the MeshRenderer on its object and lends the mesh to a batch. In a scene without a manager nothing changes.
class BatchRenderBehavior : public StaticBehaviour {
public:
    // Of the batch that it founds; what joins a batch later changes nothing.
    int maxInstance = 30; // members
    bool normals = true;
    bool tangents = true;
    bool colors = true;

    virtual float distance() const { return distance_; } // for others: no batch reads it
    virtual void setDistance(float distance) { distance_ = distance; }

    Engine::Ref<Engine::Mesh> sharedMesh() const { return renderer_ ? renderer_->mesh() : nullptr; }
    Engine::Ref<Engine::Material> material() const { return renderer_ ? renderer_->material() : nullptr; }
    Engine::MeshRenderer* meshRenderer() const { return renderer_.get(); }

    void Register();   // joins a batch, unless it is in one
    void UnRegister(); // and stays hidden

    void Enabled() override;
    void Started() override { Register(); } // the manager may have come later
    void Disabled() override { UnRegister(); }
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    float distance_ = 0;
    Engine::Ref<Engine::MeshRenderer> renderer_;
    Engine::Transient<Engine::Ref<BatchRenderer>> batch_;
};

// A batch: one mesh with a copy for each member, written again only after a member has moved, come or gone.
class BatchRenderer : public DynamicBehaviour {
public:
    void Initialize(const BatchRenderBehavior& first);
    bool CanAccept(const BatchRenderBehavior& member) const; // it looks the same, and there is room
    void Add(BatchRenderBehavior& member);
    void Remove(const BatchRenderBehavior& member);

    bool IsChanged(); // whether a member has moved since the last call

    void LateStep() override; // after all moves of the frame, also in a pause
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    template <class Value>
    std::vector<Value> Repeat(const std::vector<Value>& values) const; // once for each possible member
    void SetTriangles();
    void Rewrite();

    size_t maxInstance_ = 0;
    Engine::Ref<Engine::Mesh> sharedMesh_;
    std::vector<Engine::Ref<BatchRenderBehavior>> members_;
    bool regrouped_ = false; // since the last writing

    std::shared_ptr<const Engine::Mesh> instance_; // the shared mesh as it was when the batch was founded
    Engine::Ref<Engine::Mesh> mesh_;
    Engine::Ref<Engine::MeshRenderer> renderer_;
    // The parts of the combined mesh that change, for the largest number of members.
    std::vector<Engine::Vector3> vertices_;
    std::vector<Engine::Vector3> normals_;
    std::vector<Engine::Vector4> tangents_;
    std::vector<std::vector<uint32_t>> triangles_; // of each part of the mesh
};

// Owns the batches of a scene, which are children of its object. That stands at the origin: they are in the world's
// own space.
class BatchRenderManager : public Engine::Component {
public:
    static BatchRenderer* GetRendere(const BatchRenderBehavior& member); // a new one if need be; none without a manager

    void Created() override;

private:
    std::vector<Engine::Ref<BatchRenderer>> renderers_;
};

} // namespace Olvex::Framework::Dynamics
