/*
 * Draws water as a mesh of columns with three vertices each. RebuildMesh has to run before there
 * is anything to show; FrameStep then moves the upper two vertices of each column by the height
 * that Water2D reports for its world x, while the bottom one stays at 0. The texture scrolls
 * through uOffset_.
 */
#include "framework/presentation/effects/water/Water2DRenderer.h"

#include "engine/objects/Object.h"
#include "engine/picture/renderers/MeshRenderer.h"
#include "engine/picture/renderers/ParticleSystem.h"
#include "engine/storage/Assets.h"
#include "engine/time/Random.h"
#include "engine/time/Time.h"
#include "framework/core/app/Global.h"
#include "framework/presentation/effects/water/Water2D.h"

namespace Olvex::Framework::Effects {

using namespace Engine;

void Water2DRenderer::GetReferences() {
    DynamicBehaviour::GetReferences();
    renderer_ = Find<MeshRenderer>();
    for (ParticleSystem* each : object().FindAllBelow<ParticleSystem>()) particles_.push_back(each);
}

float Water2DRenderer::XOf(int column) const {
    // Centred on the object: three columns at width 10 lie at -5, 0 and 5.
    return width * (static_cast<float>(column) / static_cast<float>(savedVertexCount_ - 1) - 0.5f);
}

void Water2DRenderer::RebuildMesh() {
    // The count is copied because the mesh and vertices_ keep it until the next rebuild, whatever
    // vertexCount becomes. The minimum of 3 also keeps XOf and SetUvs from dividing by 0.
    savedVertexCount_ = vertexCount = std::max(vertexCount, 3);
    if (!renderer_) renderer_ = &object().Add<MeshRenderer>();
    if (!*mesh_) mesh_ = Assets::Create<Mesh>();
    (*mesh_)->Clear();

    vertices_.clear();
    std::vector<uint32_t> triangles;
    for (int column = 0; column < savedVertexCount_; ++column) {
        const float x = XOf(column);
        vertices_.insert(vertices_.end(), {{x, height, 0}, {x, h1, 0}, {x, 0, 0}});
        if (column == 0) continue;
        const auto right = static_cast<uint32_t>(column * 3), left = right - 3;
        // Column 1 joins column 0 with the triangles 0, 3, 1 and 1, 3, 4 in the upper band, and 1,
        // 4, 2 and 2, 4, 5 in the lower.
        triangles.insert(triangles.end(), {left, right, left + 1, left + 1, right, right + 1});
        triangles.insert(triangles.end(), {left + 1, right + 1, left + 2, left + 2, right + 1, right + 2});
    }
    (*mesh_)->setVertices(vertices_);
    SetUvs();
    (*mesh_)->setTriangles(triangles);
    renderer_->setMesh(*mesh_);
    // After a rebuild the particles stay off until Show(true).
    EnabledParticles(false);
}

void Water2DRenderer::SetUvs() {
    uvs_.clear();
    for (int column = 0; column < savedVertexCount_; ++column) {
        const float u = uOffset_ + static_cast<float>(column) * tiling / static_cast<float>(savedVertexCount_ - 1);
        uvs_.insert(uvs_.end(), {{u, 1 - v0}, {u, 1 - v1}, {u, 0}});
    }
    (*mesh_)->setUvs(uvs_);
}

void Water2DRenderer::FrameStep() {
    if (Global::isGamePaused || !*mesh_ || !water || !renderer_->visible()) return;
    const Random::ForShow chance;
    const float middle = place().position().x;
    for (int column = 0; column < savedVertexCount_; ++column) {
        const float level = water->GetHeight(middle + XOf(column));
        const size_t top = static_cast<size_t>(column) * 3;
        // Noise shakes the surface alone; the middle row follows the water exactly.
        vertices_[top].y = level + height + (noise == 0 ? 0 : Random::Range(-noise, noise));
        vertices_[top + 1].y = level + h1;
    }
    (*mesh_)->setVertices(vertices_);
    SetUvs();
    uOffset_ += Time::frameTime() * uSpeed;
}

void Water2DRenderer::Destroyed() {
    // The mesh made by RebuildMesh is an asset apart from the object, so it is unloaded
    // explicitly.
    Assets::Unload(*mesh_);
    DynamicBehaviour::Destroyed();
}

void Water2DRenderer::Show(bool visible) {
    setEnabled(visible);
    EnabledParticles(visible);
}

void Water2DRenderer::EnabledParticles(bool enabled) {
    for (const Ref<ParticleSystem>& each : particles_) {
        if (each) each->emitting = enabled;
    }
}

} // namespace Olvex::Framework::Effects
