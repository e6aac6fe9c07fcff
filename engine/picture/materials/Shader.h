// How a surface takes its material's properties into colours.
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
    // Everything is worked out for each vertex, at a third of the cost: light, fog, shine and the texture, which is a
    // small palette. One bone carries each vertex, and there is no program.
    bool painted = false;

    // How the surface gets its colour, in OpenGL's shading language; empty: as usual, its texture times its colour.
    //
    //     uniform float _Strength; // the material's property of this name
    //     vec4 Shade(vec2 uv, vec4 color) { return texture(_MainTex, uv) * color * _Strength; }
    //
    // The main colour is in `color` already. Canvases and image effects use it too.
    std::string program;

    bool supported() const; // by this device
};

} // namespace Engine
