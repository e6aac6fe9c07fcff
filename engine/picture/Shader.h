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
    std::string program; // an own one, for the device's graphics; empty: the common surface

    bool supported() const; // by this device
};

} // namespace Engine
