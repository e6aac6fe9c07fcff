// Changes what a camera has drawn: a component on the camera's object that implements it.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Engine {

class ImageEffect {
public:
    // Asked once for each picture while the component runs. The picture goes through this material; none leaves it.
    virtual Ref<Material> ImageMaterial() = 0;

protected:
    ~ImageEffect() = default;
};

} // namespace Engine
