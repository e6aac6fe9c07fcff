// Changes the picture that a camera has drawn. Components on the camera's object implement it.
#pragma once

#include "engine/picture/materials/Material.h"

namespace Engine {

class ImageEffect {
public:
    // Called for each picture while the component runs. The picture is redrawn with this material; none: it stays.
    virtual Ref<Material> ImageMaterial() = 0;

protected:
    ~ImageEffect() = default;
};

} // namespace Engine
