/*
 * Draws many objects with the same mesh and materials as one combined mesh. A member registers
 * with the manager, which returns the first batch that accepts it or makes a new one. Initialize
 * fills the combined lists for the largest number of copies, so it must run before Add. After
 * that, LateStep writes the present members' world positions to the front of the lists and cuts
 * the triangles to match, so that unused copies aren't drawn.
 */
#include "framework/presentation/effects/BatchRendering.h"

#include "engine/base/Log.h"
#include "engine/storage/Assets.h"
#include "framework/core/SceneSingleton.h"

namespace Olvex::Framework::Dynamics {

using namespace Engine;

// ---- Members ----

void BatchRenderBehavior::GetReferences() {
    StaticBehaviour::GetReferences();
    renderer_ = Find<MeshRenderer>();
    if (!renderer_) Log::Warning("BatchRenderBehavior finds no MeshRenderer on " + object().name, this);
}

void BatchRenderBehavior::Enabled() {
    StaticBehaviour::Enabled();
    Register();
}

void BatchRenderBehavior::Destroyed() {
    UnRegister();
    StaticBehaviour::Destroyed();
}

void BatchRenderBehavior::Register() {
    // Enabled and Started both come here, so a member that has a batch must not join again. The
    // mesh test also ensures that renderer_ isn't null below.
    if (*batch_ || !sharedMesh()) return;
    batch_ = Ref<BatchRenderer>(BatchRenderManager::GetRendere(*this));
    if (*batch_) (*batch_)->Add(*this);
    // Without a batch the object goes on drawing its own mesh.
    renderer_->setEnabled(!*batch_);
}

void BatchRenderBehavior::UnRegister() {
    if (*batch_) (*batch_)->Remove(*this);
    // Makes a second call harmless, as when Destroyed follows Disabled, and lets Register join a
    // batch again.
    batch_ = nullptr;
}

// ---- Batches ----

template <class Value>
std::vector<Value> BatchRenderer::Repeat(const std::vector<Value>& values) const {
    // With room for two, {a, b} becomes {a, b, a, b}. An empty list stays empty, so data that the
    // mesh lacks are also absent from the batch.
    std::vector<Value> all;
    all.reserve(values.size() * maxInstance_);
    for (size_t copy = 0; copy < maxInstance_; ++copy) all.insert(all.end(), values.begin(), values.end());
    return all;
}

void BatchRenderer::GetReferences() {
    DynamicBehaviour::GetReferences();
    renderer_ = Find<MeshRenderer>();
}

void BatchRenderer::Initialize(const BatchRenderBehavior& first) {
    // At least 1: the first member needs room, and SetTriangles divides by this number.
    maxInstance_ = static_cast<size_t>(std::max(first.maxInstance, 1));
    members_.reserve(maxInstance_);
    sharedMesh_ = first.sharedMesh();
    instance_ = std::make_shared<Mesh>(*sharedMesh_);

    mesh_ = Assets::Create<Mesh>();
    mesh_->name = first.object().name + "_Batch_" + std::to_string(maxInstance_);
    // Positions, normals and tangents are kept because Rewrite changes them. Colours and texture
    // coordinates don't depend on a member's place and are set just once.
    mesh_->setVertices(vertices_ = Repeat(instance_->vertices()));
    if (first.normals) mesh_->setNormals(normals_ = Repeat(instance_->normals()));
    if (first.tangents) mesh_->setTangents(tangents_ = Repeat(instance_->tangents()));
    if (first.colors) mesh_->setColors(Repeat(instance_->colors()));
    for (int channel = 0; channel < Mesh::ChannelCount; ++channel) {
        mesh_->setUvs(Repeat(instance_->uvs(channel)), channel);
    }
    for (size_t part = 0; part < instance_->partCount(); ++part) {
        std::vector<uint32_t>& triangles = triangles_.emplace_back(Repeat(instance_->triangles(part)));
        const size_t length = instance_->triangles(part).size();
        for (size_t i = 0; i < triangles.size(); ++i) {
            // Points each copy's indices to its own vertices. With 4 vertices and 6 indices, i =
            // 13 lies in copy 13 / 6 = 2, so 2 * 4 = 8 is added. The whole-number division must
            // come first.
            triangles[i] += static_cast<uint32_t>(i / length * instance_->vertices().size());
        }
    }
    renderer_->setMesh(mesh_);
    renderer_->setMaterials(first.meshRenderer()->materials());
    renderer_->shadow = first.meshRenderer()->shadow;
}

void BatchRenderer::Destroyed() {
    // Only the combined mesh was created here; the materials come from the first member and are
    // left alone.
    Assets::Unload(mesh_);
    DynamicBehaviour::Destroyed();
}

bool BatchRenderer::CanAccept(const BatchRenderBehavior& member) const {
    return member.sharedMesh() == sharedMesh_ && members_.size() < maxInstance_ &&
           member.meshRenderer()->materials() == renderer_->materials();
}

void BatchRenderer::Add(BatchRenderBehavior& member) {
    members_.push_back(&member);
    regrouped_ = true;
}

void BatchRenderer::Remove(const BatchRenderBehavior& member) {
    // Later members move up by one copy, so the whole mesh has to be written again.
    std::erase(members_, &member);
    regrouped_ = true;
}

bool BatchRenderer::IsChanged() {
    bool changed = false;
    for (const Ref<BatchRenderBehavior>& member : members_) {
        Place& place = member->place();
        // The loop goes on after the first moved member, because a flag left set would cause
        // another rewrite in the next frame.
        if (!place.moved()) continue;
        place.ClearMoved();
        changed = true;
    }
    return changed;
}

void BatchRenderer::LateStep() {
    // An empty batch is only hidden; it stays with the manager and can accept members again.
    renderer_->setEnabled(!members_.empty());
    if (members_.empty()) return;
    // Must run even if members have joined or left, to clear the flags of the moves that this
    // rewrite covers.
    const bool changed = IsChanged();
    const bool regrouped = std::exchange(regrouped_, false);
    if (regrouped) SetTriangles();
    if (regrouped || changed) Rewrite();
}

void BatchRenderer::SetTriangles() {
    for (size_t part = 0; part < triangles_.size(); ++part) {
        // The list holds all possible copies: 180 indices for 30 copies are 6 each, so 4 members
        // use the first 24.
        const size_t used = triangles_[part].size() / maxInstance_ * members_.size();
        mesh_->setTriangles(std::span(triangles_[part]).first(used), part);
    }
}

void BatchRenderer::Rewrite() {
    // Starts with an inverted box, so that the first vertex sets both corners. LateStep doesn't
    // call this without members.
    Vector3 min = Vector3::One * Math::Infinity;
    Vector3 max = -min;
    size_t at = 0;
    for (const Ref<BatchRenderBehavior>& member : members_) {
        const Matrix4& toWorld = member->place().toWorld();
        const Quaternion& rotation = member->place().rotation();
        for (size_t i = 0; i < instance_->vertices().size(); ++i, ++at) {
            vertices_[at] = toWorld.TransformPoint(instance_->vertices()[i]);
            min = Vector3::Min(min, vertices_[at]);
            max = Vector3::Max(max, vertices_[at]);
            if (!normals_.empty()) normals_[at] = rotation * instance_->normals()[i];
            if (tangents_.empty()) continue;
            const Vector4& tangent = instance_->tangents()[i];
            tangents_[at] = Vector4(toWorld.TransformDirection(tangent.xyz()), tangent.w);
        }
    }
    mesh_->setVertices(vertices_);
    mesh_->setNormals(normals_);
    mesh_->setTangents(tangents_);
    mesh_->setBounds(Box::FromCorners(min, max)); // of the present members
}

// ---- The manager ----

void BatchRenderManager::Created() {
    if (SceneSingleton<BatchRenderManager>::Claim(*this)) place().Set(Vector3::Zero, Quaternion::Identity);
}

BatchRenderer* BatchRenderManager::GetRendere(const BatchRenderBehavior& member) {
    BatchRenderManager* manager = SceneSingleton<BatchRenderManager>::instance();
    if (!manager) return nullptr;
    for (const Ref<BatchRenderer>& each : manager->renderers_) {
        // Full batches are passed over: with room for 30, a 31st member starts a second batch.
        if (each->CanAccept(member)) return each.get();
    }
    Object& object = manager->object().MakeChild("Batch_" + member.sharedMesh()->name);
    // Must come before BatchRenderer, which looks for it in GetReferences and uses it in
    // Initialize.
    object.Add<MeshRenderer>();
    auto& batch = object.Add<BatchRenderer>();
    batch.Initialize(member);
    manager->renderers_.push_back(&batch);
    return &batch;
}

} // namespace Olvex::Framework::Dynamics
