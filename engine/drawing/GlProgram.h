// A compiled OpenGL program for one shader and one way to use it.
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/drawing/DrawList.h"
#include "engine/picture/materials/MaterialProperty.h"
#include "engine/picture/materials/Shader.h"

namespace Engine {

class GlTextures;

class GlProgram {
public:
    // A shader that can't be compiled is logged, and the common surface is used instead. `plain` is for painted
    // surfaces without shine that only the first light reaches, which takes half the time, and for what no clip cuts
    // off on a canvas. `single` takes one matrix instead of looking them up, and no texture, which saves a third of the
    // time for each vertex.
    GlProgram(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain, bool single);

    bool IsFor(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain, bool single) const;
    bool compiled() const { return compiled_; }
    bool TakeFirstUse(bool skinned) { return !std::exchange(used_[skinned], true); }

    void Begin() const;
    void SetMaterial(const Material& material, const Texture* texture, GlTextures& textures) const;
    void SetClip(const std::optional<Rect>& clip) const;
    void SetPlaces(size_t first, size_t countForEach) const;
    void SetOnlyPlace(const Matrix4& place) const; // for a `single` program

    // Texture units and buffer bindings that are the same in all programs.
    static constexpr uint32_t PlacesUnit = 0; // the texture with all matrices; each takes four texels, one for each row
    static constexpr uint32_t ShadowUnit = 1;
    static constexpr uint32_t PlacesAcross = 256;
    static constexpr uint32_t ViewBlock = 0;

    static constexpr size_t LightLimit = 8;
    struct Light {
        Vector4 position;  // w: its range; 0 for a sun
        Vector4 direction; // w: the cosine of half its cone's angle
        Vector4 color;
    };
    struct View {
        Matrix4 toScreen;
        Matrix4 toShadow; // from the world to the shadow map, 0..1
        Vector4 eye;
        Vector4 ambient{0.4f, 0.4f, 0.45f, 1}; // without an environment
        Vector4 groundLight = ambient;
        Vector4 fogColor;
        Vector4 fog; // x: distance at which it begins, y: 1 / the distance from there to full fog
        int32_t lightCount = 0;
        int32_t pixelLightCount = 0; // computed for each pixel; the other lights for each vertex
        int32_t gap[2] = {};         // padding for std140
        Light lights[LightLimit];
    };

private:
    // A uniform that is set from the material's property of the same name.
    struct Value {
        MaterialProperty property;
        int location;
        uint32_t type;
        uint32_t unit; // the texture unit, for a texture
    };

    std::string Switches() const;
    bool Compile(const std::string& code);
    void FindValues();

    // The parameters that it was compiled with.
    DrawList::Kind kind_;
    Shader::Blend blend_;
    bool lit_;
    bool twoSided_;
    bool painted_;
    bool fogged_;
    bool shadowed_;
    bool plain_;
    bool single_;
    std::string code_;

    bool compiled_ = false;
    bool used_[2] = {};
    uint32_t program_ = 0;
    std::vector<Value> values_;
    int mainPart_ = -1;
    int clip_ = -1;
    int places_ = -1;
    int onlyPlace_ = -1;
};

} // namespace Engine
