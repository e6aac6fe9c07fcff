// Draws water that is seen from the side, with a moving surface.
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

// The mesh has three rows of vertices: the surface, the lower edge of the foam and the ground. It is updated only while
// a camera sees it. The particle systems below its object also only emit then.
class Water2DRenderer : public DynamicBehaviour {
public:
    Engine::Ref<Water2D> water;
    int vertexCount = 160; // vertices in a row, at least 3; call RebuildMesh after a change
    float width = 20;
    float height = 1;    // of the surface at rest
    float h1 = 0.9f;     // height of the foam's lower edge
    float noise = 0.01f; // height of random ripples, in metres

    // Texture coordinates: v0 and v1 are those of the upper two rows, measured from the top of the texture.
    float v0 = 0.06f;
    float v1 = 0.1f;
    float tiling = 1; // repeats of the texture over the whole width
    float uSpeed = 0; // repeats that it scrolls in a second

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
    Engine::Transient<Engine::Ref<Engine::Mesh>> mesh_; // belongs to this component
    std::vector<Engine::Ref<Engine::ParticleSystem>> particles_;
    int savedVertexCount_ = 0; // vertices in a row of the present mesh
    std::vector<Engine::Vector3> vertices_;
    std::vector<Engine::Vector2> uvs_;
    float uOffset_ = 0;
};

} // namespace Olvex::Framework::Effects
