// Shows water from its side, as a strip that ripples.
#pragma once

#include <vector>

#include "engine/base/Transient.h"
#include "engine/math/Vector2.h"
#include "engine/math/Vector3.h"
#include "framework/core/DynamicBehaviour.h"

namespace Engine {
class Mesh;
class MeshRenderer;
class ParticleSystem;
} // namespace Engine

namespace Olvex::Framework::Effects {

class Water2D;

// Three rows of vertices: the surface, the lower edge of the foam and the ground. It works only while a camera sees it,
// and so do the particle systems below it.
class Water2DRenderer : public DynamicBehaviour {
public:
    Engine::Ref<Water2D> water;
    int vertexCount = 160; // in a row; at least 3. Read by RebuildMesh()
    float width = 20;
    float height = 1;    // of the surface at rest
    float h1 = 0.9f;     // of the foam's edge
    float noise = 0.01f; // how much the surface trembles

    // Where the rows lie in the texture, from its top; and how it lies along them.
    float v0 = 0.06f;
    float v1 = 0.1f;
    float tiling = 1; // times that it is repeated
    float uSpeed = 0; // repeats a second by which it scrolls

    void RebuildMesh();
    void EnabledParticles(bool enabled);

    void Started() override { RebuildMesh(); }
    void FrameStep() override;
    void BecameVisible() override { Show(true); }
    void BecameInvisible() override { Show(false); }
    void Destroyed() override;

protected:
    void GetReferences() override;

private:
    void Show(bool visible);
    float XOf(int column) const;
    void SetUvs();

    Engine::Ref<Engine::MeshRenderer> renderer_;
    Engine::Transient<Engine::Ref<Engine::Mesh>> mesh_; // its own
    std::vector<Engine::Ref<Engine::ParticleSystem>> particles_;
    int savedVertexCount_ = 0; // that the mesh has
    std::vector<Engine::Vector3> vertices_;
    std::vector<Engine::Vector2> uvs_;
    float uOffset_ = 0;
};

} // namespace Olvex::Framework::Effects
