// How the colour of a surface is computed from its material's properties.
#pragma once

#include "engine/storage/Asset.h"

namespace Engine {

class Shader : public Asset {
public:
    enum class Blend : uint8_t { Opaque, Cutout, Transparent, Additive };

    Blend blend = Blend::Opaque;
    bool lit = true; // by the scene's lights
    bool twoSided = false;
    bool fogged = true;
    // Light, fog, shine and texture are computed for each vertex instead of each pixel, at a third of the cost. The
    // texture has to be a small palette, only one bone moves each vertex, and `program` is ignored.
    bool painted = false;

    // A function in OpenGL's shading language that gives the colour. Empty: the texture times the main colour.
    //
    //     uniform float _Strength; // the material's property of this name
    //     vec4 Shade(vec2 uv, vec4 color) { return texture(_MainTex, uv) * color * _Strength; }
    //
    // `color` contains the main colour already. Canvases and image effects use the program too.
    std::string program;

    bool supported() const; // by this device
};

} // namespace Engine
