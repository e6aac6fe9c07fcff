// Reads what a camera sees of the scene into what is drawn.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/drawing/DrawList.h"
#include "engine/math/Color.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

class Camera;
class Environment;
class Light;
class LineRenderer;
class MeshRenderer;
class ParticleSystem;
class Renderer;
class SpriteRenderer;
class TrailRenderer;
struct Particle;

class SceneReader {
public:
    SceneReader();

    static void Prepare(std::span<const Renderer* const> seen); // paints their sprites
    void Read(const Camera& camera, std::span<const Renderer* const> seen, std::span<const Light* const> lights,
              const Environment* environment, DrawList& into);
    // Shadows are cast by the lightest forms that differ by less than the error, in metres.
    void ReadShadows(const Camera& camera, std::span<const Renderer* const> casters, float error, DrawList& into);

    // Others draw icons and portraits, which show everything.
    static bool ShowsScene(const Camera& camera);

private:
    // A point of a band that faces the camera.
    struct Knot {
        Vector3 position;
        float width;
        Color color;
        float along; // 0..1
    };

    void ReadSky(const Camera& camera, const Material& sky);
    void Read(const Renderer& renderer);
    void Read(const MeshRenderer& renderer);
    void Read(const MeshRenderer& renderer, const Mesh& form, DrawList::Kind kind);
    void Read(const SpriteRenderer& renderer);
    void Read(const LineRenderer& renderer);
    void Read(const TrailRenderer& renderer);
    void Read(const ParticleSystem& renderer);
    void ReadShapes(const ParticleSystem& renderer);
    Quaternion TurnOf(const Particle& particle, const ParticleSystem& renderer) const;
    void AddBand(); // through the knots
    void AddQuad(const Vector3& middle, const Vector3& right, const Vector3& up, const Color& color,
                 const Rect& uv = {0, 0, 1, 1});
    void FinishQuads(const Renderer& renderer, const Texture* texture = nullptr); // what has been added is its shape
    float DistanceOf(const Vector3& point) const;
    bool HasNearLights(const Renderer& renderer) const;

    Material solid_; // of meshes without a material
    Shader casterShader_;
    Material caster_{&casterShader_}; // of all painted surfaces where only their shadow is drawn, which has no colour
    Shader plainShader_;
    Material plain_{&plainShader_}; // of the others

    const Camera* camera_ = nullptr;
    float unseenError_ = 0;                     // in metres, 1 m before the camera; 0: everything is seen
    std::unordered_map<int, size_t> lastForms_; // of renderers whose mesh has several
    DrawList* into_ = nullptr;
    std::span<const Light* const> lights_;
    std::vector<Matrix4> bones_;
    std::vector<Knot> knots_;
    std::vector<DrawList::Vertex> quads_;
};

} // namespace Engine
