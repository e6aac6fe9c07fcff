// What surrounds a scene.
#pragma once

#include <optional>

#include "engine/math/Box.h"
#include "engine/objects/Component.h"
#include "engine/picture/materials/Material.h"

namespace Engine {

class Environment : public Component {
public:
    Ref<Material> sky;                // none: cameras show their background colour instead
    Color ambient{0.4f, 0.4f, 0.45f}; // light from everywhere
    std::optional<Color> groundLight; // instead of it on what faces down
    Box shadowArea;                   // the sun casts shadows in it; none without a size

    // Surfaces fade into the fog between these distances from the camera; an end of 0 means that there is none.
    Color fogColor = Color::Grey;
    float fogStart = 0;
    float fogEnd = 0;

    // The one that began to run last, or none.
    static Environment* Current() { return all_.empty() ? nullptr : all_.back(); }

    void Enabled() override;
    void Disabled() override;

private:
    static inline std::vector<Environment*> all_;
};

} // namespace Engine
