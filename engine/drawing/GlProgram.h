// A shader that the device has compiled.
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
    // A shader that can't be compiled is logged and looks like the common surface. A plain painted surface is dry, and
    // lit by the first light alone: that takes half the time.
    GlProgram(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain);

    bool IsFor(DrawList::Kind kind, const Shader& shader, bool shadowed, bool plain) const;
    bool compiled() const { return compiled_; }
    bool TakeFirstUse(bool skinned) { return !std::exchange(used_[skinned], true); }

    void Begin() const;
    void SetMaterial(const Material& material, const Texture* texture, GlTextures& textures) const;
    void SetClip(const std::optional<Rect>& clip) const;
    void SetPlaces(size_t first, size_t countForEach) const;

    // Where all programs find what is the same for them.
    static constexpr uint32_t PlacesUnit = 0; // a texture: each place is four pixels, its rows
    static constexpr uint32_t ShadowUnit = 1;
    static constexpr uint32_t PlacesAcross = 256;
    static constexpr uint32_t ViewBlock = 0;

    static constexpr size_t LightLimit = 8;
    struct Light {
        Vector4 position;  // w: how far it reaches; 0 for a sun
        Vector4 direction; // w: the cosine at the edge of its cone
        Vector4 color;
    };
    struct View {
        Matrix4 toScreen;
        Matrix4 toShadow; // into the sun's picture, 0..1
        Vector4 eye;
        Vector4 ambient{0.4f, 0.4f, 0.45f, 1}; // without an environment
        Vector4 groundLight = ambient;
        Vector4 fogColor;
        Vector4 fog; // x: where it begins, y: 1 / how far it is from there until it hides everything
        int32_t lightCount = 0;
        int32_t pixelLightCount = 0; // the first ones, by each pixel; the others by each vertex
        int32_t gap[2] = {};
        Light lights[LightLimit];
    };

private:
    // A value that the code asks for by the name of a material's property.
    struct Value {
        MaterialProperty property;
        int location;
        uint32_t type;
        uint32_t unit; // of a texture
    };

    std::string Switches() const;
    bool Compile(const std::string& code);
    void FindValues();

    // What it was made for.
    DrawList::Kind kind_;
    Shader::Blend blend_;
    bool lit_;
    bool twoSided_;
    bool painted_;
    bool fogged_;
    bool shadowed_;
    bool plain_;
    std::string code_;

    bool compiled_ = false;
    bool used_[2] = {};
    uint32_t program_ = 0;
    std::vector<Value> values_;
    int mainPart_ = -1;
    int clip_ = -1;
    int places_ = -1;
};

} // namespace Engine
