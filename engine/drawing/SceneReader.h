// Turns the renderers that a camera sees into entries of a DrawList.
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

    static void Prepare(std::span<const Renderer* const> seen); // paints the sprites that still need it
    void Read(const Camera& camera, std::span<const Renderer* const> seen, std::span<const Light* const> lights,
              const Environment* environment, DrawList& into);
    // `error`: how far a simplified mesh may differ from the full one, in metres. The simplest such mesh casts the
    // shadow.
    void ReadShadows(const Camera& camera, std::span<const Renderer* const> casters, float error, DrawList& into);

    // Whether the camera shows the game. All others draw icons and portraits, which need every detail.
    static bool ShowsScene(const Camera& camera);

private:
    // A point of a line or trail, which is drawn as a band that faces the camera.
    struct Knot {
        Vector3 position;
        float width;
        Color color;
        float along; // texture coordinate along the band, 0..1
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
    void AddBand(); // draws a band through knots_
    void AddQuad(const Vector3& middle, const Vector3& right, const Vector3& up, const Color& color,
                 const Rect& uv = {0, 0, 1, 1});
    void FinishQuads(const Renderer& renderer, const Texture* texture = nullptr); // adds the collected quads to into_
    float DistanceOf(const Vector3& point) const;
    bool HasNearLights(const Renderer& renderer) const;

    Material solid_; // for meshes without a material
    Shader casterShader_;
    Material caster_{&casterShader_}; // shared by all solid painted surfaces in the shadow map, which has no colours
    Shader plainShader_;
    Material plain_{&plainShader_}; // for sprites, lines and particles without one

    const Camera* camera_ = nullptr;
    float unseenError_ = 0;                     // metres that a simplified mesh may differ 1 m from the camera
    std::unordered_map<int, size_t> lastForms_; // levels of detail in the last frame, by renderer id
    DrawList* into_ = nullptr;
    std::span<const Light* const> lights_;
    std::vector<Matrix4> bones_;
    std::vector<Knot> knots_;
    std::vector<DrawList::Vertex> quads_;
};

} // namespace Engine
